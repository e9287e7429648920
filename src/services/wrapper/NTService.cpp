/*
 * Runs a program as a service in the foreground and works out its exit code. Main tries the
 * switches first; without one, RunDispatcher holds back requests to end, and ServiceMain
 * initializes, runs and marks the service as stopped. A request to end reaches Handler on another
 * thread, which clears m_running, the flag that Run watches and that tells a requested end from a
 * failure. The hooks here do little but trace, and are meant to be overridden.
 */
#include "services/wrapper/NTService.h"

#include <cstdarg>
#include <cstdio>

#include "archive/LoggerDump.h"
#include "foundation/BuildTime.h"
#include "foundation/ErrorHandler.h"
#include "foundation/Stopwatch.h"
#include "platform/EndRequests.h"

using enum platform::LogPriority;

namespace {

constexpr int statusHandle = 0;  // for the log: the service manager hands out no handles

}  // namespace

CNTService::CNTService(Identity identity) : m_identity(std::move(identity)) {}

CNTService::~CNTService() { TraceToDebugger("CNTService::~CNTService()"); }

int CNTService::Main(int argumentCount, const char* const* arguments) {
  if (!RunSwitches(argumentCount, arguments)) RunDispatcher();
  return m_exitCode;
}

void CNTService::RunDispatcher() {
  // Must come before Initialize, or a request during OnInit would not be held for ServiceMain to
  // take up.
  platform::HoldEndRequests();
  TraceToDebugger("Calling StartServiceCtrlDispatcher()");
  ServiceMain();
  TraceToDebugger("Returned from StartServiceCtrlDispatcher()");
}

void CNTService::ServiceMain() {
  TraceToDebugger("Entering CNTService::ServiceMain()");
  // Failure is assumed first: a failed OnInit, or a Run that returns unasked, leaves the 1 in
  // place.
  m_exitCode = 1;
  if (Initialize()) {
    // Set before `requests` exists, because its callback drops a request while m_running is false.
    m_running = true;
    // Requests to end are handled from here on. One that came during the start has been held, and is not lost.
    const platform::EndRequests requests([this] {
      if (m_running) Handler(Stop);
    });
    Run();
    // A former value of false means that Handler cleared the flag, so the end was asked for. True
    // means that Run returned by itself. Clearing it here also keeps a late request from calling
    // OnStop after Run has ended.
    if (!m_running.exchange(false)) m_exitCode = 0;
  }
  SetStatus(State::Stopped);
  TraceToDebugger("Leaving CNTService::ServiceMain()");
}

bool CNTService::Initialize() {
  TraceToDebugger("Entering CNTService::Initialize()");
  SetStatus(State::StartPending);
  if (!OnInit()) {
    ReportToEventLog(Error, "The initialization process failed.");
    return false;
  }
  ReportToEventLog(Information, "The service was started.");
  SetStatus(State::Running);
  TraceToDebugger("Leaving CNTService::Initialize()");
  return true;
}

void CNTService::SetStatus(State state) {
  TraceToDebugger("CNTService::SetStatus(%d, %d)", statusHandle, static_cast<int>(state));
  m_state = state;
}

void CNTService::Handler(std::uint32_t control) {
  TraceToDebugger("CNTService::Handler(%u)", control);
  switch (control) {
    case Stop:
      SetStatus(State::StopPending);
      // Called before m_running is cleared, so the hook can still work with what Run uses.
      OnStop();
      m_running = false;
      ReportToEventLog(Information, "The service was stopped.");
      break;
    // Unlike Stop, these requests change neither the state nor m_running.
    case Pause: OnPause(); break;
    case Continue: OnContinue(); break;
    case Interrogate: OnInterrogate(); break;
    case Shutdown: OnShutdown(); break;
    default:
      // A code such as 6 is refused without asking OnUserControl; from 128 on, the hook decides.
      if (control < FirstUserControl || !OnUserControl(control))
        ReportToEventLog(Error, "The service received an unsupported request.");
  }
  TraceToDebugger("Updating status (%d, %d)", statusHandle, static_cast<int>(GetState()));
}

void CNTService::Run() {
  TraceToDebugger("Entering CNTService::Run()");
  while (m_running) {
    TraceToDebugger("Sleeping...");
    // The flag is looked at between sleeps, so this loop may end about five seconds after the
    // request.
    SleepMilliseconds(5000);
  }
  TraceToDebugger("Leaving CNTService::Run()");
}

bool CNTService::OnInit() {
  TraceToDebugger("CNTService::OnInit()");
  return true;
}

void CNTService::OnStop() { TraceToDebugger("CNTService::OnStop()"); }
void CNTService::OnInterrogate() { TraceToDebugger("CNTService::OnInterrogate()"); }
void CNTService::OnPause() { TraceToDebugger("CNTService::OnPause()"); }
void CNTService::OnContinue() { TraceToDebugger("CNTService::OnContinue()"); }
void CNTService::OnShutdown() { TraceToDebugger("CNTService::OnShutdown()"); }

bool CNTService::OnUserControl(std::uint32_t control) {
  TraceToDebugger("CNTService::OnUserControl(%8.8XH)", control);
  return false;
}

void CNTService::WriteLog(const std::string& fileName) const {
  if (WriteBinary(fileName, GetName(), GetBuildStamp()))
    TraceToDebugger("%s", GetErrorHandler().GetRootErrorText().c_str());
}

void CNTService::ReportToEventLog(platform::LogPriority priority, const std::string& text) const {
  platform::WriteSystemLog(GetName(), priority, text);
}

void CNTService::TraceToDebugger(const char* format, ...) const {
  char text[1024];
  std::va_list arguments;
  va_start(arguments, format);
  // Longer text is cut to 1023 characters, which leaves room for the closing zero.
  std::vsnprintf(text, sizeof text, format, arguments);
  va_end(arguments);
  std::fprintf(stderr, "[%s](%u): %s\n", GetName().c_str(), platform::ThreadId(), text);
}
