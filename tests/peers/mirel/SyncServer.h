#pragma once

#include <atomic>
#include <list>
#include <thread>

#include "peers/DatagramPort.h"
#include "peers/mirel/Wire.h"

namespace peers::mirel {

enum SyncMessage : unsigned { ClientReply = 2093, ServerReply, Sync = 2096, ContinuityRequest };

// Tells the programs of this PC about once a second what the remote time is. It runs on a thread of its own.
class SyncServer {
 public:
  SyncServer();  // throws beside another one
  ~SyncServer();

  std::atomic<std::int64_t> timeError_ns = 0;  // added to the remote times that it reports
  std::atomic<unsigned> idError = 0;           // likewise to the sync id
  std::atomic<bool> isMute = false;
  Diary diary;

 private:
  struct Client {
    explicit Client(Listener listener) : connection(listener) {}

    Connection connection;
    std::optional<unsigned> syncId{};  // once it has introduced itself
    unsigned syncCount = 0;
    std::int64_t nextSync = 0;
  };

  void Run(const std::stop_token& stop);
  void AnswerScan(const ReceivedFrame& scan);
  bool Serve(Client& client);  // false when it has gone
  void SendSync(Client& client);

  DatagramPort m_scans;
  const int m_listener;
  std::list<Client> m_clients;
  std::jthread m_thread;
};

}  // namespace peers::mirel
