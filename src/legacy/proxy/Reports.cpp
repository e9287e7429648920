/*
 * Turns the bytes of the driver's messages into members and refuses content that the proxy could
 * not use. Cycle data is decoded straight into records that the caller has handed over with
 * Prepare(), so that call must precede Decode(). Blocks of buffered cycles go into a memory area
 * of fixed size. The other messages fill their own members.
 */
#include "legacy/proxy/Reports.h"

#include "foundation/ErrorHandler.h"
#include "foundation/Raise.h"
#include "legacy/proxy/DriverMessageErrors.h"

namespace legacy {
namespace {

// Reads with a copy of `body`: if `body` itself had failed, the transport would replace `code` by a code of its own.
int ReadOrRaise(ByteReader& body, int code, const void* message, const auto& read) {
  ByteReader in = body;
  if (!read(in) || !in.IsGood()) return Raise(code, message);
  // The caller's reader moves on only after a complete success.
  body = in;
  return 0;
}

}  // namespace

// The limit on strober pulses is checked after decoding, so a refused message may already have
// overwritten these members.
int ZMessageDriver2DriverProxy_deviceSettings::Decode(ByteReader& body) {
  return ReadOrRaise(body, driverMessageError.decodingSettings, this, [this](ByteReader& in) {
    return !cycleSettings.Decode(in) && !cameraSettings.Decode(in) &&
           cycleSettings.GetTotalStroberPulses() <= mostMarkers;
  });
}

// The base class fills the states first; the checks then refuse too many controllers and values
// outside the known range. Boot is refused for a controller but not for a camera.
int ZMessageDriver2DriverProxy_Status::Decode(ByteReader& body) {
  if (const int failed = Message::Decode(body)) return failed;
  const auto isKnown = [](const DeviceStates& s) {
    return s.controller != OstraState::Boot && s.controller <= OstraState::Undefined &&
           s.camera <= OstraState::Undefined;
  };
  const bool isSound = std::ssize(states) <= maxNumberOfControllers && std::ranges::all_of(states, isKnown);
  return isSound ? 0 : Raise(driverMessageError.unknownState, this);
}

void ZMessageDriver2DriverProxy_CycleData::Prepare(std::span<OstraCycle> cycles, int markers) {
  // Only a view is kept: the cycles must live until decoding is done.
  m_cycles = cycles;
  m_markers = markers;
}

int ZMessageDriver2DriverProxy_CycleData::Decode(ByteReader& body) {
  return ReadOrRaise(body, driverMessageError.decodingCycle, this, [this](ByteReader& in) { return Read(in); });
}

bool ZMessageDriver2DriverProxy_CycleData::Read(ByteReader& in) {
  std::uint16_t count = 0, things = 0;
  in(m_isInvalid, count, things);
  // Checked before the masks are read, because the array holds just maxNumberOfControllers of
  // them.
  if (count > maxNumberOfControllers) return false;
  std::array<std::uint16_t, maxNumberOfControllers> cameraMasks{};
  for (std::size_t i = 0; i < count; ++i) in(cameraMasks[i]);

  // Stands in for controllers beyond the prepared ones. Their data must still be read, or the next
  // controller would start at the wrong byte.
  const OstraCycle unprepared;
  for (std::size_t i = 0; i < count; ++i) {
    if (!ReadController(in, things, cameraMasks[i] & 1, i < m_cycles.size() ? m_cycles[i] : unprepared)) return false;
  }
  // Done only when everything has been read. With four prepared cycles and data for two, 0 and 1
  // become valid, 2 and 3 invalid.
  for (std::size_t i = 0; i < m_cycles.size(); ++i) i < count ? m_cycles[i].Validate() : m_cycles[i].Invalidate();
  return true;
}

bool ZMessageDriver2DriverProxy_CycleData::ReadController(ByteReader& in, std::uint16_t things, bool hasCamera,
                                                          const OstraCycle& prepared) {
  const auto brings = [things](Observed thing) { return (things & static_cast<std::uint16_t>(thing)) != 0; };
  // Without a record the data goes to a spare and is dropped. A record of another class is
  // refused, as its layout would not match.
  const auto read = [&in](ZMessage* record, ZMessage& spare) {
    return record ? record->GetClassId() == spare.GetClassId() && !record->Decode(in) : !spare.Decode(in);
  };
  if (!(brings(Observed::Pose) ? read(prepared.GetCycleData(), m_passedOver.pose)
                               : read(prepared.GetCycleData(), m_passedOver.positions))) {
    return false;
  }
  if (hasCamera) {
    if (brings(Observed::Centroids) && !read(prepared.GetCentroids(), m_passedOver.centroids)) return false;
    if (brings(Observed::Pixels) && !read(prepared.GetPixels(), m_passedOver.pixels)) return false;
    if (brings(Observed::Temperatures) && !read(prepared.GetTemperatures(), m_passedOver.temperatures)) return false;
  }
  return HasItsMarkers(prepared);
}

// With another number of markers, values would stand under the wrong names.
bool ZMessageDriver2DriverProxy_CycleData::HasItsMarkers(const OstraCycle& cycle) const {
  // The cast gives null for a pose or an absent record, which have no marker count to compare.
  const auto* const positions = dynamic_cast<const ZCycleXYZ*>(cycle.GetCycleData());
  return (!positions || positions->GetNumberOfMarkers() == m_markers) &&
         (!cycle.GetCentroids() || cycle.GetCentroids()->GetNumberOfExposures() == m_markers);
}

std::size_t ZMessageDriver2DriverProxy_cycleDataBuffer::GetEncodedSize() const {
  ByteMeasure measure;
  // The same Head() serves measuring, writing and reading, so the three cannot disagree on the
  // layout.
  Head(*this, measure);
  return measure.Size() + GetBlock().size();
}

int ZMessageDriver2DriverProxy_cycleDataBuffer::Encode(ByteWriter& body) const {
  Head(*this, body);
  body.Bytes(GetBlock().data(), GetBlock().size());
  return body.IsGood() ? 0 : 1;
}

int ZMessageDriver2DriverProxy_cycleDataBuffer::Decode(ByteReader& body) {
  Head(*this, body);
  // Computed in 64 bits: 65536 elements of 65536 bytes give 4294967296, which 32 bits would turn
  // into 0 and let past the check.
  const std::uint64_t size = std::uint64_t{numberOfElements} * elementSize;
  if (size > m_area.size() || controller >= maxNumberOfControllers) body.Fail();
  if (body.Bytes(m_area.data(), size)) return 0;
  // A block that could not be read counts as empty, so nobody walks over stale bytes.
  numberOfElements = 0;
  return 1;
}

void ParseDriverErrorString(std::string_view text) { GetErrorHandler().SetErrorString(text); }

}  // namespace legacy
