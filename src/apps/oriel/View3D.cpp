/*
 * Paints the camera's scene with OpenGL and turns mouse, window and tree events into a new
 * viewpoint or new markers. The handlers change state and ask for a repaint. OnPaint then makes
 * the context current, reads the markers anew, sets the matrices and draws, in that order, because
 * the drawing methods rely on the context and matrices being set.
 */
#include "apps/oriel/View3D.h"

#include <GL/glu.h>
#include <wx/dcclient.h>
#include <wx/image.h>

#include "gui/Pictures.h"

namespace oriel {
namespace {

constexpr std::int64_t redrawPeriod_ms = 100;
constexpr float spotSize = 5, shaftWidth = 2;
constexpr int coneFacets = 32;

void DrawIn(gui::Colour colour) { glColor3ub(colour.red, colour.green, colour.blue); }

void DrawLines(std::span<const Segment> lines) {
  glBegin(GL_LINES);
  for (const Segment& line : lines) {
    for (const Point& end : line) glVertex3dv(end.data());
  }
  glEnd();
}

}  // namespace

ZOriel3DView::ZOriel3DView(wxWindow* parent, const legacy::ZOstraNetworkData& network, DynamicReference reference)
    : wxGLCanvas(parent, wxID_ANY, nullptr, wxDefaultPosition, wxDefaultSize, 0, "GLCanvas"),
      m_quadric(gluNewQuadric(), gluDeleteQuadric),
      m_markers(network, std::move(reference)) {
  gluQuadricNormals(m_quadric.get(), GLU_NONE);
  for (int axis = 0;
       const gui::Picture letter : {gui::Picture::LetterX, gui::Picture::LetterY, gui::Picture::LetterZ}) {
    const wxImage image = Draw(letter, letterSize).GetBitmap(wxDefaultSize).ConvertToImage();
    LetterMask& mask = m_letters[axis++];
    for (int pixel = 0; pixel < letterSize * letterSize; ++pixel) {
      // glBitmap takes the lowest row first and the leftmost pixel from the highest bit, so the
      // image is read from its bottom row up. Pixel 17 is column 1 of image row 14 and sets 0x40
      // in byte 2.
      if (!image.IsTransparent(pixel % letterSize, letterSize - 1 - pixel / letterSize))
        mask[pixel / 8] |= 0x80 >> pixel % 8;
    }
  }

  Bind(wxEVT_PAINT, &ZOriel3DView::OnPaint, this);
  Bind(wxEVT_MOTION, &ZOriel3DView::OnMotion, this);
  Bind(wxEVT_LEFT_DCLICK, [this](wxMouseEvent&) {
    m_viewpoint.GoHome();
    Refresh();
  });
  Bind(wxEVT_SIZE, [this](wxSizeEvent& event) {
    Refresh();
    event.Skip();
  });
}

void ZOriel3DView::OnTreeNotification(legacy::NodeChange change) {
  m_markers.OnTreeNotification(change);
  // The end of the cycles is drawn whatever the time. A new cycle is drawn only when 100 ms have
  // passed since the last one shown: one that comes after 30 ms is dropped, not put off.
  if (change == legacy::CyclesCeased) Refresh();
  if (change != legacy::NewCycle || m_sinceCycleShown.GetElapsedMilliseconds() < redrawPeriod_ms) return;
  m_sinceCycleShown.Start();
  Refresh();
}

void ZOriel3DView::ShowScene(bool isShown) {
  m_isSceneShown = isShown;
  Refresh();
}

void ZOriel3DView::SetCameraView(bool isOn) {
  m_viewpoint.SetCameraView(isOn);
  Refresh();
}

void ZOriel3DView::Flip() {
  m_viewpoint.Flip();
  Refresh();
}

void ZOriel3DView::RotateZ(float angle_deg) {
  m_viewpoint.RotateZ(angle_deg);
  Refresh();
}

void ZOriel3DView::OnMotion(wxMouseEvent& event) {
  event.Skip();
  // The position is kept on every motion, with or without a button, so that a drag starts where
  // the mouse is and does not jump.
  const wxPoint way = event.GetPosition() - std::exchange(m_lastMouse, event.GetPosition());
  const wxSize size = GetClientSize();
  if (!event.Dragging() || size.x <= 0 || size.y <= 0) return;
  m_viewpoint.Drag(event.LeftIsDown() ? 1.0F * way.y / size.y : 0, event.RightIsDown() ? 1.0F * way.x / size.x : 0);
  Refresh();
}

void ZOriel3DView::OnPaint(wxPaintEvent&) {
  const wxPaintDC required(this);
  if (!SetCurrent(m_context)) return;
  const float ground = m_isSceneShown ? 0 : 0.5;
  glClearColor(ground, ground, ground, 1);
  glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
  if (m_isSceneShown) {
    m_markers.Update();
    LookAtScene();
    DrawOutlines();
    DrawMarkers();
  }
  SwapBuffers();
}

void ZOriel3DView::LookAtScene() const {
  const wxSize size = GetClientSize() * GetContentScaleFactor();
  const Viewpoint::Viewport port = m_viewpoint.GetViewport(size.x, size.y);
  glEnable(GL_DEPTH_TEST);
  glViewport(0, port.y, port.width, port.height);
  glMatrixMode(GL_PROJECTION);
  glLoadIdentity();
  gluPerspective(Viewpoint::fieldOfView_deg, port.aspect, Viewpoint::nearPlane, Viewpoint::farPlane);

  const auto offset = m_viewpoint.GetOffset(), angles = m_viewpoint.GetAngles_deg();
  glMatrixMode(GL_MODELVIEW);
  glLoadIdentity();
  glTranslatef(offset[0], offset[1], offset[2]);
  // OpenGL applies the last call first: a vertex is turned about z, then y, then x, and moved by
  // the offset at the end.
  for (int axis = 0; axis < 3; ++axis) glRotatef(angles[axis], axis == 0, axis == 1, axis == 2);
}

void ZOriel3DView::DrawOutlines() const {
  DrawIn(gui::white);
  DrawLines(ListOutlines(IsCameraView()));
  // A row of a letter takes 2 bytes. With the default alignment of 4, glBitmap would skip 2 bytes
  // after each row and read past the 32 bytes of the mask.
  glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
  for (int axis = 0; const Point& place : PlaceAxisLetters(m_viewpoint.IsFlipped())) {
    glRasterPos3dv(place.data());
    glBitmap(letterSize, letterSize, 0, letterSize, 0, 0, m_letters[axis++].data());
  }
}

void ZOriel3DView::DrawMarkers() const {
  glEnable(GL_POINT_SMOOTH);
  glPointSize(spotSize);
  glBegin(GL_POINTS);
  for (const Spot& spot : m_markers.GetSpots()) {
    DrawIn(spot.colour);
    glVertex3dv(spot.place.data());
  }
  glEnd();
  // Arrows change the matrix and the line width, which OpenGL forbids between glBegin and glEnd,
  // so they wait until the points are done.
  for (const Arrow& arrow : m_markers.GetArrows()) DrawArrow(arrow);
}

void ZOriel3DView::DrawArrow(const Arrow& arrow) const {
  DrawIn(gui::red);
  glPushMatrix();
  glMultMatrixd(arrow.headFrame.data());
  gluCylinder(m_quadric.get(), arrow.headRadius, 0, arrow.headHeight, coneFacets, coneFacets);
  glPopMatrix();
  glLineWidth(shaftWidth);
  DrawLines({&arrow.shaft, 1});
  // The width stays set in the context, and the outlines of the next paint would be drawn thick.
  glLineWidth(1);
}

}  // namespace oriel
