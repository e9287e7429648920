#pragma once

#include <cstddef>
#include <cstring>
#include <memory>
#include <span>

// The bytes that have arrived and are not yet used. Messages are read where they lie; there is room for several, so
// that an incomplete one seldom has to be moved to the start.
class ReceiveRing {
 public:
  explicit ReceiveRing(std::size_t messageSize)
      : m_messageSize(messageSize), m_bytes(std::make_unique_for_overwrite<std::byte[]>(messages * messageSize)) {}

  std::span<const std::byte> Unread() const { return {m_bytes.get() + m_read, m_write - m_read}; }
  bool IsEmpty() const { return m_read == m_write; }
  bool IsFull() const { return m_write - m_read >= m_messageSize; }

  // Where the next read may write, so much that the unread bytes never exceed one message.
  std::span<std::byte> Room() {
    if (IsEmpty() || m_read + m_messageSize > messages * m_messageSize) MoveToStart();
    return {m_bytes.get() + m_write, m_messageSize - (m_write - m_read)};
  }
  void Add(std::size_t count) { m_write += count; }

  // The first of the unread bytes; they stay where they are until Room is called.
  std::span<const std::byte> Take(std::size_t count) {
    const auto taken = Unread().first(count);
    m_read += count;
    return taken;
  }

 private:
  static constexpr std::size_t messages = 5;

  void MoveToStart() {
    std::memmove(m_bytes.get(), m_bytes.get() + m_read, m_write - m_read);
    m_write -= m_read;
    m_read = 0;
  }

  std::size_t m_messageSize;
  std::unique_ptr<std::byte[]> m_bytes;
  std::size_t m_read = 0, m_write = 0;
};
