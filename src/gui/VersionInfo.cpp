#include "gui/VersionInfo.h"

#include <string_view>

namespace {

constexpr std::string_view version = PROJECT_VERSION;  // four numbers

std::string WithSpecialBuild(std::string_view numbers) {
  constexpr std::string_view specialBuild = SPECIAL_BUILD;
  return std::string(numbers).append(specialBuild.empty() ? "" : " ").append(specialBuild);
}

}  // namespace

std::string ZVersionInfo::GetFileVersion() { return std::string(version); }
std::string ZVersionInfo::GetFullVersionText() { return WithSpecialBuild(version); }
std::string ZVersionInfo::GetShortVersionText() {
  return WithSpecialBuild(version.substr(0, version.find('.', version.find('.') + 1)));
}
