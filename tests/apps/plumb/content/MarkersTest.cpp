/*
 * Checks what the views of Plumb show, without a window: records of cameras are filled by hand,
 * and the tables, discs, bars and texts made from them are compared. Small helpers build the
 * records and turn rows of cells and spans into one string, so that a case can state a whole row,
 * colours included. A table is made from the records as they are at that moment, so the tests
 * build a new one after a change.
 */
#include <gtest/gtest.h>

#include <numbers>

#include "apps/plumb/content/CameraSettings.h"
#include "apps/plumb/content/Discs.h"
#include "apps/plumb/content/PendingCodes.h"
#include "apps/plumb/content/Positions.h"
#include "apps/plumb/content/Quality.h"
#include "math/Rotation.h"

using namespace plumb;
using gui::green, gui::orange, gui::red;

namespace {

// Leaves the labels untranslated, so that the expected texts don't depend on a language.
const Translate asItIs = [](const char* text) { return text; };

ZCameraMeasurementData Measuring(CameraSetup setup) {
  ZCameraMeasurementData camera(std::move(setup));
  // Without sensor values the bars would stay neutral, as the test of colours shows after an end.
  camera.NoteSensorValues();
  return camera;
}
ZCameraMeasurementData Ostra(std::vector<int> markers) {
  // Three sensors, then the cycle period of 10000, the marker period of 0 and the on time of 200,
  // which the test of settings reads back.
  return Measuring({CameraKind::Ostra, "O", std::move(markers), {{}, {}, {}}, 10000, 0, 200});
}
ZCameraMeasurementData Mirel(std::vector<int> markers) {
  return Measuring({CameraKind::Mirel, "M", std::move(markers), {{}, {}}});
}

std::string Text(const std::vector<gui::Cell>& row) {
  std::string text;
  for (const gui::Cell& cell : row) {
    // A ground that is none of the four adds nothing, as in the row "Encoder (°)|NA| |".
    text += cell.text +
            (cell.ground == green          ? "=green"
             : cell.ground == orange       ? "=orange"
             : cell.ground == red          ? "=red"
             : cell.ground == gui::neutral ? "=neutral"
                                           : "") +
            '|';
  }
  return text;
}

std::string Text(const std::vector<gui::Span>& spans) {
  std::string text;
  for (const gui::Span& span : spans) text += span.label + ':' + std::to_string(span.rows) + ' ';
  return text;
}

}  // namespace

TEST(PendingCodes, LeaveTheViewsAsTheRecordsAre) {
  // Codes that come, and what Take passes on. Repeated ones are merged, and 103 goes before 102
  // even if it came later. A 101 drops what came before it, and in the last case also the 103
  // after it, which passes in the fourth case, where a 100 has followed the 101.
  const std::pair<std::vector<int>, std::vector<int>> cases[] = {{{}, {}},
                                                                 {{102, 102, 103}, {103, 102}},
                                                                 {{100, 102}, {100, 102}},
                                                                 {{101, 100, 102, 103}, {101, 100, 103, 102}},
                                                                 {{100, 101, 100}, {101, 100}},
                                                                 {{101, 100, 102, 101, 103}, {101}}};
  // Shared by the cases, so a Take that left codes behind would spoil the next one.
  PendingCodes pending;
  for (const auto& [come, passed] : cases) {
    for (const int code : come) pending.Add(MeasurementCode{code});
    std::vector<int> taken;
    for (const MeasurementCode code : pending.Take()) taken.push_back(static_cast<int>(code));
    EXPECT_EQ(taken, passed);
  }
}

TEST(Markers, HaveTheColourOfTheirStatus) {
  const struct {
    std::optional<int> status;
    gui::Colour disc;
    const char* row;
  } cases[] = {{{}, red, "marker 1=red|NA|NA|NA|"},
               {-1, green, "marker 1=green| 1.500|-2.000| 0.000|"},
               {0, green, "marker 1=green| 1.500|-2.000| 0.000|"},
               {1, orange, "marker 1=orange| 1.500|-2.000| 0.000|"},
               {89, orange, "marker 1=orange| 1.500|-2.000| 0.000|"},
               {90, red, "marker 1=red| 1.500|-2.000| 0.000|"},
               {100, red, "marker 1=red|NA|NA|NA|"}};
  for (const auto& [status, disc, row] : cases) {
    CameraRecords cameras{Ostra({1})};
    // Without a status no position is set at all, which must look like status 100: red, and NA for
    // the values. From 90 on a marker is red too, but keeps its values.
    if (status) cameras[0].GetPorts()[0].GetMarkers()[0].SetPosition({1.5, -2, 0.0004}, *status);
    EXPECT_EQ(PlumbSimpleViewTableMarkers(cameras).GetRows().at(0).discs, std::vector{disc}) << row;
    EXPECT_EQ(Text(PositionTable(cameras, asItIs).cells.at(0)), row);
  }
}

