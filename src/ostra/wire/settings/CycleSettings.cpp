/*
 * Moves the settings of a cycle between memory, archives and the wire, and copies, compares and
 * prints them. Archives hold named entries, most of them listed in Members, while the wire has the
 * fixed order of Head followed by the controller's interface settings. The two forms differ in
 * order and content, so a new field usually has to be added to both, and to Print. The object owns
 * its interface settings, which may be absent; each method that uses them has to allow for null.
 */
#include "ostra/wire/settings/CycleSettings.h"

#include <numeric>
#include <ostream>

#include "foundation/Catalogue.h"
#include "foundation/Raise.h"

namespace {

// The groups for reading and writing use the same member names, so that Members can pass the
// matching pair for each field.
constexpr struct {
  struct {
    ErrorRow things{8300, Cascade,
                    "ZOstraCycleSettings::ReadObject(ThingsToObserve): Error \n \t "
                    "(OSTRACYCLESETTINGS_READOBJECT_THINGSTOOBSERVE)"};
    ErrorRow exposurePeriod{
        8301, Cascade,
        "ZOstraCycleSettings::ReadObject(ExposurePeriod): Error \n \t (OSTRACYCLESETTINGS_READOBJECT_EXPOSUREPERIOD)"};
    ErrorRow activeInterval{8302, Cascade,
                            "ZOstraCycleSettings::ReadObject(ExposureActiveInterval): Error \n \t "
                            "(OSTRACYCLESETTINGS_READOBJECT_EXPOSUREACTIVEINTERVAL)"};
    ErrorRow interpolationMode{8303, Cascade,
                               "ZOstraCycleSettings::ReadObject(TimeInterpolationMode): Error \n \t "
                               "(OSTRACYCLESETTINGS_READOBJECT_TIMEINTERPOLATIONMODE)"};
    ErrorRow interpolationOffset{8304, Cascade,
                                 "ZOstraCycleSettings::ReadObject(TimeInterpolationOffset): Error \n \t "
                                 "(OSTRACYCLESETTINGS_READOBJECT_TIMEINTERPOLATIONOFFSET)"};
    ErrorRow cyclePeriod{
        8305, Cascade,
        "ZOstraCycleSettings::ReadObject(CyclePeriod): Error \n \t (OSTRACYCLESETTINGS_READOBJECT_CYCLEPERIOD)"};
    ErrorRow measureMode{
        8306, Cascade,
        "ZOstraCycleSettings::ReadObject(MeasureMode): Error \n \t (OSTRACYCLESETTINGS_READOBJECT_MEASUREMODE)"};
    ErrorRow peakIntensity{8307, Cascade,
                           "ZOstraCycleSettings::ReadObject(TargetPeakIntensity): Error \n \t "
                           "(OSTRACYCLESETTINGS_READOBJECT_TARGETPEAKINTENSITY)"};
    ErrorRow voltage{8308, Cascade,
                     "ZOstraCycleSettings::ReadObject(Voltage): Error \n \t (OSTRACYCLESETTINGS_READOBJECT_VOLTAGE)"};
    ErrorRow useTimeStamp{
        8310, Cascade,
        "ZOstraCycleSettings::ReadObject(UseTimeStamp): Error \n \t (OSTRACYCLESETTINGS_READOBJECT_USETIMESTAMP)"};
    ErrorRow pulses{8311, Cascade,
                    "ZOstraCycleSettings::ReadObject(PulsesToSendToStroberPort): Error \n \t "
                    "(OSTRACYCLESETTINGS_READOBJECT_PULSESTOSENDTOSTROBERPORT)"};
    ErrorRow allCycles{8312, Cascade,
                       "ZOstraCycleSettings::ReadObject(GetAllCyclesAtNextCall): Error \n \t "
                       "(OSTRACYCLESETTINGS_READOBJECT_GETALLCYCLESATNEXTCALL)"};
    // From here the codes of reading and writing come in neighbouring pairs, 8326 with 8327 and
    // 8328 with 8329. The earlier pairs lie 13 apart, such as 8300 and 8313, so one code cannot be
    // derived from the other by a fixed offset.
    ErrorRow exchangeMode{8326, Cascade,
                          "ZOstraCycleSettings::ReadObject(DataExchangeMode): Error \n \t "
                          "(OSTRACYCLESETTINGS_READOBJECT_DATAEXCHANGEMODE)"};
    ErrorRow controllerInterface{
        8328, Cascade,
        "ZOstraCycleSettings::ReadObject(ControllerInterfaceSettings): Error \n \t Polymorf Read failed. \n \t "
        "(OSTRACYCLESETTINGS_READOBJECT_CONTROLLERINTERFACESETTINGS)"};
  } reading;
  struct {
    ErrorRow things{8313, Cascade,
                    "ZOstraCycleSettings::WriteObject(ThingsToObserve): Error \n \t "
                    "(OSTRACYCLESETTINGS_WRITEOBJECT_THINGSTOOBSERVE)"};
    ErrorRow exposurePeriod{8314, Cascade,
                            "ZOstraCycleSettings::WriteObject(ExposurePeriod): Error \n \t "
                            "(OSTRACYCLESETTINGS_WRITEOBJECT_EXPOSUREPERIOD)"};
    ErrorRow activeInterval{8315, Cascade,
                            "ZOstraCycleSettings::WriteObject(ExposureActiveInterval): Error \n \t "
                            "(OSTRACYCLESETTINGS_WRITEOBJECT_EXPOSUREACTIVEINTERVAL)"};
    ErrorRow interpolationMode{8316, Cascade,
                               "ZOstraCycleSettings::WriteObject(TimeInterpolationMode): Error \n \t "
                               "(OSTRACYCLESETTINGS_WRITEOBJECT_TIMEINTERPOLATIONMODE)"};
    ErrorRow interpolationOffset{8317, Cascade,
                                 "ZOstraCycleSettings::WriteObject(TimeInterpolationOffset): Error \n \t "
                                 "(OSTRACYCLESETTINGS_WRITEOBJECT_TIMEINTERPOLATIONOFFSET)"};
    ErrorRow cyclePeriod{
        8318, Cascade,
        "ZOstraCycleSettings::WriteObject(CyclePeriod): Error \n \t (OSTRACYCLESETTINGS_WRITEOBJECT_CYCLEPERIOD)"};
    ErrorRow measureMode{
        8319, Cascade,
        "ZOstraCycleSettings::WriteObject(MeasureMode): Error \n \t (OSTRACYCLESETTINGS_WRITEOBJECT_MEASUREMODE)"};
    ErrorRow peakIntensity{8320, Cascade,
                           "ZOstraCycleSettings::WriteObject(TargetPeakIntensity): Error \n \t "
                           "(OSTRACYCLESETTINGS_WRITEOBJECT_TARGETPEAKINTENSITY)"};
    ErrorRow voltage{8321, Cascade,
                     "ZOstraCycleSettings::WriteObject(Voltage): Error \n \t (OSTRACYCLESETTINGS_WRITEOBJECT_VOLTAGE)"};
    ErrorRow useTimeStamp{
        8323, Cascade,
        "ZOstraCycleSettings::WriteObject(UseTimeStamp): Error \n \t (OSTRACYCLESETTINGS_WRITEOBJECT_USETIMESTAMP)"};
    ErrorRow pulses{8324, Cascade,
                    "ZOstraCycleSettings::WriteObject(PulsesToSendToStroberPort): Error \n \t "
                    "(OSTRACYCLESETTINGS_WRITEOBJECT_PULSESTOSENDTOSTROBERPORT)"};
    ErrorRow allCycles{8325, Cascade,
                       "ZOstraCycleSettings::WriteObject(GetAllCyclesAtNextCall): Error \n \t "
                       "(OSTRACYCLESETTINGS_WRITEOBJECT_GETALLCYCLESATNEXTCALL)"};
    ErrorRow exchangeMode{8327, Cascade,
                          "ZOstraCycleSettings::WriteObject(DataExchangeMode): Error \n \t "
                          "(OSTRACYCLESETTINGS_WRITEOBJECT_DATAEXCHANGEMODE)"};
    ErrorRow controllerInterface{8329, Cascade,
                                 "ZOstraCycleSettings::WriteObject(ControllerInterfaceSettings): Error \n \t "
                                 "(OSTRACYCLESETTINGS_WRITEOBJECT_CONTROLLERINTERFACESETTINGS)"};
  } writing;
  ErrorRow decoding{8330, Cascade, "ZOstraCycleSettings::Decode(): Error \n \t (OSTRACYCLESETTINGS_DECODE)"};
  ErrorRow unknownInterface{
      8331, Root,
      "ZOstraCycleSettings::Decode(ControllerInterfaceSettings): Error \n \t Decode of the controllerInterface "
      "settings failed.  \n \t (OSTRACYCLESETTINGS_DECODE_CONTROLLERINTERFACESETTINGS)"};
  ErrorRow encoding{8332, Cascade, "ZOstraCycleSettings::Encode(): Error \n \t (OSTRACYCLESETTINGS_ENCODE)"};
  ErrorRow noExchangeMode{
      8333, Root,
      "ZOstraCycleSettings::IsCompatible(ControllerInterfaceSettings): Error \n \t Null pointers instead of valid "
      "DataExchangeMode.  \n \t (ZOSTRACYCLESETTINGS_ISCOMPATIBLE_NODATAEXCHANGEMODE)"};
  ErrorRow otherTiming{8334, Root,
                       "ZOstraCycleSettings::IsCompatible(ControllerInterfaceSettings): Error \n \t Strober timing "
                       "parameters do not match.  \n \t (ZOSTRACYCLESETTINGS_ISCOMPATIBLE_STROBERTIMING)"};
  ErrorRow otherExposures{8335, Root,
                          "ZOstraCycleSettings::IsCompatible(ControllerInterfaceSettings): Error \n \t Number of "
                          "exposures do not match.  \n \t (ZOSTRACYCLESETTINGS_ISCOMPATIBLE_EXPOSURES)"};
  ErrorRow otherTransfer{8336, Root,
                         "ZOstraCycleSettings::IsCompatible(ControllerInterfaceSettings): Error \n \t Data transfer "
                         "modes do not match.  \n \t (ZOSTRACYCLESETTINGS_ISCOMPATIBLE_DATATRANSFERMODE)"};
} error;

// All fields that are sent before those of the controller's interface.
void Head(auto& m, auto&& interfaceId, auto& io) {
  // Measuring, encoding and decoding all run through this one list, which keeps their order and
  // types alike. The interface id comes last, because a receiver must know which class to create
  // before it meets that class's fields. It is a forwarding reference so that it accepts a
  // temporary when sending and a variable to be filled when decoding.
  io(m.thingsToObserve, m.timeInterpolationMode, m.timeInterpolationOffset, m.exposurePeriod, m.exposureActiveInterval,
     m.cyclePeriod, m.measureMode, m.targetPeakIntensity, m.voltage, m.markerActivationDelay, m.useTimeStamp,
     m.pulsesToSendToStroberPort, m.getAllCyclesAtNextCall, m.dataExchangeMode, interfaceId);
}

// Hands ownership over with a narrower type; null stays null. The cast is unchecked, so a caller
// must already know that the object is a kind of interface settings: by its source when cloning,
// by the class id when reading or decoding.
std::unique_ptr<ZControllerInterfaceSettings> AsInterface(std::unique_ptr<ZAnyObject> object) {
  return std::unique_ptr<ZControllerInterfaceSettings>(static_cast<ZControllerInterfaceSettings*>(object.release()));
}

}  // namespace

