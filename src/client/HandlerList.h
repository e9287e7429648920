#pragma once

#include <algorithm>
#include <functional>
#include <vector>

// Handlers that may be added and removed while they are being called. One that was removed is called no more; one that
// was added is called only after the next Merge. Merge must not be called from within ForEach.
template <class Handler>
class HandlerList {
 public:
  bool Add(Handler* handler) {  // false: it is there already
    if (std::ranges::find(m_handlers, handler) != m_handlers.end()) return false;
    m_handlers.push_back(handler);
    return true;
  }
  bool Remove(Handler* handler) {  // false: it is not there
    const auto found = std::ranges::find(m_handlers, handler);
    if (found == m_handlers.end()) return false;
    *found = nullptr;
    return true;
  }

  // They are called in the order of their addresses.
  void Merge() {
    std::erase(m_handlers, nullptr);
    std::ranges::sort(m_handlers, std::less<>());
    m_active = m_handlers.size();
  }
  bool IsEmpty() const { return m_handlers.empty(); }

  void ForEach(auto&& call) const {
    for (std::size_t i = 0; i < m_active; ++i) {
      if (Handler* const handler = m_handlers[i]) call(*handler);
    }
  }

 private:
  std::vector<Handler*> m_handlers;  // null: removed since the last Merge
  std::size_t m_active = 0;          // only the first so many are called; the others wait for Merge
};
