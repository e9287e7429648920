#pragma once

#include <array>
#include <bit>
#include <cstddef>
#include <cstdint>
#include <cstring>
#include <span>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

// Bodies of messages and records, little-endian and without padding. A class names its fields once,
//
//   static void Body(auto& m, auto& io) { io(m.requestId, m.name, Counted<std::uint16_t>(m.markers)); }
//
// and is measured, written and read by the three classes below. Fields are numbers, enums, texts (a 16-bit length and
// their bytes), records with a Body of their own, fixed arrays of these, and counted lists.

static_assert(std::endian::native == std::endian::little, "numbers are copied as they stand in memory");

template <class Count, class List>
struct CountedList {
  List& list;
};
// A list with the number of its elements in front of it; Count is the type of that number.
template <class Count, class List>
CountedList<Count, List> Counted(List& list) {
  return {list};
}

template <class T>
concept PlainField = std::is_arithmetic_v<T> || std::is_enum_v<T>;

class ByteMeasure {
 public:
  std::size_t Size() const { return m_size; }
  void operator()(const auto&... fields) { (Field(fields), ...); }
  void Claim(std::size_t count) { m_size += count; }  // for a record that knows its own size

 private:
  template <PlainField T>
  void Field(const T&) {
    m_size += sizeof(T);
  }
  void Field(const std::string& text) { m_size += 2 + text.size(); }
  template <class T, std::size_t n>
  void Field(const std::array<T, n>& list) {
    for (const T& element : list) Field(element);
  }
  template <class Count, class List>
  void Field(const CountedList<Count, List>& counted) {
    m_size += sizeof(Count);
    for (const auto& element : counted.list) Field(element);
  }
  template <class T>
  requires(!PlainField<T>) void Field(const T& record) { T::Body(record, *this); }

  std::size_t m_size = 0;
};

// Writes into memory that the caller has measured. What does not fit is not written, and IsGood turns false.
class ByteWriter {
 public:
  explicit ByteWriter(std::span<std::byte> memory) : m_next(memory.data()), m_end(memory.data() + memory.size()) {}

  bool IsGood() const { return m_good; }
  std::byte* Position() const { return m_next; }
  void operator()(const auto&... fields) { (Field(fields), ...); }
  void Bytes(const void* bytes, std::size_t count) {
    std::byte* const place = Claim(count);
    if (place && count > 0) std::memcpy(place, bytes, count);
  }
  // Room for what the caller writes there; null when it does not fit.
  std::byte* Claim(std::size_t count) {
    m_good = m_good && count <= static_cast<std::size_t>(m_end - m_next);
    return m_good ? std::exchange(m_next, m_next + count) : nullptr;
  }

 private:
  template <class Count>
  void Number(std::size_t count) {
    const auto narrow = static_cast<Count>(count);
    if (narrow != count) m_good = false;
    Bytes(&narrow, sizeof narrow);
  }
  template <PlainField T>
  void Field(const T& number) {
    Bytes(&number, sizeof number);
  }
  void Field(const std::string& text) {
    Number<std::uint16_t>(text.size());
    Bytes(text.data(), text.size());
  }
  template <class T, std::size_t n>
  void Field(const std::array<T, n>& list) {
    for (const T& element : list) Field(element);
  }
  template <class Count, class List>
  void Field(const CountedList<Count, List>& counted) {
    Number<Count>(counted.list.size());
    for (const auto& element : counted.list) Field(element);
  }
  template <class T>
  requires(!PlainField<T>) void Field(const T& record) { T::Body(record, *this); }

  std::byte* m_next;
  std::byte* m_end;
  bool m_good = true;
};

// Reads what somebody else wrote, and never past its end: a text or a list that claims more than is left turns IsGood
// false before anything is allocated, and every later field stays as it was.
class ByteReader {
 public:
  explicit ByteReader(std::span<const std::byte> memory)
      : m_next(memory.data()), m_end(memory.data() + memory.size()) {}

  bool IsGood() const { return m_good; }
  void Fail() { m_good = false; }
  std::size_t Rest() const { return static_cast<std::size_t>(m_end - m_next); }
  const std::byte* Position() const { return m_next; }
  void operator()(auto&&... fields) { (Field(fields), ...); }
  bool Bytes(void* bytes, std::size_t count) {
    if (!Claim(count)) return false;
    if (count > 0) std::memcpy(bytes, m_next, count);
    m_next += count;
    return true;
  }

 private:
  bool Claim(std::size_t count) { return m_good = m_good && count <= Rest(); }

  template <PlainField T>
  void Field(T& number) {
    Bytes(&number, sizeof number);
  }
  void Field(bool& flag) {
    std::uint8_t byte = flag;
    Field(byte);
    flag = byte != 0;
  }
  void Field(std::string& text) {
    std::uint16_t length = 0;
    Field(length);
    if (!Claim(length)) return;
    text.assign(reinterpret_cast<const char*>(m_next), length);
    m_next += length;
  }
  template <class T, std::size_t n>
  void Field(std::array<T, n>& list) {
    for (T& element : list) Field(element);
  }
  template <class Count, class List>
  void Field(CountedList<Count, List>& counted) {
    using Element = typename List::value_type;
    Count count = 0;
    Field(count);
    if (!m_good || count > Rest() / Smallest<Element>()) return Fail();
    counted.list.resize(count);
    for (Element& element : counted.list) Field(element);
  }
  template <class T>
  requires(!PlainField<T>) void Field(T& record) { T::Body(record, *this); }

  // The least bytes that one element can take: that of an empty one.
  template <class T>
  static std::size_t Smallest() {
    ByteMeasure measure;
    measure(T{});
    return measure.Size() > 0 ? measure.Size() : 1;
  }

  const std::byte* m_next;
  const std::byte* m_end;
  bool m_good = true;
};
