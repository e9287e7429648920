#include "net/EchoMessages.h"

#include "net/EchoMessageErrors.h"
#include "xml/Document.h"

namespace {

// Logs go on calling them by their first names.
constexpr TraceNames names[] = {{1360, "ZMessageTarnClient2TarnConfig_echoRequest"},
                                {1361, "ZMessageTarnConfig2TarnClient_echoReply"}};

}  // namespace

extern const Catalogue echoMessagesCatalogue{echoError, names};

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
