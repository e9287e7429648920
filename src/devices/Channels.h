#pragma once

#include <cstdint>

#include "core/Sources.h"
#include "devices/InputDevice.h"
#include "foundation/CacheLine.h"

class ZFeedbackDevice;
class ZOutputDevice;

// One channel of an input device: the device announces each new value through it. It has two holders, the device and
// whoever asked for it; the last one that releases it deletes it.
class ZInputChannel final : public ZValueSource, public InCacheLines {
 public:
  static ZInputChannel* Create(const ZInputDevice& device, int path, int channelNumber);
  void Release();

  int GetChannelNumber() const { return m_channelNumber; }
  ZValueType GetValueDataType() const override;  // 0 when the device has no type for it
  int Notify() override { return Announce(m_inputDevice.GetChannelValue(m_path, m_channelNumber)); }
  int Dump(xml::Cursor element) const override;

 private:
  ZInputChannel(const ZInputDevice& device, int path, int channelNumber);
  ~ZInputChannel() override;

  const ZInputDevice& m_inputDevice;
  const int m_path, m_channelNumber;
  std::int32_t m_selfDestructCounter = 2;
};

// Passes every value that the source it observes announces to one channel of an output device.
class ZOutputChannel final : public ZAnyObject, public InCacheLines {
 public:
  ZOutputChannel(ZOutputDevice& device, int channelNumber) : ZOutputChannel(device, channelNumber, channelNumber) {}
  // For a device that wants to be called with a place of its own, which it finds faster than the number.
  ZOutputChannel(ZOutputDevice& device, int channelNumber, int place);
  ~ZOutputChannel() override;

  ZValueType GetValueDataType() const;
  int Update(ZAnyObject* sender) override;
  int Dump(xml::Cursor element) const;

 private:
  ZOutputDevice& m_outputDevice;
  const int m_channelNumber, m_place;
};

// One channel of a feedback device: a beep, an LED, a text for a client.
class ZFeedbackChannel {
 public:
  ZFeedbackChannel(ZFeedbackDevice& device, int channelNumber);
  ~ZFeedbackChannel();
  ZFeedbackChannel(const ZFeedbackChannel&) = delete;

  int SendFeedbackMessage(const std::string& message);
  int Dump(xml::Cursor element) const;

 private:
  ZFeedbackDevice& m_feedbackDevice;
  const int m_channelNumber;
};
