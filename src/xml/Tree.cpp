/*
 * Keeps the nodes in one vector and links them by index, so that ids stay good when the vector
 * grows, though references and views of names may not. Make takes a slot from the free list or the
 * end, Put links it among its siblings, and Unlink and Free undo the two. Put and Unlink also keep
 * the name indexes right, which Find builds on demand. Markup walks the links and joins the
 * pieces.
 */
#include "xml/Tree.h"

#include <functional>
#include <utility>

#include "xml/Syntax.h"

namespace xml {
namespace {

// With more children than this, names are looked up in an index instead of one by one.
constexpr std::int32_t manyChildren = 64;
constexpr std::uint32_t serialOfRoot = 1;

std::uint32_t HashOf(std::string_view name) {
  // Setting the lowest bit can make two names share a hash, so Find compares the names as well.
  return static_cast<std::uint32_t>(std::hash<std::string_view>{}(name)) | 1U;  // 0 marks what is no element
}

}  // namespace

Tree::Tree() : m_lastSerial(serialOfRoot) { Clear(); }

// m_lastSerial goes on counting, so a serial remembered from before does not match a new node in
// the same slot. The root gets its old serial again and stays alive for those who hold it.
void Tree::Clear() {
  m_indexes.clear();
  m_nodes.clear();
  m_nodes.emplace_back().serial = serialOfRoot;
  m_free = none;
}

bool Tree::IsAlive(Id node, std::uint32_t serial) const {
  // A freed slot has serial 0, so 0 must not count as a match.
  return node >= 0 && static_cast<std::size_t>(node) < m_nodes.size() && serial != 0 && (*this)[node].serial == serial;
}

Tree::Id Tree::Make(Node::Kind kind, std::string text) {
  Id id = m_free;
  if (id == none) {
    id = static_cast<Id>(m_nodes.size());
    m_nodes.emplace_back();
  } else {
    m_free = At(id).next;
  }
  // Taken only now, because emplace_back may have moved the nodes.
  Node& node = At(id);
  node.next = none;
  node.kind = kind;
  node.serial = ++m_lastSerial;
  node.text = std::move(text);
  if (kind == Node::Element) {
    // The whole text counts as the start tag; an end tag added later lands behind the split.
    node.split = static_cast<std::uint32_t>(node.text.size());
    node.hash = HashOf(Name(id));
  }
  return id;
}

void Tree::Put(Id id, Id parent, Id before) {
  Node& node = At(id);
  node.parent = parent;
  node.next = before;
  node.previous = before == none ? At(parent).last : At(before).previous;
  (node.previous == none ? At(parent).first : At(node.previous).next) = id;
  (before == none ? At(parent).last : At(before).previous) = id;
  ++At(parent).children;
  // Comes after the linking, since IndexAdded looks at the new neighbours.
  if (node.hash != 0 && !m_indexes.empty()) IndexAdded(id);
}

void Tree::Unlink(Id id) {
  // Has to come first: IndexRemoved needs the parent and the next siblings, which are cut off
  // below.
  if (At(id).hash != 0 && !m_indexes.empty()) IndexRemoved(id);
  Node& node = At(id);
  (node.previous == none ? At(node.parent).first : At(node.previous).next) = node.next;
  (node.next == none ? At(node.parent).last : At(node.next).previous) = node.previous;
  --At(node.parent).children;
  node.parent = node.previous = node.next = none;
}

// Taking the first child and putting it before the same place keeps the order. The two parents
// must differ, or the loop would never end.
void Tree::PutChildren(Id from, Id parent, Id before) {
  while (At(from).first != none) {
    const Id child = At(from).first;
    Unlink(child);
    Put(child, parent, before);
  }
}

// Frees children before their parent by following the links. For A with children B and C the order
// is B, C, A.
void Tree::Remove(Id top) {
  if (At(top).parent != none) Unlink(top);
  for (Id node = top;;) {
    while (At(node).first != none) node = At(node).first;
    // Read before Free, which resets the links.
    const Id next = At(node).next, parent = At(node).parent;
    Free(node);
    if (node == top) return;
    // The last child is gone, so the parent is now a leaf; otherwise the descent above would enter
    // freed nodes.
    if (next == none) At(parent).first = none;
    node = next == none ? parent : next;
  }
}

void Tree::RemoveChildren(Id node) {
  while (At(node).first != none) Remove(At(node).first);
}

void Tree::Free(Id node) {
  // The id will be given out again, and an index left here would pass for that of the new node.
  if (!m_indexes.empty()) m_indexes.erase(node);
  At(node) = Node{};
  At(node).next = m_free;
  m_free = node;
}

std::string_view Tree::Name(Id element) const {
  const std::string& tag = (*this)[element].text;
  // Points into the node's text, so it lasts only until that text changes or the nodes move.
  return std::string_view(tag).substr(1, NameEnd(tag, 1) - 1);
}

Tree::Id Tree::Find(Id parent, Id after, std::string_view name) {
  const std::uint32_t hash = name.empty() ? 0 : HashOf(name);
  Id node = after == none ? At(parent).first : At(after).next;
  // The index knows only first children, so a search behind a sibling goes one by one. A miss in
  // the index answers none without a walk.
  if (after == none && hash != 0 && At(parent).children > manyChildren) node = FirstInIndex(parent, hash);
  for (; node != none; node = At(node).next) {
    if (hash == 0 ? IsElement(node) : At(node).hash == hash && Name(node) == name) return node;
  }
  return none;
}

Tree::Id Tree::ElementFrom(Id node) const {
  while (node != none && !IsElement(node)) node = (*this)[node].next;
  return node;
}

Tree::Id Tree::ElementBackFrom(Id node) const {
  while (node != none && !IsElement(node)) node = (*this)[node].previous;
  return node;
}

Tree::Id Tree::FirstInIndex(Id parent, std::uint32_t hash) {
  const auto [index, isNew] = m_indexes.try_emplace(parent);
  if (isNew) {
    for (Id node = At(parent).first; node != none; node = At(node).next) {
      // try_emplace keeps the entry that is there, so the first child with a hash wins.
      if (IsElement(node)) index->second.try_emplace(At(node).hash, node);
    }
  }
  const auto found = index->second.find(hash);
  return found == index->second.end() ? none : found->second;
}

// The index holds the first child of each name. Whether a new element comes before that child is cheap to tell only
// when the new one is the last, or next to one of the same name. Otherwise the index is dropped; the next search makes
// it again.
void Tree::IndexAdded(Id id) {
  const auto index = m_indexes.find(At(id).parent);
  if (index == m_indexes.end()) return;
  const auto [first, isNew] = index->second.try_emplace(At(id).hash, id);
  if (isNew) return;
  const Id next = ElementFrom(At(id).next), previous = ElementBackFrom(At(id).previous);
  if (next == first->second) {
    first->second = id;
  } else if (next != none && (previous == none || At(previous).hash != At(id).hash)) {
    m_indexes.erase(index);
  }
}

void Tree::IndexRemoved(Id id) {
  const auto index = m_indexes.find(At(id).parent);
  if (index == m_indexes.end()) return;
  // An index has an entry for every element hash under its parent, so this is found.
  const auto first = index->second.find(At(id).hash);
  if (first->second != id) return;
  Id next = At(id).next;
  while (next != none && At(next).hash != At(id).hash) next = At(next).next;
  if (next == none) {
    index->second.erase(first);
  } else {
    first->second = next;
  }
}

template <typename Visitor>
void Tree::Visit(Id top, Visitor&& visitor) const {
  const auto piece = [&](Id node, bool isEnd) {
    const std::string_view text = (*this)[node].text;
    // A node that is no element gives its whole text at the start and an empty piece at the end.
    const std::size_t split = IsElement(node) ? (*this)[node].split : text.size();
    visitor(isEnd ? text.substr(split) : text.substr(0, split));
  };
  for (Id node = top;;) {
    piece(node, false);
    if ((*this)[node].first != none) {
      node = (*this)[node].first;
      continue;
    }
    piece(node, true);
    while (node != top && (*this)[node].next == none) piece(node = (*this)[node].parent, true);
    if (node == top) return;
    node = (*this)[node].next;
  }
}

std::string Tree::Markup(Id node) const {
  std::size_t size = 0;
  Visit(node, [&](std::string_view piece) { size += piece.size(); });
  std::string markup;
  markup.reserve(size);
  Visit(node, [&](std::string_view piece) { markup += piece; });
  return markup;
}

void Tree::EditTag(Id element, std::size_t at, std::size_t length, std::string_view text) {
  Node& node = At(element);
  node.text.replace(at, length, text);
  // Keeps the split behind the start tag. The hash is not made again, so an edit must leave the
  // name as it is.
  node.split = static_cast<std::uint32_t>(node.split + text.size() - length);
}

void Tree::Open(Id element) {
  if (element == root || !At(element).text.ends_with("/>")) return;
  // Copied, because the name is a view of the text that EditTag changes. For <A/> the edit takes
  // out the slash and moves the split from 4 to 3, and </A> follows it.
  const std::string endTag = "</" + std::string(Name(element)) + ">";
  EditTag(element, At(element).text.size() - 2, 1, {});
  AddEndTag(element, endTag);
}

// Cuts <A></A> at its split, 3, and overwrites the ">" to get <A/>. Children have to be gone
// before, or their text would come behind the closed tag.
void Tree::Shut(Id element) {
  Node& node = At(element);
  if (node.text.ends_with("/>")) return;
  node.text.resize(node.split);
  node.text.back() = '/';
  node.text += '>';
  node.split = static_cast<std::uint32_t>(node.text.size());
}

}  // namespace xml
