#pragma once

#include <array>
#include <cstdint>

#include "devices/StatefulDevice.h"
#include "values/ValueType.h"

class ZInputChannel;
class ZValue;

enum class InputState { Idle, Initialised, Ready, Armed, Measuring, Error };
const char* StateName(InputState state);  // "IDLE"

// Base of the devices that deliver measurements, as cycles on three paths. What a command means in each state is
// settled here; a driver writes what only it can know.
class ZInputDevice : public StatefulDevice<InputState> {
 public:
  // The first two have an engine each, which takes the cycles of all devices together. On the third one, diagnostic
  // values go to the clients for each device by itself.
  enum Path { UnbufferedPath, BufferedPath, DiagnosticPath, paths };

  int Dump(xml::Cursor element) const override;

  int Initialise(std::string& settings) final;
  int Activate() final;
  int Disable();

  int Arm();
  int Start();
  int Sample();
  int Stop();
  int Disarm();

  // A new channel, held by the device and by the caller: each calls its Release once.
  int GetInputChannel(int path, int channelNumber, ZInputChannel*& channel);
  // Null for a path or a channel that the device does not have; read by the channel while it announces a value.
  virtual const ZValue* GetChannelValue(int path, int channelNumber) const = 0;
  virtual int GetValueDataType(int path, int channelNumber, ZValueType& type) const = 0;

  // A device in Error always has a cycle: it never holds up the others.
  bool IsCycleAvailable(int path) const;
  virtual int CountCycles(int path) const = 0;  // that wait to be fetched
  virtual void DropCycles(int path) = 0;
  virtual bool HasBacklog() const { return false; }  // has work for the next pass, even if no socket wakes the core
  int GetCycle(int path);  // announces the values of the next cycle through the path's channels

 protected:
  ZInputDevice();

  // In Idle and Ready: keeps the settings and ends with Change(InputState::Initialised).
  virtual int Configure(std::string& settings) = 0;
  virtual int CreateInputChannel(int path, int channelNumber, ZInputChannel*& channel) = 0;  // in Initialised
  // In Ready, Armed and Measuring.
  virtual int TakeSample() = 0;
  bool HasCycle(int path) const { return CountCycles(path) > 0; }
  // Also in Error: each channel then gets a value that says "not measured". For a path without values it may fail.
  virtual int DeliverCycle(int path, std::int32_t timestamp) = 0;

 private:
  // Of the next cycle on each path. Unsigned: a thousand cycles a second pass the largest signed number after 25 days.
  std::array<std::uint32_t, paths> m_currentTimestamp{};
};
