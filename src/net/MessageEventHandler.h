#pragma once

#include <functional>

#include "foundation/ErrorTree.h"
#include "net/MessageEventHandlerErrors.h"
#include "net/NetObject.h"

// Lets an endpoint react to what arrives at its net object, and waits for the answers to its requests while everything
// else goes on being handled. Each message is given to the endpoint's
//
//   int ReactToEvent(const ZMessage& message);
//
// When a reaction fails, the call that handled the message fails too. Only for datagrams, which anybody can send, the
// failure is just logged. A reaction may ask and wait again, but must leave the handler and its net object alive.
class ZMessageEventHandler {
 public:
  static constexpr int nothingPending = eventHandlerError.nothingPending;  // not a failure: nothing recorded

  template <class Endpoint>
  ZMessageEventHandler(Endpoint& endpoint, ZNetObject& netObject)
      : ZMessageEventHandler(&endpoint, &React<Endpoint>, netObject) {}
  ~ZMessageEventHandler();
  ZMessageEventHandler(const ZMessageEventHandler&) = delete;
  ZMessageEventHandler& operator=(const ZMessageEventHandler&) = delete;

  // For the answer to the message that was sent with this number. It may be called again from within a reaction. The
  // check is made every few milliseconds meanwhile, and ends the wait when it fails.
  int WaitForReply(std::uint16_t number, std::int64_t timeout_ms, const std::function<int()>& check = {});
  bool IsAwaited(std::uint16_t number) const { return FindAwaited(number); }

  int ReactToPendingEvent();
  int ReactToAllPendingEvents();                         // but never for long, however fast the peer sends
  int ReactToSomePendingEvents(std::int64_t budget_ms);  // begins no further one when the time is used up

  SteadyTime GetLastMessageTime() const { return m_lastMessageTime; }  // at first that of the construction
  bool IsConnectionLost() const { return m_netObject.IsConnectionLost(); }

 private:
  using Reaction = int (*)(void* endpoint, const ZMessage& message);
  template <class Endpoint>
  static int React(void* endpoint, const ZMessage& message) {
    return static_cast<Endpoint*>(endpoint)->ReactToEvent(message);
  }

  // A request on whose answer somebody waits, further up on this thread's stack.
  struct Awaited {
    const std::uint16_t number;
    Awaited* const outer;
    bool answered = false;
    int failed = 0;       // the code with which the reaction to the answer failed
    ZErrorTree errors{};  // and its error tree
  };

  ZMessageEventHandler(void* endpoint, Reaction react, ZNetObject& netObject);
  Awaited* FindAwaited(std::uint16_t number) const;
  int Handle(const ZMessage& message);

  void* const m_endpoint;
  const Reaction m_react;
  ZNetObject& m_netObject;
  const bool m_datagrams;
  Awaited* m_awaited = nullptr;
  SteadyTime m_lastMessageTime;
};
