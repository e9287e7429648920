#include "ostra/device/OstraInputDevice.h"

#include <sstream>

#include "core/EventNotifier.h"
#include "core/HardwareEvent.h"
#include "foundation/CommonErrors.h"
#include "ostra/device/DeviceTrace.h"
#include "ostra/device/InputDeviceErrors.h"
#include "ostra/network/DriverNetwork.h"

namespace {

constexpr const auto& error = ostraDeviceError;
namespace trace = ostra_device_trace;

constexpr TraceNames names[] = {{trace::id,
                                 "ZOstraInputDevice",
                                 {{trace::ClearSettings, "ClearSettings()"},
                                  {trace::CommonDescribe, "CommonDescribe()"},
                                  {trace::CommonHandleEvents, "CommonHandleEvents()"},
                                  {trace::CommonInitialise, "CommonInitialise()"},
                                  {trace::CommonHandleCycleData, "CommonHandleCycleData()"},
                                  {trace::Timestamp, "CommonHandleCycleData() - timestamp"},
                                  {trace::CommonSample, "CommonSample()"},
                                  {trace::ReportStatus, "ReportStatus()"}}}};

constexpr std::int64_t connecting_ms = 600, attaching_ms = 3000, look_ms = 10;
constexpr NetworkPeriods networkPeriods{.connect_ms = 1997, .test_ms = 2999};

void OnConfigurationConnectionError() { PostEvent<ZCoreComponentFaultEvent>("Z-Network Plug&Play connection"); }

std::string Printed(const auto& records) {
  std::ostringstream text;
  for (const auto& record : records) record.Print(text);
  return text.str();
}

void DumpSettings(xml::Cursor& inside, const OstraDeviceSettings& settings) {
  std::string markers, compensators;
  for (const OstraDeviceSettings::Camera& camera : settings.cameras) {
    markers += std::to_string(settings.GetLayout().markersPerCamera) + ", ";
    compensators += AddressText(camera.compensator) + ", ";
  }
  inside.Add("m_cycleSettings", Printed(settings.cycleSettings));
  inside.Add("m_cameraSettings", Printed(settings.cameraSettings));
  inside.Add("m_enableInitialisationCaching", settings.enableInitialisationCaching ? "true" : "false");
  inside.Add("m_numberOfControllers", settings.cameras.size());
  inside.Add("m_numberOfChannelsOfController", markers);
  inside.Add("m_compensatorForController", compensators);
}

}  // namespace

extern const Catalogue ostraInputDeviceCatalogue{ostraDeviceError, names};

ZOstraInputDevice::ZOstraInputDevice(const DeviceContext& context, NetworkClients furtherClients)
    : m_options(context.settings),
      m_furtherClients(std::move(furtherClients)),
      m_driver(context.socketSet),
      m_networkStateMachine(m_options.networkName, MakeNetwork(), networkPeriods, OnConfigurationConnectionError) {
  LogConstruction(trace::id, this);
  ZLogger::RegisterObjectName(&m_driver, "Ostra driver");
  m_driver.Attach(this);
  m_networkStateMachine.Start();
  PreloadCalibrations(m_options.calibrationPath, context.calibrationLibrary);
}

std::unique_ptr<ZNetworkConnection> ZOstraInputDevice::MakeNetwork() {
  auto network = std::make_unique<ZOstraDriverNetwork>(m_options.simulation);
  network->AddNetworkClient(m_driver);
  for (const auto& client : m_furtherClients) network->AddNetworkClient(*client);
  ZLogger::RegisterObjectName(network.get(), "Driver for Z-Network configuration connection");
  ZLogger::RegisterObjectName(&m_networkStateMachine,
                              "State machine for Z-Network configuration connection " + AddressText(network.get()));
  return network;
}

