#pragma once

#include <chrono>
#include <vector>

#include "devices/InputDevice.h"
#include "values/Value.h"

// Measures nothing, but delivers values that are known exactly: cycle n of a path, counted from 0 since the device was
// initialised, delivers the value n on channel 0, the point (n, 0, 0) on channel 1 and the pose at (n, 0, 0) without
// rotation on channel 2. While it measures a cycle falls due after each period, and waits until it is fetched, however
// late that is.
class TestInputDevice : public ZInputDevice {
 public:
  using Period = std::chrono::nanoseconds;

  // The diagnostic path has channels, and never a cycle.
  explicit TestInputDevice(Period unbuffered = std::chrono::milliseconds(100),
                           Period buffered = std::chrono::seconds(1));
  ~TestInputDevice() override;

  std::string GetIdentity() const override { return "Simulated input device"; }
  std::string GetClass() const override { return "Delivers numbered cycles without any hardware"; }
  std::string GetDriverVersion() const override { return "1.0.0"; }

  const ZValue* GetChannelValue(int path, int channelNumber) const override;
  int GetValueDataType(int path, int channelNumber, ZValueType& type) const override;
  int CountCycles(int path) const override { return static_cast<int>(CountWaiting(path)); }
  void DropCycles(int path) override { m_paths[static_cast<std::size_t>(path)].waiting = 0; }

 protected:
  int GetDescription(std::string& description) override;
  int Configure(std::string& settings) override;
  int CreateInputChannel(int path, int channelNumber, ZInputChannel*& channel) override;
  int TakeSample() override { return 0; }
  int DeliverCycle(int path, std::int32_t timestamp) override;
  int Transit(InputState from, InputState to) override;

 private:
  using Clock = std::chrono::steady_clock;
  struct Cycles {
    Period period{};           // 0: none
    std::int64_t waiting = 0;  // cycles; those of the measurement under way come on top
    ZValue1D number;
    ZValue3D point;
    ZValue6D pose;
    std::vector<ZInputChannel*> channels;
  };
  std::int64_t CountWaiting(int path) const;
  void ClearSettings();

  std::array<Cycles, paths> m_paths;
  Clock::time_point m_start;
};
