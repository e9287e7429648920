/*
 * Keeps the side the scene is seen from and its angles, and derives the viewport, offset and
 * rotation from them. The camera view ignores all but the z angle and refuses changes.
 */
#include "apps/oriel/content/Viewpoint.h"

namespace oriel {

Viewpoint::Viewport Viewpoint::GetViewport(int width, int height) const {
  constexpr float narrowest = 1.83F, heightOfWidth = 0.54644805F;
  const double aspect = height == 0 ? 1 : static_cast<double>(width) / height;
  if (m_isCameraView || aspect >= narrowest) return {0, width, height, aspect};
  // A window of 1000 by 1000 gets a strip 546 high that starts at 227, which centres it.
  const auto strip = static_cast<int>(static_cast<double>(width) * heightOfWidth);
  return {(height - strip) / 2, width, strip, narrowest};
}

std::array<float, 3> Viewpoint::GetOffset() const {
  constexpr float toMiddleOfVolume = 3200, distance = 8000;
  if (m_isCameraView) return {};
  return {m_isFlipped ? toMiddleOfVolume : -toMiddleOfVolume, 0, -distance};
}

std::array<float, 3> Viewpoint::GetAngles_deg() const {
  if (m_isCameraView) return {0, 0, m_z_deg};
  return {m_x_deg, m_y_deg, m_z_deg};
}

void Viewpoint::Flip() {
  if (m_isCameraView) return;
  m_isFlipped = !m_isFlipped;
  // Offset and angle change sign together: at -90 degrees the point z = -3200 turns to x = 3200,
  // which the offset of -3200 brings back to the middle.
  m_y_deg = -m_y_deg;
}

void Viewpoint::RotateZ(float angle_deg) {
  if (!m_isCameraView) m_z_deg += angle_deg;
}

void Viewpoint::Drag(float partOfHeight, float partOfWidth) {
  if (m_isCameraView) return;
  m_x_deg += partOfHeight * 180;
  m_y_deg += partOfWidth * 180;
}

void Viewpoint::GoHome() {
  if (m_isCameraView) return;
  m_x_deg = 0;
  m_y_deg = m_isFlipped ? 90 : -90;
}

}  // namespace oriel
