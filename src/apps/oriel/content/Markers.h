#pragma once

#include <optional>
#include <string>

#include "apps/oriel/content/Outlines.h"
#include "gui/content/Cells.h"
#include "legacy/tree/NetworkData.h"

namespace oriel {

// Where the markers of the ports 1 to 4 ought to be, and from which distance on a deviation is shown.
struct DynamicReference {
  std::vector<Point> positions{};
  float threshold_mm = 0;
};

// Answers what has gone wrong, for the user; nothing when all is well. A threshold that is no number is 0.
std::string ReadDynamicReference(const std::string& file, const std::string& threshold, DynamicReference& reference);

struct Spot {
  Point place;
  gui::Colour colour;
  bool operator==(const Spot&) const = default;
};

// From a marker to its reference.
struct Arrow {
  Arrow(const Point& from, const Point& to);  // which differ

  Segment shaft;
  double headHeight, headRadius;
  std::array<double, 16> headFrame;  // column by column; its origin is the middle of the base, and z leads to the tip
};

// What moves in the scene. A marker that is not seen stays where it was last shown, in red.
class MarkerScene {
 public:
  static constexpr gui::Colour seen{0, 255, 0}, lost = gui::red, wanted = gui::white;

  MarkerScene(const legacy::ZOstraNetworkData& network, DynamicReference reference)
      : m_network(network), m_reference(std::move(reference)) {}

  void OnTreeNotification(legacy::NodeChange change);
  void Update();  // reads the tree anew; the scene is empty while no values come

  const std::vector<Spot>& GetSpots() const { return m_spots; }
  const std::vector<Arrow>& GetArrows() const { return m_arrows; }

 private:
  void AddMarker(const legacy::ZOstraMarkerData& marker, std::optional<Point>& lastSeen);
  void AddDeviation(const Point& position, std::size_t referenceIndex);

  const legacy::ZOstraNetworkData& m_network;
  const DynamicReference m_reference;
  std::vector<std::optional<Point>> m_lastSeen;
  std::vector<Spot> m_spots;
  std::vector<Arrow> m_arrows;
};

}  // namespace oriel
