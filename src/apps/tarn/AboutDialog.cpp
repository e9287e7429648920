/*
 * An about box that also listens for one service key and hands it to its creator.
 */
#include "apps/tarn/AboutDialog.h"

#include <wx/translation.h>

#include "gui/ServiceKeys.h"

namespace tarn {

TarnWinAboutDialog::TarnWinAboutDialog(const wxString& heading, std::function<void()> onDumpKey)
    : AboutBox(nullptr, {}, _("About Tarn"), gui::Picture::Tarn, gui::WithLegalNotice(heading)) {
  // The hook sees keys before the focused button does; skipped ones go on to it.
  Bind(wxEVT_CHAR_HOOK, [onDumpKey = std::move(onDumpKey)](wxKeyEvent& event) {
    if (gui::GetServiceKey(event) == WXK_RETURN) {
      onDumpKey();
    } else {
      event.Skip();
    }
  });
}

}  // namespace tarn
