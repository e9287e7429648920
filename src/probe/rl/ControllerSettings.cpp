/*
 * Reads the controller's settings from an archive and, where that does not name the board, asks
 * the system parameters.
 */
#include "probe/rl/ControllerSettings.h"

#include <charconv>

#include "foundation/Fields.h"
#include "foundation/Raise.h"
#include "platform/Files.h"

namespace {

constexpr TraceNames names[] = {{12611, "ZControllerSettings"}};
constexpr std::int64_t firstSerial = 12000;

// True on success, unlike ReadFile. The text is trimmed because from_chars does not skip leading
// blanks; it stops at the first character that is no digit.
bool ReadNumber(const std::string& path, auto& number) {
  std::string text;
  if (platform::ReadFile(path, text)) return false;
  const std::string_view digits = Trimmed(text);
  return std::from_chars(digits.data(), digits.data() + digits.size(), number).ec == std::errc();
}

}  // namespace

extern const Catalogue controllerSettingsCatalogue{controllerSettingsError, names};

int ZControllerSettings::ReadObject(ZArchive& archive) {
  const bool asksBoard =
      archive.ReadObject(serialName, controllerSerial) || archive.ReadObject(connectorsName, analogConnectors);
  // The members are read before the board is asked, so the board's values replace those of the
  // file.
  const int failed = SettingsRecord::ReadObject(archive);
  const int unknown = asksBoard ? ReadSystemParameters() : 0;
  return unknown ? unknown : failed;
}

int ZControllerSettings::ReadSystemParameters() {
  std::int32_t number = 0;
  if (!ReadNumber(m_root + "/proc/men/sysparam/u00", number) ||
      !ReadNumber(m_root + "/proc/men/sysparam/u01", analogConnectors))
    return Raise(controllerSettingsError.noSystemParameters, this);
  // A parameter of 34 gives "RL-12034".
  controllerSerial = "RL-" + std::to_string(firstSerial + number);
  return 0;
}
