/*
 * Drives the analog outputs of one I/O driver as channels numbered by connector. CommonInitialise
 * reads the settings and builds the list of used connectors, the conventions and the channel
 * group. SendValue translates a channel number into a position in that list and puts the value
 * into the group; once the group holds a cycle, PutValue hands it to the driver. Going idle sends
 * rest values the same way.
 */
#include "probe/rl/AnalogOutputDevice.h"

#include <algorithm>

#include "foundation/CommonErrors.h"
#include "foundation/Logger.h"
#include "probe/rl/AnalogOutputErrors.h"
#include "probe/rl/AnalogSettings.h"

namespace {

constexpr const auto& error = analogOutputError;
using enum SimpleState;

constexpr int traceId = 12600;
// Each number goes to LogTrace together with traceId and is paired with a method name in the table
// below.
enum Trace { GettingChannel = 1, GettingType, Sending, Initialising, Describing };
constexpr TraceNames names[] = {{traceId,
                                 "ZAnalogOutputDevice",
                                 {{GettingChannel, "GetOutputChannel"},
                                  {GettingType, "GetValueDataType"},
                                  {Sending, "SendValue"},
                                  {Initialising, "CommonInitialise"},
                                  {Describing, "Describe"}}},
                                {12601, "ZAnalogOutputDeviceStateIdle"},
                                {12602, "ZAnalogOutputDeviceStateInitialised"},
                                {12603, "ZAnalogOutputDeviceStateRunning"},
                                {12604, "ZAnalogOutputDeviceStateError"}};

const char* TypeName(ZValueType type) {
  switch (type) {
    case ZValueType::Scalar: return "1D";
    case ZValueType::Point: return "3D";
    case ZValueType::Pose: return "6D";
    default: return "unknown";
  }
}

// What an output gets when the device goes idle; null for a type that has no such value.
std::unique_ptr<ZValue> RestValue(ZValueType type) {
  ZValue1D zero;
  zero.SetValue(0);
  ZValue3D origin;
  origin.SetVector({0, 0, 0, 1});
  ZValue6D identity;
  // The candidates live on the stack, so the caller gets a clone of the one whose type fits.
  for (ZValue* value : std::initializer_list<ZValue*>{&zero, &origin, &identity}) {
    value->SetStatus(0);
    if (value->GetType() == type) return value->Clone();
  }
  return nullptr;
}

}  // namespace

// As a const object it needs extern to be visible to other files.
extern const Catalogue analogOutputDeviceCatalogue{analogOutputError, names};

ZAnalogOutputDevice::ZAnalogOutputDevice(std::string identity, std::unique_ptr<ZAnalogOutputIODriverInterface> driver)
    : m_identity(std::move(identity)), m_driver(std::move(driver)) {}

// With connectors 2 and 5 in use, channel 5 is at position 1 and channel 3 has none. The position
// counts in the channel group, the connector number in the driver's own arrays.
std::optional<int> ZAnalogOutputDevice::FindPosition(int channelNumber) const {
  const auto found = std::ranges::find(m_usedConnectors, channelNumber);
  if (found == m_usedConnectors.end()) return std::nullopt;
  return static_cast<int>(found - m_usedConnectors.begin());
}

int ZAnalogOutputDevice::GetOutputChannel(int channelNumber, std::unique_ptr<ZOutputChannel>& channel) {
  LogTrace(traceId, GettingChannel, this);
  channel = FindPosition(channelNumber) ? std::make_unique<ZOutputChannel>(*this, channelNumber) : nullptr;
  return channel ? 0 : Raise(error.noChannel, this);
}

int ZAnalogOutputDevice::GetValueDataType(int channelNumber, ZValueType& type) const {
  LogTrace(traceId, GettingType, this);
  if (!FindPosition(channelNumber)) return Raise(error.noChannelForType, this);
  // The driver has one type for all its outputs, so the channel number serves just for the check.
  // A used connector implies a driver, since CommonInitialise refuses to go on without one.
  type = m_driver->GetDataType();
  return 0;
}

int ZAnalogOutputDevice::SendValue(int channelNumber, const ZValue* value) {
  LogTrace(traceId, Sending, this);
  if (GetState() == Error) return 0;  // the measurement goes on without this device, unless it is critical
  if (!m_driver) return Raise(error.noDriverToSend, this);
  // The group does not exist until CommonInitialise has succeeded in reading settings.
  if (!m_channelGroup) return Raise(error.noBuffer, this);
  if (const auto position = FindPosition(channelNumber)) return PutValue(*position, value);
  Raise(error.noChannel, this);
  return Push(error.sending, this);
}

