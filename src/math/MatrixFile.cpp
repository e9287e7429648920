/*
 * Writes and reads a matrix as one binary record: a header, the name with its closing zero, then
 * the elements as raw doubles. Both methods work from the current position of the file, so records
 * can follow one another. Loading compares the header with the bytes that are left before it sizes
 * anything, so a damaged header cannot ask for a huge matrix.
 */
#include <bit>
#include <cstdint>
#include <cstring>

#include "math/FltMatrix.h"

namespace math {
namespace {

// Header and elements are written just as they lie in memory, so the byte order of the machine is
// that of the file.
static_assert(std::endian::native == std::endian::little);

struct MatHeader {
  std::int32_t type, rows, cols, isComplex, nameLength;  // type 0: doubles; the length includes the closing zero
};

// How many bytes follow; 0 when the file cannot tell.
std::uint64_t Rest(std::FILE* file) {
  // Returns to the old position, where loadmat reads on.
  const auto position = std::ftell(file);
  if (position < 0 || std::fseek(file, 0, SEEK_END) != 0) return 0;
  const auto end = std::ftell(file);
  return std::fseek(file, position, SEEK_SET) == 0 && end > position ? static_cast<std::uint64_t>(end - position) : 0;
}

bool IsCredible(const MatHeader& header, std::uint64_t rest) {
  if (header.type != 0 || header.isComplex != 0 || header.rows < 0 || header.cols < 0 || header.nameLength < 0)
    return false;
  // Two sizes below 2^31 cannot overflow 64 bits when multiplied. The limit on count is there
  // because numel() is an int. A 2 x 3 matrix named "ab" needs 3 + 48 = 51 bytes.
  const auto count = static_cast<std::uint64_t>(header.rows) * static_cast<std::uint64_t>(header.cols);
  const auto name = static_cast<std::uint64_t>(header.nameLength);
  return count <= INT32_MAX && name + count * sizeof(double) <= rest;
}

}  // namespace

bool FltMatrix::savemat(std::FILE* file, const char* name) const {
  const std::size_t nameLength = std::strlen(name) + 1;
  const std::size_t count = static_cast<std::size_t>(numel());
  const MatHeader header{0, m_rows, m_cols, 0, static_cast<std::int32_t>(nameLength)};
  // Flushing brings out write errors that buffering would hide. A failure can leave part of a
  // record behind.
  return std::fwrite(&header, sizeof header, 1, file) == 1 && std::fwrite(name, 1, nameLength, file) == nameLength &&
         std::fwrite(data(), sizeof(double), count, file) == count && std::fflush(file) == 0;
}

// A refused header leaves the matrix and the name unchanged; elements that cannot be read in full
// leave the matrix empty.
bool FltMatrix::loadmat(std::FILE* file, std::string& name) {
  MatHeader header;
  if (std::fread(&header, sizeof header, 1, file) != 1 || !IsCredible(header, Rest(file))) return false;
  name.resize(static_cast<std::size_t>(header.nameLength));
  resize(header.rows, header.cols);
  const std::size_t count = static_cast<std::size_t>(numel());
  const bool isComplete = std::fread(name.data(), 1, name.size(), file) == name.size() &&
                          std::fread(data(), sizeof(double), count, file) == count;
  // Cuts the name at its first zero, which the stored length counts.
  name.resize(std::strlen(name.c_str()));
  if (!isComplete) resize(0, 0);
  return isComplete;
}

}  // namespace math
