/*
 * Turns calibration text into mapping functions and back, and maps points through the composite
 * and test kinds. Read finds the class for an identifier, creates an empty object and lets its
 * ReadFields take the rest of the text. Kinds that hold other functions come back to Read through
 * ReadPart, one level deeper. Failure travels as the failbit of the stream, which each level
 * checks before it goes on.
 */
#include "ostra/calibration/MappingFunction.h"

#include <iostream>

#include "ostra/calibration/GridMappingFunction.h"
#include "ostra/calibration/LinearMappingFunction.h"
#include "ostra/calibration/TextFiles.h"
#include "ostra/calibration/TextTokens.h"

using namespace calibration;

namespace {

// Read and GetDescendants know just the classes in this table, so a new kind needs its descriptor
// here.
constexpr const TClassDescriptor* kinds[] = {
    &TMappingFunction::descriptor,         &TIndirectedMappingFunction::descriptor, &TLinearMappingFunction::descriptor,
    &TOptotrakMappingFunction::descriptor, &TPelloMappingFunction::descriptor,      &TGridMappingFunction::descriptor,
    &TVSGMappingFunction::descriptor,      &TCompositeMappingFunction::descriptor,  &TTestMappingFunction::descriptor};

constexpr int deepestNesting = 8;  // a file may name itself
constexpr std::size_t mostComponents = 21, longestFileName = 259;
constexpr double testScales[] = {1.001, 0.999, 1.001};

std::unique_ptr<TMappingFunction> Read(std::istream& is, int depth, bool silent, const TClassDescriptor* expected) {
  // Depth starts at 0, so functions at depths 0 to 7 are read and one at depth 8 fails. A file
  // that did not open is not good either and ends here.
  if (depth >= deepestNesting || !is.good()) is.setstate(std::ios::failbit);
  if (is.fail()) return nullptr;
  const auto start = is.tellg();
  const TClassDescriptor* kind = TMappingFunction::FindClass(ReadClassIdentifier(is));
  if (!kind || (expected && kind != expected)) {
    if (!silent) std::cout << (expected ? expected->identifier : "NONE or classid of descendent") << " expected\n";
    // seekg does not move a stream that has failed, so the state is cleared first. FinishReading
    // later takes the place of the error from this position.
    is.clear();
    is.seekg(start).setstate(std::ios::failbit);
    return nullptr;
  }
  // The cast relies on each class in the table descending from TMappingFunction.
  std::unique_ptr<TMappingFunction> function(static_cast<TMappingFunction*>(kind->create().release()));
  function->ReadFields(is, depth);
  return is.fail() ? nullptr : std::move(function);
}

}  // namespace

const TClassDescriptor* TMappingFunction::FindClass(std::string_view identifier) {
  const auto found = std::ranges::find(kinds, identifier, &TClassDescriptor::identifier);
  return found == std::end(kinds) ? nullptr : *found;
}

std::vector<const TClassDescriptor*> TMappingFunction::GetDescendants() const {
  std::vector<const TClassDescriptor*> descendants;
  for (const TClassDescriptor* kind : kinds) {
    // Testing the base leaves out the class itself. For a TLinearMappingFunction,
    // TOptotrakMappingFunction counts, since its base descriptor is the linear one.
    if (kind->base->IsKindOf(GetClassDescriptor())) descendants.push_back(kind);
  }
  return descendants;
}

std::shared_ptr<const TMappingFunction> TMappingFunction::ReadPart(std::istream& is, int depth) {
  return Read(is, depth + 1, true, nullptr);
}

bool ReadMappingFunction(std::istream& is, std::unique_ptr<TMappingFunction>& function, bool silent,
                         const TClassDescriptor* expected) {
  auto read = Read(is, 0, silent, expected);
  if (!read) return false;
  function = std::move(read);
  return true;
}

