/*
 * Shows a notebook with one page per controller, and below it a choice between new and current
 * settings that applies to all pages at once. Notifications enter through OnNotify, which adds,
 * removes or refreshes pages. m_pages and the notebook run in parallel and are both addressed with
 * the controller's index, so they have to change together. While there is no page, a notice takes
 * the place of the content.
 */
#include "apps/plumbclassic/views/SettingsView.h"

#include <wx/notebook.h>
#include <wx/radiobox.h>
#include <wx/sizer.h>

#include "apps/plumbclassic/views/Ids.h"
#include "apps/plumbclassic/views/SettingsPage.h"
#include "gui/Text.h"

namespace classic {
namespace {

using namespace legacy;

constexpr int gap = 10;

}  // namespace

ZPlumbClassicSettingsView::ZPlumbClassicSettingsView(wxWindow* parent) : ScrolledView(parent) {
  const wxString choices[] = {_("New"), _("Current")};
  auto* content = new wxPanel(this);
  m_notebook = new wxNotebook(content, wxID_ANY);
  m_choice = new wxRadioBox(content, id::NewOrCurrent, _("Settings"), wxDefaultPosition, wxDefaultSize,
                            std::size(choices), choices);
  // Stays disabled until OnNetworkState hears of Ready or Measuring.
  m_choice->Disable();
  m_choice->Bind(wxEVT_RADIOBOX, [this](wxCommandEvent& event) { ShowCurrent(event.GetSelection() == 1); });

  content->SetSizer(new wxBoxSizer(wxVERTICAL));
  content->GetSizer()->Add(m_notebook);
  content->GetSizer()->Add(m_choice, wxSizerFlags().Border(wxTOP, gap));
  SetContent(content);
  ShowPagesOrNotice();
}

const ZOstraCycleSettings* ZPlumbClassicSettingsView::GetNewSettings() const {
  return m_pages.empty() ? nullptr : &m_newSettings;
}

void ZPlumbClassicSettingsView::SetNewSettings(const ZOstraCycleSettings& settings) {
  // Assigned before the pages are told, because ShowSettings has no argument that could carry the
  // new values.
  m_newSettings = settings;
  for (ZPlumbClassicSettingsPage* page : m_pages) page->ShowSettings();
}

void ZPlumbClassicSettingsView::OnNotify(const ZOstraNodeData& node, NodeChange change) {
  if (node.GetType() == NodeType::Controller)
    OnControllerChanged(static_cast<const ZOstraControllerData&>(node), change);
  if (node.GetType() == NodeType::Network && change == StateChanged) OnNetworkState(node.GetState());
}

void ZPlumbClassicSettingsView::OnControllerChanged(const ZOstraControllerData& controller, NodeChange change) {
  const std::size_t index = controller.GetIndex();
  if (change == NodeAdded) {
    // Reads m_pages when it is called, not when it is made, so it also reaches pages that are
    // added later.
    const auto showToOthers = [this] {  // only the first page can be edited
      for (std::size_t page = 1; page < m_pages.size(); ++page) m_pages[page]->ShowSettings();
    };
    m_pages.push_back(new ZPlumbClassicSettingsPage(m_notebook, controller, m_newSettings, showToOthers));
    m_notebook->AddPage(m_pages.back(), wxControl::EscapeMnemonics(FromBytes(controller.GetName())));
    // The constructor of the page is not told the choice, so the new page is brought into line
    // with the radio box here.
    ShowCurrent(m_choice->GetSelection() == 1);
    ShowPagesOrNotice();
  } else if (change == NodeLeaving) {
    // The pointer goes first, because DeletePage destroys the window. With three pages, removing
    // index 1 moves the last one from 2 to 1 in both lists.
    m_pages.erase(m_pages.begin() + index);
    m_notebook->DeletePage(index);
    ShowPagesOrNotice();
  } else if (change == SettingsChanged) {
    m_pages[index]->ShowSettings();
  } else if (change == CompositionChanged) {
    m_pages[index]->ShowForm();  // it may have become the first
  } else if (change == NameChanged) {
    m_notebook->SetPageText(index, FromBytes(controller.GetName()));  // unlike AddPage, it takes an & as it stands
  }
}

// Before the first Init the controllers have no settings to look at.
void ZPlumbClassicSettingsView::OnNetworkState(int state) {
  if (state == Idle) {
    // SetSelection sends no event, so the pages must be switched by a call of their own.
    m_choice->SetSelection(0);
    ShowCurrent(false);
  }
  // Any state but these three leaves the choice enabled or disabled as it was.
  if (state == Idle || state == Ready || state == Measuring) m_choice->Enable(state != Idle);
  for (ZPlumbClassicSettingsPage* page : m_pages) page->ShowForm();
}

void ZPlumbClassicSettingsView::ShowCurrent(bool showsCurrent) {
  for (ZPlumbClassicSettingsPage* page : m_pages) page->ShowCurrent(showsCurrent);
}

void ZPlumbClassicSettingsView::ShowPagesOrNotice() {
  if (!m_pages.empty()) return ShowContent();
  ShowNotice(_("The Halden network contains no controllers."), _("No settings can be shown."));
}

}  // namespace classic
