#pragma once

#include <string>
#include <vector>

// Appends the dotted addresses of a host, of this one for an empty name. A name server may take seconds to answer: this
// is not for the acquisition thread.
int GetHostByName(const std::string& name, std::vector<std::string>& addresses);
