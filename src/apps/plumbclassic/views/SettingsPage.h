#pragma once

#include <wx/panel.h>

#include <functional>

#include "apps/plumbclassic/content/SettingsForm.h"

class wxCheckBox;
class wxSizer;

namespace classic {

// The controls of one controller's form.
class ZPlumbClassicSettingsPage : public wxPanel {
 public:
  // `onEdit` follows each change that the user makes in the settings.
  ZPlumbClassicSettingsPage(wxWindow* notebook, const legacy::ZOstraControllerData& controller,
                            ZOstraCycleSettings& newSettings, std::function<void()> onEdit);

  void ShowCurrent(bool showsCurrent);
  void ShowSettings();  // after they have changed
  void ShowForm();      // after the network around it has changed

 private:
  wxSizer* CreateMarkersBox();
  wxSizer* CreateTimingBox();
  void Watch(SettingsForm::Field field, wxWindow* control);
  void ShowField(SettingsForm::Field field);

  SettingsForm m_form;
  const std::function<void()> m_onEdit;
  wxCheckBox* m_probe = nullptr;
  std::array<wxWindow*, SettingsForm::numberOfFields> m_controls{};
  std::array<std::string, SettingsForm::numberOfFields> m_shownTexts;  // one that is being typed is not written back
  bool m_isWriting = false;
};

}  // namespace classic
