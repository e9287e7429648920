/*
 * Sets up a whole system of programs around Tarn and a client that measures with it. MakeDocument
 * merges the example documents and adds the probe, the touch event and the output channels that
 * the client reads. DayClient brings the server to rest from whatever state it is in, initialises
 * it with that document and counts cycles and gaps. WorkingDay starts the programs, presses the
 * probe's button through a named pipe, and gathers the outputs for failure messages.
 */
#include "system/day/WorkingDay.h"

#include <sys/stat.h>

#include <bit>

#include "foundation/ErrorHandler.h"
#include "foundation/Stopwatch.h"
#include "ostra/device/Document.h"

namespace {

// The values are the positions of the two output channel groups in the document: channels 0 to 3
// come with every cycle, channel 4 only with a touch.
enum Group { EveryCycle, Touches };
constexpr std::int64_t period_ns = 10'000'000;

// The place itself is kept behind the addition, so it can be used again as a mark.
std::string Before(const std::string& text, const std::string& place, const std::string& addition) {
  return Replaced(text, place, addition + place);
}

// The two examples in one, both at 100 Hz, and the probe.
std::string MakeDocument() {
  std::string mirel;
  platform::ReadFile(Installed("examples/Mirel.xml"), mirel);
  mirel = Replaced(ElementOf(mirel, "Input"), ">100000<", ">10000<");
  // Only the opening tag of the second Input is dropped. Its closing tag stays and closes the
  // merged element, in place of the one that is replaced.
  std::string text = Replaced(ExampleDocument(), "</Input>", Replaced(mirel, "<Input>", ""));
  text = Replaced(text, ElementOf(text, "ChannelGroup"), R"(
    <ChannelGroup>
      <Channel><Number>0</Number><DataType>1D</DataType></Channel>
      <Channel><Number>1</Number><DataType>time</DataType></Channel>
      <Channel><Number>2</Number><DataType>6D</DataType></Channel>
      <Channel><Number>3</Number><DataType>6D</DataType></Channel>
    </ChannelGroup>
    <ChannelGroup><Channel><Number>4</Number><DataType>6D</DataType></Channel></ChannelGroup>)");
  // The probe is entered twice under one id: here as the source of button messages, below as a
  // feedback device, which the beeper channel needs.
  text = Before(text, "</Control>",
                R"(<ControlDevice id="probe"><Identity>Probe control driver</Identity><Settings/></ControlDevice>)");
  text = Before(text, "</Feedback>", R"(
    <FeedbackDevice id="probe"><Identity>Probe feedback driver</Identity><Settings><Probe>
      <Identity>WPX-2001</Identity><Tip>3</Tip><BeeperVolume>1</BeeperVolume>
      <LongButtonPressDelay>1500</LongButtonPressDelay><ThreeColouredLedHoldTime>1000</ThreeColouredLedHoldTime>
      <ErrorRefreshPeriod>1000</ErrorRefreshPeriod><TemperatureChangeThreshold>5</TemperatureChangeThreshold>
      <TemperatureMonitoring>
        <Parameters>[10; 45; 0; 60; 1000; 60; 2]</Parameters><AlarmRefreshPeriod>5000</AlarmRefreshPeriod>
      </TemperatureMonitoring>
      <TimeToAskLifetickFromTarn_ms>10000</TimeToAskLifetickFromTarn_ms><LifetickTimeout_ms>20000</LifetickTimeout_ms>
    </Probe></Settings></FeedbackDevice>)");
  text = Before(text, "</InputChannelGroup>", R"(
    <InputChannel id="ostra time" device="cameras" nr="0"/>
    <InputChannel id="mirel time" device="mirel" nr="0"/><InputChannel id="mirel pose" device="mirel" nr="1"/>)");
  text = Before(text, "<Operation ", R"(
    <EvaluationGroup id="touch">
      <Evaluation id="touched"><Function>Copy6D</Function><Operand ref="last pose"/></Evaluation>
    </EvaluationGroup>)");
  text = Replaced(text, ElementOf(text, "OutputChannelGroup"), R"(
    <Variable id="last pose"><Source ref="pose"/></Variable>
    <OutputChannelGroup>
      <OutputChannel id="0" device="client" nr="0"><Source ref="ostra time"/></OutputChannel>
      <OutputChannel id="1" device="client" nr="1"><Source ref="mirel time"/></OutputChannel>
      <OutputChannel id="2" device="client" nr="2"><Source ref="pose"/></OutputChannel>
      <OutputChannel id="3" device="client" nr="3"><Source ref="mirel pose"/></OutputChannel>
      <OutputChannel id="4" device="client" nr="4"><Source ref="touched"/></OutputChannel>
    </OutputChannelGroup>)");
  // Ties the button to three effects that Touch waits for: a sample of the touch group, a beep of
  // the probe, and the message "pressed" on the client's feedback channel 0. The group is started
  // when the run passes from Armed to Measuring.
  return Before(text, "</Initialisation>", R"(
    <EventMapping>
      <FeedbackChannelGroup>
        <FeedbackChannel id="beeper" device="probe" nr="2"/><FeedbackChannel id="news" device="client" nr="0"/>
      </FeedbackChannelGroup>
      <TransitionEvent>
        <FromState>Armed</FromState><ToState>Measuring</ToState>
        <OutputAction><Message>Start</Message><Group ref="touch"/></OutputAction>
      </TransitionEvent>
      <MessageEvent>
        <Source ref="probe"/><Message>WPX-2001,0,SHORTPRESSED</Message>
        <OutputAction><Message>Sample</Message><Group ref="touch"/></OutputAction>
        <FeedbackAction><Channel ref="beeper"/><Message>BEEP,2000,2000,100,0,100</Message></FeedbackAction>
        <FeedbackAction><Channel ref="news"/><Message>pressed</Message></FeedbackAction>
      </MessageEvent>
    </EventMapping>)");
}

}  // namespace

