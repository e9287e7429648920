#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "support/Program.h"

// A test as a person at the display that its programs share (OnDisplay): it looks at the screen, and presses keys.
namespace support {

struct Area {
  int x = 0, y = 0, width = 0, height = 0;
  bool operator==(const Area&) const = default;
};
std::ostream& operator<<(std::ostream& text, const Area& area);

// Colours are written 0xRRGGBB.
class Screenshot {
 public:
  Screenshot();

  std::uint32_t At(int x, int y) const { return m_pixels.at(y * m_width + x); }

  // Around each connected patch of just this colour that is at least so wide and high; in the order of reading.
  std::vector<Area> FindSpots(std::uint32_t colour, int smallest = 8) const;

 private:
  int m_width = 0;
  std::vector<std::uint32_t> m_pixels;
};

// These wait, but not for ever.
bool Eventually(const std::function<bool()>& condition);
bool ScreenShows(const std::function<bool(const Screenshot&)>& condition);

// Without one, no window gets keys, and none can be maximised.
class WindowManager : public Program {
 public:
  WindowManager();
};

// In the words of xdotool: "key ctrl+e", "mousemove 10 10 click 1".
bool Operate(const std::string& commands);

// A window on the screen, by a regular expression for its title. Its area is that inside the window manager's border.
// Finding it moves the pointer.
std::optional<Area> FindWindow(const std::string& title);
bool PressIn(const std::string& title, const std::string& keys);           // waits for it, and gives it the keyboard
bool PressServiceKeyIn(const std::string& title, const std::string& key);  // released while Ctrl and Alt are held
bool ClickIn(const std::string& title, int x, int y);

}  // namespace support
