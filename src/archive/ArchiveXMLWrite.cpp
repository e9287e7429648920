/*
 * Writes values, arrays, objects and containers into the document in memory. A write first passes
 * CheckWrite; then FindToWrite looks for the element of an earlier write, which is used again, or
 * else a new one is added. Lists and objects enter their element with Inside, and their items are
 * written by the same methods. m_counter runs on through all levels and gives unnamed elements
 * their ref, so a program that writes in the same order meets its own elements again.
 */
#include <algorithm>
#include <locale>
#include <sstream>

#include "archive/ArchiveInside.h"
#include "archive/ArchiveXMLErrors.h"
#include "archive/ValueText.h"
#include "foundation/Raise.h"
#include "math/FltMatrix.h"

namespace {

// A letter or underscore must come first; digits, dots and hyphens may follow, so View-3.d passes
// and 3dView does not. The ranges are spelled out, which keeps the answer independent of the
// locale.
bool IsTag(std::string_view text) {
  const auto isLetter = [](char c) { return (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z') || c == '_'; };
  const auto isAllowed = [&](char c) { return isLetter(c) || (c >= '0' && c <= '9') || c == '.' || c == '-'; };
  return !text.empty() && isLetter(text.front()) && std::ranges::all_of(text, isAllowed);
}

std::string TagOf(std::string_view settingName, std::string_view typeTag) {
  return std::string(settingName.empty() ? typeTag : settingName);
}

}  // namespace

// Has to come before the counter or the document changes, so that a refused write leaves both as
// they were.
int ZArchiveXML::CheckWrite(std::string_view tag) {
  if (m_readOnly || !m_document.Top().Next()) return Raise(archiveError.readOnly, this);
  return IsTag(tag) ? 0 : Raise(archiveError.badName, this);
}

// Moves the cursor to the element that is written again: the first of that name, or the unnamed one that had the same
// place in the order of writing. When there is none, moves it to where Add puts the new one.
bool ZArchiveXML::FindToWrite(const std::string& tag, bool isNamed) {
  xml::Cursor& child = m_level.child.Rewind();
  // Elements may now be replaced or added, so the next read at this level searches from the start
  // again.
  m_level.read.clear();
  Passed::iterator passed = m_level.written.end();
  if (!isNamed) {
    passed = m_level.written.try_emplace(tag, child).first;
    child = passed->second;
  }
  // Elements are passed for good only while their numbers are below m_counter without a gap. With
  // refs 1, 6, 2 and m_counter 3, the search remembers 1 but not 2: starting behind 2 would jump
  // over 6, which a later write may need. For a named element the flag is false from the start, so
  // the end iterator in passed is not touched.
  for (bool isPassedForGood = !isNamed; child.Find(tag);) {
    const int number = NumberOf(child);
    if (number == 0 || number == m_counter) return true;
    isPassedForGood = isPassedForGood && number < m_counter;
    if (isPassedForGood) passed->second = child;
  }
  // Add goes by the cursor: rewound, it puts the new element last; otherwise the place where the
  // search ended decides.
  if (m_placement == 0) child.Rewind();
  return false;
}

void ZArchiveXML::Put(const std::string& tag, bool isNamed, std::string text, const ZAnyObject* newLabel) {
  xml::Cursor& child = m_level.child;
  if (FindToWrite(tag, isNamed)) {
    child.Replace(tag, std::move(text));
  } else {
    child.Add(tag, std::move(text));
    if (newLabel) Label(*newLabel);
  }
  if (!isNamed) child.SetAttribute("ref", m_counter);
}

void ZArchiveXML::Label(const ZAnyObject& object) {
  m_level.child.SetAttribute("type", object.GetClassName());
  m_level.child.SetAttribute("classID", object.GetClassId());
}

// An object keeps the number under which it was first written.
void ZArchiveXML::Number(ZAnyObject& object) {
  const int number = object.SetReference(0);
  if (number == 0 || number >= m_counter) object.SetReference(m_counter);
  ++m_counter;
}

int ZArchiveXML::WriteValue(std::string_view settingName, Source value) {
  const std::string tag = TagOf(settingName, TypeTagOf(value));
  if (int error = CheckWrite(tag)) return error;
  // Named values count too: an unnamed value written after one named value gets ref 2.
  ++m_counter;
  Put(tag, !settingName.empty(), ToText(value));
  return 0;
}

int ZArchiveXML::WriteFltMatrix(std::string_view settingName, const math::FltMatrix& matrix) {
  std::ostringstream text;
  // Keeps the decimal point whatever the global locale is; ReadFltMatrix reads with the same one.
  text.imbue(std::locale::classic());
  text.precision(15);
  matrix.print(text);
  return WriteObject(settingName, text.str());
}

int ZArchiveXML::WriteList(std::string_view settingName, std::string_view typeTag, std::size_t count, int errorCode,
                           const std::function<int(std::size_t)>& writeItem) {
  // An empty list loses nothing on a read-only archive and is passed over without an error; one
  // with items fails in CheckWrite.
  if (m_readOnly && count == 0) return 0;
  const std::string tag = TagOf(settingName, typeTag);
  if (CheckWrite(tag)) return Push(errorCode, this);
  // The list counts as a write of its own and its items count on: WriteValues with 3 cells raises
  // m_counter by 4.
  ++m_counter;
  Put(tag, !settingName.empty());
  const Inside inside(*this);
  for (std::size_t i = 0; i < count; ++i) {
    // The first failure ends the list; the items before it stay in the document.
    if (writeItem(i)) return Push(errorCode, this);
  }
  return 0;
}

int ZArchiveXML::WriteValues(std::string_view settingName, Source values) {
  return WriteList(settingName, "ARRAY", SizeOf(values), archiveError.writingArray,
                   [&](std::size_t i) { return WriteValue("cell" + std::to_string(i), PartOf(values, i, 1)); });
}

int ZArchiveXML::WriteRows(std::string_view settingName, Source values, int columns) {
  // Must come before the division below, which needs a width above 0.
  if (columns < 1 || SizeOf(values) % static_cast<std::size_t>(columns))
    return Raise(archiveError.raggedMatrixToWrite, this);
  const auto width = static_cast<std::size_t>(columns);
  return WriteList(settingName, "MATRIX", SizeOf(values) / width, archiveError.writingMatrix, [&](std::size_t i) {
    return WriteObject("row" + std::to_string(i), ToRow(PartOf(values, i * width, width)));
  });
}

int ZArchiveXML::WriteEntries(std::string_view settingName, std::size_t count,
                              const std::function<int(std::size_t)>& writeEntry) {
  return WriteList(settingName, "STLCONTAINER", count, archiveError.writingContainer, writeEntry);
}

int ZArchiveXML::WriteMembers(std::string_view settingName, ZAnyObject& object) {
  const std::string tag = TagOf(settingName, "SETTINGS");
  if (int error = CheckWrite(tag)) return error;
  // Counted before the search, because FindToWrite compares the numbers with m_counter and the ref
  // below takes the same count.
  Number(object);
  // An element that is found is not replaced, so members that the object leaves out this time stay
  // in it.
  if (!FindToWrite(tag, !settingName.empty())) m_level.child.Add(tag);
  Label(object);
  if (settingName.empty()) m_level.child.SetAttribute("ref", m_counter);
  const Inside inside(*this);
  return object.WriteObject(*this) ? Push(archiveError.writingObject, this) : 0;
}

int ZArchiveXML::WriteObjects(std::string_view settingName, std::span<ZAnyObject* const> objects, bool oneClass) {
  const std::string tag = TagOf(settingName, "ARRAY");
  const std::string item = TagOf(settingName, "cell");
  if (int error = CheckWrite(tag)) return error;
  if (settingName.empty() && m_counter == 0) m_counter = 1;  // lists leave the counter at 0, which is never found
  // The label of the array comes from its first object, hence the test for an empty span.
  Put(tag, !settingName.empty(), {}, oneClass && !objects.empty() ? objects.front() : nullptr);
  const Inside inside(*this);
  bool hasFailed = false;
  for (std::size_t i = 0; i < objects.size(); ++i) {
    Number(*objects[i]);
    Put(item + std::to_string(i), true);
    // Ends with each round, so that the next item is put beside this one and not into it.
    const Inside insideItem(*this);
    if (objects[i]->WriteObject(*this)) hasFailed = true;
  }
  return hasFailed ? Push(archiveError.writingObjects, this) : 0;
}
