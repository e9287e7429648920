#pragma once

#include <deque>
#include <map>
#include <memory>
#include <string>
#include <utility>

#include "core/EventNotifier.h"
#include "devices/ControlDevice.h"
#include "devices/DeviceMakers.h"
#include "foundation/Stopwatch.h"
#include "server/CoreDumps.h"
#include "server/PrivateControlLink.h"

class ZTarnServer;

// Stands in the core for all clients of the server: runs the server, turns requests into actions and reports their
// results, and tells the clients of the core's states and events.
class ZPrivateControlDevice : public ZControlDevice, public ZCoreEventSubscriber, public ZPrivateControlLink {
 public:
  ZPrivateControlDevice(std::shared_ptr<ZTarnServer> server, const DeviceContext& context);
  ~ZPrivateControlDevice() override;

  std::string GetIdentity() const override { return "Tarn control driver"; }
  std::string GetClass() const override { return "Tarn application interface component"; }
  std::string GetDriverVersion() const override { return "1.0.14"; }

  int ActionCallback(const ZAction& action, int result) override;
  int OnCoreEvent(const ZCoreEvent& event) override;
  int Update(ZAnyObject* core) override;

  int GetCoreState() const override { return m_theCore.GetState(); }
  int QueueAction(int clientId, std::uint16_t requestId, const ActionRequest& request) override;
  int EmitMessage(const std::string& text) override;
  int DoCoreDump(const std::string& name) override;

 protected:
  int GetDescription(std::string& description) override;
  int Configure(std::string& settings) override;
  int Poll(SimpleState state) override;
  int Transit(SimpleState from, SimpleState to) override;

 private:
  using Request = std::pair<int, std::uint16_t>;  // client id and request id
  using RunAction = std::pair<ActionKind, int>;   // kind and engine path

  int InitiateAction(const ActionRequest& request);
  void PrepareActions();
  void Ignore(int failed);

  const std::shared_ptr<ZTarnServer> m_server;
  std::deque<Request> m_pendingRequests;      // in the order in which the core executes their actions
  std::map<RunAction, ZAction> m_runActions;  // what can be commanded during a measurement run
  CoreDumps m_dumps;
  int m_faults = 0;  // since the stopwatch below was started
  ZStopwatch m_sinceFirstFault;
};
