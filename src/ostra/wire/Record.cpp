/*
 * Runs the operation attached to a record and passes a change on to the record's observers; beside
 * that, it checks values against expected ones. Operate answers 0 when all went well and otherwise
 * what Raise or Push returns. The comparisons answer with a bool and share one error row for what
 * they find.
 */
#include "ostra/wire/Record.h"

#include <cmath>

#include "foundation/Catalogue.h"
#include "foundation/ErrorHandler.h"
#include "foundation/Raise.h"

// The caller supplies both error numbers, so each kind of record reports under its own. Having no
// operation is an error, not a silent success.
int OperationHolder::Operate(ZAnyObject& record, int noOperation, int operating) {
  if (!m_operation) return Raise(noOperation, &record);
  // Starts at 0, so an operation that leaves it alone counts as no change and the observers are
  // not bothered.
  int changed = 0;
  if (m_operation->Execute(changed)) return Push(operating, &record);
  if (!changed) return 0;
  // The hint has to be set before Notify, so that it is in place when the observers are told.
  record.SetChanged(newValues);
  return record.Notify() ? Push(operating, &record) : 0;
}

namespace comparison {
namespace {

// Has no text of its own: AreEqual and Fails supply one, while Holds raises the bare row.
constexpr ErrorRow mismatch{6, Root, nullptr};

}  // namespace

bool Holds(bool condition) {
  if (!condition) Raise(mismatch);
  return condition;
}

bool AreEqual(const std::string& field, unsigned current, unsigned expected) {
  if (current == expected) return true;
  GetErrorHandler().SetRootError(mismatch, field + " mismatch:\n \t current value = " + std::to_string(current) +
                                               " | expected value = " + std::to_string(expected));
  return false;
}

bool AreNear(double current, double expected, double tolerance) {
  return Holds(std::abs(expected) - tolerance < std::abs(current) &&
               std::abs(current) < std::abs(expected) + tolerance);
}

bool Fails(const std::string& text) {
  GetErrorHandler().SetError(mismatch, text + "IsEqual() failed:");
  return false;
}

}  // namespace comparison
