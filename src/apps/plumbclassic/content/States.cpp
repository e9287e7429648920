/*
 * Turns state numbers into the words shown for them and decides which commands each network state
 * allows.
 */
#include "apps/plumbclassic/content/States.h"

#include "legacy/tree/Translate.h"

namespace classic {

using namespace legacy;

const char* GetNetworkStateName(int state) {
  // The position in the table is the state's number, so the order must match that of the
  // constants.
  constexpr const char* names[] = {"Looking for Tarn", "Looking for devices", "Idle", "Ready", "Measure", "Error",
                                   "Undefined"};
  return state >= 0 && state < std::ssize(names) ? names[state] : "";
}

std::string GetStateName(const ZOstraNodeData& node) {
  switch (node.GetType()) {
    case NodeType::Network: return GetNetworkStateName(node.GetState());
    case NodeType::Controller: return Translate(GetControllerStateText(node.GetDeviceState()));
    case NodeType::Camera: return Translate(GetCameraStateText(node.GetDeviceState()));
    default: return "";
  }
}

bool IsOffered(Command command, int state) {
  switch (command) {
    // A system that is Ready may be initialised again, for instance with new settings.
    case Command::Init: return state == Idle || state == Ready;
    case Command::Start: return state == Ready;
    case Command::Stop: return state == Measuring;
    case Command::Acknowledge: return state == InError;
  }
  return false;
}

}  // namespace classic
