/*
 * Writes the initialisation document for the tests from a few values that they may override.
 * Settings gives the part for the cameras' device, and Document puts it among the other devices
 * and wires the channels. Texts go in without escaping, and tests search for pieces such as
 * ">20000<", so spelling and default values are relied on elsewhere.
 */
#pragma once

#include <string>
#include <vector>

#include "core/DocumentNamespaces.h"

// The settings of the device, as a client writes them.
struct MirelSetup {
  std::vector<std::string> cameras{"MRL-1"};
  std::string resampling = "linear";
  int cameraPeriod_us = 20000, triggerPeriod_us = 13000;
  bool withSimulatedDevice = false;

  // Has to stay above twice the number of cameras, or this output channel would share its number
  // with one of theirs.
  static constexpr int simulatedChannel = 100;

  std::string Settings() const {
    const auto period = [](int number) { return "<CyclePeriod_us>" + std::to_string(number) + "</CyclePeriod_us>"; };
    std::string text = "<Settings><Synchronisation>" + period(cameraPeriod_us) +
                       "</Synchronisation><ExternalSynchronisation>" + period(triggerPeriod_us);
    // All of these are written out as 0, because leaving one out is an error that the tests
    // provoke on purpose.
    for (const std::string flag : {"UseExternalClock", "InvertBNCClockIn", "UseBNCClockOut", "InvertBNCClockOut",
                                   "UseExternalOnOff", "InvertBNCOnOffIn", "UseBNCOnOffOut", "InvertBNCOnOffOut"}) {
      text += "<" + flag + ">0</" + flag + ">";
    }
    text += "<Resampling>" + resampling + "</Resampling></ExternalSynchronisation>";
    for (const std::string& camera : cameras) text += "<RLCamera><Identity>" + camera + "</Identity></RLCamera>";
    return text + "</Settings>";
  }

  // The simulated device comes first. Every channel of path 0 goes to the output channel of its number, and the
  // simulated device's number to one more. The client gets every diagnostic cycle.
  std::string Document() const {
    std::string inputs, outputs, channels;
    // The number to ties input, output and client channel together; from is the number the device
    // itself uses.
    const auto connect = [&](const std::string& device, int from, int to, const std::string& type) {
      const std::string number = std::to_string(to);
      inputs += "<InputChannel id=\"in" + number + "\" device=\"" + device + "\" nr=\"" + std::to_string(from) + "\"/>";
      outputs += "<OutputChannel id=\"out" + number + "\" device=\"client\" nr=\"" + number + "\"><Source ref=\"in" +
                 number + "\"/></OutputChannel>";
      channels += "<Channel><Number>" + number + "</Number><DataType>" + type + "</DataType></Channel>";
    };
    // Channel 0 is the time, then a pose and a single value follow for each camera. Two cameras
    // give 0 time, 1 6D, 2 1D, 3 6D and 4 1D, so the camera at position p has its pose in channel
    // 1 + 2p.
    for (int i = 0; i <= 2 * std::ssize(cameras); ++i) connect("mirel", i, i, i == 0 ? "time" : i % 2 ? "6D" : "1D");
    std::string devices = Device("Input", "mirel", "Z-Series Mirel driver", Settings() + "<Critical/>");
    if (withSimulatedDevice) {
      connect("simulated", 0, simulatedChannel, "1D");
      devices = Device("Input", "simulated", "Simulated input device") + devices;
    }
    return std::string("<Initialisation xmlns=\"") + initialisationNamespace + "\"><Input>" + devices +
           "</Input><Output>" +
           Device("Output", "client", "Tarn output driver",
                  "<Settings><DiagnosticCyclePeriod>0</DiagnosticCyclePeriod><ChannelGroup>" + channels +
                      "</ChannelGroup></Settings>") +
           "</Output><Control>" + Device("Control", "client", "Tarn control driver") +
           "</Control><Feedback/><Engine><Path>unbuffered</Path><InputChannelGroup>" + inputs +
           "</InputChannelGroup><OutputChannelGroup>" + outputs + "</OutputChannelGroup></Engine></Initialisation>";
  }

 private:
  static std::string Device(const std::string& kind, const std::string& id, const std::string& identity,
                            const std::string& rest = "<Settings/>") {
    return "<" + kind + "Device id=\"" + id + "\"><Identity>" + identity + "</Identity>" + rest + "</" + kind +
           "Device>";
  }
};
