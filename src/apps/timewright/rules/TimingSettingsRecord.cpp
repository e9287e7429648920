/*
 * Keeps the settings record as a raw image of its bytes in a file, and gives access to its
 * calculation flags and font name.
 */
#include "apps/timewright/rules/TimingSettingsRecord.h"

#include <algorithm>
#include <bit>
#include <fstream>

#include "platform/Files.h"

namespace timewright {
namespace {

constexpr char fileName[] = "./config.dat";

using Bytes = std::array<char, 328>;
// std::bit_cast needs equal sizes, and the file layout depends on this size and byte order.
static_assert(sizeof(TimingSettingsRecord) == sizeof(Bytes) && std::endian::native == std::endian::little);

}  // namespace

bool TimingSettingsRecord::Read() {
  Bytes bytes;
  // Read into a buffer first, so a short file leaves the record untouched.
  if (!std::ifstream(fileName, std::ios::binary).read(bytes.data(), bytes.size())) return false;
  *this = std::bit_cast<TimingSettingsRecord>(bytes);
  return true;
}

bool TimingSettingsRecord::Write() const {
  const auto bytes = std::bit_cast<Bytes>(*this);
  return !platform::ReplaceFile(fileName, {bytes.data(), bytes.size()});
}

Calculation TimingSettingsRecord::GetCalculation() const {
  // If several flags are set, the first in this order wins.
  for (const Calculation calculation : {HighestAccuracy, HighestFrequency, DefaultValues}) {
    if (calculationFlags[calculation]) return calculation;
  }
  return ConflictCheck;
}

std::string TimingSettingsRecord::GetFontFace() const {
  // Without a terminator the name ends after 255 characters.
  return {fontFace.begin(), std::find(fontFace.begin(), fontFace.end() - 1, '\0')};
}

void TimingSettingsRecord::SetFontFace(std::string_view face) {
  fontFace[face.copy(fontFace.data(), fontFace.size() - 1)] = '\0';
}

}  // namespace timewright
