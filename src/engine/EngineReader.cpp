/*
 * Turns the XML description of an engine into its graph of channels, function calls and time
 * sequences, section by section. `Read` picks a reader for each element; what it creates goes into
 * the graph under its id, and an id that is taken is refused. A source is looked up at once, so it
 * has to be in the graph already, whereas operands are put off: `ReadCall` keeps cursors for each
 * call, and `Resolve` binds the operands when all sections have been read. Steps return 0 or an
 * error code, and the first error ends the reading.
 */
#include "engine/EngineReader.h"

#include <algorithm>

#include "engine/EngineErrors.h"
#include "engine/FunctionLibrary.h"
#include "foundation/Logger.h"
#include "values/ForValueType.h"

namespace {

constexpr ClientDocument::Codes codes{.failed = engineError.initialising,
                                      .missingElement = engineError.missingElement,
                                      .invalidElement = engineError.invalidElement,
                                      .invalidContent = engineError.invalidContent,
                                      .missingAttribute = engineError.missingAttribute,
                                      .invalidAttribute = engineError.invalidAttribute,
                                      .duplicateId = engineError.duplicateId};

int ErrorOf(engine::Verdict verdict) {
  switch (verdict) {
    case engine::Verdict::BadParameters: return engineError.badParameters;
    case engine::Verdict::BadOperands: return engineError.badOperands;
    default: return engineError.operandsDisagree;
  }
}

// More than any client needs, and little enough for a server to go on measuring.
constexpr std::size_t storageLimit = std::size_t{1} << 30;

}  // namespace

EngineReader::EngineReader(const ZEngine& engine, int path, ZEngine::Graph& graph, ZInitialisationMediator& mediator)
    : m_path(path), m_graph(graph), m_mediator(mediator), m_document(codes, &engine) {}

int EngineReader::Read(xml::Cursor& inside) {
  static constexpr struct {
    const char* element;
    int (EngineReader::*read)(xml::Cursor&);
  } sections[] = {{"InputChannelGroup", &EngineReader::ReadInputChannelGroup},
                  {"EvaluationGroup", &EngineReader::ReadEvaluationGroup},
                  {"Operation", &EngineReader::ReadOperation},
                  {"Constant", &EngineReader::ReadConstant},
                  {"Variable", &EngineReader::ReadVariable},
                  {"OutputChannelGroup", &EngineReader::ReadOutputChannelGroup}};
  auto section = std::begin(sections);
  while (inside.Next()) {
    // The search begins at the section found last, not at the front. Elements of one kind may
    // therefore follow each other, and kinds may be left out, but none can come back: a "Constant"
    // after a "Variable" starts the search at the fifth entry, runs to the end and is refused.
    section = std::find_if(section, std::end(sections), [&](const auto& one) { return inside.Name() == one.element; });
    if (section == std::end(sections)) return m_document.Refuse(inside, codes.invalidElement);
    if ((this->*section->read)(inside)) return m_document.PassOn();
  }
  // Operands can name any time sequence of the document, so this has to wait for the last section.
  // A failure among the evaluations leaves the operations unresolved.
  return Resolve(m_evaluations) || Resolve(m_operations) ? m_document.PassOn() : 0;
}

int EngineReader::ReadInputChannelGroup(xml::Cursor& element) {
  for (xml::Cursor inside = element.Inside(); inside.Find("InputChannel");) {
    if (ReadInputChannel(inside)) return m_document.PassOn();
  }
  return 0;
}

int EngineReader::ReadInputChannel(xml::Cursor& element) {
  Channel place;
  if (int code = m_document.ReadChannel(element, place)) return code;
  ZInputChannel* channel = nullptr;
  if (m_mediator.GetInputChannel(place.device, m_path, place.number, channel)) return m_document.PassOn(element);
  if (!m_graph.inputChannels.try_emplace(place.id, channel).second) {
    // The graph has not taken this channel, as its id belongs to another one, so the reference
    // obtained from the mediator is given back here.
    channel->Release();
    return m_document.Refuse(element, codes.duplicateId);
  }
  ZLogger::RegisterObjectName(channel, place.id);
  return 0;
}

// The evaluations live in one map for all groups, so their ids must differ across groups, too. A
// group holds pointers to them in document order.
int EngineReader::ReadEvaluationGroup(xml::Cursor& element) {
  std::string id;
  if (int code = m_document.ReadAttribute(element, "id", id)) return code;
  std::vector<ZEngineEvaluation*> evaluations;
  for (xml::Cursor inside = element.Inside(); inside.Find("Evaluation");) {
    ZEngineEvaluation* evaluation = nullptr;
    if (ReadCall(inside, m_graph.evaluations, m_evaluations, evaluation)) return m_document.PassOn();
    evaluations.push_back(evaluation);
  }
  const auto [group, isNew] = m_graph.evaluationGroups.try_emplace(id, std::move(evaluations));
  if (!isNew) return m_document.Refuse(element, codes.duplicateId);
  ZLogger::RegisterObjectName(&group->second, id);
  return 0;
}

