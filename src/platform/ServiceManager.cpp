/*
 * Installs and removes systemd services by handling the unit files and the links that enable them
 * directly, and writes to the system log. InstallService writes the unit before Enable links to
 * it, and takes it away again if the link fails. StartsProgram recognises a program by the very
 * text that StartLine gives InstallService, so a change there makes units already installed look
 * foreign.
 */
#include "platform/ServiceManager.h"

#include <syslog.h>

#include <filesystem>
#include <mutex>

#include "platform/Files.h"

namespace platform {
namespace {

namespace fs = std::filesystem;

constexpr const char* unitFolder = "/etc/systemd/system";

fs::path UnitFile(const std::string& unit) { return fs::path(unitFolder) / (unit + ".service"); }
fs::path UnitLink(const std::string& unit) {
  // This folder belongs to the target that WantedBy names in the unit's text; the two must agree.
  return fs::path(unitFolder) / "multi-user.target.wants" / UnitFile(unit).filename();
}

std::string Quoted(const std::string& path) {
  std::string quoted = "\"";
  for (const char letter : path) {
    if (letter == '"' || letter == '\\' || letter == '\n') quoted += '\\';
    // systemd expands % in a unit, and %% stands for the sign itself: /opt/50%/a becomes
    // "/opt/50%%/a".
    if (letter == '%') quoted += '%';
    quoted += letter == '\n' ? 'n' : letter;
  }
  return quoted + '"';
}

// The line breaks on both sides make StartsProgram match a whole line; the first also ends the
// "[Service]" heading.
std::string StartLine(const std::string& program) { return "\nExecStart=" + Quoted(program) + "\n"; }

std::error_code Enable(const std::string& unit) {
  const fs::path link = UnitLink(unit);
  std::error_code error, ignored;
  // False without an error when the folder exists already, so that a failure below removes only a
  // folder made here.
  const bool isNewFolder = fs::create_directory(link.parent_path(), error);
  if (fs::is_symlink(link, ignored)) fs::remove(link, ignored);  // of a unit that was deleted by hand
  if (!error) fs::create_symlink(UnitFile(unit), link, error);
  if (error && isNewFolder) fs::remove(link.parent_path(), ignored);
  return error;
}

}  // namespace

bool IsServiceInstalled(const std::string& unit) { return IsFile(UnitFile(unit)); }

bool StartsProgram(const std::string& unit, const std::string& program) {
  std::string text;
  return !ReadFile(UnitFile(unit), text) && text.find(StartLine(program)) != text.npos;
}

std::error_code InstallService(const std::string& unit, const std::string& description, const std::string& program) {
  const std::string text = "[Unit]\nDescription=" + description + "\n\n[Service]" + StartLine(program) +
                           "Restart=always\nRestartSec=2\n\n[Install]\nWantedBy=multi-user.target\n";
  if (const auto error = ReplaceFile(UnitFile(unit), text)) return error;
  const auto error = Enable(unit);
  if (error) RemoveFile(UnitFile(unit));
  return error;
}

std::error_code RemoveService(const std::string& unit) {
  std::error_code error;
  // The link goes first: if that fails, the unit stays and the link still leads somewhere. A link
  // that is already gone is no error.
  fs::remove(UnitLink(unit), error);
  return error ? error : RemoveFile(UnitFile(unit));
}

void WriteSystemLog(const std::string& source, LogPriority priority, const std::string& text) {
  static std::mutex lock;  // openlog keeps only a pointer to the name, one for all threads
  const std::scoped_lock hold(lock);
  openlog(source.c_str(), LOG_PID, LOG_DAEMON);
  // The text is passed as an argument, so a % in it is not read as a format.
  syslog(priority == LogPriority::Error ? LOG_ERR : LOG_INFO, "%s", text.c_str());
  closelog();
}

}  // namespace platform
