/*
 * Runs several controllers, each with its camera, as one measuring device. A registration becomes
 * a connector in AddController; each call of Go moves the connectors on, and one that is connected
 * is turned into a proxy in the controller list. Commands are handed to that list. Changes in the
 * list and in the proxies come back through Update, which brings the camera list and the alignment
 * buffer up to date before observers are told. New cycles go into that buffer and leave it as sets
 * through GetCycleData. Initialise has to come before a stream, as it sizes the buffer.
 */
#include "ostra/network/Driver.h"

#include <algorithm>
#include <ranges>

#include "core/IgnoreFault.h"
#include "foundation/Logger.h"
#include "ostra/network/Addresses.h"
#include "ostra/network/ControllerListErrors.h"
#include "ostra/network/CycleReaderErrors.h"
#include "xml/Dump.h"

namespace {

// Root rows go to Raise, where a fault begins. Cascade rows go to Push, which lays the code of a
// method on top of a fault from below, so a caller gets the code of the outermost method and the
// cause lies beneath it.
constexpr struct {
  ErrorRow addingCamera{35000, Cascade, "ZOstraDriver::AddCamera(): Error \n \t(ZOSTRADRIVER_ADDCAMERA)"};
  ErrorRow addingController{35001, Cascade, "ZOstraDriver::AddController(): Error \n \t(ZOSTRADRIVER_ADDCONTROLLER)"};
  ErrorRow going{35002, Cascade, "ZOstraDriver::Go(): Error \n \t(ZOSTRADRIVER_GO)"};
  ErrorRow initialising{35003, Cascade, "ZOstraDriver::Initialise(): Error \n \t(ZOSTRADRIVER_INITIALISE)"};
  ErrorRow startingMeasuring{35004, Cascade,
                             "ZOstraDriver::StartMeasuring(): Error \n \t(ZOSTRADRIVER_STARTMEASURING)"};
  ErrorRow stoppingMeasuring{35005, Cascade, "ZOstraDriver::StopMeasuring(): Error \n \t(ZOSTRADRIVER_STOPMEASURING)"};
  ErrorRow startingStream{35006, Cascade, "ZOstraDriver::StartStream(): Error \n \t(ZOSTRADRIVER_STARTSTREAM)"};
  ErrorRow stoppingStream{35007, Cascade, "ZOstraDriver::StopStream(): Error \n \t(ZOSTRADRIVER_STOPSTREAM)"};
  ErrorRow shuttingDown{35008, Cascade, "ZOstraDriver::ShutDown(): Error \n \t(ZOSTRADRIVER_SHUTDOWN)"};
  ErrorRow resuming{35009, Cascade, "ZOstraDriver::Resume(): Error \n \t(ZOSTRADRIVER_RESUME)"};
  ErrorRow fetchingCycle{35010, Cascade, "ZOstraDriver::NextCycle(): Error \n \t(ZOSTRADRIVER_NEXTCYCLE)"};
  ErrorRow connectingCameras{35011, Cascade,
                             "ZOstraDriver::ConnectCameras(): Error \n \t(ZOSTRADRIVER_CONNECTCAMERAS)"};
  ErrorRow updating{35012, Cascade, "ZOstraDriver::Update(): Error \n \t(ZOSTRADRIVER_UPDATE)"};
  ErrorRow cameraAdded{35014, Cascade, "ZOstraDriver::OnCameraAdded(): Error \n \t(ZOSTRADRIVER_ONCAMERAADDED)"};
  ErrorRow cameraRemoved{35015, Cascade, "ZOstraDriver::OnCameraRemoved(): Error \n \t(ZOSTRADRIVER_ONCAMERAREMOVED)"};
  ErrorRow controllerAdded{35016, Cascade,
                           "ZOstraDriver::OnControllerAdded(): Error \n \t(ZOSTRADRIVER_ONCONTROLLERADDED)"};
  ErrorRow controllerRemoved{35017, Cascade,
                             "ZOstraDriver::OnControllerRemoved(): Error \n \t(ZOSTRADRIVER_ONCONTROLLERREMOVED)"};
  ErrorRow newCycle{35018, Cascade, "ZOstraDriver::OnNewCycleData(): Error \n \t(ZOSTRADRIVER_ONNEWCYCLEDATA)"};
  ErrorRow newState{35019, Cascade, "ZOstraDriver::OnNewState(): Error \n \t(ZOSTRADRIVER_ONNEWSTATE)"};
  ErrorRow transferring{35020, Cascade,
                        "ZOstraDriver::FileTransferController(): Error \n \t(ZOSTRADRIVER_FILETRANSFERCONTROLLER)"};
  ErrorRow transferringToCamera{35021, Cascade,
                                "ZOstraDriver::FileTransferCamera(): Error \n \t(ZOSTRADRIVER_FILETRANSFERCAMERA)"};
  ErrorRow controllerVersion{
      35022, Root,
      "ZOstraDriver::AddController(): Error \n \tThe software version of the controller does not correspond with this "
      "\n \tdriver version. (ZOSTRADRIVER_ADDCONTROLLER_SWVERSION_MISMATCH)"};
  ErrorRow cameraVersion{35023, Root,
                         "ZOstraDriver::AddCamera(): Error \n \tThe software version of the camera does not correspond "
                         "with this \n \tdriver version. (ZOSTRADRIVER_ADDCAMERA_SWVERSION_MISMATCH)"};
  ErrorRow runningUnitTests{35024, Cascade, "ZOstraDriver::RunUnitTests(): Error \n \t(ZOSTRADRIVER_RUNUNITTESTS)"};
  ErrorRow fetchingBlocks{35025, Cascade,
                          "ZOstraDriver::GetBufferedCycleData(): Error \n \t(ZOSTRADRIVER_GETBUFFEREDCYCLEDATA)"};
  ErrorRow sendingCalibration{35026, Cascade,
                              "ZOstraDriver::SendRLSensorCalibData(): Error \n \t(ZOSTRADRIVER_SENDRLSENSORCALIBDATA)"};
  // There is no fixed text here: VerifyIpAddress hands RaiseAddressConflict the class name and the
  // address along with this code.
  ErrorRow addressConflict{35027, Root, nullptr};
  ErrorRow noController{
      35028, Root,
      "ZOstraDriver::OnCameraAdded(): Error \n \tNo controller. (ZOSTRADRIVER_ONCAMERAADDED_NOCONTROLLER)"};
  ErrorRow noSettings{35029, Root,
                      "ZOstraDriver::Initialise(): Error \n \t No settings. (ZOSTRADRIVER_INITIALISE_NOSETTINGS)"};
  ErrorRow otherNumberOfControllers{35030, Root,
                                    "ZOstraDriver::GetCycleData(): Error \n \t Mismatched number of controllers. "
                                    "(ZOSTRADRIVER_GETCYCLEDATA_MISMATCH)"};
  ErrorRow gettingCycle{35032, Cascade, "ZOstraDriver::GetCycleData(): Error \n \t(ZOSTRADRIVER_GETCYCLEDATA)"};
} error;

constexpr std::int32_t traceId = 350;
// The values count up from 1 and are the keys of the names below, so an entry put in the middle
// renumbers those behind it. RunningUnitTests is 27; 28 is left out, as IgnoringError is set to
// 29.
enum Trace {
  AddingCamera = 1,
  CameraAdded,
  CameraRemoved,
  AddingController,
  ControllerAdded,
  ControllerRemoved,
  ConnectingCameras,
  NewState,
  NewCycle,
  Going,
  Initialising,
  StartingMeasuring,
  StoppingMeasuring,
  StartingStream,
  StoppingStream,
  FetchingCycle,
  ShuttingDown,
  Resuming,
  Transferring,
  TransferringToCamera,
  Describing,
  Checking,
  GettingCycle,
  FetchingBlocks,
  SendingCalibration,
  Verifying,
  RunningUnitTests,
  IgnoringError = 29
};
constexpr TraceNames names[] = {{traceId,
                                 "ZOstraDriver",
                                 {{AddingCamera, "AddCamera()"},
                                  {CameraAdded, "OnCameraAdded()"},
                                  {CameraRemoved, "OnCameraRemoved()"},
                                  {AddingController, "AddController()"},
                                  {ControllerAdded, "OnControllerAdded()"},
                                  {ControllerRemoved, "OnControllerRemoved()"},
                                  {ConnectingCameras, "ConnectCameras()"},
                                  {NewState, "OnNewState()"},
                                  {NewCycle, "OnNewCycleData()"},
                                  {Going, "Go()"},
                                  {Initialising, "Initialise()"},
                                  {StartingMeasuring, "StartMeasuring()"},
                                  {StoppingMeasuring, "StopMeasuring()"},
                                  {StartingStream, "StartStream()"},
                                  {StoppingStream, "StopStream()"},
                                  {FetchingCycle, "NextCycle()"},
                                  {ShuttingDown, "Shutdown()"},
                                  {Resuming, "Resume()"},
                                  {Transferring, "FileTransferController()"},
                                  {TransferringToCamera, "FileTransferCamera()"},
                                  {Describing, "GetSystemInfo()"},
                                  {Checking, "CheckAllControllers()"},
                                  {GettingCycle, "GetCycleData()"},
                                  {FetchingBlocks, "GetBufferedCycleData()"},
                                  {SendingCalibration, "SendRLSensorCalibData()"},
                                  {Verifying, "VerifyIpAddress()"},
                                  {RunningUnitTests, "RunUnitTests()"},
                                  {IgnoringError, "OnIgnoredControllerError()"}}}};

// The alignment buffer holds at least so many cycles of each controller. Up to this number of markers, all controllers
// together, their memory is allocated before a run begins: 272 KB for each marker. Cycles with more markers take so
// long that there is time to allocate when they arrive.
constexpr int usualCycles = 1000, mostPreparedMarkers = 500;
// There is room for those that come while a device is waited for, up to this number of markers in all of them: 272 MB.
// What the buffer cannot hold waits in the connections.
constexpr int mostLateMarkers = 1000000;
constexpr std::int64_t longestLag_ms = 5000;  // a short stall costs nothing

using List = ZOstraControllerList;

}  // namespace

