/*
 * Checks the tooltip that a StatusDisplay composes from its network and probe counts.
 */
#include "apps/tarn/StatusDisplay.h"

#include <gtest/gtest.h>

TEST(StatusDisplay, SpellsOutWhatIsThere) {
  struct Case {
    int controllers, cameras, wands, tesselProbes;
    const char* tooltip;
  };
  // Zero takes the plural, and probes of a kind that is absent get no line. Network counts stop at
  // 4, so 10 and 5 both show as 4, while 12 wands stay 12.
  for (const Case& expected : {Case{0, 0, 0, 0, "Z-Network\n0 controllers - 0 cameras"},
                               {1, 1, 0, 0, "Z-Network\n1 controller - 1 camera"},
                               {3, 2, 1, 2, "Z-Network\n3 controllers - 2 cameras\n1 Wand\n2 TesselProbes"},
                               {10, 5, 12, 1, "Z-Network\n4 controllers - 4 cameras\n12 Wands\n1 TesselProbe"}}) {
    tarn::StatusDisplay display;
    display.SetNetwork(expected.controllers, expected.cameras);
    display.SetProbes(expected.wands, expected.tesselProbes);
    EXPECT_EQ(display.GetTooltip(), expected.tooltip);
  }
}
