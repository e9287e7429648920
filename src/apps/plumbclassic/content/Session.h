#pragma once

#include "apps/plumbclassic/content/Frontend.h"
#include "legacy/DriverSession.h"

namespace classic {

// PlumbClassic's dealings with the driver: the user's commands, what follows from them, and the settings file.
class Session : public legacy::DriverSession {
 public:
  Session(legacy::ZOstraNetworkData& network, const std::string& settingsFile, Frontend& frontend);

  // Each answers what has gone wrong, for the user; nothing when all is well.
  std::string LoadSettings();
  std::string SaveSettings(const ZOstraCycleSettings* edited);  // only timing and markers; null leaves the file alone

  // The buttons. Without settings, Init takes those that the driver has.
  void InitialiseByUser(const ZOstraCycleSettings* settings);
  void StartByUser();
  void StopByUser();
  void AcknowledgeByUser();

  // The service keys.
  void ShutDownDriver();
  void StartFileServerOfController();
  void StartFileServerOfCamera();

  // The camera has begun or ceased to measure, whoever told it to.
  void JoinMeasurement();
  void LeaveMeasurement();

  bool IsConfigured() const { return m_isConfigured; }  // the driver has the settings for the next measurement

 private:
  void OnConnected() override;
  void OnFailure() override { ShowDriverError(); }
  void OnInvalidCycle() override { Log("[Plumb] Tarn has sent an invalid cycle, which ends the stream"); }
  std::string ChooseDriver(const std::vector<std::string>& addresses) override;
  bool WantsCycles() const override { return m_network.GetState() == legacy::Measuring; }

  void InitialiseSystem(const ZOstraCycleSettings* settings, bool isByUser);
  void StartStreamByApp();
  void StopMeasuringByApp();
  void ShowDriverError();
  void Log(const char* text) const;
  std::string WarnOfSettingsFile(const char* problem) const;

  const std::string m_settingsFile;
  Frontend& m_frontend;
  ZOstraCycleSettings
      m_usersSettings;  // those of the file, or of the last Init; never those that a driver happened to have
  bool m_isConfigured = false;
};

}  // namespace classic
