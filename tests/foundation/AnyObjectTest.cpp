/*
 * Checks how objects are created and cloned by class number, and how a subject tells its
 * observers. Part serves both: it copies a value, counts its updates and answers whatever result a
 * test gives it.
 */
#include "foundation/AnyObject.h"

#include <gtest/gtest.h>

#include "foundation/ErrorHandler.h"

namespace {

struct Part : Registered<Part, 14000, "Part"> {
  void CopyFrom(const ZAnyObject* other) override { value = static_cast<const Part*>(other)->value; }
  // The call is counted even when the answer is a failure.
  int Update(ZAnyObject*) override { return ++updates, result; }
  int value = 0, updates = 0, result = 0;
};
struct Special : Registered<Special, 14001, "Special", Part> {};
// Claims the number of Special on purpose, and is registered after it.
struct Impostor : Registered<Impostor, 14001, "Impostor"> {};
struct Unknown : Registered<Unknown, 14002, "Unknown"> {};

}  // namespace

TEST(ClassRegistry, CreatesByNumber) {
  for (const auto* descriptor : {&Part::descriptor, &Special::descriptor, &Impostor::descriptor}) {
    ZAnyObject::RegisterClass(*descriptor);
  }
  EXPECT_STREQ(ZAnyObject::CreateObject(14001)->GetClassName(), "Special") << "the first class of a number stays";
  for (const int id : {-1, 15000, 14002}) EXPECT_FALSE(ZAnyObject::CreateObject(id)) << id;

  Special special;
  special.value = 7;
  EXPECT_EQ(static_cast<Part&>(*special.Clone()).value, 7);
  // Unknown is never registered, so it cannot be cloned and is not even of kind 10.
  EXPECT_FALSE(Unknown().Clone());
  EXPECT_TRUE(special.IsKindOf(14000) && special.IsKindOf(14001) && special.IsKindOf(10));
  EXPECT_FALSE(ZAnyObject::IsKindOf(14000, 14001) || ZAnyObject::IsKindOf(10, 14000) || Unknown().IsKindOf(10));
}

TEST(Observers, AreToldInOrderUntilOneFails) {
  Part subject, a, b, c;
  // Attaching c twice must not call for two detachments: one Detach below silences it.
  for (Part* observer : {&a, &b, &c, &c}) subject.Attach(observer);
  subject.SetChanged(1);
  b.result = 5;
  EXPECT_EQ(subject.Notify(), 1001);
  EXPECT_EQ(GetErrorHandler().GetErrorCode(99), 1001);
  EXPECT_EQ(a.updates + b.updates + c.updates, 2);
  // A failed round leaves the change pending, and only a round without failure clears it.
  EXPECT_TRUE(subject.HasChanged());
  subject.Detach(&c);
  b.result = 0;
  EXPECT_EQ(subject.Notify(), 0);
  EXPECT_EQ(c.updates, 0);
  EXPECT_FALSE(subject.HasChanged());
}
