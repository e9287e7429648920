/*
 * Holds the error rows for UDP sockets, with codes from 4300 to 4310. SocketUDP.cpp passes them to
 * its catalogue; the Root rows stand for conditions it checks itself, the Cascade rows for
 * failures of the calls beneath.
 */
#pragma once

#include "foundation/Catalogue.h"

inline constexpr struct UdpErrors {
  ErrorRow opening{4300, Cascade, "ZSocketUDP::Open() Error  \n\t (ZSOCKETUDP_OPEN)"};
  ErrorRow alreadyOpen{4301, Root,
                       "ZSocketUDP::Open() Error  \n\t Socket is already open. (ZSOCKETUDP_OPEN_ALREADYOPEN)"};
  /* Connect reports its failure with this row too. After a failed Send it lies above sendingToOne
     or sendingToAll, which tell the way that was taken. */
  ErrorRow sending{4302, Cascade, "ZSocketUDP::Send() Error  \n\t (ZSOCKETUDP_SEND)"};
  ErrorRow receiving{4303, Cascade, "ZSocketUDP::Receive() Error  \n\t (ZSOCKETUDP_RECEIVE)"};
  /* SetMulticastInterface uses this row as well, so it does not prove that a join was tried. */
  ErrorRow joining{4304, Cascade, "ZSocketUDP::JoinMulticastGroup() Error  \n\t (ZSOCKETUDP_JOINMULTICASTGROUP)"};
  ErrorRow noGroupToJoin{4305, Root,
                         "ZSocketUDP::JoinMulticastGroup() Error  \n\t IP address must be a class D multicast address. "
                         "(ZSOCKETUDP_JOINMULTICASTGROUP_INVALIDADDRESS)"};
  ErrorRow leaving{4306, Cascade, "ZSocketUDP::LeaveMulticastGroup() Error  \n\t (ZSOCKETUDP_LEAVEMULTICASTGROUP)"};
  ErrorRow noGroupToLeave{
      4307, Root,
      "ZSocketUDP::LeaveMulticastGroup() Error  \n\t IP address must be a class D multicast address. "
      "(ZSOCKETUDP_LEAVEMULTICASTGROUP_INVALIDADDRESS)"};
  ErrorRow noGateway{
      4308, Root,
      "ZSocketUDP::JoinMulticastGroup() Error  \n\t Gateway not found. (ZSOCKETUDP_JOINMULTICASTGROUP_GATEWAY)"};
  ErrorRow sendingToOne{4309, Cascade,
                        "ZSocketUDP::SendToCurrentInterface() Error  \n\t (ZSOCKETUDP_SENDTOCURRENTINTERFACE)"};
  ErrorRow sendingToAll{4310, Cascade,
                        "ZSocketUDP::SendToAllInterfaces() Error  \n\t (ZSOCKETUDP_SENDTOALLINTERFACES)"};
} udpError;
