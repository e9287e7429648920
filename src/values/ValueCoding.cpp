#include "values/ValueCoding.h"

#include "values/ForValueType.h"
#include "values/ValueFields.h"

std::size_t GetEncodedValueSize(std::uint16_t format, ZValueType type) {
  ByteMeasure measure;
  const auto add = [&]<class T>(std::type_identity<T>) {
    WriteFields(format, T(), measure);
    return true;
  };
  if (!ForValueType<bool>(type, add)) WriteFields(format & ~valueFormat::value, ZValue1D(), measure);
  return measure.Size();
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
