/*
 * Holds the newest values of one source in a ring buffer and passes each update on. The source
 * calls Update with itself as the subject; the variable kind stores the value in front, the
 * constant kind keeps its items, and both then call Notify, which runs the operands first and
 * tells the observers after. Follow has to come before the first Update, because the subject is
 * compared with the source kept there. Results are 0 for success, and a failure adds a row at each
 * level it passes.
 */
#include "engine/TimeSequence.h"

#include <algorithm>
#include <sstream>

#include "engine/FunctionCall.h"
#include "foundation/AnyObjectErrors.h"
#include "foundation/Catalogue.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "xml/Dump.h"

namespace {

// The first four digits of an error number are the id of its class in the table of names below:
// 108302 belongs to 1083.
constexpr struct {
  ErrorRow notifying{108100, Cascade, "ZTimeSequence::Notify() Error  \n\t (ZCORETIMESEQUENCE_NOTIFY)"};
  ErrorRow noSuchItem{
      108101, Root,
      "ZTimeSequence::GetValueItem() Error  \n\t Index out of bounds. (ZCORETIMESEQUENCE_GETVALUEITEM_OUTOFBOUNDS)"};

  struct {
    ErrorRow badSender{108200, Root,
                       "ZConstantTimeSequence::Update() Error  \n\t Argument is not a pointer to ZValueSource. "
                       "(ZCORECONSTANTTIMESEQUENCE_UPDATE_BADSENDER)"};
    ErrorRow badEvent{108201, Root,
                      "ZConstantTimeSequence::Update() Error  \n\t Argument does not announce a new value. "
                      "(ZCORECONSTANTTIMESEQUENCE_UPDATE_BADEVENT)"};
    ErrorRow updating{108202, Cascade,
                      "ZConstantTimeSequence::Update() Error  \n\t (ZCORECONSTANTTIMESEQUENCE_UPDATE)"};
  } constant;

  struct {
    ErrorRow badSender{108300, Root,
                       "ZVariableTimeSequence::Update() Error  \n\t Argument is not a pointer to ZValueSource. "
                       "(ZCOREVARIABLETIMESEQUENCE_UPDATE_BADSENDER)"};
    ErrorRow badEvent{108301, Root,
                      "ZVariableTimeSequence::Update() Error  \n\t Argument does not announce a new value. "
                      "(ZCOREVARIABLETIMESEQUENCE_UPDATE_BADEVENT)"};
    ErrorRow updating{108302, Cascade,
                      "ZVariableTimeSequence::Update() Error  \n\t (ZCOREVARIABLETIMESEQUENCE_UPDATE)"};
    ErrorRow resetting{108303, Cascade, "ZVariableTimeSequence::Reset() Error  \n\t (ZCOREVARIABLETIMESEQUENCE_RESET)"};
  } variable;
} error;

constexpr int variableId = 1083;
enum Trace { Resetting = 1 };
constexpr TraceNames names[] = {{1081, "ZTimeSequence"},
                                {1082, "ZConstantTimeSequence"},
                                {variableId, "ZVariableTimeSequence", {{Resetting, "Reset()"}}}};

}  // namespace

// A const object at namespace scope is local to its file by default; extern makes it visible to
// others.
extern const Catalogue timeSequenceCatalogue{error, names};

// The list must not be empty, as front() is read before anything else happens.
ZTimeSequence::ZTimeSequence(const InitialValues& values, int length)
    : ZCircularValueBuffer(values.front()->GetType(), length) {
  Fill(values);
}

ZTimeSequence::~ZTimeSequence() { ZLogger::UnregisterObjectName(this); }

void ZTimeSequence::Fill(const InitialValues& values) {
  const int last = static_cast<int>(values.size()) - 1;
  // With 2 values and a capacity of 4 the items take values 0, 1, 1, 1 and the stamps -1, -2, -3,
  // -4. Values beyond the capacity are ignored.
  for (int age = 0; age < GetCapacity(); ++age) {
    Get(age)->Assign(*values[static_cast<std::size_t>(std::min(age, last))]);
    Get(age)->SetTimestamp(-(age + 1));
  }
}

// Has no range check of its own: Get answers null for an age that is out of bounds.
int ZTimeSequence::GetValueItem(int age, const ZValue*& value) const {
  value = Get(age);
  return value ? 0 : Raise(error.noSuchItem, this);
}

