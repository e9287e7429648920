/*
 * Plays a probe at the far end of a serial line. The constructor opens a pseudo terminal, lays the
 * link to it and starts a thread that gathers bytes into requests of one or two bytes, records the
 * commands among them and writes an answer made from the state. Other threads change that state or
 * read the record under the same lock.
 */
#include "peers/wand/Probe.h"

#include <fcntl.h>
#include <poll.h>
#include <unistd.h>

#include <chrono>
#include <cmath>
#include <filesystem>
#include <stdexcept>

namespace peers {
namespace {

// Keeps the low byte of each number, so callers need not mask: serial number 2001 is 0x7D1, of
// which 2001 >> 8 gives 0x07 and 2001 itself 0xD1.
std::string Bytes(std::initializer_list<int> numbers) {
  std::string bytes;
  for (const int number : numbers) bytes += static_cast<char>(number);
  return bytes;
}

// Nothing on the line marks where a request ends, so the serving loop relies on this: these two
// commands carry one more byte.
std::size_t LengthOf(char command) { return command == 0x2A || command == 0x2E ? 2 : 1; }
bool IsCommand(char command) { return command == 0x03 || (command >= 0x28 && command <= 0x37); }

std::string DataFor(const ProbeState& probe, int command) {
  if (command >= 0x1A && command <= 0x1D) {
    // In steps of 1/256, high byte first: 21.5 becomes 5504, that is 0x15 0x80.
    const auto steps = static_cast<int>(std::lround(probe.temperatures[command - 0x1A] * 256));
    return Bytes({steps >> 8, steps});
  }
  switch (command) {
    case 0x01: return Bytes({probe.majorVersion});
    case 0x02: return Bytes({probe.minorVersion});
    case 0x10: return Bytes({probe.serialNumber >> 8});
    case 0x11: return Bytes({probe.serialNumber});
    case 0x13: return Bytes({probe.brokenLeds});
    case 0x20: return Bytes({static_cast<int>(probe.buttons)});
    case 0x22: return Bytes({probe.tip * 10 + 7});
    case 0x67: return Bytes({probe.brokenLeds >> 16, probe.brokenLeds >> 8, probe.brokenLeds});
    default: return {};
  }
}

}  // namespace

// Changes the state as well, so it is called with the lock held. An answer is the status byte and
// then the data; a command has no data and gets the status alone.
std::string ProbeState::Answer(const std::string& request) {
  if (isSilent) return {};
  // Before the answer is put together, so that the answer to the reset itself already carries 0.
  if (request[0] == 0x03 && !isStatusLasting) status = 0;
  // Stands for the whole answer, status byte included, and does not count as one to be cut.
  if (request[0] == 0x20 && !buttonsAnswer.empty()) return buttonsAnswer;
  std::string data = DataFor(*this, request[0]);
  if (!data.empty() && cutAnswers > 0) {
    --cutAnswers;
    data.pop_back();
  }
  return Bytes({status}) + data;
}

Probe::Probe(std::string link, ProbeState state, Listener listener)
    : m_link(std::move(link)),
      m_listener(std::move(listener)),
      m_terminal(posix_openpt(O_RDWR | O_NOCTTY | O_CLOEXEC)),
      m_state(state) {
  if (m_terminal < 0 || unlockpt(m_terminal) != 0) throw std::runtime_error(m_link + ": there is no pseudo terminal");
  const std::string port = ptsname(m_terminal);
  m_port = open(port.c_str(), O_RDWR | O_NOCTTY | O_CLOEXEC);  // else the line hangs up with whoever closes it
  std::error_code error;
  // Only a link is cleared away. A plain file stays, makes create_symlink fail and so ends in the
  // exception below.
  if (std::filesystem::is_symlink(m_link)) std::filesystem::remove(m_link, error);
  std::filesystem::create_symlink(port, m_link, error);
  if (error) throw std::runtime_error(m_link + ": " + error.message());
  // Last, because the thread uses the terminal and the state at once.
  m_thread = std::jthread([this](const std::stop_token& stop) { Serve(stop); });
}

// Like the name of an adapter that was pulled, the link then leads nowhere: another terminal may get this number.
Probe::~Probe() {
  // Assigning an empty thread asks the old one to stop and joins it, so nobody reads the terminal
  // when it is closed below.
  m_thread = {};
  std::error_code error;
  // Renaming replaces the old link in one step; at no moment is the name missing.
  std::filesystem::create_symlink("unplugged", m_link + ".new", error);
  std::filesystem::rename(m_link + ".new", m_link, error);
  close(m_port);
  close(m_terminal);
}

// The function runs under the lock, which is not recursive: it must not call Change or GetCommands
// itself.
void Probe::Change(const std::function<void(ProbeState&)>& change) {
  const std::lock_guard guard(m_lock);
  change(m_state);
}

std::string Probe::GetCommands() {
  const std::lock_guard guard(m_lock);
  return m_commands;
}

void Probe::Serve(const std::stop_token& stop) {
  for (std::string request; !stop.stop_requested();) {
    pollfd readable{m_terminal, POLLIN, 0};
    char byte = 0;
    // The wait ends after 20 ms even without input, so that a request to stop is noticed.
    if (poll(&readable, 1, 20) <= 0 || read(m_terminal, &byte, 1) != 1) continue;
    request += byte;
    if (request.size() < LengthOf(request[0])) continue;

    std::unique_lock guard(m_lock);
    if (!m_state.delays_ms.empty()) {
      const std::chrono::milliseconds delay(m_state.delays_ms.front());
      // Change and GetCommands get through during the delay, and the answer is made from the state
      // after it.
      guard.unlock();
      std::this_thread::sleep_for(delay);
      guard.lock();
      m_state.delays_ms.pop_front();
    }
    if (IsCommand(request[0])) {
      for (const char one : request) m_commands += {"0123456789ABCDEF"[one >> 4 & 15], "0123456789ABCDEF"[one & 15]};
      m_commands += ' ';
      if (m_listener) m_listener(request);
    }
    const std::string answer = m_state.Answer(request);
    if (write(m_terminal, answer.data(), answer.size()) < 0) return;
    request.clear();
  }
}

}  // namespace peers
