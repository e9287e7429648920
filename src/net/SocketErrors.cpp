/*
 * Translates errno values into the program's own socket codes and holds the texts for them. After
 * a failing call, GetLastSocketError hands errno to SocketErrorToOstraError, which searches
 * translations and falls back on unknownError with a trace of the raw number. IsWouldBlock and
 * IsRefused look at errno untranslated, for callers that do not treat those cases as plain errors.
 * These three read errno as it stands, so they must run before another call can change it. The
 * catalogues at the end publish the texts to the rest of the program.
 */
#include <cerrno>

#include "foundation/Catalogue.h"
#include "foundation/Logger.h"
#include "net/Socket.h"

// What the system says about sockets, as codes of this system's own.

namespace {

// A code reached from errno needs a row here and an entry in translations: ECONNRESET becomes 4024
// there and finds its text here. The numbers have gaps, at 4017 and 4050, so a row's position
// cannot be worked out from its code. The rows are Root because a system error has no earlier
// cause: Fail raises it first and pushes its own code afterwards.
constexpr ErrorRow errors[] = {
    {4000, Root, "Socket error  \n\t  (OSTRA_EINTR)"},
    {4001, Root, "Socket error  \n\t  (OSTRA_EBADF)"},
    {4002, Root,
     "Socket error  \n\t Permission to create a socket of the specified type and/or protocol is denied. For file "
     "sockets, search permission is denied for a component of the path prefix, or write permission is denied on the "
     "directory containing the directory entry. (OSTRA_EACCES)"},
    {4003, Root, "Socket error  \n\t  (OSTRA_EFAULT)"},
    {4004, Root, "Socket error  \n\t  (OSTRA_EINVAL)"},
    {4005, Root,
     "Socket error  \n\t Cannot create another socket: the per-process descriptor table is full. (OSTRA_EMFILE)"},
    {4006, Root, "Socket error  \n\t Operation now in progress. (OSTRA_EINPROGRESS)"},
    {4007, Root, "Socket error  \n\t Operation already in progress. (OSTRA_EALREADY)"},
    {4008, Root, "Socket error  \n\t Socket operation on non-socket. (OSTRA_ENOTSOCK)"},
    {4009, Root, "Socket error  \n\t Destination address required. (OSTRA_EDESTADDRREQ)"},
    {4010, Root, "Socket error  \n\t Message too long. (OSTRA_EMSGSIZE)"},
    {4011, Root, "Socket error  \n\t Protocol wrong type for socket. (OSTRA_EPROTOTYPE)"},
    {4012, Root, "Socket error  \n\t Protocol not available. (OSTRA_ENOPROTOOPT)"},
    {4013, Root, "Socket error  \n\t Protocol not supported. (OSTRA_EPROTONOSUPPORT)"},
    {4014, Root, "Socket error  \n\t Socket type not supported. (OSTRA_ESOCKTNOSUPPORT)"},
    {4015, Root, "Socket error  \n\t Operation not supported on socket. (OSTRA_EOPNOTSUPP)"},
    {4016, Root, "Socket error  \n\t Protocol family not supported. (OSTRA_EPFNOSUPPORT)"},
    {4018, Root, "Socket error  \n\t Address is already in use. Port has already been allocated. (OSTRA_EADDRINUSE)"},
    {4019, Root,
     "Socket error  \n\t Cannot assign requested address while creating socket. No network interface exists for the "
     "requested address. (OSTRA_EADDRNOTAVAIL)"},
    {4020, Root,
     "Socket error  \n\t Network is down. Communication services indicate that the network or the remote host is down. "
     "(OSTRA_ENETDOWN)"},
    {4021, Root, "Socket error  \n\t Network is unreachable. (OSTRA_ENETUNREACH)"},
    {4022, Root, "Socket error  \n\t Network dropped connection on reset. (OSTRA_ENETRESET)"},
    {4023, Root, "Socket error  \n\t Software on this host caused connection abort. (OSTRA_ECONNABORTED)"},
    {4024, Root,
     "Socket error  \n\t Connection reset by peer. The remote peer forced the session to be closed. "
     "(OSTRA_ECONNRESET)"},
    {4025, Root,
     "Socket error  \n\t Insufficient buffer space available. The system lacks sufficient memory. (OSTRA_ENOBUFS)"},
    {4026, Root,
     "Socket error  \n\t Socket is already connected. An attempt was made to establish a connection on a socket that "
     "already has one or an attempt was made to send a datagram with the destination address specified and the socket "
     "is already connected. (OSTRA_EISCONN)"},
    {4027, Root,
     "Socket error  \n\t Socket is not connected. An attempt was made to send a datagram, but no destination address "
     "is specified, and the socket has not been connected. (OSTRA_ENOTCONN)"},
    {4028, Root, "Socket error  \n\t Cannot send after socket shutdown. (OSTRA_ESHUTDOWN)"},
    {4029, Root, "Socket error  \n\t  (OSTRA_ETOOMANYREFS)"},
    {4030, Root,
     "Socket error  \n\t Timeout connecting internet domain socket. Remote host down or network losing transmissions. "
     "(OSTRA_ETIMEDOUT)"},
    {4031, Root, "Socket error  \n\t Connection refused. (OSTRA_ECONNREFUSED)"},
    {4032, Root,
     "Socket error  \n\t The length of the path argument or a pathname component is longer than allowed. "
     "(OSTRA_ENAMETOOLONG)"},
    {4033, Root,
     "Socket error  \n\t Host is down. Communication services indicate that the network or the remote host is down. "
     "(OSTRA_EHOSTDOWN)"},
    {4034, Root, "Socket error  \n\t No route to host. Network or host is unknown. (OSTRA_EHOSTUNREACH)"},
    {4035, Root, "Socket error  \n\t  (OSTRA_ENOTEMPTY)"},
    {4036, Root, "Socket error  \n\t  (OSTRA_EPROCLIM)"},
    {4037, Root, "Socket error  \n\t  (OSTRA_EUSERS)"},
    {4038, Root, "Socket error  \n\t  (OSTRA_EDQUOT)"},
    {4039, Root, "Socket error  \n\t  (OSTRA_ESTALE)"},
    {4040, Root, "Socket error  \n\t  (OSTRA_EREMOTE)"},
    {4041, Root, "Socket error  \n\t  (OSTRA_EDISCON)"},
    {4042, Root, "Socket error  \n\t  (OSTRA_ENOMORE)"},
    {4043, Root, "Socket error  \n\t  (OSTRA_ECANCELLED)"},
    {4044, Root, "Socket error  \n\t  (OSTRA_EINVALIDPROCTABLE)"},
    {4045, Root, "Socket error  \n\t  (OSTRA_EINVALIDPROVIDER)"},
    {4046, Root, "Socket error  \n\t  (OSTRA_EPROVIDERFAILEDINIT)"},
    {4047, Root, "Socket error  \n\t  (OSTRA_EREFUSED)"},
    {4048, Root, "Socket error  \n\t Unknown socket error. (OSTRA_SOMESOCKETERROR)"},
    {4049, Root, "Socket error  \n\t  (OSTRA_WSANOTINITIALISED)"},
    {4051, Root, "Socket error  \n\t  (OSTRA_EWOULDBLOCK)"},
    {4052, Root, "Socket error  \n\t Broken pipe. (OSTRA_EPIPE)"},
    {4053, Root, "Socket error  \n\t Cannot create another socket: the system file table is full. (OSTRA_ENFILE)"},
    {4054, Root,
     "Socket error  \n\t No such file or directory. A component of path does not name an existing file or path is an "
     "empty string. (OSTRA_ENOENT)"},
    {4055, Root, "Socket error  \n\t Address family not supported by protocol family. (OSTRA_EAFNOSUPPORT)"},
    {4056, Root,
     "Socket error  \n\t The file named by the path argument cannot be unlinked because it is being used by the system "
     "or another process and the implementation considers this an error. (OSTRA_EBUSY)"},
    {4057, Root,
     "Socket error  \n\t A loop exists in symbolic links encountered during resolution of the path argument. "
     "(OSTRA_ELOOP)"},
    {4058, Root, "Socket error  \n\t A component of the path prefix is not a directory. (OSTRA_ENOTDIR)"},
    {4059, Root, "Socket error  \n\t The calling process does not have appropriate privileges. (OSTRA_EPERM)"},
    {4060, Root, "Socket error  \n\t The directory entry is part of a read-only file system. (OSTRA_EROFS)"}};

// Local datagram sockets exist in the catalogue alone.
constexpr ErrorRow localErrors[] = {
    {4500, Root, "ZSocketLocalDGram::Open() Error  \n\t (ZSOCKETLOCALDGRAM_OPEN)"},
    {4501, Root, "ZSocketLocalDGram::Open() Error  \n\t Socket is already open. (ZSOCKETLOCALDGRAM_OPEN_ALREADYOPEN)"},
    {4502, Root, "ZSocketLocalDGram::Close() Error  \n\t (ZSOCKETLOCALDGRAM_CLOSE)"},
    {4503, Root, "ZSocketLocalDGram::Send() Error  \n\t (ZSOCKETLOCALDGRAM_SEND)"},
    {4504, Root, "ZSocketLocalDGram::Receive() Error  \n\t (ZSOCKETLOCALDGRAM_RECEIVE)"},
    {4600, Root, "ZSocketLocalDGramConnected::Open() Error  \n\t (ZSOCKETLOCALDGRAMCONNECTED_OPEN)"},
    {4601, Root,
     "ZSocketLocalDGram::Open() Error  \n\t Failed to connect before timeout. "
     "(ZSOCKETLOCALDGRAMCONNECTED_OPEN_TIMEOUT)"},
    {4602, Root, "ZSocketLocalDGramConnected::Send() Error  \n\t (ZSOCKETLOCALDGRAMCONNECTED_SEND)"},
    {4603, Root, "ZSocketLocalDGramConnected::Receive() Error  \n\t (ZSOCKETLOCALDGRAMCONNECTED_RECEIVE)"}};

// SocketErrorToOstraError passes 40 and 1 to LogTrace as bare numbers, so a change here has to be
// made there as well.
constexpr TraceNames names[] = {
    {40, "OSTRA_SOCKETERRORBASE", {{1, "SocketErrorToOstraError() -- unknown socket error"}}}};
// Trace numbers 45 and 46 are published with localErrors through localSocketCatalogue, apart from
// the 40 above.
constexpr TraceNames localNames[] = {{45, "ZSocketLocalDGram", {{1, "Open()"}, {2, "Close()"}}},
                                     {46, "ZSocketLocalDGramConnected"}};

// Pairs an errno value with its code. The numbers behind the errno macros differ between systems,
// while the code stays the same, so it is the code that other parts can compare, as
// IsConnectionLost does.
struct Translation {
  int systemError, code;
};
// Searched from the top, so where a system gives two macros the same number the earlier entry
// wins. EAGAIN is mapped through ZSocket::wouldBlock and not a literal, which keeps the translated
// code equal to what Send and Receive return when they would have to wait. EWOULDBLOCK has no
// entry of its own; on Linux it is the same number as EAGAIN.
constexpr Translation translations[] = {{EINTR, 4000},
                                        {EBADF, 4001},
                                        {EACCES, 4002},
                                        {EFAULT, 4003},
                                        {EINVAL, 4004},
                                        {EMFILE, 4005},
                                        {EINPROGRESS, 4006},
                                        {EALREADY, 4007},
                                        {ENOTSOCK, 4008},
                                        {EDESTADDRREQ, 4009},
                                        {EMSGSIZE, 4010},
                                        {EPROTOTYPE, 4011},
                                        {ENOPROTOOPT, 4012},
                                        {EPROTONOSUPPORT, 4013},
                                        {ESOCKTNOSUPPORT, 4014},
                                        {EOPNOTSUPP, 4015},
                                        {EPFNOSUPPORT, 4016},
                                        {EADDRINUSE, 4018},
                                        {EADDRNOTAVAIL, 4019},
                                        {ENETDOWN, 4020},
                                        {ENETUNREACH, 4021},
                                        {ENETRESET, 4022},
                                        {ECONNABORTED, 4023},
                                        {ECONNRESET, 4024},
                                        {ENOBUFS, 4025},
                                        {EISCONN, 4026},
                                        {ENOTCONN, 4027},
                                        {ESHUTDOWN, 4028},
                                        {ETOOMANYREFS, 4029},
                                        {ETIMEDOUT, 4030},
                                        {ECONNREFUSED, 4031},
                                        {ENAMETOOLONG, 4032},
                                        {EHOSTDOWN, 4033},
                                        {EHOSTUNREACH, 4034},
                                        {ENOTEMPTY, 4035},
                                        {EUSERS, 4037},
                                        {EDQUOT, 4038},
                                        {ESTALE, 4039},
                                        {EREMOTE, 4040},
                                        {ECANCELED, 4043},
                                        {EAGAIN, ZSocket::wouldBlock},
                                        {EPIPE, 4052},
                                        {ENFILE, 4053},
                                        {ENOENT, 4054},
                                        {EAFNOSUPPORT, 4055},
                                        {EBUSY, 4056},
                                        {ELOOP, 4057},
                                        {ENOTDIR, 4058},
                                        {EPERM, 4059},
                                        {EROFS, 4060}};

// Stands for each errno without an entry above. It has its own row in errors, so the fallback has
// a text too.
constexpr int unknownError = 4048;

}  // namespace

