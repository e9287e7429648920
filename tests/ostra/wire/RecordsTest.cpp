/*
 * Checks the records of a measured cycle: how they are decoded from a controller's bytes, copied,
 * compared, stored as XML, passed on to observers and judged for errors. Observing makes the
 * settings, and SentBody lets a simulated controller write cycle 7 from the same settings, so both
 * sides must agree on the layout. ControllerCycleMessage::For ties a message to a cycle, and
 * decoding the message fills that cycle's records.
 */
#include "Bytes.h"
#include "archive/ArchiveXML.h"
#include "math/Allocations.h"
#include "ostra/wire/messages/CycleMessages.h"
#include "ostra/wire/settings/CameraSettings.h"
#include "ostra/wire/settings/CycleSettings.h"
#include "peers/Connection.h"
#include "peers/ostra/Cycle.h"

using peers::U16;

namespace {

// The first argument is a sum of bits that selects the parts of a cycle, so 29 is 16 + 8 + 4 + 1.
// Two markers are the default because SentBody sends two.
ZOstraCycleSettings Observing(int things, int markers = 2) {
  ZOstraCycleSettings settings;
  settings.thingsToObserve = static_cast<std::uint16_t>(things);
  settings.pulsesToSendToStroberPort[1] = static_cast<std::uint16_t>(markers);
  return settings;
}

// The body of cycle 7 as a controller sends it.
std::string SentBody(const ZOstraCycleSettings& settings, bool hasCamera = true) {
  const peers::Cycle cycle{7, 1234, {{1, 2, -3}, {4, 5, -6}}, {20, 21, 22, 23, 24, 25, 26, 27}};
  std::string frame;
  // The simulated controller gets the settings as encoded bytes, so their encoding is tested along
  // with the cycle.
  peers::AppendCycle(frame, cycle, peers::CycleSettings(Encoded(settings)), hasCamera);
  // The first eight bytes of the frame come before the body, and Decode expects the body alone.
  return frame.substr(8);
}

TEST(CycleMessages, EveryChoiceOfPartsIsDecodedInPlaceAndCopiedWhole) {
  for (const int things : {16, 16 + 4, 16 + 4 + 1, 16 + 4 + 8, 16 + 4 + 8 + 1, 32, 32 + 4 + 8}) {
    SCOPED_TRACE(things);
    const OstraCycle cycle(Observing(things), true);
    const auto message = ControllerCycleMessage::For(cycle);
    // Bit 32 selects the class: 32 + 4 + 8 gives 266, and 16 + 4 + 8 gives 261.
    EXPECT_EQ(message->GetClassId(), things & 32 ? 266 : 261);
    const std::string sent = SentBody(Observing(things));
    ASSERT_EQ(Decode(*message, sent), 0);

    // The message has written into the records of `cycle` itself, so a copy taken now holds cycle
    // 7 and must encode to the same bytes.
    OstraCycle copy = cycle;
    EXPECT_EQ(copy.GetCycleNumber(), 7);
    EXPECT_EQ(Encoded(*ControllerCycleMessage::For(copy)), sent);

    // The first decoding and the first copy may allocate. Repeating both with the same sizes must
    // reuse that memory, so the count may not move.
    const int allocations = Allocations();
    Decode(*message, sent);
    copy = cycle;
    EXPECT_EQ(Allocations(), allocations);

    // Each shorter body, the empty one included, must give a positive code; 0 would accept it and
    // -1 would mean bytes left over.
    for (std::size_t size = 0; size < sent.size(); ++size) EXPECT_GT(Decode(*message, sent.substr(0, size)), 0) << size;
  }
}

TEST(CycleMessages, AStandInKeepsNothingOfWhatAnotherCameraMeasured) {
  OstraCycle cycle(Observing(29), true);
  ASSERT_EQ(Decode(*ControllerCycleMessage::For(cycle), SentBody(Observing(29))), 0);
  const auto& markers = static_cast<const ZCycleXYZ&>(*cycle.GetCycleData());
  ZOstraExposureCentroid& exposure = cycle.GetCentroids()->GetExposure(1);
  EXPECT_EQ(markers.GetMarker(1).position, (std::array{4.0, 5.0, -6.0, 1.0}));
  EXPECT_EQ(exposure.sensors[2].maxIntensity, 2000);
  EXPECT_EQ(cycle.GetTemperatures()->GetTemperature(7), 27);

  // A code is planted here so that the 1 expected below shows that it was replaced. The references
  // taken above stay in use, as MakeStandIn changes the records in place.
  exposure.sensors[0].errorCode = 1005;
  MakeStandIn(cycle);
  EXPECT_FALSE(markers.IsValid() || cycle.GetCentroids()->IsValid() || cycle.GetPixels()->IsValid());
  // Only the three coordinates are overwritten; the fourth component stays 1. The time stamp below
  // also survives, and a temperature is marked with -9999 instead of -99999.
  EXPECT_EQ(markers.GetMarker(1).position, (std::array{-99999.0, -99999.0, -99999.0, 1.0}));
  EXPECT_EQ(exposure.sensors[2].centroid, -99999);
  EXPECT_EQ(exposure.GetErrorCode(0), 1);
  EXPECT_EQ(exposure.exposureTimeStamp, 1234U);
  EXPECT_EQ(cycle.GetTemperatures()->GetTemperature(7), -9999);
}

TEST(CycleMessages, WhatDoesNotFitTheRecordsIsRefused) {
  const OstraCycle withCamera(Observing(21), true), withoutCamera(Observing(21), false);
  // Records with a camera accept a body without one. The other way round, the camera's bytes are
  // left over and Decode answers -1.
  EXPECT_EQ(Decode(*ControllerCycleMessage::For(withCamera), SentBody(Observing(21), false)), 0);
  EXPECT_EQ(Decode(*ControllerCycleMessage::For(withoutCamera), SentBody(Observing(21))), -1);

  std::string tooWide = SentBody(Observing(21));
  // The sum is 176, the offset of the two-byte field that gets 2049. Even 2049 two-byte pixels
  // need only 4098 bytes, so with 4200 more at the end the refusal can't come from a body that is
  // too short.
  tooWide.replace(3 + 52 + 1 + 104 + 4 + 8 + 4, 2, U16(2049));
  EXPECT_EQ(Decode(*ControllerCycleMessage::For(withCamera), tooWide + std::string(4200, '\0')), 26103);
  EXPECT_EQ(ErrorCodes(), "26103:25405:7003");

  // Created by class number alone, these messages aren't tied to a cycle through For, and each
  // refuses the body with a code of its own.
  for (const auto& [classId, code] : {std::pair{254, 25403}, {257, 25409}, {261, 26103}, {266, 26603}, {267, 26704}}) {
    EXPECT_EQ(Decode(static_cast<ZMessage&>(*ZAnyObject::CreateObject(classId)), SentBody(Observing(16))), code);
  }

  std::array<std::byte, 200> area{};
  ZMessageController2ApplicationPC_cycleDataBuffer block(area);
  const auto blockOf = [](std::uint32_t count, std::uint32_t size) {
    return Packed(count, size, true, 0) + std::string(200, 'x');
  };
  // 20 times 10 bytes fill the area of 200 exactly. 21 times 10 are refused although all 210 bytes
  // are there, and 0x10000 times 0x10000 must be refused too, although the product is 0 in 32
  // bits.
  EXPECT_EQ(Decode(block, blockOf(20, 10)), 0);
  EXPECT_EQ(Encoded(block), blockOf(20, 10));
  EXPECT_EQ(Decode(block, blockOf(21, 10) + "0123456789"), 26704);
  EXPECT_EQ(Decode(block, blockOf(0x10000, 0x10000)), 26704);
}

TEST(Records, ANewPoseIsInvalidAndNeverTakesMarkers) {
  ZCycle6D pose;
  pose.Assign(ZCycleXYZ(3));
  // After the leading 0 come three rows of four numbers: the identity as rotation, with -99999 at
  // the end of each row as position. The markers given to Assign have changed none of it.
  EXPECT_EQ(Encoded(pose), Packed(0, 1.0, 0.0, 0.0, -99999.0, 0.0, 1.0, 0.0, -99999.0, 0.0, 0.0, 1.0, -99999.0));
}

template <class Record>
Record ThroughArchive(Record& record, const std::string& spoil, int code) {
  ZArchiveXML archive;
  archive.SetContents("", false);
  EXPECT_EQ(archive.WriteObject("Record", record), 0);
  std::string text = archive.GetContents();
  Record read;
  EXPECT_EQ(archive.ReadObject("Record", read), 0);
  // Each pass renames one match, so "position01" becomes "Xosition01" in opening and closing tags
  // alike; the XML stays well formed and only the element is missing. `spoil` must not begin with
  // X, or the search would find the same place forever.
  for (std::size_t at = 0; (at = text.find(spoil)) != text.npos;) text[at] = 'X';
  archive.SetContents(text, true);
  Record spoilt;
  EXPECT_NE(archive.ReadObject("Record", spoilt), 0);
  EXPECT_TRUE(GetErrorHandler().ContainsError(code));
  return read;
}

TEST(Records, StoredResultsAreComparedWithinTheirTolerances) {
  OstraCycle cycle(Observing(20), true);
  ASSERT_EQ(Decode(*ControllerCycleMessage::For(cycle), SentBody(Observing(20))), 0);

  auto& markers = static_cast<ZCycleXYZ&>(*cycle.GetCycleData());
  const ZCycleXYZ expected = ThroughArchive(markers, "position01", 12202);
  // The stored value is 4. -4.09 still counts as equal, so the sign doesn't matter and 0.09 is
  // within the tolerance, while 4.11 is 0.11 away and fails.
  markers.GetMarker(1).position[0] = -4.09;
  EXPECT_TRUE(expected.IsEqual(markers));
  markers.GetMarker(1).position[0] = 4.11;
  EXPECT_FALSE(expected.IsEqual(markers));
  EXPECT_EQ(GetErrorHandler().GetErrorText(1), "ZCycleXYZ::m_marker[1] IsEqual() failed:");

  ZOstraCycleCentroid& centroids = *cycle.GetCentroids();
  // The largest 32-bit value has to survive the way through the text. Intensities have no such
  // tolerance: one more in a single sensor makes the records differ.
  centroids.GetExposure(1).exposureTimeStamp = 0xFFFFFFFF;
  const ZOstraCycleCentroid stored = ThroughArchive(centroids, "cc_errorCodes", 7113);
  EXPECT_TRUE(stored.IsEqual(centroids));
  ++centroids.GetExposure(1).sensors[2].minIntensity;
  EXPECT_FALSE(stored.IsEqual(centroids));
}

TEST(Records, ObserversRunTheirOperations) {
  struct Counting : ZRecordOperation {
    int runs = 0;
    int Execute(int& changed) override {
      // Reports a change on the first run only, which decides whether the observers behind it are
      // told.
      changed = ++runs == 1;
      return 0;
    }
  };
  ZOstraCyclePixel pixels(1), fewer;
  ZOstraCycleCentroid centroids(1);
  ZCycleXYZ markers;
  EXPECT_EQ(fewer.ObservePixelCycle(&pixels), 7005);
  ASSERT_EQ(centroids.ObservePixelCycle(&pixels, true), 0);
  // This completes a chain: pixels notify centroids, whose operation is Counting, and centroids
  // notify the markers.
  centroids.GetExposure(0).Attach(&markers);
  centroids.GetExposure(0).SetOperation(std::make_unique<Counting>());
  // Made invalid first, so that being valid afterwards proves that the notification reached them,
  // even though Notify reports an error.
  markers.Invalidate();

  EXPECT_NE(pixels.GetExposure(0).Notify(), 0);
  EXPECT_EQ(ErrorCodes(), "1001:7414:7413:1001:12400:12401");
  EXPECT_TRUE(markers.IsValid());
  EXPECT_EQ(pixels.GetExposure(0).Notify(), 0);  // no change, so the markers hear nothing
}

TEST(Records, AJumpOfATemperatureIsFiltered) {
  ZOstraCameraTemperature camera;
  // The readings go through one camera in this order, each judged by what came before. From the
  // kept 20.1, readings 0.4 and 0.1 away are dropped and 20.04 is taken; the first real reading
  // replaces -9999 at once.
  for (const auto& [reading, kept] : {std::pair{-9999.0F, -9999.0F},
                                      {20.1F, 20.1F},
                                      {20.5F, 20.1F},
                                      {20.0F, 20.1F},
                                      {20.04F, 20.04F},
                                      {20.0F, 20.0F}}) {
    camera.temperatures[3] = reading;
    camera.FilterSensor(3);
    EXPECT_EQ(camera.GetTemperature(3), kept) << reading;
  }
}

TEST(Pixels, TheFirstRuleThatAppliesGivesTheRemark) {
  using Exposure = ZOstraExposurePixel;
  using Change = void (*)(Exposure&, PixelWindow&, ZOstraCycleSettings&, ZOstraSensorSettings&);
// Makes a function without captures from one expression, so it fits the pointer type Change. The
// tie uses all four parameters, whichever the expression needs. Several assignments need a second
// pair of parentheses, as the comma would otherwise split the macro's argument.
#define WHEN(deed)                                                                   \
  [](Exposure& e, PixelWindow& w, ZOstraCycleSettings& c, ZOstraSensorSettings& s) { \
    std::ignore = std::tie(e, w, c, s), deed;                                        \
  }
  // Each case changes a good exposure just enough for one remark: an interval of 800 passes and
  // 801 gives 1010. Where several rules apply the earlier one wins, so exposure 0 of cycle 9 gives
  // 1011, though cycle 9 alone gives 1014. With autoWindowSelection off, 1004 appears only once
  // windowSize agrees and 1003 no longer applies.
  const std::pair<int, Change> cases[] = {{0, WHEN(w.exposureInterval = 800)},
                                          {1011, WHEN((e.exposureNumber = 0, e.cycleNumber = 9))},
                                          {1012, WHEN(e.exposureNumber = 3)},
                                          {1013, WHEN(e.cycleNumber = 6)},
                                          {1014, WHEN(e.cycleNumber = 9)},
                                          {1001, WHEN(w.windowSize = 41)},
                                          {1002, WHEN(w.firstPixelIndex = 2006)},
                                          {13, WHEN(w.firstPixelIndex = 0)},
                                          {1003, WHEN(s.autoWindowSelection = 0)},
                                          {1004, WHEN((s.autoWindowSelection = 0, s.windowSize = 40))},
                                          {1005, WHEN(w.maxIntensity = 4087)},
                                          {1006, WHEN(w.minIntensity = 9)},
                                          {0, WHEN((w.minIntensity = w.pixels[0] = 9, c.measureMode = 1))},
                                          {1007, WHEN(w.minIntensity = 2000)},
                                          {1008, WHEN((w.pixels[0] = 9, w.pixels[1] = 4087))},
                                          {1009, WHEN(w.pixels[39] = 9)},
                                          {10, WHEN(w.pixels[20] = 3001)},
                                          {11, WHEN(w.pixels[20] = 599)},
                                          {12, WHEN(w.maxOutsideConvoluted = 501)},
                                          {1010, WHEN(w.exposureInterval = 801)},
                                          {0, WHEN((w.windowSize = 41, c.measureMode = 64))}};
#undef WHEN
  for (const auto& [remark, change] : cases) {
    ZOstraCycleSettings cycleSettings = Observing(17);
    ZOstraCameraSettings cameraSettings;
    Exposure exposure;
    exposure.cycleNumber = 7;
    exposure.exposureNumber = 1;
    exposure.sensors.fill({0, 100, 40, 0, 2000, 100, 0, 1000, 500, 0, std::vector<std::uint16_t>(40, 100)});
    // A peak of 2000 over a level of 100. The cases at pixel 20 move it just past its limits: 3001
    // is too high, and 599 rises only 499 above the level.
    for (PixelWindow& window : exposure.sensors) window.pixels[20] = 2000;
    change(exposure, exposure.sensors[1], cycleSettings, cameraSettings.sensorSettings[1]);
    exposure.SetSettings(&cycleSettings, &cameraSettings);
    // Remarks below 1000, such as 10 to 13, are noted but leave the exposure usable; those from
    // 1000 on reject it.
    EXPECT_EQ(exposure.CheckExposure(7, 1, false), remark < 1000);
    EXPECT_EQ(exposure.GetErrorCode(1), remark);
  }
}

TEST(Pixels, WindowsThatNoSensorHasAreNotPassedOn) {
  const ZOstraCycleSettings cycleSettings;
  const ZOstraCameraSettings cameraSettings;
  ZOstraExposurePixel exposure, copy;
  exposure.sensors[0].windowSize = 10;
  // Claims 5000 pixels from 2040 on but holds none. The encoded size must not grow by them, and
  // the copy must end its window at pixel 2048.
  exposure.sensors[2] = {.errorCode = 1001, .firstPixelIndex = 2040, .windowSize = 5000, .pixels = {}};
  EXPECT_EQ(Encoded(exposure).size(), 266U);

  copy.SetSettings(&cycleSettings, &cameraSettings);
  copy.CopyWithSettings(exposure);
  EXPECT_EQ(copy.sensors[0].windowSize, 10);
  EXPECT_EQ(copy.sensors[2].firstPixelIndex + copy.sensors[2].windowSize, 2048);
  // The size stops at the largest 16-bit value instead of wrapping round to a small one.
  EXPECT_EQ(ZOstraCyclePixel(300).GetEncodedSize(), 0xFFFFU);
}

}  // namespace
