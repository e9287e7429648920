#pragma once

#include <cstdint>
#include <deque>
#include <map>
#include <optional>
#include <string>
#include <utility>

#include "client/HandlerList.h"
#include "client/TarnConnection.h"
#include "protocol/CycleMessage.h"
#include "protocol/ServerMessages.h"

// Understands what the server says, and brings it to the handlers that wait for it.
class TarnDispatcher {
 public:
  // Requests whose results have not come, oldest first; a handler may be null.
  template <class Handler>
  using PendingRequests = std::deque<std::pair<std::uint16_t, Handler*>>;

  // Handlers of one output channel group, or one feedback channel, of one measurement run.
  template <class Handler>
  using HandlerMap = std::map<std::pair<std::uint16_t, std::int32_t>, HandlerList<Handler>>;

  int ReactToEvent(const ZMessage& message);

  // From now on newly registered handlers are called too. Does nothing while handlers are being called.
  void MergeHandlerLists();

  // The results to come and the measurement run end with the connection.
  void OnConnectionEnd();

  HandlerList<ZStateChangeHandler> stateChangeHandlers;
  HandlerList<ZEventNotificationHandler> eventNotificationHandlers;
  HandlerMap<ZCycleHandler> cycleHandlers;
  HandlerMap<ZFeedbackMessageHandler> feedbackMessageHandlers;

  PendingRequests<ZResultCallbackHandler> pendingResults;
  PendingRequests<ZResultDocumentCallbackHandler> pendingDocumentResults;
  PendingRequests<ZResultDocumentCallbackHandler> pendingJoins;  // answered at once, before what was queued earlier

  TarnState serverState = TarnState::Unknown;
  bool isServerLeaving = false;                    // it has said so
  std::optional<std::uint16_t> measurementHandle;  // of the run in which the program takes part

 private:
  int OnAcknowledgment(const ZMessageTarnServer2TarnClient_acknowledgment&) { return 0; }
  int OnError(const ZMessageTarnServer2TarnClient_error& error);
  int OnDisconnect(const ZMessageTarnServer2TarnClient_disconnect&);
  int OnStateChange(const ZMessageTarnServer2TarnClient_stateChange& change);
  int OnEventNotification(const ZMessageTarnServer2TarnClient_eventNotification& notification);
  int OnResultSuccess(const ZMessageTarnServer2TarnClient_resultSuccess& result);
  int OnResultFailure(const ZMessageTarnServer2TarnClient_resultFailure& result);
  int OnResultStringSuccess(const ZMessageTarnServer2TarnClient_resultStringSuccess& result);
  int OnResultStringFailure(const ZMessageTarnServer2TarnClient_resultStringFailure& result);
  int OnCycle(const ZMessageTarnServer2TarnClient_cycle& block);
  int OnFeedbackMessage(const ZMessageTarnServer2TarnClient_feedbackMessage& message);
  int OnGrantMeasurementHandle(const ZMessageTarnServer2TarnClient_grantMeasurementHandle& grant);
  int OnRevokeMeasurementHandle(const ZMessageTarnServer2TarnClient_revokeMeasurementHandle& revocation);

  int OnResult(std::uint16_t requestId, int failed);
  int OnResultDocument(std::uint16_t requestId, int failed, const std::string& document);

  template <class Handler>
  void Call(const HandlerList<Handler>& handlers, auto&& call);

  bool m_isDispatching = false;
  int m_connection = 0;  // the number of the current one: it changes when a connection ends
};
