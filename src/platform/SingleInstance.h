#pragma once

#include <string_view>

namespace platform {

// Lets only one program of a name run on this machine: true for the first. Another one can start after GiveUp, or when
// the first has ended, however it ended.
class SingleInstance {
 public:
  explicit SingleInstance(std::string_view name);
  ~SingleInstance() { GiveUp(); }
  SingleInstance(const SingleInstance&) = delete;
  SingleInstance& operator=(const SingleInstance&) = delete;

  explicit operator bool() const { return m_place >= 0; }
  void GiveUp();

 private:
  int m_place;
};

}  // namespace platform
