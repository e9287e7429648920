/*
 * Reads values, arrays, objects and containers out of the document. FindToRead moves the cursor of
 * the current level to an element; a value is then taken from its text, while composite ones are
 * entered with Inside and searched for children such as cell0, row0 or value0. Objects read their
 * own members through the same archive, so the calls nest as the elements do. Unnamed elements are
 * picked by their ref and m_lastNumber, so they have to be read in the order in which they were
 * written.
 */
#include <locale>
#include <sstream>

#include "archive/ArchiveInside.h"
#include "archive/ArchiveXMLErrors.h"
#include "archive/ValueText.h"
#include "foundation/Raise.h"
#include "math/FltMatrix.h"

namespace {

int ClassIdOf(const xml::Cursor& element) { return static_cast<int>(xml::ToInteger(element.Attribute("classID"))); }

}  // namespace

// Moves the cursor to the element of a setting: the first of that name, or the next unnamed one of its type.
bool ZArchiveXML::FindToRead(std::string_view settingName, std::string_view typeTag) {
  const bool isNamed = !settingName.empty();
  const std::string tag(isNamed ? settingName : typeTag);
  xml::Cursor& child = m_level.child;
  // Starting from the first child lets named settings be read in any order; with onward, the order
  // in the document counts.
  if (!m_level.onward) child.Rewind();
  // The first unnamed search for a tag starts where the cursor is, a later one at the element it
  // took last.
  if (!isNamed) child = m_level.read.try_emplace(tag, child).first->second;
  while (child.Find(tag)) {
    const int number = NumberOf(child);
    // An unnamed search skips numbers up to the last one read, and named elements too, as their 0
    // is never greater. With refs 1 and 2, the first read compares with 0 and takes 1, the second
    // compares with 1 and takes 2. A setting called SETTINGS must also have that word in its name
    // attribute, since unnamed objects share the tag.
    if (isNamed ? tag == "SETTINGS" && child.Attribute("name") != tag : number <= m_lastNumber[tag]) continue;
    // A name may be the tag of a type, such as "INT", and then finds an unnamed value: the next unnamed ones are read
    // from there on.
    if (number != 0 || m_lastNumber.contains(tag)) m_lastNumber[tag] = number;
    if (isNamed) {
      // m_lastNumber may just have gone back, so the next unnamed search must start afresh to see
      // elements that were already passed.
      m_level.read.erase(tag);
    } else {
      m_level.read[tag] = child;
    }
    return true;
  }
  return false;
}

int ZArchiveXML::ReadValue(std::string_view settingName, Target value) {
  if (!FindToRead(settingName, TypeTagOf(value))) return Raise(archiveError.valueNotFound, this);
  FromText(m_level.child.Text(), value);
  return 0;
}

int ZArchiveXML::ReadFltMatrix(std::string_view settingName, math::FltMatrix& matrix) {
  std::string text;
  if (int error = ReadObject(settingName, text)) return error;
  std::istringstream stream(text);
  stream.imbue(std::locale::classic());
  // Read into a local matrix first, so that a bad text leaves the caller's matrix as it was.
  math::FltMatrix stored;
  if (!stored.read(stream)) return Raise(archiveError.badMatrix, this);
  matrix = std::move(stored);
  return 0;
}

// Counts the children of the element at the cursor, whatever their tags; the cursor itself stays
// where it is.
std::size_t ZArchiveXML::CountInside() const {
  std::size_t count = 0;
  for (xml::Cursor cell = m_level.child.Inside(); cell.Next();) ++count;
  return count;
}

// The cursor must already be on the array. Cells are found by name and not by position; when cell2
// is missing, the first two values have been overwritten.
int ZArchiveXML::ReadCells(Target values, int errorCode) {
  const Inside inside(*this);
  for (std::size_t i = 0; i < SizeOf(values); ++i) {
    if (ReadValue("cell" + std::to_string(i), PartOf(values, i, 1))) return Push(errorCode, this);
  }
  return 0;
}

int ZArchiveXML::ReadValues(std::string_view settingName, Target values) {
  if (!FindToRead(settingName, "ARRAY")) return Raise(archiveError.fixedArrayNotFound, this);
  return CountInside() == SizeOf(values) ? ReadCells(values, archiveError.readingFixedArray)
                                         : Raise(archiveError.wrongSize, this);
}

int ZArchiveXML::ReadNewValues(std::string_view settingName, const std::function<Target(std::size_t)>& makeRoom) {
  if (!FindToRead(settingName, "ARRAY")) return Raise(archiveError.arrayNotFound, this);
  const std::size_t count = CountInside();
  return count > 0 ? ReadCells(makeRoom(count), archiveError.readingArray) : 0;
}

