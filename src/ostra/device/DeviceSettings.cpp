/*
 * Reads a client's XML document into the camera settings, compares it with the hardware and marks
 * the element at fault. The order is fixed: the head, all identities, the match with the
 * controllers, every camera's compensation, every camera's archive, and last the optional filter.
 * Later steps build on earlier ones: the size of the buffers needs the archives, and the filter
 * needs the cycle period and that size. The first fault ends the reading and leaves the settings
 * partly filled.
 */
#include "ostra/device/DeviceSettings.h"

#include <iostream>
#include <sstream>

#include "archive/ArchiveXML.h"
#include "core/CalibrationLibrary.h"
#include "core/IgnoreFault.h"
#include "devices/InitialisationMediator.h"
#include "ostra/device/InputDeviceErrors.h"
#include "ostra/device/TimestampPacer.h"
#include "xml/Required.h"

namespace {

constexpr const auto& error = ostraDeviceError;
using Camera = OstraDeviceSettings::Camera;

// 1073741824 bytes. The channels' buffers must fit in it alone, and again together with what the
// filter needs.
constexpr double mostBytes = 1 << 30;
constexpr int mostMarkers = 884;  // of a camera: a cycle with more fits no frame
constexpr std::uint8_t internalTriggerAndPeriodicTimeStamps = 0x88;
constexpr std::uint16_t observed = static_cast<int>(Observed::Positions) | static_cast<int>(Observed::Centroids) |
                                   static_cast<int>(Observed::Temperatures);

int Require(xml::Cursor& cursor, std::string_view name) {
  return xml::FindRequired(cursor, name) ? 0 : Raise(error.missingElement);
}

// Hands the code through, so that it can be wrapped around a call; 0 marks nothing.
int Mark(xml::Cursor element, int failed) {
  if (failed) element.MarkOffending();
  return failed;
}

int Check(const xml::Cursor& element, bool isValid) { return isValid ? 0 : Mark(element, Raise(error.invalidContent)); }

// Reads the number in the element, which must lie strictly between `low` and `high`.
int ReadNumber(const xml::Cursor& element, double& number, double low, double high = HUGE_VAL) {
  // Text that is no number becomes NAN, which fails both comparisons, so one check refuses it
  // along with numbers out of range. The default upper bound also keeps out infinity.
  number = xml::ParseNumber(element.Text()).value_or(NAN);
  return Check(element, number > low && number < high);
}

int ReadMatrix(const xml::Cursor& element, math::FltMatrix& matrix) {
  std::istringstream text(element.Text());
  return matrix.read(text) ? 0 : Mark(element, Raise(error.noMatrix));
}

int ReadCameraSettingsArchive(const std::string& text, ZOstraCycleSettings& cycle, ZOstraCameraSettings& camera) {
  ZArchiveXML archive;
  if (archive.SetContents(text, true) || archive.ReadObject("CycleSettings", cycle) ||
      archive.ReadObject("CameraSettings", camera)) {
    return Push(error.initialising);
  }
  if (cycle.GetDataExchangeModeCode() != ExchangeMode::StreamAll) return Raise(error.unsupportedExchangeMode);
  // Replaces whatever the document asked to observe.
  cycle.thingsToObserve = observed;
  return 0;
}

// Holds in time stamp mode unless a timing board takes its clock or its samples from outside. With
// settings of another type, or none, the cast gives null and the mode alone decides.
bool TriggersItself(const ZOstraCycleSettings& master) {
  const auto* board = dynamic_cast<const ZTimingBoardSettings*>(master.controllerInterfaceSettings.get());
  return master.IsTimeStampMode() &&
         !(board && (board->useExternalSampleIn || board->useSyncCycleClockIn || board->useSyncExternalSampleIn));
}

// Each step answers the code of the first fault that it finds.
class Reader {
 public:
  // The path is kept as a reference, so it must outlive the reader.
  Reader(OstraDeviceSettings& settings, const std::string& calibrationPath, ZCalibrationCompensator* uncalibrated)
      : m_settings(settings), m_calibrationPath(calibrationPath), m_uncalibrated(uncalibrated) {}