int EngineReader::ReadOperation(xml::Cursor& element) {
  ZEngineOperation* operation = nullptr;
  return ReadCall(element, m_graph.operations, m_operations, operation);
}

// Serves evaluations and operations alike. The function and its parameters are read now and the
// object is created without operands; the call is then noted in `unresolved` with two cursors, so
// that `Resolve` can go on behind the parameters and mark the element if the binding is refused.
template <class Kind>
int EngineReader::ReadCall(xml::Cursor& element, std::map<std::string, std::unique_ptr<Kind>>& calls, Calls& unresolved,
                           Kind*& call) {
  std::string id;
  if (int code = m_document.ReadAttribute(element, "id", id)) return code;
  xml::Cursor inside = element.Inside();
  ZEngineFunction* function = nullptr;
  if (int code = ReadFunction(inside, function)) return code;
  std::vector<double> parameters;
  if (int code = ReadParameters(inside, parameters)) return code;
  // NOLINTNEXTLINE(clang-analyzer-core.NonNullParamChecker): a refusal is never 0
  const auto [place, isNew] = calls.try_emplace(id, std::make_unique<Kind>(*function, std::move(parameters)));
  if (!isNew) return m_document.Refuse(element, codes.duplicateId);
  call = place->second.get();
  ZLogger::RegisterObjectName(call, id);
  unresolved.try_emplace(id, Call{call, element, inside});
  return 0;
}

int EngineReader::ReadFunction(xml::Cursor& inside, ZEngineFunction*& function) {
  if (int code = m_document.Find(inside, "Function")) return code;
  const std::string name = inside.Text();
  if (name.empty()) return m_document.Refuse(inside, codes.invalidContent);
  return m_mediator.GetFunctionLibrary().GetFunction(name, function) ? m_document.PassOn(inside) : 0;
}

int EngineReader::ReadParameters(xml::Cursor& inside, std::vector<double>& parameters) {
  while (inside.Find("Parameter")) {
    const std::optional<double> number = xml::ParseNumber(inside.Text());
    if (!number) return m_document.Refuse(inside, codes.invalidContent);
    parameters.push_back(*number);
  }
  return 0;
}

int EngineReader::ReadConstant(xml::Cursor& element) {
  std::string id;
  if (int code = m_document.ReadAttribute(element, "id", id)) return code;
  xml::Cursor inside = element.Inside();
  ZValueSource* source = nullptr;
  if (int code = ReadSource(inside, source)) return code;
  if (int code = m_document.Find(inside, "DataType")) return code;
  constexpr ZValueType types[] = {ZValueType::Scalar, ZValueType::Point, ZValueType::Pose};
  const auto type = std::ranges::find(types, inside.Text(), engine::TypeText);
  if (type == std::end(types)) return m_document.Refuse(inside, codes.invalidContent);
  Values values;
  if (int code = ReadValues(inside, *type, values)) return code;
  // `ReadValues` has used up the "Value" elements, so this search finds none either and reports
  // the missing element.
  if (values.empty()) return m_document.Find(inside, "Value");
  return Insert(element, std::make_unique<ZConstantTimeSequence>(values), *source);
}

// The type comes from the source, not from the document. Two or more initial values set the length
// themselves: three "Value" elements make a sequence of length 3. With one or none the length
// comes from "Length", or is 1 without it, and a sequence without initial values gets a single one
// with timestamp -1.
int EngineReader::ReadVariable(xml::Cursor& element) {
  std::string id;
  if (int code = m_document.ReadAttribute(element, "id", id)) return code;
  xml::Cursor inside = element.Inside();
  ZValueSource* source = nullptr;
  if (int code = ReadSource(inside, source)) return code;
  const ZValueType type = source->GetValueDataType();
  // A type without a size cannot be stored, and `ReadLength` divides by this size.
  if (SizeInMemory(type) == 0) return m_document.Refuse(inside, engineError.otherType);
  Values values;
  if (int code = ReadValues(inside, type, values)) return code;
  int length = static_cast<int>(values.size());
  if (length < 2) {
    if (int code = ReadLength(inside, type, length)) return code;
    if (values.empty()) values.push_back(CreateValue(type, -1));
  }
  return Insert(element, CreateVariableTimeSequence(std::move(values), length), *source);
}

int EngineReader::ReadSource(xml::Cursor& inside, ZValueSource*& source) {
  std::string id;
  if (int code = m_document.ReadReference(inside, "Source", id)) return code;
  source = m_graph.FindSource(id);
  return source ? 0 : m_document.Refuse(inside, engineError.unknownReference);
}

int EngineReader::ReadValues(xml::Cursor& inside, ZValueType type, Values& values) {
  while (inside.Find("Value")) {
    // Counts down from -1: three values get -1, -2 and -3, so each initial value has a negative
    // timestamp of its own.
    const std::int32_t timestamp = -static_cast<std::int32_t>(values.size()) - 1;
    values.push_back(CreateValue(type, timestamp));
    if (values.back()->ReadFrom(inside.Text(), timestamp)) return m_document.PassOn(inside);
  }
  return 0;
}

