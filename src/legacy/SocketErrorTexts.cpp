/*
 * Translates the system's errno values into the Winsock numbers, names and texts. Record looks a
 * cause up in the table and stores the code and a finished message in two file-wide variables,
 * which the two getters hand out. The socket functions call it right after a failure, while errno
 * still holds the reason. A success does not clear what is stored, so the getters mean something
 * only after a function has reported a failure.
 */
#include "legacy/SocketErrorTexts.h"

#include <algorithm>
#include <cerrno>

namespace legacy {
namespace {

// The value cannot clash with a real cause, since errno values are positive.
constexpr int unknownHost = -1;  // the system has no number for it

// The cause is what the search compares; the other three fields only go into the result.
struct Row {
  int cause, code;
  const char *name, *text;
};

// The search runs from the top and takes the first match, so a cause that appeared twice would get
// the upper row. The order by code is for the reader and has no effect. No row may have the code
// 0, which stands for an unknown cause.
constexpr Row rows[] = {
    {EINTR, 10004, "WSAEINTR", "Interrupted system call."},
    {EBADF, 10009, "WSAEBADF", "Bad file number."},
    {EFAULT, 10014, "WSAEFAULT", "Bad address."},
    {EINVAL, 10022, "WSAEINVAL", "The socket is already bound to an address."},
    {EMFILE, 10024, "WSAEMFILE", "Too many open files."},
    {EWOULDBLOCK, 10035, "WSAEWOULDBLOCK", "Operation would block."},
    {EINPROGRESS, 10036, "WSAEINPROGRESS",
     "Operation now in progress. This error is returned if any Windows Sockets API function is called while a blocking "
     "function is in progress."},
    {EALREADY, 10037, "WSAEALREADY", "Operation already in progress."},
    {ENOTSOCK, 10038, "WSAENOTSOCK", "The descriptor is a file, not a socket."},
    {EDESTADDRREQ, 10039, "WSAEDESTADDRREQ", "A destination address is required."},
    {EMSGSIZE, 10040, "WSAEMSGSIZE", "Message too long."},
    {EPROTOTYPE, 10041, "WSAEPROTOTYPE", "Protocol wrong type for socket."},
    {ENOPROTOOPT, 10042, "WSAENOPROTOOPT", "Protocol not available."},
    {EPROTONOSUPPORT, 10043, "WSAEPROTONOSUPPORT", "Protocol not supported."},
    {ESOCKTNOSUPPORT, 10044, "WSAESOCKTNOSUPPORT", "Socket type not supported."},
    {EOPNOTSUPP, 10045, "WSAEOPNOTSUPP", "Operation not supported on socket."},
    {EPFNOSUPPORT, 10046, "WSAEPFNOSUPPORT", "Protocol family not supported."},
    {EAFNOSUPPORT, 10047, "WSAEAFNOSUPPORT", "Addresses in the specified family cannot be used with this socket."},
    {EADDRINUSE, 10048, "WSAEADDRINUSE", "The specified address is already in use."},
    {EADDRNOTAVAIL, 10049, "WSAEADDRNOTAVAIL", "The specified address is not available from the local machine."},
    {ENETDOWN, 10050, "WSAENETDOWN",
     "Network is down. This error may be reported at any time if the Windows Sockets implementation detects an "
     "underlying failure."},
    {ENETUNREACH, 10051, "WSAENETUNREACH", "Network is unreachable."},
    {ENETRESET, 10052, "WSAENETRESET", "Network dropped connection on reset."},
    {ECONNABORTED, 10053, "WSAECONNABORTED", "Software caused connection abort."},
    {ECONNRESET, 10054, "WSAECONNRESET", "Connection reset by peer."},
    {ENOBUFS, 10055, "WSAENOBUFS", "No buffer space is available. The socket cannot be connected."},
    {EISCONN, 10056, "WSAEISCONN", "The socket is already connected."},
    {ENOTCONN, 10057, "WSAENOTCONN", "The socket is not connected."},
    {ESHUTDOWN, 10058, "WSAESHUTDOWN", "Cannot send after socket shutdown."},
    {ETOOMANYREFS, 10059, "WSAETOOMANYREFS", "Too many references"},
    {ETIMEDOUT, 10060, "WSAETIMEDOUT", "Connection timed out."},
    {ECONNREFUSED, 10061, "WSAECONNREFUSED", "Connection refused."},
    {ELOOP, 10062, "WSAELOOP", "Too many levels of symbolic links."},
    {ENAMETOOLONG, 10063, "WSAENAMETOOLONG", "File name too long."},
    {EHOSTDOWN, 10064, "WSAEHOSTDOWN", "Host is down."},
    {EHOSTUNREACH, 10065, "WSAEHOSTUNREACH", "No route to host."},
    {EPIPE, 10101, "WSAEDISCON", "Disconnect."},
    {unknownHost, 11001, "WSAHOST_NOT_FOUND",
     "Host not found. This message indicates that the key (name, address, and so on was not found."},
};

// Shared by all sockets: each new failure overwrites the one before.
int lastCode = 0;
std::string lastText;

void Record(int cause) {
  const Row* const row = std::ranges::find(rows, cause, &Row::cause);
  // ECONNREFUSED, for example, gives the code 10061 and the text "Windows socket error 10061
  // (WSAECONNREFUSED)", followed on the next line by "Connection refused."
  lastCode = row == std::end(rows) ? 0 : row->code;
  lastText = "Windows socket error ";
  // The row may be read only if the code is not 0; otherwise it points behind the end of the
  // table.
  lastText += lastCode ? std::to_string(lastCode) + " (" + row->name + ")\n \t " + row->text
                       : "\n \t Unknown error in TCP communication";
}

}  // namespace

// Nothing that may change errno, such as closing the socket, can come between the failed call and
// this one.
void ZSocketErrorText() { Record(errno); }
void RecordUnknownHost() { Record(unknownHost); }

int ZLastSocketErrorCode() { return lastCode; }
// The reference leads to the shared text, so it shows the next failure as soon as that is
// recorded. Copy it to keep it.
const std::string& ZLastSocketErrorText() { return lastText; }

}  // namespace legacy
