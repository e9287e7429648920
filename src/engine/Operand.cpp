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

ZOperand::ZOperand(ZOperandListOwner& parent, ZTimeSequence& source) : m_parent(parent), m_source(&source) {
  m_source->Attach(this);
}

ZOperand::~ZOperand() {
  m_source->Detach(this);
  ZLogger::UnregisterObjectName(this);
}

int ZOperand::Update(ZAnyObject*) {
  if (m_updated) return 0;
  m_updated = true;
  return m_parent.CarryUpdate() ? Push(109100, this) : 0;
}

int ZOperand::Dump(xml::Cursor element) const {
  xml::Cursor inside = BeginDump(element, "ZOperand", this);
  inside.Add("m_parent");
  inside.SetAttribute("ptr", AddressText(&m_parent));
  inside.Add("m_source");
  inside.SetAttribute("ptr", AddressText(m_source));
  if (m_updated) inside.Add("m_updated");
  return 0;
}

ZOperandList::~ZOperandList() { ZLogger::UnregisterObjectName(this); }

ZOperand& ZOperandList::Add(ZTimeSequence& source) {
  auto operand = std::make_unique<ZOperand>(*this, source);
  ZOperand& added = *operand;
  m_children.push_back(std::move(operand));
  m_sources.push_back(&source);
  return added;
}

ZOperandList& ZOperandList::AddList() {
  auto list = std::make_unique<ZOperandList>(static_cast<ZOperandListOwner&>(*this));
  ZOperandList& added = *list;
  m_children.push_back(std::move(list));
  return added;
}

int ZOperandList::CarryUpdate() {
  if (++m_updatedChildrenCount != m_children.size()) return 0;
  return m_owner.CarryUpdate() ? Push(109200, this) : 0;
}

void ZOperandList::Reset() {
  for (const auto& child : m_children) child->Reset();
  m_updatedChildrenCount = 0;
}

int ZOperandList::Dump(xml::Cursor element) const {
  xml::Cursor inside = BeginDump(element, "ZOperandList", this);
  inside.Add("m_owner");
  inside.SetAttribute("ptr", AddressText(&m_owner));
  inside.Add("m_updatedChildrenCount", static_cast<std::int64_t>(m_updatedChildrenCount));
  inside.Add("m_children");
  xml::Cursor children = inside.Inside();
  for (const auto& child : m_children) {
    children.Add("ZAbstractOperand");
    child->Dump(children);
  }
  return 0;
}
