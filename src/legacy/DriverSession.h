#pragma once

#include <deque>
#include <functional>

#include "legacy/ProxyObserver.h"

namespace legacy {

// What both older programs do about their driver: they look for it, take what it sends, and look again when it is lost.
// A program derives from this, observes the tree, and calls Poll from a timer.
//
// Every use of the proxy goes through Do. While a command waits for its answer, the driver's reports may change the
// tree. A command with which an observer answers such a change waits until the first one has returned: if it ran at
// once, the node that the observer is looking at could be gone afterwards.
class DriverSession {
 public:
  // The pause between two polls: the toolkit paints and reacts to the user only while no timer is due.
  static constexpr int pollPause_ms = 10;
  struct SearchTimes {
    std::int64_t first_ms, period_ms;  // before the first search; before each later one, also after a loss
  };

  DriverSession(ZOstraNetworkData& network, std::string settingsFile, SearchTimes times);
  virtual ~DriverSession() = default;

  void Poll();  // returns at once when there is nothing to do, or while a command runs
  // Runs the command now, or in its turn if another one is still running. When the connection is lost, the commands
  // that wait are dropped.
  void Do(std::function<void()> command);

  bool IsConnected() const { return m_isConnected; }

 protected:
  virtual void OnConnected() {}
  virtual void OnFailure() { m_network.SetState(InError); }  // a poll has failed; the error tree says why
  virtual void OnInvalidCycle() {}                           // the driver has sent one, which ends the stream
  // Several drivers have answered. Returns the address of the one to use from now on, or an empty text for none.
  virtual std::string ChooseDriver(const std::vector<std::string>& /*addresses*/) { return {}; }
  virtual bool WantsCycles() const { return m_network.GetState() != InError; }

  // Only a command that runs through Do may call these.
  bool TakePendingEvents();       // false when that has failed; OnFailure has been called then
  bool IsConnectionLost() const;  // asked right after a failure
  void ResetConnection();         // the tree is emptied, and the search begins again

  ZOstraNetworkData& m_network;
  ZOstraDriverProxy m_proxy;

 private:
  void Search();
  void Register();
  void TakeCycles();
  void SearchAgainIn(std::int64_t wait_ms);

  ZOstraDriverProxyObserver m_observer{m_network, m_proxy};
  const std::int64_t m_searchPeriod_ms;
  SteadyTime m_nextSearch;
  std::string m_chosenAddress;
  std::deque<std::function<void()>> m_commands;
  bool m_isBusy = false, m_isSearching = false, m_isConnected = false;
};

}  // namespace legacy
