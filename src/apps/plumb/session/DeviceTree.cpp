/*
 * Keeps the nodes and their index in step, and lets iterators find their way by number. Attach and
 * RemoveNode change both together, so that a number leads to a node of the tree or to nothing.
 */
#include "apps/plumb/session/DeviceTree.h"

#include <algorithm>

namespace plumb {

void ZDeviceTreeIndex::Add(const ZDeviceTreeNode& node) {
  m_byId[m_nextId] = &node;
  m_byNode[&node] = m_nextId++;
}

void ZDeviceTreeIndex::Remove(const ZDeviceTreeNode& node) {
  // IndexOf looks in m_byNode, so that entry has to be erased last.
  m_byId.erase(IndexOf(&node));
  m_byNode.erase(&node);
}

ZDeviceTreeIndex::Id ZDeviceTreeIndex::IndexOf(const ZDeviceTreeNode* node) const {
  const auto found = m_byNode.find(node);
  return found == m_byNode.end() ? none : found->second;
}

const ZDeviceTreeNode* ZDeviceTreeIndex::GetNode(Id id) const {
  const auto found = m_byId.find(id);
  return found == m_byId.end() ? nullptr : found->second;
}

ZDeviceTreeNode& ZDeviceTree::Attach(ZDeviceTreeNode& parent, std::unique_ptr<ZDeviceTreeNode> node) {
  node->m_parent = &parent;
  m_index.Add(*node);
  return *parent.m_children.emplace_back(std::move(node));
}

void ZDeviceTree::RemoveNode(ZDeviceTreeNode& node) {
  // The children go first, so that each of them leaves the index too. The root has no parent and
  // must not be passed. After the erase below, node refers to a destroyed object.
  RemoveChildren(node);
  m_index.Remove(node);
  auto& siblings = node.m_parent->m_children;
  siblings.erase(std::ranges::find(siblings, &node, &std::unique_ptr<ZDeviceTreeNode>::get));
}

void ZDeviceTree::RemoveChildren(ZDeviceTreeNode& node) {
  // GetChildren returns a separate vector, which stays valid while RemoveNode shrinks m_children.
  for (ZDeviceTreeNode* child : node.GetChildren()) RemoveNode(*child);
}

bool ZDeviceTreeIterator::GoToFirstChild() {
  const ZDeviceTreeNode* node = GetNode();
  if (!node) return false;
  const auto children = node->GetChildren();
  return !children.empty() && GoTo(children.front());
}

bool ZDeviceTreeIterator::GoToNextSibling() {
  const ZDeviceTreeNode* node = GetNode();
  if (!node || !node->GetParent()) return false;
  const auto siblings = node->GetParent()->GetChildren();
  const auto next = std::find(siblings.begin(), siblings.end(), node) + 1;
  return next != siblings.end() && GoTo(*next);
}

// The root's parent is null, which has no number, so GoTo fails there and the iterator stays.
bool ZDeviceTreeIterator::GoToParent() { return GetNode() && GoTo(GetNode()->GetParent()); }

bool ZDeviceTreeIterator::GoTo(const ZDeviceTreeNode* node) {
  const ZDeviceTreeIndex::Id id = m_index.IndexOf(node);
  if (id == ZDeviceTreeIndex::none) return false;
  m_id = id;
  return true;
}

}  // namespace plumb
