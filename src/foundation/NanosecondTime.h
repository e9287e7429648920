#pragma once

#include <cstdint>
#include <string>

#include "platform/WallClock.h"

// Time stamps: nanoseconds since 1970, UTC, with the resolution of a millisecond.
std::int64_t GetTimeNanoseconds();

inline double GetSecondsBetween(std::int64_t a, std::int64_t b) { return static_cast<double>(b - a) * 1e-9; }

// In local time: "07 Jan 2009 12:33:03.123000000".
std::string FormatNanoseconds(std::int64_t time);

// Seconds since 1970 in local time: "Wed Jan 07 12:33:03 2009". English whatever the user's language, since programs
// read it too.
std::string FormatCalendarTime(std::int64_t seconds);

// The same in digits, as strftime describes them: FormatLocalTime("%H:%M:%S").
std::string FormatLocalTime(const char* form, std::int64_t seconds = platform::ReadWallClock().seconds);
