#pragma once

#include <string>
#include <string_view>

#include "platform/Processes.h"

// Starting other programs. What was started is watched and stopped with IsProcessRunning, WaitForProcess and
// KillProcess of platform/Processes.h. Program paths may be written as in LocalProgramPath.

// The argument text is split at blanks; double quotes keep what they enclose together. One of more than 250 characters
// is refused.
bool RunProgram(const std::string& program, std::string_view arguments, platform::Process& process,
                const std::string& directory = {});

// Hands over one argument as it is. Answers the exit code, or at once the process id; -1 when it cannot be started.
enum class SpawnMode { Wait, NoWait };
int SpawnProgram(const std::string& program, const std::string& argument, SpawnMode mode);

// Goes on as another program: the line's first part, with up to 14 arguments. Answers, with -1, only when that fails.
int ExecuteCommandLine(std::string_view line);

// Settings name files relative to the program, not to wherever it was started: "./" and "../" lead from `base`, or
// without one from the running program's folder. Other paths stay as they are, but for what LocalPath does.
std::string ResolveProgramPath(std::string_view path, std::string_view base = {});
