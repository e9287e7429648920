/*
 * Measures how long a button press from a played probe service takes to come back as a beep
 * through the running server. The service must have joined and received its settings, and the
 * client must have armed and started the measurement, before the first press.
 */
#include <benchmark/benchmark.h>

#include <algorithm>

#include "probe/system/Client.h"
#include "support/CameraNetwork.h"

namespace {

using peers::ProbeService;

// While Tarn measures, a button is answered by the beep of the client's document. The median has to stay under 50 ms.
void ButtonToBeep(benchmark::State& state) {
  const support::CameraNetwork network;
  TarnProgram tarn;
  Client client;
  ProbeService service("WPX-1");
  // The checks run in this order and stop at the first failure. The last one also takes the
  // settings off the connection, so that the next thing received is the beep.
  if (!JoinSoon(service) || !tarn.Says("1 Wand") || client.Initialise(WithClient(ProbeDocument())).empty() ||
      service.Receive() != settingsInWords)
    return state.SkipWithError(("there is no probe: " + tarn.GetOutput()).c_str());
  const std::string handle = peers::U16(client->Receive(peers::GrantMeasurementHandle).Number());
  if (!client.Do(peers::QueueArm, handle) || !client.Do(peers::QueueStart, handle))
    return state.SkipWithError("it does not measure");

  std::vector<double> times_ms;
  for ([[maybe_unused]] auto _ : state) {
    // Waits 20 to 29 ms in turn, so that the presses do not fall into step with the server.
    SleepMilliseconds(20 + std::ssize(times_ms) % 10);  // at any moment of the server's wait
    const std::int64_t start = platform::PerformanceCounter();
    service.SendButton(2, ProbeService::ShortPressed);
    if (service.Receive() != beepInWords) return state.SkipWithError("it does not beep");
    times_ms.push_back(static_cast<double>(platform::PerformanceCounter() - start) * 1000 /
                       platform::performanceFrequency);
    state.SetIterationTime(times_ms.back() / 1000);
  }
  std::ranges::sort(times_ms);
  state.counters["median_ms"] = times_ms[times_ms.size() / 2];
  state.counters["longest_ms"] = times_ms.back();
}
BENCHMARK(ButtonToBeep)->Iterations(100)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace
