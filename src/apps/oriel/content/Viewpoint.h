#pragma once

#include <array>

namespace oriel {

// From where the scene is looked at: from the camera itself, or from the side. Only the side view can be turned.
class Viewpoint {
 public:
  // The far plane lies behind the eye, so that nothing is too far to be seen.
  static constexpr double fieldOfView_deg = 34, nearPlane = 0.1, farPlane = -8000;

  struct Viewport {
    int y, width, height;  // from the lower edge
    double aspect;
    bool operator==(const Viewport&) const = default;
  };
  Viewport GetViewport(int width, int height) const;  // the side view is never narrower than the measuring volume

  // The scene is moved, then turned about x, y and z.
  std::array<float, 3> GetOffset() const;
  std::array<float, 3> GetAngles_deg() const;

  bool IsCameraView() const { return m_isCameraView; }
  void SetCameraView(bool isOn) { m_isCameraView = isOn; }
  bool IsFlipped() const { return m_isFlipped; }

  void Flip();  // to the other side
  void RotateZ(float angle_deg);
  void Drag(float partOfHeight, float partOfWidth);  // about x and y; across the whole window is half a turn
  void GoHome();                                     // as before any dragging

 private:
  bool m_isCameraView = false, m_isFlipped = false;
  float m_x_deg = 0, m_y_deg = -90, m_z_deg = 0;
};

}  // namespace oriel
