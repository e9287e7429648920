#pragma once

#include <span>

#include "foundation/Raise.h"
#include "net/Message.h"
#include "net/MessageErrors.h"

// Who may receive what: one table for each endpoint.
//
//   int ZTarnConnectionServer::ReactToEvent(const ZMessage& message) {
//     static constexpr Reaction<ZTarnConnectionServer> reactions[] = {
//         On<&ZTarnConnectionServer::OnArm>::Or(error.arming),  // int OnArm(const ZMessage...Arm&)
//         On<&ZTarnConnectionServer::OnStart>::OrItsError()};
//     return React(*this, message, reactions, messageError.notForServer);  // refuses what is not in the table
//   }
template <class Endpoint>
struct Reaction {
  std::int16_t classId;
  int code;  // goes on top of the handler's failure; 0 for none
  int (*react)(Endpoint&, const ZMessage&);
};

template <auto handler>
struct On;

template <class Endpoint, class Received, int (Endpoint::*handler)(const Received&)>
struct On<handler> {
  static constexpr Reaction<Endpoint> Or(int code) {
    return {Received::classId, code, [](Endpoint& endpoint, const ZMessage& message) {
              return (endpoint.*handler)(static_cast<const Received&>(message));
            }};
  }
  static constexpr Reaction<Endpoint> OrItsError() { return Or(ReactionError(Received::classId)); }
};

template <class Endpoint>
int React(Endpoint& endpoint, const ZMessage& message, std::span<const std::type_identity_t<Reaction<Endpoint>>> table,
          int refused) {
  for (const Reaction<Endpoint>& row : table) {
    if (row.classId != message.GetClassId()) continue;
    const int failed = row.react(endpoint, message);
    return failed && row.code ? Push(row.code, &endpoint) : failed;
  }
  return Raise(refused, &endpoint);
}
