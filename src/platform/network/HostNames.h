#pragma once

#include <string>
#include <vector>

#include "platform/network/Sockets.h"

namespace platform {

std::string GetHostName();  // this machine's own

// Appends the addresses that a name has. Negative when there is none, with the reason in errno.
int LookUpHost(const std::string& name, std::vector<HostAddress>& addresses);

}  // namespace platform
