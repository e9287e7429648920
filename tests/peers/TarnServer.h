#pragma once

#include <memory>
#include <string>

#include "peers/Connection.h"

namespace peers {

struct TarnServerKnobs {
  std::string address = "127.0.0.1";        // any other in 127.0.0.0 is that of another computer
  std::string clientAddress = "127.0.0.1";  // as the client is told that it was seen
  std::string refusal{};                    // an error tree; empty: the client is welcome
  bool losesFirstPackets = false;           // the first question, and the first packet of each connection
};

// A server that lets itself be found by one client, admits it, and from then on says and does what a test wants.
class TarnServer {
 public:
  explicit TarnServer(const TarnServerKnobs& knobs = {});
  ~TarnServer();
  TarnServer(const TarnServer&) = delete;
  TarnServer& operator=(const TarnServer&) = delete;

  // Waits for the client and connects it; false when it does not do its part in time.
  bool Serve();

  Connection& GetCommandConnection() { return *m_command; }
  Connection& GetDataConnection() { return *m_data; }
  void Disconnect();

  const std::string& GetRoute() const { return m_route; }        // what the client said of the way to it
  const std::string& GetManifest() const { return m_manifest; }  // how it introduced itself

 private:
  bool BeFound();
  std::unique_ptr<Connection> AcceptClient(int port) const;

  const TarnServerKnobs m_knobs;
  const int m_group, m_speaker, m_commandPort, m_dataPort;
  std::string m_route, m_manifest;
  std::unique_ptr<Connection> m_command, m_data, m_crowd[2];
};

}  // namespace peers
