#pragma once

#include <memory>
#include <span>

#include "net/MessageEventHandler.h"
#include "net/NetObjectEthernet.h"
#include "net/sockets/SocketSet.h"
#include "ostra/network/ControllerConnector.h"
#include "ostra/network/Hints.h"

// The two connections to a controller: one for commands and their answers, one for its cycles. Neither ever blocks;
// whoever waits says for how long.
class ZOstraControllerNetwork : public OstraSubject {
 public:
  ~ZOstraControllerNetwork() override;

  virtual int ReactToEvent(const ZMessage& message) = 0;  // to what comes on the command connection
  virtual int ExpectLife() = 0;  // in a wait, every few milliseconds: fails when it is to be given up
  int ReactToAllPendingEvents();
  int WaitForReply(std::uint16_t number, std::int64_t timeout_ms);
  bool IsConnectionLost() const;
  ZNetObject* GetCommandConnection() const { return m_commandConnection.get(); }

  // The next message of the data connection, into the prepared one. `arrived` is false when none has come within the
  // time; one of another class is skipped, and fails with `otherClass`.
  int ReceiveData(ZMessage& prepared, std::int64_t timeout_ms, int otherClass, bool& arrived);
  void LetCyclesWakeCore(bool mayWake);  // not while there is no room to read them

 protected:
  // When it fails, the error tree says why.
  bool Connect(const std::string& address, ControllerSockets connected, ZSocketSet& sockets);
  bool IsAwaited(std::uint16_t number) const { return m_eventHandler->IsAwaited(number); }
  void ReadAhead() { m_sockets->ReadAhead(); }  // in a wait
  int DiscardData();                            // fails only when the connection is lost
  const std::string& GetPeerAddress() const { return m_dataConnection->GetRemoteAddress(); }
  std::int64_t GetSilence_ms() const { return GetElapsedMilliseconds(m_eventHandler->GetLastMessageTime()); }

 private:
  std::unique_ptr<ZNetObjectEthernetTCP> m_commandConnection, m_dataConnection;
  std::unique_ptr<ZMessageEventHandler> m_eventHandler;
  ZSocketSet* m_sockets = nullptr;
  bool m_mayCyclesWake = true;
};
