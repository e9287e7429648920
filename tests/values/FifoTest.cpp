/*
 * Checks the two ring buffers for values: the fifo, which gives the oldest first and refuses what
 * does not fit, and the circular buffer, which gives the newest first and overwrites the oldest.
 * The last test counts heap allocations, since both get their storage once and reuse it.
 */
#include <gtest/gtest.h>

#include "foundation/ErrorHandler.h"
#include "math/Allocations.h"
#include "values/CircularValueBuffer.h"
#include "values/ValueBufferFifo.h"
#include "values/ValueCycle.h"

namespace {

ZValue1D Scalar(double number) {
  ZValue1D value;
  value.SetValue(number);
  return value;
}

TEST(Fifo, WrapsAndRefusesWhatDoesNotFit) {
  ZFifo<std::int64_t> fifo(3);
  EXPECT_EQ(fifo.PopFront(), 1270002);
  for (std::int64_t item : {1, 2, 3}) EXPECT_EQ(fifo.PushBack(item), 0);
  // The full buffer is reported before the null pointer; the same call gives 1270001 once there is
  // a place.
  EXPECT_EQ(fifo.PushBack(nullptr), 1270000);
  EXPECT_EQ(fifo.PopFront(), 0);
  EXPECT_EQ(fifo.PushBack(nullptr), 1270001);
  // Goes into the place that 1 has left, so indices 0 to 2 now give 2, 3 and 4.
  EXPECT_EQ(fifo.PushBack(4), 0);
  for (int i = 0; i < 3; ++i) EXPECT_EQ(*fifo.Get(i), i + 2);
  EXPECT_FALSE(fifo.Get(3));
  EXPECT_FALSE(fifo.Get(-1));

  // Keeps the oldest two, 2 and 3, and drops 4.
  fifo.Truncate(2);
  EXPECT_EQ(fifo.GetCount(), 2);
  EXPECT_EQ(*fifo.Front(), 2);
  // A new capacity empties the fifo.
  fifo.SetCapacity(1);
  EXPECT_FALSE(fifo.Front());
  EXPECT_EQ(fifo.PushBack(5), 0);
  EXPECT_EQ(fifo.PushBack(6), 1270000);
  EXPECT_EQ(ZFifo<int>(-1).PushBack(1), 1270000);
}

TEST(Fifo, HoldsValuesOfOneKind) {
  for (int type = 1; type <= 5; ++type) {
    const auto fifo = CreateValueBufferFifo(ZValueType{type}, 2);
    ASSERT_TRUE(fifo);
    EXPECT_EQ(fifo->GetType(), ZValueType{type});
    // type % 5 + 1 is a different valid kind: 1 gives 2, and 5 gives 1.
    EXPECT_EQ(fifo->PushBack(CreateValue(ZValueType{type % 5 + 1}, 0).get()), 1270001);
    EXPECT_EQ(GetErrorHandler().GetRootError(), 1270001);
    EXPECT_EQ(fifo->GetCount(), 0);
    EXPECT_EQ(fifo->PushBack(CreateValue(ZValueType{type}, 8).get()), 0);
    EXPECT_EQ(fifo->Front()->GetTimestamp(), 8);
  }
  EXPECT_FALSE(CreateValueBufferFifo(ZValueType{0}, 2));
}

TEST(Fifo, CopiesCyclesDeeply) {
  ZFifo<ZValueCycle> fifo(2);
  ZValueCycle cycle;
  cycle.Add1D().SetValue(1);
  EXPECT_EQ(fifo.PushBack(cycle), 0);
  // Changes the original after the push; the stored copy must keep its 1.
  cycle.scalars[0].SetValue(2);
  EXPECT_EQ(fifo.Front()->scalars[0].GetValue(), 1);
}

TEST(CircularValueBuffer, GivesTheNewestFirst) {
  ZCircularValueBuffer buffer(ZValueType::Scalar, 3);
  // A new buffer is already full of values, whose timestamps -1, -2 and -3 stand for ages not yet
  // reached.
  for (int age = 0; age < 3; ++age) EXPECT_EQ(buffer.Get(age)->GetTimestamp(), -(age + 1));
  // The fourth value overwrites the first, so ages 0 to 2 give 4, 3 and 2, even after the refused
  // push.
  for (double number : {1, 2, 3, 4}) EXPECT_EQ(buffer.PushFront(Scalar(number)), 0);
  EXPECT_EQ(buffer.PushFront(ZValue3D()), 1272000);
  EXPECT_EQ(GetErrorHandler().GetRootError(), 107500);
  for (int age = 0; age < 3; ++age) EXPECT_EQ(buffer.Get(age)->GetValue(), 4 - age);
  EXPECT_FALSE(buffer.Get(3));
  EXPECT_FALSE(buffer.Get(-1));

  EXPECT_EQ(ZCircularValueBuffer().PushFront(Scalar(1)), 1272000);
  EXPECT_EQ(ZCircularValueBuffer(ZValueType{9}, 3).GetCapacity(), 0);
}

TEST(Values, AreMadeInOnePieceAndMovedWithoutTheHeap) {
  int before = Allocations();
  ZValueBufferFifo6D fifo(1000);
  // One block for all 1000 poses.
  EXPECT_EQ(Allocations() - before, 1);

  ZCircularValueBuffer buffer(ZValueType::Pose, 1000);
  before = Allocations();
  ZValue6D pose;
  pose.SetFrame(math::Frame() * pose.GetFrame());
  // As many rounds as the circular buffer has places, so each is written once.
  for (int i = 0; i < 1000; ++i) {
    fifo.PushBack(&pose);
    buffer.PushFront(*fifo.Front());
    fifo.PopFront();
  }
  EXPECT_EQ(Allocations() - before, 0);
}

}  // namespace
