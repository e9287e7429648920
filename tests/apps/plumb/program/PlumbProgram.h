/*
 * Prepares an installation of Plumb with a chosen profile and reads the running program from
 * outside, through screenshots and its output. Colours on the screen become a string of letters,
 * which the tests wait for and compare. The checks return an assertion result that tells what was
 * seen, so a failure explains itself.
 */
#pragma once

#include <filesystem>
#include <map>

#include "support/Installation.h"
#include "support/Screen.h"

constexpr char plumbTitle[] = "^Plumb v";
constexpr std::uint32_t green = 0x00C000, orange = 0xFF8000, red = 0xFF0000;

class PlumbInstallation : public support::Installation {
 public:
  static constexpr char profile[] = "settings/plumb_ui.xml";

  explicit PlumbInstallation(const std::map<std::string, int>& changedKeys = {}) : Installation({"Plumb"}) {
    for (const auto& [key, value] : changedKeys) {
      // Read anew for each key, so that the changes made before are kept.
      std::string text = Read(profile);
      const auto [first, length] = FindValue(text, key);
      Write(profile, text.replace(first, length, std::to_string(value)));
    }
  }

  std::string Command(const std::string& arguments = {}) const { return OnDisplay(*this / "bin/Plumb " + arguments); }

  // Of the profile, with blanks between them.
  std::string GetValues(std::initializer_list<std::string> keys, const std::string& file = profile) const {
    const std::string text = Read(file);
    std::string values;
    for (const std::string& key : keys) {
      const auto [first, length] = FindValue(text, key);
      values += (values.empty() ? "" : " ") + text.substr(first, length);
    }
    return values;
  }

 private:
  static std::pair<std::size_t, std::size_t> FindValue(const std::string& text, const std::string& key) {
    // For the key "A" in "<A>12</A>" the tag is at 0, the value begins at 0 + 1 + 2 = 3 and is 2
    // long. A missing key throws, so a misspelt one can't pass unnoticed.
    const std::size_t tag = text.find('<' + key + '>'), first = tag + key.size() + 2;
    if (tag == std::string::npos) throw std::runtime_error("no " + key + " in " + text);
    return {first, text.find('<', first) - first};
  }
};

// The patches of the three colours on the screen, in the order of reading: "g" for a green one, "o", "r".
inline std::string ReadColours(const support::Screenshot& screen, int smallest) {
  // Keyed by y before x, so that going through the map gives the rows from top to bottom and each
  // row from left to right, whichever colour was searched first.
  std::map<std::pair<int, int>, char> spots;
  for (const auto& [colour, letter] : {std::pair{green, 'g'}, {orange, 'o'}, {red, 'r'}}) {
    for (const support::Area& spot : screen.FindSpots(colour, smallest)) spots[{spot.y, spot.x}] = letter;
  }
  std::string letters;
  for (const auto& spot : spots) letters += spot.second;
  return letters;
}

constexpr int discSize = 50, cellSize = 20;
inline testing::AssertionResult ShowsColours(const std::string& letters, int smallest) {
  std::string seen;
  // Keeps the letters of the latest screen, which the message shows if the wait fails.
  if (support::ScreenShows([&](const auto& screen) { return (seen = ReadColours(screen, smallest)) == letters; })) {
    return testing::AssertionSuccess();
  }
  return testing::AssertionFailure() << "the screen shows \"" << seen << '"';
}

inline int Count(const std::string& text, const std::string& part) {
  int count = 0;
  // Goes on one character after each find, so overlapping ones count too: "aa" is twice in "aaa".
  for (auto at = text.find(part); at != std::string::npos; at = text.find(part, at + 1)) ++count;
  return count;
}

// It ends with 0, and the toolkit had nothing to complain about.
inline testing::AssertionResult EndsWell(Program& plumb, bool isAsked = true) {
  // With isAsked false the test has already made the program end, and its code is merely awaited.
  const int code = isAsked ? plumb.End() : plumb.GetExitCode();
  if (code == 0 && Count(plumb.GetOutput(), "Assertion") + Count(plumb.GetOutput(), "CRITICAL") == 0) {
    return testing::AssertionSuccess();
  }
  return testing::AssertionFailure() << "exit code " << code << '\n' << plumb.GetOutput();
}
