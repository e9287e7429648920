#pragma once

#include <string>

#include "legacy/tree/NodeData.h"

namespace classic {

const char* GetNetworkStateName(int state);                    // never translated; empty for a number that is no state
std::string GetStateName(const legacy::ZOstraNodeData& node);  // empty for a node that has no states

enum class Command { Init, Start, Stop, Acknowledge };
constexpr Command commands[] = {Command::Init, Command::Start, Command::Stop, Command::Acknowledge};

// What the user may do in a state of the network.
bool IsOffered(Command command, int state);
constexpr bool AreMenusOffered(int state) { return state != legacy::Measuring; }

}  // namespace classic
