/*
 * Turns camera cycles and trigger times into one set of cycles per trigger. Cycles wait in a queue
 * for each camera, triggers in a single queue in the cameras' time. Interpolate serves triggers
 * from the front: AdvanceTo brings each camera's queue to the window for that time, then one set
 * is sent for all cameras together, and only then does the trigger leave. A new trigger or a full
 * camera queue sets this going, and FinishProcessing serves what is left. Initialise must come
 * first, as it makes the camera queues.
 */
#include "mirel/resampling/InterpolationBuffer.h"

#include <algorithm>
#include <array>

#include "foundation/Catalogue.h"
#include "mirel/resampling/ExternalSyncSettings.h"
#include "mirel/sync/ClockConversion.h"

namespace {

constexpr struct {
  ErrorRow takingCycles{205300, Cascade,
                        "ZInterpolationBuffer::OnAlignedCycle() \n\t (ZINTERPOLATIONBUFFER_ONALIGNEDCYCLE)"};
  ErrorRow takingTrigger{205301, Cascade, "ZInterpolationBuffer::OnTrigger() \n\t (ZINTERPOLATIONBUFFER_ONTRIGGER)"};
  ErrorRow interpolating{205302, Cascade,
                         "ZInterpolationBuffer::Interpolate() \n\t (ZINTERPOLATIONBUFFER_INTERPOLATE)"};
  ErrorRow sendingFake{205303, Cascade,
                       "ZInterpolationBuffer::SendFakeCycle() \n\t (ZINTERPOLATIONBUFFER_SENDFAKECYCLE)"};
  ErrorRow wrongCameraCount{205304, Root,
                            "ZInterpolationBuffer::OnAlignedCycle() \n\t Error: Wrong number of cameras "
                            "(ZINTERPOLATIONBUFFER_ONALIGNEDCYCLE_WRONGNUMBEROFCAMERAS)"};
  ErrorRow finishing{205305, Cascade,
                     "ZInterpolationBuffer::FinishProcessing() \n\t (ZINTERPOLATIONBUFFER_FINISHPROCESSING)"};
} error;

constexpr std::int32_t traceId = 2053;
// These values tie each LogTrace call to its name in the table below, so a new one needs a row
// there.
enum Trace { Initialising, Finishing, TakingCycles, TakingTrigger, Interpolating, SendingFake };
constexpr TraceNames names[] = {{traceId,
                                 "ZInterpolationBuffer",
                                 {{Initialising, "Initialise()"},
                                  {Finishing, "FinishProcessing()"},
                                  {TakingCycles, "OnAlignedCycle()"},
                                  {TakingTrigger, "OnTrigger()"},
                                  {Interpolating, "Interpolate()"},
                                  {SendingFake, "SendFakeCycle()"}}}};

constexpr int cameraCapacity = ExternalSyncSettings::mostCyclesHeldBack + 100;  // those of a short stall too
constexpr int longestGap = 5;  // periods of the cameras: a few skipped cycles can be made up for

std::unique_ptr<ZInterpolator> MakeInterpolator(bool quadratic) {
  if (quadratic) return std::make_unique<ZQuadraticInterpolator>();
  return std::make_unique<ZLinearInterpolator>();
}

// Changes only the statuses; the values themselves stay those of the template.
void MarkNotMeasured(auto&... lists) {
  const auto mark = [](auto& values) {
    for (ZValue& value : values) value.SetStatus(ZInterpolationBuffer::notMeasured);
  };
  (mark(lists), ...);
}

}  // namespace

// A const object is otherwise local to its source, and the module's list refers to this one from
// another.
extern const Catalogue interpolationBufferCatalogue{error, names};

ZInterpolationBuffer::ZInterpolationBuffer(ZInterpolationBufferClient& client, bool quadratic, int triggerLatency,
                                           int triggerCapacity)
    : m_client(client),
      m_interpolator(MakeInterpolator(quadratic)),
      m_triggerLatency(std::max(triggerLatency, 0)),
      m_triggerQueue(triggerCapacity) {}

void ZInterpolationBuffer::Initialise(int cameraCount, std::int64_t cameraPeriod, const ZValueCycle& templateCycle) {
  LogTrace(traceId, Initialising, this, cameraCount);
  m_longestGap = static_cast<double>(longestGap * cameraPeriod);
  m_triggerQueue.Clear();
  m_cameraQueues.clear();
  for (int i = 0; i < cameraCount; ++i) m_cameraQueues.emplace_back(cameraCapacity);
  ZValueCycle fake = templateCycle;
  MarkNotMeasured(fake.scalars, fake.points, fake.poses, fake.centroids);
  m_fakeCycles.assign(m_cameraQueues.size(), fake);
  // One output for each camera: SendResampledCycle writes into them by index and uses them again
  // for every trigger.
  m_outputCycles = m_fakeCycles;
}

