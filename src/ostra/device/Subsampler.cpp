/*
 * Passes cycles that have a time stamp straight on to the channels' buffer, and keeps the error
 * texts of subsampling for the catalogue.
 */
#include "ostra/device/Subsampler.h"

#include "ostra/device/TimestampPacer.h"

namespace {

// Nothing raises these: they tell what older logs mean.
constexpr struct {
  ErrorRow filteringTimestamp{
      1350000, Cascade,
      "ZFilteredLinearSubsampler::PushTimeStamp() \n\t Error: (ZFILTEREDLINEARSUBSAMPLER_PUSHTIMESTAMP)"};
  ErrorRow filteringValue{1350001, Cascade,
                          "ZFilteredLinearSubsampler::PushValue() \n\t Error: (ZFILTEREDLINEARSUBSAMPLER_PUSHVALUE)"};
  ErrorRow passingValue{1350100, Cascade, "ZTrivialSubsampler::PushValue() \n\t Error: (ZTRIVIALSUBSAMPLER_PUSHVALUE)"};
} error;

}  // namespace

extern const Catalogue subsamplerCatalogue{error};

bool ZTrivialSubsampler::PushToChannels(double relativeTimestamp, const ChannelValues& cycle) {
  // Only none (999.0) is held back, before the buffer is touched; tooLate (666.0) goes through. A
  // failed PushBack also gives false.
  return relativeTimestamp != relative_time::none && m_channels.PushBack(cycle) == 0;
}
