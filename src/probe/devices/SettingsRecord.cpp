/*
 * Reads the settings document of the feedback device into one record for each Probe element. The
 * helpers return false at the first fault, after marking the element and raising the error, and
 * the && chains pass that up without reading further. ReadProbeSettings then replaces the caller's
 * text with the marked document and returns the root error.
 */
#include "probe/devices/SettingsRecord.h"

#include <sstream>

#include "foundation/ErrorHandler.h"
#include "foundation/Raise.h"
#include "probe/devices/FeedbackErrors.h"
#include "xml/Document.h"
#include "xml/Required.h"

namespace {

constexpr const auto& error = probeFeedbackError;
constexpr int lastTip = 11;

// These are true when all is well; otherwise the element is marked and the error raised.

bool Find(xml::Cursor& inside, const char* name) {
  if (xml::FindRequired(inside, name)) return true;
  Raise(error.missingElement);
  return false;
}

bool Require(xml::Cursor& element, bool isRight, int code = error.invalidContent) {
  if (isRight) return true;
  element.MarkOffending();
  Raise(code);
  return false;
}

bool Read(xml::Cursor& inside, const char* name, std::string& text) {
  return inside.Read(name, text) || Find(inside, name);
}

bool Read(xml::Cursor& inside, const char* name, std::int32_t& value) {
  if (!Find(inside, name)) return false;
  // The element must be there but may be empty, which counts as 0. Text that is no number is an
  // error.
  const auto number = xml::IsEmpty(inside) ? 0 : xml::ParseInteger<std::int32_t>(inside.Text());
  value = number.value_or(0);
  return Require(inside, number.has_value());
}

bool ReadTip(xml::Cursor& inside, std::int32_t& tip) {
  constexpr std::int32_t any = ZProbeSettingsRecord::anyTip;
  if (!Find(inside, "Tip")) return false;
  // Text that does not parse becomes 0, which the range check below refuses along with 12 and
  // above.
  tip = inside.Text() == "*" ? any : xml::ParseInteger<std::int32_t>(inside.Text()).value_or(0);
  return Require(inside, tip == any || (tip >= 1 && tip <= lastTip));
}

// The cursor is a copy, so moving it leaves the caller's place alone.
bool ReadMonitoring(xml::Cursor inside, ZProbeSettingsRecord& probe) {
  if (!Find(inside, "Parameters")) return false;
  std::istringstream text(inside.Text());
  return Require(inside, probe.temperatureParameters.read(text), error.noMatrix) &&
         Read(inside, "AlarmRefreshPeriod", probe.alarmRefreshPeriod);
}

bool ReadLifeticks(xml::Cursor& inside, std::int32_t& ask_ms, std::int32_t& timeout_ms) {
  // An empty first element reads as 0 and is refused here. The timeout must be strictly longer:
  // with 500 to ask, 500 fails and 501 passes.
  return Read(inside, "TimeToAskLifetickFromTarn_ms", ask_ms) && Require(inside, ask_ms > 0) &&
         Read(inside, "LifetickTimeout_ms", timeout_ms) && Require(inside, timeout_ms > ask_ms);
}

bool ReadProbe(xml::Cursor inside, ZProbeSettingsRecord& probe) {
  ProbeServiceSettings& service = probe.service;
  return Read(inside, "Identity", probe.serialNumber) && ReadTip(inside, probe.tip) &&
         Read(inside, "BeeperVolume", service.beeperVolume) &&
         Read(inside, "LongButtonPressDelay", service.longButtonPressDelay) &&
         Read(inside, "ThreeColouredLedHoldTime", service.threeColouredLedHoldTime) &&
         Read(inside, "ErrorRefreshPeriod", service.errorRefreshPeriod) &&
         Read(inside, "TemperatureChangeThreshold", service.temperatureChangeThreshold) &&
         Find(inside, "TemperatureMonitoring") && ReadMonitoring(inside.Inside(), probe) &&
         ReadLifeticks(inside, service.timeToAskLifetickFromTarn_ms, service.lifetickTimeout_ms);
}

bool ReadProbes(xml::Cursor top, std::vector<ZProbeSettingsRecord>& probes) {
  if (!Find(top, "Settings")) return false;
  // No Probe element at all is accepted and leaves the list empty.
  for (xml::Cursor probe = top.Inside(); probe.Find("Probe");) {
    // The record is added before it is read, so after a failure the last one is incomplete and the
    // list must not be used.
    if (!ReadProbe(probe.Inside(), probes.emplace_back())) return false;
  }
  return true;
}

}  // namespace

int ReadProbeSettings(std::string& text, std::vector<ZProbeSettingsRecord>& probes) {
  xml::Document document;
  document.Parse(text);
  if (ReadProbes(document.Top(), probes)) return 0;
  text = document.Markup();
  return GetErrorHandler().GetRootError();
}
