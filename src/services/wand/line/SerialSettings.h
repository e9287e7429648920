#pragma once

#include "archive/Settings.h"
#include "platform/SerialPort.h"
#include "services/wand/line/SerialSettingsErrors.h"

inline constexpr char probeSerialSettingsFile[] = "C:\\ZCamera\\settings\\WPXcomSettings.xml";
inline constexpr char probeSerialSettingsObject[] = "ProbeCOMPort";

// The serial port of the probe, and the settings of its line.
class ZProbeSerialSettings : public Settings<ZProbeSerialSettings, 907, "ZProbeSerialSettings"> {
 public:
  std::int32_t comPort = 1;
  std::int32_t baudRate = 19200, dataBits = 8, stopBits = 0, parity = 0;  // as in platform::SerialLine

  // Reads the settings file. Settings that it lacks are added to it. A damaged file stays as it is, and the defaults
  // hold.
  void Load();
  int WriteObject(ZArchive& archive) override;

  static constexpr SettingsErrors errors{serialSettingsError.reading, serialSettingsError.writing, TryAllMembers};
  static void Members(auto& io) {
    io("ComPort", &Self::comPort);
    io("BaudRate", &Self::baudRate);
    io("DataBits", &Self::dataBits);
    io("StopBits", &Self::stopBits);
    io("Parity", &Self::parity);
  }
};

// The settings of the line as a timing board numbers them. They have no effect on a serial port.
class ZProbeProcessSettings : public Settings<ZProbeProcessSettings, 422, "ZProbeProcessSettings"> {
 public:
  std::uint8_t baudRate = 10, wordLength = 0, stopBits = 0, parity = 0;

  static constexpr SettingsErrors errors{serialSettingsError.readingProcess, serialSettingsError.writingProcess,
                                         TryAllMembers};
  static void Members(auto& io) {
    io("BaudRate", &Self::baudRate);
    io("WordLength", &Self::wordLength);
    io("StopBits", &Self::stopBits);
    io("Parity", &Self::parity);
  }
};

// Port n is what the link settings/COMn points to, and without one the n-th port of the computer itself.
std::string FindComPort(std::int32_t number);
bool OpenComPort(const ZProbeSerialSettings& settings, platform::SerialPort& port);
bool WriteComPort(platform::SerialPort& port, std::span<const std::uint8_t> request);  // old answers are dropped first
