/*
 * Copies, prints, encodes and decodes the raw pixels of a cycle, and links cycles so that one can
 * follow another. The cycle does its work by going through its exposures in order, and each
 * exposure goes through the windows of its sensors. ObservePixelCycle ties both levels to their
 * counterparts; after that, Update brings the cycle number across and runs the operation of an
 * exposure. Methods that can fail return 0 on success.
 */
#include "ostra/wire/cycles/Pixels.h"

#include <algorithm>
#include <limits>
#include <ostream>

#include "foundation/Catalogue.h"
#include "foundation/Raise.h"

namespace {

// The rows of the cycle and those of the exposure are kept apart, in the 7000s and the 7300s.
// Encoding and decoding an exposure nevertheless report with rows of the cycle.
constexpr struct {
  struct {
    ErrorRow empty{7000, Root,
                   "ZOstraCyclePixel::Encode() Error: \n \t No exposures in cycle (ZOSTRACYCLEPIXEL_EMPTYCYCLE)"};
    ErrorRow grabbing{7001, Cascade,
                      "ZOstraCyclePixel::GetNextCycleFromFrameGrabber(): Error \n \t "
                      "(ZOSTRACYCLEPIXEL_GETNEXTCYCLEFROMFRAMEGRABBER)"};
    ErrorRow encoding{7002, Cascade, "ZOstraCyclePixel::Encode(): Error (ZOSTRACYCLEPIXEL_ENCODE)"};
    ErrorRow decoding{7003, Root, "ZOstraCyclePixel::Decode(): Error (ZOSTRACYCLEPIXEL_DECODE)"};
    ErrorRow nothingToObserve{7004, Root,
                              "ZOstraCyclePixel::ObservePixelCycle(): Error \n \t Function argument == Null pointer \n "
                              "\t (ZOSTRACYCLEPIXEL_OBSERVEPIXELCYCLE_NOPIXELCYCLEOBSERVED)"};
    ErrorRow otherCount{7005, Root,
                        "ZOstraCyclePixel::ObservePixelCycle(): Error \n \t This object has a number of exposures  "
                        "different from\n \t the number of exposures of the cycle that is to be observed  \n \t "
                        "(ZOSTRACYCLEPIXEL_OBSERVEPIXELCYCLE_WRONGNUMBEROFEXPOSURES)"};
    ErrorRow updating{7006, Cascade, "ZOstraCyclePixel::Update(): Error \n \t (ZOSTRACYCLEPIXEL_UPDATE)"};
    ErrorRow wrongSubject{7007, Root,
                          "ZOstraCyclePixel::Update(): Error \n \t This object is notified by an object of the wrong "
                          "class \n\t(ZOSTRACYCLEPIXEL_UPDATE_NOTIFIEDBYWRONGOBJECT)"};
    ErrorRow operating{7009, Cascade, "ZOstraCyclePixel::DoOperation():Error \n\t (ZOSTRACYCLEPIXEL_DOOPERATION)"};
    ErrorRow noOperation{7010, Root,
                         "ZOstraCyclePixel::DoOperation():Error \n\t No operation specified "
                         "\n\t(ZOSTRACYCLEPIXEL_DOOPERATION_NOOPERATION)"};
  } cycle;
  struct {
    ErrorRow noFrameGrabber{7301, Root,
                            "ZOstraExposurePixel:: Error. \n \t No frame grabber (ZOSTRAEXPOSUREPIXEL_NOFRAMEGRABBER)"};
    ErrorRow noData{7302, Root,
                    "ZOstraExposurePixel:: Error. \n \t No exposure data (ZOSTRAEXPOSUREPIXEL_NOEXPOSUREDATA)"};
    ErrorRow grabbing{7304, Cascade,
                      "ZOstraExposurePixel::GetNextExposureFromFrameGrabber(): Error \n \t "
                      "(ZOSTRAEXPOSUREPIXEL_GETNEXTEXPOSUREFROMFRAMEGRABBER)"};
    ErrorRow releasing{7305, Cascade,
                       "ZOstraExposurePixel::ReleaseBuffer(): Error \n \t(ZOSTRAEXPOSUREPIXEL_RELEASEBUFFER)"};
    ErrorRow updating{7306, Cascade, "ZOstraExposurePixel::Update(): Error \n \t(ZOSTRAEXPOSUREPIXEL_UPDATE)"};
    ErrorRow wrongSubject{7307, Root,
                          "ZOstraExposurePixel::Update(): Error \n \t The notifying object is not of class "
                          "ZOstraExposurePixel. \n \t (ZOSTRAEXPOSUREPIXEL_UPDATE_NOTIFIEDBYWRONGOBJECT)"};
    ErrorRow noMemory{7308, Root,
                      "ZOstraExposurePixel::Update(): Error \n \t No memory has been allocated to store exposure data "
                      "\n \t (ZOSTRAEXPOSUREPIXEL_UPDATE_NOMEMORYALLOCATEDFOREXPOSUREDATA)"};
    ErrorRow nothingToObserve{7309, Root,
                              "ZOstraExposurePixel::ObserveExposurePixel(): Error \n \t Function argument == NULL "
                              "pointer \n \t (ZOSTRAEXPOSUREPIXEL_OBSERVEEXPOSURECYCLE_NOEXPOSUREPIXELOBSERVED)"};
    ErrorRow operating{7310, Cascade,
                       "ZOstraExposurePixel::DoOperation():Error \n\t (ZOSTRAEXPOSUREPIXEL_DOOPERATION)"};
    ErrorRow noOperation{7311, Root,
                         "ZOstraExposurePixel::DoOperation():Error \n\t No operation specified "
                         "\n\t(ZOSTRAEXPOSUREPIXEL_DOOPERATION_NOOPERATION)"};
  } exposure;
} error;

void PrintWindow(std::ostream& text, const PixelWindow& w, ZOstraExposurePixel::Form form) {
  const bool isShort = form == ZOstraExposurePixel::Form::Short;
  // The values are widened to 32 bits so that 16-bit and 32-bit figures fit in one table.
  const struct {
    const char *name, *shortName;
    std::uint32_t value;
  } figures[] = {{"FirstPixelIndex", "FPI", w.firstPixelIndex},
                 {"WindowSize", "WS", w.windowSize},
                 {"ExposureInterval", "EI", w.exposureInterval},
                 {"MaxIntensity", "MaxInt", w.maxIntensity},
                 {"MinIntensity", "MinInt", w.minIntensity},
                 {"AverageIntensity", "AvInt", w.averageIntensity},
                 {"MaxConvoluted", "MaxConv", w.maxConvoluted},
                 {"MaxOutsideConvoluted", "MaxOutConv", w.maxOutsideConvoluted},
                 {"AverageConvoluted", "AveConv", w.averageConvoluted},
                 {"Error", "Error", w.errorCode}};
  for (const auto& [name, shortName, value] : figures) {
    isShort ? text << ' ' << shortName << ' ' << value : text << " \t \t " << name << " = " << value << '\n';
  }
  text << (isShort ? "\n Pixels  " : " \t \t Pixels = \n \t \t ");
  // Pixels that the vector lacks are printed as 0, so their count agrees with the window size
  // printed above.
  for (std::size_t i = 0; i < w.windowSize; ++i) text << w.GetPixel(i) << ' ';
  text << '\n';
}

}  // namespace

