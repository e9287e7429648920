/*
 * Keeps opening connections until a freshly started Tarn admits one, then folds its requests and
 * their answers into single calls. JoinSoon polls in the same way for a probe service.
 */
#pragma once

#include <gtest/gtest.h>

#include <optional>

#include "foundation/Stopwatch.h"
#include "peers/TarnClient.h"
#include "peers/probe/ProbeService.h"
#include "probe/Documents.h"

// A client of a Tarn that has just been started.
class Client {
 public:
  // Each round destroys the refused client and builds a new one in place; a server that stays
  // closed for 30 seconds ends in an exception.
  Client() {
    for (const ZStopwatch watch; !m_peer.emplace().IsAdmitted(); SleepMilliseconds(10)) {
      if (watch.GetElapsedMilliseconds() > 30000) throw std::runtime_error("Tarn admits nobody");
    }
  }
  peers::TarnClient* operator->() { return &*m_peer; }

  std::string Describe() {
    m_peer->Ask(peers::QueueDescribe, peers::U16(1));
    return m_peer->Receive(peers::ResultStringSuccess).Document();
  }
  // Answers the document as it comes back.
  std::string Initialise(const std::string& document, unsigned result = peers::ResultStringSuccess) {
    m_peer->Ask(peers::QueueInitialise, peers::U16(1) + peers::Text(peers::Compress(document)));
    const auto answer = m_peer->Receive(result);
    // An answer of another class becomes an empty string, so comparing it with the document fails.
    return answer.classId == result ? answer.Document() : "";
  }
  bool Do(unsigned command, const std::string& arguments = {}) {
    // The command doubles as the request number, which the result must bring back.
    m_peer->Ask(command, peers::U16(command) + arguments);
    return m_peer->Receive(peers::ResultSuccess).Number() == command;
  }

 private:
  std::optional<peers::TarnClient> m_peer;
};

inline bool JoinSoon(peers::ProbeService& service) {
  for (const ZStopwatch watch; watch.GetElapsedMilliseconds() < 40000; SleepMilliseconds(10)) {
    if (service.Join()) return true;
  }
  return false;
}
