/*
 * Carries out the user's commands and the program's own reactions through the driver proxy, mostly
 * inside Do. InitialiseSystem hands settings to the driver and sets m_isConfigured; stopping a
 * measurement clears it, so JoinMeasurement initialises again before a stream starts. The proxy
 * calls tested here answer nonzero on failure, whereupon ShowDriverError ignores the error, shows
 * a message, or puts the network in error. The network's state is shared with the observer, which
 * calls JoinMeasurement and LeaveMeasurement as the leading camera starts and stops.
 */
#include "apps/plumbclassic/content/Session.h"

#include "foundation/ErrorHandler.h"
#include "legacy/proxy/DriverProxyErrors.h"
#include "legacy/tree/Translate.h"

namespace classic {
namespace {

using namespace legacy;

constexpr DriverSession::SearchTimes searchTimes{10, 5000};
constexpr int harmlessReports[] = {35519, 35612};  // codes of the driver's own
constexpr char notLoaded[] = "[Plumb] WARNING : Could not load settings file: '";

}  // namespace

Session::Session(ZOstraNetworkData& network, const std::string& settingsFile, Frontend& frontend)
    : DriverSession(network, settingsFile, searchTimes), m_settingsFile(settingsFile), m_frontend(frontend) {}

std::string Session::LoadSettings() {
  if (m_proxy.LoadSettings("")) return WarnOfSettingsFile(notLoaded);
  // Set before the copy below, so that the user's settings carry the flag too; the other flags
  // stay as they were loaded.
  m_proxy.GetCycleSettings()->thingsToObserve |=
      static_cast<std::uint16_t>(Observed::Centroids);  // for the quality view
  m_usersSettings = *m_proxy.GetCycleSettings();
  return "";
}

std::string Session::SaveSettings(const ZOstraCycleSettings* edited) {
  // Loads the settings again before changing them, so that all but the four values below are
  // written back as they were.
  if (m_proxy.LoadSettings("")) return WarnOfSettingsFile(notLoaded);
  if (!edited) return "";
  ZOstraCycleSettings& stored = *m_proxy.GetCycleSettings();
  stored.cyclePeriod = edited->cyclePeriod;
  stored.exposurePeriod = edited->exposurePeriod;
  stored.exposureActiveInterval = edited->exposureActiveInterval;
  stored.pulsesToSendToStroberPort = edited->pulsesToSendToStroberPort;
  if (!m_proxy.SaveSettings("")) return "";
  return WarnOfSettingsFile("[Plumb] WARNING : Could not save settings file: '") +
         Translate("'. Setting file might be write protected");
}

void Session::InitialiseByUser(const ZOstraCycleSettings* settings) {
  // The lambda gets the address of this copy, so it does not depend on how long the caller's
  // settings live.
  if (settings) m_usersSettings = *settings;
  Do([this, wanted = settings ? &m_usersSettings : nullptr] {
    InitialiseSystem(wanted, true);
    if (!m_isConfigured) return;
    Log("[Plumb] User initialises system");
    if (m_proxy.Initialise()) ShowDriverError();
  });
}

void Session::StartByUser() {
  Do([this] {
    Log("[Plumb] User starts measurement");
    if (m_proxy.StartMeasuring()) ShowDriverError();
    // Tried even if the call above failed: a harmless report must not keep the stream from
    // starting, and after a serious one the network is in error, which StartStreamByApp checks.
    StartStreamByApp();
  });
}

void Session::StopByUser() {
  Do([this] {
    Log("[Plumb] User stops measurement");
    if (m_proxy.StopStream()) ShowDriverError();
    StopMeasuringByApp();
  });
}

void Session::AcknowledgeByUser() {
  Do([this] {
    Log("[Plumb] User acknowledges error");
    m_proxy.Resume();
    m_network.UpdateState();
    if (m_network.GetState() == Measuring) JoinMeasurement();  // the driver still measures, but sends no stream
  });
}

void Session::ShutDownDriver() {
  Do([this] {
    m_proxy.ShutDown(0);
    ResetConnection();
  });
}

void Session::StartFileServerOfController() {
  Do([this] {
    if (m_proxy.GetNumberOfControllers() > 0) m_proxy.FileTransferController(0, {FileTransferCommand::LaunchTool});
  });
}

void Session::StartFileServerOfCamera() {
  Do([this] {
    // The count is tested first, since controllers[0] is there only if a controller is.
    if (m_proxy.GetNumberOfControllers() == 0 || !m_proxy.GetSystemInfo().controllers[0].GetCamera()) return;
    m_proxy.FileTransferCamera(0, 0, {FileTransferCommand::LaunchTool});
  });
}

void Session::JoinMeasurement() {
  if (!IsConnected()) return;  // OnConnected follows, and starts the stream
  Do([this] { m_isConfigured ? StartStreamByApp() : InitialiseSystem(nullptr, false); });
}

void Session::LeaveMeasurement() {
  Do([this] { StopMeasuringByApp(); });
}

void Session::OnConnected() {
  Log("[Plumb] Connected to Tarn");
  m_frontend.SetControllerSettings(m_usersSettings);
  InitialiseSystem(&m_proxy.GetDeviceCycleSettings(), false);
  // What was just set up are the settings that the driver happened to have, so JoinMeasurement is
  // to initialise afresh.
  m_isConfigured = false;
  if (!m_proxy.GetLastError()) return;
  Log("[Plumb] Retrieved the previous error report.");
  ShowDriverError();
  m_network.UpdateState();
}

std::string Session::ChooseDriver(const std::vector<std::string>& addresses) {
  // Asks about one address after another and stops at the first yes: of three addresses with the
  // second accepted, the third is not offered.
  const auto chosen =
      std::ranges::find_if(addresses, [this](const auto& address) { return m_frontend.AskForDriver(address); });
  return chosen == addresses.end() ? "" : *chosen;
}

void Session::InitialiseSystem(const ZOstraCycleSettings* settings, bool isByUser) {
  // Cleared first, so that each early return leaves the system unconfigured.
  m_isConfigured = false;
  if (!settings && !TakePendingEvents()) return;
  ZOstraCycleSettings wanted = settings ? *settings : m_proxy.GetDeviceCycleSettings();
  if (wanted.GetDataExchangeModeCode() == ExchangeMode::StreamAll)
    wanted.dataExchangeMode.Set(ExchangeMode::StreamLatest);
  Log(wanted.IsBufferedDataExchange() ? "[Plumb] System running in buffered mode"
                                      : "[Plumb] System running in streaming mode");

  if (m_proxy.InitialiseDriver(&wanted, nullptr)) {
    // While devices are still being looked for, or without markers, a failure is reported only if
    // the user asked for the initialisation.
    const bool isUnready =
        m_network.GetState() == LookingForDevices || GetErrorHandler().GetRootError() == proxyError.noMarkers;
    if (isByUser || !isUnready) ShowDriverError();
    return;
  }
  m_isConfigured = true;
  if (m_network.GetState() == Measuring && !m_proxy.IsStreaming()) StartStreamByApp();
}

void Session::StartStreamByApp() {
  if (m_network.GetState() != InError && m_proxy.StartStream()) ShowDriverError();
}

void Session::StopMeasuringByApp() {
  m_isConfigured = false;
  if (m_proxy.StopMeasuring()) ShowDriverError();
}

void Session::ShowDriverError() {
  const ZErrorHandler& errors = GetErrorHandler();
  if (std::ranges::count(harmlessReports, errors.GetRootError()) > 0) return;
  if (errors.GetRootError() == proxyError.noMarkers) {
    return m_frontend.ShowError(Translate("No markers present in the current settings.\nUpdate the settings view."));
  }
  // The observer logs the error report when the network reports this state.
  m_network.SetState(InError);
}

void Session::Log(const char* text) const { m_frontend.AppendLog(Translate(text)); }

std::string Session::WarnOfSettingsFile(const char* problem) const { return Translate(problem) + m_settingsFile; }

}  // namespace classic
