#include "protocol/CycleMessage.h"

#include <algorithm>

int ZMessageTarnServer2TarnClient_cycle::Decode(ByteReader& body) {
  values.clear();
  body(header);
  const std::size_t count = std::size_t{header.cycles} * header.channels;
  if (count > body.Rest()) body.Fail();  // each value has at least its type
  if (!body.IsGood()) return 1;
  values.resize(count);
  for (auto& value : values) {
    value = DecodeValue(header.format, body);
    if (!value) body.Fail();
    if (!body.IsGood()) return 1;
  }
  return 0;
}
