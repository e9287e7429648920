/*
 * Follows settings from an XML document to the bytes a controller receives and back, then checks
 * how missing elements are reported and which settings may run together. Read and Written both
 * name the object "S", so the output of one can be the input of the other. The two texts below
 * serve as complete settings, which the tests use whole, cut or alter after reading.
 */
#include "Bytes.h"
#include "archive/ArchiveXML.h"
#include "ostra/wire/messages/ControllerMessages.h"

namespace {

using u8 = std::uint8_t;
using u16 = std::uint16_t;

// Most neighbouring values differ, so that two fields exchanged on the way would show in the
// bytes.
constexpr char cycleText[] = R"(<ZArchiveXML version="2.0"><S type="ZOstraCycleSettings" classID="83">
<ThingsToObserve type="ZThingsToObserve" classID="88"><Pixels>2</Pixels><Centroids>9</Centroids><XYZ>2</XYZ>
<CameraTemperatures>1</CameraTemperatures></ThingsToObserve><ExposurePeriod>11</ExposurePeriod>
<ExposureActiveInterval>12</ExposureActiveInterval><TimeInterpolationMode>13</TimeInterpolationMode>
<TimeInterpolationOffset>-14</TimeInterpolationOffset><CyclePeriod>15</CyclePeriod><MeasureMode>16</MeasureMode>
<TargetPeakIntensity>17</TargetPeakIntensity><Voltage>18</Voltage><UseTimeStamp>19</UseTimeStamp>
<PulsesToSendToStroberPort><cell0>1</cell0><cell1>2</cell1><cell2>3</cell2><cell3>4</cell3><cell4>5</cell4>
</PulsesToSendToStroberPort><GetAllCyclesAtNextCall>1</GetAllCyclesAtNextCall>
<DataExchangeMode type="ZDataExchangeMode" classID="91"><StreamAll>1</StreamAll><StreamLatest>0</StreamLatest>
<BufferedLinear>0</BufferedLinear><BufferedRing>0</BufferedRing></DataExchangeMode>
<Board type="ZTimingBoardSettings" classID="92"><MasterMode>1</MasterMode><TriggerMode>2</TriggerMode>
<UseSyncCycleClockIn>3</UseSyncCycleClockIn><InvertCycleClockIn>4</InvertCycleClockIn>
<UseExternalSampleIn>5</UseExternalSampleIn><UseSyncExternalSampleIn>6</UseSyncExternalSampleIn>
<UseSyncExternalSampleEnableIn>7</UseSyncExternalSampleEnableIn><InvertExternalSampleIn>8</InvertExternalSampleIn>
<UseExternalSampleEnableIn>9</UseExternalSampleEnableIn><InvertExternalSampleEnableIn>10</InvertExternalSampleEnableIn>
<InvertTriggerOut>11</InvertTriggerOut><InvertSampleEnableOut>12</InvertSampleEnableOut></Board></S></ZArchiveXML>)";

// Only the sensor with index 1 is described; the sensors before and after it must keep their
// defaults.
constexpr char cameraText[] = R"(<ZArchiveXML version="2.0"><S type="ZOstraCameraSettings" classID="85">
<TemperatureCompensation>1</TemperatureCompensation>
<DigitalIO><cell0>1</cell0><cell1>1</cell1><cell2>0</cell2><cell3>3</cell3></DigitalIO>
<SensorSettings><SensorSettings1><AutoWindowSelection>0</AutoWindowSelection><FirstPixelIndex>2</FirstPixelIndex>
<WindowSize>3</WindowSize><ExposureTime>4</ExposureTime><MinIntensityFullWindow>5</MinIntensityFullWindow>
<MaxIntensityFullWindow>6</MaxIntensityFullWindow><MaxIntensitySelectedWindow>7</MaxIntensitySelectedWindow>
<MinPeakHeightSelectedWindow>8</MinPeakHeightSelectedWindow><MaxSecondPeakRatio>0.25</MaxSecondPeakRatio>
</SensorSettings1></SensorSettings></S></ZArchiveXML>)";

// Answers the code of ReadObject instead of checking it, because some callers expect a failure.
int Read(ZAnyObject& settings, const std::string& text) {
  ZArchiveXML archive;
  EXPECT_EQ(archive.SetContents(text, true), 0);
  return archive.ReadObject("S", settings);
}

std::string Written(ZAnyObject& settings) {
  ZArchiveXML archive;
  archive.SetContents("", false);
  EXPECT_EQ(archive.WriteObject("S", settings), 0);
  return archive.GetContents();
}

