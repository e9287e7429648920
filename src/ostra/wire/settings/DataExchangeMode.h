#pragma once

#include <array>
#include <iosfwd>

#include "foundation/AnyObject.h"

// How cycles travel from a controller to the server: one by one as they happen, or in blocks on request.
enum class ExchangeMode { StreamAll = 1, StreamLatest = 2, BufferedLinear = 4, BufferedRing = 8 };

// A flag for each mode. A file may set several, or none.
class ZDataExchangeMode : public Registered<ZDataExchangeMode, 91, "ZDataExchangeMode"> {
 public:
  bool Is(ExchangeMode mode) const;
  void Set(ExchangeMode mode);   // and no other
  ExchangeMode GetCode() const;  // the first one that is set; with none, StreamAll

  bool IsEqual(const ZDataExchangeMode& other) const { return m_flags == other.m_flags; }
  void Print(std::ostream& text) const;
  int ReadObject(ZArchive& archive) override;
  int WriteObject(ZArchive& archive) override;

  static void Body(auto& m, auto& io) {
    for (auto& flag : m.m_flags) {
      auto byte = static_cast<std::uint8_t>(flag);
      io(byte);
      if constexpr (requires { io.Rest(); }) flag = byte;
    }
  }

 private:
  std::array<std::int32_t, 4> m_flags{0, 1, 0, 0};  // in the order of the codes
};
