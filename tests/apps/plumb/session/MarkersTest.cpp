/*
 * Feeds a ZPlumbMeasurementListener with a run's document and then with rows of values, and checks
 * the marker records that come out. Join builds cameras, ports and markers from the document. Fits
 * hands over one row, whose group number says which kind of device and which kind of values it
 * holds, and Row builds such rows from letters. The place of a value in its row decides the marker
 * and sensor it belongs to, so most expected numbers here are places. The last two tests use a
 * marker without a listener.
 */
#include <gtest/gtest.h>

#include "Watcher.h"
#include "peers/tarn/DeviceTexts.h"

using namespace peers::texts;
using namespace plumb;
using enum MeasurementCode;

namespace {

// Each value is told from the others by its place in the row.
struct Row : std::vector<std::unique_ptr<ZValue>> {
  // A letter for each value: scalar, point, frame, centroid.
  explicit Row(const std::string& kinds, int status = 0) {
    // The letters have to be these four. Another one adds nothing, and the status would go to the
    // value before it, or to none in an empty row.
    for (const char kind : kinds) {
      // Taken before Add makes the row longer, so the first value has place 0.
      const auto place = static_cast<std::uint16_t>(size());
      // At place 11 a scalar is 11.75. The fraction tells a quality, which keeps it, from an
      // intensity, which is a whole number.
      if (kind == 's') Add<ZValue1D>().SetValue(place + 0.75);
      if (kind == 'p') Add<ZValue3D>().SetVector({place + 0.0, 20, 30, 1});
      // Element 12 of the matrix is the x of the frame's origin, so a frame can be told by its
      // place as well.
      if (kind == 'f') Add<ZValue6D>().data()[12] = place;
      if (kind == 'c') {
        auto& centroid = Add<ZValueCentroid>();
        centroid.SetValue(place + 0.5);
        centroid.SetMinIntensity(place);
        centroid.SetMaxIntensity(place + 100);
      }
      back()->SetStatus(status);
    }
  }
  template <class Value>
  Value& Add() {
    // The reference stays good while the row grows, because the vector moves the pointers and not
    // the values.
    return static_cast<Value&>(*emplace_back(std::make_unique<Value>()));
  }
};

std::string Times(std::size_t count, char kind) { return std::string(count, kind); }

class Markers : public testing::Test, public Watcher {
 protected:
  // The answer is what the listener reports through its callback. If it reported nothing, the
  // result of the Join before would still stand.
  bool Join(const std::string& inputDevices) {
    listener.OnResultDocument(0, Initialisation(inputDevices));
    return joined;
  }
  // The listener speaks up only about a row that does not fit, so the flag is set first. A row of
  // a group that it passes over therefore counts as fitting.
  bool Fits(int group, const Row& row) {
    fitted = true;
    listener.OnCycle(group, row);
    return fitted;
  }
  // Answers a copy from the records of this moment, so it has to be fetched again after a further
  // row. A camera that does not exist throws, but port and marker are not checked.
  ZMarkerStatistics Marker(std::size_t camera, std::size_t port, std::size_t marker) {
    return records.GetCopy().at(camera).GetPorts()[port].GetMarkers()[marker];
  }

  bool joined = false, fitted = true;
  const Frontend frontend = GetFrontend();
  ZPlumbMeasurementListener listener{records, frontend, [this](bool success) { joined = success; },
                                     [this] { fitted = false; }};
  // O1 has 2 + 1 markers and O2 has 1, so Ostra has 4. M1 and M2 have three each, so Mirel has 6.
  const std::string ostra = OstraInput(CameraSettings("O1", {0, 0, 2, 0, 1}) + CameraSettings("O2", {1, 0, 0, 0, 0}));
  const std::string mirel = MirelInput(MirelCameraSettings("M1", "[2, 1]") + MirelCameraSettings("M2", "[0; 3]"));
};

}  // namespace

