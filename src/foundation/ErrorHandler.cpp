#include "foundation/ErrorHandler.h"

#include "foundation/Logger.h"

ZErrorHandler& GetErrorHandler() {
  thread_local ZErrorHandler handler;
  return handler;
}

void ZErrorHandler::SetErrorString(std::string_view text) {
  if (text.find('\xA7') == text.npos) return;
  SetErrors(FromErrorString(text));
  for (int i = 0; i < GetCount(); ++i) {
    const int code = GetErrorCode(i);
    LogEvent(i == 0 ? EventType::RootError : EventType::CascadeError, code, code / 100, 0);
  }
}
