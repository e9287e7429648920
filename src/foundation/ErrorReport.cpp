#include <algorithm>
#include <bit>
#include <charconv>

#include "foundation/CommonErrors.h"
#include "foundation/ErrorHandler.h"
#include "foundation/ErrorMap.h"
#include "foundation/Fields.h"
#include "foundation/files/Programs.h"
#include "platform/Files.h"
#include "platform/InstallationRoot.h"

namespace {

constexpr std::size_t longestText = 4095;

using Parameters = std::map<std::string_view, std::string_view>;

// The definitions $name="value" in a text, wherever they stand. The first one of a name counts.
Parameters FindParameters(std::string_view text) {
  Parameters parameters;
  for (auto start = text.find('$'); start != text.npos; start = text.find('$', start + 1)) {
    const auto equals = text.find('=', start);
    if (equals == text.npos) break;
    if (text[start + 1] == '{' || equals == start + 1 || text.substr(equals + 1, 1) != "\"") continue;
    const auto end = text.find('"', equals + 2);
    if (end == text.npos) break;
    parameters.emplace(text.substr(start + 1, equals - start - 1), text.substr(equals + 2, end - equals - 2));
  }
  return parameters;
}

bool IsUtf8(std::string_view text) {
  int expected = 0;  // bytes that the current character still needs
  for (const char c : text) {
    const int ones = std::countl_one(static_cast<unsigned char>(c));  // 1 in all bytes of a character but its first
    if ((ones == 1) != (expected > 0) || ones > 4) return false;
    expected = ones == 0 ? 0 : ones == 1 ? expected - 1 : ones - 1;
  }
  return expected == 0;
}

// In the messages of a file a section sign stands for a line break. It is the byte A7, but in a translation written in
// UTF-8 the bytes C2 A7: a single A7 is a part of other letters there.
std::string_view LineBreakIn(std::string_view message) {
  const bool isAscii = std::ranges::none_of(message, [](char c) { return c & 0x80; });
  return !isAscii && IsUtf8(message) ? "\xC2\xA7" : "\xA7";
}

std::string Replace(std::string_view text, std::string_view what, std::string_view with) {
  std::string replaced;
  for (auto place = text.find(what); place != text.npos; place = text.find(what)) {
    replaced.append(text.substr(0, place)).append(with);
    text.remove_prefix(place + what.size());
  }
  return replaced.append(text);
}

// What only leads to a reference is left out with it: "sensor 4 of ${SerialNumber} too high", "no link: ${reason}."
void DropLeadIn(std::string& text) {
  text.erase(text.find_last_not_of(": ") + 1);
  if (constexpr std::string_view link = " of"; text.ends_with(link)) text.erase(text.size() - link.size());
}

bool TakeNumber(std::string_view& line, int& number) {
  std::string_view field = TakeField(line, ';');
  field.remove_prefix(std::min(field.find_first_not_of(" \t"), field.size()));
  return std::from_chars(field.data(), field.data() + field.size(), number).ec == std::errc();
}

// The file that a configuration names in its first line.
std::string ReadFileName(const std::string& configuration, std::string_view text) {
  std::string name = platform::LocalPath(TakeLine(text));
  if (name.starts_with('/')) return name;
  return platform::LocalPath(configuration.substr(0, configuration.rfind('/') + 1) + name);
}

}  // namespace

std::string ZErrorHandler::GetErrorReport(const ZErrorTree& errors, int width) {
  if (!m_messagesLoaded) LoadMessageMap();
  const std::string message = ChooseMessage(errors);
  return message + (message.empty() ? "" : "\n") + "Error Codes: " + errors.GetErrorCodeList(width);
}

std::string ZErrorHandler::ChooseMessage(const ZErrorTree& errors) const {
  const int root = errors.GetRootError();
  int place = 0;  // where the tree has the message's context
  const auto findInContext = [&](int code) -> const Message* {
    for (auto [entry, end] = m_messages.equal_range(code); entry != end; ++entry) {
      if (entry->second.context != 0 && errors.FindError(entry->second.context, place)) return &entry->second;
    }
    return nullptr;
  };
  const Message* message = findInContext(root);
  if (!message) {
    for (auto [entry, end] = m_messages.equal_range(root); entry != end; ++entry) {
      if (entry->second.context == 0) message = &entry->second;
    }
  }
  if (!message) message = findInContext(0);
  const std::string& rootText = errors.GetRootErrorText();
  // The first definition of a parameter counts: that of the context goes before the root's.
  if (message) return ExpandParameters(message->text, errors.GetErrorText(place) + rootText);
  return ExpandParameters(rootText.substr(0, rootText.find("($")), rootText);  // its parameters follow
}

std::string ZErrorHandler::ExpandParameters(std::string_view message, std::string_view errorText) {
  const Parameters parameters = FindParameters(errorText);
  std::string expanded;
  while (true) {
    const auto start = message.find('$');
    expanded += message.substr(0, start);
    if (start == message.npos) return expanded;
    message.remove_prefix(start + 1);
    if (message.starts_with('{')) {
      const auto end = message.find('}');
      if (end == message.npos) return expanded.append("$").append(message);
      const auto parameter = parameters.find(message.substr(1, end - 1));
      const bool isKnown = parameter != parameters.end() && !parameter->second.empty();
      if (isKnown) {
        expanded += parameter->second;
      } else {
        DropLeadIn(expanded);
      }
      message.remove_prefix(end + 1);
    } else if (!message.empty()) {
      expanded += '$';  // written "$$"
      message.remove_prefix(1);
    }
  }
}

void ZErrorHandler::BuildMessageMap() {
  m_messages.clear();
  ZErrorMap& errors = GetErrorMap();
  for (int code = errors.GetFirstRootEntry(); code != commonError.endOfRoots; code = errors.GetNextRootEntry()) {
    m_messages.emplace(code, Message{0, errors.GetText(code)});
  }
}

bool ZErrorHandler::LoadMessageMap(const std::string& configuration, const std::string& usualFile) {
  m_messages.clear();
  m_messagesLoaded = true;
  std::string file = ResolveProgramPath("./" + usualFile), contents;
  if (const std::string path = ResolveProgramPath(configuration); platform::IsFile(path)) {
    if (platform::ReadFile(path, contents)) return false;
    file = ReadFileName(path, contents);
  }
  if (platform::ReadFile(file, contents)) return false;

  std::string_view rest = contents;
  if (constexpr std::string_view mark = "\xEF\xBB\xBF"; rest.starts_with(mark)) {  // some programs begin UTF-8 with it
    rest.remove_prefix(mark.size());
  }
  while (!rest.empty()) {
    std::string_view line = TakeLine(rest);
    int code, context;
    if (line.empty()) continue;
    if (!TakeNumber(line, code) || !TakeNumber(line, context) || line.size() > longestText) break;
    if (line.empty()) continue;
    m_messages.emplace(code, Message{context, Replace(line, LineBreakIn(line), "\n")});
  }
  return true;
}

bool ZErrorHandler::SaveMessageMap() const {
  std::string contents;
  for (const auto& [code, message] : m_messages) {
    const std::string text = Replace(message.text, "\n", LineBreakIn(message.text));
    contents += std::to_string(code) + ";" + std::to_string(message.context) + ";" + text + "\r\n";
  }
  return !platform::ReplaceFile("ErrorMap.csv", contents);
}
