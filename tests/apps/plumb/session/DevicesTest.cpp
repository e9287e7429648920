/*
 * Feeds a ZPlumbNetworkListener with the documents and events of a server and checks two results:
 * the lines it logs and the device tree it publishes. The Devices fixture turns both into text, so
 * that a test can state a whole tree as one short string. Notifications for a driver replace what
 * that driver had, and a description fills in what no notification has told. The tree is kept from
 * call to call within a test, so each step builds on the one before. The last test works on
 * ZDeviceTree directly, without a listener.
 */
#include <gtest/gtest.h>

#include "Watcher.h"
#include "core/HardwareEvent.h"
#include "foundation/ErrorHandler.h"
#include "peers/tarn/DeviceTexts.h"

using namespace peers::texts;
using namespace plumb;
using Lines = std::vector<std::string>;

namespace {

// A probe with this address is connected to the server's own computer and so belongs to no single
// controller.
const std::string local = "127.0.0.1";

// A space leads each label, so an empty list gives an empty text and the pieces can be joined as
// they are.
std::string Labels(const auto& entries) {
  std::string labels;
  for (const auto& entry : entries) labels += " " + entry.GetLabel();
  return labels;
}

// Cuts out the last element of that name with its content. From "<A>1</A><A>2</A>" it takes 8
// characters at place 8 and leaves "<A>1</A>". The element has to occur in the text, otherwise
// erase throws std::out_of_range.
std::string Without(std::string text, const std::string& element) {
  const std::string end = "</" + element + ">";
  const auto first = text.rfind("<" + element + ">");
  return text.erase(first, text.find(end, first) + end.size() - first);
}

// Watcher, as a base, is complete before the members, so the listener can take its tree and
// frontend. The frontend has to stay declared above the listener that is built with it.
class Devices : public testing::Test, public Watcher {
 protected:
  // The body runs after the members are built, so the listener already exists although it is
  // declared further down.
  Devices() { listener.OnConnected("10.0.0.9"); }

  // Each answers the lines that it brings.
  Lines Notify(const ZCoreEvent& event) {
    // Forgetting first limits the answer to the lines of this one event.
    Forget();
    listener.OnEventNotification(event);
    Lines lines = GetLines();
    for (std::string& line : lines) {
      EXPECT_EQ(line[0], ' ') << "behind the time of an event, though not behind that of a description";
      line.erase(0, 1);
    }
    return lines;
  }
  Lines Configure(const std::string& driver, const std::string& devices) {
    return Notify(ZCoreDeviceHardwareConfigurationChangeEvent(driver, Element("Configuration", devices)));
  }
  Lines Describe(const std::string& document) {
    Forget();
    listener.OnResultDocument(0, document);
    return GetLines();
  }

  // Answers a copy of its own, so later events do not change it. Callers keep it in a variable for
  // as long as they hold references into it. After OnDisconnected GetCopy gives null, so this
  // needs a tree that can be published.
  PlumbTreeViewNetworkData GetTree() {
    listener.PublishTree();
    return *tree.GetCopy();
  }
  // Controllers with their cameras and probes, then what is behind none.
  std::string Picture() {
    // The tree as one line: " A( c 0:W )" is controller A with camera c and probe W at port 0, and
    // names behind the last bracket belong to no controller.
    const PlumbTreeViewNetworkData root = GetTree();
    std::string picture;
    for (const auto& controller : root.GetOstraControllers()) {
      picture += " " + controller.GetDescription().identity + "(" + Labels(controller.GetCameras());
      for (std::size_t i = 0; i < controller.GetPortCount(); ++i) {
        // A port can hold something other than a probe. The cast gives null for it, and the port
        // is left out, but the number still counts it.
        const auto* probe = dynamic_cast<const PlumbTreeViewProbeData*>(&controller.GetPort(i));
        if (probe) picture += " " + std::to_string(i) + ":" + probe->GetLabel();
      }
      picture += " )";
    }
    for (const auto& controller : root.GetMirelControllers())
      picture += " " + controller.GetLabel() + "(" + Labels(controller.GetCameras()) + " )";
    return picture + Labels(root.GetOstraCameras()) + Labels(root.GetOstraProbes()) + Labels(root.GetRLMirelCameras());
  }

