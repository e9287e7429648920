#include "server/TarnAcceptor.h"

#include "archive/ArchiveXML.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "protocol/ClientInfo.h"
#include "server/ServerErrors.h"
#include "server/ServerTrace.h"

namespace {

constexpr const auto& error = serverError.acceptor;

DoubleConnectionOptions Options() {
  // A client may lose its cable for a moment, or be busy with something else: what it does not read waits for it, and
  // never holds up the core.
  const NetObjectOptions both{.noDelay = true, .sendTimeout_ms = 10000, .mostUnsent = 32 << 20};
  DoubleConnectionOptions options{.openRetry_ms = 3507, .backlog = 10, .primary = both, .secondary = both};
  options.primary.localPort = 50020;
  options.primary.sendSize = options.primary.receiveSize = 40000;
  options.secondary.localPort = 50021;
  return options;
}

}  // namespace

ZTarnAcceptor::ZTarnAcceptor(AddClient addClient)
    : ZDoubleConnectionAcceptor(Options()), m_addClient(std::move(addClient)) {
  Start();
}

int ZTarnAcceptor::CheckAcceptable(std::int32_t, const std::string& identity, const std::string& description,
                                   std::string&) {
  LogTrace(acceptor_trace::id, acceptor_trace::CheckAcceptable, this);
  ZArchiveXML archive;
  ZTarnClientInfo client;
  if (archive.SetContents(description, true) || client.ReadObject(archive)) return Push(error.judgingClient, this);
  if (identity.starts_with("3.1")) return 0;
  Raise(serverError.server.unsupportedProtocol, this);
  return Push(error.judgingClient, this);
}

int ZTarnAcceptor::TransferDoubleConnection(const std::string&, Connection command, Connection data) {
  m_addClient(std::move(command), std::move(data));
  return 0;
}
