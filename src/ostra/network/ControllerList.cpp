/*
 * Passes commands and requests for cycles on to the listed controllers, and takes out those that
 * fail or stay late. The loops that drive controllers go over a Walk, a copy of the pointers, so
 * that the list itself may change meanwhile. CheckAllControllers() renews the shared patience and
 * moves m_turn, by which NextCycleOne() then chooses whom to read in a stream. What the
 * controllers report comes in through Update(), which can change m_state in the middle of a loop,
 * so the loops look at the state again.
 */
#include "ostra/network/ControllerList.h"

#include <algorithm>

#include "core/EventNotifier.h"
#include "foundation/ErrorHandler.h"
#include "ostra/network/ControllerListErrors.h"
#include "ostra/network/ControllerProxyErrors.h"
#include "ostra/network/KeptErrors.h"

using namespace controller_list;

namespace {

constexpr auto& error = controllerListError;

constexpr NumberedName Named(OstraState state, const char* name) { return {static_cast<int>(state), name}; }
// Each text stands beside its Trace number, because the numbers have gaps: Checking is 18, though
// ReactingToAll before it is 16.
constexpr TraceNames names[] = {
    {traceId,
     "ZOstraControllerList",
     {{AddingController, "AddController()"},
      {Removing, "RemoveController()"},
      {CollectingGarbage, "GarbageCollection()"},
      {ChangingState, "ChangeState()"},
      {AddingCamera, "AddCamera()"},
      {Initialising, "Initialise()"},
      {StartingMeasuring, "StartMeasuring()"},
      {StoppingMeasuring, "StopMeasuring()"},
      {StartingStream, "StartStream()"},
      {StoppingStream, "StopStream()"},
      {FetchingCycles, "NextCycle()"},
      {FetchingAll, "NextCycleAll()"},
      {FetchingOneEach, "NextCycleOne() - begin"},
      {ShuttingDown, "ShutDown()"},
      {Resuming, "Resume()"},
      {ReactingToAll, "ReactToAllPendingEvents()"},
      {Checking, "CheckAllControllers()"},
      {Transferring, "FileTransfer()"},
      {TransferringToCamera, "FileTransferCamera()"},
      {RunningUnitTests, "RunUnitTests()"},
      {InitialisingEach, "CommonInitialise()"},
      {FollowingController, "HandleControllerTransition()"},
      {StartingEach, "CommonStartMeasuring()"},
      {StoppingEach, "CommonStopMeasuring()"},
      {StartingEachStream, "CommonStartStream()"},
      {StoppingEachStream, "CommonStopStream()"},
      {ResumingEach, "CommonResume() for controllerProxy"},
      {CycleFetched, "NextCycleOne() - cycle success"}},
     {Named(OstraState::Idle, "OstraControllerState_idle"), Named(OstraState::Ready, "OstraControllerState_ready"),
      Named(OstraState::Measure, "OstraControllerState_measure"),
      Named(OstraState::MeasureStream, "OstraControllerState_measureStream"),
      Named(OstraState::Error, "OstraControllerState_error")}}};

// Controllers that send faster than they are read must not keep the core from its other work.
constexpr int mostTurns = 101;
// A round of offers lasts longer than this, so that cameras which all controllers refuse at once
// are not offered again in each pass.
constexpr std::int64_t shortestRound_ms = 3000;

}  // namespace

// Without extern, a const object at namespace scope would be visible in this source file only.
extern const Catalogue controllerListCatalogue{error, names};

// Raises the depth for as long as the walk lives, which RemoveController() checks. The array has
// room for maxNumberOfControllers, the number at which MayAddController() refuses a new one. Only
// the first m_count places are reversed, since the rest hold null pointers.
ZOstraControllerList::Walk::Walk(ZOstraControllerList& list, Order order) : m_depth(++list.m_traversalDepth) {
  for (const auto& controller : list.m_controllers) m_controllers[m_count++] = controller.get();
  if (order == LastToFirst) std::ranges::reverse(std::span(m_controllers).first(m_count));
}

bool ZOstraControllerList::Lists(const std::string& serialNumber) const {
  return std::ranges::any_of(m_controllers,
                             [&](const auto& one) { return one->GetSystemInfo().serialNumber == serialNumber; });
}

// A full list still takes a serial number that it knows, because AddController() then replaces the
// former controller and the number stays the same. While the list is in MeasureStream, both kinds
// are refused.
int ZOstraControllerList::MayAddController(const std::string& serialNumber) const {
  if (!Lists(serialNumber) && GetNumberOfControllers() == maxNumberOfControllers) return Raise(error.full, this);
  return m_state == State::MeasureStream ? Raise(error.noControllersNow, this) : 0;
}

