#include "probe/wire/Messages.h"

#include "ostra/wire/SystemInfoProbe.h"
#include "xml/Document.h"

namespace {

using Request = ZMessageProbeProcess2ApplicationPC_requestConnection;
using Reply = ZMessageApplicationPC2ProbeProcess_replyToRequestConnection;
using Connected = ZMessageProbeProcess2ApplicationPC_probeConnected;
using Alarm = ZMessageProbeProcess2ApplicationPC_probeAlarm;

xml::Cursor AddRoot(xml::Document& document, std::string_view name) {
  xml::Cursor top = document.Top();
  top.Add(name);
  return top.Inside();
}

// In a text that is no such document, nothing is found.
xml::Cursor FindRoot(xml::Document& document, const std::string& text, std::string_view name) {
  document.Parse(text);
  xml::Cursor top = document.Top();
  return top.Find(name) ? top.Inside() : xml::Cursor();
}

void ForEachElement(auto& info, auto visit) {
  visit("SoftwareBuildDate", info.buildDate);
  visit("IPAddress", info.ipAddress);
  visit("ProbeType", info.probeType);
  visit("PortNumber", info.portNumber);
  visit("SerialNumber", info.probeSerialNumber);
  visit("ProbeSoftwareVersion", info.probeSoftwareVersion);
  visit("ProbeProcessSoftwareVersion", info.softwareVersion);
  visit("TipNumber", info.tipNumber);
  visit("NumberOfMarkers", info.numberOfMarkers);
  visit("MarkerOffset", info.markerOffset);
}

const std::string& AsWritten(const std::string& text) { return text; }
std::uint16_t AsWritten(std::int16_t number) { return static_cast<std::uint16_t>(number); }

}  // namespace

Request::ZMessageProbeProcess2ApplicationPC_requestConnection(std::uint16_t protocolVersion,
                                                              const std::string& serialNumber) {
  xml::Document document;
  xml::Cursor top = document.Top();
  top.Add("SerialNumber", serialNumber);
  top.Add("ProtocolVersion", protocolVersion);
  text = document.Markup();
}

Request::Content Request::GetContent() const {
  xml::Document document;
  document.Parse(text);
  xml::Cursor top = document.Top();
  Content content;
  top.Read("SerialNumber", content.serialNumber);
  top.Read("ProtocolVersion", content.protocolVersion);
  return content;
}

Reply::ZMessageApplicationPC2ProbeProcess_replyToRequestConnection(Content content, std::uint16_t inReplyTo)
    : Message(inReplyTo) {
  xml::Document document;
  xml::Cursor probe = AddRoot(document, "Probe");
  probe.Add("SerialNumberOk", int{content.serialNumberOk});
  probe.Add("ProtocolOk", int{content.protocolOk});
  text = document.Markup();
}

Reply::Content Reply::GetContent() const {
  xml::Document document;
  xml::Cursor probe = FindRoot(document, text, "Probe");
  std::uint16_t serialNumberOk = 0, protocolOk = 0;
  probe.Read("SerialNumberOk", serialNumberOk);
  probe.Read("ProtocolOk", protocolOk);
  return {.protocolOk = protocolOk != 0, .serialNumberOk = serialNumberOk != 0};
}

Connected::ZMessageProbeProcess2ApplicationPC_probeConnected(const ZSystemInfoProbe& info,
                                                             std::uint16_t protocolVersion) {
  xml::Document document;
  xml::Cursor probe = AddRoot(document, "Probe");
  probe.Add("ProtocolVersion", protocolVersion);
  ForEachElement(info, [&](const char* name, const auto& value) { probe.Add(name, AsWritten(value)); });
  text = document.Markup();
}

ZSystemInfoProbe Connected::GetInfo() const {
  xml::Document document;
  xml::Cursor probe = FindRoot(document, text, "Probe");
  ZSystemInfoProbe info;
  ForEachElement(info, [&](const char* name, auto& value) { probe.Read(name, value); });
  return info;
}

Alarm::ZMessageProbeProcess2ApplicationPC_probeAlarm(const Content& content) {
  xml::Document document;
  xml::Cursor alarm = AddRoot(document, "Alarm");
  alarm.Add("ProbeSerialNumber", content.probeSerialNumber);
  alarm.Add("Condition", content.condition);
  for (const std::string& led : content.brokenLeds) alarm.Add("BrokenLed", led);
  text = document.Markup();
}

Alarm::Content Alarm::GetContent() const {
  xml::Document document;
  xml::Cursor alarm = FindRoot(document, text, "Alarm");
  Content content;
  alarm.Read("ProbeSerialNumber", content.probeSerialNumber);
  alarm.Read("Condition", content.condition);
  while (alarm.Find("BrokenLed")) content.brokenLeds.push_back(alarm.Text());
  return content;
}