TEST_F(Markers, AreThoseOfTheRunsDocument) {
  // The cameras follow the order of the document, here Mirel first, and the empty device between
  // them is passed over.
  ASSERT_TRUE(Join(mirel + "<InputDevice/>" + ostra));
  EXPECT_EQ(Count(RecordsBuilt), 1);
  std::string text;
  for (const ZCameraMeasurementData& camera : records.GetCopy()) {
    const int last = camera.GetSensorCount() - 1;
    text += camera.GetName();
    for (const int number : {camera.GetCyclePeriod(), camera.GetExposurePeriod(), camera.GetExposureActiveInterval(),
                             camera.GetMaxIntensitySelectedWindow(last), camera.GetMinPeakHeightSelectedWindow(last)})
      text += " " + std::to_string(number);
    for (const ZPortMeasurementData& port : camera.GetPorts()) {
      text += ", " + port.GetName() + (port.GetMirelMarkerCount() ? " with pose" : "");
      for (const ZMarkerStatistics& marker : port.GetMarkers()) text += ": " + marker.GetName();
    }
    text += "\n";
  }
  // The numbers run on through the ports of a camera and start again with the next: in O1, port 2
  // has markers 1 and 2, and port 4 has marker 3. Ports without markers are listed all the same.
  EXPECT_EQ(text,
            "M1 2000 150 50 3900 90, Port 1 with pose: marker 1: marker 2, Port 2 with pose: marker 3\n"
            "M2 2000 150 50 3900 90, Port 1, Port 2 with pose: marker 1: marker 2: marker 3\n"
            "O1 10000 300 200 4002 102, Port WPX, Port ZWP, Port 2: marker 1: marker 2, Port 3, Port 4: marker 3\n"
            "O2 10000 300 200 4002 102, Port WPX: marker 1, Port ZWP, Port 2, Port 3, Port 4\n");
}

TEST_F(Markers, OfADocumentAreThoseThatCanBeShown) {
  const auto device = [](const std::string& driver, const std::string& rest) {
    return Element("InputDevice", Element("Identity", driver) + rest);
  };
  const auto renamed = [](std::string text, const std::string& element) {
    // Spoils both the opening and the closing tags, so the text stays well formed but lacks the
    // element. Each round destroys the match it found, which ends the loop for names that do not
    // begin with X.
    for (auto place = text.find(element); place != text.npos; place = text.find(element)) text[place] = 'X';
    return text;
  };
  // A total of 2000 is accepted and 2001 is not, with -5 counting as 0. 4294967297 is 2^32 + 1 and
  // would pass as 1 if it were cut to 32 bits. The two 2147483647 overflow an int when added, and
  // must cost only their own camera, so the 4 of Ostra remain. A missing element can cost nothing
  // (10), the cameras of one kind (6) or the whole document (-1).
  const struct {
    std::string devices;
    int markers;  // -1: the document fails
  } cases[] = {{"", 0},
               {device(ostraDriver, "<Disable/>") + mirel, 6},
               {ostra + device(mirelDriver, "<Disable/>"), 4},
               {MirelInput(MirelCameraSettings("M", "[1, 2, 3]") + MirelCameraSettings("N", "three")), 0},
               {OstraInput(CameraSettings("O", {1000, 1000, 0, -5, 0})), 2000},
               {OstraInput(CameraSettings("O", {1000, 1000, 0, -5, 1})), -1},
               {OstraInput(CameraSettings("O", {4294967297, 0, 0, 0, 0})), -1},
               {ostra + MirelInput(MirelCameraSettings("M", "[2147483647, 2147483647]")), 4},
               {mirel + device(ostraDriver, ""), -1},
               {mirel + renamed(ostra, "SensorSettings1"), 10},
               {mirel + renamed(ostra, "MinPeakHeightSelectedWindow"), 6},
               {renamed(mirel, "CyclePeriod_us"), -1},
               {renamed(mirel, "Localisation"), 0},
               {"<InputDevice>", -1}};
  for (const auto& [devices, markers] : cases) {
    // Without this, the count after a document that fails could be that of the case before.
    listener.ClearMeasurementData();
    EXPECT_EQ(Join(devices), markers >= 0) << devices;
    EXPECT_EQ(GetMarkerCount(records.GetCopy()), std::max(markers, 0)) << devices;
  }
}

