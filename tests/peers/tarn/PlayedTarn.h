#pragma once

#include <mutex>
#include <string>
#include <thread>
#include <vector>

#include "peers/TarnServer.h"
#include "peers/tarn/DeviceTexts.h"

namespace peers {

struct PlayedTarnKnobs {
  std::string description = texts::Description();  // empty: describing fails
  std::string run{};                               // its initialisation; empty: there is none to join
  std::vector<std::string> backlog{};              // frames, sent with the answer to a subscription
  bool answersSubscription = true;
};

// Values and notifications as they travel.
std::string ScalarValue(double value, int status = 0);
std::string PointValue(double x, double y, double z, int status = 0);
std::string ConfigurationChange(const std::string& driver, const std::string& devices);  // a frame

// A server that answers by itself what a program asks that only watches, and measures what a test tells it to.
class PlayedTarn {
 public:
  explicit PlayedTarn(const TarnServerKnobs& knobs = {}) : m_server(knobs) {}

  // Waits for the next client, and serves it from then on. False when none comes.
  bool Admit(PlayedTarnKnobs knobs = {});
  void Change(PlayedTarnKnobs knobs);

  void Send(const std::string& bytes);      // on the command connection
  void SendData(const std::string& bytes);  // on the other one
  void SendRow(int group, const std::vector<std::string>& values);
  void EndRun();

  const std::string& GetManifest() const { return m_server.GetManifest(); }
  // Since the client was admitted, but for its pings: "backlog 100, describe, join, group -2".
  std::string GetRequests() const;

 private:
  void Talk(const std::stop_token& stop);
  void Answer(unsigned classId, unsigned number, const std::string& body);

  TarnServer m_server;
  mutable std::recursive_mutex m_lock;
  PlayedTarnKnobs m_knobs;
  std::string m_requests;
  std::jthread m_talk;
};

}  // namespace peers
