#include <utility>

#include "xml/Document.h"
#include "xml/Parser.h"
#include "xml/Syntax.h"
#include "xml/Tree.h"

namespace xml {
namespace {

constexpr const char* lineBreak = "\r\n";

bool IsComment(const Tree& tree, Tree::Id node) { return node != Tree::none && tree[node].text.starts_with("<!--"); }

bool IsLineBreak(const Tree& tree, Tree::Id node) { return node != Tree::none && tree[node].kind == Node::LineBreak; }

// Behind what must stay first in a text (byte order mark, declaration, document type), and on a line of its own.
Tree::Id BeginOfContent(const Tree& tree, Tree::Id element) {
  Tree::Id node = tree[element].first;
  while (node != Tree::none && tree[node].kind == Node::Other && !IsComment(tree, node)) node = tree[node].next;
  return IsLineBreak(tree, node) ? tree[node].next : node;
}

void SetContent(Tree& tree, Tree::Id element, Node::Kind kind, std::string text) {
  tree.RemoveChildren(element);
  if (text.empty()) return tree.Shut(element);
  tree.Open(element);
  tree.Put(tree.Make(kind, std::move(text)), element, Tree::none);
}

int DepthOf(const Tree& tree, Tree::Id element) {
  int depth = 0;
  for (; element != Tree::root; element = tree[element].parent) ++depth;
  return depth;
}

std::string_view WithoutLastLineBreak(std::string_view markup) {
  if (markup.ends_with('\n')) markup.remove_suffix(1);
  if (markup.ends_with('\r')) markup.remove_suffix(1);
  return markup;
}

}  // namespace

// Comments right behind or before a child are its marks, and stay with it.
std::int32_t Cursor::BehindChild() const {
  const Tree& tree = *m_tree;
  const Tree::Id child = *this ? Child() : tree.ElementBackFrom(tree[Element()].last);
  if (child == Tree::none) return Tree::none;
  Tree::Id behind = tree[child].next;
  while (IsComment(tree, behind)) behind = tree[behind].next;
  return IsLineBreak(tree, behind) ? tree[behind].next : behind;
}

std::int32_t Cursor::BeforeChild() const {
  const Tree& tree = *m_tree;
  if (!*this) return BeginOfContent(tree, Element());
  Tree::Id before = Child();
  while (IsComment(tree, tree[before].previous)) before = tree[before].previous;
  return before;
}

// The first child of an element begins a line.
void Cursor::PrepareElement() {
  const Tree::Id element = Element();
  if (element == Tree::root || (*m_tree)[element].first != Tree::none) return;
  m_tree->Open(element);
  m_tree->Put(m_tree->Make(Node::LineBreak, lineBreak), element, Tree::none);
}

bool Cursor::Put(std::string_view name, std::string text, std::int32_t before, bool onOwnLine) {
  if (!IsName(name) || DepthOf(*m_tree, Element()) >= Document::maxDepth) return false;
  PrepareElement();
  const Tree::Id element = m_tree->Make(Node::Element, std::string("<").append(name).append("/>"));
  SetContent(*m_tree, element, Node::Text, EscapeText(std::move(text)));
  m_tree->Put(element, Element(), before);
  if (onOwnLine) m_tree->Put(m_tree->Make(Node::LineBreak, lineBreak), Element(), before);
  m_child = PlaceOf(element);
  return true;
}

bool Cursor::PutMarkup(std::string_view markup, std::int32_t before, bool onOwnLine) {
  const Tree::Id holder = m_tree->Make(Node::Other, {});
  const bool isGood = ParseInto(*m_tree, holder, markup, Document::maxDepth - DepthOf(*m_tree, Element())).empty();
  const Tree::Id last = (*m_tree)[holder].last;
  if (isGood && last != Tree::none) {
    PrepareElement();
    if (onOwnLine && !IsLineBreak(*m_tree, last)) {
      m_tree->Put(m_tree->Make(Node::LineBreak, lineBreak), holder, Tree::none);
    }
    if (const Tree::Id element = m_tree->ElementBackFrom(last); element != Tree::none) m_child = PlaceOf(element);
    m_tree->PutChildren(holder, Element(), before);
  }
  m_tree->Remove(holder);
  return isGood;
}

bool Cursor::Add(std::string_view name, std::string text) {
  return Element() != Tree::none && Put(name, std::move(text), BehindChild(), true);
}

bool Cursor::Insert(std::string_view name, std::string text) {
  return Element() != Tree::none && Put(name, std::move(text), BeforeChild(), true);
}

bool Cursor::AddMarkup(std::string_view markup) {
  return Element() != Tree::none && PutMarkup(markup, BehindChild(), true);
}

bool Cursor::InsertMarkup(std::string_view markup) {
  return Element() != Tree::none && PutMarkup(markup, BeforeChild(), true);
}

bool Cursor::Replace(std::string_view name, std::string text) {
  const Tree::Id old = Child();
  if (old == Tree::none || !Put(name, std::move(text), old, false)) return false;
  m_tree->Remove(old);
  return true;
}

bool Cursor::ReplaceMarkup(std::string_view markup) {
  const Tree::Id old = Child();
  if (old == Tree::none || !PutMarkup(WithoutLastLineBreak(markup), old, false)) return false;
  m_tree->Remove(old);
  return true;
}

bool Cursor::Remove() {
  const Tree::Id old = Child();
  if (old == Tree::none) return false;
  m_child = PlaceOf(m_tree->ElementBackFrom((*m_tree)[old].previous));
  if (const Tree::Id behind = (*m_tree)[old].next; IsLineBreak(*m_tree, behind)) m_tree->Remove(behind);
  m_tree->Remove(old);
  return true;
}

bool Cursor::SetText(std::string text) {
  if (!*this) return false;
  SetContent(*m_tree, Child(), Node::Text, EscapeText(std::move(text)));
  return true;
}

bool Cursor::SetCData(std::string_view text) {
  if (!*this) return false;
  if (!IsPlain(text)) return SetText(std::string(text));  // in a section nothing can be escaped
  SetContent(*m_tree, Child(), Node::CData, {});
  if (!text.empty()) m_tree->Open(Child());
  // The text may hold "]]>", which would end the section. Then the brackets end up in one section and the ">" in the
  // next.
  for (std::size_t end; !text.empty(); text.remove_prefix(end)) {
    end = text.find("]]>");
    end = end == text.npos ? text.size() : end + 2;
    std::string section = "<![CDATA[";
    section.append(text.substr(0, end)).append("]]>");
    m_tree->Put(m_tree->Make(Node::CData, std::move(section)), Child(), Tree::none);
  }
  return true;
}

bool Cursor::SetAttribute(std::string_view name, std::string_view value) {
  if (!*this || !IsName(name)) return false;
  const std::string escaped = EscapeAttribute(std::string(value));
  const std::string_view tag = (*m_tree)[Child()].text;
  std::size_t end = NameEnd(tag, 1);
  for (auto attribute = NextAttribute(tag, end); attribute; attribute = NextAttribute(tag, end)) {
    if (attribute->name == name) {
      m_tree->EditTag(Child(), attribute->valueAt, attribute->value.size(), escaped);
      return true;
    }
    end = attribute->end;
  }
  m_tree->EditTag(Child(), end, 0, std::string(" ").append(name).append("=\"").append(escaped).append("\""));
  return true;
}

bool Cursor::Enclose(std::string_view begin, std::string_view end) {
  const Tree::Id child = Child();
  if (child == Tree::none) return false;
  const auto comment = [&](std::string_view text) {
    return m_tree->Make(Node::Other, std::string("<!--").append(text).append("-->"));
  };
  m_tree->Put(comment(begin), Element(), child);
  m_tree->Put(comment(end), Element(), (*m_tree)[child].next);
  return true;
}

bool Cursor::MarkOffending() { return Enclose("begin_offending_input", "end_offending_input"); }
bool Cursor::MarkMissing() { return Enclose("begin_missing_input", "end_missing_input"); }

}  // namespace xml