TEST_F(Markers, OfBothLinesTakeTheRowsOfTheirOwnGroups) {
  ASSERT_TRUE(Join(ostra + mirel));
  // Group -1 has one point for each of the 4 Ostra markers. Group -2 has 4 markers * 3 sensors * 3
  // figures = 36 scalars.
  ASSERT_TRUE(Fits(-1, Row("pppp")) && Fits(-2, Row(Times(36, 's'))));
  // Group -4 has five values for each Mirel camera: a frame, one value that may be of another
  // kind, and three points. Group -6 has 6 markers * 2 sensors = 12 centroids. Group -3 must
  // change nothing.
  ASSERT_TRUE(Fits(-4, Row("fspppfpppp")) && Fits(-6, Row(Times(12, 'c'))) && Fits(-3, Row("s")));
  EXPECT_EQ(Count(PositionsUpdated), 2);
  EXPECT_EQ(Count(SensorsUpdated), 2);

  const auto figures = [](const ZMarkerStatistics& marker, int sensor) {
    return std::vector<double>{marker.GetPosition().x, marker.GetPosition().z, 1.0 * marker.GetMinIntensity(sensor),
                               1.0 * marker.GetMaxIntensity(sensor), marker.GetImageQuality(sensor)};
  };
  // The second marker of O1 starts at 1 * 9, so minimum, maximum and quality of its first sensor
  // are at 9, 10 and 11.
  EXPECT_EQ(figures(Marker(0, 2, 1), 0), (std::vector<double>{1, 30, 9, 10, 11.75}));
  // The fourth marker at its third sensor: 3 * 9 + 2 * 3 = 33.
  EXPECT_EQ(figures(Marker(1, 0, 0), 2), (std::vector<double>{3, 30, 33, 34, 35.75}));
  // Centroids go port by port, then sensor by sensor, then marker by marker. Port 1 of M1 has two
  // markers, so its second sensor starts at 2.
  EXPECT_EQ(figures(Marker(2, 0, 0), 1), (std::vector<double>{2, 30, 2, 102, 2.5}));
  EXPECT_EQ(figures(Marker(2, 1, 0), 0), (std::vector<double>{4, 30, 4, 104, 4.5}));
  // M2 starts at 6, and all its markers are in one port, so the third marker at the first sensor
  // is at 8.
  EXPECT_EQ(figures(Marker(3, 1, 2), 0), (std::vector<double>{9, 30, 8, 108, 8.5}));

  const CameraRecords cameras = records.GetCopy();
  const ZMarkerData &first = cameras[2].GetPorts()[1].GetMarkerData()[0],
                    &second = cameras[3].GetPorts()[1].GetMarkerData()[0];
  EXPECT_TRUE(first.HasValue());
  EXPECT_EQ(first.GetValue().GetValue(), 1.75);
  EXPECT_EQ(second.GetPosition().data()[12], 5);
  // The value behind the second frame is a point and not a scalar, so the row fits but this pose
  // has no value.
  EXPECT_FALSE(second.HasValue());
}

TEST_F(Markers, AreNotChangedByARowThatDoesNotFit) {
  ASSERT_TRUE(Join(ostra + mirel));
  // The rows are too short, too long or wrong in one kind, in several cases at the very last
  // value. A row must be checked to its end before anything of it is stored.
  const std::pair<int, std::string> rows[] = {{-1, "ppp"},
                                              {-1, "ppppp"},
                                              {-1, "ppps"},
                                              {-1, ""},
                                              {-2, Times(35, 's')},
                                              {-2, Times(37, 's')},
                                              {-2, Times(35, 's') + "c"},
                                              {-4, "fspppfspp"},
                                              {-4, "fspppssppp"},
                                              {-4, "fspppfspps"},
                                              {-6, Times(11, 'c')},
                                              {-6, Times(11, 'c') + "s"}};
  // Status 80 would leave a trace in the code if even one value were taken.
  for (const auto& [group, kinds] : rows) EXPECT_FALSE(Fits(group, Row(kinds, 80))) << group << " " << kinds;
  for (const ZMarkerStatistics& marker : {Marker(0, 2, 0), Marker(2, 0, 0)}) {
    EXPECT_EQ(marker.GetPosition().z, 0);
    EXPECT_EQ(marker.GetStatusCode(0), 4000);
  }
  EXPECT_EQ(Count(PositionsUpdated) + Count(SensorsUpdated), 0);
}

TEST_F(Markers, OfACameraThatCannotBeShownLeaveThoseOfTheOthersInTheirPlaces) {
  const std::string bare = "<RLCamera><Identity>bare</Identity></RLCamera>";
  std::string broken = CameraSettings("broken", {1, 1, 0, 0, 0});
  // The calls are chained, and the first replace is done before the second find runs, so that find
  // sees the changed text. 13 and 14 are the lengths of the two tags.
  broken.replace(broken.find("<CyclePeriod>"), 13, "<Cycle>").replace(broken.find("</CyclePeriod>"), 14, "</Cycle>");
  ASSERT_TRUE(Join(OstraInput(CameraSettings("O1", {2, 0, 0, 0, 0}) + broken + CameraSettings("O2", {0, 2, 0, 0, 0})) +
                   MirelInput(bare + MirelCameraSettings("M1") + MirelCameraSettings("two", "[2, 0]"))));
  EXPECT_EQ(GetLines(),
            (std::vector<std::string>{"Camera broken cannot be shown: its settings lack the element CyclePeriod",
                                      "Camera bare cannot be shown: its settings lack the element ExposureSequence",
                                      "Camera two cannot be shown: its settings do not give it three markers"}));
  ASSERT_EQ(records.GetCopy().size(), 3U);
  // The camera that is not shown still has its values in the rows: 2 + 2 + 2 points, and 6 * 9 =
  // 54 scalars.
  ASSERT_TRUE(Fits(-1, Row("pppppp")) && Fits(-2, Row(Times(54, 's'))));
  // Each of the three Mirel cameras takes five values and six centroids, also those that are not
  // shown.
  ASSERT_TRUE(Fits(-4, Row("fspppfspppfsppp")) && Fits(-6, Row(Times(18, 'c'))));
  EXPECT_EQ(Marker(0, 0, 1).GetPosition().x, 1);
  // Two places of O1 and two of the broken camera come before O2, so it starts at 4, and at 4 * 9
  // = 36 among the scalars.
  EXPECT_EQ(Marker(1, 1, 0).GetPosition().x, 4);
  EXPECT_EQ(Marker(1, 1, 0).GetMinIntensity(0), 36);
  // M1 is the second camera of its line. Its points start at 5 + 2 = 7 and its centroids at 6.
  EXPECT_EQ(Marker(2, 0, 0).GetPosition().x, 7);
  EXPECT_EQ(Marker(2, 0, 0).GetMinIntensity(0), 6);
}

