#pragma once

#include <wx/frame.h>

#include "apps/timewright/rules/TimingSettingsRecord.h"
#include "gui/MessageBoxes.h"

namespace timewright {

class TimewrightPanel;

// The window, and the menu that saves its font, its place and its values for the next start.
class TimewrightFrame : public wxFrame {
 public:
  TimewrightFrame(const TimingSettingsRecord& record, gui::MessageBoxes& boxes);

 private:
  void AddMenus();
  void FitContent();
  void OnSetFont();
  void OnSaveWindowSize();
  void OnSaveDefaults();
  void OnAbout();
  TimingSettingsRecord ReadAgain();
  void Save(const TimingSettingsRecord& record);

  TimingSettingsRecord m_record;
  gui::MessageBoxes& m_boxes;
  TimewrightPanel* m_panel;
};

}  // namespace timewright
