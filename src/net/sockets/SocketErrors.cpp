/*
 * Maps errno to the codes of socketError and defines the catalogues for these and for the local
 * datagram errors. GetLastSocketError() passes the calling thread's errno to
 * SocketErrorToOstraError(), which searches a table and falls back to socketError.unknown.
 * IsWouldBlock() and IsRefused() look at errno directly. Callers must use these right after the
 * call that failed, before another one can change errno.
 */
#include <cerrno>

#include "foundation/Logger.h"
#include "net/sockets/Socket.h"
#include "net/sockets/SocketErrors.h"

// Translates the operating system's socket errors into error codes of this system.

namespace {

// Nothing here uses local datagram sockets. Their errors stay listed, because peers report failures by number.
constexpr struct {
  ErrorRow cannotOpen{4500, Root, "ZSocketLocalDGram::Open() Error  \n\t (ZSOCKETLOCALDGRAM_OPEN)"};
  ErrorRow alreadyOpen{
      4501, Root, "ZSocketLocalDGram::Open() Error  \n\t Socket is already open. (ZSOCKETLOCALDGRAM_OPEN_ALREADYOPEN)"};
  ErrorRow cannotClose{4502, Root, "ZSocketLocalDGram::Close() Error  \n\t (ZSOCKETLOCALDGRAM_CLOSE)"};
  ErrorRow cannotSend{4503, Root, "ZSocketLocalDGram::Send() Error  \n\t (ZSOCKETLOCALDGRAM_SEND)"};
  ErrorRow cannotReceive{4504, Root, "ZSocketLocalDGram::Receive() Error  \n\t (ZSOCKETLOCALDGRAM_RECEIVE)"};

  // The connected kind has a block of numbers of its own, 4600 to 4603, apart from 4500 to 4504
  // above.
  struct {
    ErrorRow cannotOpen{4600, Root, "ZSocketLocalDGramConnected::Open() Error  \n\t (ZSOCKETLOCALDGRAMCONNECTED_OPEN)"};
    ErrorRow timedOut{4601, Root,
                      "ZSocketLocalDGram::Open() Error  \n\t Failed to connect before timeout. "
                      "(ZSOCKETLOCALDGRAMCONNECTED_OPEN_TIMEOUT)"};
    ErrorRow cannotSend{4602, Root, "ZSocketLocalDGramConnected::Send() Error  \n\t (ZSOCKETLOCALDGRAMCONNECTED_SEND)"};
    ErrorRow cannotReceive{4603, Root,
                           "ZSocketLocalDGramConnected::Receive() Error  \n\t (ZSOCKETLOCALDGRAMCONNECTED_RECEIVE)"};
  } connected;
} localSocketError;

constexpr std::int32_t traceId = 40;
enum Trace { UnknownError = 1 };
constexpr TraceNames names[] = {
    {traceId, "OSTRA_SOCKETERRORBASE", {{UnknownError, "SocketErrorToOstraError() -- unknown socket error"}}}};
// The second entry names its class but lists no traces, so that list stays empty.
constexpr TraceNames localNames[] = {{45, "ZSocketLocalDGram", {{1, "Open()"}, {2, "Close()"}}},
                                     {46, "ZSocketLocalDGramConnected"}};

// The code is a plain int: a row of socketError converts to its number while the table is being
// compiled.
struct Translation {
  int systemError, code;
};
// Searched from the top, and the first match wins, so if two names share one value on some system,
// the upper line decides. EWOULDBLOCK has no line: on Linux it is the same value as EAGAIN. The
// values on the left differ between operating systems, those on the right do not, which is what
// makes the codes fit to be sent to a peer.
constexpr Translation translations[] = {{EINTR, socketError.interrupted},
                                        {EBADF, socketError.badDescriptor},
                                        {EACCES, socketError.accessDenied},
                                        {EFAULT, socketError.badAddress},
                                        {EINVAL, socketError.invalidArgument},
                                        {EMFILE, socketError.tooManyFiles},
                                        {EINPROGRESS, socketError.inProgress},
                                        {EALREADY, socketError.alreadyInProgress},
                                        {ENOTSOCK, socketError.notASocket},
                                        {EDESTADDRREQ, socketError.noDestination},
                                        {EMSGSIZE, socketError.messageTooLong},
                                        {EPROTOTYPE, socketError.wrongProtocolType},
                                        {ENOPROTOOPT, socketError.noSuchOption},
                                        {EPROTONOSUPPORT, socketError.protocolNotSupported},
                                        {ESOCKTNOSUPPORT, socketError.typeNotSupported},
                                        {EOPNOTSUPP, socketError.operationNotSupported},
                                        {EPFNOSUPPORT, socketError.protocolFamilyNotSupported},
                                        {EADDRINUSE, socketError.addressInUse},
                                        {EADDRNOTAVAIL, socketError.addressNotAvailable},
                                        {ENETDOWN, socketError.networkDown},
                                        {ENETUNREACH, socketError.networkUnreachable},
                                        {ENETRESET, socketError.networkReset},
                                        {ECONNABORTED, socketError.connectionAborted},
                                        {ECONNRESET, socketError.connectionReset},
                                        {ENOBUFS, socketError.noBuffers},
                                        {EISCONN, socketError.alreadyConnected},
                                        {ENOTCONN, socketError.notConnected},
                                        {ESHUTDOWN, socketError.shutDown},
                                        {ETOOMANYREFS, socketError.tooManyReferences},
                                        {ETIMEDOUT, socketError.timedOut},
                                        {ECONNREFUSED, socketError.refused},
                                        {ENAMETOOLONG, socketError.nameTooLong},
                                        {EHOSTDOWN, socketError.hostDown},
                                        {EHOSTUNREACH, socketError.hostUnreachable},
                                        {ENOTEMPTY, socketError.notEmpty},
                                        {EUSERS, socketError.tooManyUsers},
                                        {EDQUOT, socketError.quotaExceeded},
                                        {ESTALE, socketError.stale},
                                        {EREMOTE, socketError.remote},
                                        {ECANCELED, socketError.cancelled},
                                        {EAGAIN, ZSocket::wouldBlock},
                                        {EPIPE, socketError.brokenPipe},
                                        {ENFILE, socketError.fileTableFull},
                                        {ENOENT, socketError.noSuchFile},
                                        {EAFNOSUPPORT, socketError.addressFamilyNotSupported},
                                        {EBUSY, socketError.busy},
                                        {ELOOP, socketError.linkLoop},
                                        {ENOTDIR, socketError.notAFolder},
                                        {EPERM, socketError.notPermitted},
                                        {EROFS, socketError.readOnly}};

}  // namespace

