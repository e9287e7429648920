#pragma once

#include <cstddef>
#include <deque>
#include <span>
#include <vector>

// What waits for a peer that did not take it at once, or for its own reader. It may be megabytes, so it lies in blocks
// that never move.
class WaitingBytes {
 public:
  bool IsEmpty() const { return m_size == 0; }
  std::size_t GetSize() const { return m_size; }
  std::span<const std::byte> GetFirstBlock() const { return std::span(m_blocks.front()).subspan(m_taken); }

  void Add(std::span<const std::byte> bytes) {
    if (m_blocks.empty() || m_blocks.back().size() + bytes.size() > blockSize) m_blocks.emplace_back();
    m_blocks.back().insert(m_blocks.back().end(), bytes.begin(), bytes.end());
    m_size += bytes.size();
  }
  void Clear() { *this = {}; }
  void Remove(std::size_t count) {  // of the first block
    m_size -= count;
    m_taken += count;
    if (m_taken < m_blocks.front().size()) return;
    m_blocks.pop_front();
    m_taken = 0;
  }

 private:
  static constexpr std::size_t blockSize = 65536;

  std::deque<std::vector<std::byte>> m_blocks;
  std::size_t m_taken = 0;  // of the first block
  std::size_t m_size = 0;
};
