#pragma once

#include "core/Action.h"
#include "devices/SimpleDevice.h"

// A device through which somebody commands the core. It queues actions, hears how they end, and may announce messages:
// events of the event mapper observe its message source, not the device itself.
class ZControlDevice : public ZSimpleDevice, public ZActionCallback {
 public:
  ZControlDevice(ZActionQueue& queue, ZCoreCommands& core) : m_theActionQueue(queue), m_theCore(core) {}

  ZMessageSource& GetMessageSource() { return m_messages; }

 protected:
  int AnnounceMessage(std::string message);

  ZActionQueue& m_theActionQueue;
  ZCoreCommands& m_theCore;

 private:
  class Messages : public ZMessageSource {
   public:
    std::string GetMessage() const override { return m_message; }
    std::string m_message;
  };
  Messages m_messages;
};
