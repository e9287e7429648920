/*
 * Encodes and decodes the cycles that a controller sends, around records that belong to an
 * OstraCycle. A cycle message writes a short head, then the positions or the pose, then the
 * camera's data if there are any; those in turn write a head and their own parts. Each level hands
 * its list of parts to the same helpers, which skip the absent ones and report a failure under the
 * code of the message's class. A block instead moves ready encoded cycles as plain bytes, in or
 * out of an area that the caller provides.
 */
#include "ostra/wire/messages/CycleMessages.h"

#include "foundation/Raise.h"
#include "ostra/wire/messages/ControllerMessageErrors.h"

namespace {

using CameraData = ZMessageController2ApplicationPC_CycleData;
using WithPixels = ZMessageController2ApplicationPC_CycleData_Pixels;
using WithBoth = ZMessageController2ApplicationPC_CycleData_PixelsTemperature;
using WithTemperatures = ZMessageController2ApplicationPC_CycleData_Temperature;
using CycleXYZ = ZMessageController2ApplicationPC_CycleXYZ;
using Cycle6D = ZMessageController2ApplicationPC_Cycle6D;
using Block = ZMessageController2ApplicationPC_cycleDataBuffer;

constexpr auto& error = controllerMessageError;

struct Codes {
  int encoding, decoding;
};

// The encoding and decoding is inherited by several classes, so the code is chosen by the class
// number of the actual message. Plain camera data, 254, take the default. A new class needs a case
// here, or it would report their codes.
Codes CodesOf(const ZMessage& message) {
  switch (message.GetClassId()) {
    case WithPixels::classId: return {error.cameraData.encodingPixels, error.cameraData.decodingPixels};
    case WithBoth::classId: return {error.cameraData.encodingBoth, error.cameraData.decodingBoth};
    case WithTemperatures::classId:
      return {error.cameraData.encodingTemperatures, error.cameraData.decodingTemperatures};
    case CycleXYZ::classId: return {error.cycleXYZ.encoding, error.cycleXYZ.decoding};
    case Cycle6D::classId: return {error.cycle6D.encoding, error.cycle6D.decoding};
    default: return {error.cameraData.encoding, error.cameraData.decoding};
  }
}

// These three pass over the parts that are absent.
std::size_t SizeOf(std::span<ZMessage* const> parts) {
  std::size_t size = 0;
  for (const ZMessage* part : parts) size += part ? part->GetEncodedSize() : 0;
  return size;
}

// The first part is mandatory, the others are optional: centroids, null, temperatures writes two
// parts, while null in front fails. Raise serves a fault found here, Push one that a part has met.
int EncodeParts(const ZMessage& whole, std::span<ZMessage* const> parts, ByteWriter& body) {
  if (!parts.front()) return Raise(CodesOf(whole).encoding, &whole);
  for (const ZMessage* part : parts) {
    if (part && part->Encode(body)) return Push(CodesOf(whole).encoding, &whole);
  }
  return 0;
}

// Parts are filled one by one, so after a failure those before the failing one already hold the
// new cycle.
int DecodeParts(const ZMessage& whole, std::span<ZMessage* const> parts, ByteReader& body) {
  if (!parts.front()) return Raise(CodesOf(whole).decoding, &whole);
  for (ZMessage* part : parts) {
    if (part && part->Decode(body)) return Push(CodesOf(whole).decoding, &whole);
  }
  return 0;
}

}  // namespace

std::unique_ptr<CameraData> CameraData::For(const OstraCycle& cycle) {
  if (!cycle.GetCentroids()) return nullptr;
  // Has to be asked first, since a cycle with both would also pass either of the tests below and
  // lose a part in the choice.
  if (cycle.GetPixels() && cycle.GetTemperatures()) return std::make_unique<WithBoth>(&cycle);
  if (cycle.GetPixels()) return std::make_unique<WithPixels>(&cycle);
  if (cycle.GetTemperatures()) return std::make_unique<WithTemperatures>(&cycle);
  return std::make_unique<CameraData>(&cycle);
}

