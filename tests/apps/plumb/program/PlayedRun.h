#pragma once

#include "PlumbProgram.h"
#include "peers/TarnClient.h"
#include "peers/tarn/PlayedTarn.h"

// A server with one Ostra camera, whose rows come ten times a second, as those that Plumb asks for do.
class PlayedRun : public peers::PlayedTarn {
 public:
  static peers::PlayedTarnKnobs With(const std::array<std::int64_t, 5>& markersOnPorts) {
    using namespace peers::texts;
    return {.run = Initialisation(OstraInput(CameraSettings("O1", markersOnPorts)))};
  }

  bool IsJoined(int times = 1) {
    return support::Eventually([&] { return Count(GetRequests(), "group -6") == times; });
  }

  enum State : unsigned { Armed = 3, Measuring };
  void Announce(State state) { Send(peers::Frame(peers::StateChange, peers::U16(state))); }

  // A status for each marker. With a step, all values change from row to row.
  void Measure(const std::vector<int>& statuses, int step = 0) {
    Pause();
    Announce(Measuring);
    m_rows = std::jthread([=, this](const std::stop_token& stop) {
      for (int moved = 0; !stop.stop_requested(); moved = (moved + step) % 2000) {
        SendRows(statuses, moved);
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
      }
    });
  }
  void Pause() { m_rows = {}; }

 private:
  void SendRows(const std::vector<int>& statuses, double moved) {
    using peers::ScalarValue;
    std::vector<std::string> positions, images;
    for (const int status : statuses) {
      positions.push_back(peers::PointValue(moved, -moved, -3000 - moved, status));
      for (int sensor = 0; sensor < 3; ++sensor) {
        images.insert(images.end(), {ScalarValue(500), ScalarValue(2000 + moved), ScalarValue(0.9)});
      }
    }
    SendRow(-2, images);
    SendRow(-1, positions);
  }

  std::jthread m_rows;
};
