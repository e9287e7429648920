/*
 * Passes feedback texts on to the server, which is told the channel number with each of them.
 * Channels are made on request for whatever number is asked, and none of them is recorded here.
 * The settings text is ignored, so initialising is a mere change of state.
 */
#include "server/PrivateFeedbackDevice.h"

#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "server/ServerErrors.h"
#include "server/TarnServer.h"

namespace {

constexpr const auto& error = serverError.feedback;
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
  return m_server->OnFeedbackMessage(channelNumber, message) ? Push(error.sending, this) : 0;
}

int ZPrivateFeedbackDevice::GetDescription(std::string& description) {
  description = "<Configuration/>";
  return 0;
}

int ZPrivateFeedbackDevice::Configure(std::string&) {
  // Read before Change, which moves the device out of the state that the error code should name.
  const int failure = GetState() == SimpleState::Idle ? error.initialisingIdle : error.initialisingRunning;
  return Change(SimpleState::Initialised) ? Push(failure, this) : 0;
}
