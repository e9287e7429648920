#pragma once

#include <array>
#include <bit>
#include <initializer_list>
#include <span>
#include <vector>

// What a source unit tells the rest of the program about itself: the errors that its classes raise, and the names under
// which the logger shows them. A unit defines one Catalogue, its library's Module lists it:
//
//   constexpr struct {
//     ErrorRow noSocket{4700, Root, "ZSocketSet::Insert() Error  \n\t Socket is null. (...)"};
//     ErrorRow selecting{4701, Cascade, "ZSocketSet::SelectReadable() Error  \n\t (...)"};
//   } error;
//
//   constexpr std::int32_t traceId = 47;
//   enum Trace { Inserting = 1, Erasing };
//   constexpr TraceNames names[] = {{traceId, "ZSocketSet", {{Inserting, "Insert()"}, {Erasing, "Erase()"}}}};
//   }  // namespace
//   extern const Catalogue socketSetCatalogue{error, names};
//
// A root error is named for what is wrong, a cascade error for the work that failed. A table that several files use, or
// whose codes callers ask for, has a header and a name, as in net/MessageErrors.h.

enum class ErrorKind : bool { Cascade, Root };  // a root error starts a failure, a cascade error passes one on
using enum ErrorKind;

struct ErrorRow {
  int code;  // trace id of the raising class * 100 + a number of its own
  ErrorKind kind;
  const char* text;  // null for a code that has none: the catalogue does not list it

  constexpr operator int() const { return code; }
};

// All rows of a struct that holds nothing but rows, or structs of them. They are read from the struct itself, so that
// nobody has to list them again, and none can be forgotten.
class ErrorTable {
 public:
  constexpr ErrorTable() = default;
  template <class Table>
  requires(sizeof(Table) % sizeof(ErrorRow) == 0) constexpr ErrorTable(const Table& table)
      : m_table(&table), m_read(Read<Table>) {}

  std::vector<ErrorRow> GetRows() const { return m_table ? m_read(m_table) : std::vector<ErrorRow>{}; }

 private:
  template <class Table>
  static std::vector<ErrorRow> Read(const void* table) {
    constexpr std::size_t rowSize = sizeof(ErrorRow);
    using Rows = std::array<ErrorRow, sizeof(Table) / rowSize>;
    const auto rows = std::bit_cast<Rows>(*static_cast<const Table*>(table));
    return {rows.begin(), rows.end()};
  }

  const void* m_table = nullptr;
  std::vector<ErrorRow> (*m_read)(const void*) = nullptr;
};

struct NumberedName {
  int number;
  const char* name;
};

struct TraceNames {
  int traceId;
  const char* className;
  std::initializer_list<NumberedName> timingPoints{};
  std::initializer_list<NumberedName> states{};
};

struct Catalogue {
  ErrorTable errors{};
  std::span<const TraceNames> names{};
};
