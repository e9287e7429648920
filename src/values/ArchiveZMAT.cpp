#include "values/ArchiveZMAT.h"

#include <cstring>
#include <istream>
#include <iterator>

#include "foundation/Catalogue.h"
#include "foundation/Raise.h"
#include "values/ArchiveNumbers.h"

namespace {

constexpr struct {
  ErrorRow notFound{
      1000000, Root,
      "ZArchiveZMAT::ReadObject() Error \n\t There is no such matrix. (ZARCHIVEZMAT_READOBJECT_NOTFOUND)"};
  ErrorRow badNumbers{
      1000001, Root,
      "ZArchiveZMAT::ReadObject() Error \n\t The matrix holds another count of numbers, or some that are out of range. "
      "(ZARCHIVEZMAT_READOBJECT_BADNUMBERS)"};
} error;
constexpr TraceNames names[] = {{10000, "ZArchiveZMAT"}};

struct Header {
  std::uint32_t type;  // tens: how the elements are stored; units: 0 for numbers
  std::uint32_t rows, cols, isComplex, nameLength;
};

template <class Stored>
double Load(const char* bytes) {
  Stored number;
  std::memcpy(&number, bytes, sizeof number);
  return number;
}

struct Precision {
  std::size_t size;
  double (*load)(const char*);
};
template <class... Stored>
constexpr std::array precisionsOf{Precision{sizeof(Stored), Load<Stored>}...};
constexpr auto precisions = precisionsOf<double, float, std::int32_t, std::int16_t, std::uint16_t, std::uint8_t>;

}  // namespace

extern const Catalogue archiveZmatCatalogue{error, names};

const std::string& ZArchiveZMAT::GetArchiveType() const {
  static const std::string type = "MAT";
  return type;
}

void ZArchiveZMAT::SelectInputStream(std::istream* in) {
  m_records.clear();
  if (!in) return;
  const std::string all(std::istreambuf_iterator<char>(*in), {});
  for (std::string_view bytes = all; TakeRecord(bytes);) continue;
}

bool ZArchiveZMAT::TakeRecord(std::string_view& bytes) {
  Header header;
  if (bytes.size() < sizeof header) return false;
  std::memcpy(&header, bytes.data(), sizeof header);
  bytes.remove_prefix(sizeof header);
  if (header.type / 10 >= precisions.size() || header.nameLength > bytes.size()) return false;
  const std::string_view name = bytes.substr(0, header.nameLength);
  bytes.remove_prefix(name.size());

  const auto [size, load] = precisions[header.type / 10];
  const std::size_t elementSize = header.isComplex ? 2 * size : size;
  const std::uint64_t count = std::uint64_t{header.rows} * header.cols;
  if (count > bytes.size() / elementSize || count > INT32_MAX) return false;
  if (header.type % 10 == 0 && !header.isComplex) {
    math::FltMatrix matrix;
    if (count > 0) matrix.resize(static_cast<int>(header.rows), static_cast<int>(header.cols));
    for (std::size_t i = 0; i < count; ++i) matrix.data()[i] = load(bytes.data() + i * size);
    m_records.emplace(name.substr(0, name.find('\0')), std::move(matrix));
  }
  bytes.remove_prefix(count * elementSize);
  return true;
}

int ZArchiveZMAT::ReadFltMatrix(std::string_view settingName, math::FltMatrix& matrix) {
  const auto found = m_records.find(settingName);
  if (found == m_records.end()) return Raise(error.notFound, this, {{"settingName", settingName}});
  matrix = found->second;
  return 0;
}

int ZArchiveZMAT::ReadValues(std::string_view settingName, Target values) {
  if (!WantsNumbers(values)) return ZArchive::ReadValues(settingName, values);
  math::FltMatrix matrix;
  if (const int failed = ReadFltMatrix(settingName, matrix)) return failed;
  return StoreNumbers(matrix, values) ? 0 : Raise(error.badNumbers, this, {{"settingName", settingName}});
}
