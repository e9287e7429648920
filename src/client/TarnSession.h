#pragma once

#include <cstdint>
#include <utility>

#include "client/ConnectionClient.h"
#include "client/ConnectionClientErrors.h"
#include "client/ConnectionTrace.h"
#include "client/TarnDispatcher.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "protocol/ClientMessages.h"

// What a ZTarnConnection and the measurement handles made by it work with.
class TarnSession {
 public:
  using Trace = connection_trace::Method;
  struct Codes {
    int client, api;  // both go on top of a failure
  };

  TarnSession(const ZTarnClientInfo& clientInfo, std::int64_t eventTimeBudget_ms)
      : connection(dispatcher, clientInfo, eventTimeBudget_ms) {
    LogConstruction(connection_trace::id, this);
  }
  ~TarnSession() { LogDestruction(connection_trace::id, this); }
  TarnSession(const TarnSession&) = delete;
  TarnSession& operator=(const TarnSession&) = delete;

  void Log(Trace method) const { LogTrace(connection_trace::id, method, this); }

  // Sends a request that is over with the server's answer.
  int Ask(Trace method, Codes codes, ZMessage&& request) {
    Log(method);
    return connection.Request(request, codes.client) ? Push(codes.api, this) : 0;
  }

  // Sends a request that the server answers at once, and for which it later sends a result. The result may be handled
  // before this function sees the answer, so the request is listed as pending before it is sent.
  template <class Handler, class Request>
  int Queue(Trace method, Codes codes, TarnDispatcher::PendingRequests<Handler>& pending, Handler* handler,
            Request&& request) {
    const std::uint16_t id = request.requestId = m_nextRequestId++;
    pending.emplace_back(id, handler);
    const int failed = Ask(method, codes, std::forward<Request>(request));
    if (failed) std::erase_if(pending, [id](const auto& entry) { return entry.first == id; });
    return failed;
  }
  template <class Request>
  int Queue(Trace method, int code, ZResultCallbackHandler* handler, Request&& request) {
    return Queue(method, {clientError.queueingAction, code}, dispatcher.pendingResults, handler,
                 std::forward<Request>(request));
  }
  template <class Request>
  int Queue(Trace method, int code, ZResultDocumentCallbackHandler* handler, Request&& request) {
    return Queue(method, {clientError.queueingAction, code}, dispatcher.pendingDocumentResults, handler,
                 std::forward<Request>(request));
  }

  template <class Handler>
  int Register(Trace method, HandlerList<Handler>& handlers, Handler* handler, int isThere) {
    Log(method);
    if (!handlers.Add(handler)) return Raise(isThere, this);
    dispatcher.MergeHandlerLists();
    return 0;
  }
  template <class Handler>
  int Unregister(Trace method, HandlerList<Handler>& handlers, Handler* handler, int isNotThere) {
    Log(method);
    return handlers.Remove(handler) ? 0 : Raise(isNotThere, this);
  }

  int SendSubscription() { return connection.Request(subscription, clientError.subscribingToNotifications); }

  TarnDispatcher dispatcher;
  ZTarnConnectionClient connection;
  ZMessageTarnClient2TarnServer_subscribeToNotifications subscription;  // holds for every connection

 private:
  std::uint16_t m_nextRequestId = 0;
};
