/*
 * Measures what a core spends on its clients: the round trip of a ping, the sending of a cycle to
 * one and to eight, and the processor time for a steady stream of markers. Server runs the core on
 * the calling thread while the work given to RunWhile goes on in another. A Client blocks until it
 * is answered, so it is made and asked inside RunWhile. SendCycle then leaves the loop and drives
 * the output device directly, through the pointer that Server kept when the device was made.
 */
#include <pthread.h>

#include <atomic>
#include <ctime>
#include <thread>

#include "Measure.h"
#include "acquisition/Core.h"
#include "acquisition/Module.h"
#include "archive/ArchiveXML.h"
#include "core/DocumentNamespaces.h"
#include "devices/SimulatedInputDevice.h"
#include "net/NetObjectEthernet.h"
#include "net/connections/HandshakeMessages.h"
#include "protocol/ClientInfo.h"
#include "protocol/ClientMessages.h"
#include "protocol/CycleMessage.h"
#include "protocol/ServerMessages.h"
#include "server/Module.h"
#include "server/ServerDevices.h"

// What clients cost the core. Each ratio compares both in one run, turn by turn, so that a busy machine slows both.
namespace {

using Connection = std::unique_ptr<ZNetObjectEthernetTCP>;

Connection Connect(std::uint16_t port) {
  const NetObjectOptions options{.peerAddress = "127.0.0.1",
                                 .peerPort = port,
                                 .nonBlocking = false,
                                 .noDelay = true,
                                 .connectTimeout_ms = 10,
                                 .wait_ms = 5000};
  // Tries again with a new object until a connection is open, without a limit, because the core
  // may begin to listen after the client's thread has started.
  for (;; SleepMilliseconds(10)) {
    auto connection = std::make_unique<ZNetObjectEthernetTCP>(options);
    if (connection->IsOpen()) return connection;
  }
}

// A client with a command connection and a data connection. The command connection is opened
// before the constructor's body runs and carries the manifest; the reply brings a token, which is
// sent as the first message on the data connection. A reply of another type makes the cast to a
// reference throw.
class Client {
 public:
  Client() {
    ZArchiveXML archive;
    archive.SetContents("", false);
    ZTarnClientInfo().WriteObject(archive);
    ZMessageConnector2Acceptor_manifest manifest;
    manifest.identity = "3.1";
    manifest.description = archive.GetContents();
    const auto accepted = Ask(manifest);
    data = Connect(50021);
    ZMessageConnector2Acceptor_token token(dynamic_cast<ZMessageAcceptor2Connector_accept&>(*accepted).token);
    data->Send(token);
  }
  // Lets a temporary be asked. Inside, request has a name and so picks the overload below, which
  // does not call this one again.
  std::unique_ptr<ZMessage> Ask(ZMessage&& request) { return Ask(request); }
  std::unique_ptr<ZMessage> Ask(ZMessage& request) {
    m_command->Send(request);
    return Await([&](const ZMessage& one) { return one.GetInReplyTo() == request.GetSequenceNumber(); });
  }
  // Drops the messages that are not wanted. Callers therefore have to wait for things in the order
  // in which they arrive, as one that was passed over does not come back.
  std::unique_ptr<ZMessage> Await(auto&& isWanted) {
    std::unique_ptr<ZMessage> message;
    do m_command->Receive(message);
    while (!isWanted(*message));
    return message;
  }
  Connection data;

 private:
  Connection m_command = Connect(50020);
};

// A core that runs as in the program while others do something.
class Server {
 public:
  Server() {
    AddServerDevices(m_makers);
    m_makers.input.push_back(
        [](const DeviceContext&) { return std::make_unique<TestInputDevice>(std::chrono::milliseconds(1)); });
    // Wraps the maker that is already there: the old one is copied into the function before it is
    // replaced. The function keeps the address of this Server, which must stay where it is.
    m_makers.output[0] = [this, make = m_makers.output[0]](const DeviceContext& context) {
      auto made = make(context);
      output = made.get();
      return made;
    };
    core.emplace("Benchmark", m_makers, ServerSettings{});
  }
  // Runs the core here until the work is done or Go returns something true. The end of the work is
  // noticed after the current wait, so up to about wait_ms later; a short wait also makes the core
  // look for input more often.
  void RunWhile(auto&& work, std::int64_t wait_ms = 10) {
    std::atomic<bool> isOver = false;
    std::thread other([&] {
      work();
      isOver = true;
    });
    while (!isOver && !core->Go()) core->WaitForEvents(wait_ms);
    other.join();
  }
  // Null until the core makes the output device for a document; the core owns it.
  ZOutputDevice* output = nullptr;
  std::optional<ZCore> core;

