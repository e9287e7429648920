/*
 * Carries values and messages between devices and the rest of the core. An input channel is a
 * value source that asks its device for the value type. An output channel observes such a source,
 * and its Update hands the announced value to SendValue of its device. A feedback channel adds its
 * number to a message and passes it on. Channels hold references to their devices, so a device
 * must outlive the use of its channels. Small shared parts of output and control devices are here
 * too.
 */
#include "devices/Channels.h"

#include "devices/ControlDevice.h"
#include "devices/FeedbackDevice.h"
#include "devices/InputDevice.h"
#include "devices/OutputDevice.h"
#include "foundation/Catalogue.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "xml/Dump.h"

namespace {

constexpr struct {
  ErrorRow noImplicitChannels{
      105800, Root,
      "ZOutputDevice::DefineImplicitOutputChannel() Error  \n\t This device does not support implicit channel "
      "definitions. (ZCOREOUTPUTDEVICE_DEFINEIMPLICITOUTPUTCHANNEL_NOTSUPPORTED)"};
  ErrorRow updating{105900, Cascade, "ZOutputChannel::Update() Error  \n\t (ZCOREOUTPUTCHANNEL_UPDATE)"};
  ErrorRow badSender{105901, Root,
                     "ZOutputChannel::Update() Error  \n\t Argument is not a pointer to ZValueSource.  "
                     "(ZCOREOUTPUTCHANNEL_UPDATE_BADSENDER)"};
  ErrorRow badEvent{105902, Root,
                    "ZOutputChannel::Update() Error  \n\t Argument does not announce a new value. "
                    "(ZCOREOUTPUTCHANNEL_UPDATE_BADEVENT)"};
} error;

constexpr int inputChannelId = 1048, outputChannelId = 1059, feedbackChannelId = 1061;
constexpr TraceNames names[] = {{inputChannelId, "ZInputChannel"},
                                {outputChannelId, "ZOutputChannel"},
                                {feedbackChannelId, "ZFeedbackChannel"},
                                {1057, "ZControlDevice"},
                                {1058, "ZOutputDevice"},
                                {1060, "ZFeedbackDevice"}};

// Dumps write a device as its address, and the channel's number.
xml::Cursor DumpChannel(xml::Cursor element, const char* className, const void* channel, const char* member,
                        const void* device, int channelNumber) {
  xml::Cursor inside = BeginDump(element, className, channel);
  inside.Add(member);
  inside.SetAttribute("ptr", AddressText(device));
  inside.Add("m_channelNumber", channelNumber);
  return inside;
}

}  // namespace

extern const Catalogue channelsCatalogue{error, names};

// Constructor and destructor are private, so a channel comes from the heap through this function
// and ends through Release.
ZInputChannel* ZInputChannel::Create(const ZInputDevice& device, int path, int channelNumber) {
  return new ZInputChannel(device, path, channelNumber);
}

ZInputChannel::ZInputChannel(const ZInputDevice& device, int path, int channelNumber)
    : m_inputDevice(device), m_path(path), m_channelNumber(channelNumber) {
  LogConstruction(inputChannelId, this);
}

ZInputChannel::~ZInputChannel() {
  LogDestruction(inputChannelId, this);
  ZLogger::UnregisterObjectName(this);
}

void ZInputChannel::Release() {
  // The counter starts at 2, one for each holder. The first Release makes it 1, the second makes
  // it 0 and deletes the channel, so a holder must call this once and not touch the channel
  // afterwards.
  if (--m_selfDestructCounter == 0) delete this;
}

ZValueType ZInputChannel::GetValueDataType() const {
  ZValueType type{};
  // A nonzero answer means that the device has no type to give; whatever it may have written to
  // `type` is then dropped for the zero value.
  return m_inputDevice.GetValueDataType(m_path, m_channelNumber, type) ? ZValueType{} : type;
}

int ZInputChannel::Dump(xml::Cursor element) const {
  DumpChannel(element, "ZInputChannel", this, "m_inputDevice", &m_inputDevice, m_channelNumber)
      .Add("m_selfDestructCounter", m_selfDestructCounter);
  return 0;
}

// The device is called with `place`; the channel number serves the dump alone.
ZOutputChannel::ZOutputChannel(ZOutputDevice& device, int channelNumber, int place)
    : m_outputDevice(device), m_channelNumber(channelNumber), m_place(place) {
  LogConstruction(outputChannelId, this);
}

ZOutputChannel::~ZOutputChannel() { LogDestruction(outputChannelId, this); }

ZValueType ZOutputChannel::GetValueDataType() const {
  ZValueType type{};
  return m_outputDevice.GetValueDataType(m_place, type) ? ZValueType{} : type;
}

int ZOutputChannel::Update(ZAnyObject* sender) {
  // Only value sources announce this event, so the cast below is safe. A dynamic_cast for each value would take longer
  // than passing the value on.
  if (sender->ZAnyObject::HasChanged() != static_cast<int>(SourceEvent::NewValue)) {
    // The slower cast runs only on this failing path, to choose the code: a value source that is
    // not announcing gives 105902, a sender of another class 105901.
    return Raise(dynamic_cast<const ZValueSource*>(sender) ? error.badEvent : error.badSender, this);
  }
  const ZValue* value = static_cast<const ZValueSource*>(sender)->GetValue();
  // The value is borrowed: the source sets its pointer back to null after the announcement.
  return m_outputDevice.SendValue(m_place, value) ? Push(error.updating, this) : 0;
}

int ZOutputChannel::Dump(xml::Cursor element) const {
  DumpChannel(element, "ZOutputChannel", this, "m_outputDevice", &m_outputDevice, m_channelNumber);
  return 0;
}

ZFeedbackChannel::ZFeedbackChannel(ZFeedbackDevice& device, int channelNumber)
    : m_feedbackDevice(device), m_channelNumber(channelNumber) {
  LogConstruction(feedbackChannelId, this);
}

ZFeedbackChannel::~ZFeedbackChannel() { LogDestruction(feedbackChannelId, this); }

int ZFeedbackChannel::SendFeedbackMessage(const std::string& message) {
  return m_feedbackDevice.SendFeedbackMessage(m_channelNumber, message);
}

int ZFeedbackChannel::Dump(xml::Cursor element) const {
  DumpChannel(element, "ZFeedbackChannel", this, "m_feedbackDevice", &m_feedbackDevice, m_channelNumber);
  return 0;
}

int ZOutputDevice::DefineImplicitOutputChannel(int, int, ZValueType) { return Raise(error.noImplicitChannels, this); }

// Observers fetch the text with GetMessage while Notify runs, so it is stored first. Clearing it
// afterwards, also when Notify has failed, keeps GetMessage empty outside a notification.
int ZControlDevice::AnnounceMessage(std::string message) {
  m_messages.m_message = std::move(message);
  const int failed = m_messages.Notify();
  m_messages.m_message.clear();
  return failed;
}
