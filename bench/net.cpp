/*
 * Compares framed messages with plain sends and receives of as many bytes, both over loopback
 * connections, and reports the median of the ratios. A Connected supplies two joined sockets: the
 * bare pair is driven through SendBytes and ReceiveBytes, while the framed pair is moved into two
 * ZNetObjectEthernetTCP objects. A second thread serves one end, since the calls block. Closing
 * the near ends is what ends the echo threads, so it has to come before the joins.
 */
#include <thread>

#include "Measure.h"
#include "net/BasicMessages.h"
#include "net/Module.h"
#include "net/NetObjectEthernet.h"
#include "platform/network/Sockets.h"

// What messages cost above the bytes that they are made of. Each ratio compares both in one run, turn by turn, so that
// a busy machine slows both.
namespace {

constexpr std::uint16_t port = 50190;

struct Connected {
  std::unique_ptr<ZSocketTCP> near = std::make_unique<ZSocketTCP>(), far;
  Connected() {
    ZSocketTCP listener;
    listener.OpenServerSocket(port, 1);
    // The connection waits in the listener's queue until it is accepted, so one thread can open
    // both ends in turn.
    near->OpenClientSocket("127.0.0.1", port, 1000);
    listener.AcceptConnection(far, 1000);
    for (const auto* socket : {&near, &far}) {
      (*socket)->SetBlocking();
      (*socket)->SetMinimumLatency();
    }
  }
};

bool SendBytes(int socket, std::span<const std::byte> bytes) {
  while (!bytes.empty()) {
    const auto sent = platform::Send(socket, bytes);
    if (sent <= 0) return false;
    bytes = bytes.subspan(static_cast<std::size_t>(sent));
  }
  return true;
}

// A stream keeps no boundaries: 12 bytes may come as 5 and then 7, and the span shrinks from 12 to
// 7 to 0. False means an error or that the other end has closed, which ends the echo loop.
bool ReceiveBytes(int socket, std::span<std::byte> bytes) {
  while (!bytes.empty()) {
    const auto received = platform::Receive(socket, bytes);
    if (received <= 0) return false;
    bytes = bytes.subspan(static_cast<std::size_t>(received));
  }
  return true;
}

const NetObjectOptions blocking{.nonBlocking = false, .noDelay = true, .wait_ms = 5000};

// There and back: 4 bytes of body in a frame of 12.
void SmallMessage(benchmark::State& state) {
  constexpr int rounds = 2000;
  Connected bare, framed;
  ZNetObjectEthernetTCP near(std::move(framed.near), blocking), far(std::move(framed.far), blocking);

  std::thread bareEcho([&] {
    std::array<std::byte, 12> bytes;
    while (ReceiveBytes(bare.far->GetHandle(), bytes)) SendBytes(bare.far->GetHandle(), bytes);
  });
  // Receive gives something true when it fails, hence the negation: the echo goes on until the
  // near end is closed.
  std::thread framedEcho([&] {
    std::unique_ptr<ZMessage> message;
    while (!far.Receive(message)) far.Send(*message);
  });

  std::vector<double> ratios;
  for ([[maybe_unused]] auto _ : state) {
    const double bytes = Seconds([&] {
      std::array<std::byte, 12> buffer{};
      for (int i = 0; i < rounds; ++i) {
        SendBytes(bare.near->GetHandle(), buffer);
        ReceiveBytes(bare.near->GetHandle(), buffer);
      }
    });
    const double messages = Seconds([&] {
      ZMessageUnsignedLong request(1);
      std::unique_ptr<ZMessage> reply;
      for (int i = 0; i < rounds; ++i) {
        near.Send(request);
        near.Receive(reply);
      }
    });
    // Above 1 the messages are slower: 0.052 s against 0.040 s gives 1.3.
    ratios.push_back(messages / bytes);
    state.counters["bare_us"] = bytes / rounds * 1e6;
    state.counters["message_us"] = messages / rounds * 1e6;
  }
  state.counters["times_bare"] = Median(ratios);  // at most 1.5
  bare.near->Close();
  near.Close();
  bareEcho.join();
  framedEcho.join();
}
BENCHMARK(SmallMessage)->Iterations(20)->Unit(benchmark::kMillisecond);

// One way, 65,000 bytes of body each.
void LargeMessages(benchmark::State& state) {
  constexpr int count = 5000;
  constexpr std::size_t size = 65000;
  std::vector<std::byte> body(size);

  std::vector<double> ratios;
  for ([[maybe_unused]] auto _ : state) {
    Connected bare, framed;
    const double bytes = Seconds([&] {
      // 5,000 times 65,000 bytes are 325 MB, far more than socket buffers usually hold, so sending
      // must go on while this thread reads.
      std::thread sender([&] {
        for (int i = 0; i < count; ++i) SendBytes(bare.near->GetHandle(), body);
      });
      std::vector<std::byte> buffer(size);
      for (int i = 0; i < count; ++i) ReceiveBytes(bare.far->GetHandle(), buffer);
      sender.join();
    });
    const double messages = Seconds([&] {
      ZNetObjectEthernetTCP near(std::move(framed.near), blocking), far(std::move(framed.far), blocking);
      std::thread sender([&] {
        ZMessageString message(std::string(size - 2, 'x'));
        for (int i = 0; i < count; ++i) near.Send(message);
      });
      std::unique_ptr<ZMessage> message;
      for (int i = 0; i < count; ++i) far.Receive(message);
      sender.join();
    });
    // The other way round than for small messages, as a share of the bare throughput: 0.10 s
    // against 0.125 s gives 0.8.
    ratios.push_back(bytes / messages);
    state.counters["bare_MBps"] = count * size / bytes / 1e6;
    state.counters["messages_MBps"] = count * size / messages / 1e6;
  }
  state.counters["of_bare"] = Median(ratios);  // at least 0.6
}
BENCHMARK(LargeMessages)->Iterations(10)->Unit(benchmark::kMillisecond);

}  // namespace

void Prepare() { StartModules({&netModule}); }
