#pragma once

#include <string>

namespace gui {

// What a person reads about the failure that this thread recorded last.
std::string ReportFault();

}  // namespace gui