void ZInterpolationBuffer::Clear() {
  m_triggerQueue.Clear();
  for (CycleQueue& queue : m_cameraQueues) queue.Clear();
}

int ZInterpolationBuffer::OnAlignedCycle(CycleKind kind, CycleSet cycles) {
  LogTrace(traceId, TakingCycles, this, static_cast<std::int32_t>(kind));
  if (cycles.size() != m_cameraQueues.size()) return Raise(error.wrongCameraCount, this);
  // Cycles of other kinds do not queue, so they can overtake real-time ones that came before them.
  const int failed = kind == CycleKind::RealTime ? Store(cycles) : m_client.OnResampledCycle(kind, cycles);
  return failed ? Push(error.takingCycles, this) : 0;
}

// Waiting triggers are otherwise served only when the next trigger comes. Where triggers are rare, the full queue would
// by then have dropped the cycles that they need: so they are served before it drops any.
int ZInterpolationBuffer::Store(CycleSet cycles) {
  const auto isFull = [](const CycleQueue& queue) { return queue.GetCount() == cameraCapacity; };
  if (const int failed = std::ranges::any_of(m_cameraQueues, isFull) ? Interpolate(m_triggerLatency) : 0) return failed;
  for (std::size_t i = 0; CycleQueue & queue : m_cameraQueues) {
    // Asked again for each queue, as serving triggers may have dropped cycles and made room
    // already.
    if (isFull(queue)) queue.PopFront();
    if (const int failed = queue.PushBack(cycles[i++])) return failed;
  }
  return 0;
}

int ZInterpolationBuffer::OnTrigger(std::uint64_t localTime) {
  LogTrace(traceId, TakingTrigger, this);
  // Converted once, on arrival, with the clock parameters of that moment. The driver answers 0
  // while it has none.
  const auto time = static_cast<std::int64_t>(m_client.GetCameraTime(localTime));
  return m_triggerQueue.PushBack(time) || Interpolate(m_triggerLatency) ? Push(error.takingTrigger, this) : 0;
}

// When a silent camera's cycles are no longer waited for, all waiting triggers get theirs at once. The device's
// channels have no more room than this queue, so that must happen before the queue is full.
bool ZInterpolationBuffer::IsNearlyFull() const {
  // With a capacity of 1010 and a latency of 10, the limit is 750 beyond those held back: true
  // from 761 triggers on.
  return m_triggerQueue.GetCount() - m_triggerLatency > (GetTriggerCapacity() - m_triggerLatency) * 3 / 4;
}

int ZInterpolationBuffer::FinishProcessing() {
  LogTrace(traceId, Finishing, this);
  // Nothing is held back any more. This stops at the first trigger for which a camera lacks
  // cycles; no more will come, so that one and those after it get fakes.
  int failed = Interpolate(0);
  while (!failed && m_triggerQueue.Front()) failed = SendFakeCycle();
  if (failed) return Push(error.finishing, this);
  Clear();
  return 0;
}

int ZInterpolationBuffer::Interpolate(int triggersToKeep) {
  // With a latency of 2 and five triggers waiting, at most three are served. Each pass must take
  // one trigger off the queue, which both Send methods do when they succeed.
  while (m_triggerQueue.GetCount() > triggersToKeep) {
    LogTrace(traceId, Interpolating, this);
    const std::int64_t time = *m_triggerQueue.Front();
    Fit fit = Fit::TooEarly;  // in the end that of the last camera
    for (CycleQueue& queue : m_cameraQueues) {
      fit = AdvanceTo(time, queue);
      // One waiting camera holds up the whole set. The trigger stays in front and is tried again
      // at the next call.
      if (fit == Fit::Waiting) return 0;
    }
    if (fit == Fit::TooEarly ? SendFakeCycle() : SendResampledCycle(time)) return Push(error.interpolating, this);
  }
  return 0;
}

bool ZInterpolationBuffer::IsClose(std::int64_t earlier, std::int64_t later) const {
  // The difference has a sign, so a later time that in fact lies before the earlier one counts as
  // close.
  return TimeBetween(static_cast<std::uint64_t>(later), static_cast<std::uint64_t>(earlier)) <= m_longestGap;
}

