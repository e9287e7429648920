/*
 * Builds one rtnetlink message, sends it over a socket opened for it alone, and reads datagrams
 * until the kernel ends the answer. The lengths in headers leave out the padding, while the next
 * item starts at a multiple of four; both appending and walking rely on this. Each request asks
 * for an acknowledgement, so that one which lists nothing has an end to wait for as well.
 */
#include "platform/network/Netlink.h"

#include <linux/netlink.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <cstring>
#include <optional>

namespace platform {
namespace {

using Bytes = NetlinkRequest::Bytes;

constexpr std::size_t longestAnswer = 65536;  // the kernel fills no datagram beyond half of it

std::error_code LastError() { return {errno, std::generic_category()}; }

// Steps over an item and its padding. The last item may lack the padding, hence the limit: 10 of
// 10 bytes would round up to 12 and leave the span.
Bytes Behind(Bytes bytes, std::size_t size) {
  return bytes.subspan(std::min<std::size_t>(NLMSG_ALIGN(size), bytes.size()));
}

// The result, if this datagram ends the answer.
std::optional<std::error_code> Read(Bytes datagram, const std::function<void(Bytes)>& onEntry) {
  while (!datagram.empty()) {
    const auto header = NetlinkRequest::Front<nlmsghdr>(datagram);
    if (header.nlmsg_len < sizeof header || header.nlmsg_len > datagram.size())
      return std::make_error_code(std::errc::bad_message);
    const Bytes body = datagram.first(header.nlmsg_len).subspan(sizeof header);
    // Both types begin with an int that is 0 or a negated errno. An NLMSG_ERROR with 0 is the
    // acknowledgement.
    if (header.nlmsg_type == NLMSG_ERROR || header.nlmsg_type == NLMSG_DONE)
      return std::error_code(-NetlinkRequest::Front<int>(body), std::generic_category());
    if (onEntry) onEntry(body);
    datagram = Behind(datagram, header.nlmsg_len);
  }
  return std::nullopt;
}

std::error_code Exchange(int socket, Bytes request, const std::function<void(Bytes)>& onEntry) {
  const sockaddr_nl kernel{AF_NETLINK, 0, 0, 0};  // connected, the socket hears nobody else
  if (connect(socket, reinterpret_cast<const sockaddr*>(&kernel), sizeof kernel) < 0) return LastError();
  if (send(socket, request.data(), request.size(), 0) < 0) return LastError();
  std::vector<std::byte> buffer(longestAnswer);
  while (true) {
    const auto count = recv(socket, buffer.data(), buffer.size(), 0);
    if (count < 0 && errno == EINTR) continue;
    if (count < 0) return LastError();
    if (const auto result = Read(Bytes(buffer).first(static_cast<std::size_t>(count)), onEntry)) return *result;
  }
}

}  // namespace

void NetlinkRequest::Append(Bytes bytes) {
  const std::size_t end = m_body.size();
  // The body always ends on a multiple of four, and resizing fills the padding with zeros: 5 bytes
  // make it grow by 8.
  m_body.resize(NLMSG_ALIGN(end + bytes.size()));
  std::ranges::copy(bytes, m_body.data() + end);
}

void NetlinkRequest::AddBytes(std::uint16_t attribute, Bytes value) {
  const nlattr header{static_cast<std::uint16_t>(sizeof header + value.size()), attribute};
  Append(std::as_bytes(std::span(&header, 1)));
  Append(value);
}

std::error_code NetlinkRequest::Send(const std::function<void(Bytes)>& onEntry) const {
  std::vector<std::byte> request(sizeof(nlmsghdr) + m_body.size());
  const nlmsghdr header{static_cast<std::uint32_t>(request.size()), m_type,
                        static_cast<std::uint16_t>(m_flags | NLM_F_REQUEST | NLM_F_ACK), 1, 0};
  std::memcpy(request.data(), &header, sizeof header);
  std::ranges::copy(m_body, request.data() + sizeof header);

  const int socket = ::socket(AF_NETLINK, SOCK_RAW | SOCK_CLOEXEC, NETLINK_ROUTE);
  if (socket < 0) return LastError();
  const std::error_code result = Exchange(socket, request, onEntry);
  close(socket);
  return result;
}

Bytes NetlinkRequest::Find(Bytes entry, std::size_t recordSize, std::uint16_t attribute) {
  for (Bytes rest = Behind(entry, recordSize); !rest.empty();) {
    const auto header = Front<nlattr>(rest);
    // A length of 0 would never move the walk on, and one beyond the rest would leave the span.
    if (header.nla_len < sizeof header || header.nla_len > rest.size()) break;
    if (header.nla_type == attribute) return rest.first(header.nla_len).subspan(sizeof header);
    rest = Behind(rest, header.nla_len);
  }
  return {};
}

}  // namespace platform
