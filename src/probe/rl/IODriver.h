#pragma once

#include <array>
#include <vector>

#include "probe/rl/Board.h"
#include "probe/rl/LinuxDriverSocket.h"

// Turns the pose of each connector into six levels: x, y, z, and the three angles in degrees. While a pose is invalid
// the last good one is held. The levels are computed, and handed to no hardware.
class ZRLIODriver final : public ZAnalogOutputIODriverInterface, public RLBoard {
 public:
  using Levels = std::array<double, 6>;

  ZRLIODriver(const std::string& settingsPath, const std::string& root);
  ~ZRLIODriver() override;

  bool IsOk() const override { return RLBoard::IsOk() && !m_lacksTimer; }
  int SetOffsetAndScale(std::span<const OffsetAndScale> pairs) override;  // a pair for each connector
  int ResetOffsetAndScale() override;
  int SetOutputChannelGroup(ZOutputDeviceChannelGroup& group, std::span<const unsigned> conventions) override;
  int GetNumberOfAnalogConnectors() const override { return static_cast<int>(m_connectors.size()); }
  ZValueType GetDataType() const override { return ZValueType::Pose; }
  int SetInvalidStatusThreshold(std::int32_t status) override;

  const Levels& GetLevels(std::size_t connector) const { return m_connectors.at(connector).levels; }

 private:
  struct Connector {
    OffsetAndScale scaling;
    ZValue6D held;
    Levels levels{};
    bool IsUsed() const { return scaling.offset.numel() > 0; }
  };

  void ReadSettingsFile(const std::string& path);
  void OpenTimer(const std::string& root);
  int Convert(Connector& connector, const ZValue* value, unsigned convention);

  ZLinuxDriverSocket m_timer;
  bool m_lacksTimer = false;
  std::int32_t m_invalidStatusThreshold = 100;
  std::vector<Connector> m_connectors;
};
