#pragma once

#include <cstdint>
#include <map>
#include <span>
#include <utility>
#include <vector>

// Who receives the cycles of each output channel group, or the messages of each feedback channel. A subscription holds
// for the measurement run in which it was made, and those made without a run for as long as there is none.
class Subscriptions {
 public:
  static constexpr std::uint16_t noRun = 0xFFFF;

  bool Add(int clientId, std::uint16_t run, std::int32_t number);  // false: there is one already
  bool Remove(int clientId, std::uint16_t run, std::int32_t number);
  void RemoveClient(int clientId);
  void EndRun(std::uint16_t run);
  std::span<const int> GetClients(std::uint16_t run, std::int32_t number) const;

 private:
  // The run, and the lower 16 bits of the group's or channel's number.
  using Key = std::pair<std::uint16_t, std::uint16_t>;
  std::map<Key, std::vector<int>> m_clients;
};
