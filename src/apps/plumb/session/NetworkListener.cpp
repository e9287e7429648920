/*
 * Writes the server's events and state changes to the message log, and keeps the device tree up to
 * date. Descriptions and hardware events go to the description reader, which holds the devices,
 * and only mark the tree as changed. PublishTree() later builds it once from the reader and tells
 * the frontend. OnConnected() has to come first, because it supplies the address that the tree is
 * built with.
 */
#include "apps/plumb/session/NetworkListener.h"

#include <utility>

#include "apps/plumb/session/TreeViewBuilder.h"
#include "core/HardwareEvent.h"
#include "foundation/Catalogue.h"
#include "foundation/ErrorHandler.h"
#include "foundation/ErrorMap.h"
#include "foundation/Logger.h"
#include "foundation/NanosecondTime.h"

namespace {

constexpr std::int32_t traceId = 610;
enum Trace { TakingDescription, TakingConfiguration };
constexpr TraceNames names[] = {
    {traceId,
     "ZPlumbNetworkListener",
     {{TakingDescription, "OnResultDocument()"}, {TakingConfiguration, "OnDeviceHardwareConfigurationChangeEvent()"}}}};

// Indexed by the value of TarnState, so the order and number of the names have to match it from
// Idle to Unknown.
constexpr const char* stateNames[] = {"Idle", "Initialised", "Ready", "Armed", "Measuring", "Error", "Unknown"};
constexpr int unbrokenLines = -1;

// True for types derived from Event as well, so where several tests follow one another, the more
// special type has to come first.
template <class Event>
bool Is(const ZCoreEvent& event) {
  return dynamic_cast<const Event*>(&event) != nullptr;
}

// The first type that matches gives the text. A fault of another kind gets an empty one, and its
// error text is still logged.
std::string FaultKind(const ZCoreFaultEvent& event, const plumb::Translate& translate) {
  if (Is<ZCoreIgnoredFaultEvent>(event)) return translate("Ignored fault event:");
  if (Is<ZCoreDeviceFaultEvent>(event)) return translate("Device fault event:");
  if (Is<ZCoreInterfaceFaultEvent>(event)) return translate("Interface fault event:");
  if (Is<ZCoreCoreFaultEvent>(event)) return translate("Core fault event:");
  if (Is<ZCoreComponentFaultEvent>(event)) return translate("Component fault event:");
  if (Is<ZCoreFatalFaultEvent>(event)) return translate("Fatal fault event:");
  return {};
}

// The text is put together from parts: an ignored device event gives "Error state event (ignored)
// - ", and the source's name is added by the caller.
std::string ErrorStateKind(const ZCoreErrorStateEvent& event, const plumb::Translate& translate) {
  if (Is<ZCoreCascadingInterfaceErrorStateEvent>(event)) return translate("Error state event - ");
  if (!Is<ZCoreDeviceErrorStateEvent>(event)) return {};
  std::string kind = translate("Error state event ");
  if (Is<ZCoreIgnoredDeviceErrorStateEvent>(event)) kind += translate("(ignored) - ");
  if (Is<ZCoreCascadingDeviceErrorStateEvent>(event)) kind += translate("- ");
  return kind;
}

// The code of an alarm is an error code, and its message is found in the same way.
std::string AlarmMessage(const ZCoreDeviceHardwareAlarmEvent& alarm) {
  const int code = alarm.GetAlarmCode();
  // The report is read from the shared error handler, so it has to be fetched straight after the
  // root error is set.
  GetErrorHandler().SetRootError(code, GetErrorMap().GetTextWithParameters(code, alarm.GetParameters()));
  return GetErrorHandler().GetErrorReport(unbrokenLines);
}

}  // namespace

extern const Catalogue plumbNetworkListenerCatalogue{{}, names};

