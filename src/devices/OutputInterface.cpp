/*
 * Finds output devices by id or signature and passes requests for channels on to them. A failed
 * search or a wrong state is reported with Raise, while a failure inside the device gets this
 * interface's own error added with Push.
 */
#include "devices/OutputInterface.h"

#include "foundation/Logger.h"

namespace {

constexpr int traceId = 1012;

// Shared end of both lookups. The cast relies on the constructor, which registers only what makers
// of ZOutputDevice return.
int GetChannel(const void* interface, ZSimpleDevice* device, int channelNumber,
               std::unique_ptr<ZOutputChannel>& channel) {
  LogTrace(traceId, 3, interface);
  if (!device) {
    // Clears the caller's pointer, so that no channel from an earlier call passes for the result.
    channel.reset();
    return Raise(101203, interface);
  }
  return static_cast<ZOutputDevice*>(device)->GetOutputChannel(channelNumber, channel) ? Push(101202, interface) : 0;
}

}  // namespace

ZOutputInterface::ZOutputInterface(const std::vector<DeviceMaker<ZOutputDevice>>& makers, const DeviceContext& context)
    : ZSimpleInterface(InterfaceKind::Output, 101200, 101201) {
  for (const auto& make : makers) Register(make(context));
}

int ZOutputInterface::DefineImplicitOutputChannel(const std::string& deviceSignature, int group, int channelNumber,
                                                  ZValueType type) {
  LogTrace(traceId, 2, this);
  auto* device = static_cast<ZOutputDevice*>(FindByIdentity(deviceSignature));
  if (!device) return Raise(101205, this);
  // An idle device is turned away before it is asked, with a number of its own that tells this
  // case from an unknown signature.
  if (device->GetState() == SimpleState::Idle) return Raise(101206, this);
  return device->DefineImplicitOutputChannel(group, channelNumber, type) ? Push(101204, this) : 0;
}

int ZOutputInterface::GetOutputChannel(const std::string& deviceId, int channelNumber,
                                       std::unique_ptr<ZOutputChannel>& channel) {
  return GetChannel(this, FindEnabled(deviceId), channelNumber, channel);
}

int ZOutputInterface::GetOutputChannelBySignature(const std::string& deviceSignature, int channelNumber,
                                                  std::unique_ptr<ZOutputChannel>& channel) {
  return GetChannel(this, FindByIdentity(deviceSignature), channelNumber, channel);
}

void ZOutputInterface::DropIncompleteCycles() {
  // Goes through all registered devices, whatever their state.
  for (const auto& [identity, device] : m_deviceSignatureMap) {
    static_cast<ZOutputDevice&>(*device).DropIncompleteCycles();
  }
}
