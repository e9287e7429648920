/*
 * Puts the settings form of a controller on the screen and feeds the user's input back into it.
 * Input goes to m_form first, then ShowForm brings all controls in line with what the form now
 * says, and m_onEdit tells the owner. Two members keep this circle from feeding itself:
 * m_isWriting makes the text handlers ignore what ShowForm writes, and m_shownTexts holds what
 * each control shows, so that only a different text is written. ShowForm touches every control, so
 * both boxes have to be made before its first call.
 */
#include "apps/plumbclassic/views/SettingsPage.h"

#include <wx/checkbox.h>
#include <wx/radiobox.h>
#include <wx/statbox.h>
#include <wx/valtext.h>

#include "apps/plumbclassic/views/Ids.h"
#include "gui/Style.h"
#include "gui/controls/ExSpinCtrl.h"
#include "gui/diagnostics/FieldBox.h"

namespace classic {
namespace {

using enum SettingsForm::Field;

constexpr int gap = 6, mostMarkersOfPort = 255;

}  // namespace

ZPlumbClassicSettingsPage::ZPlumbClassicSettingsPage(wxWindow* notebook, const legacy::ZOstraControllerData& controller,
                                                     ZOstraCycleSettings& newSettings, std::function<void()> onEdit)
    : wxPanel(notebook), m_form(controller, newSettings), m_onEdit(std::move(onEdit)) {
  const wxString types[] = {_("Active"), _("Passive")};
  auto* markerType =
      new wxRadioBox(this, wxID_ANY, _("Marker type"), wxDefaultPosition, wxDefaultSize, std::size(types), types);
  markerType->Disable();

  const wxSizerFlags flags = wxSizerFlags().Expand().Border(wxALL, gap);
  SetSizer(new wxBoxSizer(wxVERTICAL));
  GetSizer()->AddSpacer(gap);
  GetSizer()->Add(markerType, flags);
  GetSizer()->Add(CreateMarkersBox(), flags);
  GetSizer()->Add(CreateTimingBox(), flags);
  ShowForm();
}

wxSizer* ZPlumbClassicSettingsPage::CreateMarkersBox() {
  auto* box = new gui::FieldBox(this, _("# markers:"));
  m_probe = new wxCheckBox(box->GetStaticBox(), id::Probe, "");
  m_probe->Bind(wxEVT_CHECKBOX, [this](wxCommandEvent& event) {
    m_form.SetProbe(event.IsChecked());
    ShowForm();
    m_onEdit();
  });
  box->Put({1, 0}, m_probe);

  // A port's number is its index in m_controls and, plus one, its row, because row 0 holds the
  // probe box. Fields below Port3 are not watched, so no input is taken from them.
  for (const SettingsForm::Field port : {Wand, Port1, Port2, Port3, Port4}) {
    box->AddLabel({0, port + 1}, gui::GetPortLabel(port));
    if (port < Port3) {
      m_controls[port] = box->AddField({1, port + 1}, wxID_ANY, "", "000");
    } else {
      Watch(port, new wxExSpinCtrl(box->GetStaticBox(), port == Port3 ? id::Port3 : id::Port4, wxDefaultPosition,
                                   wxDefaultSize, 0, mostMarkersOfPort, 0));
      box->Put({1, port + 1}, m_controls[port]);
    }
  }
  return box;
}

wxSizer* ZPlumbClassicSettingsPage::CreateTimingBox() {
  const gui::TimingFields fields{
      {id::CyclePeriod}, {id::CycleFrequency}, {id::MarkerPeriod}, {id::MarkerFrequency}, {id::MarkerOnTime}};
  wxSizer* box = gui::CreateTimingBox(this, fields);
  for (const auto& [field, control] : {std::pair(CyclePeriod, id::CyclePeriod),
                                       {CycleFrequency, id::CycleFrequency},
                                       {MarkerPeriod, id::MarkerPeriod},
                                       {MarkerFrequency, id::MarkerFrequency},
                                       {OnTime, id::MarkerOnTime}}) {
    // Watch comes first because it fills m_controls[field], which the next line uses. The controls
    // themselves were made by gui::CreateTimingBox and are found by their ids.
    Watch(field, FindWindow(control));
    m_controls[field]->SetValidator(wxTextValidator(wxFILTER_NUMERIC));
  }
  return box;
}

void ZPlumbClassicSettingsPage::Watch(SettingsForm::Field field, wxWindow* control) {
  m_controls[field] = control;
  control->Bind(wxEVT_TEXT, [this, field](wxCommandEvent& event) {
    if (m_isWriting) return;
    // The typed text is noted as shown before the form gets it. If "12" is typed and the form
    // keeps "12", ShowField sees no difference and leaves the control alone; if the form turns it
    // into another text, that one is written.
    m_form.Type(field, m_shownTexts[field] = event.GetString().utf8_string());
    ShowForm();
    m_onEdit();
  });
}

void ZPlumbClassicSettingsPage::ShowCurrent(bool showsCurrent) {
  m_form.ShowCurrent(showsCurrent);
  ShowForm();
}

void ZPlumbClassicSettingsPage::ShowSettings() {
  m_form.UpdateFields();
  ShowForm();
}

void ZPlumbClassicSettingsPage::ShowForm() {
  m_probe->SetValue(m_form.HasProbe());
  m_probe->Enable(m_form.IsEditable());
  m_isWriting = true;
  for (int field = 0; field < SettingsForm::numberOfFields; ++field) ShowField(static_cast<SettingsForm::Field>(field));
  m_isWriting = false;
}

void ZPlumbClassicSettingsPage::ShowField(SettingsForm::Field field) {
  const std::string& text = m_form.GetText(field);
  // The exchange stores the new text and yields the old one for the comparison.
  const bool isNew = std::exchange(m_shownTexts[field], text) != text;
  if (auto* spin = dynamic_cast<wxExSpinCtrl*>(m_controls[field])) {
    // std::stoi throws on a text that does not begin with a number, so a new text for a spin
    // control has to be numeric.
    if (isNew) spin->SetValue(std::stoi(text));
    spin->SetEditable(m_form.IsEditable(field));
  } else {
    // The cast is unchecked: every field that has no spin control must have a wxTextCtrl.
    auto* entry = static_cast<wxTextCtrl*>(m_controls[field]);
    // ChangeValue, unlike SetValue of a wxTextCtrl, raises no text event.
    if (isNew) entry->ChangeValue(text);
    entry->SetEditable(m_form.IsEditable(field));
  }
  const std::optional<gui::Colour> tint = m_form.GetTint(field);
  gui::SetGround(*m_controls[field], tint ? gui::ToToolkit(*tint) : gui::FaceColour());
}

}  // namespace classic
