/*
 * Builds the table of labelled values that describes a node. ListProperties picks a builder by the
 * node's type and casts the node to match; each builder starts a Rows with the device type and
 * appends its own lines in the order of display. Rows translates the labels and the device type,
 * so builders pass them untranslated, while other values go in as they come. The result holds
 * copies as text, so it must be built anew to show a later change.
 */
#include "apps/plumbclassic/content/Properties.h"

#include "apps/plumbclassic/content/States.h"
#include "legacy/tree/NetworkData.h"
#include "legacy/tree/Translate.h"

namespace classic {
namespace {

using namespace legacy;

// Adds helpers but no data to the vector, so a builder's Rows can be returned as the plain vector
// without losing anything.
struct Rows : std::vector<gui::LabelledValue> {
  explicit Rows(const char* deviceType) { Add("Device type: ", Translate(deviceType)); }

  void Add(const char* label, std::string value) { push_back({Translate(label), std::move(value)}); }
  void Add(const char* label, int number) { Add(label, std::to_string(number)); }
  void AddSpacer() { push_back({" ", " "}); }

  void AddProgram(const NodeInfo& info) {
    Add("IP address: ", info.ipAddress);
    Add("SW Build time: ", info.builtDate + ", " + info.builtTime);
    Add("SW Version: ", info.softwareVersion);
  }

  void AddIdentity(const NodeInfo& info) {
    Add("Serial number: ", info.serialNumber);
    AddProgram(info);
    AddSpacer();
  }

  void AddNameAndState(const ZOstraNodeData& node) {
    AddSpacer();
    Add("Name: ", node.GetName());
    Add("State: ", GetStateName(node));
  }
};

Rows OfNetwork(const ZOstraNetworkData& network) {
  Rows rows("Halden network driver");
  // The driver's info may be absent; its program lines are then left out, and the state and the
  // counts still follow.
  if (network.GetDriverInfo()) rows.AddProgram(*network.GetDriverInfo());
  rows.Add("State: ", GetStateName(network));
  rows.Add("Number of controllers: ", network.GetNumberOfControllers());
  rows.Add("Number of cameras: ", network.GetNumberOfCameras());
  rows.Add("Number of markers: ", network.GetNumberOfMarkers());
  return rows;
}

Rows OfController(const ZOstraControllerData& controller) {
  // Read without a test, unlike the driver's info above, so a controller listed here must have its
  // system info.
  const ZSystemInfoTimingBoard& board = controller.GetSystemInfo()->timingBoard;
  Rows rows("Halden Controller");
  rows.AddIdentity(*controller.GetSystemInfo());
  rows.Add("PCB device ID: ", board.deviceId);
  rows.Add("PCB serial number: ", board.serialNumber);
  rows.Add("PCB firmware version: ",
           "core " + board.GetCoreCodeVersion() + ", ext. " + board.GetExtensionCodeVersion());
  rows.AddNameAndState(controller);
  rows.Add("Number of cameras: ", controller.GetNumberOfCameras());
  rows.Add("Number of markers: ", controller.GetNumberOfMarkers());
  return rows;
}

Rows OfCamera(const ZOstraCameraData& camera) {
  const ZSystemInfoWarden& grabber = camera.GetSystemInfo()->frameGrabber;
  Rows rows("Halden Camera");
  rows.AddIdentity(*camera.GetSystemInfo());
  rows.Add("PCB serial number: ", grabber.serialNumber);
  rows.Add("PCB driver version: ", grabber.driverVersion);
  rows.Add("PCB driver build date: ", grabber.driverDetails);
  rows.Add("PCB firmware version: ", grabber.firmwareVersion);
  rows.AddNameAndState(camera);
  rows.Add("Parent controller: ", camera.GetParent()->GetName());
  rows.Add("Connector #: ", camera.GetIndex());
  return rows;
}

// Serves the three kinds of port, which differ only in the text for the device type. The cast
// holds only for ports, and there is no state line because GetStateName has nothing for them.
Rows OfPort(const ZOstraNodeData& port, const char* deviceType) {
  Rows rows(deviceType);
  rows.Add("Name: ", port.GetName());
  rows.Add("Parent controller: ", port.GetParent()->GetName());
  rows.Add("Number of markers: ", static_cast<const ZOstraPortData&>(port).GetNumberOfMarkers());
  return rows;
}

Rows OfMarker(const ZOstraNodeData& marker) {
  Rows rows("Marker");
  rows.Add("Name: ", marker.GetName());
  rows.Add("Parent port: ", marker.GetParent()->GetName());
  return rows;
}

}  // namespace

std::vector<gui::LabelledValue> ListProperties(const ZOstraNodeData* node) {
  // Both rows of the hint carry only a value; their labels stay empty.
  if (!node)
    return {{.value = Translate("No device selected.")},
            {.value = Translate("Please select a device in the tree view.")}};
  switch (node->GetType()) {
    case NodeType::Network: return OfNetwork(static_cast<const ZOstraNetworkData&>(*node));
    case NodeType::Controller: return OfController(static_cast<const ZOstraControllerData&>(*node));
    case NodeType::Camera: return OfCamera(static_cast<const ZOstraCameraData&>(*node));
    case NodeType::WandPort: return OfPort(*node, "Wand Port");
    case NodeType::StandardPort: return OfPort(*node, "Standard Port");
    case NodeType::SmartPort: return OfPort(*node, "Smart Port");
    case NodeType::Marker: return OfMarker(*node);
    // A type without a builder gets the single row that the constructor of Rows makes.
    default: return Rows("UNKNOWN");
  }
}

}  // namespace classic