namespace plumb {

ZPlumbNetworkListener::ZPlumbNetworkListener(PlumbTreeViewDataHolder& tree, const Frontend& frontend,
                                             std::function<void(bool)> onDescribed)
    : m_treeViewDataHolder(tree), m_frontend(frontend), m_onDescribed(std::move(onDescribed)) {
  LogConstruction(traceId, this);
}

ZPlumbNetworkListener::~ZPlumbNetworkListener() { LogDestruction(traceId, this); }

// Shows a tree with just the address until the first description has been taken in. No notice is
// posted here.
void ZPlumbNetworkListener::OnConnected(const std::string& serverAddress) {
  m_serverAddress = serverAddress;
  m_treeViewDataHolder.Replace(
      std::make_unique<PlumbTreeViewNetworkData>("Undefined", serverAddress, m_frontend.translate));
}

void ZPlumbNetworkListener::OnDisconnected() {
  m_lastServerState = TarnState::Unknown;
  m_descriptionReader.Reset();
  // Without this, a change noted before the loss would make the next PublishTree() put a tree back
  // in place of the empty one.
  m_isTreeToPublish = false;
  m_treeViewDataHolder.Replace(nullptr);
  m_frontend.post({Notice::TreeChanged});
}

void ZPlumbNetworkListener::OnStateChange(TarnState state) {
  const Translate& translate = m_frontend.translate;
  // Reads the member at each call, so the same lambda gives the old name before the assignment and
  // the new one after it.
  const auto lastName = [&] { return translate(stateNames[static_cast<int>(m_lastServerState)]); };
  const std::string from = lastName();
  // A value outside the range would index past the names. It is ignored, and the log then shows
  // the same state on both sides.
  if (state >= TarnState::Idle && state <= TarnState::Unknown) m_lastServerState = state;
  m_frontend.Log(translate("Tarn has gone from ") + from + translate(" to ") + lastName());
  // A device that had failed may work again.
  if (state != TarnState::Error && m_descriptionReader.LacksDevices()) m_onDescribed(false);
}

void ZPlumbNetworkListener::OnEventNotification(const ZCoreEvent& event) {
  const Translate& translate = m_frontend.translate;
  const std::string prefix = "[" + event.GetTimeText() + "] ";
  // An event that matches none of these branches is passed over without a line in the log.
  if (const auto* fault = dynamic_cast<const ZCoreFaultEvent*>(&event)) {
    m_frontend.Log(prefix + FaultKind(*fault, translate) + "\n" + fault->GetErrorText());
  } else if (const auto* errorState = dynamic_cast<const ZCoreErrorStateEvent*>(&event)) {
    m_frontend.Log(prefix + ErrorStateKind(*errorState, translate) + errorState->GetSourceName());
  } else if (Is<ZCorePerformanceEvent>(event)) {
    const std::string kind = Is<ZCoreActionOverloadEvent>(event) ? translate("Action overload") : "";
    m_frontend.Log(prefix + translate("Performance warning: ") + kind);
  } else if (const auto* hardware = dynamic_cast<const ZCoreDeviceHardwareEvent*>(&event)) {
    OnDeviceHardwareEvent(*hardware, prefix);
  }
}

// What the reader cannot read is in the error tree and in the logger; the devices stay as the reader left them.
void ZPlumbNetworkListener::OnDeviceHardwareEvent(const ZCoreDeviceHardwareEvent& event, const std::string& prefix) {
  if (const auto* change = dynamic_cast<const ZCoreDeviceHardwareConfigurationChangeEvent*>(&event)) {
    LogTrace(traceId, TakingConfiguration, this);
    ZDeviceChangeReport report;
    m_descriptionReader.HandleDeviceChangedEventNotification(change->GetConfiguration(), event.GetDeviceName(), report);
    // The tree is only marked here, so ten changes in one pass still lead to a single rebuild.
    m_isTreeToPublish = true;
    LogDeviceChanges(report, prefix);
  } else if (const auto* status = dynamic_cast<const ZCoreDeviceHardwareStatusChangeEvent*>(&event)) {
    m_descriptionReader.HandleStatusChangedEventNotification(status->GetStatus());
    m_isTreeToPublish = true;
  } else if (const auto* alarm = dynamic_cast<const ZCoreDeviceHardwareAlarmEvent*>(&event)) {
    m_frontend.Log(prefix + m_frontend.translate("Hardware alarm from ") + event.GetDeviceName() + "\n\t" +
                   AlarmMessage(*alarm));
  } else {
    m_frontend.Log(prefix);
  }
}

// A description that the reader rejects would be no better when it is asked for again.
void ZPlumbNetworkListener::OnResultDocument(int failed, const std::string& document) {
  LogTrace(traceId, TakingDescription, this);
  if (!failed) {
    ZDeviceChangeReport report;
    m_descriptionReader.HandleDescriptionDocument(document, report);
    m_isTreeToPublish = true;
    // A document brings no event time as the notifications do, so the local time stands in front
    // of its lines.
    LogDeviceChanges(report, FormatLocalTime("[%H:%M:%S]"));
  }
  m_onDescribed(!failed);
}

void ZPlumbNetworkListener::LogDeviceChanges(const ZDeviceChangeReport& report, const std::string& prefix) const {
  for (const std::string& line : report.GetLines(m_frontend.translate)) m_frontend.Log(prefix + line);
}

void ZPlumbNetworkListener::PublishTree() {
  // Reads and clears the mark in one step. A second call without news returns here and posts
  // nothing.
  if (!std::exchange(m_isTreeToPublish, false)) return;
  m_treeViewDataHolder.Replace(BuildTreeViewData(m_descriptionReader, m_serverAddress, m_frontend.translate));
  m_frontend.post({Notice::TreeChanged});
}

}  // namespace plumb
