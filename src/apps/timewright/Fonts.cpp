/*
 * Converts between the font fields of a settings record and the toolkit's font. Both directions
 * use the stored weights 90 to 92, so a weight is reduced to normal, light or bold.
 */
#include "apps/timewright/Fonts.h"

#include <wx/fontenum.h>

#include "gui/Style.h"
#include "gui/Text.h"

namespace timewright {
namespace {

enum StoredWeight { Normal = 90, Light, Bold };
constexpr int largestSize = 200;

}  // namespace

wxFont FontOf(const TimingSettingsRecord& record) {
  const bool isUsable = record.fontSize >= 1 && record.fontSize <= largestSize && record.fontWeight >= Normal &&
                        record.fontWeight <= Bold && record.fontFamily >= wxFONTFAMILY_DEFAULT &&
                        record.fontFamily <= wxFONTFAMILY_TELETYPE;
  // An empty record stands for the defaults. These must pass the check above, or the call would
  // repeat without end.
  if (!isUsable) return FontOf({});
  // For a face that is missing the toolkit shows another, which it does not name: the font dialog could not select it.
  const wxString face = FromBytes(record.GetFontFace());
  return wxFontInfo(record.fontSize)
      .Family(static_cast<wxFontFamily>(record.fontFamily))
      .FaceName(wxFontEnumerator::IsValidFacename(face) ? face : gui::FontOf(record.fontSize).GetFaceName())
      .Weight(record.fontWeight == Bold    ? wxFONTWEIGHT_BOLD
              : record.fontWeight == Light ? wxFONTWEIGHT_LIGHT
                                           : wxFONTWEIGHT_NORMAL);
}

void StoreFont(const wxFont& font, TimingSettingsRecord& record) {
  const int weight = font.GetNumericWeight();
  record.SetFontFace(font.GetFaceName().utf8_string());
  record.fontFamily = font.GetFamily();
  record.fontSize = font.GetPointSize();
  // Weights from 600 up become Bold and those up to 300 Light; a medium 500 is stored as Normal.
  record.fontWeight = weight >= wxFONTWEIGHT_SEMIBOLD ? Bold : weight <= wxFONTWEIGHT_LIGHT ? Light : Normal;
}

}  // namespace timewright
