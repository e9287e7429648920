/*
 * Finds this host's own IP addresses, for choosing one or for recognising an address as local, and
 * reports address conflicts.
 */
#include "ostra/network/Addresses.h"

#include <algorithm>
#include <cctype>

#include "foundation/ErrorHandler.h"
#include "foundation/Raise.h"
#include "net/sockets/Socket.h"

namespace {

std::vector<std::string> GetHostAddresses() {
  std::vector<std::string> addresses;
  // A failure isn't passed on: with an empty list, GetFirstHostAddress gives nullopt and
  // AsSeenFromThisHost returns the address unchanged.
  if (const int failed = ZSocket::GetHostIpAddresses(addresses)) Dismiss(failed);
  return addresses;
}

}  // namespace

std::optional<std::string> GetFirstHostAddress() {
  const auto addresses = GetHostAddresses();
  return addresses.empty() ? std::nullopt : std::optional(addresses.front());
}

std::string AsSeenFromThisHost(const std::string& address) {
  return std::ranges::count(GetHostAddresses(), address) > 0 ? loopbackAddress : address;
}

int RaiseAddressConflict(int code, const std::string& className, const std::string& address, const void* object) {
  std::string symbol = className;
  for (char& letter : symbol) letter = static_cast<char>(std::toupper(letter));
  // Raise begins the new error tree; only then can SetRootError put the text with the address at
  // its root.
  Raise(code, object);
  GetErrorHandler().SetRootError(code, className +
                                           "::VerifyIpAddress():  Error.\n\t IP address conflict detected for IP " +
                                           address + ".\n \t(" + symbol + "_VERIFYIPADDRESS_INVALID_IP)");
  return code;
}
