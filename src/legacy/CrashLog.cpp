/*
 * Appends a readable report of a crash to a text file beside the program. ZInstallSEHTranslator
 * prepares the texts for the user and registers a recorder, which later fetches the kept fault and
 * passes it to WriteException. That moves a large log aside, then writes a header, the cause, the
 * registers and the stack, in this order. Signals are given the names of Windows exceptions where
 * the table has one.
 */
#include "legacy/CrashLog.h"

#include <cinttypes>
#include <csignal>
#include <cstdio>
#include <cstring>
#include <fstream>
#include <span>

#include "archive/CrashHandler.h"
#include "legacy/tree/Translate.h"
#include "platform/Files.h"
#include "platform/InstallationRoot.h"
#include "platform/WallClock.h"
#include "platform/symbols/CodePlaces.h"

namespace legacy {
namespace {

constexpr std::int64_t largestLog = 1'000'000;
// Zero can stand for any cause because the specific causes in the table are not zero.
constexpr int anyCause = 0;

// The first row that fits counts.
constexpr struct {
  // Rows with a specific cause must stand before the row for any cause of the same signal. SIGBUS
  // with BUS_ADRALN is a misalignment; with another cause it falls through to the in-page error.
  int signal, cause;
  const char* name;
} exceptionNames[] = {
    {SIGSEGV, anyCause, "EXCEPTION_ACCESS_VIOLATION"},    {SIGBUS, BUS_ADRALN, "EXCEPTION_DATATYPE_MISALIGNMENT"},
    {SIGBUS, anyCause, "EXCEPTION_IN_PAGE_ERROR"},        {SIGILL, ILL_PRVOPC, "EXCEPTION_PRIV_INSTRUCTION"},
    {SIGILL, anyCause, "EXCEPTION_ILLEGAL_INSTRUCTION"},  {SIGFPE, FPE_INTDIV, "EXCEPTION_INT_DIVIDE_BY_ZERO"},
    {SIGFPE, FPE_INTOVF, "EXCEPTION_INT_OVERFLOW"},       {SIGFPE, FPE_FLTDIV, "EXCEPTION_FLT_DIVIDE_BY_ZERO"},
    {SIGFPE, FPE_FLTOVF, "EXCEPTION_FLT_OVERFLOW"},       {SIGFPE, FPE_FLTUND, "EXCEPTION_FLT_UNDERFLOW"},
    {SIGFPE, FPE_FLTRES, "EXCEPTION_FLT_INEXACT_RESULT"}, {SIGFPE, FPE_FLTSUB, "EXCEPTION_ARRAY_BOUNDS_EXCEEDED"},
    {SIGFPE, anyCause, "EXCEPTION_FLT_INVALID_OPERATION"}};

// Pads with zeros to at least the given digits: 0x2B with 4 gives 002B. The buffer holds the 16
// digits of the largest number and the terminator.
std::string Hex(std::uint64_t number, int digits = 16) {
  char text[17];
  std::snprintf(text, sizeof text, "%0*" PRIX64, digits, number);
  return text;
}

std::string FourDigits(std::uint64_t number) {
  const std::string digits = std::to_string(number);
  // 31 becomes 0031, and 12345 stays whole. The minimum keeps the unsigned subtraction from
  // wrapping for longer numbers.
  return std::string(4 - std::min<std::size_t>(digits.size(), 4), '0') + digits;
}

// Without a slash rfind gives npos, and adding 1 wraps to 0, so the whole path is returned.
std::string BaseName(const std::string& path) { return path.substr(path.rfind('/') + 1); }

std::string Address(const platform::Fault& fault, std::uint64_t address) {
  return Hex(fault.registers.cs, 4) + ":" + Hex(address);
}

// As far as the program's file tells: ", Poll()+0012 byte(s), Session.cpp, line 0031".
std::string DescribeSource(const platform::CodePlace& place) {
  if (place.function.empty()) return "";
  // At offset 0 the function's name is followed by a space alone, without parentheses or a byte
  // count.
  std::string text = ", " + place.function + (place.offset ? "()+" + FourDigits(place.offset) + " byte(s)" : " ");
  return place.file.empty() ? text : text + ", " + place.file + ", line " + FourDigits(place.line);
}

// It ends at the first address that belongs to no program or library.
void WriteStack(const platform::Fault& fault, std::ostream& log) {
  for (const platform::Fault::Call& call : std::span(fault.calls).first(fault.numberOfCalls)) {
    // The flag is false for the faulting instruction itself, just as DescribeFault passes it, and
    // true for the other addresses.
    const platform::CodePlace place = platform::FindCodePlace(call.address, call.address != fault.registers.ip);
    if (place.module.empty()) return;
    const auto [a, b, c, d] = call.stackWords;
    // std::endl flushes each line, so the calls written so far reach the file even if a later one
    // cannot be looked up.
    log << Address(fault, call.address) << " (0x" << Hex(a) << " 0x" << Hex(b) << " 0x" << Hex(c) << " 0x" << Hex(d)
        << ") " << BaseName(place.module) << DescribeSource(place) << std::endl;
  }
}

}  // namespace

void ZInstallSEHTranslator(const std::string& caption) {
  crashTexts.caption = caption;
  // Translated when this runs, so that a crash finds the text ready.
  crashTexts.message = Translate("A serious program error occurred.\n The program will be terminated.");
  platform::KeepFaults();
  // A lambda without captures: the fault is fetched when the recorder runs.
  crashRecorder = [] { ZCrashLog::WriteException(platform::GetFault()); };
}

int ZCrashLog::WriteException(const platform::Fault& fault) {
  // Must come before the log is opened, or the stream would go on writing to the file that was
  // moved away.
  RotateIfLarge();
  const std::time_t now = platform::ReadWallClock().seconds;
  // ctime_r needs 26 bytes and ends its text with a line break, so none is written after the time
  // below. If it fails, the initial line break normally remains to end the line.
  char time[26] = "\n";
  ctime_r(&now, time);

  // If the file cannot be opened, the writes have no effect, and the result is still 0.
  std::ofstream log(GetLogPath(), std::ios::app);
  log << std::string(94, '-') << "\nTIME OF CRASH : " << time << "Last error " << std::to_string(fault.lastError)
      << std::endl;
  log << DescribeFault(fault) << '\n' << DescribeRegisters(fault) << std::endl;
  WriteStack(fault, log);
  return 0;
}

void ZCrashLog::RotateIfLarge() {
  // A log of exactly 1,000,000 bytes stays. As the size is checked before writing, a report may
  // take the file past the limit until the next crash.
  if (platform::FileInfo info; platform::GetFileInfo(GetLogPath(), info) && info.size > largestLog) {
    (void)platform::MoveOver(GetLogPath(), GetOldLogPath());
  }
}

std::string ZCrashLog::GetLogPath() { return platform::GetProgramDirectory() + "/crashdump.txt"; }
std::string ZCrashLog::GetOldLogPath() { return platform::GetProgramDirectory() + "/crashdumpold.txt"; }

std::string ZCrashLog::DescribeFault(const platform::Fault& fault) {
  const char* const name = ExceptionName(fault);
  const platform::CodePlace place = platform::FindCodePlace(fault.registers.ip, false);
  // A signal without a row in the table, such as SIGABRT, is described by the system's own text.
  return BaseName(platform::GetProgramPath()) + " caused an " + (name ? name : strsignal(fault.signal)) +
         " in module " + (place.module.empty() ? "<UNKNOWN>" : BaseName(place.module)) + " at " +
         Address(fault, fault.registers.ip) + DescribeSource(place);
}

std::string ZCrashLog::DescribeRegisters(const platform::Fault& fault) {
  const platform::Fault::Registers& r = fault.registers;
  // The labels are those of 32-bit registers, but the values have 16 digits; segment registers
  // have 4.
  return "EAX=" + Hex(r.ax) + "  EBX=" + Hex(r.bx) + "  ECX=" + Hex(r.cx) + "  EDX=" + Hex(r.dx) +
         "  ESI=" + Hex(r.si) + "\nEDI=" + Hex(r.di) + "  EBP=" + Hex(r.bp) + "  ESP=" + Hex(r.sp) +
         "  EIP=" + Hex(r.ip) + "  FLG=" + Hex(r.flags) + "\nCS=" + Hex(r.cs, 4) + "   DS=" + Hex(r.ds, 4) +
         "  SS=" + Hex(r.ss, 4) + "  ES=" + Hex(r.es, 4) + "   FS=" + Hex(r.fs, 4) + "  GS=" + Hex(r.gs, 4);
}

const char* ZCrashLog::ExceptionName(const platform::Fault& fault) {
  // Comes first because an overflow typically arrives as SIGSEGV, which the table would call an
  // access violation.
  if (fault.IsStackOverflow()) return "EXCEPTION_STACK_OVERFLOW";
  for (const auto& [signal, cause, name] : exceptionNames) {
    if (signal == fault.signal && (cause == anyCause || cause == fault.cause)) return name;
  }
  return nullptr;
}

}  // namespace legacy
