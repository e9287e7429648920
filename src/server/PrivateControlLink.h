#pragma once

#include <cstdint>
#include <string>

#include "core/Action.h"
#include "protocol/RemoteUpdate.h"

// What a client wants the core to do, with its parameters.
struct ActionRequest {
  ActionKind kind;
  SharedText document{};  // read or written by the action
  RemoteUpdate update{};
  int enginePath = 0;
  std::string evaluationGroupId{};
};

// The way of the clients' requests to the core.
class ZPrivateControlLink {
 public:
  virtual int GetCoreState() const = 0;
  // The result is reported to the server under the same ids.
  virtual int QueueAction(int clientId, std::uint16_t requestId, const ActionRequest& request) = 0;
  virtual int EmitMessage(const std::string& text) = 0;
  virtual int DoCoreDump(const std::string& name) = 0;

 protected:
  ~ZPrivateControlLink() = default;
};
