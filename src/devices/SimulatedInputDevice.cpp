#include "devices/SimulatedInputDevice.h"

#include "devices/Channels.h"
#include "foundation/Catalogue.h"

namespace {

constexpr struct {
  ErrorRow noChannel{117005, Root,
                     "TestInputDevice::GetInputChannel() Error  \n\t No such channel. "
                     "(TESTINPUTDEVICE_GETINPUTCHANNEL_NOCHANNEL)"};
} error;
constexpr TraceNames names[] = {{1170, "TestInputDevice"}};

constexpr ZValueType channelTypes[] = {ZValueType::Scalar, ZValueType::Point, ZValueType::Pose};

void MarkGood(auto&... values) {
  (values.SetQuality(0), ...);
  (values.SetStatus(0), ...);
}

}  // namespace

extern const Catalogue simulatedInputDeviceCatalogue{error, names};

TestInputDevice::TestInputDevice(Period unbuffered, Period buffered) {
  m_paths[UnbufferedPath].period = unbuffered;
  m_paths[BufferedPath].period = buffered;
}

TestInputDevice::~TestInputDevice() { ClearSettings(); }

int TestInputDevice::GetDescription(std::string& description) {
  description = "<Configuration/>";
  return 0;
}

int TestInputDevice::Configure(std::string&) { return Change(InputState::Initialised); }

int TestInputDevice::Transit(InputState from, InputState to) {
  if (to == InputState::Initialised || to == InputState::Idle) ClearSettings();
  if (to == InputState::Measuring) m_start = Clock::now();
  if (from != InputState::Measuring) return 0;
  // What fell due before the stop can still be fetched after it, but not after a failure.
  for (int path = 0; path < paths; ++path) {
    m_paths[static_cast<std::size_t>(path)].waiting = to == InputState::Error ? 0 : CountWaiting(path);
  }
  return 0;
}

void TestInputDevice::ClearSettings() {
  for (Cycles& path : m_paths) {
    for (ZInputChannel* channel : path.channels) channel->Release();
    path.channels.clear();
    path.waiting = 0;
  }
}

int TestInputDevice::CreateInputChannel(int path, int channelNumber, ZInputChannel*& channel) {
  ZValueType type{};
  if (const int failed = GetValueDataType(path, channelNumber, type)) return failed;
  channel = ZInputChannel::Create(*this, path, channelNumber);
  m_paths[static_cast<std::size_t>(path)].channels.push_back(channel);
  return 0;
}

int TestInputDevice::GetValueDataType(int path, int channelNumber, ZValueType& type) const {
  if (path < 0 || path >= paths || channelNumber < 0 || channelNumber > 2) return Raise(error.noChannel, this);
  type = channelTypes[channelNumber];
  return 0;
}

const ZValue* TestInputDevice::GetChannelValue(int path, int channelNumber) const {
  if (path < 0 || path >= paths) return nullptr;
  const Cycles& values = m_paths[static_cast<std::size_t>(path)];
  switch (channelNumber) {
    case 0: return &values.number;
    case 1: return &values.point;
    case 2: return &values.pose;
    default: return nullptr;
  }
}

std::int64_t TestInputDevice::CountWaiting(int path) const {
  const Cycles& values = m_paths[static_cast<std::size_t>(path)];
  if (values.period == Period::zero() || GetState() != InputState::Measuring) return values.waiting;
  return values.waiting + (Clock::now() - m_start) / values.period;
}

// The timestamp is the number of the cycle. A device in Error has an empty cycle for whoever asks.
int TestInputDevice::DeliverCycle(int path, std::int32_t timestamp) {
  Cycles& values = m_paths[static_cast<std::size_t>(path)];
  if (values.period == Period::zero()) return 0;
  values.number = {};
  values.point = {};
  values.pose = {};
  if (GetState() != InputState::Error) {
    --values.waiting;
    values.number.SetValue(timestamp);
    values.point.SetVector({static_cast<double>(timestamp), 0, 0, 1});
    values.pose.data()[12] = timestamp;
    MarkGood(values.number, values.point, values.pose);
  }
  values.number.SetTimestamp(timestamp);
  values.point.SetTimestamp(timestamp);
  values.pose.SetTimestamp(timestamp);
  for (ZInputChannel* channel : values.channels) {
    if (const int failed = channel->Notify()) return failed;
  }
  return 0;
}
