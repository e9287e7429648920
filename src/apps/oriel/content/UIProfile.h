#pragma once

#include <cstdint>

#include "archive/Settings.h"

namespace oriel {

// Where the window was left. The numbers are those of the file, unchecked: gui::NormalGeometry copes with any.
class ZOrielUIProfile : public Settings<ZOrielUIProfile, 601, "ZOrielUIProfile"> {
 public:
  std::int32_t x = 12, y = 9, width = 1000, height = 700, isMaximized = 0;

  static void Members(auto& io) {
    io("MainFramePosX", &Self::x, optionalMember);
    io("MainFramePosY", &Self::y, optionalMember);
    io("MainFrameSizeX", &Self::width, optionalMember);
    io("MainFrameSizeY", &Self::height, optionalMember);
    io("IsMaximized", &Self::isMaximized, optionalMember);
  }
};

}  // namespace oriel
