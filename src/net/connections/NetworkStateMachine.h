#pragma once

#include <functional>
#include <memory>

#include "foundation/Stopwatch.h"
#include "net/connections/NetworkConnection.h"
#include "xml/Document.h"

struct NetworkPeriods {
  std::int64_t connect_ms = 0;  // from the end of a failed attempt to the next one
  std::int64_t test_ms = 0;     // between tests of a running connection; 0 for none
};

// Brings a network connection up, lets it react to its messages, tests it now and then, and brings it up again when it
// is lost. A failure that repeats itself is reported once.
class ZZNetworkStateMachine {
 public:
  enum State : std::int32_t { IDLE, CONNECTING, RUNNING };

  // `report` finds the failure in the error tree.
  ZZNetworkStateMachine(std::string lanName, std::unique_ptr<ZNetworkConnection> connection,
                        const NetworkPeriods& periods, std::function<void()> report);
  ~ZZNetworkStateMachine();
  ZZNetworkStateMachine(const ZZNetworkStateMachine&) = delete;
  ZZNetworkStateMachine& operator=(const ZZNetworkStateMachine&) = delete;

  void Start();
  void Stop();
  int Go();  // one step
  State GetState() const { return m_state; }
  int Dump(xml::Cursor element) const;

 private:
  int Connect();
  int Run();
  void Report(int failed);

  const std::string m_lanName;
  const std::unique_ptr<ZNetworkConnection> m_connection;
  const NetworkPeriods m_periods;
  const std::function<void()> m_report;

  State m_state = IDLE;
  bool m_lanNamed = false;
  int m_reported = 0;  // root code of the last failure reported, until something succeeds
  ZStopwatch m_sinceAttempt, m_sinceTest;
};
