/*
 * Keeps a list of sockets with their handlers and serves the readable ones in one pass. Insert and
 * Erase keep the list and the back pointer m_set in the socket in step, so a socket belongs to one
 * set at a time. SelectReadable builds the wait from the list, copies the ready entries to m_ready
 * and calls their handlers from there.
 */
#include "net/sockets/SocketSet.h"

#include <algorithm>

#include "foundation/Catalogue.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"

namespace {

constexpr struct {
  ErrorRow noSocket{4700, Root, "ZSocketSet::Insert() Error  \n\t Socket is null. (ZSOCKETSET_INSERT_NOSOCKET)"};
  ErrorRow selecting{4701, Cascade, "ZSocketSet::SelectReadable() Error  \n\t (ZSOCKETSET_SELECTREADABLE)"};
  ErrorRow noHandler{4702, Root,
                     "ZSocketSet::Insert() Error  \n\t Socket handler is null. (ZSOCKETSET_INSERT_NOHANDLER)"};
} error;

constexpr std::int32_t traceId = 47;
enum Trace { Inserting = 1, Erasing, Clearing, SelectingReadable, SelectingAll };
constexpr TraceNames names[] = {{traceId,
                                 "ZSocketSet",
                                 {{Inserting, "Insert()"},
                                  {Erasing, "Erase()"},
                                  {Clearing, "Clear()"},
                                  {SelectingReadable, "SelectReadable()"},
                                  {SelectingAll, "SelectAllSockets()"}}}};

}  // namespace

extern const Catalogue socketSetCatalogue{error, names};

ZSocketSet::ZSocketSet() { LogConstruction(traceId, this); }

ZSocketSet::~ZSocketSet() {
  Clear();
  LogDestruction(traceId, this);
}

int ZSocketSet::Insert(ZSocket* socket, ZSocketHandler* handler) {
  LogTrace(traceId, Inserting, this);
  if (!socket) return Raise(error.noSocket, this);
  // Erasing first covers two cases: a socket from another set moves here, and one already in this
  // set loses its old entry, so no duplicate arises.
  if (socket->m_set) socket->m_set->Erase(socket);
  socket->m_set = this;
  m_entries.push_back({socket, handler});
  return 0;
}

void ZSocketSet::Erase(const ZSocket* socket) {
  LogTrace(traceId, Erasing, this);
  const auto entry =
      std::find_if(m_entries.begin(), m_entries.end(), [&](const Entry& e) { return e.socket == socket; });
  if (entry == m_entries.end()) return;
  entry->socket->m_set = nullptr;
  m_entries.erase(entry);
}

void ZSocketSet::Clear() {
  LogTrace(traceId, Clearing, this);
  // The back pointers go first; after the clear, the sockets could no longer be reached from here.
  for (const Entry& entry : m_entries) entry.socket->m_set = nullptr;
  m_entries.clear();
}

int ZSocketSet::SelectReadable(std::int64_t timeout_ms, bool* timedOut) {
  if (timedOut) *timedOut = false;
  m_wait.Clear();
  // Handles are added in the order of m_entries, because the loop below asks IsReadable with the
  // same index.
  for (const Entry& entry : m_entries) m_wait.Add(entry.socket->GetHandle());
  const auto isReady = [](const Entry& entry) { return entry.socket->HasReadAhead(); };
  // Bytes already read ahead no longer make the handle readable. With 500 ms given, the wait
  // becomes a mere poll with 0.
  if (std::ranges::any_of(m_entries, isReady)) timeout_ms = 0;
  // An empty set turns an endless wait of -1 into 0, since no socket could ever end it.
  if (m_wait.Wait(m_entries.empty() ? std::max<std::int64_t>(timeout_ms, 0) : timeout_ms) < 0) {
    Raise(GetLastSocketError(), this);
    return Push(error.selecting, this);
  }

  // Handlers may insert and erase sockets. So the loop runs over a copy, and calls a handler only if its entry is still
  // in the set.
  m_ready.clear();
  for (std::size_t i = 0; i < m_entries.size(); ++i) {
    if (!m_wait.IsReadable(i) && !isReady(m_entries[i])) continue;
    m_entries[i].socket->m_quietSince.reset();
    m_ready.push_back(m_entries[i]);
  }
  if (timedOut) *timedOut = m_ready.empty();
  int result = 0;
  for (const Entry& ready : m_ready) {
    // The comparison covers socket and handler, so a socket inserted again with another handler is
    // not called in this pass.
    if (!ready.handler || std::find(m_entries.begin(), m_entries.end(), ready) == m_entries.end()) continue;
    if (ready.handler->OnDataAvailable(ready.socket)) result = Push(error.selecting, this);
  }
  return result;
}

void ZSocketSet::ReadAhead() {
  for (const Entry& entry : m_entries) entry.socket->ReadAhead();
}