// Drops cycles until the oldest ones are the window for this time: the two around it, or the three around the nearest.
// A camera may give a cycle a wrong time, or its clock may be set: then times do not ascend everywhere.
ZInterpolationBuffer::Fit ZInterpolationBuffer::AdvanceTo(std::int64_t time, CycleQueue& queue) const {
  const int required = m_interpolator->GetRequiredCycles(), count = queue.GetCount();
  if (count < required) return Fit::Waiting;
  const auto aheadOfTrigger = [&](int index) {
    return TimeBetween(static_cast<std::uint64_t>(queue.Get(index)->time), static_cast<std::uint64_t>(time));
  };
  const auto isBetween = [&](int later) {
    return aheadOfTrigger(later - 1) <= 0 && aheadOfTrigger(later) > 0 &&
           IsClose(queue.Get(later - 1)->time, queue.Get(later)->time);
  };
  // Looks for the first neighbours with the trigger between them and no long gap. A trigger
  // exactly at a cycle's time belongs to the pair that this cycle begins.
  int later = 1;
  while (later < count && !isBetween(later)) ++later;
  if (later == count) {  // if only the newest cycle is later, its time may be wrong: wait for one more
    if (aheadOfTrigger(count - 1) <= 0 || aheadOfTrigger(count - 2) <= 0) return Fit::Waiting;
    // No close pair was found, but the newest cycle is known to be later than the trigger, so this
    // ends within the queue. Starting at 1 keeps later - 1 valid even if all cycles are later.
    for (later = 1; aheadOfTrigger(later) <= 0;) ++later;
  }

  const double sinceEarlier = -aheadOfTrigger(later - 1);
  const bool isNearerToEarlier = sinceEarlier >= 0 && sinceEarlier < aheadOfTrigger(later);
  // Take cycles at 0, 1000 and 2000. For a trigger at 1300, later is 2: two required cycles give a
  // drop of 1 and the window 1000, 2000. Three give 0, as 1000 is nearer, and all are kept. At
  // 1700 the nearest is 2000, so one is dropped and the cycle after 2000 is awaited.
  int drop = later - required / 2 - (required % 2 == 1 && isNearerToEarlier);
  // Happens only with three required cycles, when the oldest one is the nearest and has none
  // before it: above, for a trigger at 200.
  if (drop < 0) return Fit::TooEarly;
  for (; drop > 0; --drop) queue.PopFront();
  return queue.GetCount() < required ? Fit::Waiting : Fit::Found;
}

bool ZInterpolationBuffer::IsUsable(ZInterpolator::Window window, std::int64_t time) const {
  const auto isBroken = [this](const ZValueCycle* a, const ZValueCycle* b) {
    // Times must strictly ascend, because the interpolation divides by their differences.
    return a->time >= b->time || !IsClose(a->time, b->time);
  };
  // Both checks are one-sided: they refuse only a trigger that lies more than the longest gap
  // before the first cycle or after the last. A shorter way outside the window is still computed.
  return std::ranges::adjacent_find(window, isBroken) == window.end() && IsClose(time, window.front()->time) &&
         IsClose(window.back()->time, time);
}

int ZInterpolationBuffer::SendResampledCycle(std::int64_t time) {
  const auto required = static_cast<std::size_t>(m_interpolator->GetRequiredCycles());
  for (std::size_t camera = 0; camera < m_cameraQueues.size(); ++camera) {
    std::array<const ZValueCycle*, ZInterpolator::mostCycles> cycles{};
    for (std::size_t i = 0; i < required; ++i) cycles[i] = m_cameraQueues[camera].Get(static_cast<int>(i));
    const ZInterpolator::Window window = std::span(cycles).first(required);
    ZValueCycle& output = m_outputCycles[camera];
    if (IsUsable(window, time)) {
      m_interpolator->Interpolate(window, time, output);
    } else {
      // Only this camera gets a fake; the others in the set keep their interpolated values.
      output = m_fakeCycles[camera];
    }
    // All cameras of a set share one id, that of the first camera's oldest cycle. It is set here,
    // after the output has been filled or replaced.
    output.id = m_cameraQueues.front().Front()->id;
    output.time = time;
  }
  const int failed = m_client.OnResampledCycle(CycleKind::RealTime, m_outputCycles);
  // If the client fails, the trigger stays in the queue.
  return failed ? failed : m_triggerQueue.PopFront();
}

int ZInterpolationBuffer::SendFakeCycle() {
  LogTrace(traceId, SendingFake, this);
  // Only the time is new; the id and the values remain those of the template.
  for (ZValueCycle& cycle : m_fakeCycles) cycle.time = *m_triggerQueue.Front();
  if (m_client.OnResampledCycle(CycleKind::RealTime, m_fakeCycles)) return Push(error.sendingFake, this);
  return m_triggerQueue.PopFront();
}
