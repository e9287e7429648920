#pragma once

#include <cstdint>
#include <string>

#include "archive/Settings.h"
#include "foundation/Catalogue.h"
#include "gui/content/Placement.h"

namespace plumb {

inline constexpr struct ProfileErrors {
  ErrorRow reading{60100, Cascade, "ZPlumbUIProfile::ReadObject() Error  \n\t (ZPLUMBUIPROFILE_READOBJECT)"};
  ErrorRow writing{60101, Cascade, "ZPlumbUIProfile::WriteObject() Error  \n\t (ZPLUMBUIPROFILE_WRITEOBJECT)"};
  ErrorRow loading{61101, Cascade,
                   "ZPlumbApplicationBuilder::LoadUIProfile() Error  \n\t (ZPLUMBAPPLICATIONBUILDER_LOADUIPROFILE)"};
  ErrorRow saving{61102, Cascade,
                  "ZPlumbApplicationBuilder::SaveUIProfile() Error  \n\t (ZPLUMBAPPLICATIONBUILDER_SAVEUIPROFILE)"};
} profileError;

enum class Mode { Simple, Expert };

// What outlives a run of the program. The values are those of the file, unchecked: whoever uses one has to cope with
// any. PlumbClassic keeps its own keys in the same object.
class ZPlumbUIProfile : public Settings<ZPlumbUIProfile, 601, "ZPlumbUIProfile"> {
 public:
  std::string hostIpAddress = "127.0.0.1", hostNetMask = "255.255.0.0";  // where a server is looked for
  std::int32_t expertPosX = 12, expertPosY = 9, expertSizeX = 1000, expertSizeY = 700;
  std::int32_t simplePosX = 12, simplePosY = 9, simpleSizeX = 1000, simpleSizeY = 700;
  std::int32_t primarySashPosition = 550, secondarySashPosition = 300;  // above the log; beside the tree
  std::int32_t numberOfBacklogMessages = 100;
  std::int32_t outputShown = 1, treeShown = 1, viewShown = 0, expertView = 1;
  std::int32_t expertIsMaximized = 0, simpleIsMaximized = 0;

  static constexpr SettingsErrors errors{profileError.reading, profileError.writing, TryAllMembers};
  static void Members(auto& io) {
    io("HostIPAddress", &Self::hostIpAddress);
    io("HostNetMask", &Self::hostNetMask);
    io("MainFrameExpertPosX", &Self::expertPosX);
    io("MainFrameExpertPosY", &Self::expertPosY);
    io("MainFrameExpertSizeX", &Self::expertSizeX);
    io("MainFrameExpertSizeY", &Self::expertSizeY);
    io("MainFrameSimplePosX", &Self::simplePosX);
    io("MainFrameSimplePosY", &Self::simplePosY);
    io("MainFrameSimpleSizeX", &Self::simpleSizeX);
    io("MainFrameSimpleSizeY", &Self::simpleSizeY);
    io("PrimarySashPosition", &Self::primarySashPosition);
    io("SecondarySashPosition", &Self::secondarySashPosition);
    io("NumberOfBacklogMessages", &Self::numberOfBacklogMessages);
    io("OutputShown", &Self::outputShown);
    io("TreeShown", &Self::treeShown);
    io("ViewShown", &Self::viewShown);
    io("ExpertView", &Self::expertView);
    io("ExpertIsMaximized", &Self::expertIsMaximized);
    io("SimpleIsMaximized", &Self::simpleIsMaximized);
  }

  Mode GetMode() const { return expertView == 1 ? Mode::Expert : Mode::Simple; }
  void SetMode(Mode mode) { expertView = mode == Mode::Expert; }

  gui::Placement GetPlacement(Mode mode) const;
  void SetPlacement(Mode mode, const gui::Placement& placement);
  void BringOnto(const gui::Placement& screen);  // when the place of one mode is off the screen, both get a new one

  bool IsQualityAdvanced() const { return m_isQualityAdvanced; }  // only for this run
  void SetQualityAdvanced(bool isAdvanced) { m_isQualityAdvanced = isAdvanced; }

 private:
  bool m_isQualityAdvanced = false;
};

// Loading leaves alone what the file lacks, and creates a missing file. Saving leaves alone what else the file holds.
int LoadUIProfile(const std::string& path, ZPlumbUIProfile& profile);
int SaveUIProfile(const std::string& path, ZPlumbUIProfile& profile);

}  // namespace plumb
