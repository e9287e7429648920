/*
 * Translates events of the core into notices for the windows. OnCoreEvent offers each event to two
 * handlers, which ignore kinds that are not theirs. Configuration changes arrive as XML, are read
 * into sets of identities and compared with the previous sets in m_present, and lead to Found or
 * Lost notices followed by the counts. Faults become either a CoreFault or a ToleratedFault,
 * depending on m_isReplay and on whether the core ignored them.
 */
#include "apps/tarn/Observer.h"

#include <algorithm>
#include <iterator>

#include "core/HardwareEvent.h"
#include "foundation/Catalogue.h"
#include "foundation/ErrorHandler.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "xml/Document.h"

namespace {

// A fault that returns within this time of its last occurrence counts as the same one.
constexpr std::int64_t longestRetry_ms = 5000;

constexpr int traceId = 12402;
constexpr TraceNames names[] = {{traceId, "TarnWinObserver"}};
// The codes are the trace id followed by two digits: 12402 and 01 give 1240201.
constexpr struct {
  ErrorRow malformedControllers{
      1240201, Root,
      "TarnWinObserver::HandleControllerChange() Error  \n\t Description XML document is not well-formed. \n\t "
      "(TARNWINOBSERVER_HANDLECONTROLLERCHANGE_MALFORMEDXML)"};
  ErrorRow incompleteControllers{
      1240202, Root,
      "TarnWinObserver::HandleControllerChange() Error  \n\t Mandatory element ${missingElement} is missing. \n\t "
      "(TARNWINOBSERVER_HANDLECONTROLLERCHANGE_MISSINGELEMENT)"};
  ErrorRow malformedProbes{
      1240203, Root,
      "TarnWinObserver::HandleProbeChange() Error  \n\t Description XML document is not well-formed. \n\t "
      "(TARNWINOBSERVER_HANDLEPROBECHANGE_MALFORMEDXML)"};
  ErrorRow incompleteProbes{
      1240204, Root,
      "TarnWinObserver::HandleProbeChange() Error  \n\t Mandatory element ${missingElement} is missing. \n\t "
      "(TARNWINOBSERVER_HANDLEPROBECHANGE_MISSINGELEMENT)"};
  ErrorRow unpackingFault{1240205, Cascade,
                          "TarnWinObserver::UnpackFaultEvent() Error \n\t (TARNWINOBSERVER_UNPACKFAULTEVENT)"};
} error;

// Fills the placeholder ${missingElement} in the text of the row.
int RaiseMissing(int code, const void* object, std::string_view element) {
  return Raise(code, object, {{"missingElement", element}});
}

}  // namespace

// Needs extern so that the module's description in another file can refer to it.
extern const Catalogue observerCatalogue{error, names};

