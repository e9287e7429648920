/*
 * Turns each message from the server into a change of state, a call of the program's handlers, or
 * both. ReactToEvent() finds the method for a message; results go to the oldest waiting request,
 * while states, events, cycles and feedback go to registered handlers. Handlers may call back into
 * the connection, so changes to their lists wait until MergeHandlerLists() runs outside a
 * dispatch. OnConnectionEnd() clears what belonged to one connection, but leaves the registered
 * handlers alone.
 */
#include "client/TarnDispatcher.h"

#include "client/ConnectionClientErrors.h"
#include "client/ConnectionTrace.h"
#include "client/TarnConnectionErrors.h"
#include "foundation/ErrorHandler.h"
#include "foundation/Logger.h"
#include "net/MessageErrors.h"
#include "net/Reactions.h"
#include "protocol/MessageErrors.h"

namespace {

using Trace = connection_trace::Method;

// Calls the handler of the oldest request, if this is the result of that one. The request leaves the list first,
// because the handler may send another request, or end the connection.
template <class Handler>
void Answer(TarnDispatcher::PendingRequests<Handler>& pending, std::uint16_t requestId, int failed, int nonePending,
            int unexpected, auto&& call) {
  // Only the front is compared, since the server answers in the order of the requests. A result
  // that does not fit is dismissed and removes nothing, so the waiting request can still be
  // answered.
  if (pending.empty() || pending.front().first != requestId) {
    Dismiss(Raise(pending.empty() ? nonePending : unexpected));
    return;
  }
  Handler* const handler = pending.front().second;
  pending.pop_front();
  if (handler) {
    call(*handler);
  } else if (failed) {
    // Without a handler nobody would take the failure, so it ends here; a success needs nothing.
    Dismiss(failed);
  }
}

}  // namespace

int TarnDispatcher::ReactToEvent(const ZMessage& message) {
  // A message type without an entry here is reported as notForClient, so a new one needs its own
  // line as well as its method.
  static constexpr Reaction<TarnDispatcher> reactions[] = {
      On<&TarnDispatcher::OnCycle>::OrItsError(),
      On<&TarnDispatcher::OnAcknowledgment>::Or(0),
      On<&TarnDispatcher::OnError>::OrItsError(),
      On<&TarnDispatcher::OnDisconnect>::OrItsError(),
      On<&TarnDispatcher::OnStateChange>::OrItsError(),
      On<&TarnDispatcher::OnEventNotification>::Or(protocolError.reactingToEvent),
      On<&TarnDispatcher::OnResultSuccess>::OrItsError(),
      On<&TarnDispatcher::OnResultFailure>::OrItsError(),
      On<&TarnDispatcher::OnResultStringSuccess>::OrItsError(),
      On<&TarnDispatcher::OnResultStringFailure>::OrItsError(),
      On<&TarnDispatcher::OnFeedbackMessage>::OrItsError(),
      On<&TarnDispatcher::OnGrantMeasurementHandle>::OrItsError(),
      On<&TarnDispatcher::OnRevokeMeasurementHandle>::OrItsError(),
  };
  return React(*this, message, reactions, messageError.notForClient) ? Push(clientError.reacting, this) : 0;
}

void TarnDispatcher::MergeHandlerLists() {
  // Merging now would change a list that Call() is going through, or erase the map entry that
  // holds it.
  if (m_isDispatching) return;
  stateChangeHandlers.Merge();
  eventNotificationHandlers.Merge();
  const auto merge = [](auto& map) {
    for (auto& [key, handlers] : map) handlers.Merge();
    // Erased after merging, so that emptiness is judged by the updated lists.
    std::erase_if(map, [](const auto& entry) { return entry.second.IsEmpty(); });
  };
  merge(cycleHandlers);
  merge(feedbackMessageHandlers);
}

void TarnDispatcher::OnConnectionEnd() {
  // OnCycle() compares this count to notice that a handler has ended the connection, even if a new
  // one is already there. The requests still waiting are dropped below without a call of their
  // handlers.
  ++m_connection;
  serverState = TarnState::Unknown;
  isServerLeaving = false;
  measurementHandle.reset();
  pendingResults.clear();
  pendingDocumentResults.clear();
  pendingJoins.clear();
}

template <class Handler>
void TarnDispatcher::Call(const HandlerList<Handler>& handlers, auto&& call) {
  // Restores the earlier value instead of false, because calls can nest: a handler may send a
  // request that waits, and other handlers are called meanwhile. When the inner call ends, the
  // flag stays true for the outer one. The destructor does this even if a handler throws.
  struct Dispatching {
    bool& flag;
    const bool before = std::exchange(flag, true);
    ~Dispatching() { flag = before; }
  } dispatching{m_isDispatching};
  handlers.ForEach(call);
}

// The server refuses the request that this answers.
int TarnDispatcher::OnError(const ZMessageTarnServer2TarnClient_error& error) {
  GetErrorHandler().SetErrorString(error.text);
  return ReactionError(ZMessageTarnServer2TarnClient_error::classId);
}

int TarnDispatcher::OnDisconnect(const ZMessageTarnServer2TarnClient_disconnect&) {
  isServerLeaving = true;
  return 0;
}