extern const Catalogue cycleSettingsCatalogue{error};

// Lists the archived fields that need no object of their own, each with its own pair of errors.
// The observed things, the exchange mode and the interface are archived separately, and the marker
// delay is not archived at all. Assignment and IsEqual therefore handle these four by hand, next
// to the helpers for the listed fields.
void ZOstraCycleSettings::Members(auto& io) {
  using Self = ZOstraCycleSettings;
  const auto& read = error.reading;
  const auto& write = error.writing;
  io("ExposurePeriod", &Self::exposurePeriod, read.exposurePeriod, write.exposurePeriod);
  io("ExposureActiveInterval", &Self::exposureActiveInterval, read.activeInterval, write.activeInterval);
  io("TimeInterpolationMode", &Self::timeInterpolationMode, read.interpolationMode, write.interpolationMode);
  io("TimeInterpolationOffset", &Self::timeInterpolationOffset, read.interpolationOffset, write.interpolationOffset);
  io("CyclePeriod", &Self::cyclePeriod, read.cyclePeriod, write.cyclePeriod);
  io("MeasureMode", &Self::measureMode, read.measureMode, write.measureMode);
  io("TargetPeakIntensity", &Self::targetPeakIntensity, read.peakIntensity, write.peakIntensity);
  io("Voltage", &Self::voltage, read.voltage, write.voltage);
  io("UseTimeStamp", &Self::useTimeStamp, read.useTimeStamp, write.useTimeStamp);
  io("PulsesToSendToStroberPort", &Self::pulsesToSendToStroberPort, read.pulses, write.pulses);
  io("GetAllCyclesAtNextCall", &Self::getAllCyclesAtNextCall, read.allCycles, write.allCycles);
}

