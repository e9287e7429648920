#pragma once

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <span>
#include <system_error>
#include <vector>

namespace platform {

// One request to the kernel's network tables: a fixed record, then attributes.
class NetlinkRequest {
 public:
  using Bytes = std::span<const std::byte>;

  NetlinkRequest(std::uint16_t type, std::uint16_t flags, const auto& record) : m_type(type), m_flags(flags) {
    Append(std::as_bytes(std::span(&record, 1)));
  }
  void Add(std::uint16_t attribute, const auto& value) { AddBytes(attribute, std::as_bytes(std::span(&value, 1))); }

  // Returns when the kernel has carried it out or refused it. A listing hands over its entries one by one.
  std::error_code Send(const std::function<void(Bytes entry)>& onEntry = nullptr) const;

  template <class Record>
  static Record Front(Bytes bytes) {  // zero where the bytes end too soon
    Record record{};
    std::ranges::copy(bytes.first(std::min(sizeof record, bytes.size())), reinterpret_cast<std::byte*>(&record));
    return record;
  }

  // The value of an attribute behind an entry's fixed record; empty when it has none of that type.
  static Bytes Find(Bytes entry, std::size_t recordSize, std::uint16_t attribute);

 private:
  void Append(Bytes bytes);
  void AddBytes(std::uint16_t attribute, Bytes value);

  std::uint16_t m_type, m_flags;
  std::vector<std::byte> m_body;
};

}  // namespace platform