  // What is sent for one driver, then the lines and the picture that have to follow from it.
  struct Step {
    std::string driver, devices;
    Lines lines;
    std::string picture;
  };
  // Sends each step twice: the first time has to give the lines, the second none, with the same
  // picture after both. The tree is not reset in between, so a step starts from the picture of the
  // one before, also across two calls of Expect.
  void Expect(const std::vector<Step>& steps) {
    for (const Step& step : steps) {
      // The steps lie side by side in the vector and the loop takes them by reference, so the
      // difference of the addresses is the index.
      SCOPED_TRACE("step " + std::to_string(&step - steps.data()));
      EXPECT_EQ(Configure(step.driver, step.devices), step.lines);
      EXPECT_EQ(Picture(), step.picture);
      EXPECT_EQ(Configure(step.driver, step.devices), Lines()) << "the same again is no news";
      EXPECT_EQ(Picture(), step.picture);
    }
  }

  const Frontend frontend = GetFrontend();
  ZPlumbNetworkListener listener{tree, frontend, [](bool) {}};
  // The wand W has the address of controller A and therefore ends up under it. The section of
  // another driver is there to be passed over without a line or an error.
  const std::string whole =
      Description(FeedbackDevice(probeDriver, Probe("W", "Wand", "10.0.0.1", 4)) + MirelController("M"),
                  InputDevice(ostraDriver, Controller("A", "10.0.0.1", Camera("c"))) +
                      InputDevice(mirelDriver, MirelCamera("s", 2)) + InputDevice("Another driver", ""));
};

}  // namespace

TEST_F(Devices, AreShownWithAllThatTheDescriptionSays) {
  EXPECT_EQ(tree.GetCopy()->GetApplicationText(), "Undefined");
  // W is told twice, for its controller and for the network, though the picture has it only under
  // A.
  EXPECT_EQ(Describe(whole),
            (Lines{"Ostra Controller A connected to the network", "Mirel Controller M connected to the network",
                   "Ostra Camera c connected to Ostra Controller A", "Ostra Probe W connected to Ostra Controller A",
                   "Ostra Probe W connected to the network", "Mirel Sensor s connected to Mirel Controller M"}));
  ASSERT_EQ(Picture(), " A( c 0:W ) Mirel Controller M( Sensor s )");

  const PlumbTreeViewNetworkData root = GetTree();
  const auto& controller = root.GetOstraControllers()[0];
  const auto& [board, core, extension, serial] = controller.GetDescription().timingBoard;
  // The address is the one given to OnConnected in the fixture, not one from the document.
  EXPECT_EQ(
      (Lines{root.GetApplicationText(), root.GetIpAddress(), controller.GetLabel(), board, core, extension, serial}),
      (Lines{"Tarn 3.0", "10.0.0.9", "Controller A", "7", "1.2", "1.3", "TB-1"}));
  const ZWardenInfo& grabber = controller.GetCameras()[0].GetDescription().frameGrabber;
  const auto& probe = dynamic_cast<const PlumbTreeViewProbeData&>(controller.GetPort(0)).GetDescription();
  EXPECT_EQ((Lines{grabber.firmwareVersion, grabber.driverSoftwareVersion, probe.tip, probe.probeSoftwareVersion,
                   probe.probeProcessSoftwareVersion}),
            (Lines{"4.1", "4.2", "4", "5.1", "5.2"}));
  // The five ports of A in order. The first one is the port of the wand.
  for (std::size_t i = 0; const int kind : {4, 8, 8, 7, 7})
    EXPECT_EQ(static_cast<int>(controller.GetPort(i++).GetKind()), kind);

  const auto& mirel = root.GetMirelControllers()[0];
  const MirelCameraDescription& sensor = mirel.GetCameras()[0].GetDescription();
  EXPECT_EQ((Lines{mirel.GetIpAddress(), mirel.GetDescription().fpgaVersion, sensor.lensUnits.at(1).pcbSerial}),
            (Lines{"10.0.0.9", "N/A", "L2"}));
  EXPECT_EQ(sensor.maxFrequency, 500);
  EXPECT_EQ(sensor.enabledZonesBitfield, 2);

  listener.OnDisconnected();
  EXPECT_EQ(tree.GetCopy(), nullptr);
  // Six lines again show that the disconnection made the listener forget the devices. Had it kept
  // them, the same document would bring no news.
  EXPECT_EQ(Describe(whole).size(), 6U) << "the next server is described afresh";
}