 private:
  DeviceMakers m_makers;
};

// Turns an error into 0 as well: a negative count made unsigned would be a huge size.
std::size_t Read(int socket, std::span<std::byte> buffer) {
  const auto count = platform::Receive(socket, buffer);
  return count > 0 ? static_cast<std::size_t>(count) : 0;
}

// Takes exactly count bytes and leaves what follows for the next call. The buffer is shared
// between calls, so one thread at a time may use this.
void ReadAll(int socket, std::size_t count) {
  static std::array<std::byte, 65536> buffer;
  while (count > 0) {
    platform::WaitUntilReadable(socket, 1000);
    count -= Read(socket, std::span(buffer).first(std::min(count, buffer.size())));
  }
}

// Two ends of a bare connection.
struct Pair {
  Pair() {
    ZSocketTCP listener;
    listener.OpenServerSocket(50190, 1);
    near.OpenClientSocket("127.0.0.1", 50190, 1000);
    listener.AcceptConnection(far, 1000);
    near.SetMinimumLatency();
    far->SetMinimumLatency();
  }
  ZSocketTCP near;
  std::unique_ptr<ZSocketTCP> far;
};

void PingClient(benchmark::State& state) {
  constexpr int rounds = 500;
  Server server;
  Pair bare;
  // Read gives 0 for an error as for the end. On a socket that does not block, the echo thread
  // would stop as soon as nothing was there to read.
  bare.near.SetBlocking();
  bare.far->SetBlocking();
  std::thread echo([&] {
    std::array<std::byte, 8> bytes;
    while (Read(bare.far->GetHandle(), bytes) > 0) platform::Send(bare.far->GetHandle(), bytes);
  });
  std::vector<double> ratios;
  server.RunWhile([&] {
    Client client;
    for ([[maybe_unused]] auto _ : state) {
      const double echoed = Seconds([&] {
        std::array<std::byte, 8> bytes{};
        for (int i = 0; i < rounds; ++i) {
          platform::Send(bare.near.GetHandle(), bytes);
          Read(bare.near.GetHandle(), bytes);
        }
      });
      const double answered = Seconds([&] {
        for (int i = 0; i < rounds; ++i) client.Ask(ZMessageTarnClient2TarnServer_ping());
      });
      ratios.push_back(answered / echoed);
      state.counters["echo_us"] = 1e6 * echoed / rounds;
      state.counters["ping_us"] = 1e6 * answered / rounds;
    }
  });
  // The echo thread waits in a read, which ends with the connection; joining first would wait
  // forever.
  bare.near.Close();
  echo.join();
  state.counters["times_echo"] = Median(ratios);  // at most 3
}
BENCHMARK(PingClient)->Iterations(20)->Unit(benchmark::kMillisecond);

constexpr int points = 900;

std::string Document() {
  std::string settings;
  for (int channel = 0; channel < 2 * points; ++channel) {
    // Channel 0 opens the first group, and channel 900 closes it and opens the second; the last
    // group is closed after the loop.
    if (channel % points == 0) settings += channel == 0 ? "<ChannelGroup>" : "</ChannelGroup><ChannelGroup>";
    settings += "<Channel><Number>" + std::to_string(channel) + "</Number><DataType>3D</DataType></Channel>";
  }
  return std::string("<Initialisation xmlns=\"") + initialisationNamespace +
         "\"><Input/><Output><OutputDevice id=\"o\"><Identity>Tarn output driver</Identity><Settings>" + settings +
         "</ChannelGroup></Settings></OutputDevice></Output><Control/><Feedback/></Initialisation>";
}

// A cycle of 900 points on its way from its buffer to one client, and to eight; less what their bare sends take.
void SendCycle(benchmark::State& state) {
  // 8 + 12 + 900 * 33 makes 29,720 bytes. The bare sends use the same size, and ReadAll counts on
  // it: with too small a number, bytes would be left over for the next turn; with too large a one,
  // it would wait for bytes that do not come.
  constexpr std::size_t clientCount = 8, frameSize = 8 + 12 + points * 33;
  Server server;
  std::vector<std::unique_ptr<Client>> clients;
  server.RunWhile([&] {
    for (std::size_t i = 0; i < clientCount; ++i) {
      clients.push_back(std::make_unique<Client>());
      // The first client alone takes group 0, while all eight take group 1. The choice of group
      // thus sets the number of receivers.
      if (i == 0) clients[i]->Ask(ZMessageTarnClient2TarnServer_subscribeToOutputChannelGroup(0, 0, 1));
      clients[i]->Ask(ZMessageTarnClient2TarnServer_subscribeToOutputChannelGroup(0, 1, 1));
    }
  });
  std::string document = Document();
  server.core->InitialiseActivate(document, 0);
  std::array<Pair, clientCount> bare;
  const std::vector<std::byte> frame(frameSize);

  // Filling the buffer and reading at the clients stay outside the time. As the reading starts
  // afterwards on the same thread, a frame has to fit into the socket's buffers. Point 5 of group
  // 1 is channel 905.
  const auto sendCycle = [&](int group, std::size_t receivers) {
    for (int i = 0; i < points; ++i) server.output->SendValue(group * points + i, std::make_unique<ZValue3D>().get());
    const double took = Seconds([&] { server.output->HandleEvents(); });
    for (std::size_t i = 0; i < receivers; ++i) ReadAll(clients[i]->data->GetSocket()->GetHandle(), frameSize);
    return took;
  };
  const auto sendBytes = [&](std::size_t receivers) {
    const double took = Seconds([&] {
      for (std::size_t i = 0; i < receivers; ++i) platform::Send(bare[i].near.GetHandle(), frame);
    });
    for (std::size_t i = 0; i < receivers; ++i) ReadAll(bare[i].far->GetHandle(), frameSize);
    return took;
  };
  std::vector<double> one, eight, oneBare, eightBare;
  for ([[maybe_unused]] auto _ : state) {
    one.push_back(sendCycle(0, 1));
    oneBare.push_back(sendBytes(1));
    eight.push_back(sendCycle(1, clientCount));
    eightBare.push_back(sendBytes(clientCount));
  }
  state.counters["one_us"] = 1e6 * Median(one);
  state.counters["one_bare_us"] = 1e6 * Median(oneBare);
  state.counters["eight_us"] = 1e6 * Median(eight);
  state.counters["eight_bare_us"] = 1e6 * Median(eightBare);
  // What eight cost beyond their bare sends, against the same for one: medians of 110 and 96 us
  // for eight, and 20 and 12 for one, give 14 / 8 = 1.75. It has a meaning while one cycle takes
  // longer than its bare send.
  state.counters["times_one"] = (Median(eight) - Median(eightBare)) / (Median(one) - Median(oneBare));  // at most 2
}
BENCHMARK(SendCycle)->Iterations(3000)->Unit(benchmark::kMicrosecond);

// Every output channel has the same input channel as its source, so all markers of a cycle carry
// the same value.
std::string MarkerDocument(int markers) {
  std::string channels, outputs;
  for (int marker = 0; marker < markers; ++marker) {
    const std::string number = std::to_string(marker);
    channels += "<Channel><Number>" + number + "</Number><DataType>3D</DataType></Channel>";
    outputs += "<OutputChannel id=\"m" + number + "\" device=\"client\" nr=\"" + number +
               "\"><Source ref=\"point\"/></OutputChannel>";
  }
  return std::string("<Initialisation xmlns=\"") + initialisationNamespace +
         "\"><Input><InputDevice id=\"camera\"><Identity>Simulated input device</Identity><Settings/></InputDevice>"
         "</Input><Output><OutputDevice id=\"client\"><Identity>Tarn output driver</Identity><Settings><ChannelGroup>" +
         channels +
         "</ChannelGroup></Settings></OutputDevice></Output><Control><ControlDevice id=\"client\"><Identity>Tarn "
         "control driver</Identity><Settings/></ControlDevice></Control><Feedback/><Engine><Path>unbuffered</Path>"
         "<InputChannelGroup><InputChannel id=\"point\" device=\"camera\" nr=\"1\"/></InputChannelGroup>"
         "<OutputChannelGroup>" +
         outputs + "</OutputChannelGroup></Engine></Initialisation>";
}

double ProcessorSeconds(clockid_t thread) {
  timespec time{};
  clock_gettime(thread, &time);
  return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) / 1e9;
}