  int Read(xml::Cursor top, const ZSystemInfoDriver& hardware) {
    if (const int failed = ReadHead(top)) return failed;
    if (const int failed = ReadIdentities()) return failed;
    if (const int failed = Match(hardware)) return failed;
    if (EachCamera(&Reader::ReadCompensation)) return Push(error.initialising);
    if (const int failed = EachCamera(&Reader::ReadArchive)) return failed;
    // Only possible now, because the layout takes the number of markers from the last archive. As
    // a double the product cannot overflow, however large a buffer size the document gives.
    m_bytes = static_cast<double>(m_settings.bufferSize) * m_settings.GetLayout().GetBytesPerCycle();
    if (const int failed = Check(m_bufferSize, m_bytes <= mostBytes)) return failed;
    xml::Cursor filtering = m_head;
    // Without this element the filter stays empty, and the lag is 0.
    return filtering.Find("Filtering") ? ReadFiltering(filtering) : 0;
  }

 private:
  int ReadHead(xml::Cursor top);
  int ReadIdentities();
  int Match(const ZSystemInfoDriver& hardware);
  int ReadCompensation(xml::Cursor part, Camera& camera);
  int FindCompensator(Camera& camera) const;
  int ReadArchive(xml::Cursor part, Camera& camera);
  int ReadFiltering(const xml::Cursor& filtering);
  int ReadVariationLimits(xml::Cursor& part);

  // Goes through the same elements in the same order as ReadIdentities, so the nth element belongs
  // to the nth camera. The result of Find needs no check, as that step has found them all before;
  // but m_head must not move in between.
  int EachCamera(int (Reader::*read)(xml::Cursor, Camera&)) {
    xml::Cursor element = m_head;
    for (Camera& camera : m_settings.cameras) {
      element.Find("Camera");
      if (const int failed = (this->*read)(element.Inside(), camera)) return failed;
    }
    return 0;
  }