// A const at namespace level is private to its source by default; extern lets other sources refer
// to it.
extern const Catalogue pixelsCatalogue{error};

// Sizes from 1 to 2048 pass unchanged, 2049 to 4000 are cut to 2048, and 0 or anything above 4000
// becomes 40. Measuring and encoding both use this, so the size sent agrees with the number of
// pixels sent.
std::uint16_t PixelWindow::GetSentSize() const {
  constexpr std::uint16_t nonsense = 4000;
  return windowSize == 0 || windowSize > nonsense ? automaticSize : std::min(windowSize, sensorPixels);
}

// Copies the measured data only. The settings, and whatever the base classes hold, stay those of
// the target.
void ZOstraExposurePixel::Assign(const ZOstraExposurePixel& source) {
  cycleNumber = source.cycleNumber;
  exposureNumber = source.exposureNumber;
  timeStamp = source.timeStamp;
  sensors = source.sensors;
}

void ZOstraExposurePixel::Print(std::ostream& text, Form form) const {
  const bool isShort = form == Form::Short;
  const char* const gap = isShort ? "" : "\n";
  text << " Cycle Nr " << cycleNumber << gap << " Exposure Nr " << exposureNumber << gap
       << (isShort ? " TimeStamp " : " \t TimeStamp ") << timeStamp << gap << '\n';
  for (int index = 0; const PixelWindow& window : sensors) {
    text << (isShort ? " lens " : " \t  lens Nr ") << index++ << (isShort ? ":" : " : \n");
    PrintWindow(text, window, form);
  }
}

int ZOstraExposurePixel::ObserveExposurePixel(ZOstraExposurePixel* other) {
  if (!other) return Raise(error.exposure.nothingToObserve, this);
  other->Attach(this);
  return 0;
}

// The subject is not looked at: a notification simply runs the operation again.
int ZOstraExposurePixel::Update(ZAnyObject*) { return DoOperation() ? Push(error.exposure.updating, this) : 0; }

// Old codes are cleared before the operation and not after it, so that those it sets remain.
int ZOstraExposurePixel::DoOperation() {
  SetAllErrorCodes(0);
  return Operate(*this, error.exposure.noOperation, error.exposure.operating);
}

// Starts from the 86 bytes of a body without pixels and adds two for each pixel sent: with three
// sensors of 40 pixels, 86 + 240 = 326.
std::size_t ZOstraExposurePixel::GetEncodedSize() const {
  std::size_t size = smallestBody;
  for (const PixelWindow& window : sensors) size += sizeof(std::uint16_t) * window.GetSentSize();
  return size;
}

