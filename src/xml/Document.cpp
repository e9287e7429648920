#include "xml/Document.h"

#include "xml/Parser.h"
#include "xml/Tree.h"

namespace xml {

Document::Document() : m_tree(std::make_unique<Tree>()) {}
Document::Document(Document&&) noexcept = default;
Document& Document::operator=(Document&&) noexcept = default;
Document::~Document() = default;

bool Document::Parse(std::string_view markup) {
  m_tree->Clear();
  m_error = ParseInto(*m_tree, Tree::root, markup, maxDepth);
  if (m_error.empty() && m_tree->Find(Tree::root, Tree::none, {}) == Tree::none) m_error = "the text holds no element";
  if (!m_error.empty()) m_tree->Clear();
  return m_error.empty();
}

void Document::Clear() {
  m_tree->Clear();
  m_error.clear();
}

std::string Document::Markup() const { return m_tree->Markup(Tree::root); }

Cursor Document::Top() { return Cursor(*m_tree, {Tree::root, (*m_tree)[Tree::root].serial}); }

}  // namespace xml
