#pragma once

#include <string>

// What a crash leaves in the program's folder to find its cause by: the program's memory in a file named after it
// ("Tarn.dmp"), and its log ("crashDump 20090107-0905.log"). settings/CrashHandler.cfg names the tools. The main thread
// installs it before it starts others; nothing can replace it then.
void InstallExceptionFilter();

// What the program sets once it knows: the name in the log, and the message to its user, shown when both of its texts
// are there.
struct CrashTexts {
  std::string application, caption, message;
};
inline CrashTexts crashTexts;

// A program that keeps its own record of crashes names the function that writes it. It then leaves no memory and no
// log.
inline void (*crashRecorder)() = nullptr;
