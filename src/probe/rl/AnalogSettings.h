#pragma once

#include <map>

#include "probe/rl/IODriverInterfaces.h"

// What a client's document says of the analog outputs.
struct AnalogSettings {
  static constexpr int mostConnectors = 5;
  struct Channel {
    unsigned convention = 0;  // of a pose
    OffsetAndScale scaling;
  };

  std::int32_t invalidStatusThreshold = 100;
  std::map<int, Channel> channels;  // by connector
};

// What is missing, or does not suit the driver, is marked in the text.
int ReadAnalogSettings(std::string& text, const ZAnalogOutputIODriverInterface& driver, AnalogSettings& settings);
