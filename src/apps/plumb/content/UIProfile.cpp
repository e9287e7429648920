/*
 * Reads and writes the profile file and converts between its flat numbers and window placements.
 * Both modes go through PlacementIn, which picks the five members of a mode, so reading and
 * setting cannot differ in their order. Loading and saving return 0 on success and otherwise the
 * result of pushing an error with the path.
 */
#include "apps/plumb/content/UIProfile.h"

#include <tuple>

#include "archive/ArchiveXML.h"
#include "foundation/Raise.h"
#include "foundation/files/FileHandler.h"

namespace {

constexpr const auto& error = plumb::profileError;
constexpr TraceNames names[] = {{plumb::ZPlumbUIProfile::classId, "ZPlumbUIProfile"}};

constexpr char objectName[] = "UIProfile";

// The tie holds references into the profile: a const profile gives a readable one, a mutable
// profile one that can be assigned to.
auto PlacementIn(auto& p, plumb::Mode mode) {
  return mode == plumb::Mode::Expert
             ? std::tie(p.expertPosX, p.expertPosY, p.expertSizeX, p.expertSizeY, p.expertIsMaximized)
             : std::tie(p.simplePosX, p.simplePosY, p.simpleSizeX, p.simpleSizeY, p.simpleIsMaximized);
}

}  // namespace

extern const Catalogue plumbProfileCatalogue{error, names};

namespace plumb {

gui::Placement ZPlumbUIProfile::GetPlacement(Mode mode) const {
  const auto [x, y, width, height, isMaximized] = PlacementIn(*this, mode);
  // Any number but 0 in the file counts as maximized.
  return {x, y, width, height, isMaximized != 0};
}

void ZPlumbUIProfile::SetPlacement(Mode mode, const gui::Placement& placement) {
  const auto [x, y, width, height, isMaximized] = placement;
  // Assigning to the tie writes through into the profile; the flag is stored as 0 or 1.
  PlacementIn(*this, mode) = std::tie(x, y, width, height, isMaximized);
}

void ZPlumbUIProfile::BringOnto(const gui::Placement& screen) {
  if (!IsLost(GetPlacement(Mode::Simple), screen) && !IsLost(GetPlacement(Mode::Expert), screen)) return;
  for (const Mode mode : {Mode::Simple, Mode::Expert}) SetPlacement(mode, PlaceAfresh(screen));
}

int LoadUIProfile(const std::string& path, ZPlumbUIProfile& profile) {
  const bool isNew = !ZFileHandler::FileExists(path);
  ZArchiveXML archive(path);
  // The steps run from left to right and stop at the first nonzero result. Close is called here
  // just for a new file, before the object is read.
  const bool failed = archive.Open(!isNew) || (isNew && archive.Close()) || archive.ReadObject(objectName, profile);
  return failed ? Push(error.loading, &profile, {{"filepath", path}}) : 0;
}

int SaveUIProfile(const std::string& path, ZPlumbUIProfile& profile) {
  ZArchiveXML archive(path);
  // Close belongs to the chain, so a failure there also counts as a failed save.
  const bool failed = archive.Open(false) || archive.WriteObject(objectName, profile) || archive.Close();
  return failed ? Push(error.saving, &profile, {{"filepath", path}}) : 0;
}

}  // namespace plumb
