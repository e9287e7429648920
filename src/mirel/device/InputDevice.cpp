/*
 * Joins the parts of the camera device and gives each piece of work the error code of the current
 * state. Poll drives everything: the driver reads the cameras and passes their sets to the
 * external synchronisation, OnResampledCycle puts what arrives into the channel layout, and
 * DeliverCycle later hands the oldest row to the receivers. Nodes pass through IsAcceptable and
 * AddNode, which let only awaited cameras in while the device is in use. Faults noticed outside a
 * call from the core are posted as events.
 */
#include "mirel/device/InputDevice.h"

#include <algorithm>

#include "core/EventNotifier.h"
#include "core/HardwareEvent.h"
#include "core/IgnoreFault.h"
#include "foundation/CommonErrors.h"
#include "mirel/cameras/Configuration.h"
#include "mirel/device/InputDeviceErrors.h"
#include "mirel/device/InputDeviceTrace.h"
#include "xml/Dump.h"

namespace {

using enum InputState;
namespace trace = mirel_device_trace;
constexpr const auto& error = mirelDeviceError;

constexpr TraceNames names[] = {{trace::id,
                                 "ZMirelInputDevice",
                                 {{trace::ClearSettings, "ClearSettings()"},
                                  {trace::CommonDescribe, "CommonDescribe()"},
                                  {trace::CommonHandleEvents, "CommonHandleEvents()"},
                                  {trace::CommonInitialise, "CommonInitialise()"},
                                  {trace::CommonHandleCycleData, "CommonHandleCycleData()"},
                                  {trace::CommonSample, "CommonSample()"},
                                  {trace::ReportStatus, "ReportStatus()"}}},
                                {2162, "ZMirelInputDeviceStateIdle"},
                                {2163, "ZMirelInputDeviceStateInitialised"},
                                {2164, "ZMirelInputDeviceStateReady"},
                                {2165, "ZMirelInputDeviceStateArmed"},
                                {2166, "ZMirelInputDeviceStateMeasuring"},
                                {2167, "ZMirelInputDeviceStateError"}};

// The same work fails with another code in each state.
struct StateCodes {
  // Zero marks work that has no code in that state. The error state needs no `noCycle`, because
  // DeliverCycle makes up an invalid cycle there.
  int polling, delivering = 0, noCycle = 0;
};
// The order must be that of InputState, since CodesOf uses the state as the index.
constexpr StateCodes stateCodes[] = {{error.idle.polling},
                                     {error.initialised.polling},
                                     {error.ready.polling, error.ready.delivering, error.ready.noCycle},
                                     {error.armed.polling, error.armed.delivering, error.armed.noCycle},
                                     {error.measuring.polling, error.measuring.delivering, error.measuring.noCycle},
                                     {error.failed.polling, error.failed.delivering}};
const StateCodes& CodesOf(InputState state) { return stateCodes[static_cast<int>(state)]; }

// The cast of a pointer gives null for a node that is no camera, and the result is then an empty
// string, not a failure.
std::string SerialNumberOf(const ZMirelNodeInfo& node) {
  const auto* camera = dynamic_cast<const ZMirelCameraNodeInfo*>(&node);
  return camera ? camera->cameraSerialNumber : "";
}

constexpr std::uint32_t applicationId = 100;  // of this program, to the sync server
// OnResampledCycle accepts cycles with this number in any run, besides those of the current one.
constexpr std::int32_t runOfFakeCycles = 0;

}  // namespace

extern const Catalogue mirelInputDeviceCatalogue{mirelDeviceError, names};

// Does not wait for the sync server, which most PCs do not have: Poll goes on looking for it.
ZMirelInputDevice::ZMirelInputDevice(std::shared_ptr<ZInputIODriverInterface> controller, ZSocketSet& socketSet)
    : m_controller(std::move(controller)),
      m_privilegedBypass(*this, static_cast<int>(CycleKind::Diagnostic), "Tarn output driver"),
      m_externalSync(*this, socketSet, m_controller.get()),
      m_driver(
          *this, [this] { OnHardwareConfigurationChange(); }, m_controller.get(), socketSet, m_externalSync),
      m_discovery({}, std::make_unique<ZMirelConfiguration>(socketSet), {.connect_ms = 3503, .test_ms = 3503},
                  [this] { PostEvent<ZCoreComponentFaultEvent>(GetIdentity()); }),
      m_acceptor(*this),
      m_syncClient({applicationId, GetIdentity(), static_cast<std::uint16_t>(reinterpret_cast<std::uintptr_t>(this))},
                   *this, 0) {
  // The connections are started only here, when all members exist that their callbacks may use.
  LogConstruction(trace::id, this);
  ZLogger::RegisterObjectName(&m_discovery, "State machine for OstraMirel configuration connection");
  m_discovery.Start();
  m_acceptor.Start();
  m_syncClient.Start();
}