// In the second step d moves behind B and gets one line for its new place, none for leaving the
// old. In the third, A arrives with the address that B had, and still B goes and A comes, because
// the identity tells controllers apart.
TEST_F(Devices, ControllersAndCamerasComeAndGo) {
  Expect({{ostraDriver,
           Controller("B", "10.0.0.2", Camera("c")) + Camera("d") + Camera("e"),
           {"Ostra Controller B connected to the network", "Ostra Camera c connected to Ostra Controller B",
            "Ostra Camera d connected to the network", "Ostra Camera e connected to the network"},
           " B( c ) d e"},
          {ostraDriver,
           Controller("B", "10.0.0.2", Camera("d")),
           {"Ostra Camera d connected to Ostra Controller B", "Ostra Camera c disconnected from Ostra Controller B",
            "Ostra Camera e disconnected from the Z-Network"},
           " B( d )"},
          {ostraDriver,
           Controller("A", "10.0.0.2"),
           {"Ostra Controller A connected to the network", "Ostra Controller B disconnected from the network",
            "Ostra Camera d disconnected from Ostra Controller B"},
           " A( )"}});
}

// A probe whose address fits no controller stands at the end of the picture and moves when a
// controller with its address comes, or when its own address changes. A wand takes port 0 and a
// TesselProbe port 1. Two probes W with different addresses are two devices. When A goes, T goes
// with it, although no list of probes has said so.
TEST_F(Devices, AProbeStandsUnderTheControllerThatHasItsAddress) {
  const std::string tessel = Probe("T", "TesselProbe", "10.0.0.1");
  Expect({{probeDriver, Probe("W", "Wand", "10.0.0.1"), {"Ostra Probe W connected to the network"}, " W"},
          {ostraDriver,
           Controller("A", "10.0.0.1"),
           {"Ostra Controller A connected to the network", "Ostra Probe W connected to Ostra Controller A"},
           " A( 0:W )"},
          {probeDriver,
           Probe("W", "Wand", "10.0.0.1", 2) + tessel,
           {"Ostra Probe T connected to Ostra Controller A", "Ostra Probe W has a new tip number"},
           " A( 0:W 1:T )"},
          {probeDriver,
           Probe("W", "Wand", "10.0.0.7", 2) + tessel,
           {"Ostra Probe W connected to the network", "Ostra Probe W disconnected from Ostra Controller A"},
           " A( 1:T ) W"},
          {probeDriver,
           Probe("W", "Wand", "10.0.0.7", 2) + Probe("W", "Wand", "10.0.0.8") + tessel,
           {"Ostra Probe W connected to the network"},
           " A( 1:T ) W W"},
          {ostraDriver,
           "",
           {"Ostra Controller A disconnected from the network", "Ostra Probe T disconnected from Ostra Controller A"},
           " W W"},
          {probeDriver, "", Lines(2, "Ostra Probe W disconnected from the network"), ""}});
}

TEST_F(Devices, AProbeOnTheServersComputerStandsUnderEveryControllerWithoutAWand) {
  const std::string a = Controller("A", "10.0.0.1"), b = Controller("B", "10.0.0.2");
  const std::string tessel = Probe("T", "TesselProbe", local), wand = Probe("W", "Wand", local);
  // Port 0 decides in the later steps. W replaces T under both controllers, then X, which has the
  // address of B, takes the place of W there without a line about W. Once A is gone, B still has
  // X, so W is left with no controller and stands at the end.
  Expect({{probeDriver, tessel, {"Ostra Probe T connected to the network"}, " T"},
          {ostraDriver,
           a + b,
           {"Ostra Controller A connected to the network", "Ostra Controller B connected to the network",
            "Ostra Probe T connected to Ostra Controller A", "Ostra Probe T connected to Ostra Controller B"},
           " A( 1:T ) B( 1:T )"},
          {probeDriver, tessel, {}, " A( 1:T ) B( 1:T )"},
          {probeDriver,
           wand,
           {"Ostra Probe W connected to Ostra Controller A", "Ostra Probe W connected to Ostra Controller B",
            "Ostra Probe T disconnected from Ostra Controller B", "Ostra Probe T disconnected from Ostra Controller A"},
           " A( 0:W ) B( 0:W )"},
          {probeDriver,
           wand + Probe("X", "Wand", "10.0.0.2"),
           {"Ostra Probe X connected to Ostra Controller B"},
           " A( 0:W ) B( 0:X )"},
          {ostraDriver,
           b,
           {"Ostra Controller A disconnected from the network", "Ostra Probe W disconnected from Ostra Controller A"},
           " B( 0:X ) W"}});
}