ZOstraInputDevice::~ZOstraInputDevice() {
  m_driver.Detach(this);
  if (const int failed = m_driver.StopMeasuring()) Dismiss(failed, this);
  ClearSettings();
  ZLogger::UnregisterObjectName(&m_networkStateMachine);
  ZLogger::UnregisterObjectName(&m_driver);
  LogDestruction(trace::id, this);
}

int ZOstraInputDevice::CommonInitialise() {
  LogTrace(trace::id, trace::CommonInitialise, this);
  OstraDeviceSettings settings;
  if (const int failed = ReadSettings(settings)) {
    if (m_converter) m_converter->GetSettings().RestoreCompensators();
    return failed;
  }
  ClearSettings();
  for (const OstraDeviceSettings::Camera& camera : settings.cameras) {
    if (camera.name) m_reports.SetCameraName(camera.serialNumber, *camera.name);
  }
  m_converter = std::make_unique<OstraCycleConverter>(std::move(settings), GetIdentity());
  m_privilegedBypass.Announce(m_converter->GetChannels().GetPrivilegedMapping());
  return 0;
}

// A controller that was without power is back before its new connection is, and before its camera.
int ZOstraInputDevice::ReadSettings(OstraDeviceSettings& settings) {
  for (const ZStopwatch watch;; SleepMilliseconds(look_ms)) {
    const bool isOver = watch.GetElapsedMilliseconds() > (m_driver.IsAttaching() ? attaching_ms : connecting_ms);
    if (isOver || !m_driver.IsReconnecting()) {
      std::string text = m_initialisationXML;
      settings = {};
      const int failed = settings.Read(text, m_driver.GetSystemInfo(), m_options.calibrationPath,
                                       m_options.allowUncalibrated ? &m_trivialCompensator : nullptr);
      if (isOver || failed != error.otherHardware || !m_driver.IsConnecting()) {
        m_initialisationXML = std::move(text);
        return failed;
      }
    }
    if (m_networkStateMachine.Go() || m_driver.Go()) return Push(error.handlingEvents, this);
  }
}

void ZOstraInputDevice::ClearSettings() {
  LogTrace(trace::id, trace::ClearSettings, this);
  m_initialisationXML.clear();
  m_privilegedBypass.Disable();
  m_converter.reset();
  m_driverHasSettings = false;
}

std::string ZOstraInputDevice::CommonDescribe() {
  return m_reports.Describe(m_converter ? &m_converter->GetSettings() : nullptr);
}

int ZOstraInputDevice::CommonHandleEvents() {
  if (!m_driver.HasCycleData()) {
    m_backlogSince = {};
    m_takenSince = 0;
  }
  const bool failed = m_networkStateMachine.Go() || m_driver.Go(!IsHeldUp()) || HandleDriverTransition() ||
                      (HasBacklog() && CommonHandleCycleData());
  return failed ? Push(error.handlingEvents, this) : 0;
}

// Cycles that were complete before a Stop are still delivered after it.
bool ZOstraInputDevice::HasBacklog() const {
  return m_driverHasSettings && GetState() != InputState::Error && m_driver.HasCycleData() && !IsHeldUp();
}

// The core fetches a cycle when every device has one. While another device is late, this one's wait in the driver. When
// the oldest has waited for longer than that may take, the other device's cycles come more seldom for good.
bool ZOstraInputDevice::IsHeldUp() const {
  if (!m_converter || !m_converter->GetChannels().AreFull()) return false;
  if (GetState() != InputState::Measuring) return true;  // a Stop may have taken long, and no more come
  const std::int64_t age_ms = GetElapsedMilliseconds(m_backlogSince) - m_timeStampPacer.GetDuration_ms(m_takenSince);
  return age_ms <= Patience::room_ms;
}

// Converts only one set of cycles in each pass, so that the output devices can send it before the next one. A backlog
// thus waits in the driver, and does not fill their buffers.
int ZOstraInputDevice::CommonHandleCycleData() {
  LogTrace(trace::id, trace::CommonHandleCycleData, this);
  std::span<const OstraCycle> cycles;
  if (m_driver.GetCycleData(m_converter->GetChannels().GetLayout().cameras, cycles))
    return Push(error.converting, this);
  ++m_takenSince;
  return m_converter->Convert(cycles, m_timeStampPacer);
}