// Takes ownership, so a controller that is refused is destroyed on return. A list in Measure goes
// to Error first, and only then does the newcomer replace a namesake. Clients are told last, when
// they can already find the controller in the list.
int ZOstraControllerList::AddController(std::unique_ptr<Controller> controller, ZAnyObject& observer) {
  LogTrace(traceId, AddingController, this);
  if (const int refused = MayAddController(controller->GetSystemInfo().serialNumber)) return refused;
  if (m_state == State::Measure && ChangeState(State::Error)) return Push(error.addingController, this);
  const auto serialOf = [](const auto& one) { return one->GetSystemInfo().serialNumber; };
  const auto former = std::ranges::find(m_controllers, serialOf(controller), serialOf);
  if (former != m_controllers.end() && RemoveController(**former)) return Push(error.addingController, this);

  controller->Attach(&observer);
  controller->Attach(this);
  m_controllers.push_back(std::move(controller));
  return Tell(OstraHint::ControllerListed) ? Push(error.addingController, this) : 0;
}

// A depth of 1 is the outermost loop, which may remove; at 2 or more an outer walk still holds the
// pointer, and the removal fails.
int ZOstraControllerList::RemoveController(Controller& controller) {
  LogTrace(traceId, Removing, this, controller.GetAlignmentIndex());
  if (m_traversalDepth > 1) return Push(error.removing, this);
  // Observers that hear of the removal may cause errors of their own, so the tree is kept before
  // and put back after they are told.
  const KeptErrors why;
  // The address and index are copied now, since erase_if destroys the controller and leaves the
  // reference dangling.
  m_removed = {controller.GetSystemInfo().ipAddress, controller.GetAlignmentIndex()};
  std::erase_if(m_controllers, [&](const auto& one) { return one.get() == &controller; });
  if (Tell(OstraHint::ControllerRemoved)) return Push(error.removing, this);
  why.Restore();
  return 0;
}

// The controller is destroyed when this succeeds, so callers must not touch their pointer to it
// afterwards.
int ZOstraControllerList::GiveUp(Controller& controller) {
  if (const int failed = RemoveController(controller)) return failed;
  if (m_state != State::MeasureStream || !m_controllers.empty()) PostEvent<ZCoreIgnoredFaultEvent>();
  return 0;
}

// A failure does not end the loop while patience lasts: if the second of three controllers fails,
// it is removed, the third still gets the command, and the result is the second one's error with
// the given code on top. If several fail, the last failure is the one that is restored.
int ZOstraControllerList::CommandEach(int trace, Order order, int code,
                                      const std::function<int(Controller&)>& command) {
  LogTrace(traceId, trace, this);
  const State state = m_state;
  std::optional<KeptErrors> failure;
  // The range of the loop keeps the temporary Walk alive until the loop ends, and with it the
  // raised depth.
  for (Controller* controller : Walk(*this, order)) {
    if (failure && m_patience.IsUsedUp()) break;  // it fails anyway, and the clients wait
    if (const int failed = command(*controller)) {
      Dismiss(failed, this);
      failure.emplace();
      RemoveController(*controller);
    }
    if (m_state == state) continue;
    // A controller has reported something that changed the state of the list in the middle of this command: the other
    // controllers would refuse the command now.
    Raise(error.statesDiffer, this);
    // An earlier failure of a controller is kept, as it explains more than the change of state.
    if (!failure) failure.emplace();
    break;
  }
  if (!failure) return 0;
  failure->Restore();
  return Push(code, this);
}

// Who has refused a camera may take it later: in the next round, which begins when all have had their turn.
void ZOstraControllerList::OfferCameras(std::span<const ZSystemInfoCamera> cameras) {
  std::erase_if(m_offers, [&](const auto& offer) {  // a camera that was taken begins anew when it comes back
    return std::ranges::count(cameras, offer.first, &ZSystemInfoCamera::ipAddress) == 0;
  });
  // The round is over when it has lasted long enough and no controller has an open or a new offer;
  // each of these sets this back to false.
  bool isOver = m_sinceRoundBegan.GetElapsedMilliseconds() > shortestRound_ms;
  for (Controller* controller : Walk(*this)) {
    const ZSystemInfoController& info = controller->GetSystemInfo();
    if (info.HasConnectedCameras()) continue;
    if (controller->GetOfferedCamera().empty()) {
      // The search also records the offer: emplace() fails for a pair that this round has already
      // had. IsOffered() must come first, or a camera that is just being tried elsewhere would
      // count as offered here too. With controllers A and B and one camera, A gets it first; once
      // A has refused, its pair is known, and B gets the camera.
      const auto camera = std::ranges::find_if(cameras, [&](const ZSystemInfoCamera& one) {
        return !IsOffered(one) && m_offers.emplace(one.ipAddress, info.serialNumber).second;
      });
      if (camera == cameras.end()) continue;
      // A failed offer stays in m_offers, so this controller gets the camera again only in a later
      // round.
      if (const int failed = controller->OfferCamera(camera->ipAddress)) Dismiss(failed, this);
    }
    isOver = false;
  }
  if (!isOver) return;
  m_offers.clear();
  m_sinceRoundBegan.Start();
}

