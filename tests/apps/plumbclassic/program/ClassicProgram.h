/*
 * Lets a test install the program, alter its files, start it and click in its window.
 */
#pragma once

#include "apps/plumb/program/PlumbProgram.h"
#include "peers/legacy/Driver.h"

// The anchors keep longer titles that contain this one from matching.
constexpr char classicTitle[] = "^Plumb v2.7 - Halden$";

class ClassicInstallation : public support::Installation {
 public:
  static constexpr char profile[] = "settings/plumb_ui.xml", settings[] = "settings/plumb_settings.lmx";

  // The keys are added to those of Plumb, in the place of its ViewShown.
  explicit ClassicInstallation(const std::string& keys = {}) : Installation({"PlumbClassic"}) {
    Replace(profile, "<ViewShown>0</ViewShown>", keys);
  }

  // Changes the first match. If the part is absent, replace throws, so no test goes on with an
  // unchanged file.
  void Replace(const std::string& file, const std::string& part, const std::string& other) const {
    std::string text = Read(file);
    Write(file, text.replace(text.find(part), part.size(), other));
  }

  bool Holds(const std::string& file, const std::string& part) const { return Count(Read(file), part) > 0; }
  std::string Command(const std::string& arguments = {}) const {
    return OnDisplay(*this / "bin/PlumbClassic " + arguments);
  }
};

// In a window of the usual size.
enum class Button { Init, Start, Stop, Acknowledge };
// Init is at 80, Start at 245, Stop at 410 and Acknowledge at 575, so the enum must keep the order
// on screen.
inline bool Click(Button button) { return support::ClickIn(classicTitle, 80 + 165 * static_cast<int>(button), 42); }
enum class Tab { Properties, Settings, Positions, Quality };
inline bool Click(Tab tab) { return support::ClickIn(classicTitle, 645 + 100 * static_cast<int>(tab), 79); }
