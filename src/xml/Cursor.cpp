#include "xml/Document.h"
#include "xml/Syntax.h"
#include "xml/Tree.h"

namespace xml {

std::int32_t Cursor::Element() const {
  return m_tree && m_tree->IsAlive(m_element.node, m_element.serial) ? m_element.node : Tree::none;
}

std::int32_t Cursor::Child() const {
  return m_tree && m_tree->IsAlive(m_child.node, m_child.serial) ? m_child.node : Tree::none;
}

Cursor::Place Cursor::PlaceOf(std::int32_t node) const {
  return node == Tree::none ? Place{} : Place{node, (*m_tree)[node].serial};
}

Cursor::operator bool() const { return Child() != Tree::none; }

bool Cursor::Find(std::string_view name) {
  if (Element() == Tree::none) return false;
  const Tree::Id found = m_tree->Find(Element(), Child(), name);
  if (found == Tree::none) return false;
  m_child = PlaceOf(found);
  return true;
}

Cursor& Cursor::Rewind() {
  m_child = {};
  return *this;
}

bool Cursor::Enter() {
  if (!*this) return false;
  m_element = m_child;
  m_child = {};
  return true;
}

bool Cursor::Leave() {
  const Tree::Id element = Element();
  if (element == Tree::none || element == Tree::root) return false;
  m_child = m_element;
  m_element = PlaceOf((*m_tree)[element].parent);
  return true;
}

Cursor Cursor::Inside() const {
  Cursor inside = *this;
  return inside.Enter() ? inside : Cursor();
}

std::string Cursor::Name() const { return *this ? std::string(m_tree->Name(Child())) : std::string(); }

std::string Cursor::Text() const {
  if (!*this || m_tree->Find(Child(), Tree::none, {}) != Tree::none) return {};
  std::string text;
  for (Tree::Id node = (*m_tree)[Child()].first; node != Tree::none; node = (*m_tree)[node].next) {
    const std::string_view piece = (*m_tree)[node].text;
    switch ((*m_tree)[node].kind) {
      case Node::Text:
      case Node::LineBreak: text += Decode(piece); break;
      case Node::CData: text += piece.substr(9, piece.size() - 12); break;  // <![CDATA[ and ]]>
      default: break;
    }
  }
  return text;
}

std::string Cursor::Attribute(std::string_view name) const {
  if (!*this) return {};
  const auto attribute = FindAttribute((*m_tree)[Child()].text, name);
  return attribute ? Decode(attribute->value) : std::string();
}

std::string Cursor::Markup() const { return *this ? m_tree->Markup(Child()) : std::string(); }

bool Cursor::Read(std::string_view name, std::string& value) {
  if (!Find(name)) return false;
  value = Text();
  return true;
}

}  // namespace xml
