/*
 * Reads an event mapping document and builds feedback channels and events from it. `Read` takes
 * the kinds of elements in a fixed order; each event reader finds what to observe, makes a trigger
 * that decides during an announcement, and hands both to `AddEvent`, which reads the actions and
 * creates the event. Channels come first because feedback actions refer to them by id. Results are
 * 0 or an error code, and the first error ends the reading.
 */
#include "engine/EventMappingReader.h"

#include <algorithm>
#include <iterator>

#include "devices/ControlDevice.h"
#include "devices/InitialisationMediator.h"
#include "engine/Condition.h"
#include "engine/EngineErrors.h"
#include "engine/EventMapperErrors.h"
#include "engine/FunctionLibrary.h"
#include "foundation/Raise.h"

namespace {

constexpr ClientDocument::Codes codes{.failed = eventMapperError.initialising,
                                      .missingElement = eventMapperError.missingElement,
                                      .invalidElement = eventMapperError.invalidElement,
                                      .invalidContent = eventMapperError.invalidContent,
                                      .missingAttribute = eventMapperError.missingAttribute,
                                      .invalidAttribute = eventMapperError.invalidAttribute,
                                      .duplicateId = eventMapperError.duplicateId};

// The position is the number of the state that is compared with the core's transitions: "Armed" is
// 3. The order must therefore match the numbers of the core.
constexpr const char* stateNames[] = {"Idle", "Initialised", "Ready", "Armed", "Measuring", "Error"};

}  // namespace

// The containers belong to the mapper and are filled in place, so a channel read here can at once
// be found through `mapper`.
EventMappingReader::EventMappingReader(const ZEventMapper& mapper, ZEventMapper::FeedbackChannels& feedbackChannels,
                                       ZEventMapper::Events& events, ZInitialisationMediator& mediator,
                                       ZActionCallback* callbackDevice)
    : m_mapper(mapper),
      m_feedbackChannels(feedbackChannels),
      m_events(events),
      m_mediator(mediator),
      m_callbackDevice(callbackDevice),
      m_document(codes, &mapper) {}

int EventMappingReader::Read(xml::Cursor inside) {
  static constexpr struct {
    const char* element;
    int (EventMappingReader::*read)(xml::Cursor);
  } kinds[] = {{"FeedbackChannelGroup", &EventMappingReader::ReadFeedbackChannels},
               {"TransitionEvent", &EventMappingReader::ReadTransitionEvent},
               {"MessageEvent", &EventMappingReader::ReadMessageEvent},
               {"UpdateEvent", &EventMappingReader::ReadUpdateEvent},
               {"ConditionEvent", &EventMappingReader::ReadConditionEvent},
               {"ExceptionEvent", &EventMappingReader::ReadExceptionEvent}};
  for (const auto& kind : kinds) {
    // The cursor goes on from the last element found and is not set back for the next kind, so the
    // elements are expected in the order of this table.
    while (inside.Find(kind.element)) {
      if (int code = (this->*kind.read)(inside.Inside())) return code;
    }
  }
  return 0;
}

int EventMappingReader::ReadFeedbackChannels(xml::Cursor inside) {
  while (inside.Find("FeedbackChannel")) {
    ClientDocument::Channel place;
    if (int code = m_document.ReadChannel(inside, place)) return code;
    std::unique_ptr<ZFeedbackChannel> channel;
    if (m_mediator.GetFeedbackChannel(place.device, place.number, channel)) return m_document.PassOn(inside);
    // Ids also collide with channels of an earlier document, unless the mapper was disabled in
    // between. A channel that is refused is destroyed on return.
    if (!m_feedbackChannels.try_emplace(place.id, std::move(channel)).second) {
      return m_document.Refuse(inside, codes.duplicateId);
    }
  }
  return 0;
}

int EventMappingReader::ReadTransitionEvent(xml::Cursor inside) {
  StateTransition transition;
  if (int code = ReadState(inside, "FromState", transition.first)) return code;
  if (int code = ReadState(inside, "ToState", transition.second)) return code;
  ZCoreCommands& core = m_mediator.GetCore();
  // The pair is copied into the trigger, which asks the core anew at each announcement: "Ready" to
  // "Armed" is (2, 3) and holds for no other transition.
  return AddEvent(inside, ZEvent::Kind::Transition, core,
                  [&core, transition] { return core.GetStateTransition() == transition; });
}

