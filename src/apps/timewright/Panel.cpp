/*
 * Builds the form for the timing settings and connects it with the timing rules. What is typed
 * passes through SetField, where Accept answers with the texts that the fields are to show. For a
 * calculation, ControlsToRecord collects the form into a record, the rules work on that, and
 * RecordToControls shows the result. The log receives each step, so it and all the controls must
 * exist before the first record is shown.
 */
#include "apps/timewright/Panel.h"

#include <wx/button.h>
#include <wx/checkbox.h>
#include <wx/choice.h>
#include <wx/datetime.h>
#include <wx/radiobut.h>
#include <wx/sizer.h>
#include <wx/statbmp.h>
#include <wx/stattext.h>
#include <wx/textctrl.h>

#include "apps/timewright/Fonts.h"
#include "apps/timewright/rules/TimingRules.h"
#include "gui/Pictures.h"
#include "gui/Text.h"
#include "gui/content/Journal.h"

namespace timewright {
namespace {

constexpr char dashes[] = "- - - - - - - - - - - - - - - - - - - - - - - - - - - - - - - - - - - - - - - - - - - -";
// The micro sign is the single byte B5, not UTF-8, so labels are converted by FromBytes. A hex
// escape takes in every hex digit that follows; here the letter s ends it.
constexpr char hertz[] = " Hz <--> ", microseconds[] = " \xB5s ";
constexpr int margin = 10, spacing = 5, linesOfLog = 4;

enum Id {
  LogId = 0,
  // The four calculations take 64 to 67. A fifth would get 68, which belongs to OnLockId.
  FirstCalculationId = 64,
  OnLockId = 68,
  CycleLockId,
  CalculateId,
  MarkersId = 100,
  CycleFrequencyId,
  CyclePeriodId,
  MarkerFrequencyId,
  MarkerPeriodId,
  OnPeriodId,
  DistanceId,
  LedTypeId,
  StroberTypeId,
  CameraTypeId,
  ElcOnId,
  ElcOffId
};

// As high as its text needs. The desktop's own measures would leave no room for the log.
template <class Control>
struct Compact : Control {
  template <class... Arguments>
  explicit Compact(Arguments&&... arguments) : Control(std::forward<Arguments>(arguments)...) {
    this->GTKApplyCssStyle(
        "entry, button { min-height: 0; padding-top: 2px; padding-bottom: 2px; } radiobutton { padding: 0; }");
    // The toolkit remembers the best size, which the new style has just changed.
    this->InvalidateBestSize();
  }
};

// An index outside the list selects the first entry: 2 in the camera box, which has two entries,
// gives 0. Selecting this way sends no event, so nothing is logged.
void Select(wxChoice& box, int index) {
  box.SetSelection(index >= 0 && index < static_cast<int>(box.GetCount()) ? index : 0);
}

}  // namespace

// The format needs one %s and then two %i, in this order: "v %i.%i" becomes "v 1.8".
wxString NameAndVersion(const wxString& format) { return wxString::Format(format, "Aidor", 1, 8); }

TimewrightPanel::TimewrightPanel(wxWindow* parent, const TimingSettingsRecord& record)
    : wxScrolledWindow(parent, wxID_ANY, wxDefaultPosition, wxDefaultSize, wxTAB_TRAVERSAL, "panel") {
  // Set before any control is made: the controls inherit this font, and the widths and heights
  // below are measured in it.
  SetFont(FontOf(record));
  SetSizer(new wxBoxSizer(wxVERTICAL));
  auto* logo = new wxStaticBitmap(this, wxID_ANY, gui::Draw(gui::Picture::HaldenLogo, 55));
  logo->SetName("logo");
  GetSizer()->Add(logo, 0, wxLEFT | wxTOP, spacing);
  AddHardware();
  AddTimes();
  AddCalculations();
  m_log = new wxTextCtrl(this, LogId, {}, wxDefaultPosition, wxDefaultSize, wxTE_MULTILINE | wxTE_READONLY);
  m_log->SetMinSize({0, linesOfLog * GetCharHeight()});
  GetSizer()->Add(m_log, 1, wxEXPAND | wxALL, margin);
  SetScrollRate(margin, margin);

  Log(dashes);
  RecordToControls(record);
  Log(NameAndVersion("%s %i.%i initialised").ToStdString());
}

void TimewrightPanel::AddHardware() {
  AddRow("LED Type:");
  m_ledType = AddChoice(LedTypeId, {"Z-LED", "ceramic LED"}, "LED Type");
  AddLabel("Strober Type:");
  m_stroberType = AddChoice(StroberTypeId, {" 1.5 Amp\xE8res"}, "Strober Type");
  AddRow("Camera Type:");
  m_cameraType = AddChoice(CameraTypeId, {"5 MHz", "10 MHz"}, "Camera type");
  AddRow("Distance:");
  AddField(DistanceId, Distance, " m");

  AddRow("Set E.L.C. mode: ");
  // The style begins a group, which the next radio button joins because it is created without it.
  Add(m_elcOff = new Compact<wxRadioButton>(this, ElcOffId, " Off ", wxDefaultPosition, wxDefaultSize, wxRB_GROUP));
  Add(m_elcOn = new Compact<wxRadioButton>(this, ElcOnId, " On "));
  m_elcOff->Bind(wxEVT_RADIOBUTTON, [this](wxCommandEvent&) { Log("E.L.C. mode set to 'Off'"); });
  m_elcOn->Bind(wxEVT_RADIOBUTTON, [this](wxCommandEvent&) { Log("E.L.C. mode set to 'On'"); });
  for (wxRadioButton* button : {m_elcOff, m_elcOn}) button->SetName("DICmodeOff");
}

void TimewrightPanel::AddTimes() {
  AddRow("Number of markers:");
  AddField(MarkersId, Markers, "");
  m_fields[Markers]->SetMinSize({100, m_fields[Markers]->GetMinHeight()});
  AddRow("Cycle frequency");
  AddField(CycleFrequencyId, CycleFrequency, hertz);
  AddField(CyclePeriodId, CyclePeriod, microseconds);
  m_cycleLock = AddLock(CycleLockId);
  AddRow("Marker period");
  AddField(MarkerFrequencyId, MarkerFrequency, hertz);
  AddField(MarkerPeriodId, MarkerPeriod, microseconds);
  AddRow("Marker ON period");
  AddField(OnPeriodId, OnPeriod, microseconds);
  m_onLock = AddLock(OnLockId);
}

void TimewrightPanel::AddCalculations() {
  // The order must be that of the Calculation values, since these are used as indexes into
  // m_calculations. The first button begins a new group; otherwise the four would join the E.L.C.
  // buttons, and choosing one would clear the mode.
  constexpr std::pair<const char*, const char*> labelsAndNames[calculations] = {
      {"highest accuracy", "calcOptimize4accuracy"},
      {"highest acquisition frequency", "calcOptimize4speed"},
      {"don't optimise - restore default parameters", "calcDefaultValues"},
      {"don't optimise - verify if my current settings do not conflict", "calcConflictsCheck"}};
  AddRow("What do you want to optimize for ?");
  for (int i = 0; const auto& [label, name] : labelsAndNames) {
    auto* button = new Compact<wxRadioButton>(this, FirstCalculationId + i, label, wxDefaultPosition, wxDefaultSize,
                                              i == 0 ? wxRB_GROUP : 0, wxDefaultValidator, name);
    button->Bind(wxEVT_RADIOBUTTON, [this](wxCommandEvent&) { EnableLocks(); });
    GetSizer()->Add(button, 0, wxLEFT, 2 * margin);
    m_calculations[i++] = button;
  }
  auto* calculate = new Compact<wxButton>(this, CalculateId, "Calculate now !");
  calculate->Bind(wxEVT_BUTTON, [this](wxCommandEvent&) { Calculate(); });
  GetSizer()->AddSpacer(spacing);
  GetSizer()->Add(calculate, 0, wxLEFT, margin);
}

// Begins a new line of the form: until the next call, Add puts controls into this row. Labels
// share one column width, and a label longer than "Number of markers:" widens only its own row.
void TimewrightPanel::AddRow(const char* label) {
  m_row = new wxBoxSizer(wxHORIZONTAL);
  GetSizer()->AddSpacer(spacing);
  GetSizer()->Add(m_row, 0, wxLEFT, margin);
  auto* text = new wxStaticText(this, wxID_ANY, label);
  const int column = std::max(GetTextExtent("Number of markers:").x, GetTextExtent(label).x);
  text->SetMinSize({column + spacing, GetCharHeight()});
  Add(text);
}

void TimewrightPanel::Add(wxWindow* control) { m_row->Add(control, 0, wxALIGN_CENTRE_VERTICAL | wxRIGHT, spacing); }

void TimewrightPanel::AddLabel(const char* text) { Add(new wxStaticText(this, wxID_ANY, FromBytes(text))); }

// The handler keeps the pointer nameInLog, so the text must live as long as the box, as a literal
// does.
wxChoice* TimewrightPanel::AddChoice(wxWindowID id, std::initializer_list<const char*> choices, const char* nameInLog) {
  wxArrayString texts;
  for (const char* choice : choices) texts.Add(FromBytes(choice));
  auto* box = new wxChoice(this, id, wxDefaultPosition, wxDefaultSize, texts);
  box->Bind(wxEVT_CHOICE, [this, box, nameInLog](wxCommandEvent&) {
    Log(std::string(nameInLog) + " set to '" + box->GetStringSelection().utf8_string() + "'.");
  });
  Add(box);
  return box;
}

void TimewrightPanel::AddField(wxWindowID id, Field field, const char* unit) {
  wxTextCtrl* control = m_fields[field] = new Compact<wxTextCtrl>(this, id);
  control->SetMinSize({GetTextExtent("1000000000").x + 2 * margin, GetCharHeight() + margin});
  control->Bind(wxEVT_TEXT, [this, field](wxCommandEvent&) { SetField(field, GetField(field)); });
  Add(control);
  AddLabel(unit);
}

wxCheckBox* TimewrightPanel::AddLock(wxWindowID id) {
  auto* lock = new wxCheckBox(this, id, "Lock");
  Add(lock);
  return lock;
}

// Fills in only what the form shows; font, place and window size in the record stay as they were.
// Frequencies are not stored, only the periods.
void TimewrightPanel::ControlsToRecord(TimingSettingsRecord& record) const {
  record.cameraType = m_cameraType->GetSelection();
  record.ledType = m_ledType->GetSelection();
  record.stroberType = m_stroberType->GetSelection();
  record.cyclePeriod = ParseInteger(GetField(CyclePeriod));
  record.markerPeriod = ParseInteger(GetField(MarkerPeriod));
  record.onPeriod = ParseInteger(GetField(OnPeriod));
  record.markers = ParseInteger(GetField(Markers));
  record.distance = static_cast<float>(ParseNumber(GetField(Distance)));
  record.elcMode = m_elcOn->GetValue();
  record.cycleLock = m_cycleLock->GetValue();
  record.onLock = m_onLock->GetValue();
  for (int i = 0; i < calculations; ++i) record.calculationFlags[i] = m_calculations[i]->GetValue();
}

// The camera comes first: it limits the marker period.
void TimewrightPanel::RecordToControls(const TimingSettingsRecord& record) {
  Select(*m_cameraType, record.cameraType);
  Select(*m_ledType, record.ledType);
  Select(*m_stroberType, record.stroberType);
  SetField(Markers, std::to_string(record.markers));
  SetField(OnPeriod, std::to_string(record.onPeriod));
  SetField(MarkerPeriod, std::to_string(record.markerPeriod));
  SetField(CyclePeriod, std::to_string(record.cyclePeriod));
  SetField(Distance, WithTwoDecimals(record.distance));
  (record.elcMode == 1 ? m_elcOn : m_elcOff)->SetValue(true);
  m_onLock->SetValue(record.onLock);
  m_cycleLock->SetValue(record.cycleLock);
  m_calculations[record.GetCalculation()]->SetValue(true);
  // Setting a radio button from code sends no event, so the locks have to be adjusted here.
  EnableLocks();
}

void TimewrightPanel::SetField(Field field, const std::string& text) {
  for (const FieldText& change : Accept(field, text, m_cameraType->GetSelection())) {
    wxTextCtrl& control = *m_fields[change.field];
    // Replacing the text would move the caret while somebody types. It is put back, or at the end
    // if the text became shorter: from 5 to 3 in a text of three characters.
    const auto caret = control.GetInsertionPoint();
    // Unlike SetValue, this sends no text event, which would call SetField again.
    control.ChangeValue(change.text);
    control.SetInsertionPoint(std::min(caret, control.GetLastPosition()));
    Log(Describe(change));
  }
}

std::string TimewrightPanel::GetField(Field field) const { return m_fields[field]->GetValue().utf8_string(); }

// Each lock can be changed only with the optimisation it belongs to. A disabled lock keeps its
// tick, and ControlsToRecord still reads it.
void TimewrightPanel::EnableLocks() {
  m_cycleLock->Enable(m_calculations[HighestAccuracy]->GetValue());
  m_onLock->Enable(m_calculations[HighestFrequency]->GetValue());
}

void TimewrightPanel::Calculate() {
  const auto log = [this](const std::string& line) { Log(line); };
  Log(dashes);
  TimingSettingsRecord shown;
  ControlsToRecord(shown);
  const Calculation calculation = shown.GetCalculation();
  // Restored defaults are shown without a check for conflicts.
  if (calculation == DefaultValues) return RecordToControls(RestoreDefaults(shown));
  if (calculation != ConflictCheck) {
    const auto result = calculation == HighestAccuracy ? OptimiseForAccuracy(shown, log) : OptimiseForSpeed(shown, log);
    if (result) RecordToControls(*result);
    // Read back from the form, because SetField may have shown other texts than the result held.
    // The check then concerns what the user sees.
    ControlsToRecord(shown);
  }
  CheckConflicts(shown, log);
}

void TimewrightPanel::Log(const std::string& line) {
  const wxString text = FromBytes(line);
  gui::Journal("Log", text.utf8_string());
  const wxDateTime::Tm now = wxDateTime::Now().GetTm();
  // New lines go to the top. Writing moves the caret behind the new line, so it is set back
  // afterwards to keep the latest line in view.
  m_log->SetInsertionPoint(0);
  // Months count from 0 here, hence the 1 added. Numbers are not padded: five past nine is 9:5:0.
  m_log->WriteText(wxString::Format("[%i/%i/%i  %i:%i:%i]  %s\n", now.year, now.mon + 1, now.mday, now.hour, now.min,
                                    now.sec, text));
  m_log->SetInsertionPoint(0);
}

}  // namespace timewright
