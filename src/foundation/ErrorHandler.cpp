#include "foundation/ErrorHandler.h"

#include <algorithm>
#include <charconv>

#include "foundation/CommonErrors.h"
#include "foundation/Fields.h"
#include "foundation/Logger.h"

namespace {

constexpr char separator = '\xA7';

int LeadingNumber(std::string_view text) {
  int number = 0;
  std::from_chars(text.data(), text.data() + text.size(), number);
  return number;
}

}  // namespace

ZErrorHandler& GetErrorHandler() {
  thread_local ZErrorHandler handler;
  return handler;
}

void ZErrorHandler::SetRootError(int code, std::string text) {
  m_last = -1;
  if (code != 0 || !text.empty()) SetError(code, std::move(text));
}

void ZErrorHandler::SetError(int code, std::string text) {
  if (m_last + 1 < capacity) {
    m_entries[++m_last] = {code, std::move(text)};
  } else {
    m_entries[m_last] = {commonError.treeFull, "Maximum Number of Error Messages exceeded. (ERRORTREE_MAX_REACHED)"};
  }
}

const ZErrorHandler::Entry& ZErrorHandler::At(int index) const {
  static const Entry none;
  return IsEmpty() ? none : m_entries[std::clamp(index, 0, m_last)];
}

int ZErrorHandler::GetErrorCode(int index) const { return At(index).code; }
const std::string& ZErrorHandler::GetErrorText(int index) const { return At(index).text; }

bool ZErrorHandler::FindError(int code, int& index) const {
  for (int i = 0; i <= m_last; ++i) {
    if (m_entries[i].code == code) {
      index = i;
      return true;
    }
  }
  return false;
}

bool ZErrorHandler::ContainsError(int code) const {
  int index;
  return FindError(code, index);
}

bool ZErrorHandler::ContainsClassError(std::int16_t classId) const {
  return std::any_of(m_entries.begin(), m_entries.begin() + GetCount(), [&](const Entry& entry) {
    return entry.code >= classId * 100 && entry.code <= classId * 100 + 99;
  });
}

std::string ZErrorHandler::GetErrorString() const {
  std::string tree;
  for (int i = 0; i <= m_last; ++i) {
    std::string text = m_entries[i].text;
    std::ranges::replace(text, separator, '?');  // a file name may hold this byte, as a part of a UTF-8 letter
    if (i > 0) tree += separator;
    tree.append(std::to_string(m_entries[i].code)).append(1, separator).append(text);
  }
  return tree;
}

void ZErrorHandler::RestoreErrorString(std::string_view text) {
  if (GetErrorString() != text) SetErrorString(text);
}

void ZErrorHandler::SetErrorString(std::string_view text) {
  if (text.find(separator) == std::string_view::npos) return;
  m_last = -1;
  while (!text.empty()) {
    const int code = LeadingNumber(TakeField(text, separator));
    const std::string_view entry = TakeField(text, separator);
    if (IsEmpty() && code == 0 && entry.empty()) continue;  // older programs send this when nothing has failed
    LogEvent(IsEmpty() ? EventType::RootError : EventType::CascadeError, code, code / 100, 0);
    SetError(code, std::string(entry));
  }
}

std::string ZErrorHandler::GetErrorCodeList(int width) const {
  std::string list;
  for (int i = m_last; i >= 0; --i) list.append(std::to_string(m_entries[i].code)).append(i > 0 ? ":" : "");
  if (width <= 0) return list;

  auto lastColon = list.rfind(':');  // moves along with what is inserted before it
  for (std::size_t position = width; position < list.size(); position += width) {
    const auto colon = list.rfind(':', position);
    if (colon == std::string::npos) break;
    if (colon == lastColon || list[colon + 1] == '\n') continue;
    list.insert(colon + 1, 1, '\n');
    ++lastColon;
  }
  return list;
}