bool DayClient::PollUntil(const std::function<bool()>& isTrue, std::int64_t patience_ms) {
  // The condition is tested first, so it can still succeed when the connection is already lost.
  for (const ZStopwatch watch; !isTrue(); SleepMilliseconds(2)) {
    if (m_tarn.IsDisconnected() || watch.GetElapsedMilliseconds() > patience_ms) return false;
    m_tarn.HandleEvents();
  }
  return true;
}

bool DayClient::Succeeds(int notSent) {
  const bool isAnswered = !notSent && PollUntil([&] { return m_result.has_value(); });
  // The result is taken out even when the request fails, so that it can't be mistaken for the
  // answer to the next one. An empty result doesn't equal 0 and counts as failure.
  return std::exchange(m_result, std::nullopt) == 0 && isAnswered;
}

bool DayClient::MeasureAnew() {
  // A program that has just been restarted needs time to come back, so whole attempts are
  // repeated, with the last error kept for GetOutputs.
  for (const ZStopwatch watch; watch.GetElapsedMilliseconds() < 90000; SleepMilliseconds(500)) {
    if (TryToMeasure()) return true;
    lastFailure = GetErrorHandler().GetErrorString();
  }
  return false;
}

bool DayClient::ComeToRest() {
  // Connects only where the present connection doesn't hold, as after a restart of Tarn.
  if (m_tarn.VerifyConnection() && m_tarn.ConnectToTarn()) return false;
  using enum TarnState;
  if (!PollUntil([&] { return m_tarn.GetServerState() != Unknown; })) return false;
  // The state is asked for anew at each step: a run that is Measuring is stopped here, is then
  // Armed, and is disarmed by the next line.
  if (m_tarn.GetServerState() == Measuring && !Succeeds(m_run.QueueInputStop(this))) return false;
  if (m_tarn.GetServerState() == Armed && !Succeeds(m_run.QueueInputDisarm(this))) return false;
  return m_tarn.GetServerState() != Error || Succeeds(m_tarn.QueueResume(this));
}

