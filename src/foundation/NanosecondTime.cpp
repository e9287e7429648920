#include "foundation/NanosecondTime.h"

#include <ctime>

std::int64_t GetTimeNanoseconds() {
  const platform::WallClockTime now = platform::ReadWallClock();
  return (now.seconds * 1000 + now.milliseconds) * 1'000'000;
}

std::string FormatCalendarTime(std::int64_t seconds) {
  const std::time_t time = seconds;
  char text[32] = "";
  if (!ctime_r(&time, text)) return {};  // a year of five digits
  if (text[8] == ' ') text[8] = '0';
  return {text, 24};
}

std::string FormatLocalTime(const char* form, std::int64_t seconds) {
  const std::time_t time = seconds;
  std::tm local{};
  localtime_r(&time, &local);
  char text[64];
  return {text, std::strftime(text, sizeof text, form, &local)};
}

std::string FormatNanoseconds(std::int64_t time) {
  constexpr std::int64_t second = 1'000'000'000;
  const std::int64_t fraction = (time % second + second) % second;
  const std::string calendar = FormatCalendarTime((time - fraction) / second);
  const std::string day = calendar.substr(8, 3), month = calendar.substr(4, 4), year = calendar.substr(20, 4);
  return day + month + year + calendar.substr(10, 9) + '.' + std::to_string(second + fraction).substr(1);
}
