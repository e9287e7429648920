/*
 * Runs the connection of a text port and ends its failures here: they are dismissed, and callers
 * learn nothing of them.
 */
#include "outputs/TextPort.h"

#include <charconv>

#include "foundation/Raise.h"

void TextPort::HandleEvents() {
  if (const int failed = m_connection.HandleEvents()) Dismiss(failed, this);
}

void TextPort::OnDisconnect(int code) { Dismiss(code, this); }

void TextPort::Send(const std::string& text) {
  if (const int failed = m_connection.SendRaw(text, 0)) Dismiss(failed, this);
}

std::uint16_t GetPort(const ServerSettings& settings, const std::string& name, std::uint16_t otherwise) {
  const std::string text = GetSetting(settings, name);
  std::uint16_t port = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), port);
  // The whole text must be a number from 1 to 65535: "80x" stops early, "70000" overflows, and
  // both give `otherwise`.
  return error == std::errc() && end == text.data() + text.size() && port > 0 ? port : otherwise;
}
