#include "engine/EventMapper.h"

#include "devices/InitialisationMediator.h"
#include "engine/EventMappingReader.h"
#include "foundation/Catalogue.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"

namespace {

constexpr ErrorRow errors[] = {
    {114000, Cascade, "ZFeedbackAction::Execute() Error  \n\t Feedback command failed. (ZCOREFEEDBACKACTION_EXECUTE)"},
    {114500, Root,
     "ZEventMapper::Initialise() Error  \n\t This should never happen. (ZCOREEVENTMAPPER_INITIALISE_IMPOSSIBLE)"},
    {114501, Root,
     "ZEventMapper::Initialise() Error  \n\t Mandatory element is missing. "
     "(ZCOREEVENTMAPPER_INITIALISE_MISSINGELEMENT)"},
    {114502, Root,
     "ZEventMapper::Initialise() Error  \n\t Element is invalid at this position. "
     "(ZCOREEVENTMAPPER_INITIALISE_INVALIDELEMENT)"},
    {114503, Root,
     "ZEventMapper::Initialise() Error  \n\t Element content is invalid. (ZCOREEVENTMAPPER_INITIALISE_INVALIDDATA)"},
    {114504, Root,
     "ZEventMapper::Initialise() Error  \n\t Mandatory attribute is missing. "
     "(ZCOREEVENTMAPPER_INITIALISE_MISSINGATTRIBUTE)"},
    {114505, Cascade, "ZEventMapper::Initialise() Error  \n\t (ZCOREEVENTMAPPER_INITIALISE)"},
    {114506, Root,
     "ZEventMapper::Initialise() Error  \n\t Mandatory attribute is invalid. "
     "(ZCOREEVENTMAPPER_INITIALISE_INVALIDATTRIBUTE)"},
    {114507, Root,
     "ZEventMapper::Initialise() Error  \n\t Duplicate identity tag. (ZCOREEVENTMAPPER_INITIALISE_DUPLICATE_ID)"},
    {114508, Root,
     "ZEventMapper::GetFeedbackChannel() Error  \n\t Feedback channel id not found. "
     "(ZCOREEVENTMAPPER_GETFEEDBACKCHANNEL)"}};

constexpr int traceId = 1145;
constexpr TraceNames names[] = {{1140, "ZFeedbackAction"},
                                {traceId, "ZEventMapper", {{1, "Initialise()"}, {2, "Disable()"}}}};

}  // namespace

extern const Catalogue eventMapperCatalogue{errors, names};

ZEventMapper::~ZEventMapper() { Disable(); }

int ZEventMapper::Initialise(std::string& document, ZActionCallback* callbackDevice) {
  LogTrace(traceId, 1, this);
  xml::Document parsed;
  xml::Cursor mapping = parsed.Parse(document) ? parsed.Top() : xml::Cursor();
  ZInitialisationMediator* mediator = ZInitialisationMediator::GetInstance();
  if (!mapping.Find("EventMapping") || !mediator) return Raise(114500, this);
  EventMappingReader reader(*this, m_feedbackChannels, m_events, *mediator, callbackDevice);
  const int refused = reader.Read(mapping.Inside());
  if (refused) document = parsed.Markup();
  return refused;
}

void ZEventMapper::Disable() {
  LogTrace(traceId, 2, this);
  m_events.clear();
  m_feedbackChannels.clear();
}

int ZEventMapper::GetFeedbackChannel(const std::string& id, ZFeedbackChannel*& channel) const {
  const auto found = m_feedbackChannels.find(id);
  channel = found == m_feedbackChannels.end() ? nullptr : found->second.get();
  return channel ? 0 : Raise(114508, this);
}

ZAction ZFeedbackAction(ZActionQueue& queue, ZActionCallback* callback, const ZEventMapper& mapper,
                        std::string channelId, std::string message) {
  return {ActionKind::Feedback, queue, callback,
          [&mapper, channelId = std::move(channelId), message = std::move(message)](const ZAction&) {
            ZFeedbackChannel* channel;
            const int failed = mapper.GetFeedbackChannel(channelId, channel);
            return failed ? failed : channel->SendFeedbackMessage(message);
          }};
}
