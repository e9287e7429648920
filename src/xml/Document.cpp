#include "xml/Document.h"

#include "xml/Parser.h"
#include "xml/Tree.h"

namespace xml {

Document::Document() : tree_(std::make_unique<Tree>()) {}
Document::Document(Document&&) noexcept = default;
Document& Document::operator=(Document&&) noexcept = default;
Document::~Document() = default;

bool Document::Parse(std::string_view markup) {
  tree_->Clear();
  error_ = ParseInto(*tree_, Tree::root, markup, maxDepth);
  if (error_.empty() && tree_->Find(Tree::root, Tree::none, {}) == Tree::none) error_ = "the text holds no element";
  if (!error_.empty()) tree_->Clear();
  return error_.empty();
}

void Document::Clear() {
  tree_->Clear();
  error_.clear();
}

std::string Document::Markup() const { return tree_->Markup(Tree::root); }

Cursor Document::Top() { return Cursor(*tree_, {Tree::root, (*tree_)[Tree::root].serial}); }

}  // namespace xml