bool DayClient::TryToMeasure() {
  static const std::string document = MakeDocument();
  if (!ComeToRest() || !Succeeds(m_tarn.QueueInitialise(document, this)) || m_tarn.CreateMeasurementHandle(m_run))
    return false;
  cycles = gaps = 0;
  // Handlers and subscriptions are in place before the run is armed, so that its first cycles are
  // counted.
  if (m_run.RegisterFeedbackMessageHandler(0, this) || m_run.SubscribeToFeedbackChannel(0)) return false;
  for (const Group group : {EveryCycle, Touches}) {
    if (m_run.RegisterCycleHandler(group, this) || m_run.SubscribeToOutputChannelGroup(group)) return false;
  }
  if (!Succeeds(m_run.QueueInputArm(this)) || !Succeeds(m_run.QueueInputStart(this))) return false;
  // An error ends the wait early. The count decides: 50 cycles are half a second at 100 Hz.
  return PollUntil([&] { return cycles >= 50 || m_tarn.GetServerState() == TarnState::Error; }) && cycles >= 50;
}

void DayClient::OnCycle(int group, CycleValues values) {
  if (group == Touches) {
    const auto* pose = ValueAs<ZValue6D>(values[0].get());
    if (pose->GetStatus() == 0) touchedDepths.push_back(pose->data()[14]);
    return;
  }
  // The times of a skipped cycle aren't stored, so the next good one is 20 ms from the last
  // instead of 10 and counts as a gap.
  if (values[2]->GetStatus() != 0 || values[3]->GetStatus() != 0) return;  // as good as lost
  // The eight bytes of this value hold two whole numbers, not a floating-point one. 5 and
  // 20'000'000 make 5'020'000'000 ns.
  const auto [seconds, nanoseconds] = std::bit_cast<std::array<std::uint32_t, 2>>(values[0]->GetValue());
  const std::array times{seconds * std::int64_t{1'000'000'000} + nanoseconds,
                         ValueAs<ZValueTime>(values[1].get())->GetTime()};
  for (std::size_t line = 0; line < times.size(); ++line) {
    // Steps may stray by half a period: 14 ms after the last is accepted, 16 ms is a gap. Each of
    // the two clocks is compared with its own last time.
    if (cycles > 0 && std::abs(times[line] - m_times[line] - period_ns) > period_ns / 2) ++gaps;
  }
  m_times = times;
  ++cycles;
}

WorkingDay::WorkingDay() {
  support::MakeCameraNetwork();
  // The pipe must exist before the program that reads it is started; otherwise the shell would
  // make an ordinary file in its place.
  mkfifo((m_installation / "hand").c_str(), 0600);
  for (int name = 0; name < programs; ++name) Start(static_cast<Name>(name));
}

void WorkingDay::Start(Name name) {
  const std::string own = m_installation / "bin/" + names[name], shared = Installed("bin/") + names[name];
  // One command for each Name, in the order of their values. `<>` opens the pipe for reading and
  // writing, so the program neither blocks until someone writes nor meets an end of file when
  // Touch closes its side.
  const std::string commands[programs] = {
      own,           shared,
      shared,        shared + " " + m_installation / "settings/COM1 <>" + m_installation / "hand",
      own,           "-C " + Installed("examples ") + OnDisplay(own),
      OnDisplay(own)};
  // The old Program is destroyed, and its process killed, before the new one starts.
  m_programs[name].emplace(commands[name]);
}

bool WorkingDay::Touch() {
  // What was there before is noted, so that only a new pose, press and beep count as the answer to
  // this touch.
  const std::size_t poses = client.touchedDepths.size(), told = Get(Probe).GetOutput().size();
  const int presses = client.presses;
  std::ofstream(m_installation / "hand") << "hold 0" << std::endl;  // a busy machine would miss a short one
  const auto hasBeeped = [&] { return Get(Probe).GetOutput().find("Beep\n", told) != std::string::npos; };
  const bool isAnswered =
      client.PollUntil([&] { return client.touchedDepths.size() > poses && client.presses > presses && hasBeeped(); });
  // Never true on purpose: it waits 2.5 s but goes on handling events, so that cycles are still
  // received meanwhile.
  client.PollUntil([] { return false; }, 2500);  // until the button is let go
  return isAnswered;
}

std::string WorkingDay::GetOutputs() const {
  std::string text = "The client: " + client.lastFailure;
  for (int name = 0; name < programs; ++name) text += "\n--- " + (names[name] + ('\n' + m_programs[name]->GetOutput()));
  return text;
}
