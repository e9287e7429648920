/*
 * Reads a measured grid from the text of a mapping function, plain or sealed, and hands it to the
 * grid algorithm that maps the points. The sealed form is decoded into a stream of its own and
 * then takes the same path as the plain one. Bad input shows only as the stream's failbit.
 */
#include "ostra/calibration/GridMappingFunction.h"

#include <iterator>
#include <sstream>

#include "math/MatrixText.h"
#include "ostra/calibration/LinearMappingFunction.h"
#include "ostra/calibration/TextTokens.h"

using calibration::Demand;

namespace {

bool ReadNodes(std::istream& is, ZGridMappingAlgorithm::Grid& grid) {
  std::string word;
  const auto read = [&](auto& number) { return math::ReadNumber(is, word, number); };
  if (!read(grid.num[0]) || !Demand(is, ',') || !read(grid.num[1]) || !Demand(is, ',') || !read(grid.num[2]) ||
      !read(grid.errorUnit) || !grid.error.read(is)) {
    return false;
  }
  // The text may list one node per row: for 2 x 2 x 2 nodes, 8 x 3 becomes 3 x 8. SetGrid checks
  // the final shape.
  if (grid.error.rows() != 3) grid.error = math::Transpose(grid.error);
  return true;
}

}  // namespace

ZCodecMulti MakeSealingCodec() {
  ZCodecMulti codec;
  codec.AddCodec(std::make_unique<ZCodecZLib>());
  codec.AddCodec(std::make_unique<ZCodecBlowFish>());
  return codec;
}

void TGridMappingFunction::ReadFields(std::istream& is, int depth) {
  ZGridMappingAlgorithm::Grid grid;
  if (Demand(is, '(') && math::LookAhead(is, '[')) is >> grid.fgrid;
  const auto image = std::dynamic_pointer_cast<const TLinearMappingFunction>(ReadPart(is, depth));
  if (image) grid.image = image->GetMatrix();
  // SetGrid comes last, so text that breaks off earlier leaves m_algorithm unchanged.
  if (!image || !ReadNodes(is, grid) || !Demand(is, ')') || !m_algorithm.SetGrid(std::move(grid)))
    is.setstate(std::ios::failbit);
}

void TVSGMappingFunction::ReadFields(std::istream& is, int depth) {
  // Unformatted reading keeps bytes that look like white space, which belong to the sealed data.
  const std::string sealed(std::istreambuf_iterator<char>(is), {});
  std::string fields;
  if (MakeSealingCodec().Decode(fields, sealed)) return is.setstate(std::ios::failbit);
  std::istringstream text(std::move(fields));
  TGridMappingFunction::ReadFields(text, depth);
  if (text.fail()) is.setstate(std::ios::failbit);
}

void TVSGMappingFunction::WriteFields(std::ostream& os) const {
  std::string sealed;
  if (MakeSealingCodec().Encode(sealed, {})) os.setstate(std::ios::failbit);
  os << sealed;
}
