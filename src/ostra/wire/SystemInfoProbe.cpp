/*
 * Prints the identity of a probe together with that of the service that drives it and its timing
 * board, and registers the trace name of the class.
 */
#include "ostra/wire/SystemInfoProbe.h"

#include <ostream>

#include "foundation/Catalogue.h"

namespace {

constexpr std::int32_t traceId = 423;
constexpr TraceNames names[] = {{traceId, "ZSystemInfoProbe"}};

// The record keeps these numbers as signed 16-bit values, so those above 32767 are stored as
// negative. The cast brings them back: -25536 prints as 40000, and the initial port number -1 as
// 65535.
std::string Unsigned(std::int16_t number) { return std::to_string(static_cast<std::uint16_t>(number)); }

}  // namespace

// The empty first part means that this catalogue has no error rows, only trace names.
extern const Catalogue systemInfoProbeCatalogue{{}, names};

void ZSystemInfoProbe::Print(std::ostream& text) const {
  text << "PROBEPROCESS SYSTEM INFORMATION: \n  Software version:       " << softwareVersion
       << "\n                          built " << buildDate << "\n  IP address:             " << ipAddress << "\n\n";
  timingBoardInfo.Print(text);
  // A number outside the enumeration also prints as "No Probe".
  const char* const type = probeType == Wand ? "Wand" : probeType == TesselProbe ? "Tessel Probe" : "No Probe";
  // The tip number is compared with noTip before it is formatted, so 127 never appears as a
  // number.
  text << "CONNECTED PPROBE SYSTEM INFORMATION:\nSerial Number:             " << probeSerialNumber
       << "\nEmbedded Software Version: " << probeSoftwareVersion << "\nNumber of leds             "
       << Unsigned(numberOfMarkers) << "\nProbe type:                " << type << "\nPort number                "
       << Unsigned(portNumber)
       << "\nProbe Tip Number:          " << (tipNumber == noTip ? "No Tip" : Unsigned(tipNumber)) << std::endl;
}
