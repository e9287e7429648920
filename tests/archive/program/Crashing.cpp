// A program that installs the crash handler and crashes in the way that its argument names.

#include <csignal>
#include <stdexcept>
#include <string_view>
#include <thread>

#include "archive/CrashHandler.h"
#include "archive/Module.h"

namespace {

int Overflow(volatile int* outer) {
  volatile int inner[1000] = {*outer};
  return *outer > 0 ? 0 : Overflow(inner) + inner[0];
}

}  // namespace

int main(int, char** arguments) {
  StartModules({&archiveModule});
  InstallExceptionFilter();
  crashTexts = {"Tarn 3.0", "Tarn - Error", "A fatal program error occurred.\nTarn will now exit."};
  for (const int signal : {SIGSEGV, SIGABRT}) std::signal(signal, SIG_DFL);  // as a library might

  const std::string_view way = arguments[1];
  if (way == "fault") std::raise(SIGSEGV);
  if (way == "exception") std::thread([] { throw std::runtime_error("nobody catches this"); }).join();
  volatile int start = 0;
  return way == "overflow" ? Overflow(&start) : 0;
}
