#pragma once

#include <array>
#include <iosfwd>
#include <memory>

#include "ostra/wire/settings/ControllerInterfaceSettings.h"
#include "ostra/wire/settings/DataExchangeMode.h"
#include "ostra/wire/settings/ThingsToObserve.h"

// How a controller runs one cycle. What most of the values mean is the controller's business. Times are microseconds.
class ZOstraCycleSettings : public Registered<ZOstraCycleSettings, 83, "ZOstraCycleSettings", ZMessage> {
 public:
  enum MeasureModeBit : std::uint8_t { StroberTiming = 1, TimeStamps = 4, SynchronisationExposure = 64 };

  std::uint16_t thingsToObserve = static_cast<std::uint16_t>(Observed::Positions);
  std::uint32_t exposurePeriod = 1100, exposureActiveInterval = 800;
  std::uint32_t markerActivationDelay = 0;  // never in archives
  std::uint32_t cyclePeriod = 66666;
  std::uint8_t measureMode = TimeStamps;
  std::uint16_t timeInterpolationMode = 1;
  std::int32_t timeInterpolationOffset = 0;
  std::uint16_t targetPeakIntensity = 2000;
  std::uint8_t voltage = 150;
  std::array<std::uint16_t, 5> pulsesToSendToStroberPort{};
  std::uint16_t useTimeStamp = 0;
  std::uint16_t getAllCyclesAtNextCall = 1;  // follows from the mode whenever an archive is read
  ZDataExchangeMode dataExchangeMode;
  std::unique_ptr<ZControllerInterfaceSettings> controllerInterfaceSettings;  // an archive must hold some

  ZOstraCycleSettings() = default;
  // NOLINTNEXTLINE(bugprone-copy-constructor-init): a copy has the settings, not the message's number or observers
  ZOstraCycleSettings(const ZOstraCycleSettings& other) : Registered() { *this = other; }
  ZOstraCycleSettings& operator=(const ZOstraCycleSettings& other);  // of several modes, the first one is copied
  void CopyFrom(const ZAnyObject* other) override;

  bool Observes(Observed thing) const { return thingsToObserve & static_cast<std::uint16_t>(thing); }
  int GetTotalStroberPulses() const;  // the number of markers, and of exposures in a cycle
  bool IsTimeStampMode() const { return measureMode & TimeStamps; }
  ExchangeMode GetDataExchangeModeCode() const { return dataExchangeMode.GetCode(); }
  bool IsBufferedDataExchange() const { return GetDataExchangeModeCode() >= ExchangeMode::BufferedLinear; }

  bool IsEqual(const ZOstraCycleSettings& other) const;
  int IsCompatible(const ZOstraCycleSettings& other) const;  // 0: two controllers may run together with these settings
  void Print(std::ostream& text) const;

  int ReadObject(ZArchive& archive) override;
  int WriteObject(ZArchive& archive) override;
  static constexpr SettingsErrors errors{};
  static void Members(auto& io);  // those of plain types

  std::size_t GetEncodedSize() const override;
  int Encode(ByteWriter& body) const override;
  int Decode(ByteReader& body) override;
};
