/*
 * Exercises the socket functions over real sockets of this host: a TCP stream from opening to end,
 * the texts of errors, and a UDP group membership. The functions answer with plain numbers, where
 * 0 stands for no handle, no data in time or an ended stream. The reason for a failure is asked
 * for afterwards, with ZLastSocketErrorCode in Windows numbers or with ZLastSocketErrorText.
 */
#include "legacy/SocketFunctions.h"

#include <gtest/gtest.h>

#include <cerrno>
#include <future>

#include "legacy/SocketErrorTexts.h"
#include "net/sockets/SocketTCP.h"
#include "support/Screen.h"

namespace legacy {
namespace {

TEST(SocketFunctions, AStreamCarriesBytesAndTellsOfItsEnd) {
  // Opening the server side returns a stream that is already connected, so it has to wait on
  // another thread while the client keeps trying until the listener is there.
  auto accepting = std::async(std::launch::async, OpenServerSocketTCPStream, 4711);
  SocketHandle client = 0;
  ASSERT_TRUE(support::Eventually([&] { return (client = OpenClientSocketTCPStream("127.0.0.1", 4711)) != 0; }));
  SocketHandle server = accepting.get();
  char bytes[8] = "";
  EXPECT_EQ(WaitForIncomingData_Halden(server, 0, 1000), 0);
  EXPECT_EQ(SetNonBlocking(server) + ZSetNoDelay(client), 2);
  // An empty non-blocking socket is reported as an error, 10035 for a call that would block, and
  // not as 0, which would mean the end.
  EXPECT_EQ(Recv_Halden(server, bytes, 8), -1);
  EXPECT_EQ(ZLastSocketErrorCode(), 10035);

  EXPECT_EQ(Send_Halden(client, "abc", 3), 3);
  EXPECT_EQ(WaitForIncomingData_Halden(server, 10, 0), 1);
  EXPECT_EQ(Recv_Halden(server, bytes, 8), 3);
  ZCloseSocket(client);
  EXPECT_EQ(client, 0);
  // The end of a stream counts as readable; only the 0 bytes received next tell it from data.
  EXPECT_EQ(WaitForIncomingData_Halden(server, 10, 0), 1);
  EXPECT_EQ(Recv_Halden(server, bytes, 8), 0);
  ZCloseSocket(server);
}

TEST(SocketFunctions, AFailureLeavesItsText) {
  ZSocketTCP listener;
  ASSERT_EQ(listener.OpenServerSocket(4712, 1), 0);
  EXPECT_EQ(OpenServerSocketTCPStream(4712), 0);
  EXPECT_EQ(ZLastSocketErrorText(),
            "Windows socket error 10048 (WSAEADDRINUSE)\n \t The specified address is already in use.");
  EXPECT_EQ(OpenClientSocketTCPStream("localhost", 4712), 0);
  // With errno at 0 there is no code to translate, so the text has a gap where the number would
  // be.
  errno = 0;
  ZSocketErrorText();
  EXPECT_EQ(ZLastSocketErrorText(), "Windows socket error \n \t Unknown error in TCP communication");

  EXPECT_EQ(AcceptConnectionToServerSocketTCP_Halden(listener.GetHandle(), true, true, 0, 1000), 0);
  // The listener's queue completes the connection, so the client gets its handle before anyone
  // accepts it.
  EXPECT_NE(OpenClientSocketTCPStream("127.0.0.1", 4712), 0);
  EXPECT_NE(AcceptConnectionToServerSocketTCP_Halden(listener.GetHandle(), true, true, 10, 0), 0);
}

TEST(SocketFunctions, TheConfigurationNetworkIsJoinedOnlyFromAnAddressOfThisHost) {
  const std::string own = GetHostByName_Halden(nullptr).value().addresses.at(0);
  const SocketHandle member = JoinOstraConfigurationNetwork("225.0.0.37", 10000, 0, own);
  ASSERT_NE(member, 0);
  EXPECT_EQ(SendDatagram_Halden(OpenSocketUDP_Halden(false, 4713), "abc", 3, own, 10000), 3);
  char bytes[8];
  std::string sender;
  std::uint16_t port = 0;
  ASSERT_EQ(WaitForIncomingData_Halden(member, 10, 0), 1);
  EXPECT_EQ(RecvDatagram_Halden(member, bytes, 8, sender, port), 3);
  EXPECT_EQ(sender + ":" + std::to_string(port), own + ":4713");
  EXPECT_EQ(LeaveOstraConfigurationNetwork(member, "225.0.0.37"), 1);

  // The socket is handed in for reuse here, where the first call passed 0 and got a new one.
  EXPECT_EQ(JoinOstraConfigurationNetwork("225.0.0.37", 10000, member, "10.9.9.9"), 0);
  EXPECT_EQ(Recv_Halden(member, bytes, 8), -1);
  EXPECT_EQ(ZLastSocketErrorCode(), 10009);  // closed all the same
}

}  // namespace
}  // namespace legacy