// A const at namespace scope has internal linkage unless it is declared extern; without the word,
// other source files could not link to the catalogue.
extern const Catalogue driverCatalogue{error, names};

ZOstraDriver::ZOstraDriver(ZSocketSet& sockets) : m_sockets(sockets) {
  LogConstruction(traceId, this);
  ZLogger::RegisterObjectName(&m_controllerList, "Controller list for " + AddressText(this));
  ZLogger::RegisterObjectName(&m_cameraList, "Camera list for " + AddressText(this));
  // From here on changes in the list arrive in Update, which tells the list from a proxy by its
  // address.
  m_controllerList.Attach(this);
}

// The names are tied to the addresses of two members, so they are taken back while these still
// exist: members are destroyed after this body.
ZOstraDriver::~ZOstraDriver() {
  ZLogger::UnregisterObjectName(&m_controllerList);
  ZLogger::UnregisterObjectName(&m_cameraList);
  LogDestruction(traceId, this);
}

// A wrong software version is the one failure that the caller sees. A refusal by the list is dealt
// with in OnRefused and gives 0. A controller that is accepted merely gets a connector here; Go
// does the connecting.
int ZOstraDriver::AddController(const ZSystemInfoController& controller) {
  LogTrace(traceId, AddingController, this);
  if (!controller.IsSoftwareVersionCompatible(ostraVersion)) return Raise(error.controllerVersion, this);
  if (const int refused = m_controllerList.MayAddController(controller.serialNumber)) {
    OnRefused(refused);
    return 0;
  }
  // It registers again every second, until it is connected.
  const bool isKnown = std::ranges::any_of(m_connectors, [&](const ZOstraControllerConnector& one) {
    return one.GetRegistration().ipAddress == controller.ipAddress;
  });
  // One address has one connector at a time. When there are maxNumberOfControllers connectors the
  // registration is dropped without a fault, and the next one, a second later, gets another
  // chance.
  if (!isKnown && m_connectors.size() < maxNumberOfControllers) m_connectors.emplace_back(controller);
  return 0;
}

