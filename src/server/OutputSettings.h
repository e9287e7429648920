#pragma once

#include <cstddef>
#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "values/ValueType.h"

// How the cycles of one output channel group travel.
struct ChannelGroupSettings {
  int blockSize = 1;                    // cycles that are sent together,
  int blockLag_ms = 0;                  // unless the oldest of them has waited for so long
  int cyclePeriod_ms = 0;               // a cycle that comes sooner than this after the last one is left out
  std::vector<ZValueType> dataTypes{};  // of its channels
};

// What a client's document says of the channels through which it wants to receive values.
struct OutputSettings {
  struct Place {
    int group = 0, index = 0;
  };

  int bufferSize = 1000;  // cycles that each group can hold
  ChannelGroupSettings diagnostic{.cyclePeriod_ms = 100};
  std::vector<ChannelGroupSettings> groups;
  std::map<int, Place> channels;  // by number

  // Marks in the text what is wrong. Each cycle that is buffered takes these bytes more than its groups need.
  int Read(std::string& text, std::size_t furtherBytesPerCycle);
};
