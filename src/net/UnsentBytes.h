#pragma once

#include <cstddef>
#include <deque>
#include <span>
#include <vector>

// What waits for a peer that did not take it at once. It may be megabytes, so it lies in blocks that never move.
class UnsentBytes {
 public:
  bool IsEmpty() const { return m_size == 0; }
  std::size_t GetSize() const { return m_size; }
  std::span<const std::byte> GetFirstBlock() const { return std::span(m_blocks.front()).subspan(m_sent); }

  void Add(std::span<const std::byte> bytes) {
    if (m_blocks.empty() || m_blocks.back().size() + bytes.size() > blockSize) m_blocks.emplace_back();
    m_blocks.back().insert(m_blocks.back().end(), bytes.begin(), bytes.end());
    m_size += bytes.size();
  }
  void Remove(std::size_t count) {  // of the first block
    m_size -= count;
    m_sent += count;
    if (m_sent < m_blocks.front().size()) return;
    m_blocks.pop_front();
    m_sent = 0;
  }

 private:
  static constexpr std::size_t blockSize = 65536;

  std::deque<std::vector<std::byte>> m_blocks;
  std::size_t m_sent = 0;  // of the first block
  std::size_t m_size = 0;
};
