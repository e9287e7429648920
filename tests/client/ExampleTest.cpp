/*
 * Runs the measuring program in processes of its own against a ServerRig in this one, and judges
 * it by its exit code and the files it fills. The first test lets two programs and a witness
 * client follow one run, interrupts the first program and compares the printed lines with the last
 * cycle that the witness received. The second gives the program an output that is full or whose
 * reader leaves early.
 */
#include <csignal>
#include <sstream>

#include "foundation/Stopwatch.h"
#include "platform/Processes.h"
#include "server/ServerRig.h"
#include "support/TemporaryFolder.h"

// Number, point and pose of each cycle, and a large number. Half a second passes until a cycle is sent.
static std::string SlowDocument() {
  std::string document = MeasurementDocument("<BlockSize>1000</BlockSize><BlockLag>500</BlockLag>", 4);
  // Redirects the last reference to in0 to the operation "copy", which is inserted below and
  // passes on the large constant. The 19 is the length of the replaced element.
  document.replace(document.rfind("<Source ref=\"in0\"/>"), 19, "<Source ref=\"copy\"/>");
  document.insert(
      document.find("<OutputChannelGroup>"),
      "<Operation id=\"copy\"><Function>Copy1D</Function><Operand ref=\"large\"/></Operation><Constant id=\"large\">"
      "<Source ref=\"in0\"/><DataType>1D</DataType><Value>value = 1234567.891; quality = 0;</Value></Constant>");
  return document;
}

// What newcomers start first, in a process of its own.
TEST(Example, PrintsEveryCycleThatWasMeasuredUntilItIsInterrupted) {
  ServerRig server;
  const support::TemporaryFolder folder;
  folder.Write("document", SlowDocument());
  platform::Process measure, guest;
  const auto start = [&](const std::string& output, platform::Process& process) {
    // With exec the program takes the place of the shell, so the process ID is its own and the
    // SIGINT below reaches it directly.
    const std::string command = "exec " MEASURE_PROGRAM " document > " + output;
    ASSERT_FALSE(platform::StartProcess("sh", {"-c", command}, folder / "", process));
    // Fifty complete lines show that cycles are flowing. The loop below also ends when the process
    // does, so a program that fails early does not hang the test.
    const auto hasMeasured = [&] {
      const std::string lines = folder.Read(output);
      return std::count(lines.begin(), lines.end(), '\n') >= 50;
    };
    while (!hasMeasured() && platform::IsProcessRunning(process)) SleepMilliseconds(1);
  };
  start("output", measure);
  // Started once the first program has printed cycles, so it meets a run that is already going on.
  start("guest", guest);
  peers::TarnClient witness;
  ASSERT_EQ(witness.Ask(peers::JoinMeasurementRun, peers::U16(1)).classId, peers::ResultStringSuccess);
  // The witness must subscribe before the interrupt, or it could miss the last cycles.
  Subscribe(witness, witness.Receive(peers::GrantMeasurementHandle).Number());
  // The first program alone gets the signal, yet the guest must end as well, and with exit code 0.
  kill(measure.id, SIGINT);
  for (platform::Process* process : {&measure, &guest}) {
    ASSERT_TRUE(platform::WaitForProcess(*process, 10000));
    EXPECT_EQ(process->exitCode, 0);
  }
  EXPECT_EQ(server.GetStateName(), "READY");

  int last = 0;
  // Takes the blocks that have piled up until none is left; the first value of the last cycle is
  // then the highest number to expect in the output.
  for (auto block = witness.ReceiveCycles(); !block.cycles.empty(); block = witness.ReceiveCycles(0))
    last = static_cast<int>(block.cycles.back()[0]);
  std::istringstream output(folder.Read("output"));
  std::string line, more;
  for (int number = 0; number <= last; ++number) {
    const std::string n = std::to_string(number), x = "(" + n + ".000, 0.000, 0.000";
    ASSERT_TRUE(std::getline(output, line)) << number << " of " << last;
    // For cycle 7 the line is "  7  (7.000, 0.000, 0.000)  (7.000, 0.000, 0.000; 0.0 0.0 0.0)
    // 1234567.891".
    ASSERT_EQ(line, "  " + n + "  " + x + ")  " + x + "; 0.0 0.0 0.0)  1234567.891");
  }
  // Reads into another string, because a failed getline would empty line, which still has to be
  // compared with the guest's output.
  EXPECT_FALSE(std::getline(output, more)) << more;
  EXPECT_TRUE(folder.Read("guest").ends_with(line + "\n")) << "the last is " << last;
}

TEST(Example, TellsOfAFullDisk) {
  ServerRig server;
  const support::TemporaryFolder folder;
  // Writing to /dev/full fails for lack of space, which must be reported with exit code 1. In the
  // second case head closes the pipe after one line, and the program has to end with 0 and without
  // a complaint about it.
  for (const auto& [output, exitCode, hint] :
       {std::tuple("/dev/full", 1, "cannot be written: No space left"), {">(head -n 1 >line)", 0, ""}}) {
    platform::Process measure;
    const std::string command = std::string("exec " MEASURE_PROGRAM " 2>messages > ") + output;
    // Needs bash, as a plain sh need not know the >(...) form.
    ASSERT_FALSE(platform::StartProcess("bash", {"-c", command}, folder / "", measure));
    ASSERT_TRUE(platform::WaitForProcess(measure, 30000)) << output;
    EXPECT_EQ(measure.exitCode, exitCode) << folder.Read("messages");
    EXPECT_NE(folder.Read("messages").find(hint), std::string::npos) << folder.Read("messages");
    EXPECT_EQ(folder.Read("messages").find("Broken pipe"), std::string::npos);
  }
}
