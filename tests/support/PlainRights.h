#pragma once

#include <linux/capability.h>
#include <sys/syscall.h>
#include <unistd.h>

namespace support {

// While it lives, the modes of files and folders count for this thread, also when root runs the tests. Only access(),
// and with it platform::MayAccess, still answers as for root.
class PlainRights {
 public:
  PlainRights() {
    syscall(SYS_capget, &m_header, m_old);
    __user_cap_data_struct plain[_LINUX_CAPABILITY_U32S_3];
    for (int i = 0; i < _LINUX_CAPABILITY_U32S_3; ++i) plain[i] = {0, m_old[i].permitted, m_old[i].inheritable};
    syscall(SYS_capset, &m_header, plain);
  }
  ~PlainRights() { syscall(SYS_capset, &m_header, m_old); }
  PlainRights(const PlainRights&) = delete;
  PlainRights& operator=(const PlainRights&) = delete;

 private:
  __user_cap_header_struct m_header{_LINUX_CAPABILITY_VERSION_3, 0};
  __user_cap_data_struct m_old[_LINUX_CAPABILITY_U32S_3]{};
};

}  // namespace support
