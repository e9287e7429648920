#include <algorithm>
#include <charconv>

#include "foundation/files/FileHandler.h"
#include "platform/Files.h"
#include "platform/InstallationRoot.h"

// The part of ZFileHandler that finds the next free name of a series: log01.txt, log02.txt, ...

namespace {

std::string Padded(int number, int digits) {
  const std::string text = std::to_string(number);
  return std::string(std::max(0, digits - static_cast<int>(text.size())), '0') + text;
}

// The first number that has too many digits.
int GetLimit(int digits) {
  int limit = 1;
  for (int i = std::min(digits, 9); i > 0; --i) limit *= 10;
  return limit;
}

// The highest number that the files have between a prefix and a suffix of these lengths; -1 when none has one.
int FindHighestNumber(const ZStringList& files, std::size_t prefix, std::size_t suffix) {
  int highest = -1;
  for (const std::string& file : files) {
    const char *first = file.data() + file.rfind('/') + 1 + prefix, *last = file.data() + file.size() - suffix;
    int number = 0;
    if (first < last && std::from_chars(first, last, number).ptr == last) highest = std::max(highest, number);
  }
  return highest;
}

struct Place {
  std::string directory, name;
};

Place Split(const std::string& path) {
  Place place;
  ZFileHandler::GetDirectoryPart(path, place.directory);
  place.name = path.substr(place.directory.size());
  place.directory = platform::LocalPath(place.directory);
  return place;
}

}  // namespace

bool ZFileHandler::GetNextNumberedFileName(std::string& path, int digits, int minimum) {
  const auto [directory, name] = Split(path);
  const std::string stem = name.substr(0, name.rfind('.')), extension = name.substr(stem.size());
  ZStringList files;
  int used = ListFiles(directory, files, stem + '*' + extension);
  const int highest = FindHighestNumber(files, stem.size(), extension.size());
  if (used < highest) used = highest + 1;

  const int digitCount = digits == 0 ? 2 : digits;
  for (int number = std::max(minimum, used + 1); number < GetLimit(digitCount); ++number) {
    const std::string candidate = directory + stem + Padded(number, digitCount) + extension;
    if (platform::MayAccess(candidate, 0)) continue;
    path = candidate;
    return true;
  }
  return false;
}

bool ZFileHandler::GetNextNumberedFileName(std::string& path, const std::string& suffix, int digits, int& number,
                                           int minimum) {
  const auto [directory, prefix] = Split(path);
  ZStringList files;
  ListFiles(directory, files, prefix + '*' + suffix);
  const int candidate = std::max(minimum, FindHighestNumber(files, prefix.size(), suffix.size()) + 1);
  if (candidate >= GetLimit(digits)) return false;
  number = candidate;
  path = directory + prefix + Padded(number, digits) + suffix;
  return true;
}
