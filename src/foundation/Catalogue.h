#pragma once

#include <initializer_list>
#include <span>

// What a source unit tells the rest of the program about itself: the errors that its classes raise, and the names under
// which the logger shows them. A unit defines one Catalogue, its library's Module lists it:
//
//   constexpr ErrorRow errors[] = {{4700, Root, "ZSocketSet::Insert() Error  \n\t Socket is null. (...)"}};
//   constexpr TraceNames names[] = {{47, "ZSocketSet", {{1, "Insert()"}, {2, "Erase()"}}}};
//   }  // namespace
//   extern const Catalogue socketSetCatalogue{errors, names};

enum class ErrorKind : bool { Cascade, Root };  // a root error starts a failure, a cascade error passes one on
using enum ErrorKind;

struct ErrorRow {
  int code;  // trace id of the raising class * 100 + a number of its own
  ErrorKind kind;
  const char* text;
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
  std::span<const ErrorRow> errors{};
  std::span<const TraceNames> names{};
};
