#pragma once

#include <initializer_list>
#include <source_location>
#include <string_view>

struct ErrorParameter {
  std::string_view name, value;  // shown to the user where a message template says ${name}
};
using ErrorParameters = std::initializer_list<ErrorParameter>;

// The one way to fail: each finds the code's text, records it in the calling thread's error tree, logs it and returns
// the code, so that a failing function reads
//
//   if (!socket) return Raise(error.noSocket, this);                      // a new error tree
//   if (Save()) return Push(error.saving, this, {{"filepath", path}});    // on top of what failed below
//   if (int code = Poll()) Dismiss(code, this);                           // only logged, goes no further
int Raise(int code, const void* object = nullptr, ErrorParameters parameters = {},
          std::source_location place = std::source_location::current());
int Push(int code, const void* object = nullptr, ErrorParameters parameters = {},
         std::source_location place = std::source_location::current());
int Dismiss(int code, const void* object = nullptr, std::source_location place = std::source_location::current());
