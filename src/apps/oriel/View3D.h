#pragma once

#include <wx/glcanvas.h>

#include <memory>

#include "apps/oriel/content/Markers.h"
#include "apps/oriel/content/Viewpoint.h"
#include "foundation/Stopwatch.h"

class GLUquadric;

namespace oriel {

// The camera, its measuring volume and the markers in it. The mouse turns the side view.
class ZOriel3DView : public wxGLCanvas {
 public:
  ZOriel3DView(wxWindow* parent, const legacy::ZOstraNetworkData& network, DynamicReference reference);

  void OnTreeNotification(legacy::NodeChange change);
  void ShowScene(bool isShown);
  bool IsSceneShown() const { return m_isSceneShown; }

  bool IsCameraView() const { return m_viewpoint.IsCameraView(); }
  void SetCameraView(bool isOn);
  void Flip();
  void RotateZ(float angle_deg);

 private:
  static constexpr int letterSize = 16;
  using LetterMask =
      std::array<std::uint8_t, letterSize * letterSize / 8>;  // a bit for each pixel, from the lowest row

  void OnPaint(wxPaintEvent& event);
  void OnMotion(wxMouseEvent& event);
  void LookAtScene() const;
  void DrawOutlines() const;
  void DrawMarkers() const;
  void DrawArrow(const Arrow& arrow) const;

  wxGLContext m_context{this};
  const std::unique_ptr<GLUquadric, void (*)(GLUquadric*)> m_quadric;
  std::array<LetterMask, 3> m_letters{};
  Viewpoint m_viewpoint;
  MarkerScene m_markers;
  bool m_isSceneShown = false;
  ZStopwatch m_sinceCycleShown;
  wxPoint m_lastMouse;
};

}  // namespace oriel
