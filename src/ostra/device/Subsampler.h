#pragma once

#include <vector>

#include "values/Fifo.h"
#include "values/Value.h"

// One cycle of a set of channels, each at its place.
struct ChannelValues {
  std::vector<ZValue1D> scalars{};
  std::vector<ZValue3D> points{};
};
using ChannelFifo = ZFifo<ChannelValues>;

// Stands between what the cameras deliver and the channels' buffer, which must have room for one more cycle.
class ZSubsampler {
 public:
  explicit ZSubsampler(ChannelFifo& channels) : m_channels(channels) {}
  virtual ~ZSubsampler() = default;

  // Takes a cycle, always of the same channels, and answers whether one has come out.
  virtual bool PushToChannels(double relativeTimestamp, const ChannelValues& cycle) = 0;
  virtual void Clear() {}  // forgets the cycles so far

 protected:
  ChannelFifo& m_channels;
};

// Passes on every cycle that has a time stamp, as it is.
class ZTrivialSubsampler : public ZSubsampler {
 public:
  using ZSubsampler::ZSubsampler;
  bool PushToChannels(double relativeTimestamp, const ChannelValues& cycle) override;
};
