/*
 * Puts the probes of the shared driver behind numbered feedback channels. Configure keeps the
 * settings text and asks for Initialised; CommonInitialise then reads the text into records,
 * rebuilds the table of serial numbers and hands the records to the driver. SendFeedbackMessage
 * finds the probe through that table, so it refuses channel numbers until settings have been read.
 */
#include "probe/devices/FeedbackDevice.h"

#include "probe/devices/FeedbackErrors.h"
#include "probe/devices/FeedbackText.h"

namespace {

constexpr const auto& error = probeFeedbackError;
using enum SimpleState;

constexpr TraceNames names[] = {{1504, "ZProbeFeedbackDevice"},
                                {1505, "ZProbeFeedbackDeviceStateIdle"},
                                {1506, "ZProbeFeedbackDeviceStateInitialised"},
                                {1507, "ZProbeFeedbackDeviceStateRunning"},
                                {1508, "ZProbeFeedbackDeviceStateError"}};

}  // namespace

// A const object at namespace scope is private to its file by default; extern lets the module's
// list refer to it.
extern const Catalogue probeFeedbackDeviceCatalogue{probeFeedbackError, names};

ZProbeFeedbackDevice::ZProbeFeedbackDevice(std::shared_ptr<ZProbeDriver> driver) : m_driver(std::move(driver)) {
  m_driver->SetFeedbackDevice(this);
}

// The driver is shared and may outlive this device, so it must not keep the pointer.
ZProbeFeedbackDevice::~ZProbeFeedbackDevice() { m_driver->SetFeedbackDevice(nullptr); }

// With two probes the channels are 0 to 5: 5 / 3 is 1 and passes, 6 / 3 is 2 and fails. The sign
// needs its own test because -1 / 3 rounds to 0.
bool ZProbeFeedbackDevice::HasChannel(int channelNumber) const {
  return channelNumber >= 0 && channelNumber / channelsPerProbe < std::ssize(m_feedbackChannel2serial);
}

int ZProbeFeedbackDevice::GetFeedbackChannel(int channelNumber, std::unique_ptr<ZFeedbackChannel>& channel) {
  if (!HasChannel(channelNumber)) return Raise(error.noChannel, this);
  channel = std::make_unique<ZFeedbackChannel>(*this, channelNumber);
  return 0;
}

int ZProbeFeedbackDevice::SendFeedbackMessage(int channelNumber, const std::string& message) {
  if (!HasChannel(channelNumber)) return Raise(error.noChannelToSend, this);
  const std::string& serialNumber = m_feedbackChannel2serial[channelNumber / channelsPerProbe];
  // Channel 4 is channel 1 of the second probe, its LedChannel.
  return m_driver->OnFeedbackMessage(serialNumber, channelNumber % channelsPerProbe, message)
             ? Push(error.sending, this)
             : 0;
}

int ZProbeFeedbackDevice::GetDescription(std::string& description) {
  description = m_driver->Describe();
  return 0;
}

int ZProbeFeedbackDevice::Configure(std::string& settings) {
  // The state is read before Change, which may alter it.
  const int code = GetState() == Idle ? error.initialisingIdle : error.initialisingRunning;
  m_initialisationXML = settings;
  if (!Change(Initialised)) return 0;
  // On failure the caller gets the text back with the marks that ReadProbeSettings put into it.
  settings = m_initialisationXML;
  return Push(code, this);
}

int ZProbeFeedbackDevice::Transit(SimpleState, SimpleState to) {
  if (to == Idle) m_driver->ResetFeedback();
  return to == Initialised ? CommonInitialise() : 0;
}

int ZProbeFeedbackDevice::CommonInitialise() {
  std::vector<ZProbeSettingsRecord> probes;
  // A failed read returns before the table is touched, so the former channels stay.
  if (const int failed = ReadProbeSettings(m_initialisationXML, probes)) return failed;
  m_feedbackChannel2serial.clear();
  for (const ZProbeSettingsRecord& probe : probes) m_feedbackChannel2serial.push_back(probe.serialNumber);
  return m_driver->Initialise(probes) ? Push(error.initialisingDriver, this) : 0;
}

int ZProbeFeedbackDevice::Poll(SimpleState state) {
  // The state is the index, so the order must be that of SimpleState. Error has no entry and must
  // not get as far as the lookup.
  constexpr int errorNotReached[] = {error.pollingIdle, error.pollingInitialised, error.pollingRunning};
  if (!m_driver->HandleEvents()) return 0;
  const int failed = Push(error.pollingDriver, this);
  if (state != Error) return FallBack(state, failed, errorNotReached[static_cast<int>(state)]);
  // In Error there is no state to fall back to, so the failure is dismissed and polling goes on.
  Dismiss(failed, this);
  return 0;
}

int ZProbeFeedbackDevice::Dump(xml::Cursor element) const {
  xml::Cursor inside = BeginDump(element, "ZProbeFeedbackDevice", this);
  inside.Add("m_initialisationXML");
  inside.SetCData(m_initialisationXML);
  inside.Add("m_feedbackChannel2serial");
  xml::Cursor list = inside.Inside();
  for (std::size_t i = 0; i < m_feedbackChannel2serial.size(); ++i) {
    // The number is the position of the probe; its channels begin at three times that.
    list.Add("Channel", i);
    list.Add("Serial", m_feedbackChannel2serial[i]);
  }
  inside.Add("ProbeDriver");
  m_driver->Dump(inside);
  return 0;
}
