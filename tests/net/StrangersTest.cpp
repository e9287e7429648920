/*
 * Checks that clients which send odd bytes, or do not read what they asked for, hold up nobody
 * else on a server with one thread. EchoServer accepts framed and text connections, takes
 * datagrams on a third port and sends messages back to their senders. HealthyPeer makes one
 * request over each of the three links and waits at most inTime_ms for each answer. The test lets
 * one stranger after another misbehave, keeps their connections open and questions the same
 * healthy peer again after each.
 */
#include <gtest/gtest.h>

#include <atomic>
#include <list>
#include <thread>

#include "net/BasicMessages.h"
#include "net/NetObjectEthernet.h"
#include "net/NetObjectRaw.h"
#include "net/sockets/SocketSet.h"
#include "peers/Misdeeds.h"

using namespace peers;

namespace {

constexpr std::uint16_t framedPort = 50130, textPort = 50131, udpPort = 50132;
constexpr int inTime_ms = 100;

// One thread serves everybody, as the acquisition thread does: it waits for all sockets, and for none alone. Each
// message goes back to its sender; 'F' asks for more than a peer that does not read can take.
class EchoServer {
 public:
  EchoServer() {
    m_framedListener.OpenServerSocket(framedPort, 10);
    m_textListener.OpenServerSocket(textPort, 10);
    for (ZSocketTCP* listener : {&m_framedListener, &m_textListener}) m_set.Insert(listener, nullptr);
    m_set.Insert(m_udp, nullptr);
    // Starts last, when both listeners and the socket set are ready; from then on only this thread
    // uses them, until the destructor has joined it.
    m_thread = std::thread([this] {
      while (!m_stop) Pass();
    });
  }
  ~EchoServer() {
    m_stop = true;
    m_thread.join();
  }

 private:
  static constexpr int pass_ms = 10;

  void Pass() {
    m_set.SelectReadable(pass_ms);
    std::unique_ptr<ZSocketTCP> client;
    if (!m_framedListener.AcceptConnection(client, 0) && client) {
      Add(std::make_unique<ZNetObjectEthernetTCP>(std::move(client), options));
    }
    if (!m_textListener.AcceptConnection(client, 0) && client) {
      Add(std::make_unique<ZNetObjectRawTCP>(std::move(client), MessageEnd{"\n"}, options));
    }
    Serve(m_udp);
    for (const auto& object : m_clients) Serve(*object);
    // Lost clients go after the loop over m_clients, because erasing an element inside it would
    // invalidate the iterator in use.
    m_clients.remove_if([](const auto& object) { return object->IsConnectionLost(); });
  }

  void Add(std::unique_ptr<ZNetObject> object) {
    m_set.Insert(*object, nullptr);
    m_clients.push_back(std::move(object));
  }

  void Serve(ZNetObject& object) {
    std::unique_ptr<ZMessage> message;
    while (!object.Receive(message) && message) {
      if (&object == &m_udp) {
        // The one datagram socket serves all senders, so it has to be aimed at the sender of this
        // message before the answer goes out.
        m_udp.SetRemoteAddress(m_udp.GetSenderAddress());
        m_udp.SetRemotePort(m_udp.GetSenderPort());
      }
      const auto* text = dynamic_cast<const ZMessageString*>(message.get());
      const int times = text && text->text.starts_with("F") ? 100000 : 1;
      message->SetInReplyTo(message->GetSequenceNumber());
      // Ends at the first Send that fails. With a text of 60001 bytes, 100000 repeats would come
      // to about 6 GB, so a client that does not read brings the loop to that failure.
      for (int i = 0; i < times && !object.Send(*message); ++i) continue;
    }
  }

  const NetObjectOptions options{.sendTimeout_ms = 10};
  ZSocketSet m_set;
  ZSocketTCP m_framedListener, m_textListener;
  ZNetObjectEthernetUDP m_udp{{.localPort = udpPort, .sendSize = 256, .receiveSize = 256}};
  std::list<std::unique_ptr<ZNetObject>> m_clients;
  std::atomic<bool> m_stop = false;
  std::thread m_thread;
};

// One request on each kind of link.
class HealthyPeer {
 public:
  void ExpectAnswers(const std::string& meanwhile) {
    m_framed.Send(Frame(153, Text("request"), ++m_number));
    const std::string answer = ReceiveFrame(m_framed, inTime_ms);
    // The min keeps substr from throwing when the answer is shorter than six bytes. What follows
    // must carry the number of this request, 2 the first time, so a late answer to an earlier
    // request does not pass.
    EXPECT_EQ(answer.substr(std::min<std::size_t>(answer.size(), 6)), U16(m_number) + Text("request")) << meanwhile;

    m_text.Send("request\n");
    EXPECT_EQ(m_text.Receive(8, inTime_ms), "request\n") << meanwhile;

    ZMessageString request("request");
    std::unique_ptr<ZMessage> reply;
    bool ready = false;
    m_udp.Send(request);
    m_udp.WaitForIncomingData(inTime_ms, ready);
    m_udp.Receive(reply);
    EXPECT_TRUE(reply && reply->GetInReplyTo() == request.GetSequenceNumber()) << meanwhile;
  }

 private:
  Connection m_framed{framedPort}, m_text{textPort};
  ZNetObjectEthernetUDP m_udp{{.peerAddress = "127.0.0.1", .peerPort = udpPort}};
  unsigned m_number = 1;
};

}  // namespace

TEST(Strangers, DelayNobodyElse) {
  EchoServer server;
  HealthyPeer healthy;
  healthy.ExpectAnswers("nobody else");

  std::list<Connection> strangers;  // they all stay
  const auto stay = [&](std::uint16_t port, const Misdeed& misdeed) {
    strangers.emplace_back(port).Send(misdeed.bytes);
    healthy.ExpectAnswers(misdeed.name);
  };
  for (const Misdeed& misdeed : FramedMisdeeds()) stay(framedPort, misdeed);
  for (const Misdeed& misdeed : TextMisdeeds()) stay(textPort, misdeed);
  for (const Misdeed& misdeed : DatagramMisdeeds()) {
    for (int i = 0; i < 10; ++i) SendDatagram(udpPort, misdeed.bytes);
    healthy.ExpectAnswers(misdeed.name);
  }

  constexpr int smallBuffer = 4096;
  strangers.emplace_back(framedPort, smallBuffer).Send(Frame(153, Text("F" + std::string(60000, 'x'))));
  healthy.ExpectAnswers("a reader that never reads");
  strangers.emplace_back(textPort, smallBuffer).Send("F" + std::string(60000, 'x') + "\n");
  healthy.ExpectAnswers("a reader of text that never reads");
}