int EventMappingReader::ReadState(xml::Cursor& inside, const char* element, int& state) {
  if (int code = m_document.Find(inside, element)) return code;
  const auto name = std::ranges::find(stateNames, inside.Text());
  // An unknown name gives 6, one past the last state; the refusal below keeps it from being used.
  state = static_cast<int>(name - std::begin(stateNames));
  return name == std::end(stateNames) ? m_document.Refuse(inside, codes.invalidContent) : 0;
}

int EventMappingReader::ReadMessageEvent(xml::Cursor inside) {
  std::string id;
  if (int code = m_document.ReadReference(inside, "Source", id)) return code;
  // Remembers the "Source" element, as `inside` moves on to "Message": an unknown device is then
  // marked at its reference.
  xml::Cursor source = inside;
  if (int code = m_document.Find(inside, "Message")) return code;
  ZControlDevice* device;
  if (m_mediator.GetControlDevice(id, device)) return m_document.PassOn(source);
  // The device announces its states, too: only the source of its messages counts here.
  ZMessageSource& messages = device->GetMessageSource();
  return AddEvent(inside, ZEvent::Kind::Message, messages,
                  [&messages, message = inside.Text()] { return messages.GetMessage() == message; });
}

int EventMappingReader::ReadSequence(xml::Cursor& inside, ZTimeSequence*& sequence) {
  std::string id;
  if (int code = m_document.ReadReference(inside, "Source", id)) return code;
  return m_mediator.GetTimeSequence(id, sequence) ? m_document.PassOn(inside) : 0;
}

// Such an event can make each sample of a group cause the next one. If it causes several, the queue of actions would
// grow until the memory is full: hence the question whether it is overloaded.
int EventMappingReader::ReadUpdateEvent(xml::Cursor inside) {
  ZTimeSequence* sequence;
  if (int code = ReadSequence(inside, sequence)) return code;
  return AddEvent(inside, ZEvent::Kind::Condition, *sequence,
                  [&queue = m_mediator.GetActionQueue()] { return !queue.IsOverloaded(); });
}

int EventMappingReader::ReadConditionEvent(xml::Cursor inside) {
  ZTimeSequence* sequence;
  if (int code = ReadSequence(inside, sequence)) return code;
  if (int code = m_document.Find(inside, "Condition")) return code;
  xml::Cursor expression = inside.Inside();
  ZConditionExpression condition;
  if (ReadCondition(m_document, expression, condition)) return m_document.PassOn();
  return AddEvent(inside, ZEvent::Kind::Condition, *sequence,
                  [&queue = m_mediator.GetActionQueue(), sequence, condition] {
                    // The queue is asked first, so the condition is not computed while it is
                    // overloaded. Only a result of exactly 1 counts; any other leaves the actions
                    // alone.
                    return !queue.IsOverloaded() && condition(*sequence) == 1;
                  });
}

int EventMappingReader::ReadExceptionEvent(xml::Cursor inside) {
  std::string name;
  if (int code = m_document.ReadReference(inside, "Source", name)) return code;
  ZEngineFunction* function;
  // The function itself is the source of the messages, and is found by its name instead of an id.
  if (m_mediator.GetFunctionLibrary().GetFunction(name, function)) return m_document.PassOn(inside);
  if (int code = m_document.Find(inside, "Exception")) return code;
  return AddEvent(inside, ZEvent::Kind::Message, *function,
                  [function, message = inside.Text()] { return function->GetMessage() == message; });
}

int EventMappingReader::AddEvent(xml::Cursor& inside, ZEvent::Kind kind, ZAnyObject& source, ZEvent::Trigger trigger) {
  Actions actions;
  if (ReadActions(inside, actions)) return m_document.PassOn();
  // Created only when all actions have been read, since an event attaches itself to its source at
  // once. It is built inside the deque, which does not move its elements when it grows at the end,
  // so the address known to the source stays valid.
  m_events.emplace_back(kind, source, std::move(trigger), std::move(actions));
  return 0;
}

