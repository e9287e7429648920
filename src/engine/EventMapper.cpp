/*
 * Owns the feedback channels and events that come from a client's document. `Initialise` parses it
 * and lets an `EventMappingReader` fill both containers; `Disable` empties them, also on
 * destruction. Feedback actions keep the id of a channel and ask the mapper for it when they run.
 */
#include "engine/EventMapper.h"

#include "devices/InitialisationMediator.h"
#include "engine/EventMapperErrors.h"
#include "engine/EventMappingReader.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"

namespace {

constexpr int traceId = 1145;
enum Trace { Initialising = 1, Disabling };
constexpr TraceNames names[] = {{1140, "ZFeedbackAction"},
                                {traceId, "ZEventMapper", {{Initialising, "Initialise()"}, {Disabling, "Disable()"}}}};

}  // namespace

extern const Catalogue eventMapperCatalogue{eventMapperError, names};

ZEventMapper::~ZEventMapper() { Disable(); }

int ZEventMapper::Initialise(std::string& document, ZActionCallback* callbackDevice) {
  LogTrace(traceId, Initialising, this);
  xml::Document parsed;
  xml::Cursor mapping = parsed.Parse(document) ? parsed.Top() : xml::Cursor();
  ZInitialisationMediator* mediator = ZInitialisationMediator::GetInstance();
  if (!mapping.Find("EventMapping") || !mediator) return Raise(eventMapperError.unreadable, this);
  EventMappingReader reader(*this, m_feedbackChannels, m_events, *mediator, callbackDevice);
  // What the reader added before a refusal stays until `Disable`, and a second document adds to
  // the first.
  const int refused = reader.Read(mapping.Inside());
  if (refused) document = parsed.Markup();
  return refused;
}

void ZEventMapper::Disable() {
  LogTrace(traceId, Disabling, this);
  // The events go first, so that they are detached from their sources before the channels
  // disappear.
  m_events.clear();
  m_feedbackChannels.clear();
}

int ZEventMapper::GetFeedbackChannel(const std::string& id, ZFeedbackChannel*& channel) const {
  const auto found = m_feedbackChannels.find(id);
  channel = found == m_feedbackChannels.end() ? nullptr : found->second.get();
  return channel ? 0 : Raise(eventMapperError.unknownChannel, this);
}

ZAction ZFeedbackAction(ZActionQueue& queue, ZActionCallback* callback, const ZEventMapper& mapper,
                        std::string channelId, std::string message) {
  // The id and the text belong to the action, but the mapper is held by reference and has to
  // outlive every action that can still run.
  return {ActionKind::Feedback, queue, callback,
          [&mapper, channelId = std::move(channelId), message = std::move(message)](const ZAction&) {
            ZFeedbackChannel* channel;
            const int failed = mapper.GetFeedbackChannel(channelId, channel);
            return channel ? channel->SendFeedbackMessage(message) : failed;
          }};
}
