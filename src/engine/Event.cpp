/*
 * Connects one observed object with a list of actions. The constructor attaches the event to its
 * source; `Update`, which expects that source as sender, checks who announces what, asks the
 * trigger and initiates the actions; the destructor detaches. The three kinds differ only in the
 * announcement they accept and in their error rows.
 */
#include "engine/Event.h"

#include "engine/TimeSequence.h"
#include "foundation/Catalogue.h"
#include "foundation/Raise.h"

namespace {

struct EventErrors {
  ErrorRow badSender, badEvent, updating;
};

constexpr struct {
  EventErrors condition{
      .badSender{114700, Root,
                 "ZConditionEvent::Update() Error  \n\t Argument is not a pointer to ZTimeSequence. "
                 "(ZCORECONDITIONEVENT_UPDATE_BADSENDER)"},
      .badEvent{114701, Root,
                "ZConditionEvent::Update() Error  \n\t Argument does not announce an time sequence update. "
                "(ZCORECONDITIONEVENT_UPDATE_BADEVENT)"},
      .updating{114702, Cascade, "ZConditionEvent::Update() Error  \n\t (ZCORECONDITIONEVENT_UPDATE)"},
  };
  EventErrors message{
      .badSender{114800, Root,
                 "ZMessageEvent::Update() Error  \n\t Argument is not a pointer to ZMessageSource. "
                 "(ZCOREMESSAGEEVENT_UPDATE_BADSENDER)"},
      .badEvent{114801, Root,
                "ZMessageEvent::Update() Error  \n\t Argument does not announce a message. "
                "(ZCOREMESSAGEEVENT_UPDATE_BADEVENT)"},
      .updating{114802, Cascade, "ZMessageEvent::Update() Error  \n\t (ZCOREMESSAGEEVENT_UPDATE)"},
  };
  EventErrors transition{
      .badSender{114900, Root,
                 "ZTransitionEvent::Update() Error  \n\t Argument is not a pointer to ZStateSource. "
                 "(ZCORETRANSITIONEVENT_UPDATE_BADSENDER)"},
      .badEvent{114901, Root,
                "ZTransitionEvent::Update() Error  \n\t Argument does not announce a state transition. "
                "(ZCORETRANSITIONEVENT_UPDATE_BADEVENT)"},
      .updating{114902, Cascade, nullptr},
  };
} error;
constexpr TraceNames names[] = {
    {1146, "ZEvent"}, {1147, "ZConditionEvent"}, {1148, "ZMessageEvent"}, {1149, "ZTransitionEvent"}};

// A source can announce several things through the same `Update`. This is the value of
// `HasChanged` that an event of the given kind accepts; any other is reported as an error, not
// ignored.
constexpr int AnnouncementFor(ZEvent::Kind kind) {
  switch (kind) {
    case ZEvent::Kind::Condition: return ZTimeSequence::updateEvent;
    case ZEvent::Kind::Message: return static_cast<int>(SourceEvent::NewMessage);
    default: return static_cast<int>(SourceEvent::NewState);
  }
}

}  // namespace

extern const Catalogue eventCatalogue{error, names};

ZEvent::ZEvent(Kind kind, ZAnyObject& source, Trigger trigger, std::vector<ZAction> actions)
    : m_kind(kind), m_source(source), m_trigger(std::move(trigger)), m_actionList(std::move(actions)) {
  // Attached last, when trigger and actions are in place. The source now has the address of this
  // event, which must therefore not move and must end before the source does.
  m_source.Attach(this);
}

ZEvent::~ZEvent() { m_source.Detach(this); }

int ZEvent::Update(ZAnyObject* sender) {
  const EventErrors& errors = m_kind == Kind::Condition ? error.condition
                              : m_kind == Kind::Message ? error.message
                                                        : error.transition;
  if (sender != &m_source) return Raise(errors.badSender, this);
  if (sender->HasChanged() != AnnouncementFor(m_kind)) return Raise(errors.badEvent, this);
  // A trigger that says no is a success, and no action is touched.
  return m_trigger() && InitiateActions() ? Push(errors.updating, this) : 0;
}

// Initiates every action, also after one that fails.
int ZEvent::InitiateActions() const {
  int firstFailure = 0;
  for (const ZAction& action : m_actionList) {
    const int failed = action.Initiate();
    // Keeps the first code: results of 0, 5 and 7 return 5.
    if (!firstFailure) firstFailure = failed;
  }
  return firstFailure;
}