int ZOstraExposurePixel::Encode(ByteWriter& body) const {
  body(*this);
  return body.IsGood() ? 0 : Raise(error.cycle.encoding, this);
}

int ZOstraExposurePixel::Decode(ByteReader& body) {
  body(cycleNumber, exposureNumber, timeStamp);
  for (PixelWindow& window : sensors) {
    // The size is read into a variable of its own and checked before use, so that a body cannot
    // make the vector grow beyond 2048 pixels. On failure, the numbers and the sensors read so far
    // have already been replaced.
    std::uint16_t size = 0;
    PixelWindow::Figures(window, size, body);
    if (size > PixelWindow::sensorPixels) return Raise(error.cycle.decoding, this);
    window.pixels.resize(window.windowSize = size);
    body.Bytes(window.pixels.data(), sizeof(std::uint16_t) * size);
  }
  return body.IsGood() ? 0 : Raise(error.cycle.decoding, this);
}

// Validate does not undo this: it sets the flag again, but the codes written here stay.
void ZOstraCyclePixel::Invalidate() {
  for (ZOstraExposurePixel& exposure : m_exposure) {
    if (exposure.IsExposureValid()) exposure.SetAllErrorCodes(invalidatedSensor);
  }
  m_valid = false;
}

// Exposures that exist already keep their settings; those added by the resize have none until
// SetSettings is called. The observed cycle is not taken over.
void ZOstraCyclePixel::Assign(const ZOstraCyclePixel& source) {
  m_cycleNumber = source.m_cycleNumber;
  m_valid = source.m_valid;
  m_exposure.resize(source.m_exposure.size());
  for (int index = 0; ZOstraExposurePixel & exposure : m_exposure) exposure.Assign(source.GetExposure(index++));
}

void ZOstraCyclePixel::SetSettings(const ZOstraCycleSettings* cycleSettings,
                                   const ZOstraCameraSettings* cameraSettings) {
  for (ZOstraExposurePixel& exposure : m_exposure) exposure.SetSettings(cycleSettings, cameraSettings);
}

void ZOstraCyclePixel::Print(std::ostream& text) const {
  text << "Cycle of Pixels : cycle number = " << m_cycleNumber << '\n';
  for (int index = 0; const ZOstraExposurePixel& exposure : m_exposure) {
    exposure.Print(text << " Exposure number " << index++ << " = \n", ZOstraExposurePixel::Form::Long);
  }
}

// Pairs the exposures by index, which is why both cycles need the same number of them. The
// addresses of single exposures are handed over, and a vector that grows may move its elements, so
// settle both sizes first. The other cycle must outlast the last call of Update, which reads it
// through m_observedCycle.
int ZOstraCyclePixel::ObservePixelCycle(ZOstraCyclePixel* other) {
  if (!other) return Raise(error.cycle.nothingToObserve, this);
  if (other->m_exposure.size() != m_exposure.size()) return Raise(error.cycle.otherCount, this);
  m_observedCycle = other;
  for (std::size_t i = 0; i < m_exposure.size(); ++i) m_exposure[i].ObserveExposurePixel(&other->m_exposure[i]);
  other->Attach(this);
  return 0;
}

// Takes over the cycle number alone and then notifies in turn. The pixels are left to the
// exposures, which are attached to their own counterparts.
int ZOstraCyclePixel::Update(ZAnyObject*) {
  if (m_observedCycle) m_cycleNumber = m_observedCycle->m_cycleNumber;
  return Notify() ? Push(error.cycle.updating, this) : 0;
}

// The cycle is made valid first, so that an operation can still withdraw it.
int ZOstraCyclePixel::DoOperation() {
  Validate();
  return Operate(*this, error.cycle.noOperation, error.cycle.operating);
}

// Measured with the same ExposuresBody that Encode writes with, so both follow one layout. A body
// of 70000 bytes is reported as 65535.
std::size_t ZOstraCyclePixel::GetEncodedSize() const {
  ByteMeasure measure;
  ExposuresBody(m_cycleNumber, m_exposure, measure);
  return std::min<std::size_t>(measure.Size(), std::numeric_limits<std::uint16_t>::max());
}

int ZOstraCyclePixel::Encode(ByteWriter& body) const {
  ExposuresBody(m_cycleNumber, m_exposure, body);
  return body.IsGood() ? 0 : Raise(error.cycle.encoding, this);
}

// Stops at the first exposure that fails and returns its error as it is. The exposures before it
// have been replaced by then.
int ZOstraCyclePixel::Decode(ByteReader& body) {
  if (!ReadExposuresHead(m_cycleNumber, m_exposure, body)) return Raise(error.cycle.decoding, this);
  for (ZOstraExposurePixel& exposure : m_exposure) {
    if (const int failed = exposure.Decode(body)) return failed;
  }
  return 0;
}
