#include "values/ArchiveM.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <istream>
#include <iterator>
#include <limits>
#include <ostream>

#include "foundation/Catalogue.h"
#include "foundation/Fields.h"
#include "foundation/Raise.h"
#include "math/FltMatrix.h"
#include "values/ArchiveNumbers.h"
#include "xml/Numbers.h"

namespace {

constexpr struct {
  ErrorRow notFound{1000100, Root,
                    "ZArchiveM::ReadObject() Error \n\t There is no such statement. (ZARCHIVEM_READOBJECT_NOTFOUND)"};
  ErrorRow badValue{1000101, Root,
                    "ZArchiveM::ReadObject() Error \n\t The statement does not hold a number or a matrix. "
                    "(ZARCHIVEM_READOBJECT_BADVALUE)"};
  ErrorRow badNumbers{
      1000102, Root,
      "ZArchiveM::ReadObject() Error \n\t The statement holds another count of numbers, or some that are out of range. "
      "(ZARCHIVEM_READOBJECT_BADNUMBERS)"};
  ErrorRow objectTwice{
      1000122, Root,
      "ZArchiveM::WriteObject() Error \n\t The name was already written. (ZARCHIVEM_WRITEOBJECT_ALREADYWRITTEN)"};
  ErrorRow arrayTwice{
      1000123, Root,
      "ZArchiveM::WriteArray() Error \n\t The name was already written. (ZARCHIVEM_WRITEARRAY_ALREADYWRITTEN)"};
  ErrorRow noStream{
      1000125, Root,
      "ZArchiveM::WriteObject() Error \n\t No output stream is selected. (ZARCHIVEM_WRITEOBJECT_NOSTREAM)"};
  ErrorRow streamFailed{1000126, Root,
                        "ZArchiveM::WriteObject() Error \n\t The output stream failed. (ZARCHIVEM_WRITEOBJECT_STREAM)"};
} error;
constexpr TraceNames names[] = {{10001, "ZArchiveM"}};

constexpr int precision = 4;

// Takes the part before the first of the delimiters off the text. Those in brackets do not count.
std::string_view TakePart(std::string_view& text, std::string_view delimiters) {
  std::size_t end = text.find_first_of(delimiters);
  if (const std::size_t bracket = text.substr(0, end).find('['); bracket != text.npos) {
    end = text.find_first_of(delimiters, text.find(']', bracket));
  }
  const std::string_view part = text.substr(0, end);
  text.remove_prefix(std::min(part.size() + 1, text.size()));
  return part;
}

bool ParseNumbers(std::string_view row, std::vector<double>& numbers) {
  for (row = Trimmed(row); !row.empty(); row = Trimmed(row)) {
    const std::size_t length = std::min(row.find_first_of(", \t\r"), row.size());
    const std::optional<double> number = xml::ParseNumber(row.substr(0, length));
    if (!number) return false;
    numbers.push_back(*number);
    row = Trimmed(row.substr(length));
    if (row.starts_with(',')) row.remove_prefix(1);
  }
  return true;
}

std::string Text(std::floating_point auto number) {
  char text[std::numeric_limits<double>::max_exponent10 + precision + 4];
  return {text, std::to_chars(text, std::end(text), number, std::chars_format::fixed, precision).ptr};
}
std::string Text(std::integral auto number) { return std::to_string(number); }
std::string Text(auto number) {  // a LONG or a ULONG
  const std::string digits = std::to_string(number.value);
  return std::string(10 - std::min<std::size_t>(digits.size(), 10), ' ') + digits;
}

}  // namespace

extern const Catalogue archiveMCatalogue{error, names};

// The numbers of a statement in the order of the text. A number alone is a matrix of one element.
struct ZArchiveM::Rows {
  std::vector<double> numbers;
  int rows = 0, cols = 0;
  bool isTransposed = false;

