#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

#include "net/Message.h"
#include "values/ValueCoding.h"

// Cycles of one output channel group, on the data connection of everybody who subscribed to it.
struct CycleHeader {
  std::uint16_t measurementHandle = 0xFFFF;
  std::int32_t group = 0;
  std::uint16_t cycles = 0, channels = 0;
  std::uint16_t format = valueFormat::value | valueFormat::status | valueFormat::timestamp;

  static void Body(auto& h, auto& io) { io(h.measurementHandle, h.group, h.cycles, h.channels, h.format); }
};

// The message as clients receive it.
struct ZMessageTarnServer2TarnClient_cycle
    : Registered<ZMessageTarnServer2TarnClient_cycle, 1373, "ZMessageTarnServer2TarnClient_cycle", ZMessage> {
  int Decode(ByteReader& body) override;
  std::span<const std::unique_ptr<ZValue>> GetCycle(std::size_t index) const {  // a value for each channel
    return std::span(values).subspan(index * header.channels, header.channels);
  }

  CycleHeader header;
  std::vector<std::unique_ptr<ZValue>> values;  // cycle after cycle
};
