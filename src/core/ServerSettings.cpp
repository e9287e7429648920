/*
 * Reads the server's settings file once and answers questions about it by name. A name may occur
 * on several lines, and its values are kept in file order.
 */
#include "core/ServerSettings.h"

#include "core/IgnoreFault.h"
#include "foundation/Catalogue.h"
#include "foundation/Fields.h"
#include "platform/Files.h"
#include "platform/InstallationRoot.h"

namespace {

constexpr struct {
  ErrorRow unreadable{
      109900, Root,
      "GetServerSettings() Error \n\t ${filepath} cannot be read: ${reason}. (SERVERSETTINGS_UNREADABLE)"};
} error;

}  // namespace

extern const Catalogue serverSettingsCatalogue{error};

const ServerSettings& GetServerSettings() {
  // Runs at the first call only, so later changes to the file take effect after a restart.
  static const ServerSettings settings = [] {
    const std::string path = platform::GetInstallationRoot() + "/settings/Server.cfg";
    std::string text;
    const std::error_code failure = platform::ReadFile(path, text);
    // A missing file is no fault and leaves the settings empty; other failures are reported, and
    // the server carries on.
    if (failure && failure != std::errc::no_such_file_or_directory)
      IgnoreFault(Raise(error.unreadable, nullptr, {{"filepath", path}, {"reason", failure.message()}}));
    return ParseServerSettings(text);
  }();
  return settings;
}

ServerSettings ParseServerSettings(std::string_view text) {
  ServerSettings settings;
  while (!text.empty()) {
    std::string_view value = TakeLine(text);
    // Skips blank lines and others without an equals sign.
    if (value.find('=') == std::string_view::npos) continue;
    const std::string name(Trimmed(TakeField(value, '=')));
    settings[name].emplace_back(Trimmed(value));
  }
  return settings;
}

std::string GetSetting(const ServerSettings& settings, const std::string& name, const std::string& otherwise) {
  const auto found = settings.find(name);
  // The last line wins: Port=1 followed by Port=2 gives 2. An empty value, as in Port=, is
  // returned as it is and not replaced by the default.
  return found == settings.end() || found->second.empty() ? otherwise : found->second.back();
}
