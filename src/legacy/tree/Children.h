#pragma once

#include <algorithm>
#include <cstdint>
#include <map>
#include <memory>
#include <vector>

namespace legacy {

// The nodes of one kind below a parent, in the order in which they came. They are walked as a range, or with GetFirst
// and GetNext. These remember a place for each key, which can be any address that no other caller uses.
template <class Node>
class Children {
 public:
  auto begin() const { return m_nodes.begin(); }
  auto end() const { return m_nodes.end(); }
  int GetCount() const { return static_cast<int>(m_nodes.size()); }
  Node* At(int position) const { return position >= 0 && position < GetCount() ? m_nodes[position].get() : nullptr; }
  bool Contains(const Node* node) const { return Find(node) != end(); }

  Node& Add(std::unique_ptr<Node> node) { return *m_nodes.emplace_back(std::move(node)); }

  // The nodes behind it move up, and are numbered anew. Returns the position that it had.
  int Remove(const Node& node) {
    std::uint16_t index = node.GetIndex();
    const auto place = m_nodes.erase(Find(&node));
    for (auto next = place; next != m_nodes.end(); ++next) (*next)->SetIndex(index++);
    return static_cast<int>(place - m_nodes.begin());
  }

  Node* GetFirst(const void* key) const {
    if (!m_nodes.empty()) m_cursors[key] = 0;
    return At(0);
  }

  Node* GetNext(const void* key) const {
    const auto cursor = m_cursors.find(key);
    Node* const next = cursor == m_cursors.end() ? nullptr : At(++cursor->second);
    if (!next) m_cursors.erase(key);
    return next;
  }

 private:
  auto Find(const Node* node) const { return std::ranges::find(m_nodes, node, &std::unique_ptr<Node>::get); }

  std::vector<std::unique_ptr<Node>> m_nodes;
  mutable std::map<const void*, int> m_cursors;
};

}  // namespace legacy
