/*
 * Carries out the command-line switches that show the version, install or remove the service, and
 * write the error catalogues. RunSwitches compares the first argument and answers whether it was a
 * switch; if so, Main does not start the service and returns m_exitCode, which the switch's method
 * sets on failure.
 */
#include <cstdio>

#include "archive/ErrorCatalogue.h"
#include "foundation/ErrorHandler.h"
#include "foundation/ErrorMap.h"
#include "platform/IgnoreCase.h"
#include "platform/InstallationRoot.h"
#include "services/wrapper/NTService.h"

using enum platform::LogPriority;

bool CNTService::RunSwitches(int argumentCount, const char* const* arguments) {
  const auto is = [&](std::string_view name) {
    // The count is checked first, as arguments[1] need not exist. Element 0 is by custom the
    // program's own name.
    return argumentCount > 1 && platform::EqualsIgnoringCase(arguments[1], name);
  };
  if (is("-v")) {
    PrintVersion();
  } else if (is("-i")) {
    Install();
  } else if (is("-u")) {
    Uninstall();
  } else if (is("-d")) {
    DumpErrorCatalogue();
  } else {
    // An unknown argument is no error: it counts as no switch, and the service starts.
    return false;
  }
  std::fflush(stdout);
  return true;
}

void CNTService::PrintVersion() const {
  std::printf("%s Version 1.0\n", GetName().c_str());
  std::printf("The service is %s installed\n", platform::IsServiceInstalled(m_identity.unit) ? "currently" : "not");
}

// A unit that starts another program is written anew: the installation has moved.
void CNTService::Install() {
  if (platform::StartsProgram(m_identity.unit, platform::GetProgramPath())) {
    std::printf("%s is already installed\n", GetName().c_str());
    // Installing twice counts as a failure, whereas removing a service that is not installed
    // leaves the exit code at 0.
    m_exitCode = 1;
    return;
  }
  // The number of the error becomes the exit code, and 0 means success.
  m_exitCode = platform::InstallService(m_identity.unit, m_identity.description, platform::GetProgramPath()).value();
  if (m_exitCode) {
    std::printf("%s failed to install. Error %d\n", GetName().c_str(), m_exitCode);
    return;
  }
  ReportToEventLog(Information, "The " + GetName() + " service was installed.");
  std::printf("%s installed\n", GetName().c_str());
}

void CNTService::Uninstall() {
  if (!platform::IsServiceInstalled(m_identity.unit)) {
    std::printf("%s is not installed\n", GetName().c_str());
    return;
  }
  m_exitCode = platform::RemoveService(m_identity.unit).value();
  if (m_exitCode) {
    ReportToEventLog(Error, "The " + GetName() + " service could not be removed.");
    std::printf("Could not remove %s. Error %d\n", GetName().c_str(), m_exitCode);
    return;
  }
  ReportToEventLog(Information, "The " + GetName() + " service was removed.");
  std::printf("%s removed. (You must delete the file (%s) yourself.)\n", GetName().c_str(),
              platform::GetProgramPath().c_str());
}

void CNTService::DumpErrorCatalogue() {
  // A failure sets the exit code but does not end the dump, so the second file is still tried when
  // the first cannot be written.
  const auto failed = [this](const std::string& file) {
    TraceToDebugger("Could not write %s", file.c_str());
    m_exitCode = 1;
  };
  std::puts("Please wait. \nDumping error map...");
  if (WriteXml(GetErrorMap(), m_identity.catalogueFile)) failed(m_identity.catalogueFile);
  std::puts("Dumping root error map...");
  GetErrorHandler().BuildMessageMap();
  // The two writers answer in opposite ways: WriteXml gives nonzero for a failure, SaveMessageMap
  // gives false.
  if (!GetErrorHandler().SaveMessageMap()) failed("ErrorMap.csv");
  std::puts("Done.");
}