TEST_F(Devices, MirelCamerasWaitForTheirControllerAndAreSorted) {
  // The second argument is the camera's number behind the controller, and -1 means that it is
  // behind none.
  const std::string behind = MirelCamera("p", 2) + MirelCamera("q", 10) + MirelCamera("r", 1);
  // The three cameras behind a controller are neither logged nor shown yet, since their controller
  // is unknown. The others come out as C, B, A, though they were sent as B, A, C.
  Expect({{mirelDriver,
           behind + MirelCamera("B", -1) + MirelCamera("A", -1) + MirelCamera("C", -1),
           {"Mirel Sensor B connected to the network", "Mirel Sensor A connected to the network",
            "Mirel Sensor C connected to the network"},
           " Sensor C Sensor B Sensor A"}});
  // A description can be older than a notification that has come before it.
  Describe(Description(MirelController("M"), InputDevice(mirelDriver, MirelCamera("p", 2))));
  // The description names p alone, but q and r stay because the notification before it had them.
  // Sent as p, q, r, they are shown as r, q, p.
  EXPECT_EQ(Picture(), " Mirel Controller M( Sensor r Sensor q Sensor p ) Sensor C Sensor B Sensor A");
  // p keeps its place under M and gets no line, although it now comes with -1. The entry of class
  // OstraMirel is passed over without an error.
  Expect({{mirelDriver,
           MirelCamera("p", -1) + MirelCamera("q", 10) + "<Camera><Class>OstraMirel</Class></Camera>",
           {"Mirel Sensor r disconnected from Mirel Controller M", "Mirel Sensor A disconnected from the network",
            "Mirel Sensor B disconnected from the network", "Mirel Sensor C disconnected from the network"},
           " Mirel Controller M( Sensor q Sensor p )"}});
}

// A server without such a controller describes one all the same.
TEST_F(Devices, AMirelControllerWithoutANumberIsShownWhileItHasCameras) {
  // A controller with an empty identity is neither logged nor shown as long as it has no camera.
  EXPECT_EQ(Describe(Description(MirelController(""), "")), Lines());
  EXPECT_EQ(Picture(), "");
  // It appears with its first camera and vanishes with the last, and the only lines are those of
  // the camera.
  Expect({{mirelDriver,
           MirelCamera("p", 2),
           {"Mirel Sensor p connected to Mirel Controller "},
           " Mirel Controller ( Sensor p )"},
          {mirelDriver, "", {"Mirel Sensor p disconnected from Mirel Controller "}, ""}});
}

TEST_F(Devices, ADescriptionAddsWhatNoNotificationHasTold) {
  // After this notification the description can no longer bring in controller A.
  Configure(ostraDriver, Controller("B", "10.0.0.2"));
  // An empty list is an answer too: it keeps the wand of the description out of the tree.
  Configure(probeDriver, "");
  Configure(mirelDriver, MirelCamera("t", 1));
  // A list that cannot be read leaves this driver open to the description again. So s comes from
  // there and t, from the notification before, is gone.
  Notify(ZCoreDeviceHardwareConfigurationChangeEvent(mirelDriver, "<Configuration><Camera>"));  // a long list, cut
  Describe(whole);
  // B comes from its notification, M and s come from the description, and A, c, W and t are
  // missing.
  EXPECT_EQ(Picture(), " B( ) Mirel Controller M( Sensor s )");
}