// Each of the controllers that are too many registers every second: it is told once, until another one leaves.
void ZOstraDriver::OnRefused(int code) {
  // The && stops early, so the flag is touched for the code of a full list only. The first time
  // exchange gives the old value false and the fault is reported; the second time it gives true
  // and the fault is dismissed. OnListChanged clears the flag when a controller is removed. Other
  // refusals are dismissed each time.
  if (code == controllerListError.full && !std::exchange(m_hasToldFull, true)) return IgnoreFault(code, this);
  Dismiss(code, this);
}

// Gives each connector one step in each pass. A fault is reported and then ignored, so that one
// device that fails to connect does not keep Go from serving the others.
void ZOstraDriver::GoOnConnecting() {
  for (auto connector = m_connectors.begin(); connector != m_connectors.end();) {
    if (connector->Go()) IgnoreFault(Push(error.addingController, this), this);
    // Has to come before the erase below: ListController takes the sockets out of the connector
    // and reads the registration that the connector owns.
    if (connector->IsConnected()) ListController(*connector);
    connector = connector->IsOver() ? m_connectors.erase(connector) : std::next(connector);
  }
}

void ZOstraDriver::ListController(ZOstraControllerConnector& connector) {
  const ZSystemInfoController& registration = connector.GetRegistration();
  // The list is asked a second time, because others may have been listed between the registration
  // and the finished connection. The answer that AddController got may be out of date.
  if (const int refused = m_controllerList.MayAddController(registration.serialNumber)) return OnRefused(refused);
  auto proxy = std::make_unique<ZOstraControllerProxy>(registration, connector.TakeSockets(), m_sockets,
                                                       m_controllerList.GetPatience());
  // IsValid has to be tested first, as the second half gives the proxy away. An invalid proxy is
  // destroyed on return: the controller is not listed, and the pass goes on.
  if (!proxy->IsValid() || m_controllerList.AddController(std::move(proxy), *this))
    IgnoreFault(Push(error.addingController, this), this);
}

