#pragma once

#include <cstdint>
#include <map>
#include <memory>

#include "apps/plumb/session/DeviceNodes.h"

namespace plumb {

// Numbers the nodes in the order in which they come. No number is given twice.
class ZDeviceTreeIndex {
 public:
  using Id = std::int64_t;
  static constexpr Id none = -1;

  void Add(const ZDeviceTreeNode& node);
  void Remove(const ZDeviceTreeNode& node);
  Id IndexOf(const ZDeviceTreeNode* node) const;
  const ZDeviceTreeNode* GetNode(Id id) const;

 private:
  std::map<Id, const ZDeviceTreeNode*> m_byId;
  std::map<const ZDeviceTreeNode*, Id> m_byNode;
  Id m_nextId = 0;
};

// Owns the nodes, beginning with the server's own, which has the number 0 and is never removed.
class ZDeviceTree {
 public:
  ZDeviceTree() { m_index.Add(m_root); }
  ZDeviceTree(const ZDeviceTree&) = delete;
  ZDeviceTree& operator=(const ZDeviceTree&) = delete;

  ZDeviceTreeTarnNode& GetRoot() { return m_root; }
  const ZDeviceTreeIndex& GetIndex() const { return m_index; }

  // These take nodes of this tree.
  template <class Node>
  Node& AddNode(ZDeviceTreeNode& parent, const typename Node::Description& description) {
    return static_cast<Node&>(Attach(parent, std::make_unique<Node>(description)));
  }
  void RemoveNode(ZDeviceTreeNode& node);  // with all that is below it
  void RemoveChildren(ZDeviceTreeNode& node);

 private:
  ZDeviceTreeNode& Attach(ZDeviceTreeNode& parent, std::unique_ptr<ZDeviceTreeNode> node);

  ZDeviceTreeTarnNode m_root;
  ZDeviceTreeIndex m_index;
};

// Walks a tree from its root. It knows its node by number only: when that is removed, every step fails. A step that
// fails does not move it.
class ZDeviceTreeIterator {
 public:
  explicit ZDeviceTreeIterator(const ZDeviceTree& tree) : m_index(tree.GetIndex()) {}

  const ZDeviceTreeNode* GetNode() const { return m_index.GetNode(m_id); }
  bool GoToFirstChild();
  bool GoToNextSibling();
  bool GoToParent();

  // What the node says about its device; null when it is of another class, or gone.
  template <class Node>
  const typename Node::Description* Access() const {
    const auto* node = dynamic_cast<const Node*>(GetNode());
    return node ? &node->description : nullptr;
  }

 private:
  bool GoTo(const ZDeviceTreeNode* node);

  const ZDeviceTreeIndex& m_index;
  ZDeviceTreeIndex::Id m_id = 0;
};

}  // namespace plumb
