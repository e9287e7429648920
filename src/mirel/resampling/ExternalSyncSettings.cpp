/*
 * Reads the settings from the children of one element, going through them in a fixed order with a
 * single cursor. The first required child that is missing ends the reading with an error; what was
 * read before it stays set.
 */
#include "mirel/resampling/ExternalSyncSettings.h"

#include <utility>

#include "mirel/resampling/ExternalSyncErrors.h"
#include "xml/Required.h"

int ExternalSyncSettings::Read(xml::Cursor part) {
  // In the order in which the document must have them.
  static constexpr std::pair<const char*, bool TriggerOptions::*> flags[] = {
      {"UseExternalClock", &TriggerOptions::useExternalClock},
      {"InvertBNCClockIn", &TriggerOptions::invertBNCClockIn},
      {"UseBNCClockOut", &TriggerOptions::useBNCClockOut},
      {"InvertBNCClockOut", &TriggerOptions::invertBNCClockOut},
      {"UseExternalOnOff", &TriggerOptions::useExternalOnOff},
      {"InvertBNCOnOffIn", &TriggerOptions::invertBNCOnOffIn},
      {"UseBNCOnOffOut", &TriggerOptions::useBNCOnOffOut},
      {"InvertBNCOnOffOut", &TriggerOptions::invertBNCOnOffOut}};

  if (!xml::FindRequired(part, "CyclePeriod_us")) return Raise(externalSyncError.missingElement, this);
  // Text that is no integer gives 0 here and not an error.
  cyclePeriod_us = xml::ParseInteger<std::uint32_t>(part.Text()).value_or(0);
  for (const auto& [name, flag] : flags) {
    if (!xml::FindRequired(part, name)) return Raise(externalSyncError.missingElement, this);
    // Only the text "1" switches a flag on; "true" leaves it off.
    triggers.*flag = part.Text() == "1";
  }
  if (!xml::FindRequired(part, "Resampling")) return Raise(externalSyncError.missingElement, this);
  quadratic = part.Text() == "quadratic";
  if (!quadratic && part.Text() != "linear") {
    part.MarkOffending();
    return Raise(externalSyncError.unknownResampling, this);
  }
  // Optional: without it the latency stays as it was. The buffer takes a negative one as 0.
  if (part.Find("TriggerLatencyAmount")) triggerLatency = xml::ParseInteger<int>(part.Text()).value_or(0);
  return 0;
}
