#pragma once

#include <string>
#include <vector>

#include "gui/content/Cells.h"
#include "legacy/tree/NetworkData.h"

// What the views of a measurement show: a row for each marker, in the order of the controllers and their ports.
namespace classic {

// Why there is nothing to show; empty when there is something.
std::string ExplainNoPositions(const legacy::ZOstraNetworkData& network);
std::string ExplainNoQuality(const legacy::ZOstraNetworkData& network);

std::vector<gui::Span> ListControllerSpans(const legacy::ZOstraNetworkData& network);
std::vector<gui::Span> ListPortSpans(const legacy::ZOstraNetworkData& network);
std::vector<gui::Span> ListPortSpans(const legacy::ZOstraControllerData& controller);

gui::Cells ListPositions(const legacy::ZOstraNetworkData& network);         // the name in its colour, x, y and z
gui::Cells ListDeviations(const legacy::ZOstraControllerData& controller);  // the name, and how far it scatters

// A column for each line sensor.
gui::Cells ListBars(const legacy::ZOstraCameraData& camera, bool isLive);
gui::Cells ListErrorTexts(const legacy::ZOstraCameraData& camera);

}  // namespace classic
