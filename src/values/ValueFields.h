#pragma once

#include "values/ValueCoding.h"

// Writing and reading a value whose class is known.

template <class T>
void WriteFields(std::uint16_t format, const T& value, ByteWriter& out) {
  out(static_cast<std::uint8_t>(T::type));
  if (format & valueFormat::value) T::ValuePart(value, out);
  if (format & valueFormat::status) out(value.GetStatus());
  if (format & valueFormat::timestamp) out(value.GetTimestamp());
}

// Reads what follows the type. Fields that the format leaves out get their default values.
template <class T>
void ReadFields(std::uint16_t format, T& value, ByteReader& in) {
  value = T();
  if (format & valueFormat::value) T::ValuePart(value, in);
  std::int32_t status = value.GetStatus(), timestamp = value.GetTimestamp();
  if (format & valueFormat::status) in(status);
  if (format & valueFormat::timestamp) in(timestamp);
  value.SetStatus(status);
  value.SetTimestamp(timestamp);
}
