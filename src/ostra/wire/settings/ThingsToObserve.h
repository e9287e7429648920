#pragma once

#include "foundation/AnyObject.h"

// What a controller delivers in each cycle: the bits of a word.
enum class Observed : std::uint16_t {
  Pixels = 1,
  PixelsTwo = 2,  // a second form of pixels, whose meaning only the controllers know
  Centroids = 4,
  Temperatures = 8,
  Positions = 16,
  Pose = 32  // in place of the positions
};

// That word as it stands in archives.
class ZThingsToObserve : public Registered<ZThingsToObserve, 88, "ZThingsToObserve"> {
 public:
  std::uint16_t word = 0;

  int ReadObject(ZArchive& archive) override;
  int WriteObject(ZArchive& archive) override;
};
