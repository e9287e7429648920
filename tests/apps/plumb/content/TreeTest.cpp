/*
 * Builds a network with each kind of controller, probe and camera and checks the tree that is made
 * from it. One test writes the tree as a nested outline, for the order and the labels, the other
 * writes the properties of single items as a page. The devices are added in another order than the
 * tree shows, so the order can't come from the adding.
 */
#include <gtest/gtest.h>

#include "apps/plumb/content/TreeItems.h"

using namespace plumb;

namespace {

// What is translated can be told from what is not.
const Translate shouting = [](std::string text) {
  // Capitals mark what went through the translation: "CONTROLLER" did, the name "c" after it did
  // not.
  for (char& c : text) c = static_cast<char>(std::toupper(c));
  return text;
};

std::string Outline(const TreeItem& item) {
  std::string children;
  // Calls itself for the children, so a parent reads "m(a,b)" and an item without children is its
  // bare label.
  for (const TreeItem& child : item.children) children += (children.empty() ? "" : ",") + Outline(child);
  return item.label + (children.empty() ? "" : '(' + children + ')');
}

std::string Page(const TreeItem& item) {
  std::string page;
  // Label and value are joined as they are, and an item without properties gives an empty page.
  for (const auto& [label, value] : item.properties) page += label + value + '|';
  return page;
}

TreeItem Everything() {
  const auto mirel = [](EntryKind kind, const char* identity) {
    return PlumbTreeViewMirelData(kind, {identity, "ip", 0, 500, "cal", "sw", "fw", {{"v", "s", "d", "c"}}});
  };
  PlumbTreeViewControllerData controller({"c", "sw", "ip", {"7", "1.2", "1.3", "tb"}}, shouting);
  controller.AddCamera(PlumbTreeViewCameraData({"k", "left", "sw", "ip", {"driver", "firmware"}}));
  // The probe is on port 1, so "t" takes the place of "PORT 1" in the outline.
  controller.SetProbe(PlumbTreeViewProbeData({"t", "TesselProbe", "1", "probe", "process"}));
  PlumbTreeViewMirelControllerData wheels({"m", "driver", "hardware"}, "server", shouting);
  // The controller is filled before it is handed to the network further down.
  wheels.AddCamera(mirel(EntryKind::RLMirelCamera, "r"));

  PlumbTreeViewNetworkData root("Tarn 3.0", "server", shouting);
  // Out of order on purpose: the tree must list them as 1, 2, 3.
  for (const char* identity : {"3", "1", "2"}) root.AddMirelCamera(mirel(EntryKind::RLMirelCamera, identity));
  root.AddMirelCamera(mirel(EntryKind::MirelCamera, "p"));
  root.AddOstraCamera(PlumbTreeViewCameraData({.name = "alone"}));
  root.AddOstraProbe(PlumbTreeViewProbeData({"w", "Wand", "4", "probe", "process"}));
  // A type that the tree doesn't know, for the page that says UNKNOWN.
  root.AddOstraProbe(PlumbTreeViewProbeData({"o", "Other"}));
  // Controllers are added last, and this one before the Ostra controller, yet the tree begins with
  // the Ostra one.
  root.AddMirelController(wheels);
  root.AddOstraController(controller);
  return ListTreeItems(root, shouting);
}

}  // namespace

TEST(Tree, ShowsControllersFirstAndSensorsInOrder) {
  EXPECT_EQ(Outline(Everything()),
            "TARN(CONTROLLER c(WAND PORT,t,PORT 2,PORT 3,PORT 4,left),MIREL CONTROLLER m(Sensor r),w,o,alone,Camera p,"
            "Sensor 1,Sensor 2,Sensor 3)");
}

TEST(Tree, EachKindOfDeviceHasItsPage) {
  const TreeItem root = Everything();
  // References into the tree, so root has to outlive them. The indices below follow the outline of
  // the test above: top[5] is "Camera p" and ports[1] the probe "t".
  const std::vector<TreeItem>&top = root.children, &ports = top[0].children;
  // The same end for the camera and the sensor. Their pages differ before it: the sensor alone has
  // a calibration image.
  const std::string lens =
      "MAX FREQUENCY: 500|  |LENS UNIT 1: |PCB VERSION: v|PCB SERIAL NUMBER: s|DSP IMAGE: d|CPLD IMAGE: c|  |";
  const std::pair<const TreeItem&, std::string> cases[] = {
      {root, "DEVICE TYPE: TARN|SOFTWAREVERSION: Tarn 3.0|IP ADDRESS: server|"},
      {top[0],
       "DEVICE TYPE: OSTRA CONTROLLER|SERIAL NUMBER: c|IP ADDRESS: ip|SW VERSION: sw|  |PCB DEVICE ID: 7|"
       "PCB SERIALNUMBER: tb|PCB FIRMWARE VERSION: core 1.2, ext. 1.3|  |NAME: CONTROLLER c|"},
      {ports[0], "NO WAND CONNECTED TO THIS PORT|"},
      {ports[1],
       "NAME: t|PARENT CONTROLLER: CONTROLLER c|SOFTWARE VERSION OF THE PROBE PROCESS: process|"
       "SOFTWARE VERSION OF THE PROBE: probe|SERIAL NUMBER: t|TYPE: TESSEL PROBE|"},
      {ports[3], "DEVICE TYPE: PORT|NAME: PORT 3|PARENT CONTROLLER: CONTROLLER c|"},
      {ports[5],
       "DEVICE TYPE: OSTRA CAMERA|SERIAL NUMBER: k|IP ADDRESS: ip|SW VERSION: sw|  |PCB DRIVER VERSION: driver|"
       "PCB FIRMWARE VERSION: firmware|  |NAME: left|PARENT CONTROLLER: CONTROLLER c|"},
      {top[1],
       "DEVICE TYPE: CORVEX MIREL CONTROLLER|SERIAL NUMBER: m|DRIVER VERSION: driver|DEVICE VERSION: hardware|"
       "IP ADDRESS: server|FPGA: N/A|"},
      {top[2],
       "NAME: w|PARENT CONTROLLER: NO PARENT CONTROLLER|SOFTWARE VERSION OF THE PROBE PROCESS: process|"
       "SOFTWARE VERSION OF THE PROBE: probe|SERIAL NUMBER: w|TYPE: WAND|TIP NUMBER: 4|"},
      {top[3], "DEVICE TYPE: UNKNOWN|"},
      {top[5],
       "DEVICE TYPE: CORVEX MIREL CAMERA|SERIAL NUMBER: p|IP ADDRESS: ip|SW VERSION: sw|FIRMWARE IMAGE: fw|" + lens},
      {top[6],
       "DEVICE TYPE: CORVEX MIREL RIMLOG/BAYSCAN|SERIAL NUMBER: 1|IP ADDRESS: ip|SW VERSION: sw|FIRMWARE IMAGE: fw|"
       "CALIBRATION IMAGE: cal|" +
           lens}};
  for (const auto& [item, page] : cases) EXPECT_EQ(Page(item), page);
  // The version is empty here, and then even the type and the address are left out.
  EXPECT_EQ(Page(ListTreeItems({"", "server", shouting}, shouting)), "") << "it has not described itself yet";
}
