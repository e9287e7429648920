/*
 * Writes a core event into a frame and reads one back, with the class id ahead of the event so
 * that the reader knows which object to create.
 */
#include "protocol/ServerMessages.h"

#include "foundation/Raise.h"
#include "net/NetObjectEthernet.h"
#include "protocol/MessageErrors.h"

std::vector<std::byte> ZMessageTarnServer2TarnClient_eventNotification::EncodeFrame(const ZCoreEvent& event) {
  const std::int16_t eventClass = event.GetClassId();
  // The writer starts behind the header, whose bytes stay zero here.
  std::vector<std::byte> frame(FrameHeader::size + sizeof eventClass + event.GetEncodedSize());
  ByteWriter writer{std::span(frame).subspan(FrameHeader::size)};
  writer(eventClass);
  event.Encode(writer);
  return frame;
}

int ZMessageTarnServer2TarnClient_eventNotification::Decode(ByteReader& body) {
  std::int16_t eventClass = 0;
  body(eventClass);
  if (!IsKindOf(eventClass, ZCoreEvent::classId)) return Raise(protocolError.notAnEvent, this);
  auto created = CreateObject(eventClass);
  m_event.reset(dynamic_cast<ZCoreEvent*>(created.get()));
  if (!m_event) return Raise(protocolError.cannotCreateEvent, this);
  // The object changes owner only after the cast has succeeded; until then created deletes it.
  static_cast<void>(created.release());
  return m_event->Decode(body);
}
