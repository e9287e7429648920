#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <vector>

// A list that seldom has more than one item. It keeps the first one in place, and is small itself: where thousands of
// lists are gone through in each cycle, to fetch their items from elsewhere takes longer than what is done with them.
template <class T>
class ShortList {
 public:
  ShortList() = default;
  ShortList(const ShortList& other) { *this = other; }
  ShortList& operator=(const ShortList& other) {
    m_size = other.m_size;
    m_first = other.m_first;
    m_others = other.m_others ? std::make_unique<std::vector<T>>(*other.m_others) : nullptr;
    return *this;
  }

  std::size_t size() const { return m_size; }
  bool empty() const { return m_size == 0; }
  T& operator[](std::size_t index) { return index == 0 ? m_first : (*m_others)[index - 1]; }
  const T& operator[](std::size_t index) const { return index == 0 ? m_first : (*m_others)[index - 1]; }

  void Add(const T& item) {
    if (!m_others && m_size == 1) m_others = std::make_unique<std::vector<T>>();
    if (m_size == 0) {
      m_first = item;
    } else {
      m_others->push_back(item);
    }
    ++m_size;
  }
  void RemoveIf(auto isUnwanted) {  // what stays keeps its order
    std::uint32_t kept = 0;
    for (std::uint32_t i = 0; i < m_size; ++i) {
      if (!isUnwanted((*this)[i])) (*this)[kept++] = (*this)[i];
    }
    m_size = kept;
    if (m_others) m_others->resize(kept > 1 ? kept - 1 : 0);
  }

 private:
  std::uint32_t m_size = 0;
  T m_first{};
  std::unique_ptr<std::vector<T>> m_others;
};
