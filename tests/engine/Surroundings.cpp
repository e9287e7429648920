/*
 * Registers the members of Surroundings with the mediator, then initialises the four device
 * interfaces from small generated sections. Each must reach the state INITIALISED. RunActions
 * later empties the queue by hand, so a test decides when waiting actions run.
 */
#include "engine/Surroundings.h"

#include <gtest/gtest.h>

namespace {

std::string Section(const std::string& name, const std::string& identity, const std::string& id) {
  return "<" + name + "><" + name + "Device id=\"" + id + "\"><Identity>" + identity + "</Identity><Settings/></" +
         name + "Device></" + name + ">";
}

}  // namespace

Surroundings::Surroundings() {
  ZInitialisationMediator::Create(
      {core, queue, functionLibrary, m_calibrationLibrary, input, output, control, feedback, {&unbuffered, &buffered}});
  const auto initialise = [](ZDeviceInterface& interface, std::string section) {
    interface.Initialise(section);
    EXPECT_EQ(interface.GetStateName(), "INITIALISED") << section;
  };
  initialise(input, Section("Input", "Camera", "camera"));
  initialise(output, Section("Output", "Recorder", "recorder"));
  initialise(feedback, Section("Feedback", "Lamp", "lamp"));
  initialise(control, Section("Control", "Console", "console"));
}

int Surroundings::RunActions() {
  int count = 0;
  // Front is asked anew in each round, so an action queued by another one runs and counts too.
  for (; queue.Front(); ++count) {
    EXPECT_EQ(queue.Front()->Execute(), 0);
    queue.Pop();
  }
  return count;
}
