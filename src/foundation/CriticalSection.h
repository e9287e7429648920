#pragma once

#include <mutex>
#include <type_traits>

// A lock that its owner may enter again, and must leave as often.
class ZCriticalSection {
 public:
  void Enter() { m_mutex.lock(); }
  void Leave() { m_mutex.unlock(); }

 private:
  std::recursive_mutex m_mutex;
};

// So a section in static storage works before the program's constructors have run, and after its destructors have.
static_assert(std::is_trivially_destructible_v<ZCriticalSection>);

// Holds a section for as long as it lives.
class ZCriticalSectionLock {
 public:
  explicit ZCriticalSectionLock(ZCriticalSection& section) : m_section(section) { m_section.Enter(); }
  ~ZCriticalSectionLock() { m_section.Leave(); }
  ZCriticalSectionLock(const ZCriticalSectionLock&) = delete;
  ZCriticalSectionLock& operator=(const ZCriticalSectionLock&) = delete;

 private:
  ZCriticalSection& m_section;
};