TEST(Markers, HaveAColourOnlyWhileTheirValuesCome) {
  CameraRecords cameras{Ostra({1}), Mirel({3, 0})};
  for (ZCameraMeasurementData& camera : cameras) {
    ZMarkerStatistics& marker = camera.GetPorts()[0].GetMarkers()[0];
    marker.SetPosition({1, 2, 3}, 0);
    marker.SetStatusCode(0, sensorStatus::good);
  }
  ZValue6D pose;
  pose.SetStatus(0);
  cameras[1].GetPorts()[0].GetMarkerData()[0].SetPosition(pose);
  // Sees the cameras by reference, so each call checks them after the latest note. The discs and
  // the position cells share one colour, while the bars have their own.
  const auto expectFirstMarkers = [&](gui::Colour colour, const std::string& name, gui::Colour colourOfBar) {
    for (const ZCameraMeasurementData& camera : cameras) {
      EXPECT_EQ(PlumbSimpleViewTableMarkers({camera}).GetRows().at(0).discs[0], colour) << name;
      EXPECT_EQ(QualityTables(camera).bars.at(0)[0].bar->frame, colourOfBar) << name;
    }
    EXPECT_EQ(Text(PositionTable({cameras[0]}, asItIs).cells.at(0)), "marker 1=" + name + "| 1.000| 2.000| 3.000|");
    EXPECT_EQ(Text(PositionTable({cameras[1]}, asItIs).cells.at(0)), "X (mm)=" + name + "| 0.000|No error|");
  };
  expectFirstMarkers(green, "green", green);
  // The end takes the colours away but not the numbers: the cells still read 1.000, 2.000 and
  // 3.000.
  for (ZCameraMeasurementData& camera : cameras) camera.NoteEnd();
  expectFirstMarkers(gui::neutral, "neutral", gui::neutral);
  // Positions alone bring back the discs and cells. The bars wait for sensor values.
  for (ZCameraMeasurementData& camera : cameras) camera.NoteValues();
  expectFirstMarkers(green, "green", gui::neutral);
  for (ZCameraMeasurementData& camera : cameras) camera.NoteSensorValues();
  expectFirstMarkers(green, "green", green);
}

TEST(Markers, StandByCameraAndPort) {
  const CameraRecords cameras{Ostra({1, 0, 0, 4}), Ostra({0, 0}), Ostra({0, 2})};
  const PlumbSimpleViewTableMarkers discs(cameras);
  std::string rows;
  for (const auto& row : discs.GetRows()) rows += row.label + ':' + std::to_string(row.discs.size()) + ' ';
  // Ports without markers have no row here, and so the second camera has none. The first two ports
  // are called WPX and ZWP, later ones go by their index.
  EXPECT_EQ(rows, "WPX:1 3:4 ZWP:2 ");
  // Three rows, the longest with 4 discs. At a height of 400 the width decides, with 82 for 500
  // and 24 for 100. In the wide view three cells of 100 need 300 of the 399.
  EXPECT_EQ(discs.GetCellSize(500, 400), 82);
  EXPECT_EQ(discs.GetCellSize(5000, 399), 100) << "no row is out of sight";
  EXPECT_EQ(discs.GetCellSize(100, 400), 24);

  const PositionTable table(cameras, asItIs);
  // Unlike the discs, the table keeps cameras and ports without markers, as spans of 0 rows. The
  // first camera has 1 + 0 + 0 + 4 = 5.
  EXPECT_EQ(Text(table.cameras), "O:5 O:0 O:2 ");
  EXPECT_EQ(Text(table.ports), "Port WPX:1 Port ZWP:0 Port 2:0 Port 3:4 Port WPX:0 Port ZWP:0 Port WPX:0 Port ZWP:2 ");
}

