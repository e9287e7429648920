/*
 * Tests how measured cycles become positions and diagnostics in output channels. The fixture sets
 * up one camera and one marker; a test changes the raw cycle, calls Convert and looks at the front
 * entry of the channels. AnnounceCycle then hands that entry on and takes it out of the buffer,
 * which makes room for the next one.
 */
#include "ostra/device/CycleConverter.h"

#include <gtest/gtest.h>

#include <limits>

#include "devices/Drivers.h"
#include "math/Allocations.h"
#include "ostra/calibration/CalibrationCompensators.h"

namespace {

// One uncalibrated camera with one marker.
class Converter : public testing::Test {
 protected:
  OstraDeviceSettings MakeSettings() {
    OstraDeviceSettings settings;
    settings.bufferSize = 3;
    settings.cameras.push_back({.serialNumber = "OSC-12345", .compensator = &m_compensator});
    ZOstraCycleSettings& cycle = settings.cycleSettings.emplace_back();
    cycle.thingsToObserve = 28;
    cycle.pulsesToSendToStroberPort[0] = 1;
    return settings;
  }
  int Convert() {
    Exposure().exposureTimeStamp = 0;
    return m_converter.Convert({&m_cycle, 1}, m_pacer);
  }
  ZOstraExposureCentroid& Exposure() { return m_cycle.GetCentroids()->GetExposure(0); }

  ZTrivialCalibrationCompensator m_compensator;
  ZTimestampPacer m_pacer;
  // The order of these members matters: the settings hold the address of m_compensator, and both
  // the channels and the cycle are taken from the finished converter.
  OstraCycleConverter m_converter{MakeSettings(), "cameras"};
  OstraChannels& m_channels = m_converter.GetChannels();
  OstraCycle m_cycle{m_converter.GetSettings().cycleSettings.front(), true};
};

}  // namespace

TEST_F(Converter, TheWorstRemarkOfASensorIsTheStatusOfTheMarker) {
  const std::tuple<std::uint16_t, std::uint16_t, int> cases[] = {
      {0, 7, 90}, {7, 12, 30053}, {7410, 0, 30051}, {11000, 1005, 30055}, {1006, 1010, 30063}, {11001, 14, 30069}};
  for (const auto& [first, last, status] : cases) {
    Exposure().sensors[0].errorCode = first;
    Exposure().sensors[2].errorCode = last;
    ASSERT_EQ(Convert(), 0);
    const ZValue3D& position = m_channels.GetPositions().Front()->points[0];
    EXPECT_EQ(position.GetStatus(), status) << first << " " << last;
    EXPECT_EQ(position.GetQuality(), 0.03);
    // From index 9 on, each sensor has three scalars. The status of the first is its error code,
    // and that of the third is 1 if the sensor saw the marker, so 6 and 8 belong to the third
    // sensor.
    const ZValue1D* sensors = &m_channels.GetDiagnostics().Front()->scalars[9];
    EXPECT_EQ(sensors[6].GetStatus(), last);
    EXPECT_EQ(sensors[8].GetStatus(), last == 0);
    // Without this the six cases would overfill the buffer, which takes two waiting cycles.
    ASSERT_EQ(m_channels.AnnounceCycle(0), 0);
  }
}

TEST_F(Converter, ACentroidThatIsNoNumberWasNotSeen) {
  Exposure().sensors[1].centroid = std::numeric_limits<float>::quiet_NaN();
  ASSERT_EQ(Convert(), 0);
  const ZValue1D* sensors = &m_channels.GetDiagnostics().Front()->scalars[9];
  EXPECT_EQ(sensors[2].GetStatus(), 1);
  EXPECT_EQ(sensors[5].GetStatus(), 0);
}

TEST_F(Converter, ATemperatureThatWasMeasuredIsGood) {
  constexpr float nan = std::numeric_limits<float>::quiet_NaN();
  // Zero and negative temperatures are real measurements; only -9999 and NaN count as missing and
  // get status 32767.
  m_cycle.GetTemperatures()->temperatures = {21, -9999, nan, 0, -5};
  const auto statuses = [&] {
    EXPECT_EQ(Convert(), 0);
    std::vector<int> all;
    for (int s = 0; s < 5; ++s) all.push_back(m_channels.GetDiagnostics().Front()->scalars[1 + s].GetStatus());
    EXPECT_EQ(m_channels.AnnounceCycle(0), 0);
    return all;
  };
  EXPECT_EQ(statuses(), (std::vector{0, 32767, 32767, 0, 0}));
  m_cycle.Invalidate();
  EXPECT_EQ(statuses(), std::vector(5, 32767));
}

TEST_F(Converter, ACycleThatIsMarkedAsInvalidIsNotJudgedByWhatItHolds) {
  auto& markers = static_cast<ZCycleXYZ&>(*m_cycle.GetCycleData());
  // The count no longer fits the settings, which is an error for a valid cycle. Once the cycle is
  // invalid its contents are not checked, and the marker is reported as missing.
  markers.SetNumberOfMarkers(0);
  EXPECT_EQ(Convert(), 115025);
  markers.Invalidate();
  ASSERT_EQ(Convert(), 0);
  EXPECT_EQ(m_channels.GetPositions().Front()->points[0].GetStatus(), 30069);
}

TEST_F(Converter, CyclesThatWaitForTheFilterCostNoMemory) {
  OstraDeviceSettings settings = MakeSettings();
  settings.filter.emplace(ZKaiserFilter::Design{100, 10, 10, 60});
  OstraCycleConverter filtering(std::move(settings), "cameras");
  Exposure().exposureTimeStamp = 0;
  ASSERT_EQ(filtering.Convert({&m_cycle, 1}, m_pacer), 0);
  // Counted after the first conversion, which may still allocate.
  const int allocations = Allocations();
  for (int i = 0; i < 5; ++i) ASSERT_EQ(filtering.Convert({&m_cycle, 1}, m_pacer), 0);
  EXPECT_EQ(Allocations(), allocations);
}

TEST_F(Converter, ACycleThatIsRefusedIsNotOfferedAgain) {
  struct : ZAnyObject {
    int Update(ZAnyObject*) override { return 1; }
  } output;
  const InputDriver device("cameras");
  ZInputChannel* const position = m_channels.Open(device, 1);
  position->Attach(&output);
  ASSERT_EQ(Convert(), 0);
  EXPECT_NE(m_channels.AnnounceCycle(0), 0);
  // Counts are not negative, so a sum of 0 shows that both the positions and the diagnostics are
  // gone although the output refused them.
  EXPECT_EQ(m_channels.CountCycles() + m_channels.GetDiagnostics().GetCount(), 0);
  position->Release();
}

TEST_F(Converter, CyclesThatNobodyFetchesEndInAFaultAndIncompleteOnesAreDropped) {
  const OstraCycle withoutCamera(m_converter.GetSettings().cycleSettings.front(), false);
  EXPECT_EQ(m_converter.Convert({&withoutCamera, 1}, m_pacer), 0);
  // The incomplete cycle above took no place: two more still fit, and the third meets the full
  // buffer.
  for (const int code : {0, 0, 115018}) EXPECT_EQ(Convert(), code);
}
