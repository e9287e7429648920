#pragma once

#include <span>
#include <vector>

#include "net/BasicMessages.h"
#include "ostra/wire/States.h"
#include "ostra/wire/SystemInfo.h"
#include "ostra/wire/cycles/OstraCycle.h"
#include "ostra/wire/settings/CameraSettings.h"
#include "ostra/wire/settings/CycleSettings.h"

// What the driver sends to a proxy. No count in them is believed beyond what the receiver has room for.
namespace legacy {

#define REPORT(name, id, Base)                   \
  struct name : Message<name, id, #name, Base> { \
    using Message::Message;                      \
  }

REPORT(ZMessageDriver2DriverProxy_Error, 291, ZMessageString);  // its error tree
REPORT(ZMessageDriver2DriverProxy_serverID, 293, ZMessageUnsignedShort);
REPORT(ZMessageDriver2DriverProxy_acknowledgement, 294, ZMessageAcknowledgement);
REPORT(ZMessageDriver2DriverProxy_clearReceiveBuffer, 296, ZMessageUnsignedShort);  // the number of the last cycle sent
REPORT(ZMessageDriver2DriverProxy_bufferSize, 298, ZMessageUnsignedLong);
REPORT(ZMessageDriver2DriverProxy_numberOfBufferedCycles, 299, ZMessageUnsignedLong);

#undef REPORT

struct ZMessageDriver2DriverProxy_deviceSettings : Registered<ZMessageDriver2DriverProxy_deviceSettings, 290,
                                                              "ZMessageDriver2DriverProxy_deviceSettings", ZMessage> {
  static constexpr int mostMarkers = 2700;  // no frame carries the positions of more

  ZOstraCycleSettings cycleSettings;
  ZOstraCameraSettings cameraSettings;

  int Decode(ByteReader& body) override;
};

struct ZMessageDriver2DriverProxy_ConnectedDevices
    : Message<ZMessageDriver2DriverProxy_ConnectedDevices, 292, "ZMessageDriver2DriverProxy_ConnectedDevices"> {
  ZSystemInfoDriver info;
  static void Body(auto& m, auto& io) { io(m.info); }
};

struct DeviceStates {
  OstraState controller = OstraState::Undefined, camera = OstraState::Undefined;
  static void Body(auto& m, auto& io) { io(m.controller, m.camera); }
};

struct ZMessageDriver2DriverProxy_Status
    : Message<ZMessageDriver2DriverProxy_Status, 297, "ZMessageDriver2DriverProxy_Status"> {
  std::vector<DeviceStates> states;

  static void Body(auto& m, auto& io) { io(Counted<std::uint16_t>(m.states)); }
  int Decode(ByteReader& body) override;
};

// One cycle of all controllers, on the data connection. It is read into the records that its receiver has prepared.
// Whatever else it holds is skipped: a stream may begin before the driver knows what is wanted.
class ZMessageDriver2DriverProxy_CycleData
    : public Registered<ZMessageDriver2DriverProxy_CycleData, 295, "ZMessageDriver2DriverProxy_CycleData", ZMessage> {
 public:
  void Prepare(std::span<OstraCycle> cycles, int markers);  // one for each controller; they are not owned
  bool IsInvalid() const { return m_isInvalid; }

  int Decode(ByteReader& body) override;

 private:
  bool Read(ByteReader& in);
  bool ReadController(ByteReader& in, std::uint16_t things, bool hasCamera, const OstraCycle& prepared);
  bool HasItsMarkers(const OstraCycle& cycle) const;

  std::span<OstraCycle> m_cycles;
  int m_markers = 0;
  bool m_isInvalid = false;
  struct {
    ZCycleXYZ positions;
    ZCycle6D pose;
    ZOstraCycleCentroid centroids;
    ZOstraCyclePixel pixels;
    ZOstraCameraTemperature temperatures;
  } m_passedOver;
};

// One block of the cycles that one controller has kept, on the data connection. It is read into its receiver's area.
class ZMessageDriver2DriverProxy_cycleDataBuffer
    : public Registered<ZMessageDriver2DriverProxy_cycleDataBuffer, 300, "ZMessageDriver2DriverProxy_cycleDataBuffer",
                        ZMessage> {
 public:
  explicit ZMessageDriver2DriverProxy_cycleDataBuffer(std::span<std::byte> area = {}) : m_area(area) {}

  std::uint32_t numberOfElements = 0, elementSize = 0;
  std::uint8_t controller = 0;
  bool isLastBlock = false;
  std::span<const std::byte> GetBlock() const { return m_area.first(std::size_t{numberOfElements} * elementSize); }

  std::size_t GetEncodedSize() const override;
  int Encode(ByteWriter& body) const override;
  int Decode(ByteReader& body) override;

 private:
  static void Head(auto& m, auto& io) { io(m.numberOfElements, m.elementSize, m.controller, m.isLastBlock); }

  std::span<std::byte> m_area;
};

// Makes the driver's report this thread's error tree. A text that is no such report changes nothing.
void ParseDriverErrorString(std::string_view text);

}  // namespace legacy