int EngineReader::ReadLength(xml::Cursor& inside, ZValueType type, int& length) {
  // A missing "Length" means 1, while one that is no integer becomes 0 and is refused below.
  const std::int64_t asked = inside.Find("Length") ? xml::ParseInteger<std::int64_t>(inside.Text()).value_or(0) : 1;
  // Dividing what is left avoids a product that could overflow. With 40 bytes an element and
  // nothing used yet, up to 26843545 elements are allowed. As no request beyond that passes,
  // `m_storage` never exceeds the limit, the subtraction cannot wrap, and the length fits an
  // `int`.
  const std::size_t most = (storageLimit - m_storage) / SizeInMemory(type);
  if (asked < 1 || std::cmp_greater(asked, most)) return m_document.Refuse(inside, codes.invalidContent);
  length = static_cast<int>(asked);
  m_storage += static_cast<std::size_t>(length) * SizeInMemory(type);
  return 0;
}

int EngineReader::Insert(xml::Cursor& element, std::unique_ptr<ZTimeSequence> sequence, ZValueSource& source) {
  const std::string id = element.Attribute("id");
  const auto [place, isNew] = m_graph.timeSequences.try_emplace(id, std::move(sequence));
  if (!isNew) return m_document.Refuse(element, codes.duplicateId);
  ZLogger::RegisterObjectName(place->second.get(), id);
  // Comes last, so that a sequence with a duplicate id never starts to follow its source.
  place->second->Follow(source);
  return 0;
}

int EngineReader::ReadOutputChannelGroup(xml::Cursor& element) {
  for (xml::Cursor inside = element.Inside(); inside.Find("OutputChannel");) {
    if (int code = ReadOutputChannel(inside)) return code;
  }
  return 0;
}

int EngineReader::ReadOutputChannel(xml::Cursor& element) {
  Channel place;
  if (int code = m_document.ReadChannel(element, place)) return code;
  xml::Cursor inside = element.Inside();
  ZValueSource* source = nullptr;
  if (int code = ReadSource(inside, source)) return code;
  std::unique_ptr<ZOutputChannel> created;
  if (m_mediator.GetOutputChannel(place.device, place.number, created)) return m_document.PassOn(element);
  const auto [channel, isNew] = m_graph.outputChannels.try_emplace(place.id, std::move(created));
  if (!isNew) return m_document.Refuse(element, codes.duplicateId);
  ZLogger::RegisterObjectName(channel->second.get(), place.id);
  if (channel->second->GetValueDataType() != source->GetValueDataType())
    return m_document.Refuse(inside, engineError.otherType);
  // Connected only after the types have been found equal; a channel refused for its type is in the
  // graph, but not attached.
  source->Attach(channel->second.get());
  return 0;
}

// Goes through the calls sorted by id, not in document order, which decides the error reported if
// several are wrong.
int EngineReader::Resolve(Calls& calls) {
  for (auto& [id, one] : calls) {
    std::vector<OperandReference> operands;
    if (int code = ResolveOperands(one.operands, operands)) return code;
    if (const engine::Verdict verdict = one.call->Bind(std::move(operands)); verdict != engine::Verdict::Accepted) {
      return m_document.Refuse(one.element, ErrorOf(verdict));
    }
    ZLogger::RegisterObjectName(&one.call->GetOperandList(), "operand list for '" + id + "'");
  }
  return 0;
}

int EngineReader::ResolveOperands(xml::Cursor& inside, std::vector<OperandReference>& operands) {
  while (inside.Next()) {
    OperandReference& operand = operands.emplace_back();
    if (inside.Name() == "Operand") {
      if (int code = ResolveOperand(inside, operand)) return code;
    } else if (inside.Name() == "OperandList") {
      // A list counts as one operand, whatever its length. An "Operand" a followed by an
      // "OperandList" of b and c gives two references, with one and two sources; an empty list
      // gives one without sources, and `Bind` has to judge it.
      operand.isList = true;
      for (xml::Cursor list = inside.Inside(); list.Find("Operand");) {
        if (int code = ResolveOperand(list, operand)) return code;
      }
    } else {
      return m_document.Refuse(inside, codes.invalidElement);
    }
  }
  return 0;
}

int EngineReader::ResolveOperand(xml::Cursor& element, OperandReference& operand) {
  std::string id;
  if (int code = m_document.ReadAttribute(element, "ref", id)) return code;
  // Only time sequences can be operands: the ids of channels or evaluations are not looked at.
  const auto sequence = m_graph.timeSequences.find(id);
  if (sequence == m_graph.timeSequences.end()) return m_document.Refuse(element, engineError.unknownReference);
  operand.sources.push_back(sequence->second.get());
  return 0;
}
