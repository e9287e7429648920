#include "net/connections/NetworkStateMachine.h"

#include <utility>

#include "foundation/Catalogue.h"
#include "foundation/ErrorHandler.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "xml/Dump.h"

namespace {

constexpr struct {
  ErrorRow going{115700, Cascade, "ZZNetworkStateMachine::Go() Error  \n\t (ZZNETWORKSTATEMACHINE_GO)"};
} error;

constexpr int traceId = 1157;
constexpr TraceNames names[] = {{traceId, "ZZNetworkStateMachine"}};

constexpr std::int64_t gatewayTimeout_ms = 150;

}  // namespace

extern const Catalogue networkStateMachineCatalogue{error, names};

ZZNetworkStateMachine::ZZNetworkStateMachine(std::string lanName, std::unique_ptr<ZNetworkConnection> connection,
                                             const NetworkPeriods& periods, std::function<void()> report)
    : m_lanName(std::move(lanName)),
      m_connection(std::move(connection)),
      m_periods(periods),
      m_report(std::move(report)) {
  LogConstruction(traceId, this);
}

ZZNetworkStateMachine::~ZZNetworkStateMachine() {
  Stop();
  LogDestruction(traceId, this);
}

void ZZNetworkStateMachine::Start() {
  if (m_state == IDLE) m_state = CONNECTING;
}

void ZZNetworkStateMachine::Stop() {
  if (std::exchange(m_state, IDLE) != IDLE) m_connection->CloseSockets();
}

int ZZNetworkStateMachine::Go() {
  if (m_state == RUNNING) return Run();
  if (m_state == CONNECTING && m_sinceAttempt.GetElapsedMilliseconds() > m_periods.connect_ms) {
    const int failed = Connect();
    m_sinceAttempt.Start();  // after the attempt: if it took longer than the period, the next would follow at once
    if (failed) Report(failed);
  }
  return 0;
}

int ZZNetworkStateMachine::Run() {
  int failed = m_connection->ReactToAllPendingEvents();
  if (failed && !m_connection->IsConnectionLost()) return Push(error.going, this);
  if (!failed && m_periods.test_ms != 0 && m_sinceTest.GetElapsedMilliseconds() > m_periods.test_ms) {
    failed = m_connection->TestNetworkConnection();
    m_sinceTest.Start();
  }
  if (failed) {
    m_state = CONNECTING;
    Report(failed);
  }
  return 0;
}

int ZZNetworkStateMachine::Connect() {
  if (!m_lanNamed) {
    if (const int failed = m_connection->SetLANname(m_lanName)) return failed;
    m_lanNamed = true;
    m_reported = 0;
  }
  if (const int failed = m_connection->HandleConnectionReset(0, gatewayTimeout_ms)) return failed;
  m_state = RUNNING;
  m_sinceTest.Start();
  m_reported = 0;
  return 0;
}

void ZZNetworkStateMachine::Report(int failed) {
  Dismiss(failed, this);
  const int root = GetErrorHandler().GetRootError();
  if (root == m_reported) return;
  m_report();
  m_reported = root;
}

int ZZNetworkStateMachine::Dump(xml::Cursor element) const {
  static constexpr const char* states[] = {"ZNETWORKSTATEMACHINESTATE_IDLE", "ZNETWORKSTATEMACHINESTATE_CONNECTING",
                                           "ZNETWORKSTATEMACHINESTATE_RUNNING"};
  xml::Cursor inside = BeginDump(element, "ZZNetworkStateMachine", this);
  inside.Add("m_currentState", states[m_state]);
  inside.Add("m_currentSubState", m_lanNamed ? 1 : 0);
  inside.Add("m_networkConnection", AddressText(m_connection.get()));
  inside.Add("m_networkTestPeriod_ms", m_periods.test_ms);
  inside.Add("m_connectPeriod_ms", m_periods.connect_ms);
  return 0;
}
