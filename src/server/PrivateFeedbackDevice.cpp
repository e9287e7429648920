#include "server/PrivateFeedbackDevice.h"

#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "server/TarnServer.h"

namespace {

constexpr int traceId = 1336;

}  // namespace

ZPrivateFeedbackDevice::ZPrivateFeedbackDevice(std::shared_ptr<ZTarnServer> server) : m_server(std::move(server)) {
  LogConstruction(traceId, this);
}
ZPrivateFeedbackDevice::~ZPrivateFeedbackDevice() { LogDestruction(traceId, this); }

int ZPrivateFeedbackDevice::GetFeedbackChannel(int channelNumber, std::unique_ptr<ZFeedbackChannel>& channel) {
  channel = std::make_unique<ZFeedbackChannel>(*this, channelNumber);
  return 0;
}

int ZPrivateFeedbackDevice::SendFeedbackMessage(int channelNumber, const std::string& message) {
  return m_server->OnFeedbackMessage(channelNumber, message) ? Push(133600, this) : 0;
}

int ZPrivateFeedbackDevice::GetDescription(std::string& description) {
  description = "<Configuration/>";
  return 0;
}

int ZPrivateFeedbackDevice::Configure(std::string&) {
  const int failure = GetState() == SimpleState::Idle ? 133700 : 133900;
  return Change(SimpleState::Initialised) ? Push(failure, this) : 0;
}
