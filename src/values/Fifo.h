#pragma once

#include <algorithm>
#include <cstdint>
#include <vector>

#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "values/FifoErrors.h"

// A queue of fixed capacity. All items are made at once, as copies of the model, and reused; new ones are copied into
// them by assignment. When it is full it refuses more.
template <class T>
class ZFifo {
 public:
  explicit ZFifo(int capacity, const T& model = {}) : m_items(SizeOf(capacity), model) {
    LogConstruction(fifoTraceId, this);
  }
  ~ZFifo() { LogDestruction(fifoTraceId, this); }
  ZFifo(const ZFifo&) = delete;
  ZFifo& operator=(const ZFifo&) = delete;

  int PushBack(const T* item) {
    if (m_count == m_items.size()) return Raise(fifoError.full, this);
    if (!item) return Raise(fifoError.noItem, this);
    m_items[Place(m_count)] = *item;
    ++m_count;
    return 0;
  }
  int PushBack(const T& item) { return PushBack(&item); }
  int PopFront() {
    if (m_count == 0) return Raise(fifoError.empty, this);
    m_head = Place(1);
    --m_count;
    return 0;
  }

  // Counted from the oldest item; null where there is none. An item stays until it is popped.
  T* Get(int index) {
    const auto i = static_cast<std::size_t>(index);
    return index >= 0 && i < m_count ? &m_items[Place(i)] : nullptr;
  }
  T* Front() { return Get(0); }

  int GetCount() const { return static_cast<int>(m_count); }
  int GetCapacity() const { return static_cast<int>(m_items.size()); }
  void Clear() { m_head = m_count = 0; }
  void Truncate(int count) { m_count = std::min(m_count, SizeOf(count)); }  // keeps the oldest ones
  void SetCapacity(int capacity) {                                          // also empties it
    Clear();
    if (SizeOf(capacity) != m_items.size()) m_items = std::vector<T>(SizeOf(capacity));
  }

 private:
  static std::size_t SizeOf(int capacity) { return static_cast<std::size_t>(std::max(capacity, 0)); }
  std::size_t Place(std::size_t index) const {
    const std::size_t place = m_head + index;
    return place < m_items.size() ? place : place - m_items.size();
  }

  std::vector<T> m_items;
  std::size_t m_head = 0, m_count = 0;
};
