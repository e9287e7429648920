/*
 * Encodes the request that is made of a server id and two settings objects, which write themselves
 * and may fail.
 */
#include "legacy/proxy/Requests.h"

#include "foundation/Raise.h"
#include "legacy/proxy/DriverMessageErrors.h"

namespace legacy {

std::size_t ZMessageDriverProxy2Driver_InitialiseDriver::GetEncodedSize() const {
  return sizeof serverId + cycleSettings.GetEncodedSize() + cameraSettings.GetEncodedSize();
}

int ZMessageDriverProxy2Driver_InitialiseDriver::Encode(ByteWriter& body) const {
  body(serverId);
  // Cycle settings go first; if they fail, the camera settings are not written.
  const bool failed = cycleSettings.Encode(body) || cameraSettings.Encode(body);
  return failed ? Push(driverMessageError.encodingSettings, this) : 0;
}

}  // namespace legacy
