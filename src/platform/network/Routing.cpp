/*
 * Lists adapters and changes host routes and neighbour entries through NetlinkRequest. A listing
 * takes two dumps, first the links and then the IPv4 addresses, which are matched to the links by
 * index. Changes turn errors that mean the wished state already holds into success, so callers may
 * repeat them.
 */
#include "platform/network/Routing.h"

#include <linux/rtnetlink.h>
#include <net/if.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>

#include "platform/network/Netlink.h"

namespace platform {
namespace {

using Bytes = NetlinkRequest::Bytes;

// Sent with additions and deletions alike, so that a deletion passes over a route to the same host
// with another metric.
constexpr std::uint32_t hostRouteMetric = 1;

std::string FindText(Bytes link, std::uint16_t attribute) {
  const Bytes value = NetlinkRequest::Find(link, sizeof(ifinfomsg), attribute);
  const auto* first = reinterpret_cast<const char*>(value.data());
  // The text ends at its first zero, which must not become part of the string. A missing attribute
  // gives an empty string.
  return {first, std::find(first, first + value.size(), '\0')};
}

NetworkAdapter ToAdapter(Bytes link) {
  const auto record = NetlinkRequest::Front<ifinfomsg>(link);
  const std::string alias = FindText(link, IFLA_IFALIAS);
  return {alias.empty() ? FindText(link, IFLA_IFNAME) : alias, record.ifi_index, (record.ifi_flags & IFF_LOOPBACK) != 0,
          (record.ifi_flags & IFF_UP) != 0};
}

// An address whose link is not in the list is dropped, as for an adapter that appeared between the
// two dumps.
void AddAddress(std::vector<NetworkAdapter>& adapters, Bytes entry) {
  const auto index = static_cast<int>(NetlinkRequest::Front<ifaddrmsg>(entry).ifa_index);
  const auto adapter = std::ranges::find(adapters, index, &NetworkAdapter::index);
  // On a point-to-point link IFA_ADDRESS would be the far end; IFA_LOCAL is this machine's own
  // address.
  const Bytes address = NetlinkRequest::Find(entry, sizeof(ifaddrmsg), IFA_LOCAL);
  if (adapter != adapters.end() && address.size() == sizeof(HostAddress))
    adapter->addresses.push_back(NetlinkRequest::Front<HostAddress>(address));
}

std::error_code Change(std::uint16_t type, std::uint16_t flags, const HostRoute& route) {
  rtmsg record{};
  record.rtm_family = AF_INET;
  record.rtm_dst_len = 32;
  record.rtm_table = RT_TABLE_MAIN;
  record.rtm_protocol = RTPROT_BOOT;  // as a route that is added by hand
  // Link scope fits a host that is reached without a gateway.
  record.rtm_scope = RT_SCOPE_LINK;
  record.rtm_type = RTN_UNICAST;
  NetlinkRequest request(type, flags, record);
  request.Add(RTA_DST, route.destination);
  request.Add(RTA_OIF, route.adapter);
  request.Add(RTA_PREFSRC, route.source);
  request.Add(RTA_PRIORITY, hostRouteMetric);
  return request.Send();
}

std::error_code Except(std::error_code error, std::initializer_list<int> harmless) {
  return std::ranges::count(harmless, error.value()) ? std::error_code() : error;
}

}  // namespace

std::error_code ListNetworkAdapters(std::vector<NetworkAdapter>& adapters) {
  adapters.clear();
  const auto onLink = [&](Bytes link) { adapters.push_back(ToAdapter(link)); };
  if (const auto error = NetlinkRequest(RTM_GETLINK, NLM_F_DUMP, ifinfomsg{}).Send(onLink)) return error;
  ifaddrmsg wanted{};
  wanted.ifa_family = AF_INET;
  return NetlinkRequest(RTM_GETADDR, NLM_F_DUMP, wanted).Send([&](Bytes entry) { AddAddress(adapters, entry); });
}

int OpenAdapterWatch() {
  const int socket = ::socket(AF_NETLINK, SOCK_RAW | SOCK_CLOEXEC | SOCK_NONBLOCK, NETLINK_ROUTE);
  const sockaddr_nl changes{AF_NETLINK, 0, 0, RTMGRP_LINK | RTMGRP_IPV4_IFADDR};
  // If no socket could be opened, bind is skipped and the negative number is returned as it is.
  if (socket < 0 || bind(socket, reinterpret_cast<const sockaddr*>(&changes), sizeof changes) == 0) return socket;
  close(socket);
  return -1;
}

// Two flags are left out on purpose. With NLM_F_EXCL the kernel would answer EEXIST for a different route to this host
// as well, and ours would be missing although this reports success. With NLM_F_REPLACE it would delete a route that
// somebody else has added.
std::error_code AddHostRoute(const HostRoute& route) {
  // Index 0 names no adapter and four zeros no address, so this fails without asking the kernel.
  if (route.adapter == 0 || route.source == HostAddress{}) return std::make_error_code(std::errc::network_down);
  return Except(Change(RTM_NEWROUTE, NLM_F_CREATE, route), {EEXIST});
}

// To the kernel, adapter 0 means any adapter: it would delete the route over another one.
std::error_code DeleteHostRoute(const HostRoute& route) {
  // ESRCH tells that there is no such route, ENODEV that there is no such adapter.
  return route.adapter == 0 ? std::error_code() : Except(Change(RTM_DELROUTE, 0, route), {ESRCH, ENODEV});
}

std::error_code DeleteNeighbour(const HostAddress& address, int adapter) {
  if (adapter == 0) return {};
  ndmsg record{};
  record.ndm_family = AF_INET;
  record.ndm_ifindex = adapter;
  NetlinkRequest request(RTM_DELNEIGH, 0, record);
  request.Add(NDA_DST, address);
  return Except(request.Send(), {ENOENT, ENODEV});
}

}  // namespace platform
