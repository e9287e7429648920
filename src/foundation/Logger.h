#pragma once

#include <array>
#include <atomic>
#include <cstdint>
#include <iosfwd>
#include <map>
#include <memory>
#include <mutex>
#include <source_location>
#include <string>
#include <string_view>
#include <vector>

#include "platform/Clock.h"

struct TraceNames;

enum class EventType : std::int32_t {
  RootError = -105,
  CascadeError = -104,
  DismissedError = -103,
  StateChange = -25,
  Notify = -23,
  Update = -22,
  Construction = -14,
  Destruction = -13,
  Assertion = -2,
  Value = -1,  // a number worth recording
  TimingPoint = 0
};

// Remembers the last 131072 events of all threads in memory, without a lock, cheaply enough for the measuring path.
// Names stay out of the records: they are registered once, and joined when somebody asks for the log.
class ZLogger {
 public:
  static constexpr std::uint32_t ringSize = 131072;

  // An event as it stands in the ring and in dumps: 36 bytes, little-endian.
  struct Record {
    std::uint32_t timeLow, timeHigh;
    std::int32_t type, value, traceId, point;
    std::uint32_t object, regarding, thread;

    std::int64_t Time() const { return static_cast<std::int64_t>(std::uint64_t{timeHigh} << 32 | timeLow); }
    bool operator==(const Record&) const = default;
  };
  static_assert(sizeof(Record) == 36);

  using Names = std::map<std::int32_t, std::string>;
  enum NameMap { EventTypes, Classes, States, TimingPoints, Objects, Threads, nameMaps };

  static void CreateLogger();  // does nothing when there is one
  static void DeleteLogger();  // from now on nothing is logged; its memory stays, for threads that are just logging
  static ZLogger* Get() { return instance.load(std::memory_order_acquire); }

  // The first name registered for a key stays.
  static void Register(const TraceNames& names);
  static void RegisterEventTypeDescription(int type, std::string_view text);
  static void RegisterClassName(int traceId, std::string_view text);
  static void RegisterStateName(int traceId, int state, std::string_view text);
  static void RegisterTimingPointName(int traceId, int point, std::string_view text);
  static void RegisterObjectName(const void* object, std::string_view text);
  static void UnregisterObjectName(const void* object);
  static void RegisterThreadName(std::string_view text);  // of the calling thread

  void LogEvent(EventType type, std::int32_t value, std::int32_t traceId, std::int32_t point, const void* object,
                const void* regarding) {
    const std::uint32_t slot = (m_counter.fetch_add(1, std::memory_order_relaxed) + 1) % ringSize;
    const auto time = static_cast<std::uint64_t>(platform::PerformanceCounter());
    auto* field = m_ring[slot].data();
    const auto store = [&](std::uint32_t number) { (field++)->store(number, std::memory_order_relaxed); };
    store(static_cast<std::uint32_t>(time));
    store(static_cast<std::uint32_t>(time >> 32));
    store(static_cast<std::uint32_t>(type));
    store(static_cast<std::uint32_t>(value));
    store(static_cast<std::uint32_t>(traceId));
    store(static_cast<std::uint32_t>(point));
    store(AddressKey(object));
    store(AddressKey(regarding));
    store(platform::ThreadId());
  }

  // For those who write the log: a readable text, or the parts of a binary dump.
  int WriteFormatted(const std::string& fileName, std::string_view application, std::string_view build);
  void WriteEvents(std::ostream& text);
  std::uint32_t NewestSlot() const { return m_counter.load(std::memory_order_relaxed) % ringSize; }
  std::vector<Record> CopyRing() const;
  Names CopyNames(NameMap map);
  std::int64_t GetReferenceTime() const { return m_referenceTime; }   // the counter when the logger was created
  std::int64_t GetWallClockSeconds() const { return m_wallClock_s; }  // the wall clock at that moment
  std::uint16_t GetWallClockMilliseconds() const { return m_wallClock_ms; }
  std::recursive_mutex& GetDumpLock() { return m_dumpLock; }  // held by whoever writes a dump

 private:
  ZLogger();
  ~ZLogger() = delete;  // a thread may be inside LogEvent at any time

  static std::uint32_t AddressKey(const void* object) {
    return static_cast<std::uint32_t>(reinterpret_cast<std::uintptr_t>(object));
  }
  static void Name(NameMap map, std::int32_t key, std::string_view text);

  struct LockedNames {
    std::mutex lock;
    Names names;
  };

  static std::atomic<ZLogger*> instance;

  std::unique_ptr<std::array<std::atomic<std::uint32_t>, 9>[]> m_ring;
  std::atomic<std::uint32_t> m_counter{0xFFFFFFFF};
  std::int64_t m_referenceTime = 0, m_wallClock_s = 0;
  std::uint16_t m_wallClock_ms = 0;
  std::array<LockedNames, nameMaps> m_names;
  std::recursive_mutex m_dumpLock;
};

// Logs one event, or nothing while there is no logger. It takes no lock and never fails.
inline void LogEvent(EventType type, std::int32_t value, std::int32_t traceId, std::int32_t point,
                     const void* object = nullptr, const void* regarding = nullptr) {
  if (ZLogger* logger = ZLogger::Get()) logger->LogEvent(type, value, traceId, point, object, regarding);
}

// The usual events of a class. `point` of a trace is the number of the method entered.
inline void LogTrace(std::int32_t traceId, std::int32_t point, const void* object, std::int32_t value = 0) {
  LogEvent(EventType::TimingPoint, value, traceId, point, object);
}
inline void LogConstruction(std::int32_t traceId, const void* object,
                            std::source_location place = std::source_location::current()) {
  LogEvent(EventType::Construction, 0, traceId, static_cast<std::int32_t>(place.line()), object);
}
inline void LogDestruction(std::int32_t traceId, const void* object,
                           std::source_location place = std::source_location::current()) {
  LogEvent(EventType::Destruction, 0, traceId, static_cast<std::int32_t>(place.line()), object);
}
inline void LogStateChange(std::int32_t traceId, std::int32_t state, const void* object,
                           std::source_location place = std::source_location::current()) {
  LogEvent(EventType::StateChange, state, traceId, static_cast<std::int32_t>(place.line()), object);
}

inline std::int64_t GetPerformanceFrequency() { return platform::performanceFrequency; }
inline std::int64_t GetElapsedMicroseconds(std::int64_t a, std::int64_t b) {
  return (b - a) / (platform::performanceFrequency / 1000000);
}
void FormatPerformanceTime(std::ostream& text, std::int64_t a, std::int64_t b, std::int64_t frequency);
