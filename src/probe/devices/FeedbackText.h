#pragma once

#include <optional>
#include <string_view>

class ZProbeConnection;

// The channels of one probe, and what they take. Words count wherever they stand; times are milliseconds.
enum ProbeChannel {
  ThreeColouredLedChannel,  // any of ORANGE, RED, ACTIVATE and DEACTIVATE
  LedChannel,               // LED,ACQUISITION or LED,EXTERIORBUTTON, and then ,activeTime,offTime,onTime
  BeeperChannel,            // BEEP,totalTime and then any number of ,tone,time
  channelsPerProbe
};

// Whether the text activates the three-coloured LED or deactivates it; none where it does neither.
std::optional<bool> ReadActivation(int channel, std::string_view text);

// Gives the connection the commands that a text stands for. False for a text that the channel does not take.
bool ApplyFeedbackText(ZProbeConnection& connection, int channel, std::string_view text);
