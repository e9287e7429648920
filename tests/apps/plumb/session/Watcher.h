/*
 * Gives the tests a session without a window, and the means to wait for what it does. The session
 * reports through the frontend, whose notices are collected under a lock, as they may come from
 * the worker's thread while a test reads them. Tree and records are shared with the listener and
 * read directly. Eventually polls a condition, and Hears does so for a number of notices.
 */
#pragma once

#include <algorithm>
#include <functional>
#include <mutex>
#include <optional>
#include <string>
#include <vector>

#include "apps/plumb/session/WorkerThread.h"

// Stands where the window would, and remembers what it is told.
class Watcher {
 public:
  // The second function keeps a pointer to this object, which must therefore outlive the frontend
  // and stay where it is.
  plumb::Frontend GetFrontend() {
    return {[](const char* text) { return std::string(text); },
            [this](plumb::Notice notice) {
              const std::lock_guard lock(m_lock);
              m_notices.push_back(std::move(notice));
            }};
  }

  // Without the time with which some begin.
  std::vector<std::string> GetLines() const {
    const std::lock_guard lock(m_lock);
    std::vector<std::string> lines;
    for (const plumb::Notice& notice : m_notices) {
      // A line that begins with a bracket loses its first 10 characters, and others are kept
      // whole, leading spaces included.
      if (notice.kind == plumb::Notice::LogLine) lines.push_back(notice.text.substr(notice.text[0] == '[' ? 10 : 0));
    }
    return lines;
  }
  // GetLines takes the lock itself. The mutex is not recursive, so no caller may hold it already.
  std::ptrdiff_t Count(const std::string& line) const { return std::ranges::count(GetLines(), line); }
  std::ptrdiff_t Count(plumb::Notice::Kind kind) const { return CountWhere(kind, &plumb::Notice::kind); }
  std::ptrdiff_t Count(plumb::MeasurementCode code) const { return CountWhere(code, &plumb::Notice::code); }
  void Forget() {
    const std::lock_guard lock(m_lock);
    m_notices.clear();
  }

  plumb::PlumbTreeViewDataHolder tree;
  plumb::ZCameraMeasurementDataList records;

 private:
  std::ptrdiff_t CountWhere(auto value, auto member) const {
    const std::lock_guard lock(m_lock);
    return std::ranges::count(m_notices, value, member);
  }

  mutable std::mutex m_lock;
  std::vector<plumb::Notice> m_notices;
};

// Tries at once and then every 2 milliseconds, for up to 30 seconds. The condition may run many
// times, so what it does must bear repetition.
inline bool Eventually(const std::function<bool()>& isTrue) {
  for (const ZStopwatch watch; watch.GetElapsedMilliseconds() < 30000; SleepMilliseconds(2)) {
    if (isTrue()) return true;
  }
  return false;
}

// Plumb without its window.
struct RunningSession : Watcher {
  // The count covers everything since the start or the last Forget, so a repeated event needs a
  // higher number of times.
  bool Hears(const auto& what, std::ptrdiff_t times = 1) const {
    return Eventually([&] { return Count(what) >= times; });
  }

  // The order counts: the listener uses the members of the base, and the worker uses the listener.
  // Destruction runs backwards and ends the worker first.
  plumb::ZPlumbListener listener{{.backlogCount = 100}, tree, records, GetFrontend()};
  std::optional<plumb::ZPlumbWorkerThread> worker{std::in_place, listener};
};
