/*
 * Lets a test see and operate the shared display. A screenshot is read straight from the file in
 * which the display server keeps its screen, and patches of one colour are found in it by flood
 * fill. Input and window searches go through xdotool, each call a short-lived Program whose exit
 * code tells whether it worked. Waiting is built on Eventually, which repeats a condition until it
 * holds or patience runs out.
 */
#include "support/Screen.h"

#include <arpa/inet.h>

#include <algorithm>
#include <cstdio>
#include <cstring>

#include "foundation/Stopwatch.h"

namespace support {
namespace {

constexpr std::int64_t patience_ms = 30000;
// The constructor of Screenshot clears the top byte of each pixel, so this value can't be a colour
// on the screen and marks pixels already taken.
constexpr std::uint32_t noColour = 0xFF000000;

std::string Search(const std::string& title) { return "search --onlyvisible --name '" + title + "' "; }

bool Activate(const std::string& title) {
  return Eventually([&] { return Operate(Search(title) + "windowactivate --sync"); });
}

// Takes the patch that begins at `first` out of the picture.
Area TakeSpot(std::vector<std::uint32_t>& pixels, int width, int first) {
  const std::uint32_t colour = std::exchange(pixels[first], noColour);
  // The top needs no search: FindSpots scans in reading order, so `first` lies in the topmost row
  // of its patch.
  int left = width, right = 0, bottom = 0;
  for (std::vector<int> open{first}; !open.empty();) {
    const int at = open.back(), x = at % width;
    open.pop_back();
    left = std::min(left, x);
    right = std::max(right, x);
    bottom = std::max(bottom, at / width);
    // -1 stands for a neighbour beyond the left or right edge. In a picture 10 wide, pixel 9 has
    // no right neighbour, since 10 already begins the next row.
    for (const int next : {at - width, at + width, x > 0 ? at - 1 : -1, x + 1 < width ? at + 1 : -1}) {
      if (next < 0 || next >= std::ssize(pixels) || pixels[next] != colour) continue;
      // Marked when pushed, not when popped, so that no pixel enters `open` twice.
      pixels[next] = noColour;
      open.push_back(next);
    }
  }
  return {left, first / width, right - left + 1, bottom - first / width + 1};
}

}  // namespace

std::ostream& operator<<(std::ostream& text, const Area& area) {
  return text << area.width << 'x' << area.height << " at " << area.x << ',' << area.y;
}

// The server keeps its screen in a file: a head of big-endian numbers, and at the end four bytes for each pixel.
Screenshot::Screenshot() {
  // Waits until the server can be used; before that its screen file need not be complete.
  GetDisplay();
  const std::string file = GetDisplayServer().GetFolder().Read("Xvfb_screen0");
  std::uint32_t head[6];
  std::memcpy(head, &file.at(0), sizeof head);
  m_width = static_cast<int>(ntohl(head[4]));
  m_pixels.resize(m_width * ntohl(head[5]));
  const std::size_t size = m_pixels.size() * sizeof m_pixels[0];
  // Counted back from the end, so whatever lies between the head and the pixels doesn't matter.
  std::memcpy(m_pixels.data(), &file.at(file.size() - size), size);
  for (std::uint32_t& pixel : m_pixels) pixel &= ~noColour;
}

std::vector<Area> Screenshot::FindSpots(std::uint32_t colour, int smallest) const {
  std::vector<std::uint32_t> left = m_pixels;
  std::vector<Area> spots;
  for (int at = 0; at < std::ssize(left); ++at) {
    if (left[at] != colour) continue;
    const Area spot = TakeSpot(left, m_width, at);
    if (std::min(spot.width, spot.height) >= smallest) spots.push_back(spot);
  }
  return spots;
}

bool Eventually(const std::function<bool()>& condition) {
  for (const ZStopwatch watch; watch.GetElapsedMilliseconds() < patience_ms; SleepMilliseconds(50)) {
    if (condition()) return true;
  }
  return false;
}

bool ScreenShows(const std::function<bool(const Screenshot&)>& condition) {
  // Takes a new screenshot for each try.
  return Eventually([&] { return condition(Screenshot()); });
}

WindowManager::WindowManager() : Program(OnDisplay("openbox --sm-disable --startup 'echo managing'")) {
  if (!Says("managing")) throw std::runtime_error("no window manager: " + GetOutput());
}

bool Operate(const std::string& commands) { return Program(OnDisplay("xdotool " + commands)).GetExitCode() == 0; }

// Where the pointer lands in its corner: xdotool's own idea of a window's place counts the border twice.
std::optional<Area> FindWindow(const std::string& title) {
  Program size(OnDisplay("xdotool " + Search(title) + "getwindowgeometry"));
  Program place(OnDisplay("xdotool " + Search(title) + "mousemove --window %1 0 0 getmouselocation"));
  if (size.GetExitCode() != 0 || place.GetExitCode() != 0) return {};
  Area area;
  const std::string geometry = size.GetOutput();
  std::sscanf(&geometry.at(geometry.find("Geometry")), "Geometry: %dx%d", &area.width, &area.height);
  std::sscanf(place.GetOutput().c_str(), "x:%d y:%d", &area.x, &area.y);
  return area;
}

bool PressIn(const std::string& title, const std::string& keys) { return Activate(title) && Operate("key " + keys); }

bool PressServiceKeyIn(const std::string& title, const std::string& key) {
  return Activate(title) && Operate("keydown ctrl keydown alt key " + key + " keyup alt keyup ctrl");
}

bool ClickIn(const std::string& title, int x, int y) {
  const std::string place = std::to_string(x) + ' ' + std::to_string(y);
  // Only the move is repeated until the window is there. The click comes once, after it has
  // worked.
  return Eventually([&] { return Operate(Search(title) + "mousemove --window %1 -- " + place); }) && Operate("click 1");
}

}  // namespace support
