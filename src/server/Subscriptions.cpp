#include "server/Subscriptions.h"

#include <algorithm>

bool Subscriptions::Add(int clientId, std::uint16_t run, std::int32_t number) {
  std::vector<int>& clients = m_clients[{run, static_cast<std::uint16_t>(number)}];
  if (std::ranges::find(clients, clientId) != clients.end()) return false;
  clients.push_back(clientId);
  return true;
}

bool Subscriptions::Remove(int clientId, std::uint16_t run, std::int32_t number) {
  const auto found = m_clients.find({run, static_cast<std::uint16_t>(number)});
  return found != m_clients.end() && std::erase(found->second, clientId) > 0;
}

void Subscriptions::RemoveClient(int clientId) {
  for (auto& [key, clients] : m_clients) std::erase(clients, clientId);
}

void Subscriptions::EndRun(std::uint16_t run) {
  if (run == noRun) return;
  std::erase_if(m_clients, [run](const auto& entry) { return entry.first.first == run; });
}

std::span<const int> Subscriptions::GetClients(std::uint16_t run, std::int32_t number) const {
  const auto found = m_clients.find({run, static_cast<std::uint16_t>(number)});
  return found == m_clients.end() ? std::span<const int>() : found->second;
}
