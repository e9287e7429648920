/*
 * Reads the serial number and software version of a probe out of the XML text of its registration.
 */
#include "ostra/wire/messages/ConfigurationMessages.h"

#include "xml/Document.h"

ZSystemInfoProbe ZMessageProbeProcess2OstraConfig_registerWithDriver::GetInfo() const {
  ZSystemInfoProbe info;
  xml::Document document;
  document.Parse(text);
  // Without a Probe element, info is returned as it was constructed.
  if (xml::Cursor probe = document.Top(); probe.Find("Probe") && probe.Enter()) {
    probe.Read("SerialNumber", info.probeSerialNumber);
    probe.Read("SoftwareVersion", info.softwareVersion);
  }
  return info;
}