ZOstraCycleSettings& ZOstraCycleSettings::operator=(const ZOstraCycleSettings& other) {
  // Self-assignment must change nothing. Without this line it would reduce several set exchange
  // modes to one and replace the interface settings by a clone, leaving pointers to the old ones
  // dangling.
  if (this == &other) return *this;
  CopySettings(other, *this);
  thingsToObserve = other.thingsToObserve;
  markerActivationDelay = other.markerActivationDelay;
  // Going through the code leaves exactly one mode set in the copy. A source with no mode set
  // gives StreamAll.
  dataExchangeMode.Set(other.GetDataExchangeModeCode());
  const auto& interface = other.controllerInterfaceSettings;
  // Two objects cannot share one unique_ptr, so the interface settings are cloned. A source
  // without any also clears those held here.
  controllerInterfaceSettings = interface ? AsInterface(interface->Clone()) : nullptr;
  return *this;
}

void ZOstraCycleSettings::CopyFrom(const ZAnyObject* other) {
  // The cast gives null for a null pointer and for an object of another class, and then the
  // settings stay as they are.
  if (const auto* source = dynamic_cast<const ZOstraCycleSettings*>(other)) *this = *source;
}

int ZOstraCycleSettings::GetTotalStroberPulses() const {
  // The start value 0 makes the sum an int, so it does not wrap at 16 bits: two ports with 40000
  // pulses each give 80000, not 14464.
  return std::accumulate(pulsesToSendToStroberPort.begin(), pulsesToSendToStroberPort.end(), 0);
}

