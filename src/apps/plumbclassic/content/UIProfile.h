#pragma once

#include <cstdint>
#include <string>

#include "archive/Settings.h"

namespace classic {

// The window as it was left. The values are those of the file, unchecked: whoever uses one has to cope with any. Plumb
// keeps its own keys in the same object.
class ZPlumbClassicUIProfile : public Settings<ZPlumbClassicUIProfile, 601, "ZPlumbUIProfile"> {
 public:
  std::int32_t mainFramePosX = 12, mainFramePosY = 9, mainFrameSizeX = 1000, mainFrameSizeY = 700;
  std::int32_t primarySashPosition = 550, secondarySashPosition = 300;  // above the log; beside the tree
  std::int32_t outputShown = 1, treeShown = 1, viewShown = 0, isMaximized = 0, expandErrorCodes = 0;
  std::string command3DView = "./Oriel.exe";

  static void Members(auto& io) {
    io("MainFramePosX", &Self::mainFramePosX, optionalMember);
    io("MainFramePosY", &Self::mainFramePosY, optionalMember);
    io("MainFrameSizeX", &Self::mainFrameSizeX, optionalMember);
    io("MainFrameSizeY", &Self::mainFrameSizeY, optionalMember);
    io("PrimarySashPosition", &Self::primarySashPosition, optionalMember);
    io("SecondarySashPosition", &Self::secondarySashPosition, optionalMember);
    io("OutputShown", &Self::outputShown, optionalMember);
    io("TreeShown", &Self::treeShown, optionalMember);
    io("ViewShown", &Self::viewShown, optionalMember);
    io("IsMaximized", &Self::isMaximized, optionalMember);
    io("ExpandErrorCodes", &Self::expandErrorCodes, optionalMember);
    io("Command3DView", &Self::command3DView, optionalMember);
  }
};

}  // namespace classic
