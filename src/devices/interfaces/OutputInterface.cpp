/*
 * Finds output devices and hands requests on to them: opening channels, defining implicit ones,
 * and passing on the end of an announcement or of a run. The base class keeps the devices as
 * ZSimpleDevice, and the constructor registers what ZOutputDevice makers make, which is what the
 * downcasts below rely on. Raise starts a fault found here; Push is used when the device has
 * already failed. Success is 0.
 */
#include "devices/interfaces/OutputInterface.h"

#include "devices/interfaces/InterfaceTrace.h"
#include "devices/interfaces/SimpleInterfaceErrors.h"
#include "foundation/Logger.h"

namespace {

int GetChannel(const void* interface, ZSimpleDevice* device, int channelNumber,
               std::unique_ptr<ZOutputChannel>& channel) {
  LogTrace(output_trace::id, output_trace::GetOutputChannel, interface);
  // On an unknown device the caller's channel is emptied, so it cannot go on using one from an
  // earlier call.
  if (!device) {
    channel.reset();
    return Raise(simpleInterfaceError.output.unknownDevice, interface);
  }
  return static_cast<ZOutputDevice*>(device)->GetOutputChannel(channelNumber, channel)
             ? Push(simpleInterfaceError.output.findingChannel, interface)
             : 0;
}

}  // namespace

ZOutputInterface::ZOutputInterface(const std::vector<DeviceMaker<ZOutputDevice>>& makers, const DeviceContext& context)
    : ZSimpleInterface(InterfaceKind::Output, simpleInterfaceError.output.polling,
                       simpleInterfaceError.output.describing) {
  for (const auto& make : makers) Register(make(context));
}

int ZOutputInterface::DefineImplicitOutputChannel(const std::string& deviceSignature, int group, int channelNumber,
                                                  ZValueType type) {
  LogTrace(output_trace::id, output_trace::DefineImplicitOutputChannel, this);
  auto* device = static_cast<ZOutputDevice*>(FindByIdentity(deviceSignature));
  if (!device) return Raise(simpleInterfaceError.output.unknownImplicitDevice, this);
  // FindByIdentity also finds devices that are not enabled, so Idle has to be refused here. In
  // another state, Error included, the device itself decides.
  if (device->GetState() == SimpleState::Idle) return Raise(simpleInterfaceError.output.deviceDisabled, this);
  return device->DefineImplicitOutputChannel(group, channelNumber, type)
             ? Push(simpleInterfaceError.output.definingChannel, this)
             : 0;
}

int ZOutputInterface::GetOutputChannel(const std::string& deviceId, int channelNumber,
                                       std::unique_ptr<ZOutputChannel>& channel) {
  return GetChannel(this, FindEnabled(deviceId), channelNumber, channel);
}

int ZOutputInterface::GetOutputChannelBySignature(const std::string& deviceSignature, int channelNumber,
                                                  std::unique_ptr<ZOutputChannel>& channel) {
  return GetChannel(this, FindByIdentity(deviceSignature), channelNumber, channel);
}

// Takes the result of the announcement, 0 for success, and gives the devices the opposite: 0
// becomes true, an error number becomes false. The result comes back unchanged, so a caller can
// return it directly.
int ZOutputInterface::EndAnnouncement(int failed) {
  for (const auto& [id, device] : m_deviceIdTagMap) static_cast<ZOutputDevice&>(*device).EndAnnouncement(!failed);
  return failed;
}

void ZOutputInterface::SendRest() {
  for (const auto& [id, device] : m_deviceIdTagMap) static_cast<ZOutputDevice&>(*device).SendRest();
}

void ZOutputInterface::DropIncompleteCycles() {
  for (const auto& [identity, device] : m_deviceSignatureMap) {
    static_cast<ZOutputDevice&>(*device).DropIncompleteCycles();
  }
}