TEST_F(Markers, HaveTheStatusOfNowOnlyWhileTheServerMeasures) {
  const auto getStatus = [&] { return records.GetCopy().at(0).HasStatus(); };
  ASSERT_TRUE(Join(ostra));
  EXPECT_FALSE(getStatus()) << "nothing has come yet";
  const auto measureIn = [&](TarnState state) {
    EXPECT_TRUE(Fits(-1, Row("pppp")));
    // The state is told twice, since a repetition must not count as a new change.
    for (int pass = 0; pass < 2; ++pass) listener.OnServerState(state);
  };
  measureIn(TarnState::Measuring);
  EXPECT_TRUE(getStatus());
  measureIn(TarnState::Armed);
  EXPECT_FALSE(getStatus()) << "a cycle may come after the news of the stop";
  // One end of values, although Armed was told twice.
  EXPECT_EQ(Count(ValuesEnded), 1);
  EXPECT_EQ(Marker(0, 2, 1).GetPosition().x, 1) << "people read it after a stop";

  measureIn(TarnState::Error);
  EXPECT_TRUE(getStatus());
  // An error builds the records afresh, so the position from the row just before it is gone. The
  // count of 2 is the build by Join and this one.
  EXPECT_FALSE(Marker(0, 2, 1).HasPosition());
  EXPECT_EQ(Count(RecordsBuilt), 2);
  measureIn(TarnState::Measuring);
  measureIn(TarnState::Ready);
  EXPECT_FALSE(getStatus()) << "the fault is over";
}

// All devices deliver their cycles at the pace of the slowest, and the server may hold them back.
TEST_F(Markers, AreWaitedForAsLongAsTheRunIsSlow) {
  const auto slow = [](std::string text, const std::string& period, const std::string& to) {
    return text.replace(text.find(period), period.size(), to);
  };
  const std::string trigger =
      "<ExternalSynchronisation><CyclePeriod_us>100000000</CyclePeriod_us>"
      "</ExternalSynchronisation>";
  const auto output = [](const std::string& settings) {
    // The devices are placed inside the Input element, so this closes it, adds the output and
    // opens it again.
    return "</Input><Output><OutputDevice>" + Element("Settings", settings) + "</OutputDevice></Output><Input>";
  };
  // 100000000 microseconds are 100 s, and three times that is the 300 s expected. With the short
  // period of 10000 the wait is 3 s. One slow device or output is enough to lengthen it for the
  // others.
  const std::pair<std::string, int> cases[] = {
      {ostra, 3},
      {slow(ostra, ">10000<", ">100000000<"), 300},
      {ostra + slow(mirel, "</Synchronisation>", "</Synchronisation>" + trigger), 300},
      {ostra + output("<DiagnosticCyclePeriod>100000</DiagnosticCyclePeriod>"), 300},
      {ostra + output("<DiagnosticBlockLag>100000</DiagnosticBlockLag>"), 300}};
  for (const auto& [devices, patience_s] : cases) {
    ASSERT_TRUE(Join(devices));
    ASSERT_TRUE(Fits(-1, Row("pppp")));
    // The time left is already running, so up to two seconds may have passed since the row.
    EXPECT_GT(records.GetCopy().at(0).GetTimeLeft_ms(), (patience_s - 2) * 1000) << devices;
    EXPECT_LE(records.GetCopy().at(0).GetTimeLeft_ms(), patience_s * 1000) << devices;
  }
}