TEST_F(Devices, CamerasTakeTheirNamesFromTheStatus) {
  Configure(ostraDriver, Controller("A", "10.0.0.1", Camera("c")) + Camera("d"));
  // The status finds a camera by its serial number or by its identity. The camera x is not in the
  // tree, so its name has to be dropped without adding a device.
  const std::string status =
      "<Status><Controller><Identity>A</Identity><Camera><SerialNumber>x</SerialNumber><Name>Nobody</Name></Camera>"
      "<Camera><SerialNumber>c</SerialNumber><Name>Left</Name></Camera></Controller>"
      "<Camera><Identity>d</Identity><Name>Right</Name></Camera></Status>";
  EXPECT_EQ(Notify(ZCoreDeviceHardwareStatusChangeEvent(ostraDriver, status)), Lines());
  EXPECT_EQ(Picture(), " A( Left ) Right");
}

TEST_F(Devices, ATextThatLacksAnElementLeavesTheTreeAndNamesTheElement) {
  Describe(whole);
  const std::string before = Picture();
  // The lines arrive as a finished result, so the event has been handled before the picture is
  // taken. The tree must be as it was, and the error handler, which all cases share, must hold the
  // codes and the name of the element from this case.
  const auto expect = [&](const Lines& lines, const std::string& element, const std::string& codes) {
    EXPECT_EQ(lines, Lines()) << element;
    EXPECT_EQ(Picture(), before) << element;
    EXPECT_EQ(GetErrorHandler().GetErrorCodeList(0), codes) << element;
    EXPECT_NE(GetErrorHandler().GetRootErrorText().find("$missingElement=\"" + element + "\""), std::string::npos)
        << GetErrorHandler().GetRootErrorText();
  };
  // Without cuts the last occurrence, so the fault lies behind B, which is complete by itself. B
  // must not appear either: a text is taken as a whole or not at all.
  const std::string ostra = Controller("B", "10.0.0.2") + Controller("C", "10.0.0.3", Camera("d"));
  const struct {
    std::string driver, devices, element, codes;
  } cases[] = {{ostraDriver, ostra, "TimingBoard", "59006:59008:59200"},
               {ostraDriver, ostra, "CoreVersion", "59006:59008:59200"},
               {ostraDriver, ostra, "FirmwareVersion", "59006:59008:59100"},
               {ostraDriver, Camera("d"), "IpAddress", "59006:59008:59100"},
               {probeDriver, Probe("V", "Wand", local), "Tip", "59006:59009:59300"},
               {mirelDriver, MirelCamera("t", 1), "Class", "59006:59007"},
               {mirelDriver, MirelCamera("t", 1), "CPLDImage", "59006:59010:59400"}};
  for (const auto& [driver, devices, element, codes] : cases)
    expect(Configure(driver, Without(devices, element)), element, codes);
  for (const char* element : {"Application", "Feedback", "Input", "Identity"})
    expect(Describe(Without(whole, element)), element, "59001");
  // In half a document the outermost element has no end, so that is the one named.
  expect(Describe(whole.substr(0, whole.size() / 2)), "Description", "59001");
  expect(Notify(ZCoreDeviceHardwareConfigurationChangeEvent(ostraDriver, "<Configuration>")), "Configuration", "59003");
  expect(Notify(ZCoreDeviceHardwareStatusChangeEvent(ostraDriver, "")), "Status", "59012");
  // This camera has neither a serial number nor an identity, and the error names the first.
  expect(Notify(ZCoreDeviceHardwareStatusChangeEvent(ostraDriver, "<Status><Camera/></Status>")), "SerialNumber",
         "59011:59013");

  // All the elements are there, but the application is another one. The document is refused with a
  // code of its own and the earlier description stays.
  Describe("<Description><Application>Other</Application><Feedback/><Input/></Description>");
  EXPECT_EQ(GetErrorHandler().GetErrorCodeList(0), "59002");
  EXPECT_EQ(GetTree().GetApplicationText(), "Tarn 3.0");
}

