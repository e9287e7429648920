#pragma once

#include <wx/scrolwin.h>

#include <array>

#include "apps/timewright/rules/TimingFields.h"
#include "apps/timewright/rules/TimingSettingsRecord.h"

class wxCheckBox;
class wxChoice;
class wxRadioButton;
class wxSizer;
class wxTextCtrl;

namespace timewright {

wxString NameAndVersion(const wxString& format);

// Every setting in a control, the calculations, and a log of what has happened. It scrolls where the font is too large
// for the window.
class TimewrightPanel : public wxScrolledWindow {
 public:
  TimewrightPanel(wxWindow* parent, const TimingSettingsRecord& record);

  void ControlsToRecord(TimingSettingsRecord& record) const;

 private:
  void AddHardware();
  void AddTimes();
  void AddCalculations();
  void AddRow(const char* label);
  void Add(wxWindow* control);
  void AddLabel(const char* text);
  wxChoice* AddChoice(wxWindowID id, std::initializer_list<const char*> choices, const char* nameInLog);
  void AddField(wxWindowID id, Field field, const char* unit);
  wxCheckBox* AddLock(wxWindowID id);

  void RecordToControls(const TimingSettingsRecord& record);
  void SetField(Field field, const std::string& text);
  std::string GetField(Field field) const;
  void EnableLocks();
  void Calculate();
  void Log(const std::string& line);

  wxSizer* m_row = nullptr;  // that is being filled
  wxChoice *m_ledType = nullptr, *m_stroberType = nullptr, *m_cameraType = nullptr;
  std::array<wxTextCtrl*, fields> m_fields{};
  wxRadioButton *m_elcOff = nullptr, *m_elcOn = nullptr;
  wxCheckBox *m_cycleLock = nullptr, *m_onLock = nullptr;
  std::array<wxRadioButton*, calculations> m_calculations{};
  wxTextCtrl* m_log = nullptr;
};

}  // namespace timewright
