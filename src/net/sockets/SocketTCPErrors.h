/*
 * Holds the error rows for TCP sockets, with codes from 4200 to 4210. SocketTCP.cpp passes them to
 * its catalogue and names them when a call fails. Root rows are raised where this code itself
 * finds the cause, such as a timeout; Cascade rows are added on top of a failure from a deeper
 * call.
 */
#pragma once

#include "foundation/Catalogue.h"

inline constexpr struct TcpErrors {
  ErrorRow awaitingClient{
      4200, Cascade, "ZSocketTCP::OpenServerSocketAndConnect() Error  \n\t (ZSOCKETTCP_OPENSERVERSOCKETANDCONNECT)"};
  ErrorRow noClient{4201, Root,
                    "ZSocketTCP::OpenServerSocketAndConnect() Error  \n\t Timeout waiting for client to connect. "
                    "(ZSOCKETTCP_OPENSERVERSOCKETANDCONNECT_TIMEOUT)"};
  /* Both steps of connecting report this row, so it can appear although OpenClientSocket was not
     called. */
  ErrorRow openingClient{4202, Cascade, "ZSocketTCP::OpenClientSocket() Error  \n\t (ZSOCKETTCP_OPENCLIENTSOCKET)"};
  ErrorRow clientAlreadyOpen{
      4203, Root,
      "ZSocketTCP::OpenClientSocket() Error  \n\t Socket is already open. (ZSOCKETTCP_OPENCLIENTSOCKET_ALREADYOPEN)"};
  ErrorRow openingServer{4204, Cascade, "ZSocketTCP::OpenServerSocket() Error  \n\t (ZSOCKETTCP_OPENSERVERSOCKET)"};
  ErrorRow serverAlreadyOpen{
      4205, Root,
      "ZSocketTCP::OpenServerSocket() Error  \n\t Socket is already open. (ZSOCKETTCP_OPENSERVERSOCKET_ALREADYOPEN)"};
  /* Nobody coming in time is not reported with this row, because AcceptConnection returns 0 then. */
  ErrorRow accepting{4206, Cascade, "ZSocketTCP::AcceptConnection() Error  \n\t (ZSOCKETTCP_ACCEPTCONNECTION)"};
  ErrorRow sending{4207, Cascade, "ZSocketTCP::Send() Error  \n\t (ZSOCKETTCP_SEND)"};
  ErrorRow receiving{4208, Cascade, "ZSocketTCP::Receive() Error  \n\t (ZSOCKETTCP_RECEIVE)"};
  ErrorRow waiting{4209, Cascade, "ZSocketTCP::WaitForIncomingData() Error  \n\t (ZSOCKETTCP_WAITFORINCOMINGDATA)"};
  ErrorRow timedOut{4210, Root,
                    "ZSocketTCP::OpenClientSocket() Error  \n\t Failed to connect before timeout. "
                    "(ZSOCKETTCP_OPENCLIENTSOCKET_TIMEOUT)"};
} tcpError;
