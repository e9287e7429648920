/*
 * Holds the settings of an RL controller with their defaults, and ties each to its name in the
 * settings file. The base class reads and writes through Members; ReadObject adds the fallback to
 * the board. RLBoard keeps one of these for the I/O drivers and judges by GetTotalChannels whether
 * the board can be used.
 */
#pragma once

#include <string>

#include "archive/Settings.h"
#include "foundation/Catalogue.h"

// Defined ahead of the class because its errors member takes two of these rows as constants.
inline constexpr struct ControllerSettingsErrors {
  ErrorRow reading{1261100, Cascade,
                   "ZRLControllerSettings::ReadObject() Error. \n\t (ZRLCONTROLLERSETTINGS_READOBJECT)"};
  ErrorRow writing{1261101, Cascade,
                   "ZRLControllerSettings::WriteObject() Error. \n\t (ZRLCONTROLLERSETTINGS_WRITEOBJECT)"};
  ErrorRow noSystemParameters{1261102, Root,
                              "ZRLControllerSettings::ReadObject() Error. \n\t Unable to read the hardware specific "
                              "info. \n\t (ZCONTROLLERSETTINGS_READOBJECT_GETHARDWARESPECIFICINFO)"};
} controllerSettingsError;

// What an RL controller has, and how it sounds its alarms. Frequencies are in Hz.
class ZControllerSettings : public Settings<ZControllerSettings, 12611, "ZControllerSettings"> {
 public:
  // An empty root leaves the paths absolute, as on the controller itself; another root puts a
  // directory in front of them.
  explicit ZControllerSettings(std::string root = {}) : m_root(std::move(root)) {}  // of the board's files

  // These initial values matter: the I/O driver dismisses a failed reading and goes on with what
  // stands here.
  std::string controllerSerial = "RL-12000", hardwareSerial = "RL Mirel-a";
  // The number of connectors sets how many entries ZRLIODriver allocates, and the channels per
  // connector how many offsets it demands for each connector in use.
  std::uint32_t analogConnectors = 5, channelsPerConnector = 6, extraAnalogChannels = 1;
  std::string frontPanelNode = "/dev/i2c-1";

  double startupFrequency = 1.0, startupDutyCycle = 0.5;
  std::int32_t startupCycles = 3;
  double noExternalPowerFrequency = 0.2, noExternalPowerDutyCycle = 0.4;
  double cameraDisconnectedFrequency = 1.0, cameraDisconnectedDutyCycle = 0.5;
  double diskErrorFrequency = 2.0, diskErrorDutyCycle = 0.5;
  double diskWarningFrequency = 2.0, diskWarningDutyCycle = 0.5;
  double probeInvisibleFrequency = 2.0, probeInvisibleDutyCycle = 0.1;
  std::uint32_t startupPriority = 5, noExternalPowerPriority = 1, cameraDisconnectedPriority = 4;
  std::uint32_t diskErrorPriority = 3, diskWarningPriority = 2, probeInvisiblePriority = 1;

  std::uint64_t GetTotalChannels() const {
    // Widened before multiplying, or 65536 connectors of 65536 channels would wrap to 0 in 32 bits
    // and pass the check in RLBoard::IsOk. The 64-bit result cannot overflow. The defaults give 5
    // * 6 + 1 = 31.
    return std::uint64_t{analogConnectors} * channelsPerConnector + extraAnalogChannels;
  }

  // When the file lacks the serial or the number of connectors, both come from the board.
  int ReadObject(ZArchive& archive) override;

  static constexpr SettingsErrors errors{controllerSettingsError.reading, controllerSettingsError.writing,
                                         TryAllMembers};
  // The strings are the names in the file: changing one makes existing files lose that setting,
  // while a field can be renamed freely.
  static void Members(auto& io) {
    // Optional, like the number of connectors, because ReadObject can get both from the board.
    io(serialName, &Self::controllerSerial, optionalMember);
    io("HardwareSerial", &Self::hardwareSerial);
    io(connectorsName, &Self::analogConnectors, optionalMember);
    io("NumberOfChannelsPerAnalogConnector", &Self::channelsPerConnector);
    io("NumberOfExtraAnalogChannels", &Self::extraAnalogChannels);
    io("FrontPanelI2CDeviceNodePath", &Self::frontPanelNode);
    io("StartupSequence_Frequency", &Self::startupFrequency);
    io("StartupSequence_DutyCycle", &Self::startupDutyCycle);
    io("StartupSequence_NumberOfCycles", &Self::startupCycles);
    io("NoExternalPowerSequence_Frequency", &Self::noExternalPowerFrequency);
    io("NoExternalPowerSequence_DutyCycle", &Self::noExternalPowerDutyCycle);
    io("CameraDisconnectedSequence_Frequency", &Self::cameraDisconnectedFrequency);
    io("CameraDisconnectedSequence_DutyCycle", &Self::cameraDisconnectedDutyCycle);
    io("DiskErrorSequence_Frequency", &Self::diskErrorFrequency);
    io("DiskErrorSequence_DutyCycle", &Self::diskErrorDutyCycle);
    io("DiskWarningSequence_Frequency", &Self::diskWarningFrequency);
    io("DiskWarningSequence_DutyCycle", &Self::diskWarningDutyCycle);
    io("ProbeInvisibleSequence_Frequency", &Self::probeInvisibleFrequency);
    io("ProbeInvisibleSequence_DutyCycle", &Self::probeInvisibleDutyCycle);
    io("StartupPriority", &Self::startupPriority);
    io("NoExternalPowerPriority", &Self::noExternalPowerPriority);
    io("CameraDisconnectedPriority", &Self::cameraDisconnectedPriority);
    io("DiskErrorPriority", &Self::diskErrorPriority);
    io("DiskWarningPriority", &Self::diskWarningPriority);
    io("ProbeInvisiblePriority", &Self::probeInvisiblePriority);
  }

 private:
  // Shared by Members and ReadObject, so that the search for a member and its reading use the same
  // name.
  static constexpr char serialName[] = "ControllerSerial", connectorsName[] = "NumberOfAnalogConnectors";
  int ReadSystemParameters();

  std::string m_root;
};