int ZArchiveXML::ReadRows(std::string_view settingName, Target values, int columns) {
  // The test for columns comes first because a remainder by 0 is undefined. Twelve values in 4
  // columns are row0 to row2, which fill the values from 0, 4 and 8 on.
  if (columns < 1 || SizeOf(values) % static_cast<std::size_t>(columns))
    return Raise(archiveError.raggedMatrixToRead, this);
  if (!FindToRead(settingName, "MATRIX")) return Raise(archiveError.matrixNotFound, this);
  const auto width = static_cast<std::size_t>(columns);
  const Inside inside(*this);
  for (std::size_t i = 0; i * width < SizeOf(values); ++i) {
    std::string row;
    if (ReadObject("row" + std::to_string(i), row)) return Push(archiveError.readingMatrix, this);
    FromRow(std::move(row), PartOf(values, i * width, width));
  }
  return 0;
}

int ZArchiveXML::ReadInside(ZAnyObject& object) {
  const Inside inside(*this);
  return object.ReadObject(*this);
}

int ZArchiveXML::ReadMembers(std::string_view settingName, ZAnyObject& object) {
  if (!FindToRead(settingName, "SETTINGS")) return Raise(archiveError.objectNotFound, this);
  // The object exists already, so its class must be the very same; a derived class is refused as
  // well.
  if (ClassIdOf(m_level.child) != object.GetClassId()) return Raise(archiveError.wrongClass, this);
  return ReadInside(object) ? Push(archiveError.readingObject, this) : 0;
}

int ZArchiveXML::ReadNewObject(std::string_view settingName, std::unique_ptr<ZAnyObject>& object,
                               bool (*accepts)(const ZAnyObject&)) {
  if (!FindToRead(settingName, "SETTINGS")) return Raise(archiveError.objectNotFound, this);
  auto created = ZAnyObject::CreateObject(ClassIdOf(m_level.child));
  if (!created) return Raise(archiveError.cannotCreate, this);
  if (!accepts(*created)) return Raise(archiveError.wrongClass, this);
  // Handed over before the members are read: if that fails, the caller holds the new object and no
  // longer the old one.
  object = std::move(created);
  return ReadInside(*object) ? Push(archiveError.readingObject, this) : 0;
}

int ZArchiveXML::ReadPolymorfObject(std::unique_ptr<ZAnyObject>& object, int baseClassId) {
  xml::Cursor& child = m_level.child.Rewind();
  while (child.Next()) {
    const int id = ClassIdOf(child);
    // An object of the element's own class is used again. Otherwise that class must be a kind of
    // baseClassId and, if an object was passed in, a kind of its class too; then a new object
    // takes its place.
    if (!object || id != object->GetClassId()) {
      if (!ZAnyObject::IsKindOf(id, baseClassId) || (object && !ZAnyObject::IsKindOf(id, object->GetClassId()))) {
        continue;
      }
      auto created = ZAnyObject::CreateObject(id);
      if (!created) return Raise(archiveError.cannotCreateAnyClass, this);
      object = std::move(created);
    }
    return ReadInside(*object) ? Push(archiveError.readingAnyClass, this) : 0;
  }
  return Raise(archiveError.objectNotFound, this);
}

int ZArchiveXML::ReadObjects(std::string_view settingName, std::span<ZAnyObject* const> objects) {
  if (!FindToRead(settingName, "ARRAY")) return Raise(archiveError.objectsNotFound, this);
  const std::string item(settingName.empty() ? "cell" : settingName);
  const Inside inside(*this);
  bool hasFailed = false;
  for (std::size_t i = 0; i < objects.size(); ++i) {
    // A missing item leaves its object as it was and is no error, and one that fails does not stop
    // the others.
    if (m_level.child.Find(item + std::to_string(i)) && ReadInside(*objects[i])) hasFailed = true;
  }
  return hasFailed ? Push(archiveError.readingObjects, this) : 0;
}

int ZArchiveXML::ReadEntries(std::string_view settingName, ZAnyObject& object, const std::function<void()>& take) {
  if (!FindToRead(settingName, "STLCONTAINER")) return Raise(archiveError.objectsNotFound, this);
  const Inside inside(*this);
  for (int i = 0; m_level.child.Find("value" + std::to_string(i)); ++i) {
    // The same object serves for each entry, so take has to fetch its contents before the next
    // round reads over them.
    if (ReadInside(object)) return Push(archiveError.readingObjectContainer, this);
    take();
  }
  return 0;
}

int ZArchiveXML::ReadPairs(std::string_view settingName, const std::function<int(const std::string&)>& readPair) {
  if (!FindToRead(settingName, "STLCONTAINER")) return Raise(archiveError.objectsNotFound, this);
  const Inside inside(*this);
  // Set after entering, as Inside begins a fresh level. From here on, searches go on behind the
  // last element found.
  m_level.onward = true;
  for (int i = 0;; ++i) {
    const std::string index = std::to_string(i);
    // Looks ahead with a copy of the cursor, so that readPair can still find the key itself. A
    // missing key ends the map, but a missing key0 is an error.
    if (xml::Cursor key = m_level.child; !key.Find("key" + index))
      return i > 0 ? 0 : Raise(archiveError.objectsNotFound, this);
    if (readPair(index)) return Push(archiveError.readingMap, this);
  }
}
