#pragma once

#include "probe/rl/Board.h"

// Takes a number for each channel, checks it, and puts nothing out. It writes the settings file when there is none.
class ZRLIOTestDriver final : public ZAnalogOutputIODriverInterface, public RLBoard {
 public:
  ZRLIOTestDriver(const std::string& settingsPath, const std::string& root);
  ~ZRLIOTestDriver() override;

  int SetOffsetAndScale(std::span<const OffsetAndScale> pairs) override;  // a pair for each channel, the extra ones too
  int ResetOffsetAndScale() override;
  int SetOutputChannelGroup(ZOutputDeviceChannelGroup& group, std::span<const unsigned> conventions) override;
  int GetNumberOfAnalogConnectors() const override { return static_cast<int>(m_settings.analogConnectors); }
  ZValueType GetDataType() const override { return ZValueType::Scalar; }
  int SetInvalidStatusThreshold(std::int32_t) override { return 0; }

 private:
  int ReadOrWriteSettings(const std::string& path);
};
