/*
 * Keeps the graph of channels, time sequences, evaluations, groups and operations that a client's
 * document describes, and answers lookups in it by id. Initialise checks how the document begins
 * and lets EngineReader fill the graph; Disable empties it again. Input channels are borrowed and
 * have to be released, while the other entries belong to their maps.
 */
#include "engine/Engine.h"

#include "devices/interfaces/OutputInterface.h"
#include "engine/EngineErrors.h"
#include "engine/EngineReader.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "xml/Dump.h"

namespace {

constexpr int traceId = 1080;
enum Trace { Initialising = 1, Resetting, Disabling };
constexpr TraceNames names[] = {
    {traceId,
     "ZEngine",
     {{Trace::Initialising, "Initialise()"}, {Resetting, "Reset()"}, {Trace::Disabling, "Disable()"}}}};

// Indexed by the engine's path. Initialise compares the document's Path with it, so each engine
// refuses a document meant for the other.
constexpr const char* pathNames[] = {"unbuffered", "buffered"};

// Answers a pointer to the entry inside the map, or null. Where the map holds pointers, the caller
// has to dereference once more.
template <class Map>
auto Find(Map& map, const std::string& id) {
  const auto found = map.find(id);
  return found == map.end() ? nullptr : &found->second;
}

// A list of dumps, one for each entry of a map.
void DumpMap(xml::Cursor& inside, const char* name, const char* element, const auto& map, auto dump) {
  inside.Add(name);
  xml::Cursor list = inside.Inside();
  for (const auto& [id, entry] : map) {
    list.Add(element);
    dump(entry, list);
  }
}

}  // namespace

extern const Catalogue engineCatalogue{engineError, names};

bool ZEngine::Graph::IsEmpty() const {
  return inputChannels.empty() && outputChannels.empty() && timeSequences.empty() && evaluationGroups.empty() &&
         evaluations.empty() && operations.empty();
}

ZValueSource* ZEngine::Graph::FindSource(const std::string& id) {
  if (const auto channel = Find(inputChannels, id)) return *channel;
  if (const auto operation = Find(operations, id)) return operation->get();
  const auto evaluation = Find(evaluations, id);
  return evaluation ? evaluation->get() : nullptr;
}

void ZEngine::Graph::Clear() {
  // The list of observers shrinks with each Detach, so the loop takes the first one until none is
  // left. Release comes last, because the channel is still needed for detaching.
  for (const auto& [id, channel] : inputChannels) {
    // Nobody but this engine observes a channel that it has asked for.
    while (!channel->GetObservers().empty()) channel->Detach(channel->GetObservers()[0]);
    channel->Release();
  }
  // The names are registered by address, so they go while the channels still exist.
  for (const auto& [id, channel] : outputChannels) ZLogger::UnregisterObjectName(channel.get());
  // These pointers have been released above. Dropping them keeps a second Clear, such as the
  // destructor's after Disable, from releasing them again.
  inputChannels.clear();
  operations.clear();
  evaluationGroups.clear();
  evaluations.clear();
  timeSequences.clear();
  outputChannels.clear();
}

ZEngine::ZEngine(int path, ZOutputInterface& outputs) : m_path(path), m_outputs(outputs) {}

ZEngine::~ZEngine() { Disable(); }

int ZEngine::Initialise(std::string& document) {
  LogTrace(traceId, Trace::Initialising, this);
  // This also holds after a refused document that had built something: Disable has to clear it
  // before the next attempt.
  if (!m_graph.IsEmpty()) return Raise(engineError.alreadyInitialised, this);
  xml::Document parsed;
  // A failed parse or a missing Engine element ends in an empty cursor, so that the one test below
  // covers both.
  xml::Cursor engine = parsed.Parse(document) ? parsed.Top() : xml::Cursor();
  xml::Cursor inside = engine.Find("Engine") ? engine.Inside() : xml::Cursor();
  ZInitialisationMediator* mediator = ZInitialisationMediator::GetInstance();
  // Next has to run first: it moves onto the first child, which must be Path. EngineReader goes on
  // from there with the same cursor. A refusal here leaves the caller's document as it was.
  if (!inside.Next() || inside.Name() != "Path" || inside.Text() != pathNames[m_path] || !mediator) {
    return Raise(engineError.unreadable, this);
  }
  const int refused = EngineReader(*this, m_path, m_graph, *mediator).Read(inside);
  if (refused) document = parsed.Markup();
  return refused;
}

