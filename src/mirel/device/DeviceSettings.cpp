/*
 * Takes the settings element apart and checks it on the way. Read goes through the
 * synchronisation, the external synchronisation and then the cameras, and stops at the first
 * fault. Periods are checked before the latency, which is judged by both of them. Results are
 * stored as they are found, so after a failure the structure is only partly filled, and each Read
 * needs a fresh one.
 */
#include "mirel/device/DeviceSettings.h"

#include "mirel/device/InputDeviceErrors.h"
#include "mirel/resampling/ExternalSyncSettings.h"
#include "xml/Required.h"

namespace {

constexpr const auto& error = mirelDeviceError;

int Require(xml::Cursor& part, const char* name) {
  return xml::FindRequired(part, name) ? 0 : Raise(error.missingElement);
}

int Refuse(xml::Cursor& element) {
  element.MarkOffending();
  return Raise(error.invalidContent);
}

// Text that is no integer becomes 0, which CheckPeriod refuses like any other period that is not
// positive.
std::int64_t GetPeriod(const xml::Cursor& element) {
  return xml::ParseInteger<std::int64_t>(element.Text()).value_or(0);
}

int CheckPeriod(xml::Cursor& element) {
  const std::int64_t period_us = GetPeriod(element);
  return period_us > 0 && period_us <= ExternalSyncSettings::longestPeriod_us ? 0 : Refuse(element);
}

// While triggers are held back, what the cameras measure waits too.
int CheckLatency(xml::Cursor& element, std::int64_t triggerPeriod_us, std::int64_t cameraPeriod_us) {
  // The 0 turns into an optional that holds 0, so an empty element means no latency, while
  // unreadable text gives an empty optional and is refused.
  const auto triggers = xml::IsEmpty(element) ? 0 : xml::ParseInteger<int>(element.Text());
  // Both sides are times in microseconds. Four triggers of 10000 us hold back 40000 us, which at a
  // camera period of 5000 us is eight cycles; mostCyclesHeldBack must be at least that.
  const bool isPossible = triggers && *triggers <= ExternalSyncSettings::mostTriggersHeldBack &&
                          *triggers * triggerPeriod_us <= ExternalSyncSettings::mostCyclesHeldBack * cameraPeriod_us;
  return isPossible ? 0 : Refuse(element);
}

}  // namespace

int MirelSettings::Read(xml::Cursor top) {
  if (const int failed = Require(top, "Settings")) return failed;
  xml::Cursor part = top.Inside();
  if (const int failed = Require(part, "Synchronisation")) return failed;
  synchronisation = part.Markup();
  // A cursor of its own, because `part` moves on while the period is still needed for the checks
  // below.
  xml::Cursor cameraPeriod = part.Inside();
  if (const int failed = Require(cameraPeriod, "CyclePeriod_us")) return failed;
  if (const int failed = Require(part, "ExternalSynchronisation")) return failed;
  externalSynchronisation = part.Inside();

  // Searches with a copy, so that the stored cursor stays where the external synchronisation will
  // start to read.
  xml::Cursor triggerPeriod = externalSynchronisation;
  const bool hasTriggerPeriod = triggerPeriod.Find("CyclePeriod_us");
  if (const int failed = hasTriggerPeriod ? CheckPeriod(triggerPeriod) : 0) return failed;
  if (const int failed = CheckPeriod(cameraPeriod)) return failed;
  xml::Cursor latency = externalSynchronisation;
  // The latency is judged only if there is a trigger period as well; without one there is nothing
  // to multiply it by.
  if (const int failed = latency.Find("TriggerLatencyAmount") && hasTriggerPeriod
                             ? CheckLatency(latency, GetPeriod(triggerPeriod), GetPeriod(cameraPeriod))
                             : 0) {
    return failed;
  }
  cameraPeriod_us = static_cast<std::uint32_t>(GetPeriod(cameraPeriod));
  while (part.Find("RLCamera")) {
    if (const int failed = ReadCamera(part)) return failed;
  }
  return 0;
}

int MirelSettings::ReadCamera(const xml::Cursor& element) {
  xml::Cursor identity = element.Inside();
  if (const int failed = Require(identity, "Identity")) return failed;
  identities.push_back(identity.Text());
  // try_emplace keeps the first element when an identity comes twice. The second identity is
  // already in the list by then, so list and map agree only after success.
  if (cameras.try_emplace(identities.back(), element.Markup()).second) return 0;
  identity.MarkOffending();
  return Raise(error.duplicateCamera);
}
