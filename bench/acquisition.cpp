/*
 * Times what a core with 900 point channels needs for its passes, in units of a plain memory copy.
 * Document writes the configuration that joins a camera to an output device, and Measurement
 * builds the core and keeps raw pointers to both devices. Its Deliver sets the number of waiting
 * cycles, runs one pass and compares that number with the cycles that came out at the other end.
 * IdlePass lets the devices idle instead and takes a socket poll as its yardstick. The modules
 * must be started before a core is built, which Prepare does ahead of all benchmarks.
 */
#include "Measure.h"
#include "acquisition/Core.h"
#include "acquisition/Module.h"
#include "core/DocumentNamespaces.h"
#include "devices/OutputChannelGroup.h"
#include "devices/SimulatedInputDevice.h"
#include "net/sockets/SocketTCP.h"
#include "outputs/LinkDevices.h"
#include "outputs/Module.h"
#include "platform/network/Sockets.h"

// What a cycle of 900 points costs on its way from an input device through the engine's channels into the group of an
// output device, beside a plain copy of its values. "allocations" counts those of one pass.
namespace {

constexpr int count = 900;

class Camera : public ZInputDevice {
 public:
  ~Camera() override {
    // The vector holds plain pointers, so each channel that CreateInputChannel stored has to be
    // released here, once.
    for (ZInputChannel* channel : m_channels) channel->Release();
  }
  std::string GetIdentity() const override { return "Camera"; }
  std::string GetClass() const override { return {}; }
  std::string GetDriverVersion() const override { return {}; }
  const ZValue* GetChannelValue(int, int channelNumber) const override {
    // The address stays valid as long as the device, because m_values never changes its size. The
    // number is used as an index unchecked and must lie between 0 and 899, as Document numbers the
    // channels.
    return &m_values[static_cast<std::size_t>(channelNumber)];
  }
  // The comma operator first stores the type and then returns 0, for success.
  int GetValueDataType(int, int, ZValueType& type) const override { return type = ZValueType::Point, 0; }
  int CountCycles(int path) const override { return path == 0 ? waiting : 0; }
  void DropCycles(int) override { waiting = 0; }

  int waiting = 0;

 protected:
  int GetDescription(std::string&) override { return 0; }
  int Configure(std::string&) override { return Change(InputState::Initialised); }
  int CreateInputChannel(int path, int channelNumber, ZInputChannel*& channel) override {
    m_channels.push_back(channel = ZInputChannel::Create(*this, path, channelNumber));
    return 0;
  }
  int TakeSample() override { return 0; }
  // Takes the cycle off the waiting ones before anything can fail, so a failure does not offer it
  // again. All values get the new timestamp before the first channel is notified, so whoever reads
  // during a notification finds one and the same cycle throughout. The first failure ends the loop
  // and is returned; the channels after it are not notified.
  int DeliverCycle(int, std::int32_t timestamp) override {
    --waiting;
    for (ZValue3D& value : m_values) value.SetTimestamp(timestamp);
    for (ZInputChannel* channel : m_channels) {
      if (const int failed = channel->Notify()) return failed;
    }
    return 0;
  }

 private:
  std::vector<ZInputChannel*> m_channels;
  std::vector<ZValue3D> m_values = std::vector<ZValue3D>(count);
};

class Link : public ZOutputDevice {
 public:
  std::string GetIdentity() const override { return "Link"; }
  std::string GetClass() const override { return {}; }
  std::string GetDriverVersion() const override { return {}; }
  int GetOutputChannel(int channelNumber, std::unique_ptr<ZOutputChannel>& channel) override {
    channel = std::make_unique<ZOutputChannel>(*this, channelNumber);
    return 0;
  }
  int GetValueDataType(int, ZValueType& type) const override { return type = ZValueType::Point, 0; }
  int SendValue(int channelNumber, const ZValue* value) override { return m_group.PushBack(channelNumber, value); }

  int cycles = 0;

 protected:
  int GetDescription(std::string&) override { return 0; }
  int Configure(std::string&) override { return Change(SimpleState::Initialised); }
  // Takes each cycle out of the group as it counts it, so that none is counted twice or left for
  // the next pass.
  int Poll(SimpleState) override {
    for (; m_group.GetNumberOfCycles() > 0; m_group.PopFront()) ++cycles;
    return 0;
  }