void ZEngine::Disable() {
  LogTrace(traceId, Trace::Disabling, this);
  m_graph.Clear();
}

void ZEngine::Reset() {
  LogTrace(traceId, Resetting, this);
  ResetOperations();
  for (auto& [id, group] : m_graph.evaluationGroups) group.Reset();
  for (auto& [id, evaluation] : m_graph.evaluations) evaluation->Reset();
  for (auto& [id, sequence] : m_graph.timeSequences) sequence->Reset();
}

void ZEngine::ResetOperations() {
  for (auto& [id, operation] : m_graph.operations) operation->Reset();
}

int ZEngine::GetTimeSequence(const std::string& id, ZTimeSequence*& sequence) const {
  const auto found = Find(m_graph.timeSequences, id);
  sequence = found ? found->get() : nullptr;
  return found ? 0 : Raise(engineError.unknownSequence, this);
}

int ZEngine::GetInputChannel(const std::string& id, ZInputChannel*& channel) const {
  const auto found = Find(m_graph.inputChannels, id);
  channel = found ? *found : nullptr;
  return found ? 0 : Raise(engineError.unknownInputChannel, this);
}

int ZEngine::GetOutputChannel(const std::string& id, ZOutputChannel*& channel) const {
  const auto found = Find(m_graph.outputChannels, id);
  channel = found ? found->get() : nullptr;
  return found ? 0 : Raise(engineError.unknownOutputChannel, this);
}

int ZEngine::GetEvaluationGroup(const std::string& id, ZEngineEvaluationGroup*& group) {
  // Groups are stored by value, so this points into the map itself. A std::map does not move its
  // entries, and the pointer holds until the graph is cleared.
  group = Find(m_graph.evaluationGroups, id);
  return group ? 0 : Raise(engineError.unknownGroup, this);
}

int ZEngine::CommandEvaluationGroup(const std::string& id, GroupCommand command) {
  ZEngineEvaluationGroup* group;
  if (int code = GetEvaluationGroup(id, group)) return code;
  switch (command) {
    case GroupCommand::Start: group->Start(); return 0;
    // Sample runs first, and what it answers goes through the outputs, whose code becomes the
    // result of the command.
    case GroupCommand::Sample: return m_outputs.EndAnnouncement(group->Sample());
    case GroupCommand::Stop: group->Stop(); return 0;
  }
  return 0;
}

int ZEngine::Dump(xml::Cursor element) const {
  const auto dump = [](const auto& entry, xml::Cursor& place) { entry.Dump(place); };
  const auto dumpOwned = [](const auto& entry, xml::Cursor& place) { entry->Dump(place); };
  xml::Cursor inside = BeginDump(element, "ZEngine", this);
  inside.Add("m_path", m_path ? "COREPATH_BUFFERED" : "COREPATH_UNBUFFERED");
  // The engine does not own these channels, and writes just their addresses.
  DumpMap(inside, "m_inputChannelMap", "ZInputChannel", m_graph.inputChannels,
          [](const ZInputChannel* channel, xml::Cursor& place) { place.SetAttribute("ptr", AddressText(channel)); });
  DumpMap(inside, "m_outputChannelMap", "ZOutputChannel", m_graph.outputChannels, dumpOwned);
  DumpMap(inside, "m_timeSequenceMap", "ZValueSource", m_graph.timeSequences, dumpOwned);
  DumpMap(inside, "m_evaluationGroupMap", "TEngineEvaluationGroup", m_graph.evaluationGroups, dump);
  DumpMap(inside, "m_evaluationMap", "ZValueSource", m_graph.evaluations, dumpOwned);
  DumpMap(inside, "m_operationMap", "ZValueSource", m_graph.operations, dumpOwned);
  return 0;
}
