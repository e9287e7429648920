/*
 * Gives the operating system's socket errors fixed codes between 4000 and 4060, each with a text.
 * Every row is a Root: it forms the bottom of an error tree, and the socket classes push the code
 * of the failed operation on top. SocketErrors.cpp chooses the row for an errno value, and
 * ZSocket::IsConnectionLost() compares the recorded code with a selection of these rows to tell
 * whether the socket is finished.
 */
#pragma once

#include "foundation/Catalogue.h"

/* Has to stay constexpr: ZSocket::wouldBlock, the list in IsConnectionLost() and the translation
   table are built from these rows at compile time. */
inline constexpr struct SocketErrors {
  /* A signal arrived before the call was done. This says nothing about the connection, and
     IsConnectionLost() does not count it. */
  ErrorRow interrupted{4000, Root, "Socket error  \n\t  (OSTRA_EINTR)"};
  /* Counts as a lost connection, like notASocket: the handle itself is of no more use. */
  ErrorRow badDescriptor{4001, Root, "Socket error  \n\t  (OSTRA_EBADF)"};
  /* Not limited to creating sockets: on Linux, sending to a broadcast address without having
     enabled broadcasts gives this too. */
  ErrorRow accessDenied{
      4002, Root,
      "Socket error  \n\t Permission to create a socket of the specified type and/or protocol is denied. For file "
      "sockets, search permission is denied for a component of the path prefix, or write permission is denied on the "
      "directory containing the directory entry. (OSTRA_EACCES)"};
  ErrorRow badAddress{4003, Root, "Socket error  \n\t  (OSTRA_EFAULT)"};
  ErrorRow invalidArgument{4004, Root, "Socket error  \n\t  (OSTRA_EINVAL)"};
  /* The limit of this process; fileTableFull (4053) is that of the whole system. */
  ErrorRow tooManyFiles{
      4005, Root,
      "Socket error  \n\t Cannot create another socket: the per-process descriptor table is full. (OSTRA_EMFILE)"};
  ErrorRow inProgress{4006, Root, "Socket error  \n\t Operation now in progress. (OSTRA_EINPROGRESS)"};
  /* The answer to a second connect while the first is still under way; the first one itself gives
     inProgress (4006). */
  ErrorRow alreadyInProgress{4007, Root, "Socket error  \n\t Operation already in progress. (OSTRA_EALREADY)"};
  ErrorRow notASocket{4008, Root, "Socket error  \n\t Socket operation on non-socket. (OSTRA_ENOTSOCK)"};
  /* Can arise without a system call: ZSocket::ToSocketAddress() sets the errno behind it for a
     text that is no dotted address, such as a host name. */
  ErrorRow noDestination{4009, Root, "Socket error  \n\t Destination address required. (OSTRA_EDESTADDRREQ)"};
  /* A datagram larger than can be sent in one piece. Sending the same one again fails again. */
  ErrorRow messageTooLong{4010, Root, "Socket error  \n\t Message too long. (OSTRA_EMSGSIZE)"};
  ErrorRow wrongProtocolType{4011, Root, "Socket error  \n\t Protocol wrong type for socket. (OSTRA_EPROTOTYPE)"};
  ErrorRow noSuchOption{4012, Root, "Socket error  \n\t Protocol not available. (OSTRA_ENOPROTOOPT)"};
  ErrorRow protocolNotSupported{4013, Root, "Socket error  \n\t Protocol not supported. (OSTRA_EPROTONOSUPPORT)"};
  ErrorRow typeNotSupported{4014, Root, "Socket error  \n\t Socket type not supported. (OSTRA_ESOCKTNOSUPPORT)"};
  ErrorRow operationNotSupported{4015, Root,
                                 "Socket error  \n\t Operation not supported on socket. (OSTRA_EOPNOTSUPP)"};
  ErrorRow protocolFamilyNotSupported{4016, Root,
                                      "Socket error  \n\t Protocol family not supported. (OSTRA_EPFNOSUPPORT)"};
  /* The number before this is 4016, and 4017 is not given to any row. Codes are written out rather
     than counted, so inserting a row does not shift the others. */
  ErrorRow addressInUse{
      4018, Root, "Socket error  \n\t Address is already in use. Port has already been allocated. (OSTRA_EADDRINUSE)"};
  ErrorRow addressNotAvailable{
      4019, Root,
      "Socket error  \n\t Cannot assign requested address while creating socket. No network interface exists for the "
      "requested address. (OSTRA_EADDRNOTAVAIL)"};
  ErrorRow networkDown{4020, Root,
                       "Socket error  \n\t Network is down. Communication services indicate that the network or the "
                       "remote host is down. "
                       "(OSTRA_ENETDOWN)"};
  ErrorRow networkUnreachable{4021, Root, "Socket error  \n\t Network is unreachable. (OSTRA_ENETUNREACH)"};
  ErrorRow networkReset{4022, Root, "Socket error  \n\t Network dropped connection on reset. (OSTRA_ENETRESET)"};
  ErrorRow connectionAborted{4023, Root,
                             "Socket error  \n\t Software on this host caused connection abort. (OSTRA_ECONNABORTED)"};
  ErrorRow connectionReset{
      4024, Root,
      "Socket error  \n\t Connection reset by peer. The remote peer forced the session to be closed. "
      "(OSTRA_ECONNRESET)"};
  ErrorRow noBuffers{
      4025, Root,
      "Socket error  \n\t Insufficient buffer space available. The system lacks sufficient memory. (OSTRA_ENOBUFS)"};
  ErrorRow alreadyConnected{
      4026, Root,
      "Socket error  \n\t Socket is already connected. An attempt was made to establish a connection on a socket that "
      "already has one or an attempt was made to send a datagram with the destination address specified and the socket "
      "is already connected. (OSTRA_EISCONN)"};
  /* Also the result of using a stream before its connection stands, and IsConnectionLost() then
     answers true. */
  ErrorRow notConnected{
      4027, Root,
      "Socket error  \n\t Socket is not connected. An attempt was made to send a datagram, but no destination address "
      "is specified, and the socket has not been connected. (OSTRA_ENOTCONN)"};
  ErrorRow shutDown{4028, Root, "Socket error  \n\t Cannot send after socket shutdown. (OSTRA_ESHUTDOWN)"};
  ErrorRow tooManyReferences{4029, Root, "Socket error  \n\t  (OSTRA_ETOOMANYREFS)"};
  /* Not only for connecting: an established connection whose peer stops acknowledging ends with
     this as well, for instance once the 60 seconds of SetKeepAlive() are over. */
  ErrorRow timedOut{
      4030, Root,
      "Socket error  \n\t Timeout connecting internet domain socket. Remote host down or network losing transmissions. "
      "(OSTRA_ETIMEDOUT)"};
  /* Not counted by IsConnectionLost(), as it is an attempt that failed and not a connection that
     broke. */
  ErrorRow refused{4031, Root, "Socket error  \n\t Connection refused. (OSTRA_ECONNREFUSED)"};
  ErrorRow nameTooLong{
      4032, Root,
      "Socket error  \n\t The length of the path argument or a pathname component is longer than allowed. "
      "(OSTRA_ENAMETOOLONG)"};
  ErrorRow hostDown{
      4033, Root,
      "Socket error  \n\t Host is down. Communication services indicate that the network or the remote host is down. "
      "(OSTRA_EHOSTDOWN)"};
  ErrorRow hostUnreachable{4034, Root,
                           "Socket error  \n\t No route to host. Network or host is unknown. (OSTRA_EHOSTUNREACH)"};
  ErrorRow notEmpty{4035, Root, "Socket error  \n\t  (OSTRA_ENOTEMPTY)"};
  ErrorRow tooManyProcesses{4036, Root, "Socket error  \n\t  (OSTRA_EPROCLIM)"};
  ErrorRow tooManyUsers{4037, Root, "Socket error  \n\t  (OSTRA_EUSERS)"};
  ErrorRow quotaExceeded{4038, Root, "Socket error  \n\t  (OSTRA_EDQUOT)"};
  ErrorRow stale{4039, Root, "Socket error  \n\t  (OSTRA_ESTALE)"};
  ErrorRow remote{4040, Root, "Socket error  \n\t  (OSTRA_EREMOTE)"};
  /* A name from Windows sockets, as are 4042 and 4044 to 4047; POSIX defines no errno for them. */
  ErrorRow disconnecting{4041, Root, "Socket error  \n\t  (OSTRA_EDISCON)"};
  ErrorRow noMore{4042, Root, "Socket error  \n\t  (OSTRA_ENOMORE)"};
  ErrorRow cancelled{4043, Root, "Socket error  \n\t  (OSTRA_ECANCELLED)"};
  ErrorRow invalidProcedureTable{4044, Root, "Socket error  \n\t  (OSTRA_EINVALIDPROCTABLE)"};
  ErrorRow invalidProvider{4045, Root, "Socket error  \n\t  (OSTRA_EINVALIDPROVIDER)"};
  ErrorRow providerFailed{4046, Root, "Socket error  \n\t  (OSTRA_EPROVIDERFAILEDINIT)"};
  ErrorRow queryRefused{4047, Root, "Socket error  \n\t  (OSTRA_EREFUSED)"};
  /* Stands for any errno without a line in the translation table. The system's number is then
     found in the trace, not in this code. */
  ErrorRow unknown{4048, Root, "Socket error  \n\t Unknown socket error. (OSTRA_SOMESOCKETERROR)"};
  ErrorRow notInitialised{4049, Root, "Socket error  \n\t  (OSTRA_WSANOTINITIALISED)"};
  /* EAGAIN arrives here: a non-blocking socket has nothing to read or no room to write. The number
     4050 before it is not given to any row. */
  ErrorRow wouldBlock{4051, Root, "Socket error  \n\t  (OSTRA_EWOULDBLOCK)"};
  /* Sending after the connection was closed, where connectionReset (4024) can also strike while
     receiving. Both count as lost. */
  ErrorRow brokenPipe{4052, Root, "Socket error  \n\t Broken pipe. (OSTRA_EPIPE)"};
  ErrorRow fileTableFull{
      4053, Root, "Socket error  \n\t Cannot create another socket: the system file table is full. (OSTRA_ENFILE)"};
  /* This row, 4056 to 4058 and 4060 speak of paths, so they concern sockets that are named by a
     file and not those with an address and a port. */
  ErrorRow noSuchFile{
      4054, Root,
      "Socket error  \n\t No such file or directory. A component of path does not name an existing file or path is an "
      "empty string. (OSTRA_ENOENT)"};
  ErrorRow addressFamilyNotSupported{
      4055, Root, "Socket error  \n\t Address family not supported by protocol family. (OSTRA_EAFNOSUPPORT)"};
  ErrorRow busy{4056, Root,
                "Socket error  \n\t The file named by the path argument cannot be unlinked because it is being used by "
                "the system "
                "or another process and the implementation considers this an error. (OSTRA_EBUSY)"};
  ErrorRow linkLoop{
      4057, Root,
      "Socket error  \n\t A loop exists in symbolic links encountered during resolution of the path argument. "
      "(OSTRA_ELOOP)"};
  ErrorRow notAFolder{4058, Root,
                      "Socket error  \n\t A component of the path prefix is not a directory. (OSTRA_ENOTDIR)"};
  /* On Linux, a local firewall rule that blocks an outgoing datagram can also show up as this
     error. */
  ErrorRow notPermitted{4059, Root,
                        "Socket error  \n\t The calling process does not have appropriate privileges. (OSTRA_EPERM)"};
  ErrorRow readOnly{4060, Root,
                    "Socket error  \n\t The directory entry is part of a read-only file system. (OSTRA_EROFS)"};
} socketError;