ZMirelInputDevice::~ZMirelInputDevice() {
  // The name is registered by address, so it is removed while the member still exists.
  ZLogger::UnregisterObjectName(&m_discovery);
  LogDestruction(trace::id, this);
}

int ZMirelInputDevice::GetDescription(std::string& description) {
  LogTrace(trace::id, trace::CommonDescribe, this);
  const std::string cameras = m_driver.GetHardwareConfiguration();
  description = cameras.empty() ? "<Configuration/>" : "<Configuration>\n" + cameras + "</Configuration>";
  return 0;
}

// The driver calls this whenever a camera has come or gone. The event carries the whole
// configuration, not just the change.
void ZMirelInputDevice::OnHardwareConfigurationChange() {
  std::string description;
  GetDescription(description);
  PostEvent<ZCoreDeviceHardwareConfigurationChangeEvent>(GetIdentity(), description);
}

// While the device is not in use every camera may come; after that only those it waits for, so
// that one that was lost can return.
bool ZMirelInputDevice::Takes(const std::string& camera) const {
  return !IsInUse() || std::ranges::count(m_awaitedCameras, camera) > 0;
}

int ZMirelInputDevice::IsAcceptable(MirelNodeType type, const std::string& version, const ZMirelNodeInfo& node) {
  const std::string camera = SerialNumberOf(node);
  if (Takes(camera)) return m_driver.IsAcceptable(type, version, node);
  ForgetOldRefusals();
  // Also overwrites the entry of a camera that was refused before.
  m_refusedCameras[camera] = {};
  return Raise(error.notIdle, this);
}

// Checked again: a client may have initialised the device after the camera was admitted, before its second connection.
int ZMirelInputDevice::AddNode(const ZMirelNodeInfo& node, Connection command, Connection data) {
  const std::string camera = SerialNumberOf(node);
  if (!Takes(camera)) return Raise(error.notIdle, this);
  // Happens before the driver decides, so a camera that it then rejects is no longer listed as
  // refused.
  m_refusedCameras.erase(camera);
  return m_driver.AddNode(node, std::move(command), std::move(data));
}

// Parameters that cannot be used are no failure: the last usable ones stay in force. The external
// synchronisation is given the address of m_clock, so it must not outlive the member.
int ZMirelInputDevice::OnConversionParameters(const ZClockConversionParameters& parameters) {
  if (!parameters.IsUsable()) return 0;
  m_clock = parameters;
  m_externalSync.SetClockSyncer(&m_clock);
  return 0;
}

// Uses the state that the caller passes, so the code fits the state in which the pass began even
// if an event has changed it meanwhile.
int ZMirelInputDevice::Poll(InputState state) {
  const int failed = CommonHandleEvents();
  return failed ? FallBack(state, failed, CodesOf(state).polling) : 0;
}

int ZMirelInputDevice::CommonHandleEvents() {
  m_driver.BeginPass();
  // The order matters, and the first failure skips the rest. New cycles are read first; if the
  // external synchronisation is then still nearly full, silent cameras are left out, so that the
  // waiting cycles of the others can move on before it handles its events.
  if (m_driver.HandleEvents() || (m_externalSync.IsNearlyFull() && m_driver.LeaveOutSilentCameras()) ||
      m_externalSync.HandleEvents()) {
    return Push(error.polling, this);
  }
  // Checked after both have had the chance to store rows. Only lost real-time rows count;
  // diagnostic ones are dropped without a failure.
  if (IsInUse() && m_layout.HasOverflowed()) return Raise(error.overflow, this);
  // A failed attempt to connect must not stop cameras that are already measuring.
  if (const int failed = m_acceptor.Go()) IgnoreFault(failed, this);
  return m_discovery.Go() || PollSyncClient() ? Push(error.polling, this) : 0;
}

// The core may be measuring with other devices: it must not fail for want of a server that nobody needs yet.
int ZMirelInputDevice::PollSyncClient() {
  // Asked before HandleEvents, which may itself end the synchronised state. Asked afterwards, the
  // loss of a server in use would look like one that nobody needs.
  const bool isNeeded = GetState() != Idle && m_syncClient.GetState() == ZMirelSyncClient::State::Synced;
  const int failed = m_syncClient.HandleEvents();
  if (!failed || isNeeded) return failed;
  IgnoreFault(failed, this);
  return 0;
}

// Does nothing if the device has already left `from`. A failed change does not return its code but
// leads to the error state.
int ZMirelInputDevice::FollowSwitch(InputState from, InputState to) {
  return GetState() == from && Change(to) ? OnTriggerError() : 0;
}