bool ZOstraControllerList::IsOffering() const {
  return std::ranges::any_of(m_controllers, [](const auto& one) { return !one->GetOfferedCamera().empty(); });
}

bool ZOstraControllerList::IsOffered(const ZSystemInfoCamera& camera) const {
  return std::ranges::any_of(m_controllers,
                             [&](const auto& one) { return one->GetOfferedCamera() == camera.ipAddress; });
}

bool ZOstraControllerList::IsServed(int alignmentIndex) const {
  return std::ranges::any_of(m_controllers, [&](const auto& one) {
    return one->GetAlignmentIndex() == alignmentIndex && one->HasItsCamera();
  });
}

int ZOstraControllerList::CheckAllControllers() {
  m_patience.Renew();
  // Goes round the places: with three controllers 0, 1, 2 and 0 again. When the list has shrunk,
  // or is empty, it falls back to 0.
  m_turn = m_turn + 1 < GetNumberOfControllers() ? m_turn + 1 : 0;
  for (int place = 0; Controller * controller : Walk(*this)) {
    if (m_state == State::MeasureStream && place++ != m_turn) continue;
    int failed = controller->Check();
    const bool isStream = m_state == State::MeasureStream;
    // A check can succeed although the controller has gone to an error state; in a stream that
    // counts as a failure too, since Update() leaves it to this method.
    if (!failed && isStream && IsErrorState(controller->GetState())) failed = Raise(error.becameInactive, controller);
    if (!failed) continue;
    const bool isGone =
        GetErrorHandler().ContainsError(controllerProxyError.notResponding) || controller->IsConnectionLost();
    // Outside a stream, a controller that still answers stays in the list, and the caller gets the
    // error. One that is gone, or any that fails in a stream, is given up, and the loop goes on.
    if (!isGone && !isStream) return Push(error.checking, this);
    Dismiss(failed, this);
    if (GiveUp(*controller)) return Push(error.checking, this);
  }
  return m_state == State::MeasureStream && m_controllers.empty() ? FallToError(error.fetchingOneEach) : 0;
}

int ZOstraControllerList::NextCycle(const Buffer& buffer) {
  if (m_state != State::Measure && m_state != State::MeasureStream) return Raise(error.noCyclesNow, this);
  bool delivered = false;
  return (IsStreaming() ? NextCycleAll(buffer) : NextCycleOne(buffer, delivered)) ? FallToError(error.fetchingCycles)
                                                                                  : 0;
}

// In turns: after a stall of the server, one controller's backlog would fill the buffer before the next one is read.
int ZOstraControllerList::NextCycleAll(const Buffer& buffer) {
  // Starts as true to let the first turn run; afterwards a turn in which nobody delivered ends the
  // loop.
  bool delivered = true;
  for (int turn = 0; turn < mostTurns && delivered && IsStreaming(); ++turn) {
    if (NextCycleOne(buffer, delivered)) return Push(error.fetchingAll, this);
  }
  return 0;
}

int ZOstraControllerList::NextCycleOne(const Buffer& buffer, bool& delivered) {
  if (m_controllers.empty()) return Raise(error.noneLeft, this);
  delivered = false;
  bool isHeldBack = false;
  for (int place = 0; Controller * controller : Walk(*this)) {
    // As long as no set is complete, everybody is read. With m_turn at 1 and three controllers, if
    // the first one completes the set, the second is still read and the third is skipped.
    const bool isWanted = place++ == m_turn || !buffer.HasAlignedCycle();
    if (IsStreaming() && (!isWanted || controller->GetState() != OstraState::MeasureStream)) continue;
    const bool isFull = buffer.IsGroupFull(controller->GetAlignmentIndex());
    // A controller whose group is full is not read, so its waiting cycles must not wake the core;
    // the same call allows it again once there is room.
    controller->LetCyclesWakeCore(!isFull);
    if (isFull) {
      isHeldBack = true;
      continue;
    }
    bool read = false;
    const bool failed = controller->NextCycle(read);
    // Losing one controller is no failure of the list as long as others remain.
    if (failed && (GiveUp(*controller) || m_controllers.empty())) return Push(error.fetchingOneEach, this);
    delivered |= read;
  }
  if (delivered) return 0;
  if (!buffer.HasAlignedCycle()) return GiveUpLate(buffer);
  return isHeldBack && !IsStreaming() ? Raise(alignmentError.overflow, this) : 0;  // streamed cycles can wait
}

