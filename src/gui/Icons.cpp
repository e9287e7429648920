/*
 * Builds SVG text from shapes on a grid of 16 by 16 units and hands it to the toolkit as bitmap
 * bundles. The fixed pictures are mostly paths; the status picture sets two digits made of
 * rectangles side by side on a plate. Later shapes cover earlier ones, so the background comes
 * first in each text.
 */
#include "gui/Icons.h"

#include <string>

namespace {

wxBitmapBundle Draw(const std::string& shapes, int size = 16) {
  const std::string svg = R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 16 16">)" + shapes + "</svg>";
  return wxBitmapBundle::FromSVG(svg.c_str(), wxSize(size, size));
}

std::string Rectangle(int x, int y, int width, int height, const std::string& colour, int corner = 0) {
  const auto attribute = [](const char* name, int value) {
    return std::string(" ") + name + "=\"" + std::to_string(value) + '"';
  };
  return "<rect" + attribute("x", x) + attribute("y", y) + attribute("width", width) + attribute("height", height) +
         attribute("rx", corner) + " fill=\"" + colour + "\"/>";
}

// Seven bars, 6 pixels wide and 10 high, as on a measuring instrument.
std::string Digit(int digit, int x, const std::string& colour) {
  enum Bar { Top = 1, Middle = 2, Bottom = 4, UpperLeft = 8, LowerLeft = 16, UpperRight = 32, LowerRight = 64 };
  constexpr int bars[] = {Top | Bottom | UpperLeft | LowerLeft | UpperRight | LowerRight, UpperRight | LowerRight,
                          Top | Middle | Bottom | UpperRight | LowerLeft,
                          Top | Middle | Bottom | UpperRight | LowerRight,
                          Middle | UpperLeft | UpperRight | LowerRight};
  // Holds a bit for each bar to be drawn: 1 gives 32 + 64 = 96, the two right bars. The table ends
  // at 4, so `digit` must lie from 0 to 4.
  const int lit = bars[digit];
  std::string shapes;
  const auto add = [&](Bar bar, int left, int y, int width, int height) {
    if (lit & bar) shapes += Rectangle(x + left, y, width, height, colour);
  };
  add(Top, 0, 3, 6, 2);
  add(Middle, 0, 7, 6, 2);
  add(Bottom, 0, 11, 6, 2);
  // The side bars are 6 high and meet in rows 7 and 8, where the middle bar lies; so a 1, which
  // lacks that bar, has no gap.
  add(UpperLeft, 0, 3, 2, 6);
  add(LowerLeft, 0, 7, 2, 6);
  add(UpperRight, 4, 3, 2, 6);
  add(LowerRight, 4, 7, 2, 6);
  return shapes;
}

}  // namespace

// A mountain lake.
wxBitmapBundle ProgramIcon() {
  return Draw(Rectangle(0, 0, 16, 16, "#17486b", 3) +
                  R"(<path d="M1 11 L6 3 L9 8 L11 5.5 L15 11 Z" fill="#e8eef2"/>)"
                  R"(<path d="M6 3 L9 8 L7.2 11 L4.5 11 L6.5 7 Z" fill="#a9bccb"/>)"
                  R"(<path d="M0 11 H16 V13 A3 3 0 0 1 13 16 H3 A3 3 0 0 1 0 13 Z" fill="#2fa4d6"/>)"
                  R"(<path d="M3 13.5 H8 M9.5 13.5 H13" stroke="#bfe6f7" stroke-width="1"/>)",
              32);
}

// The digits cover x 1 to 7 and 9 to 15, which leaves 2 units between them. Without a controller
// the plate is grey, whatever the number of cameras.
wxBitmapBundle StatusIcon(int controllers, int cameras) {
  return Draw(Rectangle(0, 0, 16, 16, controllers ? "#17486b" : "#6b7580", 2) + Digit(controllers, 1, "#ffffff") +
              Digit(cameras, 9, "#ffd84a"));
}

wxBitmapBundle ErrorIcon() {
  return Draw(Rectangle(0, 0, 16, 16, "#c62222", 2) + Rectangle(7, 2, 2, 8, "#ffffff") +
              Rectangle(7, 12, 2, 2, "#ffffff"));
}
