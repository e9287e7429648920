/*
 * Shows a small window in which the number of the wand's COM port is entered and tried. OK and the
 * test both go through TakePortNumber, which checks the field and writes to the caller's settings;
 * the test then opens that port and asks for the two bytes of the serial number. Closing the
 * window or pressing Escape answers wxID_CANCEL, but does not take back a number that a test has
 * stored.
 */
#include "tools/probesettings/Dialog.h"

#include <wx/button.h>
#include <wx/sizer.h>
#include <wx/statbox.h>
#include <wx/stattext.h>
#include <wx/textctrl.h>
#include <wx/valtext.h>

#include <optional>

#include "services/wand/line/ProbeProtocol.h"

namespace {

enum Id { PortId = 1000, TestId };
constexpr int margin = 10;

// Sends one command byte and reads two bytes, a status and the value. A failed write or a reply
// that is too short within the time gives an empty result.
std::optional<int> AskForByte(platform::SerialPort& port, std::uint8_t command) {
  constexpr std::int64_t answer_ms = 500;
  std::array<std::uint8_t, 2> reply{};  // its status does not count
  if (!WriteComPort(port, {&command, 1}) || port.Read(reply, answer_ms) < reply.size()) return {};
  return reply[1];
}

}  // namespace

COstraProbeSettingsDlg::COstraProbeSettingsDlg(ZProbeSerialSettings& settings, gui::MessageBoxes& boxes)
    : wxDialog(nullptr, wxID_ANY, "Wand COM Settings"), m_settings(settings), m_boxes(boxes) {
  SetIcon(gui::ProgramIcon(gui::Picture::WandPort));
  // Nothing here is deleted by hand: windows belong to their parent, and sizers to the window or
  // sizer that they are given to.
  auto* group = new wxStaticBoxSizer(wxVERTICAL, this);
  wxWindow* frame = group->GetStaticBox();
  auto* row = new wxBoxSizer(wxHORIZONTAL);
  row->Add(new wxStaticText(frame, wxID_ANY, "Wand COM port:"), 1, wxALIGN_CENTRE_VERTICAL | wxRIGHT, 3 * margin);
  m_port = new wxTextCtrl(frame, PortId, std::to_string(settings.comPort), wxDefaultPosition, wxDefaultSize,
                          wxTE_CENTRE, wxTextValidator(wxFILTER_DIGITS));
  row->Add(m_port);
  group->Add(row, 0, wxEXPAND | wxALL, margin);
  group->Add(new wxButton(frame, TestId, "Test connection"), 0, wxALIGN_CENTRE_HORIZONTAL | wxBOTTOM, margin);
  auto* ok = new wxButton(this, wxID_OK, "OK");
  ok->SetDefault();
  auto* all = new wxBoxSizer(wxVERTICAL);
  all->Add(group, 0, wxALL, margin);
  all->Add(ok, 0, wxALIGN_CENTRE_HORIZONTAL | wxBOTTOM, margin);
  SetSizerAndFit(all);
  Centre();
  m_port->SetFocus();
  m_port->SelectAll();

  Bind(
      wxEVT_BUTTON, [this](wxCommandEvent&) { OnTestConnection(); }, TestId);
  // The event is not skipped, so the toolkit's own handling of OK cannot close the dialog when the
  // number is refused.
  ok->Bind(wxEVT_BUTTON, [this](wxCommandEvent&) {
    if (TakePortNumber()) EndModal(wxID_OK);
  });
  // The dialog has no Cancel button, so the toolkit would press OK when the window is closed or Escape is pressed.
  Bind(wxEVT_CLOSE_WINDOW, [this](wxCloseEvent&) { EndModal(wxID_CANCEL); });
  // Other keys must be passed on, or typing in the field would have no effect.
  Bind(wxEVT_CHAR_HOOK,
       [this](wxKeyEvent& key) { key.GetKeyCode() == WXK_ESCAPE ? EndModal(wxID_CANCEL) : key.Skip(); });
}

bool COstraProbeSettingsDlg::TakePortNumber() {
  int number = 0;
  // The validator restricts what is typed to digits, but the field can still be empty. A refused
  // entry leaves the settings as they were.
  if (m_port->GetValue().ToInt(&number) && number >= 0) {
    m_settings.comPort = number;
    return true;
  }
  m_boxes.Warn(GetTitle(), "Please enter an integer.");
  return false;
}

void COstraProbeSettingsDlg::OnTestConnection() {
  if (!TakePortNumber()) return;
  platform::SerialPort port;
  if (!OpenComPort(m_settings, port)) return m_boxes.Alarm("Error", "Failed to Initialize COM port");
  const auto low = AskForByte(port, probe_line::SerialNumberLow);
  // Asked for only after the low byte has come, so a silent port costs one wait and not two.
  const auto high = low ? AskForByte(port, probe_line::SerialNumberHigh) : std::nullopt;
  port.Close();  // the service may use it while the message is shown
  if (high) {
    // A high byte of 2 and a low byte of 10 give 2 * 256 + 10 = 522.
    m_boxes.Inform("Success", wxString::Format("Found Wand WPX-%d", *high * 256 + *low));
  } else {
    m_boxes.Warn("Error", "No Wand present");
  }
}
