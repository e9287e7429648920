/*
 * Runs the installed server and camera simulator and judges what a client receives from them.
 * Start waits for the cameras, then initialises, subscribes to three groups, arms and starts;
 * after that each Receive judges one block of cycles. Results gather in rows, gaps and
 * wrongValues, which the caller compares when it has enough rows.
 */
#pragma once

#include <bit>
#include <cmath>

#include "foundation/Stopwatch.h"
#include "mirel/Documents.h"
#include "peers/mirel/World.h"
#include "server/ServerRig.h"
#include "support/Program.h"

// Measures with the installed programs, and judges every row by its own time.
class MirelMeasurement {
 public:
  // The simulator is constructed before m_setup, which is declared further down, so its command
  // line has to come from the parameter.
  explicit MirelMeasurement(const MirelSetup& setup)
      : simulator(Installed("bin/SimulatedMirel") + " --cameras " + std::to_string(setup.cameras.size())),
        m_setup(setup) {}

  void Start() {
    using namespace peers;
    ASSERT_TRUE(simulator.Says(m_setup.cameras.back() + " is connected.")) << simulator.GetOutput() << tarn.GetOutput();
    // A failed assertion only leaves Start, so the caller has to check for fatal failures itself.
    for (const ZStopwatch watch; !ListsAllCameras(); SleepMilliseconds(10))
      ASSERT_LT(watch.GetElapsedMilliseconds(), 30000);
    const unsigned handle = Initialise(*m_client, m_setup.Document());
    for (const int group : {0, -4, -6}) Subscribe(*m_client, handle, group);
    Command(*m_client, {QueueArm, QueueStart}, handle);
  }

  // False when nothing comes.
  bool Receive() {
    const auto block = m_client ? m_client->ReceiveCycles() : peers::TarnClient::CycleBlock();
    for (const auto& row : block.cycles) block.group == 0 ? JudgeRow(row) : JudgeDiagnostics(block.group, row);
    return !block.cycles.empty();
  }

  TarnProgram tarn;
  Program simulator;
  std::map<int, int> rows;  // by group
  int gaps = 0, wrongValues = 0;

 private:
  bool ListsAllCameras() {
    // Every try replaces the client by a new one; the one that at last sees all cameras is kept
    // for the measurement.
    m_client.emplace();
    if (!m_client->IsAdmitted()) return false;
    m_client->Ask(peers::QueueDescribe, peers::U16(1));
    const std::string description = m_client->Receive(peers::ResultStringSuccess).Document();
    return std::ranges::all_of(m_setup.cameras,
                               [&](const std::string& camera) { return description.find(camera) != description.npos; });
  }

  // Until the cameras' first cycles, values are guessed.
  void JudgeRow(const std::vector<double>& row) {
    // The first column carries the bits of a 64-bit integer in nanoseconds, not a number to be
    // read as a double.
    const auto time = std::bit_cast<std::int64_t>(row[0]);
    if (rows[0]++ > 0 && std::abs(time - m_lastTime - m_setup.triggerPeriod_us * 1000) > 1000) ++gaps;
    m_lastTime = time;
    // Skips the first half second: with a period of 1000 us, rows 1 to 499.
    if (rows[0] * m_setup.triggerPeriod_us < 500000) return;
    const auto place = peers::mirel::SightAt(time, 0).place;
    // Odd columns are compared with place[0], even ones with place[1]. The negated comparison
    // counts NaN as wrong too.
    for (std::size_t i = 1; i < row.size(); ++i) wrongValues += !(std::abs(row[i] - place[1 - i % 2]) < 0.06);
  }

  // All but the poses are the number of the cycle.
  void JudgeDiagnostics(int group, const std::vector<double>& row) {
    if (rows[group]++ > 0 && row[1] != m_lastCycle[group] + 1) ++gaps;
    m_lastCycle[group] = row[1];
    // Two cameras make rows of 10 values in group -4 and of 12 in group -6.
    wrongValues += row.size() != m_setup.cameras.size() * (group == -4 ? 5 : 6);
    for (std::size_t i = 0; i < row.size(); ++i) wrongValues += (group == -6 || i % 5 != 0) && row[i] != row[1];
  }

  const MirelSetup m_setup;
  std::optional<peers::TarnClient> m_client;
  std::int64_t m_lastTime = 0;
  std::map<int, double> m_lastCycle;
};
