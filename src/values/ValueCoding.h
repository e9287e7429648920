#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>

#include "foundation/ByteStream.h"
#include "values/Value.h"

// The compact form in which a value travels: the number of its kind, then the parts that a format asks for. Qualities
// are not sent, except that of a centroid, which is a part of its value.
namespace valueFormat {
inline constexpr std::uint16_t value = 1, status = 4, timestamp = 8;
}

std::size_t GetEncodedValueSize(std::uint16_t format, ZValueType type);
void EncodeValue(std::uint16_t format, const ZValue& value, ByteWriter& out);
// Null when the kind is unknown (the status and the time stamp are then skipped), or when the bytes end too early,
// which also turns `in` bad.
std::unique_ptr<ZValue> DecodeValue(std::uint16_t format, ByteReader& in);
