#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace xml {

// The pieces of a document's text in their order: joined, they are the text, byte for byte. An element's piece is its
// start tag and its end tag, with `split` where its children stand between them. A line break right behind a tag is a
// node of its own, so that whole lines can be put in and taken out.
struct Node {
  enum Kind : std::uint8_t { Element, Text, LineBreak, CData, Other };

  Kind kind = Other;
  std::uint32_t serial = 0;  // 0: not in use
  std::uint32_t hash = 0;    // of an element's name; 0 for everything else
  std::uint32_t split = 0;
  std::int32_t parent = -1, previous = -1, next = -1, first = -1, last = -1;
  std::int32_t children = 0;
  std::string text;
};

// Nodes under one root, which is node 0 and has no text. Nothing here recurses: depth costs no stack.
class Tree {
 public:
  using Id = std::int32_t;
  static constexpr Id none = -1, root = 0;

  Tree();
  void Clear();

  const Node& operator[](Id node) const { return m_nodes[static_cast<std::size_t>(node)]; }
  bool IsAlive(Id node, std::uint32_t serial) const;
  bool IsElement(Id node) const { return node != none && (*this)[node].kind == Node::Element; }

  // A node is made outside the tree. Put gives it a place under a parent: before the child `before`, or behind the last
  // child when that is `none`.
  Id Make(Node::Kind kind, std::string text);
  void Put(Id node, Id parent, Id before);
  // Moves all children of a node to a place under another.
  void PutChildren(Id from, Id parent, Id before);
  void Remove(Id node);
  void RemoveChildren(Id node);

  std::string_view Name(Id element) const;
  // The next element of this name behind a sibling, or from the first child on; of any name when it is empty.
  Id Find(Id parent, Id after, std::string_view name);
  // The element at or after, at or before a node among its siblings.
  Id ElementFrom(Id node) const;
  Id ElementBackFrom(Id node) const;

  std::string Markup(Id node) const;
  // Replaces a part of an element's start tag, or adds to its end tag.
  void EditTag(Id element, std::size_t at, std::size_t length, std::string_view text);
  void AddEndTag(Id element, std::string_view endTag) { m_nodes[static_cast<std::size_t>(element)].text += endTag; }
  // Turns <A/> into <A></A>, and back.
  void Open(Id element);
  void Shut(Id element);

 private:
  using NameIndex = std::unordered_map<std::uint32_t, Id>;  // the first child with each hash

  Node& At(Id node) { return m_nodes[static_cast<std::size_t>(node)]; }
  void Unlink(Id node);
  void Free(Id node);
  Id FirstInIndex(Id parent, std::uint32_t hash);
  void IndexAdded(Id node);
  void IndexRemoved(Id node);
  template <typename Visitor>
  void Visit(Id top, Visitor&& visitor) const;

  std::vector<Node> m_nodes;
  Id m_free = none;
  std::uint32_t m_lastSerial = 0;
  std::unordered_map<Id, NameIndex> m_indexes;  // only of parents with many children, once searched
};

}  // namespace xml
