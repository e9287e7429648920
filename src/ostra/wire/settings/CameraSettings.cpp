/*
 * Keeps the camera's settings, and those of its sensors, in an archive, and compares, copies and
 * prints them. A sensor names its archived members once, in Members, each with its codes for a
 * failed read and a failed write. The camera reads and writes its own members by hand, because the
 * digital outputs and inputs, one number in memory, are an array of four cells in the archive. It
 * then leaves the sensors to the archive as one list. Reading and writing go through the members
 * in the same order and stop at the first failure.
 */
#include "ostra/wire/settings/CameraSettings.h"

#include <ostream>

#include "archive/Settings.h"
#include "foundation/Catalogue.h"
#include "foundation/Raise.h"

namespace {

// The rows are grouped by direction, and a member has the same name in both groups, so a pair is
// easy to match. For a sensor's members the writing number is the reading one plus 9, as with
// firstPixel, 8401 and 8410. For the camera's own it is plus 1, as with digitalIO, 8504 and 8505.
constexpr struct {
  struct {
    ErrorRow automatic{8400, Cascade,
                       "ZOstraSensorSettings::ReadObject(AutoWindowSelection): Error \n \t "
                       "(OSTRASENSORSETTINGS_READOBJECT_AUTOWINDOWSELECTION)"};
    ErrorRow firstPixel{8401, Cascade,
                        "ZOstraSensorSettings::ReadObject(FirstPixelIndex): Error \n \t "
                        "(OSTRASENSORSETTINGS_READOBJECT_FIRSTPIXELINDEX)"};
    ErrorRow windowSize{
        8402, Cascade,
        "ZOstraSensorSettings::ReadObject(WindowSize): Error \n \t (OSTRASENSORSETTINGS_READOBJECT_WINDOWSIZE)"};
    ErrorRow exposureTime{
        8403, Cascade,
        "ZOstraSensorSettings::ReadObject(ExposureTime): Error \n \t (OSTRASENSORSETTINGS_READOBJECT_EXPOSURETIME)"};
    ErrorRow minimum{8404, Cascade,
                     "ZOstraSensorSettings::ReadObject(MinIntensityFullWindow): Error \n \t "
                     "(OSTRASENSORSETTINGS_READOBJECT_MININTENSITYFULLWINDOW)"};
    ErrorRow maximum{8405, Cascade,
                     "ZOstraSensorSettings::ReadObject(MaxIntensityFullWindow): Error \n \t "
                     "(OSTRASENSORSETTINGS_READOBJECT_MAXINTENSITYFULLWINDOW)"};
    ErrorRow highestPeak{8406, Cascade,
                         "ZOstraSensorSettings::ReadObject(MaxIntensitySelectedWindow): Error \n \t "
                         "(OSTRASENSORSETTINGS_READOBJECT_MAXINTENSITYSELECTEDWINDOW)"};
    ErrorRow lowestPeak{8407, Cascade,
                        "ZOstraSensorSettings::ReadObject(MinPeakHeightSelectedWindow): Error \n \t "
                        "(OSTRASENSORSETTINGS_READOBJECT_MINPEAKHIGHTSELECTEDWINDOW)"};
    ErrorRow secondPeak{8408, Cascade,
                        "ZOstraSensorSettings::ReadObject(MaxSecondPeakRatio): Error \n \t "
                        "(OSTRASENSORSETTINGS_READOBJECT_MAXSECONDPEAKRATIO)"};
    // From here on the rows belong to the camera, not to a single sensor.
    ErrorRow sensors{
        8502, Cascade,
        "ZOstraCameraSettings::ReadObject(): Error \n \t (ZOSTRACAMERASETTINGS_READOBJECT_SENSORSETTINGS)"};
    ErrorRow digitalIO{8504, Cascade,
                       "ZOstraCameraSettings::ReadObject(): Error \n \t (ZOSTRACAMERASETTINGS_READOBJECT_DIGITALIO)"};
    ErrorRow compensation{
        8506, Cascade,
        "ZOstraCameraSettings::ReadObject(): Error \n \t (ZOSTRACAMERASETTINGS_READOBJECT_TEMPERATURECOMPENSATION)"};
  } reading;
  struct {
    ErrorRow automatic{8409, Cascade,
                       "ZOstraSensorSettings::WriteObject(AutoWindowSelection): Error \n \t "
                       "(OSTRASENSORSETTINGS_WRITEOBJECT_AUTOWINDOWSELECTION)"};
    ErrorRow firstPixel{8410, Cascade,
                        "ZOstraSensorSettings::WriteObject(FirstPixelIndex): Error \n \t "
                        "(OSTRASENSORSETTINGS_WRITEOBJECT_FIRSTPIXELINDEX)"};
    ErrorRow windowSize{
        8411, Cascade,
        "ZOstraSensorSettings::WriteObject(WindowSize): Error \n \t (OSTRASENSORSETTINGS_WRITEOBJECT_WINDOWSIZE)"};
    ErrorRow exposureTime{
        8412, Cascade,
        "ZOstraSensorSettings::WriteObject(ExposureTime): Error \n \t (OSTRASENSORSETTINGS_WRITEOBJECT_EXPOSURETIME)"};
    ErrorRow minimum{8413, Cascade,
                     "ZOstraSensorSettings::WriteObject(MinIntensityFullWindow): Error \n \t "
                     "(OSTRASENSORSETTINGS_WRITEOBJECT_MININTENSITYFULLWINDOW)"};
    ErrorRow maximum{8414, Cascade,
                     "ZOstraSensorSettings::WriteObject(MaxIntensityFullWindow): Error \n \t "
                     "(OSTRASENSORSETTINGS_WRITEOBJECT_MAXINTENSITYFULLWINDOW)"};
    ErrorRow highestPeak{8415, Cascade,
                         "ZOstraSensorSettings::WriteObject(MaxIntensitySelectedWindow): Error \n \t "
                         "(OSTRASENSORSETTINGS_WRITEOBJECT_MAXINTENSITYSELECTEDWINDOW)"};
    ErrorRow lowestPeak{8416, Cascade,
                        "ZOstraSensorSettings::WriteObject(MinPeakHightSelectedWindow): Error \n \t "
                        "(OSTRASENSORSETTINGS_WRITEOBJECT_MINPEAKHIGHTSELECTEDWINDOW)"};
    ErrorRow secondPeak{8417, Cascade,
                        "ZOstraSensorSettings::WriteObject(MaxSecondPeakRatio): Error \n \t "
                        "(OSTRASENSORSETTINGS_WRITEOBJECT_MAXSECONDPEAKRATIO)"};
    ErrorRow sensors{
        8503, Cascade,
        "ZOstraCameraSettings::WriteObject(): Error \n \t (ZOSTRACAMERASETTINGS_WRITEOBJECT_SENSORSETTINGS)"};
    ErrorRow digitalIO{8505, Cascade,
                       "ZOstraCameraSettings::WriteObject(): Error \n \t (ZOSTRACAMERASETTINGS_WRITEOBJECT_DIGITALIO)"};
    ErrorRow compensation{
        8507, Cascade,
        "ZOstraCameraSettings::WriteObject(): Error \n \t (ZOSTRACAMERASETTINGS_WRITEOBJECT_TEMPERATURECOMPENSATION)"};
  } writing;
  ErrorRow encoding{8500, Cascade, "ZOstraCameraSettings::Encode(): Error \n \t (ZOSTRACAMERASETTINGS_ERROR_ENCODE)"};
  ErrorRow decoding{8501, Cascade, "ZOstraCameraSettings::Decode(): Error \n \t (ZOSTRACAMERASETTINGS_ERROR_DECODE)"};
} error;

using DigitalCells = std::array<std::uint16_t, 4>;  // one for each bit, the lowest first

}  // namespace

