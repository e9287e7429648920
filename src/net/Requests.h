#pragma once

#include <cstdint>
#include <span>

#include "foundation/Raise.h"
#include "net/NetObject.h"

// What an endpoint may send: one table beside its reactions. A row says over which connection a message goes, whether
// and how long its answer is awaited, and which code goes on top of a failure.
//
//   int ZOstraControllerProxy::GenerateEvent(ZMessage& message) {
//     static constexpr Through<ZOstraControllerProxy> command{
//         &ZOstraControllerProxy::GetCommandConnection,  // ZNetObject* () const
//         &ZOstraControllerProxy::WaitForReply};         // int (number, timeout_ms)
//     static constexpr Request<ZOstraControllerProxy> requests[] = {
//         command.Ask<ZMessageApplicationPC2Controller_StopMeasuring>(45000, error.stopping),
//         command.Send<ZMessageApplicationPC2Controller_CycleDataReceived>(error.confirming)};
//     return Issue(*this, message, requests, messageError.notFromControllerProxy);  // refuses what is not in the table
//   }
template <class Endpoint>
struct Request;

template <class Endpoint>
struct Through {
  ZNetObject* (Endpoint::*connection)() const;  // null when there is none
  int (Endpoint::*wait)(std::uint16_t number, std::int64_t timeout_ms) = nullptr;
  int (Endpoint::*before)() = nullptr;  // done first, for an endpoint that wants to be up to date when it asks

  template <class Sent>
  constexpr Request<Endpoint> Send(int code, int noConnection = 0) const {
    return {Sent::classId, *this, 0, code, noConnection ? noConnection : code};
  }
  template <class Sent>
  constexpr Request<Endpoint> Ask(std::int64_t timeout_ms, int code, int noConnection = 0) const {
    return {Sent::classId, *this, timeout_ms, code, noConnection ? noConnection : code};
  }
};

template <class Endpoint>
struct Request {
  std::int16_t classId;
  Through<Endpoint> through;
  std::int64_t timeout_ms;  // 0: nobody waits for an answer
  int code;                 // goes on top of what failed
  int noConnection;         // raised when there is no connection
};

// A time-out given here is used in place of the row's.
template <class Endpoint>
int Issue(Endpoint& endpoint, ZMessage& message, std::span<const std::type_identity_t<Request<Endpoint>>> table,
          int refused, std::int64_t timeout_ms = 0) {
  for (const Request<Endpoint>& row : table) {
    if (row.classId != message.GetClassId()) continue;
    const auto [connection, wait, before] = row.through;
    if (before && (endpoint.*before)()) return Push(row.code, &endpoint);
    ZNetObject* const open = (endpoint.*connection)();
    if (!open) return Raise(row.noConnection, &endpoint);
    if (open->Send(message)) return Push(row.code, &endpoint);
    if (timeout_ms == 0) timeout_ms = row.timeout_ms;
    const bool failed = timeout_ms != 0 && (endpoint.*wait)(message.GetSequenceNumber(), timeout_ms);
    return failed ? Push(row.code, &endpoint) : 0;
  }
  return Raise(refused, &endpoint);
}