bool ReadMappingFunction(const std::string& fileName, std::unique_ptr<TMappingFunction>& function, bool silent) {
  std::ifstream file;
  if (!OpenForReading(file, fileName, !silent)) return false;
  // The answer can be dropped: where Read gives null the stream has failed, and FinishReading
  // answers from that.
  ReadMappingFunction(file, function, silent);
  return FinishReading(file, fileName, !silent);
}

void TIndirectedMappingFunction::ReadFields(std::istream& is, int depth) {
  if (!Demand(is, '(') || !ReadQuoted(is, m_fileName, longestFileName) || !Demand(is, ')')) return;
  std::ifstream file;
  OpenForReading(file, m_fileName, 0);
  if (auto function = ReadPart(file, depth)) {
    m_function = std::move(function);
  } else {
    // The inner file has a state of its own, so its failure must be carried over to the outer
    // stream.
    is.setstate(std::ios::failbit);
  }
}

void TIndirectedMappingFunction::WriteFields(std::ostream& os) const {
  WriteQuoted(os << '(', m_fileName);
  os << ")\n";
}

void TCompositeMappingFunction::ReadFields(std::istream& is, int depth) {
  m_components.clear();
  for (char before = '('; Demand(is, before); before = ',') {
    // With 21 components kept, a further one fails the stream; ReadPart then gives null and the
    // next Demand ends the loop.
    if (m_components.size() == mostComponents) is.setstate(std::ios::failbit);
    if (auto component = ReadPart(is, depth)) m_components.push_back(std::move(component));
    if (Take(is, ')')) return;
  }
}

void TCompositeMappingFunction::WriteFields(std::ostream& os) const {
  os << '(';
  for (std::size_t i = 0; i < m_components.size(); ++i) m_components[i]->Write(os << (i > 0 ? ",\n" : "\n"));
  os << ')';
}

PointMapping::Flag TCompositeMappingFunction::Average(Point& point, auto map) const {
  Flag best = Outside;
  Point sum{};
  int count = 0;
  for (const auto& component : m_components) {
    Point result = point;
    const Flag flag = map(*component, result);
    if (flag == Outside || (flag == InMargin && best == Inside)) continue;
    // A better flag discards what was summed so far. After InMargin, Inside, InMargin, Inside, the
    // sum holds the second and fourth results and the count is 2.
    if (flag != best) std::tie(best, sum, count) = std::tuple(flag, Point{}, 0);
    for (int i = 0; i < 3; ++i) sum[i] += result[i];
    ++count;
  }
  // With no component counted the point stays as it came. The fourth coordinate is not averaged.
  for (int i = 0; i < 3 && count > 0; ++i) point[i] = sum[i] / count;
  return best;
}

PointMapping::Flag TCompositeMappingFunction::MapPoint(Point& point, double) const {
  return Average(point, [](const TMappingFunction& component, Point& one) { return component.MapPoint(one, margin); });
}

PointMapping::Flag TCompositeMappingFunction::InverseMapPoint(Point& point) const {
  return Average(point, [](const TMappingFunction& component, Point& one) { return component.InverseMapPoint(one); });
}

void TTestMappingFunction::ReadFields(std::istream& is, int) {
  if (Demand(is, '(')) Demand(is, ')');
}

void TTestMappingFunction::WriteFields(std::ostream& os) const { os << "()"; }

PointMapping::Flag TTestMappingFunction::MapPoint(Point& point, double) const {
  // Undoes InverseMapPoint: an x of 1002 becomes (1002 - 1) / 1.001 = 1000, and 1.001 * 1000 + 1
  // gives 1002 again.
  for (int i = 0; i < 3; ++i) point[i] = (point[i] - 1) / testScales[i];
  return Inside;
}

PointMapping::Flag TTestMappingFunction::InverseMapPoint(Point& point) const {
  for (int i = 0; i < 3; ++i) point[i] = testScales[i] * point[i] + 1;
  return Inside;
}
