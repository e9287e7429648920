#include "foundation/Raise.h"

#include "foundation/ErrorHandler.h"
#include "foundation/ErrorMap.h"
#include "foundation/Logger.h"

namespace {

std::string TextOf(int code, ErrorParameters parameters) {
  if (parameters.size() == 0) return GetErrorMap().GetText(code);
  std::string definitions;
  for (const auto& [name, value] : parameters) {
    definitions.append("$").append(name).append("=\"").append(value).append("\"");
  }
  return GetErrorMap().GetTextWithParameters(code, definitions);
}

}  // namespace

int Raise(int code, const void* object, ErrorParameters parameters, std::source_location place) {
  GetErrorHandler().SetRootError(code, TextOf(code, parameters));
  LogEvent(EventType::RootError, code, code / 100, place.line(), object);
  return code;
}

int Push(int code, const void* object, ErrorParameters parameters, std::source_location place) {
  GetErrorHandler().SetError(code, TextOf(code, parameters));
  LogEvent(EventType::CascadeError, code, code / 100, place.line(), object);
  return code;
}

int Dismiss(int code, const void* object, std::source_location place) {
  LogEvent(EventType::DismissedError, code, code / 100, place.line(), object);
  return code;
}
