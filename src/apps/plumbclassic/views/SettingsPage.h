#pragma once

#include <wx/panel.h>

#include "apps/plumbclassic/content/SettingsForm.h"

class wxCheckBox;
class wxSizer;

namespace classic {

// The controls of one controller's form.
class ZPlumbClassicSettingsPage : public wxPanel {
 public:
  ZPlumbClassicSettingsPage(wxWindow* notebook, const legacy::ZOstraControllerData& controller,
                            const ZOstraCycleSettings& newSettings);

  SettingsForm& GetForm() { return m_form; }
  void ShowForm();  // after it, or the network around it, has changed

 private:
  wxSizer* CreateMarkersBox();
  wxSizer* CreateTimingBox();
  void Watch(SettingsForm::Field field, wxWindow* control);
  void ShowField(SettingsForm::Field field);

  SettingsForm m_form;
  wxCheckBox* m_probe = nullptr;
  std::array<wxWindow*, SettingsForm::numberOfFields> m_controls{};
  std::array<std::string, SettingsForm::numberOfFields> m_shownTexts;  // one that is being typed is not written back
  bool m_isWriting = false;
};

}  // namespace classic
