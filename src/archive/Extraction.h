#pragma once

#include "archive/Archive.h"

// Reads unnamed values one after the other: archive >> count >> gain. One that is missing stays as it was, and only the
// error tree tells.
template <ArchiveValue T>
requires(!std::same_as<T, bool>) ZArchive& operator>>(ZArchive& archive, T& value) {
  archive.ReadObject({}, value);
  return archive;
}