  bool Parse(std::string_view text) {
    if (!text.starts_with('[')) return ParseRow(text) && cols == 1;
    const std::size_t end = text.find(']');
    if (end == text.npos) return false;
    const std::string_view behind = Trimmed(text.substr(end + 1));
    isTransposed = behind == "'";
    if (!behind.empty() && !isTransposed) return false;
    for (std::string_view inside = text.substr(1, end - 1); !inside.empty();) {
      if (!ParseRow(TakePart(inside, ";\n"))) return false;
    }
    return true;
  }

  bool ParseRow(std::string_view row) {
    const std::size_t before = numbers.size();
    if (!ParseNumbers(row, numbers)) return false;
    const auto inRow = static_cast<int>(numbers.size() - before);
    if (inRow == 0) return true;
    if (rows++ == 0) cols = inRow;
    return inRow == cols;
  }
};

const std::string& ZArchiveM::GetArchiveType() const {
  static const std::string type = "M";
  return type;
}

void ZArchiveM::SelectInputStream(std::istream* in) {
  m_input.clear();
  if (in) m_input.assign(std::istreambuf_iterator<char>(*in), {});
}

void ZArchiveM::SelectOutputStream(std::ostream* out) {
  m_output = out;
  m_written.clear();
}

int ZArchiveM::Write(std::string_view settingName, std::string_view value, int writtenError) {
  if (!m_output) return Raise(error.noStream, this);
  if (!m_written.emplace(settingName).second) return Raise(writtenError, this, {{"settingName", settingName}});
  *m_output << settingName << " = " << value << ";\n";
  return m_output->good() ? 0 : Raise(error.streamFailed, this);
}

int ZArchiveM::WriteValue(std::string_view settingName, Source value) {
  const auto write = [&]<class T>(std::span<const T> one) {
    if constexpr (isArchiveNumber<T>) return Write(settingName, Text(one.front()), error.objectTwice);
    return ZArchive::WriteValue(settingName, value);
  };
  return std::visit(write, value);
}

int ZArchiveM::WriteValues(std::string_view settingName, Source values) {
  const auto write = [&]<class T>(std::span<const T> list) {
    if constexpr (isArchiveNumber<T>) {
      std::string text = "[ ";
      for (const T& number : list) text.append(Text(number)).append(" ");
      return Write(settingName, text + "]'", error.arrayTwice);
    }
    return ZArchive::WriteValues(settingName, values);
  };
  return std::visit(write, values);
}

int ZArchiveM::WriteFltMatrix(std::string_view settingName, const math::FltMatrix& matrix) {
  std::string text = "[";
  for (int row = 0; row < matrix.rows(); ++row) {
    if (row > 0) text += ";";
    for (int col = 0; col < matrix.cols(); ++col) text.append(" ").append(Text(matrix(row, col)));
  }
  return Write(settingName, text + " ]", error.objectTwice);
}

int ZArchiveM::Read(std::string_view settingName, Rows& rows) {
  for (std::string_view input = m_input; !input.empty();) {
    std::string_view value = TakePart(input, ";\n");
    const std::string_view name = TakePart(value, "=");
    if (Trimmed(name) != settingName) continue;
    return rows.Parse(Trimmed(value)) ? 0 : Raise(error.badValue, this, {{"settingName", settingName}});
  }
  return Raise(error.notFound, this, {{"settingName", settingName}});
}

int ZArchiveM::ReadFltMatrix(std::string_view settingName, math::FltMatrix& matrix) {
  Rows read;
  if (int code = Read(settingName, read)) return code;
  matrix.resize(read.cols, read.rows);
  std::ranges::copy(read.numbers, matrix.begin());
  if (!read.isTransposed) matrix.transpose();  // a text goes row by row, a matrix column by column
  return 0;
}

int ZArchiveM::ReadValue(std::string_view settingName, Target value) { return ReadValues(settingName, value); }

int ZArchiveM::ReadValues(std::string_view settingName, Target values) {
  if (!WantsNumbers(values)) return ZArchive::ReadValues(settingName, values);
  Rows read;
  if (const int failed = Read(settingName, read)) return failed;
  return StoreNumbers(read.numbers, values) ? 0 : Raise(error.badNumbers, this, {{"settingName", settingName}});
}
