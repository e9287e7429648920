#pragma once

#include <sys/resource.h>

#include <csignal>

namespace support {

// Stands in for a full disk: no file can grow beyond this size.
class FileSizeLimit {
 public:
  explicit FileSizeLimit(rlim_t size) : m_handler(std::signal(SIGXFSZ, SIG_IGN)) {
    getrlimit(RLIMIT_FSIZE, &m_old);
    const rlimit limit{size, m_old.rlim_max};
    setrlimit(RLIMIT_FSIZE, &limit);
  }
  ~FileSizeLimit() {
    setrlimit(RLIMIT_FSIZE, &m_old);
    std::signal(SIGXFSZ, m_handler);
  }

 private:
  rlimit m_old;
  void (*m_handler)(int);
};

}  // namespace support
