#include "gui/MessageBoxes.h"

#include <wx/msgdlg.h>
#include <wx/timer.h>
#include <wx/translation.h>

// Needs the headers above.
#include <wx/generic/msgdlgg.h>

#include "gui/content/Journal.h"
#include "gui/content/Wrap.h"

namespace gui {
namespace {

// An invisible character behind a label. Without it the toolkit would take "Yes" for its own label, and show that in
// the language of the desktop.
constexpr wchar_t distinct = 0x200B;
constexpr std::size_t longestLine = 80;

}  // namespace

bool MessageBoxes::Ask(const wxString& caption, const wxString& text, bool isRisky) {
  return Show(caption, text, wxYES_NO | (isRisky ? wxICON_EXCLAMATION : wxICON_QUESTION)) == wxID_YES;
}

void MessageBoxes::Inform(const wxString& caption, const wxString& text, int patience_s) {
  Show(caption, text, wxOK | wxICON_INFORMATION, patience_s);
}

bool MessageBoxes::Warn(const wxString& caption, const wxString& text) {
  return Show(caption, text, wxOK | wxICON_EXCLAMATION) == wxID_OK;
}

void MessageBoxes::Alarm(const wxString& caption, const wxString& text, int patience_s) {
  Show(caption, text, wxOK | wxICON_ERROR, patience_s);
}

int MessageBoxes::Show(const wxString& caption, const wxString& text, long style, int patience_s) {
  Journal("Message", text.utf8_string());
  wxGenericMessageDialog box(nullptr, wxString::FromUTF8(Wrap(text.utf8_string(), longestLine)), caption,
                             style | wxCENTRE | wxSTAY_ON_TOP);
  box.SetIcon(ProgramIcon(m_icon));
  box.SetYesNoLabels(_("Yes") + distinct, _("No") + distinct);
  wxTimer patience(&box);
  box.Bind(wxEVT_TIMER, [&](wxTimerEvent&) { box.EndModal(wxID_CANCEL); });
  if (patience_s > 0) patience.StartOnce(patience_s * 1000);
  ++m_openCount;
  const int answer = box.ShowModal();
  --m_openCount;
  return answer;
}

}  // namespace gui
