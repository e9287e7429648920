#pragma once

#include <cstddef>
#include <span>
#include <vector>

// What waits for a peer that did not take it at once.
class UnsentBytes {
 public:
  bool IsEmpty() const { return m_sent == m_bytes.size(); }
  std::span<const std::byte> Get() const { return std::span(m_bytes).subspan(m_sent); }
  void Add(std::span<const std::byte> bytes) { m_bytes.insert(m_bytes.end(), bytes.begin(), bytes.end()); }

  // The first ones have been sent. They are moved out of the way only now and then: there may be many behind them.
  void Remove(std::size_t count) {
    m_sent += count;
    if (2 * m_sent < m_bytes.size()) return;
    const auto rest = Get();
    m_bytes = std::vector(rest.begin(), rest.end());  // gives memory back
    m_sent = 0;
  }

 private:
  std::vector<std::byte> m_bytes;
  std::size_t m_sent = 0;
};