TEST(Poses, TakeSevenRowsAndTheWholeView) {
  constexpr double degree = std::numbers::pi / 180;
  CameraRecords cameras{Ostra({2}), Mirel({3, 0})};
  ZMarkerData& data = cameras[1].GetPorts()[0].GetMarkerData()[0];
  ZValue6D pose;
  pose.SetFrame(math::FrameFromZxyEuler(10 * degree, -20 * degree, 30 * degree));
  // The shift lies in elements 12 to 14 and is written after the frame, so that setting the frame
  // can't undo it.
  std::ranges::copy(std::array{1, 2, 3}, pose.data() + 12);
  pose.SetStatus(0);
  data.SetPosition(pose);

  const PositionTable table(cameras, asItIs);
  // The Ostra camera has two markers, yet gets 0 rows as soon as there is a pose.
  EXPECT_EQ(Text(table.cameras), "O:0 M:7 ");
  std::string rows;
  for (const auto& row : table.cells) rows += Text(row) + '\n';
  EXPECT_EQ(rows,
            "X (mm)=green| 1.000|No error|\nY (mm)=green| 2.000|No error|\nZ (mm)=green| 3.000|No error|\n"
            "Steer (°)=green| 10.000|No error|\nCamber (°)=green|-20.000|No error|\nSpin (°)=green| 30.000|No error|\n"
            "Encoder (°)|NA| |\n");
  pose.SetStatus(150);
  data.SetPosition(pose);
  // From a status that hides the value, its number is shown in the last cell in place of "No
  // error".
  EXPECT_EQ(Text(PositionTable(cameras, asItIs).cells[0]), "X (mm)=red|NA|150|");

  // Angles are given in radians and shown in degrees with one decimal: 0.1 is 5.7. Whole turns are
  // taken off, so -360° - 0.1 gives -5.7, and a tiny negative angle must read 0.0, not -0.0. Here
  // 95 is still orange, though a marker is red from 90 on.
  const struct {
    double angle;
    int status;
    std::string begin;
  } cases[] = {{0.1, 0, "Encoder (°)=green| 5.7|No error|"},
               {-360 * degree - 0.1, 95, "Encoder (°)=orange|-5.7|95|"},
               {-0.0001, 0, "Encoder (°)=green| 0.0|"},
               {0.1, 4, "Encoder (°)=orange|NA|"},
               {0.1, 100, "Encoder (°)=red|NA|"}};
  for (const auto& [angle, status, begin] : cases) {
    ZValue1D value;
    value.SetValue(angle);
    value.SetStatus(status);
    data.SetValue(value);
    // Compares the beginning alone, so a case may leave out the text of its error.
    EXPECT_EQ(Text(PositionTable(cameras, asItIs).cells[6]).substr(0, begin.size()), begin);
  }
}

TEST(Quality, ABarIsNeverFullAndGreenOnlyForAGoodImage) {
  // A bar has a frame and two ends, as shares of the range: 1024 / 4096 = 0.25 for Ostra, 1024 /
  // 16384 = 0.0625 for Mirel. Values beyond the range are held at 4095 for the upper end and 4094
  // for the lower, so the bar is never full. A minimum above a maximum of 0 gives 0 for both. A
  // bad status or a bad quality is enough for red.
  const struct {
    bool isMirel;
    std::uint16_t minimum, maximum, status;
    float quality;
    gui::Bar bar;
  } cases[] = {{false, 1024, 2048, 0, 1, {green, 0.25, 0.5}},
               {true, 1024, 2048, 0, 1, {green, 0.0625, 0.125}},
               {false, 9000, 5000, 0, 1, {green, 4094 / 4096.0, 4095 / 4096.0}},
               {false, 10, 0, 7777, 1, {red, 0, 0}},
               {false, 1024, 2048, 0, -99999, {red, 0.25, 0.5}}};
  for (const auto& [isMirel, minimum, maximum, status, quality, bar] : cases) {
    ZCameraMeasurementData camera = isMirel ? Mirel({1, 1}) : Ostra({1, 1});
    ZMarkerStatistics& marker = camera.GetPorts()[1].GetMarkers()[0];
    marker.SetMinIntensity(1, minimum);
    marker.SetMaxIntensity(1, maximum);
    marker.SetStatusCode(1, status);
    marker.SetImageQuality(1, quality);
    for (const double x : {0, 4}) marker.SetPosition({x, 0, 0}, 0);
    const QualityTables tables(camera);
    // One bar for each sensor: two for Mirel, three for Ostra.
    EXPECT_EQ(tables.bars.at(1).size(), isMirel ? 2U : 3U);
    EXPECT_EQ(tables.bars[1][1].bar, bar) << maximum;
    EXPECT_EQ(tables.errors[1][1].text, marker.GetStatusText(1));
    // Markers are numbered across the ports, so the first one of the second port is marker 2.
    EXPECT_EQ(Text(tables.markers[1]), "marker 2|1.000|");
  }
}

TEST(Settings, ShowPeriodsWithTheirFrequencies) {
  const SettingsTexts ostra(Ostra({9, 0, 3})), mirel(Mirel({4, 5}));
  using Counts = decltype(ostra.markersOnPorts);
  EXPECT_EQ(ostra.markersOnPorts, (Counts{"9", "0", "3"}));
  // Mirel has no entry in the first place, and its two ports fill the second and third.
  EXPECT_EQ(mirel.markersOnPorts, (Counts{std::nullopt, "4", "5"}));
  // 1000000 / 10000 µs = 100 Hz. A period of 0 has no frequency and gets a dash.
  EXPECT_EQ(ostra.cycle.period_us + ' ' + ostra.cycle.frequency_Hz, "10000 100.00");
  EXPECT_EQ(ostra.marker.period_us + ' ' + ostra.marker.frequency_Hz + ' ' + ostra.onTime_us, "0 - 200");
}
