#include <gtest/gtest.h>

#include "support/OwnNetwork.h"

// A test program defines this to start the modules that it tests.
[[gnu::weak]] void StartTestedModules() {}

int main(int argumentCount, char** arguments) {
  testing::InitGoogleTest(&argumentCount, arguments);
  if (!testing::GTEST_FLAG(list_tests)) {
    support::EnterOwnNetwork();
    StartTestedModules();
  }
  return RUN_ALL_TESTS();
}
