/*
 * Plays the server for one client at a time. Admit waits for the client and starts a thread in
 * Talk, which cuts the command stream into frames and hands each to Answer, while the caller may
 * change the knobs, send rows or end the run. The thread and its callers share the knobs, the
 * noted requests and the command connection under m_lock. Answer and EndRun call Send while they
 * hold it, so it must let its owner lock it again.
 */
#include "peers/tarn/PlayedTarn.h"

#include "peers/Fields.h"
#include "peers/TarnClient.h"

namespace peers {
namespace {

constexpr unsigned runHandle = 3, configurationChangeEvent = 1306, valueAndStatus = 5;

// The result of a request that asks for a document.
std::string Result(const std::string& request, const std::string& document, unsigned inReplyTo) {
  const std::string body = request.substr(0, 2) + Text(Compress(document));
  // The failure keeps the two echoed bytes and the compressed empty document, and puts its message
  // behind them.
  if (document.empty()) return Frame(ResultStringFailure, body + Text("1\xA7There is none."), 2, inReplyTo);
  return Frame(ResultStringSuccess, body, 2, inReplyTo);
}

}  // namespace

std::string ScalarValue(double value, int status) { return "\1" + Packed<double>(value) + I32(status); }

std::string PointValue(double x, double y, double z, int status) {
  // The leading byte tells how many numbers come before the status: one after 1, three after 2.
  return "\2" + Packed<double>(x) + Packed<double>(y) + Packed<double>(z) + I32(status);
}

std::string ConfigurationChange(const std::string& driver, const std::string& devices) {
  return Frame(EventNotification, U16(configurationChangeEvent) + I32(0) + Text(driver) + Text("") +
                                      Text(texts::Element("Configuration", devices)));
}

bool PlayedTarn::Admit(PlayedTarnKnobs knobs) {
  // Assigning an empty jthread stops the former thread and joins it. This comes first because the
  // knobs and requests are replaced below without the lock.
  m_talk = {};
  m_knobs = std::move(knobs);
  m_requests.clear();
  bool isConnected = false;
  for (int attempt = 0; attempt < 4 && !isConnected; ++attempt) isConnected = m_server.Serve();
  if (!isConnected) return false;
  // Goes out before the thread starts, and so ahead of any answer.
  Send(Frame(StateChange, U16(0)));
  m_talk = std::jthread([this](const std::stop_token& stop) { Talk(stop); });
  return true;
}

void PlayedTarn::Change(PlayedTarnKnobs knobs) {
  const std::lock_guard lock(m_lock);
  m_knobs = std::move(knobs);
}

void PlayedTarn::Send(const std::string& bytes) {
  const std::lock_guard lock(m_lock);
  m_server.GetCommandConnection().Send(bytes);
}

void PlayedTarn::SendData(const std::string& bytes) { m_server.GetDataConnection().Send(bytes); }

void PlayedTarn::SendRow(int group, const std::vector<std::string>& values) {
  std::string body =
      U16(runHandle) + I32(group) + U16(1) + U16(static_cast<unsigned>(values.size())) + U16(valueAndStatus);
  for (const std::string& value : values) body += value;
  SendData(Frame(Cycle, body));
}

void PlayedTarn::EndRun() {
  const std::lock_guard lock(m_lock);
  // Clearing the run and revoking its handle happen under one lock, so no request to join can be
  // granted in between; later ones get a failure.
  m_knobs.run.clear();
  Send(Frame(RevokeMeasurementHandle, U16(runHandle)));
}

std::string PlayedTarn::GetRequests() const {
  const std::lock_guard lock(m_lock);
  return m_requests;
}

void PlayedTarn::Talk(const std::stop_token& stop) {
  Connection& client = m_server.GetCommandConnection();
  while (!stop.stop_requested()) {
    std::string frame = client.Receive(2, 20);
    if (frame.size() < 2) {
      std::this_thread::sleep_for(std::chrono::milliseconds(1));  // the client may have gone
      continue;
    }
    // The length includes its own two bytes: a length of 8 means six more to read, and an empty
    // body.
    frame += client.Receive(NumberAt<std::uint16_t>(frame, 0) - 2U);
    if (frame.size() >= 8)
      Answer(NumberAt<std::uint16_t>(frame, 2), NumberAt<std::uint16_t>(frame, 4), frame.substr(8));
  }
}

void PlayedTarn::Answer(unsigned classId, unsigned number, const std::string& body) {
  const std::lock_guard lock(m_lock);
  const auto note = [&](const std::string& request) { m_requests += (m_requests.empty() ? "" : ", ") + request; };
  std::string answer = Frame(Acknowledgment, {}, 2, number);
  switch (classId) {
    case Ping: break;
    case SubscribeToNotifications:
      if (NumberAt<std::uint32_t>(body, 2) == 0) break;
      note("backlog " + std::to_string(NumberAt<std::uint16_t>(body, 0)));
      // The request is noted but gets no answer at all, not even the acknowledgment.
      if (!m_knobs.answersSubscription) return;
      for (const std::string& notification : m_knobs.backlog) answer += notification;
      break;
    case QueueDescribe:
      note("describe");
      answer += Result(body, m_knobs.description, 0);
      break;
    case JoinMeasurementRun:
      note("join");
      // Replaces the acknowledgment instead of adding to it. With a run the handle goes ahead of
      // the document; without one there is only the failure.
      answer = (m_knobs.run.empty() ? "" : Frame(GrantMeasurementHandle, U16(runHandle))) +
               Result(body, m_knobs.run, number);
      break;
    case SubscribeToOutputChannelGroup: note("group " + std::to_string(NumberAt<std::int32_t>(body, 2))); break;
    // Noted and left unanswered, whatever the class.
    default: return note(classId == Disconnect ? "disconnect" : std::to_string(classId));
  }
  Send(answer);
}

}  // namespace peers