// The others' cycles wait for those of a late controller: in the buffer, and when that is full, in their connections.
// Who has missed only some, as when triggers come seldom, is not late.
int ZOstraControllerList::GiveUpLate(const Buffer& buffer) {
  if (!buffer.HoldsMoreThan(alignment::longestStep)) return 0;
  for (Controller* controller : Walk(*this)) {
    if (!buffer.IsWaitingFor(controller->GetAlignmentIndex())) continue;
    // Being waited for only marks the controller as late; it is given up when IsTooLate() agrees.
    controller->SetLate();
    if (!controller->IsTooLate()) continue;
    Dismiss(Raise(error.cyclesLate, controller), this);
    if (GiveUp(*controller)) return Push(error.fetchingOneEach, this);
  }
  return 0;
}

int ZOstraControllerList::ShutDown(std::uint16_t argument) {
  return CommandEach(ShuttingDown, FirstToLast, error.shuttingDown,
                     [=](Controller& one) { return one.ShutDown(argument); });
}

int ZOstraControllerList::FileTransfer(int index, const FileTransferOrder& order) {
  LogTrace(traceId, Transferring, this, index);
  if (index < 0 || index >= GetNumberOfControllers()) return Raise(error.noControllerToTransfer, this);
  // The temporary Walk lives until the whole expression is done, so a loop that an observer starts
  // during the transfer is an inner one and cannot remove this controller.
  return Walk(*this).begin()[index]->FileTransfer(order) ? Push(error.transferring, this) : 0;
}

int ZOstraControllerList::FileTransferCamera(int index, std::uint16_t camera, const FileTransferOrder& order) {
  LogTrace(traceId, TransferringToCamera, this, index);
  if (index < 0 || index >= GetNumberOfControllers()) return Raise(error.noCameraToTransfer, this);
  return Walk(*this).begin()[index]->FileTransferCamera(camera, order) ? Push(error.transferringToCamera, this) : 0;
}

int ZOstraControllerList::RunUnitTests() {
  LogTrace(traceId, RunningUnitTests, this);
  // Stops at the first controller that fails; those after it are not tested.
  return std::ranges::any_of(Walk(*this), &Controller::RunUnitTests) ? Push(error.runningUnitTests, this) : 0;
}

// The numbers are collected first, so that each controller is asked exactly once, and the minimum
// of an empty vector is never taken.
std::int32_t ZOstraControllerList::GetMinimumNumberOfBufferedCycles() {
  std::vector<std::int32_t> numbers;
  for (Controller* controller : Walk(*this)) numbers.push_back(controller->GetNumberOfBufferedCycles());
  return numbers.empty() ? 0 : std::ranges::min(numbers);
}

std::size_t ZOstraControllerList::GetMinimumBufferElementSize() const {
  const auto smallest = std::ranges::min_element(m_controllers, {}, &Controller::GetBufferElementSize);
  // For an empty list min_element() gives the end iterator, which must not be dereferenced.
  return m_controllers.empty() ? 0 : (*smallest)->GetBufferElementSize();
}

// Destinations belong to the controllers by their place in the list, so the counts must match. One
// controller at its end is enough to set end. When one fails, the earlier destinations have
// already been handed out.
int ZOstraControllerList::GetNextBuffers(std::span<const std::span<std::byte>> destinations, bool& end) {
  if (destinations.size() != m_controllers.size()) return Raise(error.fetchingBufferedCycle, this);
  end = false;
  for (auto destination = destinations.begin(); Controller * controller : Walk(*this)) {
    bool ends = false;
    if (const int failed = controller->GetNextBuffer(*destination++, ends)) return failed;
    end |= ends;
  }
  return 0;
}

// The cast relies on the list attaching itself to controllers only. A reported state matters when
// it is an error and the list is not in MeasureStream; then the whole list goes to Error, which
// CommandEach() notices after the current controller.
int ZOstraControllerList::Update(ZAnyObject* subject) {
  const auto& controller = static_cast<const Controller&>(*subject);
  const OstraHint hint = controller.GetHint();
  if (hint == OstraHint::NewCycle) return 0;
  if (hint != OstraHint::StateReported) return Tell(hint) ? Push(error.updating, this) : 0;
  if (!IsErrorState(controller.GetState()) || m_state == State::MeasureStream) return 0;

  LogTrace(traceId, FollowingController, this);
  Raise(error.statesDiffer, this);  // for those who report why the list goes to Error
  if (!ChangeState(State::Error)) return 0;
  Push(error.followingController, this);
  return Push(error.updating, this);
}
