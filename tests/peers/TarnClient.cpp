#include "peers/TarnClient.h"

#include <zlib.h>

#include <algorithm>
#include <chrono>

#include "peers/Fields.h"

namespace peers {
namespace {

constexpr std::uint16_t commandPort = 50020, dataPort = 50021;
constexpr std::size_t headerSize = 8;

}  // namespace

std::string ClientDescription() {
  return "<ZArchiveXML version=\"2.0\"><ApplicationIdentifier>7</ApplicationIdentifier>"
         "<ApplicationDisplayName>Test</ApplicationDisplayName><ApplicationVersion>1</ApplicationVersion>"
         "<ApplicationIntent>1</ApplicationIntent><ClientVersion>1</ClientVersion>"
         "<ClientIpAddress>127.0.0.1</ClientIpAddress></ZArchiveXML>";
}

std::string Compress(const std::string& text) {
  uLongf size = compressBound(text.size());
  std::string stream(size, '\0');
  compress2(reinterpret_cast<Bytef*>(stream.data()), &size, reinterpret_cast<const Bytef*>(text.data()), text.size(),
            9);
  stream.resize(size);
  return I32(static_cast<std::int32_t>(text.size())) + stream;
}

std::string Decompress(const std::string& bytes) {
  uLongf size = NumberAt<std::uint32_t>(bytes, 0);
  std::string text(size, '\0');
  if (bytes.size() < 4) return "";
  uncompress(reinterpret_cast<Bytef*>(text.data()), &size, reinterpret_cast<const Bytef*>(bytes.data() + 4),
             bytes.size() - 4);
  text.resize(size);
  return text;
}

unsigned TarnClient::Message::Number(std::size_t position) const { return NumberAt<std::uint16_t>(body, position); }

std::string TarnClient::Message::Text(std::size_t position) const {
  return position + 2 <= body.size() ? body.substr(position + 2, Number(position)) : "";
}

TarnClient::TarnClient(HandshakeKnobs knobs) : m_connections(commandPort, dataPort, knobs) {}

std::string TarnClient::GetRefusal() const {
  return Message{.body = m_connections.GetAnswer().substr(headerSize)}.Text();
}

unsigned TarnClient::Send(unsigned classId, std::string_view body) {
  GetCommandConnection().Send(Frame(classId, body, ++m_number));
  return m_number;
}

template <class Condition>
TarnClient::Message TarnClient::ReceiveWhere(Condition condition, int timeout_ms) {
  using std::chrono::steady_clock;
  const auto end = steady_clock::now() + std::chrono::milliseconds(timeout_ms);
  for (;;) {
    const auto found = std::ranges::find_if(m_unread, condition);
    if (found != m_unread.end()) {
      Message message = std::move(*found);
      m_unread.erase(found);
      return message;
    }
    const auto left = std::chrono::duration_cast<std::chrono::milliseconds>(end - steady_clock::now()).count();
    const std::string frame = left > 0 ? ReceiveFrame(GetCommandConnection(), static_cast<int>(left)) : "";
    if (frame.size() < headerSize) return {};
    m_unread.push_back({NumberAt<std::uint16_t>(frame, 2), NumberAt<std::uint16_t>(frame, 6), frame.substr(headerSize),
                        NumberAt<std::uint16_t>(frame, 4)});
  }
}

TarnClient::Message TarnClient::Ask(unsigned classId, std::string_view body) {
  const unsigned number = Send(classId, body);
  return ReceiveWhere([number](const Message& message) { return message.inReplyTo == number; }, 10000);
}

TarnClient::Message TarnClient::Receive(unsigned classId, int timeout_ms) {
  return ReceiveWhere([classId](const Message& message) { return message.classId == classId; }, timeout_ms);
}

TarnClient::CycleBlock TarnClient::ReceiveCycles(int timeout_ms) {
  constexpr std::size_t valueSizes[] = {0, 8, 24, 96, 8, 20}, statusAndTimeStamp = 8;
  const std::string frame = ReceiveFrame(GetDataConnection(), timeout_ms);
  if (NumberAt<std::uint16_t>(frame, 2) != Cycle) return {};
  CycleBlock block{NumberAt<std::uint16_t>(frame, 8), NumberAt<std::int32_t>(frame, 10)};
  block.cycles.resize(NumberAt<std::uint16_t>(frame, 14));
  std::size_t position = 20;
  for (auto& cycle : block.cycles) {
    cycle.resize(NumberAt<std::uint16_t>(frame, 16));
    for (double& value : cycle) {
      const auto type = NumberAt<std::uint8_t>(frame, position);
      value = NumberAt<double>(frame, position + 1);
      position += 1 + valueSizes[type < 6 ? type : 0] + statusAndTimeStamp;
    }
  }
  return position == frame.size() ? block : CycleBlock{};
}

bool Misbehave(const std::atomic<bool>& isOver) {
  bool isServed = true;
  while (!isOver) {
    TarnClient client;
    if (!client.IsAdmitted()) continue;
    client.Send(Acknowledgment);  // not for a server
    client.Send(10);              // no message
    client.Send(QueueInitialise, U16(1) + Text("no document"));
    client.Send(QueueInitialise, U16(2) + Text(Compress("<Initialisation")));
    client.Send(QueueRemoteUpdate, Text("<Other/>") + U16(3));
    client.Send(DumpLog, Text("../../settings/.."));
    client.Send(DumpLog, Text({"program\0", 8}));
    client.Send(SubscribeToNotifications, U16(0xFFFF) + I32(1));
    isServed = isServed && client.Ask(Ping).classId == Acknowledgment;
    client.GetDataConnection().Send("something");  // nobody reads this
    client.GetCommandConnection().Send(U16(60000) + std::string(100, 'x'));
    SendDatagram(10002, "x");
  }
  return isServed;
}

}  // namespace peers