namespace tarn {

TarnWinObserver::TarnWinObserver(PostNotice post) : m_post(std::move(post)) { LogConstruction(traceId, this); }
TarnWinObserver::~TarnWinObserver() { LogDestruction(traceId, this); }

int TarnWinObserver::OnCoreEvent(const ZCoreEvent& event) {
  // A configuration that cannot be read is dismissed here and not returned, so the sender of the
  // event always gets 0.
  if (const int failed = HandleHardwareConfigurationChange(event)) Dismiss(failed, this);
  HandleFault(event);
  return 0;
}

int TarnWinObserver::HandleHardwareConfigurationChange(const ZCoreEvent& event) {
  const auto* change = dynamic_cast<const ZCoreDeviceHardwareConfigurationChangeEvent*>(&event);
  if (!change) return 0;
  if (change->GetDeviceName() == "Z-Network driver") return HandleControllerChange(change->GetConfiguration());
  if (change->GetDeviceName() == "Probe feedback driver") return HandleProbeChange(change->GetConfiguration());
  return 0;
}

int TarnWinObserver::HandleControllerChange(const std::string& configuration) {
  xml::Document document;
  if (!document.Parse(configuration)) return Raise(error.malformedControllers, this);
  xml::Cursor top = document.Top();
  if (!top.Find("Configuration")) return RaiseMissing(error.incompleteControllers, this, "<Configuration>");

  // Both sets are completed before Replace is called. An error on the way therefore leaves
  // m_present as it was and posts nothing.
  Identities controllers, cameras;
  std::string identity;
  for (xml::Cursor controller = top.Inside(); controller.Find("Controller");) {
    if (!controller.Inside().Read("Identity", identity))
      return RaiseMissing(error.incompleteControllers, this, "<Identity>");
    controllers.insert(identity);
    // Cameras of all controllers go into one set, so they are counted for the whole network.
    for (xml::Cursor camera = controller.Inside(); camera.Find("Camera");) {
      if (!camera.Inside().Read("Identity", identity))
        return RaiseMissing(error.incompleteControllers, this, "<Identity>");
      cameras.insert(identity);
    }
  }
  // Replace posts its Found and Lost notices itself, so they precede the counts in the queue.
  const int controllerCount = Replace(Notice::Controller, std::move(controllers));
  const int cameraCount = Replace(Notice::Camera, std::move(cameras));
  m_post({.kind = Notice::NetworkCounts, .counts = {controllerCount, cameraCount}});
  return 0;
}

int TarnWinObserver::HandleProbeChange(const std::string& configuration) {
  xml::Document document;
  if (!document.Parse(configuration)) return Raise(error.malformedProbes, this);
  xml::Cursor top = document.Top();
  if (!top.Find("Configuration")) return RaiseMissing(error.incompleteProbes, this, "<Configuration>");

  Identities wands, tesselProbes;
  std::string identity;
  for (xml::Cursor probe = top.Inside(); probe.Find("Probe");) {
    if (!probe.Inside().Read("Identity", identity)) return RaiseMissing(error.incompleteProbes, this, "<Identity>");
    // The beginning of the identity decides the kind. A probe with neither beginning is left out
    // of both counts.
    if (identity.starts_with("WPX")) wands.insert(identity);
    if (identity.starts_with("ZWP")) tesselProbes.insert(identity);
  }
  const int wandCount = Replace(Notice::Wand, std::move(wands));
  const int tesselCount = Replace(Notice::TesselProbe, std::move(tesselProbes));
  m_post({.kind = Notice::ProbeCounts, .counts = {wandCount, tesselCount}});
  return 0;
}

// Answers how many there are now. Nothing is announced when their number stays the same: one was only replaced by
// another.
int TarnWinObserver::Replace(Notice::Subject what, Identities present) {
  Identities& known = m_present[what];
  const bool isMore = present.size() > known.size();
  const Identities &more = isMore ? present : known, &fewer = isMore ? known : present;
  Identities changed;
  // The difference is taken from the larger set: with A, B and C known and only A present, B and C
  // are Lost; the other way round they are Found. The algorithm needs both sets in sorted order.
  std::ranges::set_difference(more, fewer, std::inserter(changed, changed.end()));
  if (more.size() > fewer.size()) {
    for (const std::string& identity : changed) m_post({isMore ? Notice::Found : Notice::Lost, identity, what});
  }
  // Only now, because `more` and `fewer` refer to these two sets.
  known = std::move(present);
  return static_cast<int>(known.size());
}

// A fault while the core is created ends the program, unless the core has ignored the fault: then the server works
// without the part that failed.
void TarnWinObserver::HandleFault(const ZCoreEvent& event) {
  const auto* fault = dynamic_cast<const ZCoreFaultEvent*>(&event);
  // Puts the errors of the event into the error handler first, as the report for CoreFault below
  // is read from there.
  if (m_isReplay && fault) Dismiss(UnpackFaultEvent(*fault), this);
  // Outside a replay every fault is tolerated, during one only an ignored fault. An overload
  // matters only during a replay.
  if (fault && (!m_isReplay || dynamic_cast<const ZCoreIgnoredFaultEvent*>(fault))) {
    TellFault(*fault);
  } else if (m_isReplay && (fault || dynamic_cast<const ZCoreActionOverloadEvent*>(&event))) {
    m_post({Notice::CoreFault, GetErrorHandler().GetErrorReport(-1)});
  }
}

int TarnWinObserver::UnpackFaultEvent(const ZCoreFaultEvent& event) {
  // The errors of the event are set first, and then this method's own row is pushed on top of
  // them.
  GetErrorHandler().SetErrors(event.GetErrors());
  return Push(error.unpackingFault, this);
}

// Some faults come back in every pass, or whenever something is tried again: they are told once.
void TarnWinObserver::TellFault(const ZCoreFaultEvent& event) {
  const auto [last, isNew] = m_lastFaults.try_emplace(event.GetErrorCodes());
  // Read before Start sets the clock back. As each return restarts it, a fault at 0, 4 and 8
  // seconds is told once, and again at 14, since 6 seconds have passed by then.
  const bool isOver = last->second.GetElapsedMilliseconds() > longestRetry_ms;
  last->second.Start();
  if (isNew || isOver) m_post({Notice::ToleratedFault, event.GetErrorText()});
}

}  // namespace tarn
