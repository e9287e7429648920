/*
 * Lays out a modal box with a picture beside a text and one button below them. The constructor
 * builds the whole window and keeps the text, so that ShowModal can hand it to the journal before
 * the call blocks.
 */
#include "gui/AboutBox.h"

#include <wx/button.h>
#include <wx/sizer.h>
#include <wx/statbmp.h>
#include <wx/stattext.h>
#include <wx/translation.h>

#include "gui/Style.h"
#include "gui/content/Journal.h"

namespace gui {

AboutBox::AboutBox(wxWindow* parent, const Ids& ids, const wxString& title, Picture picture, const wxString& text)
    : wxDialog(parent, ids.box, title, wxDefaultPosition, wxDefaultSize, wxDEFAULT_DIALOG_STYLE, "About Dialog"),
      m_text(text) {
  SetIcon(ProgramIcon(picture));
  auto* top = new wxBoxSizer(wxHORIZONTAL);  // windows own what is in them
  top->Add(new wxStaticBitmap(this, wxID_ANY, Draw(picture, Scaled(*this, 64))), wxSizerFlags().Border(wxALL, 20));
  top->Add(new wxStaticText(this, wxID_ANY, text), wxSizerFlags(1).Border(wxALL, 20));
  auto* button = new wxButton(this, ids.button, _("OK"));
  button->SetMinSize({std::max(100, button->GetBestSize().x), wxDefaultCoord});
  button->SetDefault();
  // Lets a button with an id other than wxID_OK confirm and close the box too.
  SetAffirmativeId(ids.button);

  auto* all = new wxBoxSizer(wxVERTICAL);
  all->Add(top, wxSizerFlags(1).Expand());
  all->Add(button, wxSizerFlags().Centre().Border(wxALL, 20));
  SetSizerAndFit(all);
  // Comes after the fit, which would undo it: a short text still gets 500 by 320, a longer one
  // keeps its fitted size.
  SetSize(std::max(GetSize().x, 500), std::max(GetSize().y, 320));
}

int AboutBox::ShowModal() {
  Journal("Message", m_text.utf8_string());
  CentreOnParent();
  return wxDialog::ShowModal();
}

wxString WithLegalNotice(const wxString& heading) {
  return heading + "\n\nCopyright (c) the developers of ZCamera.\nAll rights reserved.";
}

}  // namespace gui