// A const object at namespace scope is local to its file by default. The extern makes this one
// visible to others.
extern const Catalogue cameraSettingsCatalogue{error};

// constinit has it initialised at compile time, so it is ready before the constructors of static
// objects in other files run.
constinit const SettingsErrors ZOstraSensorSettings::errors{};

// Ties each name in the archive to its member and its two codes. A setting that is to be archived
// needs a row here, with the codes in the order read, write. sensorIndex has no row, which is why
// IsEqual looks at it separately. As the body of this template is visible in this file only, code
// that instantiates it has to be here as well.
void ZOstraSensorSettings::Members(auto& io) {
  using Self = ZOstraSensorSettings;
  const auto& read = error.reading;
  const auto& write = error.writing;
  io("AutoWindowSelection", &Self::autoWindowSelection, read.automatic, write.automatic);
  io("FirstPixelIndex", &Self::firstPixelIndex, read.firstPixel, write.firstPixel);
  io("WindowSize", &Self::windowSize, read.windowSize, write.windowSize);
  io("ExposureTime", &Self::exposureTime, read.exposureTime, write.exposureTime);
  io("MinIntensityFullWindow", &Self::minIntensityFullWindow, read.minimum, write.minimum);
  io("MaxIntensityFullWindow", &Self::maxIntensityFullWindow, read.maximum, write.maximum);
  io("MaxIntensitySelectedWindow", &Self::maxIntensitySelectedWindow, read.highestPeak, write.highestPeak);
  io("MinPeakHeightSelectedWindow", &Self::minPeakHeightSelectedWindow, read.lowestPeak, write.lowestPeak);
  io("MaxSecondPeakRatio", &Self::maxSecondPeakRatio, read.secondPeak, write.secondPeak);
}

int ZOstraSensorSettings::ReadObject(ZArchive& archive) { return ReadSettings(archive, *this); }
int ZOstraSensorSettings::WriteObject(ZArchive& archive) { return WriteSettings(archive, *this); }