int EventMappingReader::ReadActions(xml::Cursor& inside, Actions& actions) {
  static constexpr struct {
    const char* element;
    int (EventMappingReader::*read)(xml::Cursor, Actions&);
  } kinds[] = {{"InputAction", &EventMappingReader::ReadInputAction},
               {"OutputAction", &EventMappingReader::ReadOutputAction},
               {"FeedbackAction", &EventMappingReader::ReadFeedbackAction}};
  // Takes all elements behind the one where the caller's cursor stands, so actions have to follow
  // the description of the event, and another element among them is refused.
  while (inside.Next()) {
    const auto kind = std::ranges::find_if(kinds, [&](const auto& one) { return inside.Name() == one.element; });
    if (kind == std::end(kinds)) return m_document.Refuse(inside, codes.invalidElement);
    if (int code = (this->*kind->read)(inside.Inside(), actions)) return code;
  }
  // All children have been passed by now, so this search fails and reports the missing action. An
  // event without actions is thus refused.
  return actions.empty() ? m_document.Find(inside, "Action") : 0;
}

int EventMappingReader::ReadInputAction(xml::Cursor inside, Actions& actions) {
  using Mediator = ZInitialisationMediator;
  static constexpr struct {
    const char* message;
    ZAction (Mediator::*create)(ZActionCallback*);
  } commands[] = {{"Arm", &Mediator::CreateInputActionArm},
                  {"Start", &Mediator::CreateInputActionStart},
                  {"Stop", &Mediator::CreateInputActionStop},
                  {"Disarm", &Mediator::CreateInputActionDisarm}};
  if (int code = m_document.Find(inside, "Message")) return code;
  const auto command = std::ranges::find_if(commands, [&](const auto& one) { return inside.Text() == one.message; });
  if (command == std::end(commands)) return m_document.Refuse(inside, codes.invalidContent);
  actions.push_back((m_mediator.*command->create)(m_callbackDevice));
  return 0;
}

int EventMappingReader::ReadOutputAction(xml::Cursor inside, Actions& actions) {
  static constexpr struct {
    const char* message;
    GroupCommand command;
  } commands[] = {{"Start", GroupCommand::Start}, {"Sample", GroupCommand::Sample}, {"Stop", GroupCommand::Stop}};
  if (int code = m_document.Find(inside, "Group")) return code;
  const std::string group = inside.Attribute("ref");
  // An unknown group is reported before a wrong message.
  if (!m_mediator.CreateOutputAction(GroupCommand::Start, m_callbackDevice, group)) {
    Raise(engineError.unknownGroup, &m_mapper);
    return m_document.PassOn(inside);
  }
  // Starts over, so that "Message" may also stand before "Group".
  if (int code = m_document.Find(inside.Rewind(), "Message")) return code;
  const auto one = std::ranges::find_if(commands, [&](const auto& entry) { return inside.Text() == entry.message; });
  if (one == std::end(commands)) return m_document.Refuse(inside, codes.invalidContent);
  // The action made above served only to test the group and was dropped. The same group is known
  // to exist here, which is why the result is used unchecked.
  actions.push_back(*m_mediator.CreateOutputAction(one->command, m_callbackDevice, group));
  return 0;
}

int EventMappingReader::ReadFeedbackAction(xml::Cursor inside, Actions& actions) {
  std::string id;
  if (int code = m_document.ReadReference(inside, "Channel", id)) return code;
  ZFeedbackChannel* channel;
  // Checks only that the channel exists now; the action takes the id, not the pointer, and looks
  // again when it runs.
  if (m_mapper.GetFeedbackChannel(id, channel)) return m_document.PassOn(inside);
  if (int code = m_document.Find(inside.Rewind(), "Message")) return code;
  actions.push_back(
      ZFeedbackAction(m_mediator.GetActionQueue(), m_callbackDevice, m_mapper, std::move(id), inside.Text()));
  return 0;
}
