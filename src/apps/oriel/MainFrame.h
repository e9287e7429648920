#pragma once

#include <wx/frame.h>

#include "apps/oriel/content/Controls.h"
#include "apps/oriel/content/Markers.h"
#include "foundation/Stopwatch.h"
#include "gui/diagnostics/NormalGeometry.h"

namespace oriel {

class ZOriel3DView;
class ZOrielCommandBar;
class ZOrielUIProfile;

// Oriel's one window: its buttons above the scene.
class ZOrielMainFrame : public wxFrame {
 public:
  // Placed as the profile says, and shown. The network has to outlive it.
  ZOrielMainFrame(const ZOrielUIProfile& profile, const legacy::ZOstraNetworkData& network, DynamicReference reference);

  void OnTreeNotification(const legacy::ZOstraNodeData& node, legacy::NodeChange change);
  void StoreGeometry(ZOrielUIProfile& profile) const;  // asks nothing of the display

 private:
  void OnButton(Button button);
  void OnKey(wxKeyEvent& event);
  void SetCameraView(bool isOn);
  void Rotate(float angle_deg);

  const legacy::ZOstraNetworkData& m_network;
  gui::NormalGeometry m_geometry{*this};
  ZOrielCommandBar* m_commandBar;
  ZOriel3DView* m_view;
  ZStopwatch m_sinceRotation;
};

}  // namespace oriel