bool ZOstraSensorSettings::IsEqual(const ZOstraSensorSettings& other) const {
  // The index counts too: two sensors with the same settings but different places are not equal.
  return sensorIndex == other.sensorIndex && AreEqualSettings(*this, other);
}

void ZOstraSensorSettings::CopyFrom(const ZAnyObject* other) {
  // The cast gives null for a null pointer and for an object of another type. The settings then
  // stay as they are, and the caller is not told.
  if (const auto* source = dynamic_cast<const ZOstraSensorSettings*>(other)) *this = *source;
}

void ZOstraSensorSettings::Print(std::ostream& text) const {
  // The unary plus promotes the value to int, so a byte prints as a number and not as a character.
  text << "\n\tAuto window selection = " << +autoWindowSelection << "\n\tFirst pixel index = " << firstPixelIndex
       << "\n\tWindow size = " << windowSize << "\n\tExposure time = " << exposureTime
       << "\n\tMinimum intensity full window = " << minIntensityFullWindow
       << "\n\tMaximum intensity full window= " << maxIntensityFullWindow
       << "\n\tMaximum intensity selected window= " << maxIntensitySelectedWindow
       << "\n\tMinimum peak height = " << minPeakHeightSelectedWindow
       << "\n\tMaximum second peak ratio = " << maxSecondPeakRatio;
}

bool ZOstraCameraSettings::IsEqual(const ZOstraCameraSettings& other) const {
  // Sensors are compared pair by pair in their order, so the same ones in another order are
  // unequal, as are lists of different length. The member function serves as the predicate, called
  // on the left sensor with the right one as its argument.
  return digitalIO == other.digitalIO && temperatureCompensation == other.temperatureCompensation &&
         std::ranges::equal(sensorSettings, other.sensorSettings, &ZOstraSensorSettings::IsEqual);
}

void ZOstraCameraSettings::CopyFrom(const ZAnyObject* other) {
  if (const auto* source = dynamic_cast<const ZOstraCameraSettings*>(other)) *this = *source;
}

void ZOstraCameraSettings::Print(std::ostream& text) const {
  text << "\n\n\nOstra Camera Settings: \n===================== \nDigital IO";
  // Shows the highest bit first and each as its weight, not as 0 or 1: a digitalIO of 5 prints as
  // 0 4 0 1. The archive has the bits the other way round.
  for (const int bit : {8, 4, 2, 1}) text << ' ' << (digitalIO & bit);
  text << "\nTemperature compensation " << +temperatureCompensation << '\n';
  // The number shown is the place in the list, counted from 0, not the sensor's sensorIndex.
  for (int index = 0; const ZOstraSensorSettings& sensor : sensorSettings) {
    // The heading is part of the argument, so it is written before Print starts on the sensor.
    sensor.Print(text << "\n\nSensor #" << index++ << "\n--------");
  }
}

// Works directly on the members, so when a later step fails, what was read before it stays
// changed. A caller that needs the old settings after a failure has to keep a copy.
int ZOstraCameraSettings::ReadObject(ZArchive& archive) {
  if (archive.ReadObject("TemperatureCompensation", temperatureCompensation)) {
    return Push(error.reading.compensation, this);
  }
  DigitalCells cells{};
  if (archive.ReadFixedArray("DigitalIO", cells)) return Push(error.reading.digitalIO, this);
  // The loop only adds bits, so without this the old ones would survive. It comes after the array
  // has been read, and a failure there leaves the old value alone.
  digitalIO = 0;
  // Cell 0 gives bit 0: cells of 1, 0, 1, 0 make 1 + 4 = 5. Only the lowest bit of a cell counts,
  // so a 2 is read as 0 and a 3 as 1. The mask also keeps a cell from spilling into its
  // neighbour's bit.
  for (std::size_t bit = 0; bit < cells.size(); ++bit) digitalIO |= static_cast<std::uint8_t>((cells[bit] & 1) << bit);
  return archive.ReadObject("SensorSettings", sensorSettings) ? Push(error.reading.sensors, this) : 0;
}

int ZOstraCameraSettings::WriteObject(ZArchive& archive) {
  if (archive.WriteObject("TemperatureCompensation", temperatureCompensation)) {
    return Push(error.writing.compensation, this);
  }
  DigitalCells cells{};
  // The shift binds tighter than the &, so this takes one bit at a time: 6 becomes 0, 1, 1, 0.
  // Only the four lowest bits reach the archive; a digitalIO of 21 is stored like a 5.
  for (std::size_t bit = 0; bit < cells.size(); ++bit) cells[bit] = digitalIO >> bit & 1;
  // The name and the number of cells must match what ReadObject asks for. DigitalCells, shared by
  // both, keeps the number the same.
  if (archive.WriteArray("DigitalIO", cells)) return Push(error.writing.digitalIO, this);
  return archive.WriteObject("SensorSettings", sensorSettings) ? Push(error.writing.sensors, this) : 0;
}
