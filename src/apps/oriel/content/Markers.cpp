/*
 * Turns the marker positions in the network's tree into coloured spots, and into arrows towards
 * the reference positions read from a file. Each Update builds both lists from nothing; only the
 * last seen positions outlive it. These and the references are matched to markers by their order
 * in the tree, so both counters must follow the same walk.
 */
#include "apps/oriel/content/Markers.h"

#include <charconv>
#include <sstream>

#include "archive/ArchiveXML.h"
#include "foundation/files/FileHandler.h"
#include "legacy/tree/Translate.h"
#include "math/VectorArray.h"

namespace oriel {
namespace {

using math::Vector;

Vector ToVector(const Point& point) { return {point[0], point[1], point[2]}; }

// Of length 1, at a right angle to a direction of length 1.
Vector FindAcross(const Vector& direction) {
  constexpr double wellApart = 0.3;
  const Vector x(1, 0, 0, 0), y(0, 1, 0, 0), z(0, 0, 1, 0);
  // The axis must not be nearly parallel to the direction, or the cross product would be too short
  // to divide by. When both x and y reach 0.3, z is taken, and the product is still at least 0.42
  // long. The direction (0, 0, 1) takes x and gives (0, 1, 0).
  const Vector across = Cross(direction, std::abs(direction[0]) < wellApart    ? x
                                         : std::abs(direction[1]) >= wellApart ? z
                                                                               : y);
  return across / Norm(across);
}

}  // namespace

std::string ReadDynamicReference(const std::string& file, const std::string& threshold, DynamicReference& reference) {
  std::string failure = legacy::Translate("Failed to load the Dynamic Reference file: \n") + file;
  if (!ZFileHandler::FileExists(file)) return failure + " - " + legacy::Translate("File not found.");
  std::string text;
  if (ZArchiveXML archive(file); archive.Open(true) || archive.ReadObject("InitialDynRef", text)) return failure;

  math::VectorArray positions;
  if (!(std::istringstream(text) >> positions)) return failure;  // the standard error tells what is wrong with the text
  // Nothing is written before the text has been parsed, so a failure leaves the caller's reference
  // as it was.
  reference = {};
  for (int i = 0; positions.rows() >= 3 && i < positions.cols(); ++i) {
    reference.positions.push_back({positions(0, i), positions(1, i), positions(2, i)});
  }
  // On failure from_chars leaves its target alone, which keeps the 0 set above. It stops at the
  // first character that does not fit: "2.5 mm" gives 2.5.
  std::from_chars(threshold.data(), threshold.data() + threshold.size(), reference.threshold_mm);
  return "";
}

Arrow::Arrow(const Point& from, const Point& to) : shaft{from, to} {
  constexpr double smallestRadius = 40;  // that can be seen from eight metres
  // Equal points would divide by 0 here. An arrow from the origin to (0, 0, 300) gets a head 100
  // high with its base at z = 200; a third of that height is 33.3, so the radius is raised to 40.
  // Beyond a length of 360 the radius grows with the arrow.
  const Vector way = ToVector(to) - ToVector(from), z = way / Norm(way), x = FindAcross(z), y = Cross(z, x);
  headHeight = Norm(way) / 3;
  headRadius = std::max(headHeight / 3, smallestRadius);
  const Vector base = ToVector(to) - headHeight * z;
  headFrame = {x[0], x[1], x[2], 0, y[0], y[1], y[2], 0, z[0], z[1], z[2], 0, base[0], base[1], base[2], 1};
}

void MarkerScene::OnTreeNotification(legacy::NodeChange change) {
  // Last seen positions are kept by index, and after such a change an index may belong to another
  // marker.
  if (change >= legacy::CompositionChanged && change <= legacy::SettingsChanged) m_lastSeen.clear();
}

void MarkerScene::Update() {
  m_spots.clear();
  m_arrows.clear();
  if (!m_network.IsLive()) return;
  m_lastSeen.resize(m_network.GetNumberOfMarkers());

  std::size_t index = 0, referenceIndex = 0;
  for (const auto& controller : m_network.GetControllers()) {
    for (const legacy::ZOstraPortData& port : controller->GetPorts()) {
      const bool hasReferences = port.GetType() != legacy::NodeType::WandPort;
      for (const auto& marker : port.GetMarkers()) {
        AddMarker(*marker, m_lastSeen[index++]);
        if (hasReferences && marker->IsPositionValid()) AddDeviation(marker->GetPosition(), referenceIndex);
        // A marker that is not seen still uses up its reference, or all later ones would shift.
        // Markers of a wand port use none: after ports with 2 markers, 3 on a wand and 2 more, the
        // last two have references 2 and 3.
        referenceIndex += hasReferences;
      }
    }
  }
}

void MarkerScene::AddMarker(const legacy::ZOstraMarkerData& marker, std::optional<Point>& lastSeen) {
  if (marker.IsPositionValid()) lastSeen = marker.GetPosition();
  if (lastSeen) m_spots.push_back({*lastSeen, marker.IsPositionValid() ? seen : lost});
}

void MarkerScene::AddDeviation(const Point& position, std::size_t referenceIndex) {
  if (referenceIndex >= m_reference.positions.size()) return;
  const Point& reference = m_reference.positions[referenceIndex];
  const double distance = Norm(ToVector(position) - ToVector(reference));
  // This also turns away NaN and infinity. A distance equal to the threshold is shown.
  if (!std::isnormal(distance) || distance < m_reference.threshold_mm) return;  // a length of 0 has no direction
  m_spots.push_back({reference, wanted});
  m_arrows.emplace_back(position, reference);
}

}  // namespace oriel
