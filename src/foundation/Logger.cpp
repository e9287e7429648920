#include "foundation/Logger.h"

#include "foundation/LoggerErrors.h"
#include "platform/WallClock.h"

namespace {

constexpr TraceNames names[] = {{1200, "ZLogger"}};

constexpr NumberedName eventTypes[] = {{-105, "Root_error"},  {-104, "Cascade_error"}, {-103, "Dismissed_error"},
                                       {-25, "State_change"}, {-23, "Notify"},         {-22, "Update"},
                                       {-14, "Construction"}, {-13, "Destruction"},    {-2, "Assertion"},
                                       {-1, "Timing_point"},  {0, "Timing_point"}};

}  // namespace

extern const Catalogue loggerCatalogue{loggerError, names};

std::atomic<ZLogger*> ZLogger::instance = nullptr;

void ZLogger::CreateLogger() {
  if (Get()) return;
  static ZLogger* const logger = new ZLogger;
  instance.store(logger, std::memory_order_release);
}

void ZLogger::DeleteLogger() { instance.store(nullptr, std::memory_order_release); }

ZLogger::ZLogger() : m_ring(new std::array<std::atomic<std::uint32_t>, 9>[ringSize]()) {
  m_referenceTime = platform::PerformanceCounter();
  const platform::WallClockTime now = platform::ReadWallClock();
  m_wallClock_s = now.seconds;
  m_wallClock_ms = now.milliseconds;
  for (const auto& [type, text] : eventTypes) m_names[EventTypes].names.emplace(type, text);
}

void ZLogger::Name(NameMap map, std::int32_t key, std::string_view text) {
  ZLogger* logger = Get();
  if (!logger) return;
  const std::lock_guard guard(logger->m_names[map].lock);
  logger->m_names[map].names.emplace(key, text);
}

void ZLogger::Register(const TraceNames& trace) {
  RegisterClassName(trace.traceId, trace.className);
  for (const auto& [number, text] : trace.timingPoints) RegisterTimingPointName(trace.traceId, number, text);
  for (const auto& [number, text] : trace.states) RegisterStateName(trace.traceId, number, text);
}

void ZLogger::RegisterEventTypeDescription(int type, std::string_view text) { Name(EventTypes, type, text); }
void ZLogger::RegisterClassName(int traceId, std::string_view text) { Name(Classes, traceId, text); }
void ZLogger::RegisterStateName(int traceId, int state, std::string_view text) {
  Name(States, traceId * 100 + state, text);
}
void ZLogger::RegisterTimingPointName(int traceId, int point, std::string_view text) {
  Name(TimingPoints, traceId * 100 + point, text);
}
void ZLogger::RegisterObjectName(const void* object, std::string_view text) {
  Name(Objects, static_cast<std::int32_t>(AddressKey(object)), text);
}
void ZLogger::RegisterThreadName(std::string_view text) {
  Name(Threads, static_cast<std::int32_t>(platform::ThreadId()), text);
}

void ZLogger::UnregisterObjectName(const void* object) {
  ZLogger* logger = Get();
  if (!logger) return;
  const std::lock_guard guard(logger->m_names[Objects].lock);
  logger->m_names[Objects].names.erase(static_cast<std::int32_t>(AddressKey(object)));
}

ZLogger::Names ZLogger::CopyNames(NameMap map) {
  const std::lock_guard guard(m_names[map].lock);
  return m_names[map].names;
}

std::vector<ZLogger::Record> ZLogger::CopyRing() const {
  std::vector<Record> copy(ringSize);
  for (std::uint32_t slot = 0; slot < ringSize; ++slot) {
    const auto field = [&](int i) { return m_ring[slot][i].load(std::memory_order_relaxed); };
    const auto number = [&](int i) { return static_cast<std::int32_t>(field(i)); };
    copy[slot] = {field(0), field(1), number(2), number(3), number(4), number(5), field(6), field(7), field(8)};
  }
  return copy;
}
