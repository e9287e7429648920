/*
 * Turns the network's measurements into table cells, and explains in words why a table has nothing
 * to show. ListPositions and ListDeviations walk ports and markers through AddMarkerRows, while
 * ListBars and ListErrorTexts walk a camera's marker records through ListSensors; each passes a
 * function that makes the row or the cell. The span functions go through controllers and ports in
 * the same order, so their counts line up with the marker rows.
 */
#include "apps/plumbclassic/content/Tables.h"

#include "gui/content/Liveness.h"
#include "legacy/tree/Translate.h"

namespace classic {
namespace {

using namespace legacy;

constexpr int decimals = 3;

void AddMarkerRows(const ZOstraControllerData& controller, gui::Cells& cells, auto rowOf) {
  for (const ZOstraPortData& port : controller.GetPorts()) {
    for (const auto& marker : port.GetMarkers()) cells.push_back(rowOf(*marker));
  }
}

std::vector<gui::Cell> PositionRow(const ZOstraMarkerData& marker, bool isLive) {
  const gui::Colour colour = gui::ColourIfLive(isLive, marker.IsPositionValid() ? gui::green : gui::red);
  std::vector<gui::Cell> row{{marker.GetName(), colour, true}};
  for (const double coordinate : marker.GetPosition()) row.push_back({gui::FixedWithSignPlace(coordinate, decimals)});
  return row;
}

std::vector<gui::Cell> DeviationRow(const ZOstraMarkerData& marker) {
  return {{marker.GetName()}, {gui::Fixed(marker.GetMeanDeviation(), decimals)}};
}

gui::Cells ListSensors(const ZOstraCameraData& camera, auto cellOf) {
  gui::Cells cells;
  for (const ZOstraCameraData::MarkerRecord& record : camera.GetMarkerRecords()) {
    // emplace_back adds the record's row and returns it, so the cells go straight into it, one for
    // each sensor.
    std::ranges::transform(record, std::back_inserter(cells.emplace_back()), cellOf);
  }
  return cells;
}

// Its minimum is always below its maximum.
gui::Cell BarCell(const ZOstraSensorQuality& sensor, bool isLive) {
  constexpr double fullScale = 4095;
  // Both ends are cut to full scale and then divided by it, so the bar lies between 0 and 1. A
  // maximum of 5000 with a minimum of 4095 gives 4095 and 4094: the minimum gives way by one.
  const double maximum = std::min<double>(sensor.GetMaxIntensity(), fullScale);
  const double minimum = std::clamp<double>(maximum - 1, 0, sensor.GetMinIntensity());
  const bool hasCentroid = sensor.GetCentroid() != invalidMeasurement;
  const gui::Colour frame = gui::ColourIfLive(isLive, hasCentroid ? gui::green : gui::red);
  return {.bar = gui::Bar{frame, minimum / fullScale, maximum / fullScale}};
}

}  // namespace

std::string ExplainNoPositions(const ZOstraNetworkData& network) {
  // Has to come first: where there are markers there is a controller, which At(0) needs.
  if (network.GetNumberOfMarkers() == 0) return Translate("The Halden network contains no markers.");
  return network.GetControllers().At(0)->IsMeasuring() ? "" : Translate("Not in measure state.");
}

std::string ExplainNoQuality(const ZOstraNetworkData& network) {
  // Without markers this is false before At(0) is reached, and ExplainNoPositions then gives the
  // reason.
  const bool lacksCentroids = network.GetNumberOfMarkers() > 0 &&
                              !network.GetControllers().At(0)->GetCycleSettings().Observes(Observed::Centroids);
  return lacksCentroids ? Translate("Re-initialise with Plumb to get quality data.") : ExplainNoPositions(network);
}

std::vector<gui::Span> ListControllerSpans(const ZOstraNetworkData& network) {
  std::vector<gui::Span> spans;
  for (const auto& controller : network.GetControllers())
    spans.push_back({controller->GetName(), controller->GetNumberOfMarkers()});
  return spans;
}

std::vector<gui::Span> ListPortSpans(const ZOstraNetworkData& network) {
  std::vector<gui::Span> spans;
  for (const auto& controller : network.GetControllers())
    std::ranges::move(ListPortSpans(*controller), std::back_inserter(spans));
  return spans;
}

std::vector<gui::Span> ListPortSpans(const ZOstraControllerData& controller) {
  std::vector<gui::Span> spans;
  // A port without markers still gets a span, of length 0, though it adds no row to the tables.
  for (const ZOstraPortData& port : controller.GetPorts()) spans.push_back({port.GetName(), port.GetNumberOfMarkers()});
  return spans;
}

gui::Cells ListPositions(const ZOstraNetworkData& network) {
  gui::Cells cells;
  for (const auto& controller : network.GetControllers()) {
    const bool sendsPoses = controller->GetCycleSettings().Observes(Observed::Pose);  // in place of the positions
    // A controller that sends poses has no fresh positions, so its rows do not count as live even
    // while the network does.
    const bool isLive = network.IsLive() && !sendsPoses;
    AddMarkerRows(*controller, cells, [=](const ZOstraMarkerData& marker) { return PositionRow(marker, isLive); });
  }
  return cells;
}

gui::Cells ListDeviations(const ZOstraControllerData& controller) {
  gui::Cells cells;
  AddMarkerRows(controller, cells, DeviationRow);
  return cells;
}

gui::Cells ListBars(const ZOstraCameraData& camera, bool isLive) {
  return ListSensors(camera, [=](const ZOstraSensorQuality& sensor) { return BarCell(sensor, isLive); });
}

gui::Cells ListErrorTexts(const ZOstraCameraData& camera) {
  return ListSensors(camera, [](const ZOstraSensorQuality& sensor) { return gui::Cell{sensor.GetErrorText()}; });
}

}  // namespace classic
