/*
 * Connects the feedback device to the driver interface of the controller. Configuring moves the
 * device to its initialised state, describing it copies the controller's identity into XML, and
 * going idle resets the controller. The controller may be null, so each use of it is guarded.
 */
#include "probe/rl/ControllerFeedbackDevice.h"

#include "foundation/Catalogue.h"

namespace {

constexpr struct {
  ErrorRow initialisingIdle{1263100, Cascade,
                            "ZRLControllerFeedbackDeviceStateIdle::Initialise() Error. \n\t "
                            "(ZRLCONTROLLERFEEDBACKDEVICESTATEIDLE_INITIALISE)"};
  ErrorRow initialisingRunning{1263300, Cascade,
                               "ZRLControllerFeedbackDeviceStateRunning::Initialise() Error. \n\t "
                               "(ZRLCONTROLLERFEEDBACKDEVICESTATERUNNING_INITIALISE)"};
} error;

// The trace numbers match the leading digits of the error codes: 12631 goes with 1263100, 12633
// with 1263300.
constexpr TraceNames names[] = {{12630, "ZRLControllerFeedbackDevice"},
                                {12631, "ZRLControllerFeedbackDeviceStateIdle"},
                                {12633, "ZRLControllerFeedbackDeviceStateRunning"}};

}  // namespace

extern const Catalogue controllerFeedbackDeviceCatalogue{error, names};

ZRLControllerFeedbackDevice::ZRLControllerFeedbackDevice(std::shared_ptr<ZFeedbackIODriverInterface> controller)
    : m_controller(std::move(controller)) {}

// No number is refused, and the channel refers back to this device, which it is given by
// reference.
int ZRLControllerFeedbackDevice::GetFeedbackChannel(int channelNumber, std::unique_ptr<ZFeedbackChannel>& channel) {
  channel = std::make_unique<ZFeedbackChannel>(*this, channelNumber);
  return 0;
}

int ZRLControllerFeedbackDevice::GetDescription(std::string& description) {
  xml::Document document;
  xml::Cursor element = document.Top();
  element.Add("Configuration");
  // Without a controller the description is still valid XML, with an empty Configuration.
  if (m_controller) {
    element.Enter();
    element.Add("ControllerSerial", m_controller->GetControllerSerial());
    element.Add("HardwareSerial", m_controller->GetHardwareSerial());
    element.Add("NumberOfAnalogChannels", m_controller->GetNumberOfAnalogChannels());
    element.Add("FpgaVersion", m_controller->GetFpgaVersion());
  }
  description = document.Markup();
  return 0;
}

int ZRLControllerFeedbackDevice::Configure(std::string&) {
  // Chosen before Change is called, because that call may alter the state. Any state but idle
  // takes the running code.
  const int code = GetState() == SimpleState::Idle ? error.initialisingIdle : error.initialisingRunning;
  return Change(SimpleState::Initialised) ? Push(code, this) : 0;
}

int ZRLControllerFeedbackDevice::Transit(SimpleState, SimpleState to) {
  // The result of Reset is dropped, so a controller that fails to reset does not keep the device
  // from going idle.
  if (m_controller && to == SimpleState::Idle) m_controller->Reset();
  return 0;
}
