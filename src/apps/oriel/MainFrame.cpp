/*
 * Lays out the window and turns clicks, keys and network changes into calls on the view and the
 * command bar. Buttons and the space key both switch the view through SetCameraView, which updates
 * the bar as well, so the two agree. A change in the network's own state decides whether the scene
 * is shown, how the buttons look and whether the status bar offers help.
 */
#include "apps/oriel/MainFrame.h"

#include <wx/sizer.h>
#include <wx/translation.h>

#include "apps/oriel/CommandBar.h"
#include "apps/oriel/View3D.h"
#include "apps/oriel/content/UIProfile.h"
#include "gui/Style.h"

namespace oriel {
namespace {

constexpr int smallestHeight = 200;
constexpr std::int64_t betweenRotations_ms = 200;  // a double click turns it once

// A function and not a constant, so that the text is translated when it is shown, after the
// language has been restored.
wxString HelpText() {
  return _(
      "[Space] switch view       In Side View:  [Doubleclick] home   [Enter] flip   [Left/Right-button-drag] Rotate "
      "around Z/Y");
}

}  // namespace

ZOrielMainFrame::ZOrielMainFrame(const ZOrielUIProfile& profile, const legacy::ZOstraNetworkData& network,
                                 DynamicReference reference)
    : wxFrame(nullptr, wxID_ANY, wxString::Format("Oriel v%s", ostraVersion) + _(" - Halden")),
      m_network(network),
      m_commandBar(new ZOrielCommandBar(this, [this](Button button) { OnButton(button); })),
      m_view(new ZOriel3DView(this, network, std::move(reference))) {
  SetIcon(gui::ProgramIcon(gui::Picture::Oriel));
  CreateStatusBar();
  SetStatusText(_("Version: ") + ostraVersion + ".14 - " + _("Build date: ") + "Sep  9 2004");
  auto* column = new wxBoxSizer(wxVERTICAL);
  column->Add(m_commandBar, 0, wxEXPAND);
  column->Add(m_view, 1, wxEXPAND);
  SetSizer(column);
  SetMinSize({m_commandBar->GetBestSize().x, gui::Scaled(*this, smallestHeight)});
  Bind(wxEVT_CHAR_HOOK, &ZOrielMainFrame::OnKey, this);  // before a button takes it for a click

  SetCameraView(false);
  // Placed before Show, so the window does not appear elsewhere first.
  m_geometry.Set({profile.x, profile.y, profile.width, profile.height, profile.isMaximized != 0});
  Show();
  m_view->SetFocus();
}

void ZOrielMainFrame::OnTreeNotification(const legacy::ZOstraNodeData& node, legacy::NodeChange change) {
  m_view->OnTreeNotification(change);
  // The view hears of every change, but the rest concerns only the network itself, which is
  // recognised by its address and not by its content.
  if (change != legacy::StateChanged || &node != &m_network) return;
  m_view->ShowScene(ShowsScene(node.GetState(), m_view->IsSceneShown()));
  m_commandBar->Follow(node.GetState(), m_view->IsCameraView());
  SetStatusText(OffersViews(node.GetState()) ? HelpText() : wxString());
}

void ZOrielMainFrame::StoreGeometry(ZOrielUIProfile& profile) const {
  const gui::Placement& now = m_geometry.Get();
  std::tie(profile.x, profile.y, profile.width, profile.height) = std::tie(now.x, now.y, now.width, now.height);
  profile.isMaximized = now.isMaximized;
}

void ZOrielMainFrame::OnButton(Button button) {
  m_view->SetFocus();  // a button that is disabled later would take the keyboard with it
  if (button == Button::CameraView || button == Button::SideView) SetCameraView(button == Button::CameraView);
  if (button == Button::RotatePlus || button == Button::RotateMinus) Rotate(button == Button::RotatePlus ? 90 : -90);
  // Close sends the same event as the window's own close box, so both ways out end in the
  // application's RequestExit.
  if (button == Button::Exit) Close();
}

void ZOrielMainFrame::OnKey(wxKeyEvent& event) {
  switch (event.GetKeyCode()) {
    case WXK_RETURN:
    case WXK_NUMPAD_ENTER: return m_view->Flip();
    case WXK_SPACE: return SetCameraView(!m_view->IsCameraView());
    default: event.Skip();
  }
}

void ZOrielMainFrame::SetCameraView(bool isOn) {
  m_view->SetCameraView(isOn);
  m_commandBar->Follow(m_network.GetState(), isOn);
}

void ZOrielMainFrame::Rotate(float angle_deg) {
  // A dropped click does not restart the clock: after a rotation, a click at 150 ms is ignored and
  // one at 250 ms turns the scene again.
  if (m_sinceRotation.GetElapsedMilliseconds() < betweenRotations_ms) return;
  m_sinceRotation.Start();
  m_view->RotateZ(angle_deg);
}

}  // namespace oriel
