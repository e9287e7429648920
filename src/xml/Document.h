#pragma once

#include <concepts>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "xml/Numbers.h"

namespace xml {

class Tree;

// A place in a document: inside an element (at first beside the top-level elements) and, once a child was found or
// added there, on that child. Searches only go forward. Names are compared with case and in full.
//
//   xml::Document document;
//   if (!document.Parse(text)) return Fail(document.Error());
//   xml::Cursor input = document.Top();
//   if (!input.Find("Input")) return Fail("not an input section");
//   for (xml::Cursor device = input.Inside(); device.Find("InputDevice");) {
//     xml::Cursor part = device.Inside();
//     std::string identity;
//     int order = INT_MAX;         // stays when no "Order" follows "Identity"
//     if (!part.Read("Identity", identity)) {
//       part.InsertMissing("Identity");
//       text = document.Markup();  // the sender's own text with the mark in it, nothing else changed
//       return Fail("a device has no identity");
//     }
//     part.Read("Order", order);
//   }
//
// A cursor is a small value: copy it to remember a place and assign it to return there. It stays good while others
// change the document; when the child it stands on is removed it stands on none, and inside a removed element it finds
// nothing. Whatever needs a child, or an element to stand in, answers false or empty when there is none.
class Cursor {
 public:
  Cursor() = default;

  // The next child after the current one (the first when there is none) that has this name; any name when it is empty.
  // When there is none the cursor stays where it is.
  bool Find(std::string_view name);
  bool Next() { return Find({}); }
  // The next search starts again at the first child.
  Cursor& Rewind();
  // Into the current child, before its first child; and out again, onto the element just left.
  bool Enter();
  bool Leave();
  // A second cursor that has entered the current child, so that this one need not leave it again.
  Cursor Inside() const;
  // Whether there is a current child.
  explicit operator bool() const;

  // The current child: its name, its character data (decoded; empty when it holds elements), an attribute (decoded;
  // empty when absent), and itself as text, tags included.
  std::string Name() const;
  std::string Text() const;
  std::string Attribute(std::string_view name) const;
  std::string Markup() const;

  // Finds the next child of this name and reads its text. The value stays as it is when there is none. A number is
  // read from the front of the text and cut to the size of the value; a text without a number gives 0.
  bool Read(std::string_view name, std::string& value);
  template <std::floating_point Number>
  bool Read(std::string_view name, Number& value);
  template <Integer Number>
  bool Read(std::string_view name, Number& value);

  // A new element after the current child (behind the last child when there is none), or before it (in front of the
  // first). It becomes the current child. Texts are given as they are and escaped here. False for a name that XML does
  // not allow, or deeper than a document may nest.
  bool Add(std::string_view name, std::string text = {});
  template <Integer Number>
  bool Add(std::string_view name, Number number) {
    return Add(name, Decimal(number));
  }
  bool Insert(std::string_view name, std::string text = {});
  // The same places for a text with tags: elements, comments, instructions. The last element in it becomes the current
  // child. False, and nothing is changed, when the text is not well-formed.
  bool AddMarkup(std::string_view markup);
  bool InsertMarkup(std::string_view markup);

  // The current child gives way to a new element, or to a text with tags, at the same place.
  bool Replace(std::string_view name, std::string text = {});
  bool ReplaceMarkup(std::string_view markup);
  // The previous child becomes the current one.
  bool Remove();

  // Changes the current child. Its content becomes this text; an attribute keeps its place, a new one comes last.
  bool SetText(std::string text);
  bool SetCData(std::string_view text);
  bool SetAttribute(std::string_view name, std::string_view value);
  template <Integer Number>
  bool SetAttribute(std::string_view name, Number number) {
    return SetAttribute(name, Decimal(number));
  }

  // Marks for the sender of a document, as comments right before and right after the current child: it is wrong where
  // it stands, or it (or something in its tag) was missing and has been filled in.
  bool MarkOffending();
  bool MarkMissing();
  // The current child lacks an attribute: marked as offending, with the attribute added, empty.
  bool MarkMissingAttribute(std::string_view name) { return MarkOffending() && SetAttribute(name, {}); }
  // A child is missing: an empty one, marked, after or before the current child (places as for Add and Insert).
  bool AddMissing(std::string_view name) { return Add(name) && MarkMissing(); }
  bool InsertMissing(std::string_view name) { return Insert(name) && MarkMissing(); }

 private:
  friend class Document;
  // The number of a removed node is given to a new one, its serial never is.
  struct Place {
    std::int32_t node = -1;
    std::uint32_t serial = 0;
  };

  Cursor(Tree& tree, Place element) : m_tree(&tree), m_element(element) {}
  std::int32_t Element() const;  // -1 when there is none, or no longer
  std::int32_t Child() const;
  Place PlaceOf(std::int32_t node) const;

  std::int32_t BehindChild() const;
  std::int32_t BeforeChild() const;
  void PrepareElement();
  bool Put(std::string_view name, std::string text, std::int32_t before, bool onOwnLine);
  bool PutMarkup(std::string_view markup, std::int32_t before, bool onOwnLine);
  bool Enclose(std::string_view begin, std::string_view end);

  Tree* m_tree = nullptr;
  Place m_element, m_child;
};

// An XML text that is read, searched and changed in memory. Every byte that nobody changed comes out as it came in;
// texts are bytes, whatever their encoding. It may hold several top-level elements side by side. What is written here
// has no indentation, and each element ends its line with CR LF.
//
// Texts from outside are safe to read: entities are never declared or fetched (the five of XML and character
// references are known, anything else is an error), and elements nest at most `maxDepth` deep.
class Document {
 public:
  static constexpr int maxDepth = 256;

  Document();
  Document(Document&&) noexcept;
  Document& operator=(Document&&) noexcept;
  ~Document();

  // Replaces the document. False for a text that is not well-formed or holds no element: the document is empty then,
  // and Error() says what is wrong and where, in words without quotes.
  bool Parse(std::string_view markup);
  const std::string& Error() const { return m_error; }
  void Clear();

  // The whole text.
  std::string Markup() const;
  // Beside the top-level elements, before the first. Cursors stay good when the document is moved.
  Cursor Top();

 private:
  std::unique_ptr<Tree> m_tree;
  std::string m_error;
};

template <std::floating_point Number>
bool Cursor::Read(std::string_view name, Number& value) {
  if (!Find(name)) return false;
  value = static_cast<Number>(ToNumber(Text()));
  return true;
}

template <Integer Number>
bool Cursor::Read(std::string_view name, Number& value) {
  if (!Find(name)) return false;
  value = static_cast<Number>(ToInteger(Text()));
  return true;
}

}  // namespace xml
