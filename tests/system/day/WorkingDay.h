#pragma once

#include <array>
#include <functional>
#include <optional>

#include "client/TarnConnection.h"
#include "support/CameraNetwork.h"
#include "support/Installation.h"

// A program that measures with both lines of cameras, and takes a pose whenever the probe's first button is pressed.
class DayClient : ZCycleHandler, ZFeedbackMessageHandler, ZResultCallbackHandler, ZResultDocumentCallbackHandler {
 public:
  // From whatever state the server is in, or comes back in; tries until the devices are all there, but not for ever.
  bool MeasureAnew();
  bool PollUntil(const std::function<bool()>& isTrue, std::int64_t patience_ms = 20000);

  std::int64_t cycles = 0, gaps = 0;  // of this run
  std::vector<double> touchedDepths;  // z of each pose that was taken
  int presses = 0;
  std::string lastFailure;

 private:
  bool TryToMeasure();
  bool ComeToRest();
  bool Succeeds(int notSent);
  void OnResult(int failed) override { m_result = failed; }
  void OnResultDocument(int failed, const std::string&) override { m_result = failed; }
  void OnFeedbackMessage(int, const std::string&) override { ++presses; }
  void OnCycle(int group, CycleValues values) override;

  ZTarnConnection m_tarn{4711, "Working day", "1.0"};
  ZTarnMeasurementHandle m_run;
  std::optional<int> m_result;
  std::array<std::int64_t, 2> m_times{};  // of each line's last cycle
};

// Everything that runs in a workshop, from an installation and in a network of its own.
class WorkingDay {
 public:
  enum Name { Ferry, Controller, Mirel, Probe, Wand, Tarn, Plumb, programs };
  static constexpr const char* names[programs] = {
      "Ferry", "SimulatedController", "SimulatedMirel", "SimulatedProbe", "OstraProbe", "Tarn", "Plumb"};

  WorkingDay();

  void Start(Name name);  // kills the one that runs
  Program& Get(Name name) { return *m_programs[name]; }
  bool Touch();  // presses the button; true when the news and a pose have reached the client, and a beep the probe
  std::string GetOutputs() const;

  DayClient client;

 private:
  support::Installation m_installation{"Ferry", "OstraProbe", "Tarn", "Plumb"};
  std::array<std::optional<Program>, programs> m_programs;
};