bool ZOstraCycleSettings::IsEqual(const ZOstraCycleSettings& other) const {
  const auto &mine = controllerInterfaceSettings, &theirs = other.controllerInterfaceSettings;
  // Two absent interfaces are equal, and one absent interface differs from any present one. Only
  // when both exist are their contents compared; otherwise comparing the pointers gives the right
  // answer.
  return AreEqualSettings(*this, other) && thingsToObserve == other.thingsToObserve &&
         markerActivationDelay == other.markerActivationDelay && dataExchangeMode.IsEqual(other.dataExchangeMode) &&
         (mine && theirs ? mine->IsEqual(*theirs) : mine == theirs);
}

// Checks timing, then exposures, then data transfer, and reports only the first group that
// differs. Fields outside these groups, such as voltage or the observed things, may differ freely.
int ZOstraCycleSettings::IsCompatible(const ZOstraCycleSettings& other) const {
  // The exclusive or marks the differing bits of the measure modes, and the mask keeps only the
  // strober bit. Modes 5 and 4 differ in bit 1 and are refused; 68 and 4 differ in bit 64 and pass
  // this test.
  if (cyclePeriod != other.cyclePeriod || exposurePeriod != other.exposurePeriod ||
      exposureActiveInterval != other.exposureActiveInterval ||
      timeInterpolationOffset != other.timeInterpolationOffset || (measureMode ^ other.measureMode) & StroberTiming) {
    return Raise(error.otherTiming, this);
  }
  // Ports are compared one by one, not by their total: 10 pulses on the first port do not match 10
  // on the second.
  if (pulsesToSendToStroberPort != other.pulsesToSendToStroberPort) return Raise(error.otherExposures, this);
  const bool sameTransfer = useTimeStamp == other.useTimeStamp && dataExchangeMode.IsEqual(other.dataExchangeMode);
  return sameTransfer ? 0 : Raise(error.otherTransfer, this);
}

void ZOstraCycleSettings::Print(std::ostream& text) const {
  // The unary plus turns the 8-bit values into int. Without it the stream would print them as
  // characters instead of numbers.
  text << "\nOstra cycle settings \n=================== \n"
       << "\n\tThingsToObserve = " << thingsToObserve << "\n\tTimeInterpolationMode = " << timeInterpolationMode
       << "\n\tTimeInterpolationOffset = " << timeInterpolationOffset << "\n\tExposurePeriod = " << exposurePeriod
       << "\n\tExposureActiveInterval = " << exposureActiveInterval << "\n\tCyclePeriod = " << cyclePeriod
       << "\n\tMeasureMode = " << +measureMode << "\n\tTargetPeakIntensity = " << targetPeakIntensity
       << "\n\tVoltage = " << +voltage << "\n\tMarkerActivationDelay = " << markerActivationDelay
       << "\n\tUseTimeStamp = " << useTimeStamp;
  dataExchangeMode.Print(text);
  if (controllerInterfaceSettings) controllerInterfaceSettings->Print(text);
  for (int port = 0; const std::uint16_t pulses : pulsesToSendToStroberPort) {
    text << "\n\tPulsesToSendToStroberPort" << port++ << " = " << pulses;
  }
  text << "\n\tGetAllCyclesAtNextCall = " << getAllCyclesAtNextCall << '\n';
}

