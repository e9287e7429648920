/*
 * Turns single values into bytes and back. The kind goes first, because DecodeValue needs it to
 * choose the class before ReadFields can read the rest.
 */
#include "values/ValueCoding.h"

#include "values/ForValueType.h"
#include "values/ValueFields.h"

std::size_t GetEncodedValueSize(std::uint16_t format, ZValueType type) {
  // Indexed by the number of the kind. It must agree with each ValuePart: a pose sends 12 doubles,
  // 96 bytes; a centroid two doubles and two 16-bit numbers, 20 bytes.
  constexpr std::size_t valueSizes[] = {0, 8, 24, 96, 8, 20};
  // The byte for the kind. A point with value and status takes 1 + 24 + 4 = 29.
  std::size_t size = 1;
  if (const auto kind = static_cast<std::size_t>(type); format & valueFormat::value && kind < std::size(valueSizes)) {
    size += valueSizes[kind];
  }
  if (format & valueFormat::status) size += 4;
  if (format & valueFormat::timestamp) size += 4;
  return size;
}

void EncodeValue(std::uint16_t format, const ZValue& value, ByteWriter& out) {
  ForValueType<bool>(value.GetType(), [&]<class T>(std::type_identity<T>) {
    WriteFields(format, static_cast<const T&>(value), out);
    return true;
  });
}

std::unique_ptr<ZValue> DecodeValue(std::uint16_t format, ByteReader& in) {
  std::uint8_t type = 0;
  in(type);
  auto value = ForValueType<std::unique_ptr<ZValue>>(ZValueType{type}, [&]<class T>(std::type_identity<T>) {
    auto read = std::make_unique<T>();
    ReadFields(format, *read, in);
    return read;
  });
  if (!value) {
    ZValue1D skipped;
    ReadFields(format & ~valueFormat::value, skipped, in);
  }
  return in.IsGood() ? std::move(value) : nullptr;
}
