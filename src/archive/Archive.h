#pragma once

#include <concepts>
#include <cstdint>
#include <functional>
#include <iosfwd>
#include <map>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>
#include <vector>

#include "foundation/AnyObject.h"

namespace math {
class FltMatrix;
}

// LONG and ULONG have 32 bits, like INT and UINT. Only a file that names the type of a value tells them apart: an
// unnamed value in XML, or a measurement file. Everything else is stored as std::int32_t and std::uint32_t.
struct ZLong {
  std::int32_t value = 0;
};
struct ZULong {
  std::uint32_t value = 0;
};

template <class... T>
struct ArchiveTypes {
  using Source = std::variant<std::span<const T>...>;  // what is written: one value, or a list of one type
  using Target = std::variant<std::span<T>...>;        // where it is read to
  template <class Value>
  static constexpr bool contain = (std::same_as<Value, T> || ...);
};
using ArchiveValues = ArchiveTypes<std::int8_t, std::uint8_t, std::int16_t, std::uint16_t, std::int32_t, std::uint32_t,
                                   ZLong, ZULong, bool, float, double, std::string>;

template <class T>
concept ArchiveValue = ArchiveValues::contain<T>;
template <class List>
concept ArchiveValueList = requires(List& list) {
  std::size(list);
  requires ArchiveValue<std::remove_cvref_t<decltype(*std::data(list))>>;
};

template <class T>
concept ArchiveObject = std::derived_from<std::remove_cvref_t<T>, ZAnyObject>;
// A list of objects, held by value or through pointers of any kind, none of them null.
template <class List>
concept ArchiveObjectList = ArchiveObject<decltype(*std::begin(std::declval<List&>()))> ||
    ArchiveObject<decltype(**std::begin(std::declval<List&>()))>;

// Where settings and records are kept, each value under a name. An empty name asks for the next unnamed value of its
// type: those come back in the order in which they were written. An object stores itself member by member:
//
//   int ZProbe::WriteObject(ZArchive& archive) {
//     if (archive.WriteObject("Port", m_port)) return Push(error.writing, this);
//     return archive.WriteObject("Frame", m_frame);
//   }
//
// A record that only has members to store lists them instead (Settings.h). Every operation answers 0, or the code that
// it left in the thread's error tree; a value that cannot be read stays as it was.
class ZArchive {
 public:
  virtual ~ZArchive() = default;

  virtual const std::string& GetArchiveType() const = 0;  // "XML", "M", "MAT"
  virtual void SelectInputStream(std::istream*) {}
  virtual void SelectOutputStream(std::ostream*) {}

  template <ArchiveValue T>
  int WriteObject(std::string_view settingName, const T& value) {
    return WriteValue(settingName, std::span<const T>(&value, 1));
  }
  int WriteObject(std::string_view settingName, const char* text) {
    return WriteObject(settingName, std::string(text));
  }
  template <ArchiveValue T>
  int ReadObject(std::string_view settingName, T& value) {
    return ReadValue(settingName, std::span<T>(&value, 1));
  }
  int WriteObject(std::string_view settingName, const math::FltMatrix& matrix) {
    return WriteFltMatrix(settingName, matrix);
  }
  int ReadObject(std::string_view settingName, math::FltMatrix& matrix) { return ReadFltMatrix(settingName, matrix); }

  // Lists of values, in a vector, an array or a span. A fixed array must have the stored size; a growing one takes it,
  // and keeps what it holds when nothing is stored.
  template <ArchiveValueList List>
  int WriteArray(std::string_view settingName, const List& list) {
    return WriteValues(settingName, std::span(std::data(list), std::size(list)));
  }
  template <ArchiveValueList List>
  int ReadFixedArray(std::string_view settingName, List&& list) {
    return ReadValues(settingName, std::span(std::data(list), std::size(list)));
  }
  template <ArchiveValue T>
  int ReadArray(std::string_view settingName, std::vector<T>& list) {
    return ReadNewValues(settingName, [&](std::size_t count) {
      list.assign(count, T());
      return ArchiveValues::Target(std::span<T>(list));
    });
  }
  // The same lists in rows of `columns` values.
  template <ArchiveValueList List>
  int WriteMatrix(std::string_view settingName, const List& list, int columns) {
    return WriteRows(settingName, std::span(std::data(list), std::size(list)), columns);
  }
  template <ArchiveValueList List>
  int ReadMatrix(std::string_view settingName, List&& list, int columns) {
    return ReadRows(settingName, std::span(std::data(list), std::size(list)), columns);
  }

