#pragma once

#include <functional>

#include "net/NetObject.h"
#include "net/sockets/SocketTCP.h"
#include "net/sockets/SocketUDP.h"

struct FrameHeader {
  std::uint16_t length = 0;  // of the frame, this header included
  std::uint16_t classId = 0;
  std::uint16_t sequenceNumber = 0;  // of this message, counted by its sender
  std::uint16_t inReplyTo = 0;       // the number of the request that it answers

  static constexpr std::size_t size = 8;
  static void Body(auto& h, auto& io) { io(h.length, h.classId, h.sequenceNumber, h.inReplyTo); }
};

// Messages in frames: a header, then the message's body.
class ZNetObjectEthernet : public ZNetObject {
 public:
  int Send(ZMessage& message) override;

  // Sends a body that is already encoded. `frame` begins with room for the header, which this call fills in. So a
  // message for many peers is encoded only once, and never copied.
  int SendEncoded(std::int16_t classId, std::span<std::byte> frame, std::uint16_t inReplyTo = 0);

  int Receive(std::unique_ptr<ZMessage>& message) override;

  // Receives into the prepared message of the same class and allocates nothing; null while no whole message is there.
  // A message for which nothing is prepared is skipped, and reported once as notPrepared.
  int Receive(std::span<ZMessage* const> prepared, ZMessage*& received);

  const std::string& GetRemoteAddress() const { return m_options.peerAddress; }

 protected:
  using Bytes = std::span<const std::byte>;
  ZNetObjectEthernet(const NetObjectOptions& options, std::int32_t traceId, int noSocketToWait);

  virtual int NextFrame(std::optional<Bytes>& frame) = 0;  // none while no whole one is there
  virtual int OnBadFrame(int code) { return code; }        // 0 to go on with the next frame

 private:
  int ReceiveInto(const std::function<ZMessage*(int classId)>& choose, int nothingChosen, ZMessage*& received);
  int Decode(ZMessage& message, const FrameHeader& header, ByteReader& body);
  int CheckLength(std::size_t frameLength);
  int SendFrame(std::span<std::byte> frame, FrameHeader header);
};

class ZNetObjectEthernetTCP : public ZNetObjectEthernet {
 public:
  // Connects to the peer. Without a peer address it waits for the one client that comes to the local port.
  explicit ZNetObjectEthernetTCP(const NetObjectOptions& options);
  ZNetObjectEthernetTCP(std::unique_ptr<ZSocketTCP> accepted, const NetObjectOptions& options);

  ZSocketTCP* GetSocket() const override { return m_socket.get(); }

 protected:
  int Send_interfaceFunction(std::span<const std::byte> data, std::size_t& sent) override;
  int Receive_interfaceFunction(std::span<std::byte> buffer, std::size_t& received) override;
  int NextFrame(std::optional<Bytes>& frame) override;

 private:
  int Open();
  int SetOptions();

  std::unique_ptr<ZSocketTCP> m_socket;
};

// Each datagram has to be exactly one frame: any other is logged and dropped, and never makes Receive fail. This net
// object never blocks, not even in Send, and ignores the option noDelay.
class ZNetObjectEthernetUDP : public ZNetObjectEthernet {
 public:
  explicit ZNetObjectEthernetUDP(const NetObjectOptions& options);

  ZSocketUDP* GetSocket() const override { return m_socket.get(); }

  void SetRemoteAddress(const std::string& address) { m_options.peerAddress = address; }
  void SetRemotePort(std::uint16_t port) { m_options.peerPort = port; }
  const std::string& GetSenderAddress() const { return m_senderAddress; }  // of the last message received
  std::uint16_t GetSenderPort() const { return m_senderPort; }

  // For a peer that may not be there: only it is heard from now on, and while nothing listens at its port, Receive
  // fails at once (socketError.refused) instead of leaving the caller to a time-out. The socket stays usable.
  int ConnectToPeer();

  int JoinMulticastGroup(const std::string& group, const std::string& interface);  // "" for every interface
  int LeaveMulticastGroup(const std::string& group);

 protected:
  int Send_interfaceFunction(std::span<const std::byte> data, std::size_t& sent) override;
  int Receive_interfaceFunction(std::span<std::byte> buffer, std::size_t& received) override;
  int NextFrame(std::optional<Bytes>& frame) override;
  int OnBadFrame(int code) override;

 private:
  std::unique_ptr<ZSocketUDP> m_socket;
  std::string m_senderAddress;
  std::uint16_t m_senderPort = 0;
};
