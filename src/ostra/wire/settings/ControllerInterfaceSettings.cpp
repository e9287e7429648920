/*
 * Names the errors of the timing board's settings and gives these settings their comparison and
 * their printed form. The header lists the fields for archives and the wire, but Print spells them
 * out again, so a new field must be added there by hand. Comparison takes the base class, so it
 * must first find out what kind of object it was given.
 */
#include "ostra/wire/settings/ControllerInterfaceSettings.h"

#include <ostream>

#include "foundation/Catalogue.h"

namespace {

constexpr struct {
  ErrorRow reading{9200, Cascade, "ZTimingBoardSettings::ReadObject(): Error \n \t (ZTIMINGBOARDSETTINGS_READOBJECT)"};
  ErrorRow writing{9201, Cascade,
                   "ZTimingBoardSettings::WriteObject(): Error: \n \t (ZTIMINGBOARDSETTINGS_WRITEOBJECT)"};
} error;

}  // namespace

extern const Catalogue timingBoardSettingsCatalogue{error};

constinit const SettingsErrors ZTimingBoardSettings::errors{error.reading, error.writing};

bool ZTimingBoardSettings::IsEqual(const ZControllerInterfaceSettings& other) const {
  // The class id is compared first because static_cast checks nothing; an object of the plain base
  // class stops here and counts as different.
  return other.GetClassId() == classId && *this == static_cast<const ZTimingBoardSettings&>(other);
}

void ZTimingBoardSettings::Print(std::ostream& text) const {
  text << "\n\nTiming Board settings "
       << "\n  mastermode  = " << masterMode << "\n  triggermode = " << triggerMode << "\n  cycle_clock_IN "
       << "\n    useSyncCycleClockIn = " << useSyncCycleClockIn << "\n    invertCycleClockIn = " << invertCycleClockIn
       << "\n  enabled_sample "
       << "\n    useSyncExternalSampleIn = " << useSyncExternalSampleIn
       << "\n    invertExternalSampleIn = " << invertExternalSampleIn
       << "\n    useExternalSampleIn = " << useExternalSampleIn
       << "\n    useSyncExternalSampleEnableIn = " << useSyncExternalSampleEnableIn
       << "\n    invertExternalSampleEnableIn = " << invertExternalSampleEnableIn
       << "\n    useExternalSampleEnableIn = " << useExternalSampleEnableIn << "\n  OUT "
       << "\n    invertTriggerOut = " << invertTriggerOut << "\n    invertSampleEnableOut = " << invertSampleEnableOut
       << "\n\n";
}
