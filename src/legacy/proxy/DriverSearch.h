#pragma once

#include <memory>
#include <string>
#include <vector>

#include "net/NetObjectEthernet.h"
#include "ostra/wire/SystemInfo.h"

namespace legacy {

// Asks the configuration network which drivers there are. It listens until two seconds have brought no further answer,
// ten at the most, in steps that do not block.
class DriverSearch {
 public:
  int Begin();
  bool IsOver();  // takes the answers that have come
  void WaitUntilOver();
  // Fails when nobody has answered. Else tells the drivers who is about to connect.
  int Finish(const ZSystemInfoDriver& self);

  void AddDriverAddress(const std::string& address);
  const std::vector<std::string>& GetDriverAddresses() const { return m_addresses; }  // of all that ever answered
  const std::string& GetLastAnswerer() const { return m_lastAnswerer; }               // empty while nobody has

 private:
  bool ReceiveAnswer();
  std::int64_t GetTimeLeft_ms() const;

  std::unique_ptr<ZNetObjectEthernetUDP> m_endpoint;
  std::vector<std::string> m_addresses;
  std::string m_lastAnswerer;
  ZStopwatch m_sinceQuestion, m_sinceNews;
};

}  // namespace legacy
