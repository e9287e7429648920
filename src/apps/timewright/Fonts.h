#pragma once

#include <wx/font.h>

#include "apps/timewright/rules/TimingSettingsRecord.h"

namespace timewright {

wxFont FontOf(const TimingSettingsRecord& record);  // the default one where the record's makes no sense
void StoreFont(const wxFont& font, TimingSettingsRecord& record);

}  // namespace timewright
