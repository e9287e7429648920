/*
 * Supplies what simple devices have in common, so that a concrete one needs little more than a
 * name. A template adds identity, class, version and configuration to a given base, and three
 * classes built on it cover output, feedback and control. The first two answer their channel calls
 * with an error; the control device accepts an action and does nothing.
 */
#pragma once

#include <string>
#include <utility>

#include "devices/DeviceMakers.h"
#include "outputs/LinkErrors.h"

// A device that says who it is and takes any settings. Base is ZOutputDevice or one of the other simple devices.
template <class Base>
class PlainDevice : public Base {
 public:
  template <class... Arguments>
  explicit PlainDevice(std::string identity, Arguments&&... arguments)
      : Base(std::forward<Arguments>(arguments)...), m_identity(std::move(identity)) {}

  std::string GetIdentity() const override { return m_identity; }
  std::string GetClass() const override { return "Link to other programs"; }
  std::string GetDriverVersion() const override { return "1.0.0"; }

 protected:
  int GetDescription(std::string& description) override {
    description = "<Configuration/>";
    return 0;
  }
  // The settings are not looked at: whatever the text, even an empty one, the device goes straight
  // to Initialised.
  int Configure(std::string&) override { return this->Change(SimpleState::Initialised); }

 private:
  const std::string m_identity;
};

class PlainOutputDevice : public PlainDevice<ZOutputDevice> {
 public:
  // The context is unused here, but taking it lets the same maker template build this class as
  // well.
  PlainOutputDevice(std::string identity, const DeviceContext&) : PlainDevice(std::move(identity)) {}
  int GetOutputChannel(int, std::unique_ptr<ZOutputChannel>&) override { return Refuse(); }
  int GetValueDataType(int, ZValueType&) const override { return Refuse(); }
  int SendValue(int, const ZValue*) override { return Refuse(); }

 private:
  int Refuse() const { return Raise(linkError.noOutputChannels, this); }
};

class PlainFeedbackDevice : public PlainDevice<ZFeedbackDevice> {
 public:
  PlainFeedbackDevice(std::string identity, const DeviceContext&) : PlainDevice(std::move(identity)) {}
  int GetFeedbackChannel(int, std::unique_ptr<ZFeedbackChannel>&) override { return Refuse(); }
  int SendFeedbackMessage(int, const std::string&) override { return Refuse(); }

 private:
  int Refuse() const { return Raise(linkError.noFeedbackChannels, this); }
};

class PlainControlDevice : public PlainDevice<ZControlDevice> {
 public:
  PlainControlDevice(std::string identity, const DeviceContext& context)
      : PlainDevice(std::move(identity), context.actionQueue, context.core) {}
  int ActionCallback(const ZAction&, int) override { return 0; }
};