// A thousand cycles a second of 200 markers, from the device to a client that misses none: how much of its time the
// core's thread works. It looks for cycles every millisecond, as often as a camera would wake it.
void MeasureMarkers(benchmark::State& state) {
  constexpr int markers = 200, settling = 1000, measured = 10000;
  clockid_t coreThread;
  // Has to be taken here: RunWhile keeps the core on this thread and runs measure on another,
  // where pthread_self would name the wrong one.
  pthread_getcpuclockid(pthread_self(), &coreThread);
  Server server;
  const auto measure = [&] {
    Client client;
    client.Ask(ZMessageTarnClient2TarnServer_queueGlobalActionInitialise(1, MarkerDocument(markers)));
    const auto granted = client.Await([](const ZMessage& one) {
      return one.GetClassId() == ZMessageTarnServer2TarnClient_grantMeasurementHandle::classId;
    });
    const auto handle =
        static_cast<const ZMessageTarnServer2TarnClient_grantMeasurementHandle&>(*granted).measurementHandle;
    // Subscribed before the start, since the check below expects the first cycle to carry 0.
    client.Ask(ZMessageTarnClient2TarnServer_subscribeToOutputChannelGroup(handle, 0, 1));
    client.Ask(ZMessageTarnClient2TarnServer_queueInputActionArm(2, handle));
    client.Ask(ZMessageTarnClient2TarnServer_queueInputActionStart(3, handle));

    // The number that the next cycle must carry as its first coordinate. It goes on across both
    // calls of receiveUntil, so a gap between them would be found too.
    int next = 0;
    const auto receiveUntil = [&](int end) {
      while (next < end) {
        std::unique_ptr<ZMessage> message;
        if (client.data->Receive(message)) return state.SkipWithError("nothing comes");
        const auto& block = static_cast<const ZMessageTarnServer2TarnClient_cycle&>(*message);
        // One message may hold several cycles, so next can pass end: from 998, a message of four
        // leads to 1002.
        for (std::size_t i = 0; i < block.header.cycles; ++i, ++next) {
          // The last marker stands for all, as they share one source.
          const auto* marker = ValueAs<ZValue3D>(block.GetCycle(i).back().get());
          if (block.header.channels != markers || marker->data()[0] != next) state.SkipWithError("a cycle is missing");
        }
      }
    };
    // The first thousand cycles, about a second, keep the start out of the figures.
    receiveUntil(settling);
    const double before = ProcessorSeconds(coreThread);
    const double took = Seconds([&] { receiveUntil(settling + measured); });
    state.counters["cycles_per_s"] = measured / took;
    // 3 s of processor time in 10 s gives 30.
    state.counters["percent_busy"] = 100 * (ProcessorSeconds(coreThread) - before) / took;  // at most 50
  };
  // With the default wait of 10 ms, about ten cycles could gather for each turn of the core, and
  // it would wake less often.
  for ([[maybe_unused]] auto _ : state) server.RunWhile(measure, 1);
}
BENCHMARK(MeasureMarkers)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace

void Prepare() { StartModules({&acquisitionModule, &serverModule}); }
