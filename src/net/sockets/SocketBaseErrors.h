/*
 * Holds the error rows of the socket base, numbered 4100 to 4124, in one constant object. The
 * operations in Socket.cpp and HostNames.cpp pass a row where a code is expected, and it converts
 * to its number. Rows marked Cascade are the ones pushed on top of an error already raised, such
 * as the system's own. Socket.cpp hands the whole object to its catalogue.
 */
#pragma once

#include "foundation/Catalogue.h"

/* A row is known by its number outside this program too, since peers report failures by number: a
   number once given should be neither changed nor used again. */
inline constexpr struct SocketBaseErrors {
  ErrorRow cannotClose{4108, Root, "ZSocket::Close() Error  \n\t (ZSOCKET_CLOSE)"};
  /* Stands on top of 4120, because SetNonBlocking() works through SetBlockingMode(). */
  ErrorRow settingNonBlocking{4109, Cascade, "ZSocket::SetNonBlocking() Error  \n\t (ZSOCKET_SETNONBLOCKING)"};
  /* Comes with a closed socket, as SetMinimumLatency() reports it through FailAndClose(). */
  ErrorRow settingLatency{4110, Cascade, "ZSocket::SetMinimumLatency() Error  \n\t (ZSOCKET_SETMINIMUMLATENCY)"};
  ErrorRow settingReceiveBuffer{4111, Cascade,
                                "ZSocket::SetBigReceiveBuffer() Error  \n\t (ZSOCKET_SETBIGRECEIVEBUFFER)"};
  /* Shared by two operations: a failed lookup in GetHostByName() and a failed listing in
     ZSocket::GetHostIpAddresses(). An empty host name leads to the second, so this code does not
     prove that a name server was asked. */
  ErrorRow findingHost{4112, Cascade, "ZSocket::GetHostByName() Error  \n\t (ZSOCKET_GETHOSTBYNAME)"};
  ErrorRow cannotListInterfaces{
      4113, Root,
      "ZSocket::GetLocalIpAddresses() Error \n\t Failed to enumerate the internet interfaces. "
      "(ZSOCKET_GETLOCALIPADDRESSES_ERRORQUERYINGINTERFACES)"};
  ErrorRow cannotListAddresses{
      4114, Root,
      "ZSocket::GetLocalIpAddresses() Error \n\t Failed to get the ip address from the interface. "
      "(ZSOCKET_GETLOCALIPADDRESSES_ERRORQUERYINGADDRESS)"};
  ErrorRow cannotFindInterfaces{
      4115, Root,
      "ZSocket::GetIpAddressOfInterface() Error \n\t Failed to enumerate the internet interfaces. "
      "(ZSOCKET_GETIPADDRESSOFINTERFACE_ERRORQUERYINGINTERFACES)"};
  ErrorRow cannotFindAddress{
      4116, Root,
      "ZSocket::GetIpAddresOfInterface() Error \n\t Failed to get the ip address from the interface. "
      "(ZSOCKET_GETIPADDRESSOFINTERFACE_ERRORQUERYINGADDRESS)"};
  ErrorRow noAddress{
      4117, Root,
      "ZSocket::GetIpAddressOfInterface() Error \n\t Failed to retrieve the ip address for the provided interface. "
      "(ZSOCKET_GETIPADDRESSOFINTERFACE_NOADDRESSFOUND)"};
  ErrorRow invalidAddress{
      4118, Root,
      "ZSocket::IsValidIpAddress() Error \n\t The IP address is not valid. (ZSOCKET_ISVALIDIPADDRESS_INVALID)"};
  ErrorRow settingKeepAlive{4119, Cascade, "ZSocket::SetKeepAlive() Error  \n\t (ZSOCKET_SETKEEPALIVE)"};
  ErrorRow settingBlockingMode{4120, Cascade, "ZSocket::SetBlockingMode() Error  \n\t (ZSOCKET_SETBLOCKINGMODE)"};
  ErrorRow settingBlocking{4121, Cascade, "ZSocket::SetBlocking() Error  \n\t (ZSOCKET_SETBLOCKING)"};
  ErrorRow settingGracefulShutdown{4122, Cascade,
                                   "ZSocket::SetGracefulShutdown() Error  \n\t (ZSOCKET_SETGRACEFULSHUTDOWN)"};
  ErrorRow settingAbortiveShutdown{4123, Cascade,
                                   "ZSocket::SetAbortiveShutdown() Error  \n\t (ZSOCKET_SETABORTIVESHUTDOWN)"};
  /* Found below 4122 or 4123 when one of the two shutdown modes was being set, and on top of the
     system's error when SetLingerOptions() was called directly. */
  ErrorRow settingLinger{4124, Cascade, "ZSocket::SetLingerOptions() Error  \n\t (ZSOCKET_SETLINGEROPTIONS)"};

  /* Errors of starting the socket library, reached as socketBaseError.library.busy and the like.
     The group stands last but has the lowest numbers, 4100 to 4107, so the order of the members is
     not the order of the codes. */
  struct {
    ErrorRow notReady{4100, Root,
                      "ZSocket::AcquireSocketLibrary() Error  \n\t Windows networking is not ready. "
                      "(ZSOCKET_ACQUIRESOCKETLIBRARY_NOTREADY)"};
    ErrorRow notSupported{
        4101, Root,
        "ZSocket::AcquireSocketLibrary() Error  \n\t Windows socket library does not support requested version. "
        "(ZSOCKET_ACQUIRESOCKETLIBRARY_NOTSUPPORTED)"};
    ErrorRow busy{4102, Root,
                  "ZSocket::AcquireSocketLibrary() Error  \n\t Windows socket library 1.1 is busy. "
                  "(ZSOCKET_ACQUIRESOCKETLIBRARY_INPROGRESS)"};
    ErrorRow tooManyTasks{4103, Root,
                          "ZSocket::AcquireSocketLibrary() Error  \n\t Windows socket library task limit exceeded. "
                          "(ZSOCKET_ACQUIRESOCKETLIBRARY_PROCLIM)"};
    ErrorRow invalidPointer{
        4104, Root,
        "ZSocket::AcquireSocketLibrary() Error  \n\t Invalid pointer starting Windows socket library. "
        "(ZSOCKET_ACQUIRESOCKETLIBRARY_INVALID)"};
    ErrorRow unknown{
        4105, Root,
        "ZSocket::AcquireSocketLibrary() Error  \n\t Unrecognised error code starting Windows socket library. "
        "(ZSOCKET_ACQUIRESOCKETLIBRARY_UNKNOWN)"};
    ErrorRow wrongVersion{4106, Root,
                          "ZSocket::AcquireSocketLibrary() Error  \n\t Windows socket library reports wrong version. "
                          "(ZSOCKET_ACQUIRESOCKETLIBRARY_WRONGVERSION)"};
    /* On POSIX systems, writing to a connection that the peer has closed raises SIGPIPE, which
       ends the process by default. With the signal ignored, the write fails with EPIPE instead and
       can be handled as socketError.brokenPipe. */
    ErrorRow cannotIgnoreSignal{4107, Root,
                                "ZSocket::AcquireSocketLibrary() Error  \n\t Failed to ignore SIG_PIPE signals. "
                                "(ZSOCKET_ACQUIRESOCKETLIBRARY_IGNORESIGNAL)"};
  } library;
} socketBaseError;
