#pragma once

#include <gtest/gtest.h>

#include <functional>

class wxFrame;

namespace support {

// A test that makes windows itself, on the display of support/Screen.h. An assertion of the toolkit fails it.
class WindowTest : public testing::Test {
 protected:
  WindowTest();
  ~WindowTest() override;

  // Lets the windows work until it holds, but not for ever.
  static bool Until(const std::function<bool()>& condition);

  wxFrame* frame;  // an empty one, not shown yet
};

}  // namespace support