int TarnDispatcher::OnStateChange(const ZMessageTarnServer2TarnClient_stateChange& change) {
  LogTrace(connection_trace::id, Trace::OnCoreStateChange, this, change.state);
  serverState = static_cast<TarnState>(change.state);
  // The state is copied into the lambda: if a handler waits for an answer and another change
  // arrives meanwhile, the remaining handlers still get the state of this message.
  Call(stateChangeHandlers, [state = serverState](ZStateChangeHandler& handler) { handler.OnStateChange(state); });
  return 0;
}

int TarnDispatcher::OnEventNotification(const ZMessageTarnServer2TarnClient_eventNotification& notification) {
  const ZCoreEvent& event = notification.GetEvent();
  LogTrace(connection_trace::id, Trace::OnEventNotification, this, event.GetClassId());
  Call(eventNotificationHandlers, [&](ZEventNotificationHandler& handler) { handler.OnEventNotification(event); });
  return 0;
}

int TarnDispatcher::OnResultSuccess(const ZMessageTarnServer2TarnClient_resultSuccess& result) {
  return OnResult(result.requestId, 0);
}

int TarnDispatcher::OnResultFailure(const ZMessageTarnServer2TarnClient_resultFailure& result) {
  // Has to come before OnResult(), which calls the program's handler: that is where the program
  // may read the server's text. The failure goes to the handler as an argument, and the reaction
  // itself still returns 0.
  GetErrorHandler().SetErrorString(result.error);
  return OnResult(result.requestId, Push(ReactionError(result.GetClassId()), this));
}

int TarnDispatcher::OnResultStringSuccess(const ZMessageTarnServer2TarnClient_resultStringSuccess& result) {
  return OnResultDocument(result.requestId, 0, result.document.Get());
}

int TarnDispatcher::OnResultStringFailure(const ZMessageTarnServer2TarnClient_resultStringFailure& result) {
  GetErrorHandler().SetErrorString(result.error);
  return OnResultDocument(result.requestId, Push(ReactionError(result.GetClassId()), this), result.document.Get());
}

int TarnDispatcher::OnResult(std::uint16_t requestId, int failed) {
  LogTrace(connection_trace::id, Trace::OnResult, this, requestId);
  Answer(pendingResults, requestId, failed, connectionError.noResultPending, connectionError.unexpectedResult,
         [&](auto& handler) { handler.OnResult(failed); });
  return 0;
}

int TarnDispatcher::OnResultDocument(std::uint16_t requestId, int failed, const std::string& document) {
  LogTrace(connection_trace::id, Trace::OnResultDocument, this, requestId);
  // Joins and other document requests get the same kind of answer but wait in separate lists. With
  // join 5 and description 6 waiting, a document for 6 does not fit the join, and so goes to the
  // other list.
  const bool isJoin = !pendingJoins.empty() && pendingJoins.front().first == requestId;
  Answer(isJoin ? pendingJoins : pendingDocumentResults, requestId, failed, connectionError.noDocumentPending,
         connectionError.unexpectedDocument, [&](auto& handler) { handler.OnResultDocument(failed, document); });
  return 0;
}

// A handler may end the connection: then the rest of the cycles means nothing any more.
int TarnDispatcher::OnCycle(const ZMessageTarnServer2TarnClient_cycle& block) {
  const std::int32_t group = block.header.group;
  LogTrace(connection_trace::id, Trace::OnCycle, this, group);
  // The run is part of the key: handlers registered for group 0 of run 3 get nothing from group 0
  // of run 4. A block without handlers is ignored.
  const auto found = cycleHandlers.find({block.header.measurementHandle, group});
  const int connection = m_connection;
  // The connection is checked before each cycle. If a handler disconnects during the third of ten,
  // the last seven are skipped.
  for (std::size_t i = 0; i < block.header.cycles && found != cycleHandlers.end() && connection == m_connection; ++i) {
    Call(found->second, [&](ZCycleHandler& handler) { handler.OnCycle(group, block.GetCycle(i)); });
  }
  return 0;
}

int TarnDispatcher::OnFeedbackMessage(const ZMessageTarnServer2TarnClient_feedbackMessage& message) {
  LogTrace(connection_trace::id, Trace::OnFeedbackMessage, this, message.channel);
  const auto found = feedbackMessageHandlers.find({message.measurementHandle, message.channel});
  if (found == feedbackMessageHandlers.end()) return 0;
  Call(found->second,
       [&](ZFeedbackMessageHandler& handler) { handler.OnFeedbackMessage(message.channel, message.text); });
  return 0;
}

int TarnDispatcher::OnGrantMeasurementHandle(const ZMessageTarnServer2TarnClient_grantMeasurementHandle& grant) {
  LogTrace(connection_trace::id, Trace::OnGrantMeasurementHandle, this, grant.measurementHandle);
  measurementHandle = grant.measurementHandle;
  return 0;
}

int TarnDispatcher::OnRevokeMeasurementHandle(const ZMessageTarnServer2TarnClient_revokeMeasurementHandle& revocation) {
  LogTrace(connection_trace::id, Trace::OnRevokeMeasurementHandle, this, revocation.measurementHandle);
  // A revocation that names another run changes nothing: if 5 has been granted and 4 is revoked, 5
  // stays.
  if (measurementHandle == revocation.measurementHandle) measurementHandle.reset();
  return 0;
}
