#include "xml/Parser.h"

#include <algorithm>
#include <limits>
#include <utility>

#include "xml/Syntax.h"

namespace xml {
namespace {

constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF";

class Parser {
 public:
  Parser(Tree& tree, Tree::Id top, std::string_view text, int depthLeft)
      : tree_(tree), top_(top), open_(top), text_(text), depthLeft_(depthLeft) {}

  std::string Run() {
    if (text_.size() > std::numeric_limits<std::int32_t>::max()) return "the text is larger than 2 GiB";
    if (text_.starts_with(byteOrderMark)) Take(Node::Other, byteOrderMark.size());
    while (at_ < text_.size() && error_.empty()) ReadPiece();
    if (error_.empty() && open_ != top_) Fail("the text ends inside <" + Shown(tree_.Name(open_)) + ">");
    return std::move(error_);
  }

 private:
  void ReadPiece() {
    const std::string_view rest = text_.substr(at_);
    if (rest[0] != '<') return ReadText();
    if (rest.starts_with("</")) return ReadEndTag();
    if (rest.starts_with("<!--")) return ReadUntil("-->", 4, Node::Other, "a comment is not ended");
    if (rest.starts_with("<?")) return ReadUntil("?>", 2, Node::Other, "an instruction is not ended");
    if (rest.starts_with("<![CDATA[") && open_ != top_) {
      return ReadUntil("]]>", 9, Node::CData, "a CDATA section is not ended");
    }
    if (rest.starts_with("<!DOCTYPE") && open_ == top_) return ReadDocumentType();
    ReadStartTag();
  }

  void ReadText() {
    const std::size_t breakLength = text_[at_] == '\n' ? 1 : text_.substr(at_).starts_with("\r\n") ? 2 : 0;
    if (breakLength != 0 && !IsBehindLineBreak()) return Take(Node::LineBreak, breakLength);
    const std::size_t length = std::min(text_.find('<', at_), text_.size()) - at_;
    const std::string_view text = text_.substr(at_, length);
    if (open_ == top_ && SkipSpace(text, 0) != length) return Fail("text outside of all elements", SkipSpace(text, 0));
    if (const std::size_t bad = FindUnknownReference(text); bad != text.npos) return Fail(unknownReference, bad);
    Take(Node::Text, length);
  }

  void ReadUntil(std::string_view end, std::size_t skip, Node::Kind kind, const char* error) {
    const std::size_t found = text_.find(end, at_ + skip);
    if (found == text_.npos) return Fail(error);
    Take(kind, found + end.size() - at_);
  }

  // What a document type declares is never used, so one that declares something would change the meaning of the text.
  void ReadDocumentType() {
    const std::size_t end = text_.find_first_of("[>", at_);
    if (end == text_.npos || text_[end] == '[') return Fail("a document type with declarations is not accepted");
    Take(Node::Other, end + 1 - at_);
  }

  void ReadStartTag() {
    std::size_t at = NameEnd(text_, at_ + 1);
    if (at == at_ + 1) return Fail("no name follows <");
    while (const auto attribute = NextAttribute(text_, at)) {
      if (attribute->value.find('<') != text_.npos) return Fail("an attribute holds <", attribute->valueAt - at_);
      const std::size_t bad = FindUnknownReference(attribute->value);
      if (bad != text_.npos) return Fail(unknownReference, attribute->valueAt + bad - at_);
      at = attribute->end;
    }
    at = SkipSpace(text_, at);
    const bool isEmpty = text_.substr(at).starts_with("/>");
    if (!isEmpty && !text_.substr(at).starts_with('>')) return Fail("the tag is not well-formed here", at - at_);
    if (depthLeft_ == 0) return Fail("elements are nested too deeply");
    const Tree::Id element = TakeNode(Node::Element, at + (isEmpty ? 2 : 1) - at_);
    if (isEmpty) return;
    open_ = element;
    --depthLeft_;
  }

  void ReadEndTag() {
    const std::size_t nameAt = at_ + 2, nameEnd = NameEnd(text_, nameAt), end = SkipSpace(text_, nameEnd);
    const std::string_view name = text_.substr(nameAt, nameEnd - nameAt);
    if (end >= text_.size() || text_[end] != '>') return Fail("an end tag is not well-formed");
    if (open_ == top_) return Fail("</" + Shown(name) + "> ends nothing");
    if (name != tree_.Name(open_)) {
      return Fail("</" + Shown(name) + "> stands inside <" + Shown(tree_.Name(open_)) + ">");
    }
    tree_.AddEndTag(open_, text_.substr(at_, end + 1 - at_));
    open_ = tree_[open_].parent;
    ++depthLeft_;
    at_ = end + 1;
  }

  bool IsBehindLineBreak() const {
    const Tree::Id last = tree_[open_].last;
    return last != Tree::none && tree_[last].kind == Node::LineBreak;
  }

  void Take(Node::Kind kind, std::size_t length) { TakeNode(kind, length); }
  Tree::Id TakeNode(Node::Kind kind, std::size_t length) {
    const Tree::Id node = tree_.Make(kind, std::string(text_.substr(at_, length)));
    tree_.Put(node, open_, Tree::none);
    at_ += length;
    return node;
  }

  static std::string Shown(std::string_view name) { return std::string(name.substr(0, 64)); }

  void Fail(const std::string& what, std::size_t offset = 0) {
    const std::string_view before = text_.substr(0, at_ + offset);
    const auto line = std::count(before.begin(), before.end(), '\n') + 1;
    const std::size_t column = before.size() - (before.rfind('\n') + 1) + 1;  // npos + 1 is 0
    error_ = "line " + std::to_string(line) + ", column " + std::to_string(column) + ": " + what;
  }

  static constexpr const char* unknownReference = "& begins no known character";

  Tree& tree_;
  const Tree::Id top_;
  Tree::Id open_;
  const std::string_view text_;
  std::size_t at_ = 0;
  int depthLeft_;
  std::string error_;
};

}  // namespace

std::string ParseInto(Tree& tree, Tree::Id top, std::string_view markup, int depthLeft) {
  return Parser(tree, top, markup, depthLeft).Run();
}

}  // namespace xml
