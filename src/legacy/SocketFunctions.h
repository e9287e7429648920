#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

// The network as the older programs know it: free functions over plain handles, 0 for no socket. A function that fails
// records why, closes what it has opened itself, and answers 0, or -1 where it would have answered a count. Addresses
// are dotted texts. For one thread only.
namespace legacy {

using SocketHandle = int;

inline bool printsReceiveBufferSize = false;  // of each stream that is opened; Oriel sets it

inline void ZStartWinSock() {}  // sockets need no start here
void ZCloseSocket(SocketHandle& socket);

SocketHandle OpenServerSocketTCPStream(
    std::uint16_t port);  // waits for one client, however long that takes, and returns its connection
SocketHandle AcceptConnectionToServerSocketTCP_Halden(SocketHandle listener, bool nonBlocking, bool noDelay,
                                                      std::int32_t seconds, std::int32_t microseconds);
SocketHandle OpenClientSocketTCPStream(const std::string& address, std::uint16_t port);

// 1; or 0, and the socket is closed.
int SetNonBlocking(SocketHandle socket);
int ZSetNoDelay(SocketHandle socket);

int Send_Halden(SocketHandle socket, const void* bytes, int length);
int Recv_Halden(SocketHandle socket, void* buffer, int size);  // 0: the peer has closed
int WaitForIncomingData_Halden(SocketHandle socket, std::int32_t seconds,
                               std::int32_t microseconds);  // 0: nothing came

SocketHandle OpenSocketUDP_Halden(bool nonBlocking, std::uint16_t port);
int SendDatagram_Halden(SocketHandle socket, const void* bytes, int length, const std::string& address,
                        std::uint16_t port);
int RecvDatagram_Halden(SocketHandle socket, void* buffer, int size, std::string& sender, std::uint16_t& senderPort);

// Joins the group on every address of this host, and fails unless `interface` is one of them. The previous socket is
// closed in any case.
SocketHandle JoinOstraConfigurationNetwork(const std::string& group, std::uint16_t port, SocketHandle previous,
                                           const std::string& interface);
int LeaveOstraConfigurationNetwork(SocketHandle socket, const std::string& group);

struct HostEntry {
  std::string name;
  std::vector<std::string> addresses;
};
std::optional<HostEntry> GetHostByName_Halden(const char* name);  // a null name stands for this host

}  // namespace legacy
