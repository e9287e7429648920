/*
 * Checks that ShortList keeps its order through removals, and that it can be filled again after
 * all items are gone.
 */
#include "foundation/ShortList.h"

#include <gtest/gtest.h>

namespace {

std::vector<int> Items(const ShortList<int>& list) {
  std::vector<int> items;
  for (std::size_t i = 0; i < list.size(); ++i) items.push_back(list[i]);
  return items;
}

TEST(ShortList, KeepsTheOrderOfWhatStays) {
  ShortList<int> list;
  for (int item = 1; item < 7; ++item) list.Add(item);
  // Taken before the removal, the copy must still have all six items, so the two lists may not
  // share their storage.
  const ShortList<int> copy = list;
  list.RemoveIf([](int item) { return item % 2 == 0; });
  EXPECT_EQ(Items(list), std::vector({1, 3, 5}));
  EXPECT_EQ(Items(copy), std::vector({1, 2, 3, 4, 5, 6}));
  list.RemoveIf([](int item) { return item > 1; });
  list.Add(7);
  EXPECT_EQ(Items(list), std::vector({1, 7}));
  list.RemoveIf([](int) { return true; });
  EXPECT_TRUE(list.empty());
  list.Add(8);
  list.Add(9);
  EXPECT_EQ(Items(list), std::vector({8, 9}));
}

}  // namespace
