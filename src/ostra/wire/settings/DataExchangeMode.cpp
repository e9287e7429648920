/*
 * Keeps the data exchange mode as one flag per mode, which is also how archives store it, and
 * converts between these flags and a single code. Set leaves one flag on, but reading takes the
 * flags as they come, so several or none may be set afterwards. The table's order then decides
 * which mode GetCode reports.
 */
#include "ostra/wire/settings/DataExchangeMode.h"

#include <ostream>

#include "archive/Archive.h"
#include "foundation/Catalogue.h"
#include "foundation/Raise.h"

namespace {

constexpr struct {
  ErrorRow readingAll{9100, Cascade, nullptr};
  ErrorRow readingLatest{9101, Cascade, nullptr};
  ErrorRow readingLinear{9102, Cascade, nullptr};
  ErrorRow readingRing{9103, Cascade, nullptr};
  ErrorRow writingAll{9104, Cascade, nullptr};
  ErrorRow writingLatest{9105, Cascade, nullptr};
  ErrorRow writingLinear{9106, Cascade, nullptr};
  ErrorRow writingRing{9107, Cascade, nullptr};
} error;

// The order of the rows is also the order of the archive entries.
constexpr struct Flag {
  ExchangeMode mode;
  const char *key, *text;
  int reading, writing;
} flags[] = {
    {ExchangeMode::StreamAll, "StreamAll", "Stream All", error.readingAll, error.writingAll},
    {ExchangeMode::StreamLatest, "StreamLatest", "Stream Latest", error.readingLatest, error.writingLatest},
    {ExchangeMode::BufferedLinear, "BufferedLinear", "Buffered Linear", error.readingLinear, error.writingLinear},
    {ExchangeMode::BufferedRing, "BufferedRing", "Buffered Ring", error.readingRing, error.writingRing}};

// Needs a mode with exactly one bit set: a value of 4 gives index 2, but 0 would give an index far
// outside the flags.
std::size_t IndexOf(ExchangeMode mode) {
  return static_cast<std::size_t>(std::countr_zero(static_cast<unsigned>(mode)));
}

}  // namespace

bool ZDataExchangeMode::Is(ExchangeMode mode) const { return m_flags[IndexOf(mode)] != 0; }

void ZDataExchangeMode::Set(ExchangeMode mode) {
  for (const Flag& flag : flags) m_flags[IndexOf(flag.mode)] = flag.mode == mode;
}

ExchangeMode ZDataExchangeMode::GetCode() const {
  for (const Flag& flag : flags) {
    if (Is(flag.mode)) return flag.mode;
  }
  // With no flag set, streaming everything is the default.
  return ExchangeMode::StreamAll;
}

void ZDataExchangeMode::Print(std::ostream& text) const {
  text << "\n\tData Exchange Mode = ";
  for (const Flag& flag : flags) text << (Is(flag.mode) ? flag.text : "");
}

int ZDataExchangeMode::ReadObject(ZArchive& archive) {
  for (const Flag& flag : flags) {
    // Flags read before a failure keep their new values.
    if (archive.ReadObject(flag.key, m_flags[IndexOf(flag.mode)])) return Push(flag.reading, this);
  }
  return 0;
}

int ZDataExchangeMode::WriteObject(ZArchive& archive) {
  for (const Flag& flag : flags) {
    if (archive.WriteObject(flag.key, m_flags[IndexOf(flag.mode)])) return Push(flag.writing, this);
  }
  return 0;
}
