#pragma once

#include <array>
#include <vector>

// What stands still in the scene, in millimetres of the camera's frame.
namespace oriel {

using Point = std::array<double, 3>;
using Segment = std::array<Point, 2>;

// The housing, the axes and the measuring volume. Some lines of that would only be in the way of the camera's own view.
std::vector<Segment> ListOutlines(bool isCameraView);

std::array<Point, 3> PlaceAxisLetters(bool isFlipped);  // X, Y and Z

}  // namespace oriel
