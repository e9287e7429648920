#include "apps/tarn/Journal.h"

#include <algorithm>
#include <cstdio>
#include <ctime>

namespace tarn {

void Journal(const char* kind, std::string text) {
  const std::time_t now = std::time(nullptr);
  std::tm local{};
  char time[32] = "";
  localtime_r(&now, &local);
  std::strftime(time, sizeof time, "%Y-%m-%d %H:%M:%S", &local);
  std::ranges::replace(text, '\n', '|');
  std::printf("%s %s: %s\n", time, kind, text.c_str());
  std::fflush(stdout);
}

}  // namespace tarn
