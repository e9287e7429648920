/*
 * Lists the fixed lines of the scene as pairs of end points, built from rectangles that are
 * centred on the z axis. The volume lies at negative z, where OpenGL's eye looks when nothing is
 * turned.
 */
#include "apps/oriel/content/Outlines.h"

namespace oriel {
namespace {

// A rectangle around the z axis is given by its corner with positive x and y.
std::array<Point, 4> CornersOf(const Point& corner) {
  // The corners go round the rectangle, so neighbours in the list share a side, and equal indices
  // of two rectangles lie on the same edge of the body between them.
  const auto [x, y, z] = corner;
  return {{{x, y, z}, {-x, y, z}, {-x, -y, z}, {x, -y, z}}};
}

void AddRectangle(std::vector<Segment>& lines, const Point& corner) {
  const auto corners = CornersOf(corner);
  for (std::size_t i = 0; i < corners.size(); ++i) lines.push_back({corners[i], corners[(i + 1) % corners.size()]});
}

void JoinRectangles(std::vector<Segment>& lines, const Point& one, const Point& other) {
  for (std::size_t i = 0; i < 4; ++i) lines.push_back({CornersOf(one)[i], CornersOf(other)[i]});
}

}  // namespace

std::vector<Segment> ListOutlines(bool isCameraView) {
  constexpr Point origin{}, housingFront{85, 570, 0}, housingBack{85, 570, 210};
  std::vector<Segment> lines{{origin, {1000, 0, 0}}, {origin, {0, 1000, 0}}, {origin, {0, 0, 1000}}};
  AddRectangle(lines, housingFront);
  AddRectangle(lines, housingBack);
  JoinRectangles(lines, housingFront, housingBack);

  constexpr Point edge{279, 0, -933}, firstBend{755, 769, -2488}, secondBend{844, 860, -2800}, end{1835, 1295, -6000};
  JoinRectangles(lines, firstBend, secondBend);
  JoinRectangles(lines, secondBend, end);
  AddRectangle(lines, end);
  if (isCameraView) return lines;

  // With y = 0 this rectangle is flat: corners 0 and 3 coincide, as do 1 and 2. One line from 279
  // to -279 draws it whole.
  lines.push_back({edge, CornersOf(edge)[1]});
  JoinRectangles(lines, edge, firstBend);
  AddRectangle(lines, {915, 887, -3000});
  AddRectangle(lines, {1529, 1157, -5000});
  return lines;
}

std::array<Point, 3> PlaceAxisLetters(bool isFlipped) {
  return {{{1000, 0, -25}, {0, 1000, isFlipped ? -70.0 : -25.0}, {0, 0, 1100}}};
}

}  // namespace oriel
