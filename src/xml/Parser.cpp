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
      : m_tree(tree), m_top(top), m_open(top), m_text(text), m_depthLeft(depthLeft) {}

  std::string Run() {
    if (m_text.size() > std::numeric_limits<std::int32_t>::max()) return "the text is larger than 2 GiB";
    if (m_text.starts_with(byteOrderMark)) Take(Node::Other, byteOrderMark.size());
    while (m_at < m_text.size() && m_error.empty()) ReadPiece();
    if (m_error.empty() && m_open != m_top) Fail("the text ends inside <" + Shown(m_tree.Name(m_open)) + ">");
    return std::move(m_error);
  }

 private:
  void ReadPiece() {
    const std::string_view rest = m_text.substr(m_at);
    if (rest[0] != '<') return ReadText();
    if (rest.starts_with("</")) return ReadEndTag();
    if (rest.starts_with("<!--")) return ReadUntil("-->", 4, Node::Other, "a comment is not ended");
    if (rest.starts_with("<?")) return ReadUntil("?>", 2, Node::Other, "an instruction is not ended");
    if (rest.starts_with("<![CDATA[") && m_open != m_top) {
      return ReadUntil("]]>", 9, Node::CData, "a CDATA section is not ended");
    }
    if (rest.starts_with("<!DOCTYPE") && m_open == m_top) return ReadDocumentType();
    ReadStartTag();
  }

  void ReadText() {
    const std::size_t breakLength = m_text[m_at] == '\n' ? 1 : m_text.substr(m_at).starts_with("\r\n") ? 2 : 0;
    if (breakLength != 0 && !IsBehindLineBreak()) return Take(Node::LineBreak, breakLength);
    const std::size_t length = std::min(m_text.find('<', m_at), m_text.size()) - m_at;
    const std::string_view text = m_text.substr(m_at, length);
    if (m_open == m_top && SkipSpace(text, 0) != length)
      return Fail("text outside of all elements", SkipSpace(text, 0));
    if (const std::size_t bad = FindUnknownReference(text); bad != text.npos) return Fail(unknownReference, bad);
    Take(Node::Text, length);
  }

  void ReadUntil(std::string_view end, std::size_t skip, Node::Kind kind, const char* error) {
    const std::size_t found = m_text.find(end, m_at + skip);
    if (found == m_text.npos) return Fail(error);
    Take(kind, found + end.size() - m_at);
  }

  // Nothing here uses declarations, such as those of entities: a text that relies on some would be misread, so it is
  // refused.
  void ReadDocumentType() {
    const std::size_t end = m_text.find_first_of("[>", m_at);
    if (end == m_text.npos || m_text[end] == '[') return Fail("a document type with declarations is not accepted");
    Take(Node::Other, end + 1 - m_at);
  }

  void ReadStartTag() {
    std::size_t at = NameEnd(m_text, m_at + 1);
    if (at == m_at + 1) return Fail("no name follows <");
    while (const auto attribute = NextAttribute(m_text, at)) {
      if (attribute->value.find('<') != m_text.npos) return Fail("an attribute holds <", attribute->valueAt - m_at);
      const std::size_t bad = FindUnknownReference(attribute->value);
      if (bad != m_text.npos) return Fail(unknownReference, attribute->valueAt + bad - m_at);
      at = attribute->end;
    }
    at = SkipSpace(m_text, at);
    const bool isEmpty = m_text.substr(at).starts_with("/>");
    if (!isEmpty && !m_text.substr(at).starts_with('>')) return Fail("the tag is not well-formed here", at - m_at);
    if (m_depthLeft == 0) return Fail("elements are nested too deeply");
    const Tree::Id element = TakeNode(Node::Element, at + (isEmpty ? 2 : 1) - m_at);
    if (isEmpty) return;
    m_open = element;
    --m_depthLeft;
  }

  void ReadEndTag() {
    const std::size_t nameAt = m_at + 2, nameEnd = NameEnd(m_text, nameAt), end = SkipSpace(m_text, nameEnd);
    const std::string_view name = m_text.substr(nameAt, nameEnd - nameAt);
    if (end >= m_text.size() || m_text[end] != '>') return Fail("an end tag is not well-formed");
    if (m_open == m_top) return Fail("</" + Shown(name) + "> ends nothing");
    if (name != m_tree.Name(m_open)) {
      return Fail("</" + Shown(name) + "> stands inside <" + Shown(m_tree.Name(m_open)) + ">");
    }
    m_tree.AddEndTag(m_open, m_text.substr(m_at, end + 1 - m_at));
    m_open = m_tree[m_open].parent;
    ++m_depthLeft;
    m_at = end + 1;
  }

  bool IsBehindLineBreak() const {
    const Tree::Id last = m_tree[m_open].last;
    return last != Tree::none && m_tree[last].kind == Node::LineBreak;
  }

  void Take(Node::Kind kind, std::size_t length) { TakeNode(kind, length); }
  Tree::Id TakeNode(Node::Kind kind, std::size_t length) {
    const Tree::Id node = m_tree.Make(kind, std::string(m_text.substr(m_at, length)));
    m_tree.Put(node, m_open, Tree::none);
    m_at += length;
    return node;
  }

  static std::string Shown(std::string_view name) { return std::string(name.substr(0, 64)); }

  void Fail(const std::string& what, std::size_t offset = 0) {
    const std::string_view before = m_text.substr(0, m_at + offset);
    const auto line = std::count(before.begin(), before.end(), '\n') + 1;
    const std::size_t column = before.size() - (before.rfind('\n') + 1) + 1;  // npos + 1 is 0
    m_error = "line " + std::to_string(line) + ", column " + std::to_string(column) + ": " + what;
  }

  static constexpr const char* unknownReference = "& begins no known character";

  Tree& m_tree;
  const Tree::Id m_top;
  Tree::Id m_open;
  const std::string_view m_text;
  std::size_t m_at = 0;
  int m_depthLeft;
  std::string m_error;
};

}  // namespace

std::string ParseInto(Tree& tree, Tree::Id top, std::string_view markup, int depthLeft) {
  return Parser(tree, top, markup, depthLeft).Run();
}

}  // namespace xml