std::array<ZMessage*, 3> CameraData::GetParts() const {
  // Three nulls: the empty front makes EncodeParts and DecodeParts fail instead of following a
  // null cycle.
  if (!m_cycle) return {};
  return {m_cycle->GetCentroids(), m_cycle->GetPixels(), m_cycle->GetTemperatures()};
}

std::size_t CameraData::GetEncodedSize() const { return sizeof invalidCycle + SizeOf(GetParts()); }

int CameraData::Encode(ByteWriter& body) const {
  body(invalidCycle);
  return EncodeParts(*this, GetParts(), body);
}

int CameraData::Decode(ByteReader& body) {
  body(invalidCycle);
  return DecodeParts(*this, GetParts(), body);
}

ControllerCycleMessage::ControllerCycleMessage(const OstraCycle* cycle)
    : m_cycleData(cycle ? cycle->GetCycleData() : nullptr), m_cameraData(cycle ? CameraData::For(*cycle) : nullptr) {
  // Decode overwrites this with the flag it reads, but keeps m_cameraData, so a later cycle with
  // camera data can use the same records again.
  hasCameraData = m_cameraData != nullptr;
}

std::unique_ptr<ControllerCycleMessage> ControllerCycleMessage::For(const OstraCycle& cycle) {
  // Whatever is not a ZCycle6D becomes a CycleXYZ, a cycle without data included, as the cast of
  // null gives null.
  if (dynamic_cast<const ZCycle6D*>(cycle.GetCycleData())) return std::make_unique<Cycle6D>(&cycle);
  return std::make_unique<CycleXYZ>(&cycle);
}

std::size_t ControllerCycleMessage::GetEncodedSize() const {
  return sizeof(std::int16_t) + sizeof invalidCycle + SizeOf(std::array<ZMessage*, 2>{m_cycleData, GetCameraData()});
}

int ControllerCycleMessage::Encode(ByteWriter& body) const {
  // The flag travels as 16 bits, 0 or 1, which GetEncodedSize counts as sizeof(std::int16_t).
  body(std::int16_t{hasCameraData}, invalidCycle);
  return EncodeParts(*this, std::array<ZMessage*, 2>{m_cycleData, GetCameraData()}, body);
}

int ControllerCycleMessage::Decode(ByteReader& body) {
  std::int16_t cameraDataFlag = 0;
  body(cameraDataFlag, invalidCycle);
  // Must be set before the parts are listed: GetCameraData depends on it and gives null for a flag
  // of 0.
  hasCameraData = cameraDataFlag != 0;
  return DecodeParts(*this, std::array<ZMessage*, 2>{m_cycleData, GetCameraData()}, body);
}

std::size_t Block::GetEncodedSize() const {
  ByteMeasure measure;
  // Measures the same Head that Encode writes, so a field added there is counted here too.
  Head(*this, measure);
  return measure.Size() + GetBlock().size();
}

int Block::Encode(ByteWriter& body) const {
  // The product is taken in 64 bits: 65536 elements of 65536 bytes claim 4294967296, which 32 bits
  // would turn into 0 and let through.
  if (Claimed() > m_area.size()) return Raise(error.block.noRoom, this);
  Head(*this, body);
  body.Bytes(m_area.data(), Claimed());
  return body.IsGood() ? 0 : Raise(error.block.sending, this);
}

int Block::Decode(ByteReader& body) {
  Head(*this, body);
  // Head must be read first, as the claim comes from its count and size. An empty area fails even
  // for a block of no elements, which Encode would accept.
  if (m_area.empty() || Claimed() > m_area.size()) return Raise(error.block.noRoom, this);
  return body.Bytes(m_area.data(), Claimed()) ? 0 : Raise(error.block.reacting, this);
}
