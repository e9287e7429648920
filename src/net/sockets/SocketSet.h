#pragma once

#include <cstdint>
#include <vector>

#include "net/NetObject.h"
#include "net/sockets/Socket.h"
#include "platform/network/Sockets.h"

class ZSocketHandler {
 public:
  virtual ~ZSocketHandler() = default;
  virtual int OnDataAvailable(ZSocket* socket) = 0;
};

// The one place where a thread waits for many sockets at once. A socket stays in the set until it is erased or
// destroyed, even if it is closed and opened again; while it is closed it is ignored. Handlers may insert and erase.
class ZSocketSet {
 public:
  ZSocketSet();
  ~ZSocketSet();
  ZSocketSet(const ZSocketSet&) = delete;
  ZSocketSet& operator=(const ZSocketSet&) = delete;

  // A socket without a handler only ends the wait. Inserted again, it gets the new handler.
  int Insert(ZSocket* socket, ZSocketHandler* handler);
  int Insert(const ZNetObject& netObject, ZSocketHandler* handler) { return Insert(netObject.GetSocket(), handler); }
  void Erase(const ZSocket* socket);
  void Erase(const ZNetObject& netObject) { Erase(netObject.GetSocket()); }
  void Clear();

  // Waits until a socket can be read, at most the time given (a negative one has no end), and calls the handlers of all
  // that can. A handler that fails keeps nobody else from being served; the call fails after them.
  int SelectReadable(std::int64_t timeout_ms, bool* timedOut = nullptr);

  // For whoever waits for one device, every few milliseconds: takes in what the others send, and keeps it until their
  // owners receive it. Left in full connections, it would be repeated seconds after the wait.
  void ReadAhead();

 private:
  struct Entry {
    ZSocket* socket;
    ZSocketHandler* handler;
    bool operator==(const Entry&) const = default;
  };

  std::vector<Entry> m_entries;
  std::vector<Entry> m_ready;  // this and the next are kept, so that a pass allocates nothing
  platform::SocketWait m_wait;
};
