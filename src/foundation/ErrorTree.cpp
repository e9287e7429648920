#include "foundation/ErrorTree.h"

#include <algorithm>
#include <charconv>

#include "foundation/CommonErrors.h"
#include "foundation/Fields.h"

namespace {

constexpr char separator = '\xA7';

int LeadingNumber(std::string_view text) {
  int number = 0;
  std::from_chars(text.data(), text.data() + text.size(), number);
  return number;
}

std::string WithoutSeparators(std::string text) {
  for (auto place = text.find(separator); place != text.npos; place = text.find(separator, place)) {
    const std::string_view letter = LetterAt(text, place);
    place = static_cast<std::size_t>(letter.data() - text.data());
    text.replace(place, letter.size(), 1, '?');
  }
  return text;
}

}  // namespace

void ZErrorTree::SetRootError(int code, std::string text) {
  m_entries.clear();
  if (code != 0 || !text.empty()) SetError(code, std::move(text));
}

void ZErrorTree::SetError(int code, std::string text) {
  if (GetCount() < capacity) {
    m_entries.push_back({code, std::move(text)});
  } else {
    m_entries.back() = {commonError.treeFull, "Maximum Number of Error Messages exceeded. (ERRORTREE_MAX_REACHED)"};
  }
}

const ZErrorTree::Entry& ZErrorTree::At(int index) const {
  static const Entry none;
  return IsEmpty() ? none : m_entries[static_cast<std::size_t>(std::clamp(index, 0, GetCount() - 1))];
}

int ZErrorTree::GetErrorCode(int index) const { return At(index).code; }
const std::string& ZErrorTree::GetErrorText(int index) const { return At(index).text; }

bool ZErrorTree::FindError(int code, int& index) const {
  const auto found = std::ranges::find(m_entries, code, &Entry::code);
  if (found == m_entries.end()) return false;
  index = static_cast<int>(found - m_entries.begin());
  return true;
}

bool ZErrorTree::ContainsError(int code) const {
  int index;
  return FindError(code, index);
}

bool ZErrorTree::ContainsClassError(std::int16_t classId) const {
  return std::ranges::any_of(
      m_entries, [&](int code) { return code >= classId * 100 && code <= classId * 100 + 99; }, &Entry::code);
}

std::string* ZErrorTree::FindLongestText() {
  const auto longest = std::ranges::max_element(m_entries, {}, [](const Entry& entry) { return entry.text.size(); });
  return longest == m_entries.end() ? nullptr : &longest->text;
}

std::string ZErrorTree::GetErrorString() const {
  std::string tree;
  for (const auto& [code, text] : m_entries) {
    if (!tree.empty()) tree += separator;
    tree.append(std::to_string(code)).append(1, separator).append(WithoutSeparators(text));
  }
  return tree;
}

ZErrorTree ZErrorTree::FromErrorString(std::string_view text) {
  ZErrorTree tree;
  if (text.find(separator) == text.npos) return tree;
  while (!text.empty()) {
    const int code = LeadingNumber(TakeField(text, separator));
    const std::string_view entry = TakeField(text, separator);
    if (tree.IsEmpty() && code == 0 && entry.empty()) continue;  // older programs send this when nothing has failed
    tree.SetError(code, std::string(entry));
  }
  return tree;
}

std::string ZErrorTree::GetErrorCodeList(int width) const {
  std::string list;
  for (int i = GetCount() - 1; i >= 0; --i) list.append(std::to_string(At(i).code)).append(i > 0 ? ":" : "");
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
