/*
 * Lets a handler look at the oldest waiting time stamp and then remove it, as two separate steps.
 * Both steps first report an error that was put off earlier, so it surfaces once, from whichever
 * is called first.
 */
#include "mirel/trigger/TriggerDriver.h"

#include <utility>

#include "foundation/Catalogue.h"

namespace {

constexpr struct {
  ErrorRow nothingToPop{1264300, Root, "ZTriggerDriver::PopFront() \n\t (ZTRIGGERDRIVER_POPFRONT)"};
  ErrorRow failedBeforeFront{
      1264303, Root,
      "ZTriggerDriver::Front() \n\t Error: Error occurred earlier (ZTRIGGERDRIVER_FRONT_POSTPONEDERROR)"};
  ErrorRow failedBeforePop{
      1264304, Root,
      "ZTriggerDriver::PopFront() \n\t Error: Error occurred earlier (ZTRIGGERDRIVER_POPFRONT_POSTPONEDERROR)"};
} error;

constexpr TraceNames names[] = {{12643, "ZTriggerDriver"}};

}  // namespace

extern const Catalogue triggerDriverCatalogue{error, names};

int ZTriggerDriver::Front(std::uint64_t& timestamp) {
  // The exchange clears the flag while reading it: this call fails without touching timestamp or
  // the queue, and the next one works normally again.
  if (std::exchange(m_postponedError, false)) return Raise(error.failedBeforeFront, this);
  timestamp = IsEmpty() ? 0 : *m_triggerQueue.Front();
  return 0;
}

int ZTriggerDriver::PopFront() {
  if (std::exchange(m_postponedError, false)) return Raise(error.failedBeforePop, this);
  return m_triggerQueue.PopFront() ? Raise(error.nothingToPop, this) : 0;
}
