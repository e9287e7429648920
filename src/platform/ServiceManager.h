#pragma once

#include <string>
#include <system_error>

// What the system knows of a program that runs by itself: its unit, and its lines in the system's log.
namespace platform {

// The unit is named without its ending: "zcamera-ferry". Installing enables it for the next boot and starts nothing;
// when that fails, nothing is left behind.
bool IsServiceInstalled(const std::string& unit);
bool StartsProgram(const std::string& unit, const std::string& program);  // false also for a unit that is not installed
std::error_code InstallService(const std::string& unit, const std::string& description, const std::string& program);
std::error_code RemoveService(const std::string& unit);

enum class LogPriority { Information, Error };
void WriteSystemLog(const std::string& source, LogPriority priority, const std::string& text);

}  // namespace platform
