#pragma once

#include <string>
#include <string_view>

namespace platform {

const std::string& GetProgramPath();  // the running program's file
std::string GetProgramDirectory();
std::string GetInstallationRoot();  // holds bin, settings and language

// The path on this machine that a written one means. People, settings and clients write "C:\ZCamera\Settings\a.xml":
// either slash, any case, and C:\ZCamera for the installation, wherever it is. Names that exist as they are written are
// taken so; what does not exist yet keeps its case.
std::string LocalPath(std::string_view written);

// The same for a program: one written as "Plumb.exe" is called "Plumb" here. A mere name means the program beside the
// running one, if there is one; else it is left for the system to find.
std::string LocalProgramPath(std::string_view written);

}  // namespace platform
