/*
 * Supplies the answer for each storing operation that a format does not override: the error for
 * "not implemented", raised and returned. The templates in the header pack values, lists and
 * objects into spans or callbacks and end in these functions, so a format overrides just what it
 * can store.
 */
#include "archive/Archive.h"

#include "foundation/CommonErrors.h"
#include "foundation/Raise.h"

namespace {
constexpr int notImplemented = commonError.notImplemented;
}

int ZArchive::ReadPolymorfObject(std::unique_ptr<ZAnyObject>&, int) { return Raise(notImplemented, this); }
int ZArchive::WriteValue(std::string_view, Source) { return Raise(notImplemented, this); }
int ZArchive::ReadValue(std::string_view, Target) { return Raise(notImplemented, this); }
int ZArchive::WriteFltMatrix(std::string_view, const math::FltMatrix&) { return Raise(notImplemented, this); }
int ZArchive::ReadFltMatrix(std::string_view, math::FltMatrix&) { return Raise(notImplemented, this); }
int ZArchive::WriteValues(std::string_view, Source) { return Raise(notImplemented, this); }
int ZArchive::ReadValues(std::string_view, Target) { return Raise(notImplemented, this); }
// The callback is not called, so the vector given to ReadArray keeps its elements.
int ZArchive::ReadNewValues(std::string_view, const std::function<Target(std::size_t)>&) {
  return Raise(notImplemented, this);
}
int ZArchive::WriteRows(std::string_view, Source, int) { return Raise(notImplemented, this); }
int ZArchive::ReadRows(std::string_view, Target, int) { return Raise(notImplemented, this); }
int ZArchive::WriteMembers(std::string_view, ZAnyObject&) { return Raise(notImplemented, this); }
int ZArchive::ReadMembers(std::string_view, ZAnyObject&) { return Raise(notImplemented, this); }
// Nothing is created, so the pointer given to ReadObject stays null.
int ZArchive::ReadNewObject(std::string_view, std::unique_ptr<ZAnyObject>&, bool (*)(const ZAnyObject&)) {
  return Raise(notImplemented, this);
}
int ZArchive::WriteObjects(std::string_view, std::span<ZAnyObject* const>, bool) { return Raise(notImplemented, this); }
int ZArchive::ReadObjects(std::string_view, std::span<ZAnyObject* const>) { return Raise(notImplemented, this); }
int ZArchive::WriteEntries(std::string_view, std::size_t, const std::function<int(std::size_t)>&) {
  return Raise(notImplemented, this);
}
// ReadObjectContainer has emptied its list before it comes here, so the list is left empty.
int ZArchive::ReadEntries(std::string_view, ZAnyObject&, const std::function<void()>&) {
  return Raise(notImplemented, this);
}
// The same holds for the map in ReadMap, which is cleared before this call.
int ZArchive::ReadPairs(std::string_view, const std::function<int(const std::string&)>&) {
  return Raise(notImplemented, this);
}
