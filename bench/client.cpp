/*
 * Encodes one cycle of 200 points, then times how long it takes to decode it and pass it through a
 * dispatcher to a handler. The handler is registered under the same measurement handle that the
 * header carries, and the handler lists are merged before the first message.
 */
#include "Measure.h"
#include "client/Module.h"
#include "client/TarnDispatcher.h"

// What a cycle of 200 markers costs the program that receives it, beside a copy of its bytes.
namespace {

constexpr std::uint16_t handle = 1, markers = 200;

std::vector<std::byte> EncodeCycle() {
  const CycleHeader header{.measurementHandle = handle, .cycles = 1, .channels = markers};
  ZValue3D marker;
  marker.SetVector({1, 2, 3});
  std::vector<std::byte> body(14 + markers * GetEncodedValueSize(header.format, ZValueType::Point));
  ByteWriter writer(body);
  writer(header);
  for (int i = 0; i < markers; ++i) EncodeValue(header.format, marker, writer);
  // Cut to what was really written, so that the copy it is compared with has the size of the
  // message.
  body.resize(static_cast<std::size_t>(writer.Position() - body.data()));
  return body;
}

void ReceiveCycle(benchmark::State& state) {
  struct Sum : ZCycleHandler {
    void OnCycle(int, CycleValues values) override {
      for (const auto& value : values) sum += ValueAs<ZValue3D>(value.get())->data()[0];
    }
    double sum = 0;
  } handler;
  StartModules({&clientModule});
  TarnDispatcher dispatcher;
  dispatcher.cycleHandlers[{handle, 0}].Add(&handler);
  dispatcher.MergeHandlerLists();
  const std::vector<std::byte> body = EncodeCycle();
  Compare(
      state, "times_copy", Copy(body.size()),
      [&] {
        ZMessageTarnServer2TarnClient_cycle message;
        ByteReader reader(body);
        if (message.Decode(reader) || dispatcher.ReactToEvent(message)) state.SkipWithError("not understood");
      },
      100);
  // Each marker has 1 as its first coordinate, so a sum of zero means that no value reached the
  // handler.
  if (handler.sum == 0) state.SkipWithError("not delivered");
}
BENCHMARK(ReceiveCycle);

}  // namespace