TEST_F(Devices, EachKindOfEventHasItsLine) {
  GetErrorHandler().LoadMessageMap("no such file");  // so that the first report does not load the server's
  GetErrorHandler().BuildMessageMap();
  // The fault events below carry no text themselves. Their lines show this root error, hence the
  // 77 in each.
  GetErrorHandler().SetRootError(77, "Broken.");
  const auto expect = [&](const ZCoreEvent& event, const std::string& line) { EXPECT_EQ(Notify(event), Lines{line}); };
  expect(ZCoreFaultEvent(), "\nBroken.\nError Codes: 77");
  expect(ZCoreIgnoredFaultEvent(), "Ignored fault event:\nBroken.\nError Codes: 77");
  expect(ZCoreDeviceFaultEvent("D"), "Device fault event:\nBroken.\nError Codes: 77");
  expect(ZCoreFatalFaultEvent(), "Fatal fault event:\nBroken.\nError Codes: 77");
  expect(ZCoreDeviceErrorStateEvent("D"), "Error state event D");
  expect(ZCoreIgnoredDeviceErrorStateEvent("D"), "Error state event (ignored) - D");
  expect(ZCoreCascadingDeviceErrorStateEvent("D", InterfaceKind::Input), "Error state event - D");
  expect(ZCoreCascadingInterfaceErrorStateEvent(InterfaceKind::Input), "Error state event - Input interface");
  expect(ZCoreActionOverloadEvent(), "Performance warning: Action overload");
  // An alarm brings its own code, so 130806 stands here and not the 77 of the root error.
  expect(ZCoreDeviceHardwareAlarmEventProbeVInLow("D", "W-7"),
         "Hardware alarm from D\n\tHardware alarm: Probe W-7 has a low V-in "
         "(ZCOREDEVICEHARDWAREALARMEVENT_PROBEVINLOW)\nError Codes: 130806");
  expect(ZCoreDeviceHardwareAlarmEventTemperature("D", 130818, 4, "OSC-12345"),
         "Hardware alarm from D\n\tCamera hardware alarm: temperature of sensor 4 of OSC-12345 too high. "
         "(ZCOREDEVICEHARDWAREALARMEVENT_CAMERA_TEMPHIGH)\nError Codes: 130818");
  expect(ZCoreDeviceHardwareAlarmEventTemperature("D", 130818, 4),  // from an older server
         "Hardware alarm from D\n\tCamera hardware alarm: temperature of sensor 4 too high. "
         "(ZCOREDEVICEHARDWAREALARMEVENT_CAMERA_TEMPHIGH)\nError Codes: 130818");
  // An event of the base class has no line and must not be reported as an unknown one.
  EXPECT_EQ(Notify(ZCoreEvent()), Lines());

  listener.OnStateChange(TarnState::Armed);
  listener.OnStateChange(TarnState{7});
  // The listener starts from Unknown. For the bare number 7 the line names Armed on both sides.
  // The event before left no lines, so these two are the whole list.
  EXPECT_EQ(GetLines(), (Lines{"Tarn has gone from Unknown to Armed", "Tarn has gone from Armed to Armed"}));
}

// The iterator keeps its place in the tree without owning the node there, so it has to notice when
// that node is gone.
TEST(DeviceTree, AnIteratorOutlivesItsNode) {
  ZDeviceTree tree;
  auto& controller = tree.AddNode<ZDeviceTreeOstraControllerNode>(tree.GetRoot(), {.identity = "A"});
  tree.AddNode<ZDeviceTreeOstraCameraNode>(controller, {.identity = "c"});
  ZDeviceTreeIterator at(tree);
  // At the root both moves fail. A failed move leaves the iterator where it was, otherwise the
  // steps down in the next line would not arrive at the camera.
  EXPECT_FALSE(at.GoToParent() || at.GoToNextSibling());
  ASSERT_TRUE(at.GoToFirstChild() && at.GoToFirstChild());
  EXPECT_FALSE(at.GoToFirstChild() || at.GoToNextSibling());
  EXPECT_EQ(at.Access<ZDeviceTreeOstraCameraNode>()->identity, "c");
  // Asking for another type than the node has gives null.
  EXPECT_EQ(at.Access<ZDeviceTreeOstraProbeNode>(), nullptr);

  // Removing the controller takes the camera below it along, and that is where the iterator
  // stands.
  tree.RemoveNode(controller);
  auto& next = tree.AddNode<ZDeviceTreeOstraCameraNode>(tree.GetRoot(), {});
  // Root, controller and camera came before, so the fourth node gets 3 and no freed number is used
  // again. With reuse, the old iterator could suddenly point at the new camera.
  EXPECT_EQ(tree.GetIndex().IndexOf(&next), 3);
  EXPECT_EQ(at.Access<ZDeviceTreeOstraCameraNode>(), nullptr);
  EXPECT_FALSE(at.GoToParent() || at.GoToNextSibling() || at.GoToFirstChild());
}
