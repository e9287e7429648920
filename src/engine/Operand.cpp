/*
 * Dumps the operands of a function call and reports failures that arise when one of them gets a
 * new value. Whether an operand is up to date follows from two round numbers, its own and the
 * call's, so a reset of the call makes all its operands stale without visiting them.
 */
#include "engine/Operand.h"

#include <ranges>

#include "engine/FunctionCall.h"
#include "engine/TimeSequence.h"
#include "foundation/Catalogue.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "xml/Dump.h"

namespace {

constexpr struct {
  ErrorRow updating{109100, Cascade, "ZOperand::Update() Error  \n\t (ZCOREOPERAND_UPDATE)"};
  ErrorRow badSender{
      109101, Root,
      "ZOperand::Update() Error  \n\t Argument is not a pointer to ZValueSource. (ZCOREOPERAND_UPDATE_BADSENDER)"};
  ErrorRow badEvent{
      109102, Root,
      "ZOperand::Update() Error  \n\t Argument does not announce a new value. (ZCOREOPERAND_UPDATE_BADEVENT)"};
  ErrorRow carryingUpdate{109200, Cascade, "ZOperandList::CarryUpdate() Error  \n\t (ZCOREOPERANDLIST_CARRYUPDATE)"};
  ErrorRow resetting{109201, Cascade, "ZOperandList::Reset() Error  \n\t (ZCOREOPERANDLIST_RESET)"};
} error;
constexpr TraceNames names[] = {{1091, "ZOperand"}, {1092, "ZOperandList"}};

void AddPointer(xml::Cursor& inside, const char* name, const void* object) {
  inside.Add(name);
  inside.SetAttribute("ptr", AddressText(object));
}

void DumpOperands(xml::Cursor& inside, const OperandReference& reference, const void* parent,
                  const ZEngineFunctionCall& owner) {
  // Holds for each reference, not for the whole dump: a list of 2500 shows its first 1000, while
  // m_updatedChildrenCount may still say 2500.
  constexpr int mostDumped = 1000;  // hundreds of thousands would hold the core for seconds
  // Taken by reference, so that &source is the slot in the list: it differs for each operand, even
  // if two name the same sequence, and stays the same from dump to dump.
  for (ZTimeSequence* const& source : reference.sources | std::views::take(mostDumped)) {
    inside.Add("ZAbstractOperand");
    xml::Cursor operand = BeginDump(inside, "ZOperand", &source);
    AddPointer(operand, "m_parent", parent);
    AddPointer(operand, "m_source", source);
    if (source->HasUpdated(owner)) operand.Add("m_updated");
  }
}

}  // namespace

extern const Catalogue operandCatalogue{error, names};

// Rounds start at 1 and m_updatedRound at 0, so a new operand counts as not updated. It must have
// a call; a default operand has none.
bool ZOperand::IsUpdated() const { return m_updatedRound == m_call->m_round; }

int ZOperand::PushFailure() const {
  // The list's row goes first, so that the trail leads from the call outwards to the operand.
  Push(error.carryingUpdate, &m_call->GetOperandList());
  return Push(error.updating, this);
}

ZOperandList::~ZOperandList() { ZLogger::UnregisterObjectName(this); }

int ZOperandList::Dump(xml::Cursor element, const ZEngineFunctionCall& owner, std::uint32_t updatedCount) const {
  xml::Cursor inside = BeginDump(element, "ZOperandList", this);
  AddPointer(inside, "m_owner", &owner);
  inside.Add("m_updatedChildrenCount", updatedCount);
  inside.Add("m_children");
  xml::Cursor children = inside.Inside();
  for (const OperandReference& reference : m_references) {
    if (reference.isList) {
      children.Add("ZAbstractOperand");
      // The address of the reference identifies the nested list, here and as the parent of its
      // operands.
      xml::Cursor list = BeginDump(children, "ZOperandList", &reference);
      AddPointer(list, "m_owner", this);
      list.Add("m_children");
      xml::Cursor operands = list.Inside();
      DumpOperands(operands, reference, &reference, owner);
    } else {
      DumpOperands(children, reference, this, owner);
    }
  }
  return 0;
}