  int WriteObject(std::string_view settingName, ZAnyObject& object) { return WriteMembers(settingName, object); }
  int ReadObject(std::string_view settingName, ZAnyObject& object) { return ReadMembers(settingName, object); }
  template <ArchiveObject T>
  int WriteObject(std::string_view settingName, const std::unique_ptr<T>& object) {
    return WriteMembers(settingName, *object);
  }
  // Creates the object when there is none: of the class that the file names, which must be a T.
  template <ArchiveObject T>
  int ReadObject(std::string_view settingName, std::unique_ptr<T>& object) {
    if (object) return ReadMembers(settingName, *object);
    std::unique_ptr<ZAnyObject> created;
    const int error = ReadNewObject(settingName, created, [](const ZAnyObject& candidate) {
      return dynamic_cast<const T*>(&candidate) != nullptr;
    });
    object.reset(static_cast<T*>(created.release()));
    return error;
  }
  // Reads the first object whose class is a kind of the base class, whatever its name. An object that is given is
  // replaced when the file holds a more special one.
  virtual int ReadPolymorfObject(std::unique_ptr<ZAnyObject>& object, int baseClassId);

  // Lists whose objects exist before they are read. Those that the file lacks keep their values.
  template <ArchiveObjectList List>
  int WriteObject(std::string_view settingName, List&& objects) {
    return WriteObjects(settingName, PointersTo(objects), ArchiveObject<decltype(*std::begin(objects))>);
  }
  template <ArchiveObjectList List>
  int ReadObject(std::string_view settingName, List&& objects) {
    return ReadObjects(settingName, PointersTo(objects));
  }

  // Containers are emptied before they are read, and then hold what the file has. The data of a map are values or
  // objects. Reading a map that was stored without entries fails.
  template <ArchiveObject T>
  int WriteContainer(std::string_view settingName, std::vector<T>& list) {
    return WriteEntries(settingName, list.size(), [&](std::size_t i) {
      return WriteObject("value" + std::to_string(i), static_cast<ZAnyObject&>(list[i]));
    });
  }
  template <ArchiveObject T>
  int ReadObjectContainer(std::string_view settingName, std::vector<T>& list) {
    list.clear();
    T object;
    return ReadEntries(settingName, object, [&] { list.push_back(object); });
  }
  template <class Map>
  requires requires { typename std::remove_reference_t<Map>::mapped_type; }
  int WriteContainer(std::string_view settingName, Map&& map) {
    return WriteEntries(settingName, map.size(), [&, entry = map.begin()](std::size_t i) mutable {
      if (int error = WriteObject("key" + std::to_string(i), entry->first)) return error;
      return WriteObject("data" + std::to_string(i), (entry++)->second);
    });
  }
  template <class Key, class Data>
  int ReadMap(std::string_view settingName, std::map<Key, Data>& map) {
    map.clear();
    return ReadPairs(settingName, [&](const std::string& index) {
      Key key{};
      Data data{};
      if (int error = ReadObject("key" + index, key)) return error;
      if (int error = ReadObject("data" + index, data)) return error;
      map.emplace(std::move(key), std::move(data));
      return 0;
    });
  }

 protected:
  using Source = ArchiveValues::Source;
  using Target = ArchiveValues::Target;

  // What a format can store. The rest answers that it is not implemented, with the error of that name.
  virtual int WriteValue(std::string_view settingName, Source value);
  virtual int ReadValue(std::string_view settingName, Target value);
  virtual int WriteFltMatrix(std::string_view settingName, const math::FltMatrix& matrix);
  virtual int ReadFltMatrix(std::string_view settingName, math::FltMatrix& matrix);
  virtual int WriteValues(std::string_view settingName, Source values);
  virtual int ReadValues(std::string_view settingName, Target values);
  virtual int ReadNewValues(std::string_view settingName, const std::function<Target(std::size_t count)>& makeRoom);
  virtual int WriteRows(std::string_view settingName, Source values, int columns);
  virtual int ReadRows(std::string_view settingName, Target values, int columns);
  virtual int WriteMembers(std::string_view settingName, ZAnyObject& object);
  virtual int ReadMembers(std::string_view settingName, ZAnyObject& object);
  virtual int ReadNewObject(std::string_view settingName, std::unique_ptr<ZAnyObject>& object,
                            bool (*accepts)(const ZAnyObject& created));
  virtual int WriteObjects(std::string_view settingName, std::span<ZAnyObject* const> objects, bool oneClass);
  virtual int ReadObjects(std::string_view settingName, std::span<ZAnyObject* const> objects);
  virtual int WriteEntries(std::string_view settingName, std::size_t count,
                           const std::function<int(std::size_t index)>& writeEntry);
  virtual int ReadEntries(std::string_view settingName, ZAnyObject& object, const std::function<void()>& take);
  virtual int ReadPairs(std::string_view settingName, const std::function<int(const std::string& index)>& readPair);

 private:
  template <class List>
  static std::vector<ZAnyObject*> PointersTo(List& objects) {
    std::vector<ZAnyObject*> pointers;
    for (auto& object : objects) {
      if constexpr (ArchiveObject<decltype(object)>) {
        pointers.push_back(&object);
      } else {
        pointers.push_back(&*object);
      }
    }
    return pointers;
  }
};
