#pragma once

#include <cstddef>
#include <memory>
#include <vector>

// A list of pointers, or of classes that behave like pointers, that seldom has more than one item. The first item is
// stored in the list itself, only the others on the heap: each cycle goes through thousands of these lists, and to
// fetch an item from the heap would take longer than the work on it. An item is never null.
template <class T>
class ShortList {
 public:
  ShortList() = default;
  ShortList(const ShortList& other) { *this = other; }
  ShortList& operator=(const ShortList& other) {
    m_first = other.m_first;
    m_others = other.m_others ? std::make_unique<std::vector<T>>(*other.m_others) : nullptr;
    return *this;
  }

  bool empty() const { return !m_first; }
  std::size_t size() const { return m_others ? 1 + m_others->size() : !empty(); }
  T& operator[](std::size_t index) { return index == 0 ? m_first : (*m_others)[index - 1]; }
  const T& operator[](std::size_t index) const { return index == 0 ? m_first : (*m_others)[index - 1]; }

  void Add(const T& item) {
    if (empty()) {
      m_first = item;
      return;
    }
    if (!m_others) m_others = std::make_unique<std::vector<T>>();
    m_others->push_back(item);
  }
  void RemoveIf(auto isUnwanted) {  // what stays keeps its order
    std::size_t kept = 0;
    const std::size_t count = size();
    for (std::size_t i = 0; i < count; ++i) {
      if (!isUnwanted((*this)[i])) (*this)[kept++] = (*this)[i];
    }
    if (kept == 0) m_first = T();
    if (kept > 1) {
      m_others->resize(kept - 1);
    } else {
      m_others = nullptr;
    }
  }
  // Calls `isAccepted` for one item after the other, until it answers false. It may add and remove items.
  bool All(auto isAccepted) { return empty() || (isAccepted(m_first) && (!m_others || AllOthers(isAccepted))); }

 private:
  [[gnu::noinline]] bool AllOthers(auto isAccepted) {  // inlining would slow down the usual list, which has one item
    for (std::size_t i = 1; i < size(); ++i) {
      if (!isAccepted((*this)[i])) return false;
    }
    return true;
  }

  T m_first{};
  std::unique_ptr<std::vector<T>> m_others;
};
