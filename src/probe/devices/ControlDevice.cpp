/*
 * Turns the button events of the probes into text messages and publishes them. The device hands
 * itself to the shared driver when it is built and withdraws when it is destroyed; in between, the
 * driver calls EmitButtonEventMessage for each button event it receives. Nothing here can be
 * configured, so Configure merely moves the device to its initialised state.
 */
#include "probe/devices/ControlDevice.h"

#include "foundation/Catalogue.h"
#include "foundation/Logger.h"

namespace {

// A row's number is the trace id of its class times 100, plus the row: 1509 for the idle state
// gives 150900, 1511 for the running state gives 151100.
constexpr struct {
  ErrorRow emitting{
      150000, Cascade,
      "ZProbeControlDevice::EmitButtonEventMessage() \n\t Error (ZPROBECONTROLDEVICE_EMITBUTTONEVENTMESSAGE)"};
  ErrorRow initialisingIdle{
      150900, Cascade,
      "ZProbeControlDeviceStateIdle::Initialise() \n\t Error (ZPROBECONTROLDEVICESTATEIDLE_INITIALISE)"};
  ErrorRow initialisingRunning{
      151100, Cascade,
      "ZProbeControlDeviceStateRunning::Initialise() \n\t Error (ZPROBECONTROLDEVICESTATERUNNING_INITIALISE)"};
} error;

constexpr int traceId = 1500;
enum Trace { Emitting = 1 };
constexpr TraceNames names[] = {{traceId, "ZProbeControlDevice", {{Emitting, "EmitButtonEventMessage"}}},
                                {1509, "ZProbeControlDeviceStateIdle"},
                                {1510, "ZProbeControlDeviceStateInitialised"},
                                {1511, "ZProbeControlDeviceStateRunning"},
                                {1512, "ZProbeControlDeviceStateError"}};

// The switch has no default, so a compiler can warn when an enumerator is added. A value outside
// the four gives an empty word, and the message then ends in its comma, as in "WPX-1234,0,".
const char* Word(ProbeButtonEvent event) {
  switch (event) {
    case ProbeButtonEvent::ShortPressed: return "SHORTPRESSED";
    case ProbeButtonEvent::ShortReleased: return "SHORTRELEASED";
    case ProbeButtonEvent::LongPressed: return "LONGPRESSED";
    case ProbeButtonEvent::LongReleased: return "LONGRELEASED";
  }
  return "";
}

}  // namespace

extern const Catalogue probeControlDeviceCatalogue{error, names};

// The registration goes through m_driver because the parameter is empty after the move. It may
// open the driver's listener at once, if the feedback device is already there.
ZProbeControlDevice::ZProbeControlDevice(std::shared_ptr<ZProbeDriver> driver, const DeviceContext& context)
    : ZControlDevice(context.actionQueue, context.core), m_driver(std::move(driver)) {
  m_driver->SetControlDevice(this);
}

// The body runs before m_driver is released, so the driver still exists here and does not keep a
// pointer to a destroyed device.
ZProbeControlDevice::~ZProbeControlDevice() { m_driver->SetControlDevice(nullptr); }

int ZProbeControlDevice::EmitButtonEventMessage(const std::string& serialNumber, std::uint16_t button,
                                                ProbeButtonEvent event) {
  LogTrace(traceId, Emitting, this, button);
  m_lastMessage = serialNumber + "," + std::to_string(button) + "," + Word(event);
  // A result other than zero is a failure. The early return then skips the clearing below, which
  // is how the text survives for Dump.
  if (AnnounceMessage(m_lastMessage)) return Push(error.emitting, this);
  m_lastMessage.clear();
  return 0;
}

int ZProbeControlDevice::GetDescription(std::string& description) {
  description = "<Configuration/>";
  return 0;
}

int ZProbeControlDevice::Configure(std::string&) {
  // The row is chosen before the change of state, because afterwards GetState() could no longer
  // tell where the attempt began. Any state other than Idle is reported with the running row.
  const int code = GetState() == SimpleState::Idle ? error.initialisingIdle : error.initialisingRunning;
  return Change(SimpleState::Initialised) ? Push(code, this) : 0;
}

int ZProbeControlDevice::Dump(xml::Cursor element) const {
  BeginDump(element, "ZProbeControlDevice", this).Add("m_lastMessage", m_lastMessage);
  return 0;
}
