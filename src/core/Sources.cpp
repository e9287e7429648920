/*
 * Reports failed notifications and writes the dumps of state and value sources. Source::Notify in
 * the header comes to PushFailure here when the observers do not accept the event. Both Dump
 * methods share DumpSource, which writes the last event and the address of each observer.
 */
#include "core/Sources.h"

#include "core/SourceErrors.h"
#include "foundation/AnyObjectErrors.h"
#include "foundation/Raise.h"
#include "xml/Dump.h"

namespace {

constexpr TraceNames names[] = {{1070, "ZValueSource"}, {1071, "ZStateSource"}, {1072, "ZMessageSource"}};

int DumpSource(const ZAnyObject& source, xml::Cursor element, const char* className, SourceEvent event,
               const char* eventName) {
  xml::Cursor inside = BeginDump(element, className, &source);
  if (source.HasChanged() == static_cast<int>(SourceEvent::Nothing)) {
    inside.Add("m_lastEvent", "ZCoreEvent_nothing");
  } else if (source.HasChanged() == static_cast<int>(event)) {
    inside.Add("m_lastEvent", eventName);
  } else {
    // An event that is not the source's own has no name here and is written as its number, so 15
    // in a state source appears as 15.
    inside.Add("m_lastEvent", source.HasChanged());
  }
  inside.Add("m_observerList");
  xml::Cursor list = inside.Inside();
  for (std::size_t i = 0; i < source.GetObservers().size(); ++i) {
    list.Add("ZAnyObject");
    list.SetAttribute("ptr", AddressText(source.GetObservers()[i]));
  }
  return 0;
}

}  // namespace

extern const Catalogue sourcesCatalogue{sourceError, names};

template <SourceEvent event, int failure>
int Source<event, failure>::PushFailure() const {
  Push(objectError.notifying, this);  // as ZAnyObject::Notify does
  return Push(failure, this);
}

// PushFailure is defined only in this file, so each pair of event and code in use needs its
// instantiation here. Another pair would compile and then fail to link.
template class Source<SourceEvent::NewState, sourceError.announcingState>;
template class Source<SourceEvent::NewValue, sourceError.announcingValue>;
template class Source<SourceEvent::NewMessage, sourceError.announcingMessage>;

int ZStateSource::Dump(xml::Cursor element) const {
  return DumpSource(*this, element, "ZStateSource", SourceEvent::NewState, "ZCoreEvent_newState");
}

int ZValueSource::Dump(xml::Cursor element) const {
  return DumpSource(*this, element, "ZValueSource", SourceEvent::NewValue, "ZCoreEvent_newValue");
}