TEST(Settings, WhatADocumentSaysGoesToTheControllerByteForByte) {
  ZMessageApplicationPC2Controller_initialise message, received, rewritten;
  ASSERT_EQ(Read(message.cycleSettings, cycleText), 0);
  ASSERT_EQ(Read(message.cameraSettings, cameraText), 0);
  // A sensor as it is before any document is read. It is expected on both sides of the sensor that
  // cameraText describes.
  const std::string newSensor = Packed(u8{1}, u16{0}, u16{2046}, 0, std::array<u16, 4>{10, 4086, 3000, 500}, 0.5F);
  // The wire has its own order: 13 and -14 stand before 11 and 12. The four choices of
  // ThingsToObserve become one number, 47, and the DigitalIO cells 1, 1, 0, 3 become the bits 1 +
  // 2 + 8 = 11, where the 3 counts as set like a 1.
  const std::string bytes =
      Packed(u16{47}, u16{13}, -14, 11, 12, 15, u8{16}, u16{17}, u8{18}, 0, u16{19}, std::array<u16, 5>{1, 2, 3, 4, 5},
             u16{0}, std::array<u8, 4>{1}, u16{92}, std::array<u16, 12>{1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12}) +
      Packed(u8{11}, u8{1}) + newSensor + Packed(u8{0}, u16{2}, u16{3}, 4, std::array<u16, 4>{5, 6, 7, 8}, 0.25F) +
      newSensor;
  EXPECT_EQ(Encoded(message), bytes);

  ASSERT_EQ(Decode(received, bytes), 0);
  // Writing from a copy shows that copying keeps everything, the timing board included; a lost
  // part would be missing from the bytes compared below.
  ZOstraCycleSettings copy = received.cycleSettings;
  ASSERT_EQ(Read(rewritten.cycleSettings, Written(copy)), 0);
  ASSERT_EQ(Read(rewritten.cameraSettings, Written(received.cameraSettings)), 0);
  EXPECT_EQ(Encoded(rewritten), bytes);

  // The 46 bytes in front end with the four of the exchange mode, so this replaces the board's
  // class number 92. With 84 there the message is refused, and 8331 is the root of the error.
  EXPECT_EQ(Decode(received, std::string(bytes).replace(46, 2, Packed(u16{84}))), 25101);
  EXPECT_EQ(ErrorCodes(), "25101:8331");
}

TEST(Settings, AMissingElementIsNamedByItsCode) {
  const std::pair<std::string, int> cases[] = {
      {"XYZ", 8802},          {"ThingsToObserve", 8300},    {"Voltage", 8308},       {"cell4", 8311},
      {"BufferedRing", 9103}, {"DataExchangeMode", 8326},   {"TriggerMode", 9200},   {"Board", 8328},
      {"cell3", 8504},        {"MaxSecondPeakRatio", 8408}, {"SensorSettings", 8502}};
  for (const auto& [element, code] : cases) {
    // The code tells which document is meant, which matters for names found in both: cell3 with
    // 8504 belongs to the camera text.
    const bool isCamera = code >= 8400 && code < 8600;
    const auto settings = ZAnyObject::CreateObject(isCamera ? 85 : 83);
    std::string text = isCamera ? cameraText : cycleText;
    // The opening tag is searched without its ">", because some elements carry attributes. The
    // closing tag needs it, or "</SensorSettings" would match "</SensorSettings1>" and cut too
    // early; the 3 counts "</" and ">".
    const std::size_t start = text.find("<" + element), end = text.find("</" + element + ">") + element.size() + 3;
    EXPECT_NE(Read(*settings, text.erase(start, end - start)), 0) << element;
    // The code may be anywhere in the list, since an element inside another one, such as XYZ, can
    // add the errors of those around it.
    EXPECT_TRUE(GetErrorHandler().ContainsError(code)) << element << ' ' << ErrorCodes();
  }
}

TEST(Settings, ControllersRunTogetherOnlyWithTheSameTiming) {
  using Settings = ZOstraCycleSettings;
  // A 0 marks a difference that controllers may have while running together. The bit matters in
  // measureMode: from 16, changing bit 2 is allowed, but changing bit 1 gives 8334.
  const std::pair<int, void (*)(Settings&)> changes[] = {
      {0, [](Settings& s) { s.thingsToObserve = 16; }},
      {0, [](Settings& s) { s.measureMode ^= 2; }},
      {0, [](Settings& s) { ++s.markerActivationDelay; }},
      {0, [](Settings& s) { s.controllerInterfaceSettings = std::make_unique<ZTimingBoardSettings>(); }},
      {0, [](Settings& s) { s.controllerInterfaceSettings.reset(); }},
      {8334, [](Settings& s) { s.measureMode ^= 1; }},
      {8334, [](Settings& s) { ++s.cyclePeriod; }},
      {8335, [](Settings& s) { ++s.pulsesToSendToStroberPort[4]; }},
      {8336, [](Settings& s) { s.dataExchangeMode.Set(ExchangeMode::BufferedRing); }}};
  Settings first;
  ASSERT_EQ(Read(first, cycleText), 0);
  for (const auto& [code, change] : changes) {
    // A fresh copy for each change, equal until then, so each result comes from that one change.
    // IsEqual must notice even those that IsCompatible allows.
    Settings second = first;
    EXPECT_TRUE(first.IsEqual(second));
    change(second);
    EXPECT_FALSE(first.IsEqual(second));
    EXPECT_EQ(first.IsCompatible(second), code);
  }
}

}  // namespace
