#include "net/EchoMessages.h"

#include "foundation/Catalogue.h"
#include "xml/Document.h"

namespace {

constexpr ErrorRow errors[] = {{136000, Cascade,
                                "ZMessageRemote2TarnConfig_echoRequest::ReactToEvent(): Error. \n \t "
                                "(ZMESSAGETARNCLIENT2TARNCONFIG_ECHOREQUEST_REACTTOEVENT)"},
                               {136100, Cascade,
                                "ZMessageTarnConfig2Remote_echoReply::GenerateEvent(): Error. \n \t "
                                "(ZMESSAGETARNCONFIG2TARNCLIENT_ECHOREPLY_GENERATEEVENT)"},
                               {136101, Root,
                                "ZMessageTarnConfig2Remote_echoReply::GenerateEvent(): Error. \n\t No connection. "
                                "(ZMESSAGETARNCONFIG2TARNCLIENT_ECHOREPLY_GENERATEEVENT_NOCONNECTION)"},
                               {137700, Cascade,
                                "ZMessageRemote2TarnConfig_echoRoute::ReactToEvent(): Error. \n \t "
                                "(ZMESSAGEREMOTE2TARNCONFIG_ECHOROUTE_REACTTOEVENT)"}};

// Logs go on calling them by their first names.
constexpr TraceNames names[] = {{1360, "ZMessageTarnClient2TarnConfig_echoRequest"},
                                {1361, "ZMessageTarnConfig2TarnClient_echoReply"}};

}  // namespace

extern const Catalogue echoMessagesCatalogue{errors, names};

int ReadEchoVersion(const std::string& text) {
  if (text.empty()) return 1;
  xml::Document document;
  int version = 0;
  if (!document.Parse(text)) return version;
  xml::Cursor root = document.Top();
  root.Next();
  root.Inside().Read("Version", version);
  return version;
}