int ZOstraDriver::AddCamera(const ZSystemInfoCamera& camera) {
  LogTrace(traceId, AddingCamera, this);
  if (!camera.IsSoftwareVersionCompatible(ostraVersion)) return Raise(error.cameraVersion, this);
  // The controllers are checked before the camera is listed; if that fails, the camera list stays
  // as it was. The camera is not connected here: Go offers it to the controllers later.
  if (CheckAllControllers()) return Push(error.addingCamera, this);
  m_cameraList.Add(camera);
  return 0;
}

// The order matters: the connectors come first, so that a controller listed in this pass is
// already covered by the check of all controllers. Then the state decides: an unbuffered stream is
// read, a measurement without a stream is left alone, and in the states outside measuring the
// unconnected cameras are offered to the controllers.
int ZOstraDriver::Go(bool areSetsWanted) {
  m_alignmentBuffer.SetWanted(areSetsWanted);
  // Sets that are not wanted pile up by intention. Without this reset WatchLag would count that
  // time as lag.
  if (!areSetsWanted) m_lag.reset();
  GoOnConnecting();
  if (CheckAllControllers()) return Push(error.going, this);
  const OstraState state = GetState();
  // In a buffered exchange nothing is read here: the caller fetches blocks with
  // GetBufferedCycleData, and they do not pass through the alignment buffer or WatchLag.
  if (state == OstraState::MeasureStream && !m_controllerList.IsBufferedDataExchange()) {
    return m_controllerList.NextCycle(m_alignmentBuffer) ? Push(error.going, this) : 0;
  }
  if (state != OstraState::Measure && state != OstraState::MeasureStream)
    m_controllerList.OfferCameras(m_cameraList.GetUnconnected());
  return 0;
}

// Compares serial numbers, whereas AddController looks for duplicates by address; so a listed
// device is recognised even when it comes back with another address.
bool ZOstraDriver::IsReconnecting() const {
  return std::ranges::any_of(m_connectors, [&](const ZOstraControllerConnector& one) {
    return !one.HasFailed() && m_controllerList.Lists(one.GetRegistration().serialNumber);
  });
}

