#pragma once

#include <optional>
#include <string>

std::optional<std::string> GetFirstHostAddress();
std::string AsSeenFromThisHost(const std::string& address);  // any of its own addresses is loopback

inline constexpr char loopbackAddress[] = "127.0.0.1";

// A new error tree whose text names the address.
int RaiseAddressConflict(int code, const std::string& className, const std::string& address, const void* object);
