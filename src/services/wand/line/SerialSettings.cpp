#include "services/wand/line/SerialSettings.h"

#include "archive/ArchiveXML.h"
#include "platform/InstallationRoot.h"

// Without a port this runs in every tick, while somebody may be saving another number.
void ZProbeSerialSettings::Load() {
  ZArchiveXML archive(probeSerialSettingsFile);
  if (!archive.Open(true) && !archive.ReadObject(probeSerialSettingsObject, *this)) return;
  if (archive.Open(false) || !archive.ReadObject(probeSerialSettingsObject, *this)) return;
  if (!archive.WriteObject(probeSerialSettingsObject, *this)) archive.Close();
}

int ZProbeSerialSettings::WriteObject(ZArchive& archive) {
  if (comPort == 0) comPort = 2;
  return SettingsRecord::WriteObject(archive);
}

bool OpenComPort(const ZProbeSerialSettings& settings, platform::SerialPort& port) {
  const std::string link = platform::GetInstallationRoot() + "/settings/COM" + std::to_string(settings.comPort);
  const std::string builtIn = "/dev/ttyS" + std::to_string(std::int64_t{settings.comPort} - 1);
  return port.Open(platform::IsLink(link) ? link : builtIn,
                   {settings.baudRate, settings.dataBits, settings.stopBits, settings.parity});
}

bool WriteComPort(platform::SerialPort& port, std::span<const std::uint8_t> request) {
  constexpr std::int64_t patience_ms = 100;
  port.DiscardInput();
  return port.Write(request, patience_ms) == request.size();
}
