#include "foundation/LoggerText.h"

#include <cstdio>
#include <fstream>
#include <string>

#include "foundation/ErrorMap.h"
#include "foundation/LoggerErrors.h"
#include "foundation/NanosecondTime.h"
#include "foundation/Raise.h"
#include "platform/InstallationRoot.h"

namespace {

std::string Hexadecimal(std::uint32_t address) {
  char digits[9];
  std::snprintf(digits, sizeof digits, "%08X", address);
  return digits;
}

class EventText {
 public:
  EventText(const LogContents& log, std::int64_t start) : m_log(log), m_start(start) {}

  void Write(std::ostream& text, const ZLogger::Record& record) const {
    text << "% " << NameOr(ZLogger::EventTypes, record.type, "unknown event");
    WriteValue(text, record);
    text << " in_class " << NameOr(ZLogger::Classes, record.traceId, "(unknown)");
    WritePoint(text, record);
    text << " for_object " << Object(record.object);
    if (record.regarding != 0) text << " regarding " << Object(record.regarding);
    if (record.thread != 0) {
      text << " in_thread " << std::to_string(record.thread) << " ("
           << NameOr(ZLogger::Threads, static_cast<std::int32_t>(record.thread), "unknown") << ")";
    }
    text << "\n    ";
    FormatPerformanceTime(text, record.Time(), m_start, m_log.frequency);
    for (const std::uint32_t number :
         {static_cast<std::uint32_t>(record.type), static_cast<std::uint32_t>(record.value),
          static_cast<std::uint32_t>(record.traceId), static_cast<std::uint32_t>(record.point), record.object,
          record.regarding, record.thread}) {
      text << ", " << std::to_string(static_cast<std::int32_t>(number));
    }
    text << "\n";
  }

 private:
  const char* Find(ZLogger::NameMap map, std::int32_t key) const {
    const auto name = m_log.names[map].find(key);
    return name == m_log.names[map].end() ? nullptr : name->second.c_str();
  }
  const char* NameOr(ZLogger::NameMap map, std::int32_t key, const char* otherwise) const {
    const char* name = Find(map, key);
    return name ? name : otherwise;
  }
  std::string Object(std::uint32_t address) const {
    return Hexadecimal(address) + " (" + NameOr(ZLogger::Objects, static_cast<std::int32_t>(address), "unknown") + ")";
  }

  void WriteValue(std::ostream& text, const ZLogger::Record& record) const {
    switch (EventType(record.type)) {
      case EventType::RootError:
      case EventType::CascadeError:
      case EventType::DismissedError: {
        std::string error = GetErrorMap().GetText(record.value);
        for (char& c : error) {
          if (c == '\n' || c == '\t') c = '-';
        }
        text << " " << error;
        break;
      }
      case EventType::Value: text << " '" << std::to_string(record.value) << "'"; break;
      case EventType::StateChange:
        if (const char* state = Find(ZLogger::States, record.traceId * 100 + record.value)) {
          text << " to " << state;
        } else {
          text << " to state " << std::to_string(record.value);
        }
        break;
      default: break;
    }
  }

  void WritePoint(std::ostream& text, const ZLogger::Record& record) const {
    const std::string point = std::to_string(record.point);
    if (record.type < 0) {
      text << " at_line " << point;
    } else if (record.type > 0) {
      text << " at " << point;
    } else if (const char* name = Find(ZLogger::TimingPoints, record.traceId * 100 + record.point)) {
      text << " at " << name;
    } else {
      text << " at_point " << point;
    }
  }

  const LogContents& m_log;
  const std::int64_t m_start;
};

}  // namespace

void FormatPerformanceTime(std::ostream& text, std::int64_t a, std::int64_t b, std::int64_t frequency) {
  // Whole seconds first: nanoseconds times a million would leave 64 bits after a few hours.
  const std::int64_t difference = a - b;
  const std::int64_t microseconds = difference / frequency * 1000000 + difference % frequency * 1000000 / frequency;
  std::int64_t seconds = microseconds / 1000000, fraction = microseconds % 1000000;
  if (fraction < 0) {
    fraction += 1000000;
    --seconds;
  }
  std::string digits = std::to_string(fraction);
  digits.insert(0, 6 - digits.size(), '0');
  text << std::to_string(seconds) << "." << digits;
}

int ZLogger::WriteFormatted(const std::string& fileName, std::string_view application, std::string_view build) {
  const std::lock_guard guard(m_dumpLock);
  if (fileName.empty()) return Raise(loggerError.noFileName, this);
  std::ofstream file(platform::LocalPath(fileName), std::ios::binary);
  if (!file) return Raise(loggerError.cannotOpen, this);
  file << "Application" << application << "\nBuild" << build << "\n";
  WriteEvents(file);
  return file.flush() ? 0 : Raise(loggerError.cannotOpen, this);
}

void ZLogger::WriteEvents(std::ostream& text) {
  const std::lock_guard guard(m_dumpLock);
  LogContents log{.referenceTime = m_referenceTime,
                  .wallClock_s = m_wallClock_s,
                  .wallClock_ms = m_wallClock_ms,
                  .ring = CopyRing(),
                  .newestSlot = NewestSlot()};
  for (int map = 0; map < nameMaps; ++map) log.names[map] = CopyNames(NameMap(map));
  ::WriteEvents(text, log);
}

void WriteEvents(std::ostream& text, const LogContents& log) {
  constexpr std::uint32_t size = ZLogger::ringSize;
  std::uint32_t oldest = (log.newestSlot + 1) % size;
  if (log.ring[oldest] == ZLogger::Record{}) oldest = 0;
  const std::int64_t start = log.ring[oldest].Time();

  text << "%% Reference time: ";
  FormatPerformanceTime(text, log.referenceTime, start, log.frequency);
  text << " is approximately " << std::to_string(log.wallClock_ms) << "ms past " << FormatCalendarTime(log.wallClock_s)
       << "\n";
  text << "%%\n";

  const EventText events(log, start);
  for (std::uint32_t i = 0; i < size; ++i) {
    const ZLogger::Record& record = log.ring[(oldest + i) % size];
    if (record != ZLogger::Record{}) events.Write(text, record);
  }
}