// A const object at namespace scope is local to its file unless declared extern, so without the
// word no other file could link to this catalogue. The arrays stay in the unnamed namespace, which
// lets several files use the names errors and names without a clash.
extern const Catalogue socketErrorCatalogue{errors, names};
// Its rows lie in the 4500s and 4600s, clear of the system errors' 4000 to 4060.
extern const Catalogue localSocketCatalogue{localErrors, localNames};

// Always yields a code, whatever number comes in. ETIMEDOUT gives 4030 and ECONNREFUSED 4031;
// IsConnectionLost lists the first and not the second, so changing a mapping can also change which
// failures count as a lost connection.
int SocketErrorToOstraError(int systemError) {
  for (const Translation& translation : translations) {
    if (translation.systemError == systemError) return translation.code;
  }
  // The raw number is traced because the result no longer shows it: each unlisted errno comes out
  // as 4048. An errno of 0 ends here as well, since the macros in the table are positive.
  LogTrace(40, 1, nullptr, systemError);
  return unknownError;
}

// A successful call need not clear errno, so the result means something just after a call that
// reported failure, before any logging, closing or allocating. Fail therefore fetches the code
// before it does anything else.
int GetLastSocketError() { return SocketErrorToOstraError(errno); }
// Two values count, since a non-blocking connect under way reports EINPROGRESS, while a send or
// receive that would have to wait reports EAGAIN. Their translated codes differ, 4006 and
// wouldBlock, so callers ask here and return wouldBlock themselves. Ask after a failed call, as
// errno may otherwise be old.
bool IsWouldBlock() { return errno == EAGAIN || errno == EINPROGRESS; }
// Neither caller takes a refusal as final: OpenClientSocket goes on to wait out its time, and
// SendToCurrentInterface sends the datagram once more.
bool IsRefused() { return errno == ECONNREFUSED; }
