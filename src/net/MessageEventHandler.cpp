#include "net/MessageEventHandler.h"

#include <algorithm>

#include "foundation/ErrorHandler.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "net/MessageEventHandlerErrors.h"
#include "net/sockets/SocketErrors.h"
#include "net/sockets/SocketUDP.h"

namespace {

constexpr int traceId = 170;
enum Trace { ReactingToPendingEvent = 1, WaitingForReply };
constexpr TraceNames names[] = {
    {traceId,
     "ZMessageEventHandler",
     {{ReactingToPendingEvent, "ReactToPendingEvent()"}, {WaitingForReply, "WaitForReply()"}}}};

// A peer can send without end: after this time, the other messages wait for the next pass.
constexpr std::int64_t passBudget_ms = 10;
constexpr std::int64_t checkPeriod_ms = 10;

}  // namespace

extern const Catalogue messageEventHandlerCatalogue{eventHandlerError, names};

ZMessageEventHandler::ZMessageEventHandler(void* endpoint, Reaction react, ZNetObject& netObject)
    : m_endpoint(endpoint),
      m_react(react),
      m_netObject(netObject),
      m_datagrams(dynamic_cast<const ZSocketUDP*>(netObject.GetSocket()) != nullptr) {
  LogConstruction(traceId, this);
}

ZMessageEventHandler::~ZMessageEventHandler() { LogDestruction(traceId, this); }

ZMessageEventHandler::Awaited* ZMessageEventHandler::FindAwaited(std::uint16_t number) const {
  Awaited* request = m_awaited;
  while (request && request->number != number) request = request->outer;
  return request;
}

// If a WaitForReply is waiting for this message and the reaction to it fails, that WaitForReply reports the failure;
// otherwise the caller does.
int ZMessageEventHandler::Handle(const ZMessage& message) {
  m_lastMessageTime = {};
  Awaited* const request = FindAwaited(message.GetInReplyTo());
  const int failed = m_react(m_endpoint, message);
  if (request) {
    request->answered = true;
    request->failed = failed;
    if (failed) request->errors = GetErrorHandler().GetErrors();
    return 0;
  }
  if (failed && m_datagrams) {
    Dismiss(failed, this);
    return 0;
  }
  return failed;
}

int ZMessageEventHandler::WaitForReply(std::uint16_t number, std::int64_t timeout_ms,
                                       const std::function<int()>& check) {
  LogTrace(traceId, WaitingForReply, this, static_cast<std::int32_t>(timeout_ms));
  const SteadyTime start;
  Awaited request{number, m_awaited};
  m_awaited = &request;
  struct Done {
    Awaited*& awaited;
    ~Done() { awaited = awaited->outer; }
  } done{m_awaited};

  while (true) {
    std::unique_ptr<ZMessage> message;
    if (m_netObject.Receive(message)) {
      // Nobody listens at the peer's port, so no answer will come: this is reported like a time-out.
      return GetErrorHandler().GetRootError() == socketError.refused ? Raise(eventHandlerError.noReply, this)
                                                                     : Push(eventHandlerError.waitingForReply, this);
    }
    if (message && Handle(*message)) return Push(eventHandlerError.waitingForReply, this);
    if (request.failed) {
      // The answer may have been handled by an inner WaitForReply, called from a reaction. Later failures may then have
      // replaced the errors of this one.
      GetErrorHandler().SetErrors(request.errors);
      return Push(eventHandlerError.waitingForReply, this);
    }
    const std::int64_t elapsed_ms = GetElapsedMilliseconds(start);
    if (elapsed_ms > timeout_ms) return Raise(eventHandlerError.noReply, this);
    if (request.answered) return 0;
    const std::int64_t left_ms = timeout_ms - elapsed_ms + 1;
    bool ready = false;
    const bool failed =
        (!message && m_netObject.WaitForIncomingData(check ? std::min(left_ms, checkPeriod_ms) : left_ms, ready)) ||
        (check && check());
    if (failed) return Push(eventHandlerError.waitingForReply, this);
  }
}

int ZMessageEventHandler::ReactToPendingEvent() {
  std::unique_ptr<ZMessage> message;
  if (m_netObject.Receive(message)) return Push(eventHandlerError.reacting, this);
  if (!message) return nothingPending;
  return Handle(*message) ? Push(eventHandlerError.reacting, this) : 0;
}

int ZMessageEventHandler::ReactToAllPendingEvents() { return ReactToSomePendingEvents(passBudget_ms); }

int ZMessageEventHandler::ReactToSomePendingEvents(std::int64_t budget_ms) {
  ZSocket* const datagrams = m_datagrams ? m_netObject.GetSocket() : nullptr;
  if (datagrams && datagrams->IsQuiet()) return 0;
  const SteadyTime start;
  while (GetElapsedMilliseconds(start) < budget_ms) {
    const int result = ReactToPendingEvent();
    if (result == nothingPending) {
      if (datagrams) datagrams->SetQuiet();
      return 0;
    }
    if (result) return Push(eventHandlerError.reactingToAll, this);
  }
  return 0;
}