bool ZOstraDriver::IsConnecting() const {
  const ZSystemInfoDriver info = GetSystemInfo();
  // Without connectors all_of is true, so the first half is false and the cameras of the listed
  // controllers decide alone. A connector that has failed does not count as connecting.
  return !std::ranges::all_of(m_connectors, &ZOstraControllerConnector::HasFailed) ||
         std::ranges::any_of(info.GetControllers(), [](const auto& one) { return !one.GetCamera(); });
}

int ZOstraDriver::Initialise(std::span<const int> cameraIndexMap, std::span<const ZOstraCycleSettings> cycleSettings,
                             std::span<const ZOstraCameraSettings> cameraSettings, bool useCache) {
  LogTrace(traceId, Initialising, this);
  if (cycleSettings.empty() || cameraSettings.empty()) return Raise(error.noSettings, this);
  // The list is initialised first. When that fails, the alignment buffer stays as it was.
  if (m_controllerList.Initialise(cameraIndexMap, cycleSettings, cameraSettings, useCache)) {
    return Push(error.initialising, this);
  }
  // The first settings stand for those of all controllers when the buffer is sized.
  const ZOstraCycleSettings& settings = cycleSettings.front();
  const int count = m_controllerList.GetNumberOfControllers();
  // At least 1, since the capacity is divided by it; the period in the next line is kept from 0
  // for the same reason.
  const int markers = std::max(count * settings.GetTotalStroberPulses(), 1);
  const std::int64_t lateCycles = Patience::room_ms * 1000 / std::max<std::int64_t>(settings.cyclePeriod, 1);
  // The smaller of two limits: the cycles that arrive within Patience::room_ms, and those that
  // mostLateMarkers allows. With a cyclePeriod of 2000, each 2 ms of room counts as one cycle.
  // Four controllers with 50 pulses each give 200 markers, so the second limit is 1000000 / 200 =
  // 5000 cycles.
  const auto capacity = static_cast<int>(std::min<std::int64_t>(lateCycles, mostLateMarkers / markers));
  // Up to 500 markers a cycle built from the settings goes along as the model for memory allocated
  // beforehand, at most 500 times 272 KB, which is 136 MB. Above that an empty cycle takes its
  // place. usualCycles is subtracted because it is passed separately: of 5000 cycles, 4000 remain
  // as the further room.
  m_alignmentBuffer = {count, usualCycles, markers <= mostPreparedMarkers ? OstraCycle(settings, true) : OstraCycle(),
                       capacity - usualCycles};
  return 0;
}

// The common path of the commands without arguments: it calls the given method of the list and, on
// failure, lays the driver's code over the list's fault. Another command of this kind needs just a
// trace number, a method and a code.
int ZOstraDriver::Forward(int trace, int (List::*command)(), int code) {
  LogTrace(traceId, trace, this);
  return (m_controllerList.*command)() ? Push(code, this) : 0;
}

int ZOstraDriver::StartMeasuring() {
  return Forward(StartingMeasuring, &List::StartMeasuring, error.startingMeasuring);
}
int ZOstraDriver::StopMeasuring() { return Forward(StoppingMeasuring, &List::StopMeasuring, error.stoppingMeasuring); }
int ZOstraDriver::StopStream() { return Forward(StoppingStream, &List::StopStream, error.stoppingStream); }
// Appears in traces and errors as StopMeasuring, whose trace number and code it shares; only the
// method of the list differs.
int ZOstraDriver::Halt() { return Forward(StoppingMeasuring, &List::Halt, error.stoppingMeasuring); }
int ZOstraDriver::Resume() { return Forward(Resuming, &List::Resume, error.resuming); }
int ZOstraDriver::RunUnitTests() { return Forward(RunningUnitTests, &List::RunUnitTests, error.runningUnitTests); }

int ZOstraDriver::StartStream() {
  // The buffer is cleared only for a stream that starts from Measure. In other states its sets are
  // left alone, and the list answers the command.
  if (GetState() == OstraState::Measure) {
    m_alignmentBuffer.Reset();
    for (int group = 0; group < m_alignmentBuffer.GetNumberOfGroups(); ++group) {
      // A controller that has left or lost its camera sends no cycles. Its group is disabled so
      // that the sets do not wait for it.
      if (!m_controllerList.IsServed(group)) m_alignmentBuffer.DisableGroup(group);
    }
  }
  return Forward(StartingStream, &List::StartStream, error.startingStream);
}

