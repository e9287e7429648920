#pragma once

#include <string>

namespace tarn {

// What a person reads about the failure that this thread recorded last.
std::string ReportFault();

}  // namespace tarn
