/*
 * Keeps the texts and numbers of one settings page in step with each other and with the settings
 * behind them. UpdateFields fills both arrays from the controller's settings or the new ones; Type
 * and SetProbe then change single fields and write possible numbers straight into the new
 * settings. A frequency is not stored by itself: its slot in m_values holds the period in
 * microseconds, and SetPeriod keeps both slots equal.
 */
#include "apps/plumbclassic/content/SettingsForm.h"

#include <charconv>

namespace classic {
namespace {

using enum SettingsForm::Field;

constexpr std::uint16_t markersOfProbe = 9;
constexpr double second_us = 1e6;
constexpr char notANumber[] = "NAN";

// Relies on the order of Field: Wand to Port4 are 0 to 4 and index the array directly, and OnTime
// must be tested before the last comparison because it comes after all the others.
std::uint32_t ValueIn(const ZOstraCycleSettings& settings, SettingsForm::Field field) {
  if (field <= Port4) return settings.pulsesToSendToStroberPort[field];
  if (field == OnTime) return settings.exposureActiveInterval;
  return field <= CycleFrequency ? settings.cyclePeriod : settings.exposurePeriod;
}

// What is no number counts as 0.
double ReadNumber(const std::string& text, bool isWhole) {
  // Stays 0 if the text is empty or out of range. Text that is not used up to its end, such as
  // "12a", gives 0, and with isWhole so do "12.5" and "1e3".
  double number = 0;
  const char* const end = text.data() + text.size();
  const bool isRead = std::from_chars(text.data(), end, number).ptr == end;
  return isRead && (!isWhole || text.find_first_not_of("0123456789") == text.npos) ? number : 0;
}

std::optional<std::uint32_t> Within32Bits(double number, double least) {
  // The range is checked before the cast, which is undefined for a double that does not fit.
  return number >= least && number < 0x1p32 ? std::optional(static_cast<std::uint32_t>(number)) : std::nullopt;
}

std::string FrequencyText(std::optional<std::uint32_t> period_us) {
  return period_us.value_or(0) == 0 ? notANumber : gui::Fixed(second_us / *period_us, 2);
}

SettingsForm::Field PartnerOf(SettingsForm::Field field) {
  return static_cast<SettingsForm::Field>(field == CyclePeriod || field == MarkerPeriod ? field + 1 : field - 1);
}

}  // namespace

SettingsForm::SettingsForm(const legacy::ZOstraControllerData& controller, ZOstraCycleSettings& newSettings)
    : m_controller(controller), m_new(newSettings) {
  UpdateFields();
}

void SettingsForm::ShowCurrent(bool showsCurrent) {
  m_showsCurrent = showsCurrent;
  UpdateFields();
}

void SettingsForm::UpdateFields() {
  for (int field = 0; field < numberOfFields; ++field) {
    m_values[field] = ValueIn(m_showsCurrent ? m_controller.GetCycleSettings() : m_new, static_cast<Field>(field));
    m_texts[field] = std::to_string(*m_values[field]);
  }
  for (const Field field : {CycleFrequency, MarkerFrequency}) m_texts[field] = FrequencyText(m_values[field]);
  // A nonzero count shows as 9 whatever it is, though m_values keeps the real one.
  m_texts[Wand] = std::to_string(HasProbe() ? markersOfProbe : 0);
}

void SettingsForm::Type(Field field, const std::string& text) {
  if (!IsEditable(field)) return;
  m_texts[field] = text;
  const bool isFrequency = field == CycleFrequency || field == MarkerFrequency;
  const double number = ReadNumber(text, !isFrequency);
  if (field <= Port4) {
    // 70000 is stored as 65535, while the text stays as typed.
    m_values[field] = m_new.pulsesToSendToStroberPort[field] =
        static_cast<std::uint16_t>(std::min<double>(number, UINT16_MAX));
  } else if (field == OnTime) {
    m_values[field] = Within32Bits(number, 0);
    m_new.exposureActiveInterval = m_values[field].value_or(m_new.exposureActiveInterval);
  } else if (isFrequency) {
    // Typing 60 gives 1000000 / 60 = 16666.67, cut to a period of 16666; above 1000000 the period
    // would fall below 1 and is refused.
    SetPeriod(PartnerOf(field), number > 0 ? Within32Bits(second_us / number, 1) : std::nullopt);
    m_texts[PartnerOf(field)] = m_values[field] ? std::to_string(*m_values[field]) : notANumber;
  } else {
    SetPeriod(field, Within32Bits(number, 1));
    m_texts[PartnerOf(field)] = FrequencyText(m_values[field]);
  }
}

void SettingsForm::SetPeriod(Field periodField, std::optional<std::uint32_t> period_us) {
  m_values[periodField] = m_values[PartnerOf(periodField)] = period_us;
  if (period_us) (periodField == CyclePeriod ? m_new.cyclePeriod : m_new.exposurePeriod) = *period_us;
}

void SettingsForm::SetProbe(bool isConnected) {
  if (!IsEditable()) return;
  m_values[Wand] = m_new.pulsesToSendToStroberPort[Wand] = isConnected ? markersOfProbe : 0;
  m_texts[Wand] = std::to_string(*m_values[Wand]);
}

// Yellow is what the controller does not have yet.
std::optional<gui::Colour> SettingsForm::GetTint(Field field) const {
  const bool isInitialised = m_controller.GetParent()->GetState() > legacy::Idle;
  // An impossible entry has no value, so it differs from the controller's and turns yellow.
  const bool differs = !m_showsCurrent && m_values[field] != ValueIn(m_controller.GetCycleSettings(), field);
  if (!isInitialised || differs) return field < Port3 ? darkYellow : lightYellow;
  return IsEditable(field) ? std::optional(gui::white) : std::nullopt;
}

}  // namespace classic
