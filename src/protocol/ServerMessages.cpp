#include "protocol/ServerMessages.h"

#include "foundation/Catalogue.h"
#include "foundation/Raise.h"
#include "net/NetObjectEthernet.h"

namespace {

#define CLASS "ZMessageTarnServer2TarnClient_"
#define SYMBOL "ZMESSAGETARNSERVER2TARNCLIENT_"
#define SEND(code, name, symbol) \
  { code, Cascade, CLASS name "::GenerateEvent(): Error. \n\t (" SYMBOL symbol ")" }
#define NO_CONNECTION(code, name, symbol) \
  { code, Root, CLASS name "::GenerateEvent(): Error. \n\t No connection. (" SYMBOL symbol ")" }
#define REACT(code, name, symbol) \
  { code, Cascade, CLASS name "::ReactToEvent(): Error. \n\t (" SYMBOL symbol ")" }

constexpr ErrorRow errors[] = {
    SEND(136400, "disconnect", "DISCONNECT_GENERATEEVENT"),
    NO_CONNECTION(136401, "disconnect", "DISCONNECT_GENERATEEVENT_NOCONNECTION"),
    REACT(136402, "disconnect", "DISCONNECT_REACTTOEVENT"),
    SEND(136500, "acknowledgment", "ACKNOWLEGMENT_GENERATEEVENT"),
    NO_CONNECTION(136501, "acknowledgment", "ACKNOWLEDGMENT_GENERATEEVENT_NOCONNECTION"),
    SEND(136600, "error", "ERROR_GENERATEEVENT"),
    NO_CONNECTION(136601, "error", "ERROR_GENERATEEVENT_NOCONNECTION"),
    REACT(136602, "error", "ERROR_REACTTOEVENT_SUCCESS"),
    SEND(136700, "resultSuccess", "RESULTSUCCESS_GENERATEEVENT"),
    NO_CONNECTION(136701, "resultSuccess", "RESULTSUCCESS_GENERATEEVENT_NOCONNECTION"),
    REACT(136702, "resultSuccess", "RESULTSUCCESS_REACTTOEVENT"),
    SEND(136800, "resultFailure", "RESULTFAILURE_GENERATEEVENT"),
    NO_CONNECTION(136801, "resultFailure", "RESULTFAILURE_GENERATEEVENT_NOCONNECTION"),
    REACT(136802, "resultFailure", "RESULTFAILURE_REACTTOEVENT"),
    SEND(136900, "resultStringSuccess", "RESULTSTRINGSUCCESS_GENERATEEVENT"),
    NO_CONNECTION(136901, "resultStringSuccess", "RESULTSTRINGSUCCESS_GENERATEEVENT_NOCONNECTION"),
    REACT(136902, "resultStringSuccess", "RESULTSTRINGSUCCESS_REACTTOEVENT"),
    SEND(137000, "resultStringFailure", "RESULTSTRINGFAILURE_GENERATEEVENT"),
    NO_CONNECTION(137001, "resultStringFailure", "RESULTSTRINGFAILURE_GENERATEEVENT_NOCONNECTION"),
    REACT(137002, "resultStringFailure", "RESULTSTRINGFAILURE_REACTTOEVENT"),
    SEND(137100, "stateChange", "STATECHANGE_GENERATEEVENT"),
    NO_CONNECTION(137101, "stateChange", "STATECHANGE_GENERATEEVENT_NOCONNECTION"),
    REACT(137102, "stateChange", "STATECHANGE_REACTTOEVENT"),
    SEND(137200, "eventNotification", "EVENTNOTIFICATION_GENERATEEVENT"),
    NO_CONNECTION(137201, "eventNotification", "EVENTNOTIFICATION_GENERATEEVENT_NOCONNECTION"),
    REACT(137204, "eventNotification", "EVENTNOTIFICATION_REACTTOEVENT"),
    SEND(137300, "cycle", "CYCLE_GENERATEEVENT"),
    {137301, Root,
     CLASS "cycle::GenerateEvent(): Error. \n\t No connection.(" SYMBOL "CYCLE_GENERATEEVENT_NOCONNECTION)"},
    REACT(137302, "cycle", "CYCLE_REACTTOEVENT"),
    SEND(137400, "feedbackMessage", "FEEDBACKMESSAGE_GENERATEEVENT"),
    NO_CONNECTION(137401, "feedbackMessage", "FEEDBACKMESSAGE_GENERATEEVENT_NOCONNECTION"),
    REACT(137402, "feedbackMessage", "FEEDBACKMESSAGE_REACTTOEVENT"),
    SEND(137500, "grantMeasurementHandle", "GRANTMEASUREMENTHANDLE_GENERATEEVENT"),
    NO_CONNECTION(137501, "grantMeasurementHandle", "GRANTMEASUREMENTHANDLE_GENERATEEVENT_NOCONNECTION"),
    REACT(137502, "grantMeasurementHandle", "GRANTMEASUREMENTHANDLE_REACTTOEVENT"),
    SEND(137600, "revokeMeasurementHandle", "REVOKEMEASUREMENTHANDLE_GENERATEEVENT"),
    NO_CONNECTION(137601, "revokeMeasurementHandle", "REVOKEMEASUREMENTHANDLE_GENERATEEVENT_NOCONNECTION"),
    REACT(137602, "revokeMeasurementHandle", "REVOKEMEASUREMENTHANDLE_REACTTOEVENT"),
    {137202, Root,
     CLASS "eventNotification::Decode(): Error. \n\t Member does not resolve to event. (" SYMBOL
           "EVENTNOTIFICATION_DECODE_NOTEVENT)"},
    {137203, Root,
     CLASS "eventNotification::Decode(): Error. \n\t Cannot instantiate event member. (" SYMBOL
           "EVENTNOTIFICATION_DECODE_INSTANCE)"},
    {137303, Cascade, CLASS "cycle::Encode(): Error. \n\t (" SYMBOL "CYCLE_ENCODE)"},
    {137304, Cascade, CLASS "cycle::Decode(): Error. \n\t (" SYMBOL "CYCLE_DECODE)"}};

}  // namespace

extern const Catalogue serverMessagesCatalogue{errors};

std::vector<std::byte> ZMessageTarnServer2TarnClient_eventNotification::EncodeFrame(const ZCoreEvent& event) {
  const std::int16_t eventClass = event.GetClassId();
  std::vector<std::byte> frame(FrameHeader::size + sizeof eventClass + event.GetEncodedSize());
  ByteWriter writer{std::span(frame).subspan(FrameHeader::size)};
  writer(eventClass);
  event.Encode(writer);
  return frame;
}

int ZMessageTarnServer2TarnClient_eventNotification::Decode(ByteReader& body) {
  std::int16_t eventClass = 0;
  body(eventClass);
  if (!IsKindOf(eventClass, ZCoreEvent::classId)) return Raise(137202, this);
  auto created = CreateObject(eventClass);
  m_event.reset(dynamic_cast<ZCoreEvent*>(created.get()));
  if (!m_event) return Raise(137203, this);
  static_cast<void>(created.release());
  return m_event->Decode(body);
}
