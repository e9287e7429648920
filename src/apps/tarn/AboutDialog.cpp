#include "apps/tarn/AboutDialog.h"

#include <wx/button.h>
#include <wx/sizer.h>
#include <wx/statbmp.h>
#include <wx/stattext.h>
#include <wx/translation.h>

#include "gui/Icons.h"

namespace tarn {
namespace {

constexpr char legalNotice[] = "Copyright (c) the developers of ZCamera.\nAll rights reserved.";

bool IsDumpKey(const wxKeyEvent& event) {
  const bool isEnter = event.GetKeyCode() == WXK_RETURN || event.GetKeyCode() == WXK_NUMPAD_ENTER;
  return isEnter && event.ControlDown() && event.AltDown();
}

}  // namespace

TarnWinAboutDialog::TarnWinAboutDialog(const wxString& heading, std::function<void()> onDumpKey)
    : wxDialog(nullptr, wxID_ANY, _("About Tarn"), wxDefaultPosition, wxSize(500, 320)) {
  SetIcon(ProgramIcon().GetIcon(wxDefaultSize));
  auto* text = new wxStaticText(this, wxID_ANY, heading + "\n\n" + legalNotice);  // windows own what is in them
  auto* top = new wxBoxSizer(wxHORIZONTAL);
  top->Add(new wxStaticBitmap(this, wxID_ANY, ProgramIcon()), wxSizerFlags().Border(wxALL, 20));
  top->Add(text, wxSizerFlags(1).Border(wxALL, 20));
  auto* button = new wxButton(this, wxID_OK, _("OK"), wxDefaultPosition, wxSize(100, 30));
  button->SetDefault();
  auto* all = new wxBoxSizer(wxVERTICAL);
  all->Add(top, wxSizerFlags(1).Expand());
  all->Add(button, wxSizerFlags().Centre().Border(wxALL, 20));
  SetSizer(all);

  Bind(wxEVT_CHAR_HOOK, [onDumpKey = std::move(onDumpKey)](wxKeyEvent& event) {
    if (IsDumpKey(event)) {
      onDumpKey();
    } else {
      event.Skip();
    }
  });
}

}  // namespace tarn