int ZAnalogOutputDevice::PutValue(int position, const ZValue* value) {
  if (m_channelGroup->PushBack(position, value)) return Push(error.sending, this);
  // Until a cycle is there, the value just waits in the group.
  if (m_channelGroup->GetNumberOfCycles() == 0) return 0;
  // A failure of the driver is dismissed, and the cycle is removed below all the same, so that
  // later values do not queue behind it.
  if (const int failed = m_driver->SetOutputChannelGroup(*m_channelGroup, m_conventions)) Dismiss(failed, this);
  m_channelGroup->PopFront();
  return 0;
}

void ZAnalogOutputDevice::EndAnnouncement(bool isKept) {
  if (m_channelGroup) m_channelGroup->EndAnnouncement(isKept);
}

void ZAnalogOutputDevice::DropIncompleteCycles() {
  if (m_channelGroup) m_channelGroup->DropIncompleteCycles();
}

int ZAnalogOutputDevice::ClearChannels() {
  // Leftover values would mix with the rest values, so they go first.
  DropIncompleteCycles();
  // This also covers a device without a driver, which has no used connectors; the next line needs
  // the driver.
  if (m_usedConnectors.empty()) return 0;
  const std::unique_ptr<ZValue> rest = RestValue(m_driver->GetDataType());
  if (!rest) return Raise(commonError.notImplemented, this);
  for (int position = 0; position < std::ssize(m_usedConnectors); ++position) {
    if (PutValue(position, rest.get())) return Push(error.clearing, this);
  }
  return 0;
}

int ZAnalogOutputDevice::GetDescription(std::string& description) {
  LogTrace(traceId, Describing, this);
  xml::Document document;
  xml::Cursor element = document.Top();
  element.Add("Configuration");
  // Without a driver the description is an empty Configuration element.
  if (m_driver) {
    element.Enter();
    element.Add("NumberOfAnalogConnectors", m_driver->GetNumberOfAnalogConnectors());
    element.Add("DataType", TypeName(m_driver->GetDataType()));
  }
  description = document.Markup();
  return 0;
}

int ZAnalogOutputDevice::Configure(std::string& settings) {
  const int code = GetState() == Idle ? error.initialisingIdle : error.initialisingRunning;
  // CommonInitialise works on this copy; after a failure it goes back to the caller.
  m_settings = settings;
  if (!Change(Initialised)) return 0;
  settings = m_settings;
  return Push(code, this);
}

int ZAnalogOutputDevice::Transit(SimpleState from, SimpleState to) {
  if (to == Initialised)
    return CommonInitialise() ? Push(from == Idle ? error.leavingIdle : error.leavingRunning, this) : 0;
  // There is no direct way from Error to Running.
  if (to == Running && from == Error) return Raise(commonError.notImplemented, this);
  if (to != Idle) return 0;
  m_settings.clear();
  const int failed = ClearChannels();
  // A running device goes idle even when its outputs could not be cleared; from other states the
  // failure is returned.
  if (!failed || from != Running) return failed;
  Dismiss(failed, this);
  return 0;
}

int ZAnalogOutputDevice::CommonInitialise() {
  LogTrace(traceId, Initialising, this);
  if (!m_driver) return Raise(error.noDriver, this);
  AnalogSettings settings;
  // The settings go into a local first, so a failed read leaves the former channels in place.
  if (const int failed = ReadAnalogSettings(m_settings, *m_driver, settings)) return failed;

  // Scalings and conventions have an entry for every connector of the driver, while the group has
  // one for each used connector. With 4 connectors and 1 and 3 in use, that is 4 entries against
  // 2. Unused connectors keep convention 0 and the default scaling.
  std::vector<OffsetAndScale> scalings(m_driver->GetNumberOfAnalogConnectors());
  m_conventions.assign(scalings.size(), 0);
  m_usedConnectors.clear();
  for (const auto& [connector, channel] : settings.channels) {
    m_usedConnectors.push_back(connector);
    m_conventions[connector] = channel.convention;
    scalings[connector] = channel.scaling;
  }
  // Replaces the former group, and with it any values still waiting there.
  m_channelGroup.emplace(std::vector(m_usedConnectors.size(), m_driver->GetDataType()), 1);
  // The old scaling is reset before the new one is set; if the reset fails, the new one is not
  // tried.
  if (m_driver->ResetOffsetAndScale() || m_driver->SetOffsetAndScale(scalings)) return Push(error.scaling, this);
  return m_driver->SetInvalidStatusThreshold(settings.invalidStatusThreshold);
}
