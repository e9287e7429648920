#pragma once

#include <deque>
#include <memory>
#include <vector>

#include "mirel/resampling/Interpolators.h"
#include "mirel/wire/CycleSet.h"
#include "values/Fifo.h"

class ZInterpolationBufferClient {
 public:
  virtual ~ZInterpolationBufferClient() = default;
  virtual int OnResampledCycle(CycleKind kind, CycleSet cycles) = 0;
  virtual std::uint64_t GetCameraTime(std::uint64_t localTime) = 0;
};

// Cameras measure at their own instants, people want values at those of a trigger. This keeps the newest cycles and the
// triggers that no cycle has passed yet, and makes exactly one set of cycles for each trigger. A camera's cycle in it
// is interpolated from those around the trigger, and fake where they lie too far from each other or from the trigger.
class ZInterpolationBuffer {
 public:
  static constexpr std::int32_t notMeasured = 29005;  // the status of all values of a fake cycle

  // The latency is the number of newest triggers that are held back; the capacity holds them too.
  ZInterpolationBuffer(ZInterpolationBufferClient& client, bool quadratic, int triggerLatency, int triggerCapacity);

  // The period is that of the cameras, in their time. The template says what a fake cycle holds.
  void Initialise(int cameraCount, std::int64_t cameraPeriod, const ZValueCycle& templateCycle);
  int OnAlignedCycle(CycleKind kind, CycleSet cycles);  // diagnostic ones are passed on at once
  int OnTrigger(std::uint64_t localTime);
  bool IsNearlyFull() const;  // of triggers that wait for cycles
  bool IsFull() const { return m_triggerQueue.GetCount() == GetTriggerCapacity(); }
  int GetTriggerCapacity() const { return m_triggerQueue.GetCapacity(); }
  int FinishProcessing();  // the run is over: its last triggers get their cycles, and nothing of it is left
  void Clear();

 private:
  using CycleQueue = ZFifo<ZValueCycle>;
  enum class Fit { Waiting, TooEarly, Found };

  int Store(CycleSet cycles);
  int Interpolate(int triggersToKeep);
  Fit AdvanceTo(std::int64_t time, CycleQueue& queue) const;
  bool IsClose(std::int64_t earlier, std::int64_t later) const;
  bool IsUsable(ZInterpolator::Window window, std::int64_t time) const;
  int SendResampledCycle(std::int64_t time);
  int SendFakeCycle();

  ZInterpolationBufferClient& m_client;
  const std::unique_ptr<ZInterpolator> m_interpolator;
  const int m_triggerLatency;
  double m_longestGap = 0;
  ZFifo<std::int64_t> m_triggerQueue;  // in the cameras' time
  std::deque<CycleQueue> m_cameraQueues;
  std::vector<ZValueCycle> m_outputCycles, m_fakeCycles;
};
