/*
 * Reads the version and the addresses from the XML texts of the echo messages, and catalogues
 * their log names and errors. Each reader parses into a document of its own and starts inside the
 * root element; a value that is not found stays 0 or empty.
 */
#include "net/connections/EchoMessages.h"

#include "net/connections/EchoMessageErrors.h"
#include "xml/Document.h"

namespace {

// In logs these messages keep their older names.
constexpr TraceNames names[] = {
    {ZMessageRemote2TarnConfig_echoRequest::classId, "ZMessageTarnClient2TarnConfig_echoRequest"},
    {ZMessageTarnConfig2Remote_echoReply::classId, "ZMessageTarnConfig2TarnClient_echoReply"}};

// Finds nothing in a text that is not well-formed.
xml::Cursor InsideRoot(xml::Document& document, const std::string& text) {
  document.Parse(text);
  xml::Cursor root = document.Top();
  root.Next();
  return root.Inside();
}

}  // namespace

extern const Catalogue echoMessagesCatalogue{echoError, names};

int ReadEchoVersion(const std::string& text) {
  // Settled before parsing: otherwise an empty text would yield 0, which the responder rejects as
  // malformed.
  if (text.empty()) return 1;
  xml::Document document;
  int version = 0;
  InsideRoot(document, text).Read("Version", version);
  return version;
}

EchoAddresses ReadEchoAddresses(const std::string& text) {
  xml::Document document;
  xml::Cursor part = InsideRoot(document, text);
  EchoAddresses addresses;
  part.Read("IpAddressRemote", addresses.remote);
  part.Read("IpAddressConfig", addresses.config);
  return addresses;
}
