#include "core/ServerSettings.h"

#include "foundation/Fields.h"
#include "platform/Files.h"
#include "platform/InstallationRoot.h"

const ServerSettings& GetServerSettings() {
  static const ServerSettings settings = [] {
    std::string text;
    platform::ReadFile(platform::GetInstallationRoot() + "/settings/Server.cfg", text);
    return ParseServerSettings(text);
  }();
  return settings;
}

ServerSettings ParseServerSettings(std::string_view text) {
  ServerSettings settings;
  while (!text.empty()) {
    std::string_view value = TakeLine(text);
    if (value.find('=') == std::string_view::npos) continue;
    const std::string name(Trimmed(TakeField(value, '=')));
    settings[name].emplace_back(Trimmed(value));
  }
  return settings;
}

std::string GetSetting(const ServerSettings& settings, const std::string& name, const std::string& otherwise) {
  const auto found = settings.find(name);
  return found == settings.end() || found->second.empty() ? otherwise : found->second.back();
}
