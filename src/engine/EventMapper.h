#pragma once

#include <deque>
#include <map>
#include <memory>
#include <string>

#include "devices/Channels.h"
#include "engine/Event.h"

// Attaches actions to what happens in the server, as a client's document asks: to changes of the core's state, messages
// of control devices, and values that arrive or meet a condition.
class ZEventMapper {
 public:
  // Feedback channels by the ids of the document, and events in its order.
  using FeedbackChannels = std::map<std::string, std::unique_ptr<ZFeedbackChannel>>;
  using Events = std::deque<ZEvent>;

  ZEventMapper() = default;
  ~ZEventMapper();
  ZEventMapper(const ZEventMapper&) = delete;

  // Adds what an "EventMapping" document describes. A document that is refused comes back with marks where it is wrong.
  // `callbackDevice` hears of the results of all actions; it may be null.
  int Initialise(std::string& document, ZActionCallback* callbackDevice);
  void Disable();

  int GetFeedbackChannel(const std::string& id, ZFeedbackChannel*& channel) const;  // null and unknownChannel if none

 private:
  FeedbackChannels m_feedbackChannels;
  Events m_events;
};

// Sends a text to a channel of the mapper. The channel is looked up when the action runs: it may have gone by then.
ZAction ZFeedbackAction(ZActionQueue& queue, ZActionCallback* callback, const ZEventMapper& mapper,
                        std::string channelId, std::string message);