// The groups are those that the last Initialise laid out, so a controller listed later does not
// count. With no groups the answer is true.
bool ZOstraDriver::IsComplete() const {
  return std::ranges::all_of(std::views::iota(0, m_alignmentBuffer.GetNumberOfGroups()),
                             [&](int group) { return m_controllerList.IsServed(group); });
}

// Makes the same call as Go does in an unbuffered stream, but here the caller sets the pace.
int ZOstraDriver::NextCycle() {
  LogTrace(traceId, FetchingCycle, this);
  return m_controllerList.NextCycle(m_alignmentBuffer) ? Push(error.fetchingCycle, this) : 0;
}

int ZOstraDriver::Shutdown(std::uint16_t argument) {
  LogTrace(traceId, ShuttingDown, this);
  return m_controllerList.ShutDown(argument) ? Push(error.shuttingDown, this) : 0;
}

int ZOstraDriver::FileTransferController(int index, const FileTransferOrder& order) {
  LogTrace(traceId, Transferring, this);
  return m_controllerList.FileTransfer(index, order) ? Push(error.transferring, this) : 0;
}

int ZOstraDriver::FileTransferCamera(int index, std::uint16_t camera, const FileTransferOrder& order) {
  LogTrace(traceId, TransferringToCamera, this);
  return m_controllerList.FileTransferCamera(index, camera, order) ? Push(error.transferringToCamera, this) : 0;
}

// An empty set with the result 0 means that none is complete yet, which is no fault. The span
// shows m_alignedCycles, which the next set overwrites, so a caller that needs the cycles for
// longer has to copy them.
int ZOstraDriver::GetCycleData(int numberOfControllers, std::span<const OstraCycle>& set) {
  set = {};
  if (!m_alignmentBuffer.GetAlignedCycle(m_alignedCycles)) return 0;
  // Called after a set has been taken, so that HasCycleData tells whether more are waiting behind
  // it.
  WatchLag();
  // A caller that expects another number gets the error and a set that is still empty, so it
  // cannot assign cycles to the wrong controllers.
  if (std::ssize(m_alignedCycles) != numberOfControllers) return Raise(error.otherNumberOfControllers, this);
  set = m_alignedCycles;
  return 0;
}

// Between two cycles a server that is fast enough has nothing left to do. One that is not falls behind more and more.
void ZOstraDriver::WatchLag() {
  if (!HasCycleData()) {
    m_lag.reset();
  } else if (!m_lag) {
    m_lag.emplace();
  } else if (m_lag->GetElapsedMilliseconds() > longestLag_ms) {
    // The stopwatch starts when a set is first left waiting, and one look at an empty buffer
    // clears it. If sets still wait 5001 ms later, the fault is reported, and the restart holds
    // back the next report for another five seconds. The fault is ignored, so the caller still
    // gets its set.
    IgnoreFault(Raise(cycleReaderError.tooSlow, this), this);
    m_lag->Start();
  }
}

int ZOstraDriver::GetBufferedCycleData(std::span<const std::span<std::byte>> destinations, bool& end) {
  LogTrace(traceId, FetchingBlocks, this);
  return m_controllerList.GetNextBuffers(destinations, end) ? Push(error.fetchingBlocks, this) : 0;
}

std::vector<ZOstraDriver::ControllerStates> ZOstraDriver::GetControllerStates() const {
  std::vector<ControllerStates> states;
  states.reserve(m_controllerList.GetNumberOfControllers());
  for (int i = 0; i < m_controllerList.GetNumberOfControllers(); ++i) {
    states.push_back({m_controllerList.GetController(i).GetState(), OstraState::Undefined});  // as clients know it
  }
  return states;
}

ZSystemInfoDriver ZOstraDriver::GetSystemInfo() const {
  ZSystemInfoDriver info;
  // A host without an address is no error here; undefinedText takes its place.
  info.ipAddress = GetFirstHostAddress().value_or(undefinedText);
  info.numberOfControllers = m_controllerList.GetNumberOfControllers();
  for (int i = 0; i < info.numberOfControllers; ++i)
    info.controllers[i] = m_controllerList.GetController(i).GetSystemInfo();
  // Only the cameras without a controller are listed here. A connected one is found in the entry
  // of its controller, so whoever wants all cameras has to look in both places, as VerifyIpAddress
  // does.
  info.cameras = m_cameraList.GetUnconnected();
  return info;
}

