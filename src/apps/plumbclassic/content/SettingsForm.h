#pragma once

#include <array>
#include <optional>
#include <string>

#include "gui/content/Cells.h"
#include "legacy/tree/ControllerData.h"

namespace classic {

// The fields of one controller's page: the settings that the user prepares for the next Init ("new"), or those that the
// controller has ("current"). The driver takes one set of settings for all controllers, which is edited with the first.
class SettingsForm {
 public:
  enum Field { Wand, Port1, Port2, Port3, Port4, CyclePeriod, CycleFrequency, MarkerPeriod, MarkerFrequency, OnTime };
  static constexpr int numberOfFields = OnTime + 1;
  static constexpr gui::Colour lightYellow{236, 227, 164}, darkYellow{222, 207, 99};

  // The controller is one of a network. Both have to outlive the form.
  SettingsForm(const legacy::ZOstraControllerData& controller, ZOstraCycleSettings& newSettings);

  void ShowCurrent(bool showsCurrent);
  void UpdateFields();  // from the settings that are shown

  // What the user does. A period and its frequency change together. An impossible value is shown, but not stored.
  void Type(Field field, const std::string& text);
  void SetProbe(bool isConnected);

  const std::string& GetText(Field field) const { return m_texts[field]; }
  bool HasProbe() const { return m_values[Wand] != 0u; }
  bool IsEditable() const { return !m_showsCurrent && m_controller.GetIndex() == 0; }
  bool IsEditable(Field field) const { return IsEditable() && field >= Port3; }
  std::optional<gui::Colour> GetTint(Field field) const;  // none for that of the window around it

 private:
  void SetPeriod(Field periodField, std::optional<std::uint32_t> period_us);

  const legacy::ZOstraControllerData& m_controller;
  ZOstraCycleSettings& m_new;
  bool m_showsCurrent = false;
  std::array<std::string, numberOfFields> m_texts;
  std::array<std::optional<std::uint32_t>, numberOfFields>
      m_values;  // the numbers that the texts stand for; of a frequency, its period
};

}  // namespace classic