int ZOstraInputDevice::CountCycles(int path) const {
  return path == 0 && m_converter ? m_converter->GetChannels().CountCycles() : 0;
}

void ZOstraInputDevice::DropCycles(int path) {
  if (path == 0 && m_converter) m_converter->GetChannels().Clear();
}

const ZValue* ZOstraInputDevice::GetChannelValue(int path, int channelNumber) const {
  return path == 0 && m_converter ? m_converter->GetChannels().GetFront(channelNumber) : nullptr;
}

int ZOstraInputDevice::GetValueDataType(int path, int channelNumber, ZValueType& type) const {
  type = path == 0 && m_converter ? m_converter->GetChannels().GetType(channelNumber) : ZValueType{};
  if (path != 0) return Raise(commonError.notImplemented, this);
  return type == ZValueType{} ? Raise(error.noChannelType, this) : 0;
}

// What a new state of the driver means for the device is decided in the next pass, outside the driver's operations.
int ZOstraInputDevice::Update(ZAnyObject* sender) {
  LogEvent(EventType::Update, 0, trace::id, 0, this, sender);
  if (sender != &m_driver) return Raise(error.unknownSender, this);
  switch (m_driver.GetHint()) {
    case OstraHint::StateReported:
      PostEvent<ZCoreDeviceHardwareStatusChangeEvent>(GetIdentity(), m_reports.ReportStatus());
      break;
    case OstraHint::CameraConnected:
    case OstraHint::CameraDisconnected:
    case OstraHint::ControllerAdded:
    case OstraHint::ControllerRemoved:
      PostEvent<ZCoreDeviceHardwareConfigurationChangeEvent>(GetIdentity(), CommonDescribe());
      break;
    case OstraHint::IgnoredControllerError: PostEvent<ZCoreIgnoredFaultEvent>(); break;
    default: break;
  }
  return 0;
}

int ZOstraInputDevice::UpdateRemotely(const std::string& serialNumber, const std::string&) {
  const FileTransferOrder launch{FileTransferCommand::LaunchTool};
  const ZSystemInfoDriver hardware = m_driver.GetSystemInfo();
  for (int i = 0; const ZSystemInfoController& controller : hardware.GetControllers()) {
    const bool isCamera = controller.GetCamera() && controller.camera.serialNumber == serialNumber;
    if (controller.serialNumber == serialNumber)
      return m_driver.FileTransferController(i, launch) ? Push(error.noSuchDevice, this) : 0;
    if (isCamera) return m_driver.FileTransferCamera(i, 0, launch) ? Push(error.noSuchDevice, this) : 0;
    ++i;
  }
  return Raise(error.noSuchDevice, this, {{"deviceId", serialNumber}});
}

int ZOstraInputDevice::Dump(xml::Cursor element) const {
  xml::Cursor inside = BeginDump(element, "ZOstraInputDevice", this);
  inside.Add("ZInputDevice");
  ZInputDevice::Dump(inside);
  inside.Add("m_timeStampPacer");
  m_timeStampPacer.Dump(inside);
  inside.Add("m_networkStateMachine");
  m_networkStateMachine.Dump(inside);
  inside.Add("m_driver");
  BeginDump(inside, "ZOstraDriver", &m_driver).Add("systemInfo", Printed(std::array{m_driver.GetSystemInfo()}));
  inside.Add("m_initialisationXML", m_initialisationXML);
  inside.Add("m_privilegedBypass");
  m_privilegedBypass.Dump(inside);
  if (!m_converter) return 0;
  DumpSettings(inside, m_converter->GetSettings());
  m_converter->GetChannels().Dump(inside);
  return 0;
}
