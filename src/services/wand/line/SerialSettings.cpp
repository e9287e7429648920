#include "services/wand/line/SerialSettings.h"

#include <cstdio>
#include <utility>

#include "archive/ArchiveXML.h"
#include "platform/InstallationRoot.h"

// While no port can be opened this runs in every tick. So it writes the file only when settings are missing: a person
// may be saving another port number at the same moment.
void ZProbeSerialSettings::Load() {
  ZArchiveXML archive(probeSerialSettingsFile);
  if (!archive.Open(true) && !archive.ReadObject(probeSerialSettingsObject, *this)) return;
  const bool isOpen = !archive.Open(false);
  if (isOpen && !archive.ReadObject(probeSerialSettingsObject, *this)) return;
  if (isOpen && !archive.WriteObject(probeSerialSettingsObject, *this) && !archive.Close()) return;
  static bool isTold = false;
  if (std::exchange(isTold, true)) return;
  std::fprintf(stderr, "%s cannot be read or completed: defaults are used.\n",
               platform::LocalPath(probeSerialSettingsFile).c_str());
}

int ZProbeSerialSettings::WriteObject(ZArchive& archive) {
  if (comPort == 0) comPort = 2;
  return SettingsRecord::WriteObject(archive);
}

std::string FindComPort(std::int32_t number) {
  const std::string link = platform::GetInstallationRoot() + "/settings/COM" + std::to_string(number);
  return platform::IsLink(link) ? link : "/dev/ttyS" + std::to_string(std::int64_t{number} - 1);
}

bool OpenComPort(const ZProbeSerialSettings& settings, platform::SerialPort& port) {
  return port.Open(FindComPort(settings.comPort),
                   {settings.baudRate, settings.dataBits, settings.stopBits, settings.parity});
}

bool WriteComPort(platform::SerialPort& port, std::span<const std::uint8_t> request) {
  constexpr std::int64_t patience_ms = 100;
  port.DiscardInput();
  return port.Write(request, patience_ms) == request.size();
}
