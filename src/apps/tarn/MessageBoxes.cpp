/*
 * Ask, Inform and Alarm all end in Show, which records the text in the journal and runs a modal
 * box on its own stack. While a box is open it is listed in m_open, so that CloseAll can end it
 * from elsewhere.
 */
#include "apps/tarn/MessageBoxes.h"

#include <wx/msgdlg.h>
#include <wx/timer.h>
#include <wx/translation.h>

// Not complete by itself.
#include <wx/generic/msgdlgg.h>

#include "apps/tarn/Journal.h"
#include "gui/Icons.h"

namespace tarn {
namespace {

constexpr wchar_t distinct = 0x200B;  // takes no room; the toolkit's own labels are in the language of the desktop

}  // namespace

bool MessageBoxes::Ask(const wxString& caption, const wxString& text, bool isRisky) {
  // Closing by CloseAll gives wxID_CANCEL, which counts as No.
  return Show(caption, text, wxYES_NO | (isRisky ? wxICON_EXCLAMATION : wxICON_QUESTION)) == wxID_YES;
}

void MessageBoxes::Inform(const wxString& caption, const wxString& text, int patience_s) {
  Show(caption, text, wxOK | wxICON_INFORMATION, patience_s);
}

void MessageBoxes::Alarm(const wxString& caption, const wxString& text) { Show(caption, text, wxOK | wxICON_ERROR); }

void MessageBoxes::CloseAll() {
  // This only ends the modal loop; the box lives until its own Show returns.
  for (wxDialog* box : m_open) box->EndModal(wxID_CANCEL);
  m_open.clear();
}

int MessageBoxes::Show(const wxString& caption, const wxString& text, long style, int patience_s) {
  Journal("Message", text.utf8_string());
  wxGenericMessageDialog box(nullptr, text, caption, style | wxCENTRE | wxSTAY_ON_TOP);
  box.SetIcon(ProgramIcon().GetIcon(wxDefaultSize));
  box.SetYesNoLabels(_("Yes") + distinct, _("No") + distinct);
  wxTimer patience(&box);
  box.Bind(wxEVT_TIMER, [&](wxTimerEvent&) { box.EndModal(wxID_CANCEL); });
  if (patience_s > 0) patience.StartOnce(patience_s * 1000);
  m_open.push_back(&box);
  const int answer = box.ShowModal();
  // After CloseAll the list no longer holds the box, and nothing is erased.
  std::erase(m_open, &box);
  return answer;
}

}  // namespace tarn