 private:
  // Must be declared before m_group, which is constructed from it: members are initialised in the
  // order of their declaration.
  const std::vector<ZValueType> m_types = std::vector<ZValueType>(count, ZValueType::Point);
  ZOutputDeviceChannelGroup m_group{m_types, 1000};
};

// Outputs take the values of the channels, or of functions that copy them.
std::string Document(bool throughFunctions) {
  // For channel 7 the direct form ties output o7 to input i7. Through functions the path is i7,
  // variable v7, operation f7, output o7. In the direct form the strings for functions and
  // variables stay empty.
  std::string inputs, functions, variables, outputs;
  for (int i = 0; i < count; ++i) {
    const std::string n = std::to_string(i);
    inputs += "<InputChannel id=\"i" + n + "\" device=\"c\" nr=\"" + n + "\"/>";
    outputs += "<OutputChannel id=\"o" + n + "\" device=\"l\" nr=\"" + n + "\"><Source ref=\"" +
               (throughFunctions ? "f" : "i") + n + "\"/></OutputChannel>";
    if (!throughFunctions) continue;
    functions += "<Operation id=\"f" + n + "\"><Function>Copy3D</Function><Operand ref=\"v" + n + "\"/></Operation>";
    variables += "<Variable id=\"v" + n + "\"><Source ref=\"i" + n + "\"/></Variable>";
  }
  return std::string("<Initialisation xmlns=\"") + initialisationNamespace +
         "\"><Input><InputDevice id=\"c\"><Identity>Camera</Identity><Settings/></InputDevice></Input>"
         "<Output><OutputDevice id=\"l\"><Identity>Link</Identity><Settings/></OutputDevice></Output>"
         "<Control/><Feedback/><Engine><Path>unbuffered</Path><InputChannelGroup>" +
         inputs + "</InputChannelGroup>" + functions + variables + "<OutputChannelGroup>" + outputs +
         "</OutputChannelGroup></Engine></Initialisation>";
}

// A core that measures, with both devices.
struct Measurement {
  explicit Measurement(bool throughFunctions) {
    std::string document = Document(throughFunctions);
    core.InitialiseActivate(document, 0);
  }
  DeviceMakers MakeDevices() {
    // The makers capture this, so a Measurement must stay where it was built. Each keeps a raw
    // pointer before it hands the ownership over.
    return {{[this](const DeviceContext&) {
              auto made = std::make_unique<Camera>();
              camera = made.get();
              return made;
            }},
            {[this](const DeviceContext&) {
              auto made = std::make_unique<Link>();
              link = made.get();
              return made;
            }},
            {},
            {}};
  }
  bool Deliver(int cycles) {  // that have waited, in one pass
    camera->waiting = cycles;
    // Set to zero so that the comparison below counts this pass alone. With 20 waiting, the result
    // is true only if Go returns 0 and exactly 20 cycles have been counted in Link by then.
    link->cycles = 0;
    return !core.Go() && link->cycles == cycles;
  }

  // Both pointers stand before the core on purpose: initialised after it, they would be set back
  // to null if the makers had already run during its construction.
  Camera* camera = nullptr;
  Link* link = nullptr;
  ZCore core{"Benchmark", MakeDevices(), {}};
};

// The argument is the number of cycles that have waited.
void Deliver(benchmark::State& state, bool throughFunctions) {
  const int cycles = static_cast<int>(state.range());
  Measurement measurement(throughFunctions);
  // As large as the values of one cycle, 900 times the size of a ZValue3D.
  Copy copy(count * sizeof(ZValue3D));
  Compare(
      state, "times_copy",
      [&] {
        // One copy for each waiting cycle, so that the ratio is that of a single cycle and the
        // runs with 20 and 500 can be compared.
        for (int i = 0; i < cycles; ++i) copy();
      },
      [&] {
        if (!measurement.Deliver(cycles)) state.SkipWithError("cycles were lost");
      });
}

void DeliverCycles(benchmark::State& state) { Deliver(state, false); }  // at most 20 times a copy
BENCHMARK(DeliverCycles)->Arg(20)->Arg(500);
void ComputeCycles(benchmark::State& state) { Deliver(state, true); }  // at most 30 more
BENCHMARK(ComputeCycles)->Arg(20);

// A pass while all devices are idle, beside one poll of as many sockets as they listen on.
void IdlePass(benchmark::State& state) {
  DeviceMakers makers;
  makers.input.push_back([](const DeviceContext&) { return std::make_unique<TestInputDevice>(); });
  AddLinkDevices(makers);
  ZCore core("Benchmark", makers, {});
  ZSocketTCP sockets[2];
  platform::SocketWait wait;
  for (ZSocketTCP& socket : sockets) socket.OpenServerSocket(0, 1);

  Compare(
      state, "times_poll",
      [&] {
        // The set is filled anew each time, so the cost of filling it is part of the yardstick.
        wait.Clear();
        for (const ZSocketTCP& socket : sockets) wait.Add(socket.GetHandle());
        wait.Wait(0);
      },
      [&] { core.Go(); }, 100);
}
BENCHMARK(IdlePass);  // at most 40

}  // namespace

// Replaces the weak Prepare that main calls. It stands outside the unnamed namespace because it
// needs external linkage for that.
void Prepare() { StartModules({&acquisitionModule, &outputsModule}); }
