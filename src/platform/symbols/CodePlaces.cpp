/*
 * Finds what stands at an address in two steps: dladdr names the module, then libbacktrace looks
 * up function and line through callbacks that fill the same CodePlace. Where a lookup finds
 * nothing, its fields keep their defaults.
 */
#include "platform/symbols/CodePlaces.h"

#include <backtrace.h>
#include <cxxabi.h>
#include <dlfcn.h>

#include <cstdlib>
#include <memory>

namespace platform {
namespace {

void IgnoreError(void*, const char*, int) {}

std::string ReadableName(const char* symbol) {
  const std::unique_ptr<char, void (*)(void*)> full(abi::__cxa_demangle(symbol, nullptr, nullptr, nullptr), std::free);
  std::string name = full ? full.get() : symbol;
  int depth = 0;
  // Walks back from the last closing parenthesis to its partner, so that "a::f(void (*)(int))
  // const" becomes "a::f".
  for (std::size_t i = name.rfind(')'); i != std::string::npos; --i) {
    depth += (name[i] == ')') - (name[i] == '(');
    if (depth == 0) return name.substr(0, i);
  }
  return name;
}

void TakeFunction(void* place, std::uintptr_t address, const char* symbol, std::uintptr_t start, std::uintptr_t) {
  if (!symbol) return;
  static_cast<CodePlace*>(place)->function = ReadableName(symbol);
  static_cast<CodePlace*>(place)->offset = address - start;
}

int TakeLine(void* place, std::uintptr_t, const char* file, int line, const char*) {
  static_cast<CodePlace*>(place)->file = file ? file : "";
  static_cast<CodePlace*>(place)->line = line;
  return 1;  // ends the search: of the functions inlined here, the innermost comes first
}

}  // namespace

CodePlace FindCodePlace(std::uint64_t address, bool isReturnAddress) {
  Dl_info module{};
  // NOLINTNEXTLINE(performance-no-int-to-ptr): the unwinder has addresses as numbers
  if (!dladdr(reinterpret_cast<void*>(address), &module)) return {};
  CodePlace place;
  place.module = module.dli_fname;

  // Created by the first call and kept. The 0 tells the library that threads do not share it, so
  // lookups must not overlap.
  static backtrace_state* const symbols = backtrace_create_state(nullptr, 0, IgnoreError, nullptr);
  if (!symbols) return place;
  // A return address can already belong to the next line or function; one byte less lies within
  // the call.
  backtrace_syminfo(symbols, address - isReturnAddress, TakeFunction, IgnoreError, &place);
  backtrace_pcinfo(symbols, address - isReturnAddress, TakeLine, IgnoreError, &place);
  place.offset += isReturnAddress;
  return place;
}

}  // namespace platform