// Reads entries in the order in which WriteObject writes them. A failure returns at once, and what
// was read before it stays in the object, so the settings may then be a mixture of old and new.
int ZOstraCycleSettings::ReadObject(ZArchive& archive) {
  std::unique_ptr<ZThingsToObserve> things;
  if (archive.ReadObject("ThingsToObserve", things)) return Push(error.reading.things, this);
  thingsToObserve = things->word;
  // A failure in the listed fields is passed on as it is, without a further error from this
  // method.
  if (const int failed = ReadSettings(archive, *this)) return failed;

  std::unique_ptr<ZDataExchangeMode> mode;
  if (archive.ReadObject("DataExchangeMode", mode)) return Push(error.reading.exchangeMode, this);
  dataExchangeMode = *mode;
  // Must follow ReadSettings, because it replaces the value just read from the archive: 0 if
  // StreamAll is set, even together with other modes, and 1 otherwise.
  getAllCyclesAtNextCall = !dataExchangeMode.Is(ExchangeMode::StreamAll);

  std::unique_ptr<ZAnyObject> interface;
  // The archive decides which class is created, and the base class id states what kind is wanted.
  // The result goes to a local pointer first, so a failure leaves the present interface settings
  // in place.
  if (archive.ReadPolymorfObject(interface, ZControllerInterfaceSettings::classId)) {
    return Push(error.reading.controllerInterface, this);
  }
  controllerInterfaceSettings = AsInterface(std::move(interface));
  return 0;
}

int ZOstraCycleSettings::WriteObject(ZArchive& archive) {
  // The word is wrapped in an object of its own, since ReadObject expects an object under this
  // name and not a plain number.
  ZThingsToObserve things;
  things.word = thingsToObserve;
  if (archive.WriteObject("ThingsToObserve", things)) return Push(error.writing.things, this);
  if (const int failed = WriteSettings(archive, *this)) return failed;
  if (archive.WriteObject("DataExchangeMode", dataExchangeMode)) return Push(error.writing.exchangeMode, this);
  // Without interface settings this entry is left out. Settings that are to be read back need one,
  // if only a plain ZControllerInterfaceSettings.
  if (controllerInterfaceSettings && archive.WriteObject("ControllerInterfaceSettings", controllerInterfaceSettings)) {
    return Push(error.writing.controllerInterface, this);
  }
  return 0;
}

std::size_t ZOstraCycleSettings::GetEncodedSize() const {
  ByteMeasure measure;
  // Only the width of the id counts here, so a zero stands in for the real one. The interface adds
  // the size of its own fields, just as Encode appends them.
  Head(*this, std::int16_t{}, measure);
  return measure.Size() + (controllerInterfaceSettings ? controllerInterfaceSettings->GetEncodedSize() : 0);
}

int ZOstraCycleSettings::Encode(ByteWriter& body) const {
  const auto& interface = controllerInterfaceSettings;
  // An id of 0 tells the receiver that no interface fields follow.
  Head(*this, interface ? interface->GetClassId() : std::int16_t{}, body);
  if (interface) interface->Encode(body);
  // Checked once at the end, after the interface has written to the same body.
  return body.IsGood() ? 0 : Raise(error.encoding, this);
}

// Fills this object directly, so after a failure it may hold some of the new values.
int ZOstraCycleSettings::Decode(ByteReader& body) {
  std::int16_t interfaceId = 0;
  Head(*this, interfaceId, body);
  // Dropped before the id is examined, so that neither an id of 0 nor an unknown one leaves the
  // former interface beside new settings.
  controllerInterfaceSettings.reset();
  if (interfaceId != 0) {
    // The id comes from the sender and chooses the class to create, so it is tested before the
    // unchecked cast. 89 and 92 are accepted, while 83, the id of the cycle settings themselves,
    // is refused.
    if (!IsKindOf(interfaceId, ZControllerInterfaceSettings::classId)) return Raise(error.unknownInterface, this);
    controllerInterfaceSettings = AsInterface(CreateObject(interfaceId));
    controllerInterfaceSettings->Decode(body);
  }
  return body.IsGood() ? 0 : Raise(error.decoding, this);
}