int ZOstraDriver::VerifyIpAddress(const std::string& address, AddressKind kind) const {
  LogTrace(traceId, Verifying, this);
  ZSystemInfoDriver info = GetSystemInfo();
  for (const ZSystemInfoController& controller : info.GetControllers()) {
    // The info is a local copy, so the connected cameras can join the unconnected ones for a
    // single search.
    if (controller.GetCamera()) info.cameras.push_back(controller.camera);
  }
  const auto hasIt = [&](const NodeInfo& node) { return node.ipAddress == address; };
  // Each kind is compared with its own kind only: a camera is not compared with the controllers.
  const bool isTaken = kind == AddressKind::Camera ? std::ranges::any_of(info.cameras, hasIt)
                                                   : std::ranges::any_of(info.GetControllers(), hasIt);
  return isTaken ? RaiseAddressConflict(error.addressConflict, "ZOstraDriver", address, this) : 0;
}

// The driver observes its controller list and the proxies in it, and the address tells them apart.
// The static_cast checks nothing, so attaching the driver to another kind of subject needs a new
// case here.
int ZOstraDriver::Update(ZAnyObject* subject) {
  const int failed = subject == &m_controllerList ? OnListChanged()
                                                  : OnControllerChanged(static_cast<ZOstraControllerProxy&>(*subject));
  return failed ? Push(error.updating, this) : 0;
}

// Observers may call back into the driver from within Tell, so its own lists have to be up to date
// before this is called.
int ZOstraDriver::PassOn(int trace, OstraHint hint, int code) {
  LogTrace(traceId, trace, this);
  return Tell(hint) ? Push(code, this) : 0;
}

int ZOstraDriver::OnListChanged() {
  switch (const OstraHint hint = m_controllerList.GetHint()) {
    case OstraHint::StateReported: return PassOn(NewState, hint, error.newState);
    // The hint changes on the way: the list says ControllerListed, the observers hear
    // ControllerAdded.
    case OstraHint::ControllerListed: return PassOn(ControllerAdded, OstraHint::ControllerAdded, error.controllerAdded);
    case OstraHint::ControllerRemoved:
      // A place has become free, so a full list may be reported again. The cameras and the group
      // are dealt with before the observers hear of the removal, since they may answer with a
      // command at once.
      m_hasToldFull = false;
      m_cameraList.DisconnectCameras(m_controllerList.GetRemovedController().address);
      m_alignmentBuffer.DisableGroup(m_controllerList.GetRemovedController().alignmentIndex);
      return PassOn(ControllerRemoved, hint, error.controllerRemoved);
    default: return 0;  // hints about cameras: their controller has already told them
  }
}

int ZOstraDriver::OnControllerChanged(ZOstraControllerProxy& controller) {
  const ZSystemInfoController& info = controller.GetSystemInfo();
  switch (const OstraHint hint = controller.GetHint()) {
    // Observers are not told of single cycles. A failure returns the buffer's code as it is, and
    // Update lays its own over it.
    case OstraHint::NewCycle: return m_alignmentBuffer.PushBack(controller.GetAlignmentIndex(), *controller.GetCycle());
    case OstraHint::StateReported: return PassOn(NewState, hint, error.newState);
    case OstraHint::CameraConnected:
      // The camera list learns first which controller the camera belongs to. If that fails, the
      // observers are not told of the camera.
      if (m_cameraList.Update({info.camera, info.ipAddress})) return Push(error.cameraAdded, this);
      return PassOn(CameraAdded, hint, error.cameraAdded);
    case OstraHint::CameraDisconnected:
      // The controller stays listed but has no camera to deliver cycles, so its group must not
      // hold up the sets of the others.
      m_alignmentBuffer.DisableGroup(controller.GetAlignmentIndex());
      m_cameraList.DisconnectCameras(info.ipAddress);
      return PassOn(CameraRemoved, hint, error.cameraRemoved);
    default: return 0;
  }
}
