#pragma once

#include <string>

#include "platform/Processes.h"
#include "support/TemporaryFolder.h"

// A program that a test starts by a command line, in a folder of its own. It ends with the test at the latest, however
// that ends.
class Program {
 public:
  explicit Program(const std::string& command);
  ~Program();
  Program(const Program&) = delete;
  Program& operator=(const Program&) = delete;

  bool IsRunning() { return IsProcessRunning(m_process); }

  // Wait, but not for ever.
  bool Says(const std::string& text);  // in what it writes to its output
  int GetExitCode();                   // -1 when it still runs after half a minute

  int End();  // asks it to end, and answers its exit code
  std::string GetOutput() const { return m_folder.Read("output"); }
  const support::TemporaryFolder& GetFolder() const { return m_folder; }
  int GetId() const { return m_process.id; }
  double GetProcessorSeconds() const;  // that its threads have used so far

 private:
  support::TemporaryFolder m_folder;
  platform::Process m_process;
};

// A file of the installation that the build has laid out: Installed("bin/Tarn").
std::string Installed(const std::string& path);

// The command line that starts a program on a display that the programs of this test share.
std::string OnDisplay(const std::string& command);
const std::string& GetDisplay();  // its name
Program& GetDisplayServer();

// The server as a person starts it.
class TarnProgram : public Program {
 public:
  TarnProgram();
};
