/*
 * Sets up an installation of Oriel for a test and finds the canvas of its window on the screen by
 * colour, so that spots can be measured from the canvas's corner.
 */
#pragma once

#include "apps/plumbclassic/program/ClassicProgram.h"

constexpr char orielTitle[] = "^Oriel v2.7 - Halden$";
// Not the 0x00C000 that ShowsColours looks for, so the marks of both programs can be told apart on
// one screen.
constexpr std::uint32_t markerGreen = 0x00FF00;

class OrielInstallation : public support::Installation {
 public:
  OrielInstallation() : Installation({"Oriel"}) {}
  std::string Command(const std::string& arguments = {}) const { return OnDisplay(*this / "bin/Oriel " + arguments); }
};

// Waits until it is black, as with a scene, or grey, as without.
inline std::optional<support::Area> AwaitCanvas(bool showsScene) {
  std::optional<support::Area> canvas;
  support::ScreenShows([&](const support::Screenshot& screen) {
    const std::optional<support::Area> window = support::FindWindow(orielTitle);
    if (!window) return false;
    const std::uint32_t colour = screen.At(window->x + window->width / 2, window->y + 60);
    if (showsScene ? colour != 0 : colour != 0x7F7F7F && colour != 0x808080) return false;
    // Follows the probed colour up and down in a column 5 from the right edge, to where it changes
    // or the window ends.
    int top = window->y + 60, bottom = top;
    while (top > window->y && screen.At(window->x + window->width - 5, top - 1) == colour) --top;
    while (bottom < window->y + window->height && screen.At(window->x + window->width - 5, bottom) == colour) ++bottom;
    canvas = {window->x, top, window->width, bottom - top};
    return bottom < window->y + window->height;  // the status bar is painted too
  });
  return canvas;
}
