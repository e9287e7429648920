#pragma once

#include <memory>
#include <string>
#include <vector>

#include "foundation/Stopwatch.h"
#include "net/NetObjectEthernet.h"

struct DoubleConnectionOptions {
  std::int64_t openRetry_ms = 0;  // between attempts to open the ports; the first comes after this time, too
  // For a client to introduce itself, and again to come with its token. TCP may repeat a lost packet only after
  // seconds.
  std::int64_t negotiation_ms = 5000;
  int backlog = 0;                          // callers that are listened to besides the first
  NetObjectOptions primary{}, secondary{};  // with the port of each as its localPort
};

// Accepts clients that need two connections: one for requests, one for bulk data. A client introduces itself on the
// first port, is admitted with a token there, and shows the token on the second port. Anybody may connect to either
// port and stay silent, or say something wrong: that costs nobody else anything. Several clients may be connecting at
// once, and none has to wait for another: a client may be slow to read its answer, but gives up when it gets none for
// seconds.
class ZDoubleConnectionAcceptor {
 public:
  enum State : std::int32_t {
    IDLE,
    OPENING,
    LISTENINGPRIMARY,
    NEGOTIATINGPRIMARY,
    LISTENINGSECONDARY,
    NEGOTIATINGSECONDARY
  };
  using Connection = std::unique_ptr<ZNetObjectEthernetTCP>;

  explicit ZDoubleConnectionAcceptor(const DoubleConnectionOptions& options);
  virtual ~ZDoubleConnectionAcceptor();
  ZDoubleConnectionAcceptor(const ZDoubleConnectionAcceptor&) = delete;
  ZDoubleConnectionAcceptor& operator=(const ZDoubleConnectionAcceptor&) = delete;

  void Start();
  void Stop();
  int Go();  // one step, which never waits; the owner reports a failure and goes on calling
  State GetState() const { return m_state; }

 protected:
  // 0 admits the client. Otherwise it is sent the error tree, where the reason stands.
  virtual int CheckAcceptable(std::int32_t admissionValue, const std::string& identity, const std::string& description,
                              std::string& reason) = 0;
  // Both connections of a client are there. The owner keeps them, or drops them and answers an error code.
  virtual int TransferDoubleConnection(const std::string& description, Connection primary, Connection secondary) = 0;

 private:
  struct Caller {
    Connection connection{};
    ZStopwatch since{};
  };
  struct Admitted {  // and expected on the second port
    Connection primary;
    std::string description;
    std::uint16_t token;
    ZStopwatch since{};
  };
  struct Port {
    std::int32_t tracePoint;
    NetObjectOptions options;
    ZSocketTCP socket{};
    std::vector<Caller> callers{};  // who has connected and has not been heard yet
  };

  int Open();
  int OpenServerSockets();
  void CloseServerSockets();
  int Accept(Port& port);
  int OnPortFailure();
  int Hear(Port& port, Caller& speaker, std::unique_ptr<ZMessage>& message);
  int NegotiatePrimary();
  int NegotiateSecondary();
  void GiveUpOne();
  std::uint16_t NextToken();
  void ChangeState(State state);

  const DoubleConnectionOptions m_options;
  State m_state = IDLE;
  Port m_primary, m_secondary;
  ZStopwatch m_openRetry;

  std::vector<Admitted> m_admitted;  // the oldest first
  std::uint16_t m_token = 0;
};
