#pragma once

#include <atomic>
#include <cstdint>
#include <string>

#include "platform/ServiceManager.h"

// Base of the programs that run by themselves. It gives them their switches, their place in the system's service
// manager and log, and an orderly end. A service overrides Run and the hooks that it needs; its main is
//
//   StartModules({&ferryModule});  // which uses archiveModule
//   return CFerryService().Main(argumentCount, arguments);
//
// OnInit and Run have the main thread, in the foreground. Handler and the other hooks run beside them on another one.
class CNTService {
 public:
  struct Identity {
    std::string name;           // "Ferry Service"
    std::string description;    // as the service manager shows it
    std::string unit;           // "zcamera-ferry"
    std::string catalogueFile;  // that "-d" writes
  };
  enum class State { Stopped = 1, StartPending, StopPending, Running };
  enum Control : std::uint32_t { Stop = 1, Pause, Continue, Interrogate, Shutdown, FirstUserControl = 128 };

  explicit CNTService(Identity identity);
  virtual ~CNTService();
  CNTService(const CNTService&) = delete;
  CNTService& operator=(const CNTService&) = delete;

  int Main(int argumentCount, const char* const* arguments);  // answers the program's exit code

  bool RunSwitches(int argumentCount, const char* const* arguments);  // false: there is none
  void RunDispatcher();                                               // until the service has stopped
  void Handler(std::uint32_t control);                                // a request to end the program is Stop

  const std::string& GetName() const { return m_identity.name; }
  State GetState() const { return m_state; }
  bool IsRunning() const { return m_running; }
  int GetExitCode() const { return m_exitCode; }

 protected:
  virtual void Run();     // while IsRunning(); to return earlier is a failure
  virtual bool OnInit();  // false: the start fails
  virtual void OnStop();  // while Run still runs
  virtual void OnInterrogate();
  virtual void OnPause();
  virtual void OnContinue();
  virtual void OnShutdown();
  virtual bool OnUserControl(std::uint32_t control);  // false: not handled

  void WriteLog(const std::string& fileName) const;  // the logger's dump, under the service's name
  [[gnu::format(printf, 2, 3)]] void TraceToDebugger(const char* format, ...) const;  // a line on standard error

 private:
  void PrintVersion() const;
  void Install();
  void Uninstall();
  void DumpErrorCatalogue();

  void ServiceMain();
  bool Initialize();
  void SetStatus(State state);
  void ReportToEventLog(platform::LogPriority priority, const std::string& text) const;

  const Identity m_identity;
  std::atomic<State> m_state = State::Stopped;
  std::atomic<bool> m_running = false;
  int m_exitCode = 0;
};
