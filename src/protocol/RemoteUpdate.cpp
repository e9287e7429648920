/*
 * Turns a remote update request into an XML document and back; ToText and Read must agree on the
 * root and the three element names.
 */
#include "protocol/RemoteUpdate.h"

#include "foundation/Raise.h"
#include "protocol/MessageErrors.h"
#include "xml/Document.h"

std::string RemoteUpdate::ToText() const {
  xml::Document document;
  xml::Cursor root = document.Top();
  root.Add("RemoteUpdateConfiguration");
  xml::Cursor part = root.Inside();
  part.Add("DeviceId", deviceId);
  part.Add("SerialNumber", serialNumber);
  part.Add("Parameters", parameters);
  return document.Markup();
}

// The reset also restores the default deviceId, which a bare serial number therefore keeps.
int RemoteUpdate::Read(const std::string& text) {
  *this = {.serialNumber = text};
  xml::Document document;
  if (!document.Parse(text)) return 0;
  xml::Cursor root = document.Top();
  if (!root.Find("RemoteUpdateConfiguration")) return Raise(protocolError.noRemoteUpdate, this);
  xml::Cursor part = root.Inside();
  part.Read("DeviceId", deviceId);
  part.Read("SerialNumber", serialNumber);
  part.Read("Parameters", parameters);
  return 0;
}
