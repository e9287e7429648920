#include "engine/Operand.h"

#include "core/Dump.h"
#include "foundation/Catalogue.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"

namespace {

constexpr ErrorRow errors[] = {
    {109100, Cascade, "ZOperand::Update() Error  \n\t (ZCOREOPERAND_UPDATE)"},
    {109101, Root,
     "ZOperand::Update() Error  \n\t Argument is not a pointer to ZValueSource. (ZCOREOPERAND_UPDATE_BADSENDER)"},
    {109102, Root,
     "ZOperand::Update() Error  \n\t Argument does not announce a new value. (ZCOREOPERAND_UPDATE_BADEVENT)"},
    {109200, Cascade, "ZOperandList::CarryUpdate() Error  \n\t (ZCOREOPERANDLIST_CARRYUPDATE)"},
    {109201, Cascade, "ZOperandList::Reset() Error  \n\t (ZCOREOPERANDLIST_RESET)"}};
constexpr TraceNames names[] = {{1091, "ZOperand"}, {1092, "ZOperandList"}};

}  // namespace

extern const Catalogue operandCatalogue{errors, names};

int ZOperand::Update(ZAnyObject*) {
  if (m_updatedRound == m_parent->m_round) return 0;
  m_updatedRound = m_parent->m_round;
  return m_parent->CarryUpdate() ? Push(109100, this) : 0;
}

void ZOperandList::ForEachOperand(auto work) {
  ZOperand* operand = m_operands.get();
  for (const OperandReference& reference : m_references) {
    for (ZTimeSequence* source : reference.sources) work(*operand++, *source);
  }
}

ZOperandList::~ZOperandList() {
  ForEachOperand([](ZOperand& operand, ZTimeSequence& source) { source.Detach(&operand); });
  ZLogger::UnregisterObjectName(this);
}

void ZOperandList::Observe(std::vector<OperandReference> references) {
  m_references = std::move(references);
  std::size_t count = 0, emptyLists = 0;
  for (const OperandReference& reference : m_references) {
    count += reference.sources.size();
    emptyLists += reference.sources.empty();
  }
  m_operands = std::make_unique<ZOperand[]>(count);
  ForEachOperand([this](ZOperand& operand, ZTimeSequence& source) {
    operand.m_parent = this;
    source.Attach(&operand);
  });
  m_toWaitFor = static_cast<std::uint32_t>(count + emptyLists);
  Reset();
}

int ZOperandList::CarryUpdate() {
  if (--m_missing) return 0;
  return m_owner.CarryUpdate() ? Push(109200, this) : 0;
}

void ZOperandList::Reset() {
  ++m_round;
  m_missing = m_toWaitFor;
}

int ZOperandList::Dump(xml::Cursor element) const {
  xml::Cursor inside = BeginDump(element, "ZOperandList", this);
  inside.Add("m_missing", m_missing);
  inside.Add("m_children");
  xml::Cursor children = inside.Inside();
  for (const OperandReference& reference : m_references) {
    children.Add(reference.isList ? "ZOperandList" : "ZOperand");
    xml::Cursor sources = children.Inside();
    for (const ZTimeSequence* source : reference.sources) {
      sources.Add("m_source");
      sources.SetAttribute("ptr", AddressText(source));
    }
  }
  return 0;
}
