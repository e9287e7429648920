/*
 * Tests a bypass that carries values from the camera's channels to implicit channels of an output
 * device. The mapping is announced and then initialised; from then on, what the camera publishes
 * reaches the recorder until Disable.
 */
#include "engine/EngineBypass.h"

#include <gtest/gtest.h>

#include "engine/Surroundings.h"

namespace {

// Input channel, output group and output channel. Channel 1 carries a point and channel 4 a
// scalar, hence the types 2 and 1 at the recorder.
const std::vector<ZEngineBypass::Mapping> mapping{{1, -1, -10}, {4, -2, -11}};

TEST(EngineBypass, CarriesChannelsToImplicitOnes) {
  Surroundings surroundings;
  Recorder& recorder = *surroundings.recorder;
  ZEngineBypass bypass(*surroundings.camera, 0, "Recorder");
  bypass.Announce(mapping);
  EXPECT_EQ(ZInitialisationMediator::GetInstance()->GetImplicitBytesPerCycle(), sizeof(ZValue3D) + sizeof(ZValue1D));
  EXPECT_EQ(bypass.Initialise(mapping), 0);
  EXPECT_EQ(bypass.Initialise(mapping), 135002);
  EXPECT_EQ(recorder.defined, (std::vector<std::array<int, 3>>{{-1, -10, 2}, {-2, -11, 1}}));
  surroundings.camera->Publish(4, 3);
  bypass.Disable();
  surroundings.camera->Publish(4, 4);
  EXPECT_EQ(recorder.sent, (std::vector<std::pair<int, double>>{{-11, 3}}));

  // When the second group is refused, the whole initialisation fails and nothing more is sent.
  recorder.refusedGroup = -2;
  EXPECT_EQ(bypass.Initialise(mapping), 135000);
  surroundings.camera->Publish(4, 5);
  EXPECT_EQ(recorder.sent.size(), 1u);
}

// The channels are taken all the same, so that nobody else gets them.
TEST(EngineBypass, DoesWithoutAnOutputDevice) {
  Surroundings surroundings;
  ZEngineBypass bypass(*surroundings.camera, 0, "Nobody");
  EXPECT_EQ(bypass.Initialise(mapping), 0);
  EXPECT_EQ(bypass.Initialise(mapping), 135002);
  EXPECT_EQ(surroundings.camera->Publish(4, 3), 0);
  bypass.Disable();
  ZInitialisationMediator::Destroy();
  EXPECT_EQ(bypass.Initialise(mapping), 135001);
}

}  // namespace
