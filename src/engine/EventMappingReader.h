#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/ClientDocument.h"
#include "engine/EventMapper.h"

class ZInitialisationMediator;
class ZTimeSequence;

// Builds the events of a mapper from a document, kind by kind. The kinds have a fixed order in a document: an element
// in front of one that should come earlier is passed over.
class EventMappingReader {
 public:
  EventMappingReader(const ZEventMapper& mapper, ZEventMapper::FeedbackChannels& feedbackChannels,
                     ZEventMapper::Events& events, ZInitialisationMediator& mediator, ZActionCallback* callbackDevice);

  int Read(xml::Cursor inside);

 private:
  using Actions = std::vector<ZAction>;

  int ReadFeedbackChannels(xml::Cursor inside);
  int ReadTransitionEvent(xml::Cursor inside);
  int ReadMessageEvent(xml::Cursor inside);
  int ReadUpdateEvent(xml::Cursor inside);
  int ReadConditionEvent(xml::Cursor inside);
  int ReadExceptionEvent(xml::Cursor inside);
  int ReadState(xml::Cursor& inside, const char* element, int& state);
  int ReadSequence(xml::Cursor& inside, ZTimeSequence*& sequence);

  // The event ends with its actions: all that follows the current child.
  int AddEvent(xml::Cursor& inside, ZEvent::Kind kind, ZAnyObject& source, ZEvent::Trigger trigger);
  int ReadActions(xml::Cursor& inside, Actions& actions);
  int ReadInputAction(xml::Cursor inside, Actions& actions);
  int ReadOutputAction(xml::Cursor inside, Actions& actions);
  int ReadFeedbackAction(xml::Cursor inside, Actions& actions);

  const ZEventMapper& m_mapper;
  ZEventMapper::FeedbackChannels& m_feedbackChannels;
  ZEventMapper::Events& m_events;
  ZInitialisationMediator& m_mediator;
  ZActionCallback* const m_callbackDevice;
  const ClientDocument m_document;
};