  OstraDeviceSettings& m_settings;
  const std::string& m_calibrationPath;
  ZCalibrationCompensator* const m_uncalibrated;
  xml::Cursor m_head, m_bufferSize;  // the last element of the head; cameras and filter follow in any order
  double m_bytes = 0;                // of the channels' buffers
};

int Reader::ReadHead(xml::Cursor top) {
  if (const int failed = Require(top, "Settings")) return failed;
  m_head = top.Inside();
  if (const int failed = Require(m_head, "TargetPlatform")) return failed;
  if (m_head.Text() != ostraVersion) return Raise(error.unknownPlatform);

  if (const int failed = Require(m_head, "BufferSize")) return failed;
  m_bufferSize = m_head;
  // Text that is no integer becomes 0, which the next check refuses.
  m_settings.bufferSize = xml::ParseInteger<int>(m_head.Text()).value_or(0);
  if (const int failed = Check(m_head, m_settings.bufferSize >= 1)) return failed;

  if (const int failed = Require(m_head, "AlarmRefreshPeriod")) return failed;
  // An empty element means 0, while text that is no integer gives no value and is refused.
  const auto period_ms = xml::IsEmpty(m_head) ? 0 : xml::ParseInteger<std::int64_t>(m_head.Text());
  if (const int failed = Check(m_head, period_ms.has_value())) return failed;
  m_settings.alarmRefreshPeriod_ms = *period_ms;
  // The presence of the element switches this on; its text is not read.
  m_settings.enableInitialisationCaching = m_head.Find("EnableInitialisationCaching");
  return 0;
}

int Reader::ReadIdentities() {
  xml::Cursor element = m_head;
  if (const int failed = Require(element, "Camera")) return failed;
  // Stops at one camera more than the highest number of controllers, so a long document cannot
  // make the list grow without end.
  do {
    xml::Cursor part = element.Inside();
    if (const int failed = Require(part, "Identity")) return failed;
    if (const int failed = Check(part, part.Text().starts_with("OSC-"))) return failed;
    // This reference holds only until the next camera is added, which may move the list.
    Camera& camera = m_settings.cameras.emplace_back(part.Text());
    if (part.Find("Name")) camera.name = part.Text();
  } while (m_settings.cameras.size() <= maxNumberOfControllers && element.Find("Camera"));
  return 0;
}

// Each controller must have a camera that the document names, and no two controllers the same one.
int Reader::Match(const ZSystemInfoDriver& hardware) {
  const std::vector<Camera>& cameras = m_settings.cameras;
  std::vector<int>& indices = m_settings.settingsIndexOfController;
  for (const ZSystemInfoController& controller : hardware.GetControllers()) {
    if (!controller.GetCamera()) return Raise(error.otherHardware);
    // With cameras A, B in the document and controllers B, A, the indices become 1, 0.
    const auto found = std::ranges::find(cameras, controller.GetCamera()->serialNumber, &Camera::serialNumber);
    const auto index = static_cast<int>(found - cameras.begin());
    if (found == cameras.end() || std::ranges::count(indices, index) > 0) return Raise(error.otherHardware);
    indices.push_back(index);
  }
  // The indices all differ, so equal sizes mean that no camera of the document is left without a
  // controller.
  return indices.size() == cameras.size() ? 0 : Raise(error.otherHardware);
}

int Reader::ReadCompensation(xml::Cursor part, Camera& camera) {
  // Stays at the identity, which is what gets marked if the camera has no compensator, while
  // `part` moves on.
  xml::Cursor identity = part;
  identity.Find("Identity");
  if (const int failed = Require(part, "CompensationParameters")) return failed;
  if (const int failed = Mark(identity, FindCompensator(camera))) return failed;
  if (const int failed = ReadMatrix(part, camera.compensationParameters)) return failed;
  // The parameters are also kept in the camera, from where RestoreCompensators can set them again.
  if (const int failed = Mark(part, camera.compensator->SetParameters(camera.compensationParameters))) return failed;

  math::FltMatrix limits;
  if (const int failed = Require(part, "TemperatureMonitoring")) return failed;
  if (const int failed = ReadMatrix(part, limits)) return failed;
  return Mark(part, camera.temperatureMonitor.SetParameters(limits, 0));
}

int Reader::FindCompensator(Camera& camera) const {
  const int failed = ZInitialisationMediator::GetInstance()->GetCompensator(camera.serialNumber, camera.compensator);
  if (!failed) return 0;
  if (!m_uncalibrated) {
    return Raise(error.noCalibration, nullptr,
                 {{"cameraSerial", camera.serialNumber}, {"calibrationPath", m_calibrationPath}});
  }
  IgnoreFault(failed);
  // Cameras without a calibration of their own all share this one object, which the settings do
  // not own.
  camera.compensator = m_uncalibrated;
  return 0;
}

int Reader::ReadArchive(xml::Cursor part, Camera&) {
  if (const int failed = Require(part, "CameraSettingsArchive")) return failed;
  part.Enter();
  if (const int failed = Require(part, "ZArchiveXML")) return failed;
  // Each camera adds one entry here and one to the camera settings, which keeps both lists
  // parallel to the cameras.
  ZOstraCycleSettings& cycle = m_settings.cycleSettings.emplace_back();
  if (Mark(part, ReadCameraSettingsArchive(part.Markup(), cycle, m_settings.cameraSettings.emplace_back())))
    return Push(error.initialising);
  // Both limits are checked per camera, before the layout and the sampling rate are derived from
  // these values.
  if (const int failed =
          Check(part, ZTimestampPacer::IsPossible(cycle.cyclePeriod) && cycle.GetTotalStroberPulses() <= mostMarkers))
    return failed;

  // The first camera decides for all. Its own entry is already in the list when its turn comes, so
  // it gets the bits too.
  if (TriggersItself(m_settings.cycleSettings.front())) {
    cycle.measureMode |= internalTriggerAndPeriodicTimeStamps;
    std::cout << "Enabling INTERNAL_TRIGGER_MODE & TIMESTAMP_PERIODIC" << std::endl;
  }
  // Only the first camera may be in time stamp mode.
  return m_settings.cycleSettings.size() > 1 && cycle.IsTimeStampMode() ? Mark(part, Raise(error.secondMaster)) : 0;
}

int Reader::ReadFiltering(const xml::Cursor& filtering) {
  // The period is in microseconds: 1000 gives 1000 Hz, so both band edges must lie below 500 Hz.
  const double sampling_Hz = 1e6 / m_settings.GetCyclePeriod();
  double passband_Hz = 0, stopband_Hz = 0, attenuation_dB = 0;
  xml::Cursor part = filtering.Inside();
  // The bounds are exclusive. Without an upper one, any finite number above the lower one will do.
  const auto read = [&](const char* name, double& number, auto... bounds) {
    const int failed = Require(part, name);
    return failed ? failed : ReadNumber(part, number, bounds...);
  };
  if (const int failed = read("Passband_Hz", passband_Hz, 0, sampling_Hz / 2)) return failed;
  // Lying above the passband, it makes the width of the transition, their difference, greater than
  // 0.
  if (const int failed = read("Stopband_Hz", stopband_Hz, passband_Hz, sampling_Hz / 2)) return failed;
  if (const int failed = read("Attenuation_dB", attenuation_dB, 0)) return failed;
  if (const int failed = ReadVariationLimits(part)) return failed;

  const ZKaiserFilter::Design design{sampling_Hz, passband_Hz, stopband_Hz - passband_Hz, attenuation_dB};
  const OstraChannels::Layout layout = m_settings.GetLayout();
  // On top of the buffers come the cycles by which the filter lags and its windows. A narrow
  // transition makes a long filter, so the size is judged before the filter is built.
  const double bytes = m_bytes + (design.GetDelay() + 1) * layout.GetBytesPerCycle() +
                       ZFilteredLinearSubsampler::GetWindowBytes(design.GetDelay(), layout.CountMarkers());
  if (const int failed = Check(filtering, bytes <= mostBytes)) return failed;
  const auto coefficients = m_settings.filter.emplace(design).GetCoefficients();
  // Extreme designs may give coefficients that are infinite or no number, and these would spoil
  // every sum they enter.
  return Check(filtering, std::ranges::all_of(coefficients, [](double c) { return std::isfinite(c); }));
}

int Reader::ReadVariationLimits(xml::Cursor& part) {
  // Bound by reference, in the order of declaration, so the numbers go straight into the settings.
  auto& [retention, warningLevel, cutoffLevel] = m_settings.variationLimits;
  const auto read = [&](const char* name, double& number, auto... high) {
    // An absent element is no fault: the default stays.
    return part.Find(name) ? ReadNumber(part, number, 0, high...) : 0;
  };
  // Below 1, so that the monitored sum stays bounded: at 0.9 a steady variation v builds up to v /
  // (1 - 0.9) = 10 v.
  if (const int failed = read("MonitoringRetention", retention, 1)) return failed;
  if (const int failed = read("MonitoringWarningLevel", warningLevel)) return failed;
  if (const int failed = read("MonitoringCutoffLevel", cutoffLevel)) return failed;
  // Defaults count too: a warning level of 12000 without a cutoff level is refused, since 10000 is
  // less.
  return Check(part, cutoffLevel >= warningLevel);
}

}  // namespace

// Needs a new object, because the lists are appended to and not cleared first.
int OstraDeviceSettings::Read(std::string& text, const ZSystemInfoDriver& hardware, const std::string& calibrationPath,
                              ZCalibrationCompensator* uncalibrated) {
  // FindCompensator uses the mediator without a check of its own.
  if (!ZInitialisationMediator::GetInstance()) return Raise(error.noMediator, this);
  xml::Document document;
  if (!document.Parse(text)) return Raise(error.malformedSettings, this);
  const int failed = Reader(*this, calibrationPath, uncalibrated).Read(document.Top(), hardware);
  // The text is replaced only after a fault in a well-formed document, then with the marks in it.
  // Malformed text comes back as it was.
  if (failed) text = document.Markup();
  return failed;
}

// Every camera must have its compensator, as after a successful Read.
void OstraDeviceSettings::RestoreCompensators() const {
  for (const Camera& camera : cameras) camera.compensator->SetParameters(camera.compensationParameters);
}