// Two catalogues, because the rows come from two objects: one declared in the header for
// everybody, one known in this file alone. Both need extern, as const by itself would hide them
// from the rest of the program.
extern const Catalogue socketErrorCatalogue{socketError, names};
extern const Catalogue localSocketCatalogue{localSocketError, localNames};

// ECONNRESET gives 4024, whatever its value on the system at hand. 0, which means no error, is not
// in the table and would come out as unknown (4048), so ask only after a failure.
int SocketErrorToOstraError(int systemError) {
  for (const Translation& translation : translations) {
    if (translation.systemError == systemError) return translation.code;
  }
  // The answer no longer tells which error it was, so the trace keeps the system's number. No
  // socket is known here, hence the null.
  LogTrace(traceId, UnknownError, nullptr, systemError);
  return socketError.unknown;
}

int GetLastSocketError() { return SocketErrorToOstraError(errno); }
// EAGAIN means nothing to read or no room to write just now, EINPROGRESS a connect that has
// started and not finished. GetLastSocketError() keeps the two apart, as 4051 and 4006, so
// comparing its answer with ZSocket::wouldBlock does not recognise a connect under way, while this
// does.
bool IsWouldBlock() { return errno == EAGAIN || errno == EINPROGRESS; }
// For a stream, the machine was reached but nothing listens on the port. A connected datagram
// socket can meet this on a later send or receive, when the peer's machine reports the port as
// closed.
bool IsRefused() { return errno == ECONNREFUSED; }
