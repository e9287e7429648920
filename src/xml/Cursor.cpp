#include "xml/Document.h"
#include "xml/Syntax.h"
#include "xml/Tree.h"

namespace xml {
std::int32_t Cursor::Element() const {
  return tree_ && tree_->IsAlive(element_.node, element_.serial) ? element_.node : Tree::none;
}

std::int32_t Cursor::Child() const {
  return tree_ && tree_->IsAlive(child_.node, child_.serial) ? child_.node : Tree::none;
}

Cursor::Place Cursor::PlaceOf(std::int32_t node) const {
  return node == Tree::none ? Place{} : Place{node, (*tree_)[node].serial};
}

Cursor::operator bool() const { return Child() != Tree::none; }

bool Cursor::Find(std::string_view name) {
  if (Element() == Tree::none) return false;
  const Tree::Id found = tree_->Find(Element(), Child(), name);
  if (found == Tree::none) return false;
  child_ = PlaceOf(found);
  return true;
}

Cursor& Cursor::Rewind() {
  child_ = {};
  return *this;
}

bool Cursor::Enter() {
  if (!*this) return false;
  element_ = child_;
  child_ = {};
  return true;
}

bool Cursor::Leave() {
  const Tree::Id element = Element();
  if (element == Tree::none || element == Tree::root) return false;
  child_ = element_;
  element_ = PlaceOf((*tree_)[element].parent);
  return true;
}

Cursor Cursor::Inside() const {
  Cursor inside = *this;
  return inside.Enter() ? inside : Cursor();
}

std::string Cursor::Name() const { return *this ? std::string(tree_->Name(Child())) : std::string(); }

std::string Cursor::Text() const {
  if (!*this || tree_->Find(Child(), Tree::none, {}) != Tree::none) return {};
  std::string text;
  for (Tree::Id node = (*tree_)[Child()].first; node != Tree::none; node = (*tree_)[node].next) {
    const std::string_view piece = (*tree_)[node].text;
    switch ((*tree_)[node].kind) {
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
  const auto attribute = FindAttribute((*tree_)[Child()].text, name);
  return attribute ? Decode(attribute->value) : std::string();
}

std::string Cursor::Markup() const { return *this ? tree_->Markup(Child()) : std::string(); }

bool Cursor::Read(std::string_view name, std::string& value) {
  if (!Find(name)) return false;
  value = Text();
  return true;
}

}  // namespace xml