void ZTimeSequence::Follow(ZValueSource& source) {
  m_source = &source;
  source.Attach(this);
}

// Stops at the first that fails.
int ZTimeSequence::Notify() {
  // Observers hear of a value only after all operands have taken it; if one fails, they are not
  // told.
  if (!m_operands.All([](ZOperand& operand) { return operand.Update() == 0; })) return PushFailure();
  if (GetObservers().empty()) return 0;
  // The event stands only while the observers are told. It is taken back before the result is
  // looked at, so a refusal leaves no stale event behind.
  ZAnyObject::SetChanged(updateEvent);
  const bool accepted = UpdateObservers();
  ZAnyObject::SetChanged(static_cast<int>(SourceEvent::Nothing));
  return accepted ? 0 : PushFailure();
}

int ZTimeSequence::PushFailure() const {
  Push(objectError.notifying, this);  // as ZAnyObject::Notify does
  return Push(error.notifying, this);
}

// False also for a call that was never attached as an operand.
bool ZTimeSequence::HasUpdated(const ZEngineFunctionCall& call) const {
  for (std::size_t i = 0; i < m_operands.size(); ++i) {
    if (m_operands[i].IsOf(call)) return m_operands[i].IsUpdated();
  }
  return false;
}

int ZTimeSequence::Dump(xml::Cursor element) const {
  constexpr int mostDumped = 1000;  // a million would hold the core for seconds
  xml::Cursor inside = BeginDump(element, "ZTimeSequence", this);
  // The true capacity, even where fewer items follow: a length of 5000 is written as 5000, with
  // 1000 values after it.
  inside.Add("m_length", GetCapacity());
  inside.Add("m_circularBufferStart", 0);  // the newest comes first
  inside.Add("m_circularBuffer");
  xml::Cursor items = inside.Inside();
  for (int age = 0; age < std::min(GetCapacity(), mostDumped); ++age) {
    std::ostringstream text;
    Get(age)->WriteOn(text);
    items.Add("ZValue", text.str());
  }
  return 0;
}

// The capacity equals the number of values, so none is repeated or dropped.
ZConstantTimeSequence::ZConstantTimeSequence(const InitialValues& values)
    : ZTimeSequence(values, static_cast<int>(values.size())) {}

// The source's value is not read; its arrival only sets off Notify, with the items unchanged.
int ZConstantTimeSequence::Update(ZAnyObject* subject) {
  if (!subject || subject != GetSource()) return Raise(error.constant.badSender, this);
  return Notify() ? Push(error.constant.updating, this) : 0;
}

namespace {

// Every value that the engine computes with passes through Update, so all that it calls is inlined there.
template <class T>
class ZVariableTimeSequence final : public ZTimeSequence {
 public:
  // The base is built before the members, so it has copied from the list by the time the list is
  // moved away.
  ZVariableTimeSequence(InitialValues values, int length)
      : ZTimeSequence(values, length), m_initialValues(std::move(values)) {}
  [[gnu::flatten]] int Update(ZAnyObject* subject) override {
    if (!subject || subject != GetSource()) return Raise(error.variable.badSender, this);
    const ZValue* value = GetSource()->GetValue();
    if (!value) return Raise(error.variable.badEvent, this);
    // If the push fails, Notify is skipped, so nobody is told of a value that was not stored.
    return PushFront<T>(*value) || Notify() ? Push(error.variable.updating, this) : 0;
  }
  void Reset() override {
    LogTrace(variableId, Resetting, this);
    // Rewrites the items as the constructor did, negative stamps included. Notify is not called,
    // so operands and observers learn nothing until the next update.
    Fill(m_initialValues);
  }

 private:
  const InitialValues m_initialValues;
};

}  // namespace

std::unique_ptr<ZTimeSequence> CreateVariableTimeSequence(ZTimeSequence::InitialValues values, int length) {
  // The type of the first value picks T for the whole list. It is read before the lambda moves the
  // list out.
  return ForValueType<std::unique_ptr<ZTimeSequence>>(values.front()->GetType(), [&]<class T>(std::type_identity<T>) {
    return std::make_unique<ZVariableTimeSequence<T>>(std::move(values), length);
  });
}
