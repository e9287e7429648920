#pragma once

#include <wx/dialog.h>

#include "gui/MessageBoxes.h"
#include "services/wand/line/SerialSettings.h"

class wxTextCtrl;

// Asks for the number of the probe's port, and tries it. The settings get the number with OK, and with each test.
class COstraProbeSettingsDlg : public wxDialog {
 public:
  COstraProbeSettingsDlg(ZProbeSerialSettings& settings, gui::MessageBoxes& boxes);

 private:
  bool TakePortNumber();
  void OnTestConnection();

  ZProbeSerialSettings& m_settings;
  gui::MessageBoxes& m_boxes;
  wxTextCtrl* m_port;
};