TEST_F(Markers, OfWhichOnlyPositionsComeHaveNoStatusOfTheirSensors) {
  ASSERT_TRUE(Join(ostra + mirel));
  const struct {
    int group;
    std::string kinds;
    std::size_t camera;
    bool isOfSensors;
  } rows[] = {{-1, "pppp", 0, false},
              {-2, Times(36, 's'), 0, true},
              {-4, "fspppfsppp", 2, false},
              {-6, Times(12, 'c'), 2, true}};
  // The rows build on each other. Positions have to come before the sensors of the same camera, or
  // the sensor status would already be there.
  for (const auto& [group, kinds, camera, isOfSensors] : rows) {
    ASSERT_TRUE(Fits(group, Row(kinds)));
    EXPECT_TRUE(records.GetCopy().at(camera).HasStatus()) << group;
    EXPECT_EQ(records.GetCopy().at(camera).HasSensorStatus(), isOfSensors) << group;
  }
}

TEST_F(Markers, HaveAStatusThatImageAndPositionDecideTogether) {
  ASSERT_TRUE(Join(ostra + mirel));
  const struct {
    bool isImage;
    int status, ostraCode, mirelCode;
  } steps[] = {{false, 90, 4000, 4000}, {true, 0, 0, 0},         {false, 90, 3000, 3000},  {true, 0, 3000, 3000},
               {false, 80, 3001, 3001}, {false, 95, 3001, 3001}, {false, 100, 3001, 3001}, {false, 0, 0, 0},
               {false, 101, 11, 0},     {false, 80, 11, 3001},   {true, 12, 12, 12},       {false, 0, 12, 12}};
  // A position's status shows nothing until an image has come: 4000 stays. Then 90 gives 3000 and
  // 80 gives 3001, which a good image, 95 or 100 do not lift, but a position with 0 does. The two
  // kinds differ at 101, which is 11 for Ostra and 0 for Mirel. A bad image, 12, outweighs a good
  // position.
  for (const auto& [isImage, status, ostraCode, mirelCode] : steps) {
    if (isImage) {
      ASSERT_TRUE(Fits(-2, Row(Times(36, 's'), status)) && Fits(-6, Row(Times(12, 'c'), status)));
    } else {
      ASSERT_TRUE(Fits(-1, Row("pppp", status)) && Fits(-4, Row("fspppfsppp", status)));
    }
    EXPECT_EQ(Marker(1, 0, 0).GetStatusCode(2), ostraCode) << status;
    EXPECT_EQ(Marker(3, 1, 2).GetStatusCode(1), mirelCode) << status;
  }
}

TEST(Marker, ScattersByThePositionsThatWereMeasured) {
  ZMarkerStatistics marker("marker 1", 3);
  marker.SetPosition({0, 0, 0}, 0);
  marker.SetPosition({1000, 0, 0}, 91);
  EXPECT_EQ(marker.GetPosition().x, 1000);
  marker.SetPosition({0, 6, 8}, 90);
  // The point with status 91 became the position but is left out of the deviation, which 1000
  // would have driven far above 2.5. Status 90 still counts.
  EXPECT_DOUBLE_EQ(marker.GetDeviation(), 2.5);
  marker.ResetStatistics(2);
  for (const double x : {0, 4, 4, 4}) marker.SetPosition({x, 0, 0}, 0);
  // After ResetStatistics(2) the leading 0 no longer weighs on the result, and the equal values
  // behind it have no spread.
  EXPECT_DOUBLE_EQ(marker.GetDeviation(), 0);
}

TEST(Marker, TellsItsStatusInTheWordsOfTheInstalledTable) {
  ZMarkerStatistics marker("marker 1", 3);
  EXPECT_EQ(marker.GetStatusText(2), "No data yet");
  const struct {
    std::uint16_t code;
    const char *ofSensor, *ofPose;
  } cases[] = {{1014, "Cycle number off by more than one", "Cycle number off by more than one"},
               {8999, "8999", "8999"},
               {9000, "No valid image", "9000"},
               {21000, "No valid measurement", "No valid measurement"},
               {21001, "21001", "21001"}};
  // A code without a text is shown as its number. Sensor and pose look up their texts differently,
  // as 9000 shows: it has words for a sensor and none for a pose.
  for (const auto& [code, ofSensor, ofPose] : cases) {
    marker.SetStatusCode(0, code);
    EXPECT_EQ(marker.GetStatusText(0), ofSensor);
    ZValue6D pose;
    pose.SetStatus(code);
    ZMarkerData data;
    data.SetPosition(pose);
    EXPECT_EQ(data.GetPositionStatusText(), ofPose);
  }
}