// Reports success in every case, since the fault reaches the core as an event. The check at the
// top keeps a second trigger error from posting another one.
int ZMirelInputDevice::OnTriggerError() {
  if (GetState() == Error) return 0;
  PostEvent<ZCoreDeviceFaultEvent>();
  if (const int failed = Change(Error)) Dismiss(failed, this);
  return 0;
}

int ZMirelInputDevice::OnResampledCycle(CycleKind kind, CycleSet cycles) {
  LogTrace(trace::id, trace::CommonHandleCycleData, this, static_cast<std::int32_t>(kind));
  // Store takes the time from the first cycle and looks up a position for each one, so an empty
  // set or a wrong count must not get there.
  if (cycles.empty() || cycles.size() != m_layout.GetCameraCount()) return Raise(error.wrongCameraCount, this);
  const std::int32_t run = cycles.front().id;
  // The first cycle's run stands for the whole set. Sets of another run, or outside a measurement,
  // are dropped without a failure, as late ones may still arrive after a stop.
  if (GetState() == Measuring && (run == m_measurementRun || run == runOfFakeCycles)) m_layout.Store(kind, cycles);
  return 0;
}

// There is nothing to fetch: the cameras send their cycles by themselves, and Poll takes them in.
int ZMirelInputDevice::TakeSample() {
  LogTrace(trace::id, trace::CommonSample, this);
  return GetState() == Measuring ? 0 : Raise(commonError.notImplemented, this);
}

int ZMirelInputDevice::DeliverCycle(int path, std::int32_t timestamp) {
  const StateCodes& codes = CodesOf(GetState());
  ChannelPath& channels = m_layout.GetPath(path);
  // After a fault the receivers still get a cycle with the requested timestamp, but its values are
  // invalid, and whatever was waiting is discarded.
  if (GetState() == Error) {
    if (path == MirelChannelLayout::unservedPath) return Raise(commonError.notImplemented, this);
    return channels.DeliverInvalid(timestamp) ? Push(codes.delivering, this) : 0;
  }
  if (!HasCycle(path)) return Raise(codes.noCycle, this);
  return channels.Deliver(timestamp) ? Push(codes.delivering, this) : 0;
}

int ZMirelInputDevice::CreateInputChannel(int path, int channelNumber, ZInputChannel*& channel) {
  if (path == MirelChannelLayout::unservedPath) return Raise(commonError.notImplemented, this);
  // Must come before IsHandedOut, which uses the number as an index without checking it. `channel`
  // is written only on success.
  if (!m_layout.GetQueue(path, channelNumber)) return Raise(error.initialised.noSuchChannel, this);
  ChannelPath& channels = m_layout.GetPath(path);
  if (channels.IsHandedOut(channelNumber)) return Raise(error.initialised.duplicateChannel, this);
  channel = channels.HandOut(*this, path, channelNumber);
  return 0;
}

// Looks at the oldest waiting value without removing it. Deliver notifies the receivers before it
// removes that value, so they can read it from here. Null means no such channel or nothing
// waiting.
const ZValue* ZMirelInputDevice::GetChannelValue(int path, int channelNumber) const {
  ZValueBufferFifo* queue = m_layout.GetQueue(path, channelNumber);
  return queue ? queue->Front() : nullptr;
}

int ZMirelInputDevice::GetValueDataType(int path, int channelNumber, ZValueType& type) const {
  const ZValueBufferFifo* queue = m_layout.GetQueue(path, channelNumber);
  // Written before any failure is raised, so the caller finds a defined value even then.
  type = queue ? queue->GetType() : ZValueType{};
  if (path == MirelChannelLayout::unservedPath) return Raise(commonError.notImplemented, this);
  return queue ? 0 : Raise(error.noSuchChannel, this);
}

int ZMirelInputDevice::Dump(xml::Cursor element) const {
  xml::Cursor inside = BeginDump(element, "ZMirelInputDevice", this);
  inside.Add("ZInputDevice");
  ZInputDevice::Dump(inside);
  inside.Add("m_initialisationXML");
  inside.SetCData(m_initialisationXML);
  inside.Add("m_outgoingBuffer");
  inside.Add("m_maximumValueBufferSize", m_layout.GetPath(0).GetCapacity());
  std::string waiting;
  // Counts of 3, 0 and 12 give "3, 0, 12, ", with the separator after the last one too.
  for (int path = 0; path < paths; ++path) waiting += xml::Decimal(m_layout.GetPath(path).GetWaitingCycles()) + ", ";
  inside.Add("m_availableCyclesForPath", waiting);
  inside.Add("m_inputChannelList");
  inside.Add("m_privilegedBypass");
  m_privilegedBypass.Dump(inside);
  // Reaches beyond the document: every connected camera is told to write its own log, and a
  // failure to do so does not fail the dump.
  m_driver.DumpLog();
  return 0;
}
