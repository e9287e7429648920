/*
 * Moves files between this computer and the devices, and keeps the proxy's settings in an XML
 * file. A transfer first sends the order to the driver, then looks up the device's address in
 * m_driverInfo and opens a socket to the device itself. Loading and saving both go through
 * ReadObject() and WriteObject(), which must agree on element names and order. After a failed load
 * the proxy holds default settings, not a half-read pair.
 */
#include <iostream>

#include "archive/ArchiveXML.h"
#include "foundation/Raise.h"
#include "legacy/proxy/DriverProxy.h"
#include "legacy/proxy/DriverProxyErrors.h"
#include "legacy/proxy/Requests.h"
#include "ostra/wire/FTSocket.h"

namespace legacy {
namespace {

// Shared by reading and writing. Renaming one makes settings files that are already stored
// unreadable, or, for the local flag, lets its value fall back to 1.
constexpr char cycleElement[] = "CycleSettings", localElement[] = "OnlyConnectToLocalDrivers",
               cameraElement[] = "CameraSettings";
// The camera port also serves Exchange() as the mark of a camera, so the two numbers must stay
// different.
constexpr std::uint16_t controllerFilePort = 50007, cameraFilePort = 50003;

// Collects the listing until the device sends no more or 1000 bytes are full; anything longer is
// cut off. Pieces of 600 and 400 bytes end the loop at size 1000 without another Receive().
int PrintListing(ZOstraFTSocket& socket) {
  std::array<char, 1000> listing;
  std::size_t size = 0;
  // The starting value 1 only lets the loop begin. The first Receive() replaces it before it is
  // added to size.
  for (std::size_t received = 1; received > 0 && size < listing.size(); size += received) {
    if (const int failed = socket.Receive(std::as_writable_bytes(std::span(listing).subspan(size)), received))
      return failed;
  }
  // The length is passed along because the received bytes carry no guaranteed terminating zero.
  std::cout << std::string_view(listing.data(), size) << std::flush;
  return 0;
}

// The bytes travel straight to the device, once the driver has told it to expect them.
int Exchange(const std::string& address, std::uint16_t port, const FileTransferOrder& order) {
  // Launching a tool moves no bytes, so the order that the driver has already received is all
  // there is to do.
  if (order.command == FileTransferCommand::LaunchTool) return 0;
  ZOstraFTSocket socket;
  if (const int failed = socket.OpenClient(address, port)) return failed;
  if (order.command == FileTransferCommand::Put) return socket.SendFile(order.localPath, order.fileSize_bytes);
  // Only a camera's listing is read back. A List order to a controller, or another command, ends
  // once the connection has been opened.
  return order.command == FileTransferCommand::List && port == cameraFilePort ? PrintListing(socket) : 0;
}

// Yields null for an index outside the listed controllers: with two listed, 0 and 1 are found, -1
// and 2 are not. The pointer leads into the given driver info and must not outlive its next
// update.
const ZSystemInfoController* FindController(const ZSystemInfoDriver& driver, int index) {
  return index >= 0 && index < std::ssize(driver.GetControllers()) ? &driver.controllers[index] : nullptr;
}

}  // namespace

int ZOstraDriverProxy::FileTransferPossible(FileTransferCommand command, const std::string& localPath,
                                            std::uint32_t* fileSize) {
  return ZOstraFTSocket().ClientFileTransferPossible(command, localPath, fileSize)
             ? Push(proxyError.checkingTransfer, this)
             : 0;
}

int ZOstraDriverProxy::FileTransferController(int controller, const FileTransferOrder& order) {
  ZMessageDriverProxy2Driver_fileTransferController request(order);
  request.serverId = m_serverId;
  request.controller = controller;
  if (Send(request)) return Push(proxyError.transferringToController, this);

  // Looked up after Send(), not before: sending can run reactions to pending events, and
  // UpdateConnectedDevices() among them replaces m_driverInfo.
  const ZSystemInfoController* const device = FindController(m_driverInfo, controller);
  if (!device) return Raise(proxyError.transferringToController, this);
  return Exchange(device->ipAddress, controllerFilePort, order) ? Push(proxyError.transferringToController, this) : 0;
}

int ZOstraDriverProxy::FileTransferCamera(int controller, int camera, const FileTransferOrder& order) {
  ZMessageDriverProxy2Driver_fileTransferCamera request(order);
  request.serverId = m_serverId;
  request.controller = controller;
  request.camera = camera;
  if (Send(request)) return Push(proxyError.transferringToCamera, this);

  const ZSystemInfoController* const owner = FindController(m_driverInfo, controller);
  // The camera is sought only in a controller that was found, so both wrong indices end in the
  // same check for null.
  const ZSystemInfoCamera* const device = owner ? owner->GetCamera(camera) : nullptr;
  if (!device) return Raise(proxyError.transferringToCamera, this);
  return Exchange(device->ipAddress, cameraFilePort, order) ? Push(proxyError.transferringToCamera, this) : 0;
}

// The defaults replace the settings in memory first and stay there even if the file cannot be
// written. The name is not remembered for later saves.
int ZOstraDriverProxy::SetDefaultSettings(const std::string& file) {
  UseDefaultSettings();
  return WriteSettingsFile(file) ? Push(proxyError.writingDefaults, this) : 0;
}

// An empty name means the file that LoadSettings() last remembered. A name given here is used once
// and does not replace it.
int ZOstraDriverProxy::SaveSettings(const std::string& file) {
  return WriteSettingsFile(file.empty() ? m_settingsFile : file) ? Push(proxyError.savingSettings, this) : 0;
}

int ZOstraDriverProxy::LoadSettings(const std::string& file) {
  // Remembered before the attempt, so a later save without a name goes to this file even if
  // loading it fails.
  if (!file.empty()) m_settingsFile = file;
  m_cycleSettings.reset();
  m_cameraSettings.reset();
  if (ZArchiveXML archive(m_settingsFile); !archive.Open(true) && !ReadObject(archive)) return 0;
  UseDefaultSettings();
  return Push(proxyError.loadingSettings, this);
}

int ZOstraDriverProxy::ReadObject(ZArchive& archive) {
  if (archive.ReadObject(cycleElement, m_cycleSettings)) return Push(proxyError.readingSettings, this);
  // Files without this element are accepted and count as 1, so a failure here does not stop the
  // reading.
  if (archive.ReadObject(localElement, m_onlyConnectToLocalDrivers)) m_onlyConnectToLocalDrivers = 1;
  return archive.ReadObject(cameraElement, m_cameraSettings) ? Push(proxyError.readingSettings, this) : 0;
}

int ZOstraDriverProxy::WriteObject(ZArchive& archive) {
  if (!m_cycleSettings || !m_cameraSettings) return Raise(proxyError.writingSettings, this);
  // The addition is made to a copy, so saving does not change the settings in use.
  ZOstraCycleSettings readable = *m_cycleSettings;  // without interface settings the file could not be read again
  if (!readable.controllerInterfaceSettings)
    readable.controllerInterfaceSettings = std::make_unique<ZTimingBoardSettings>();
  const bool failed = archive.WriteObject(cycleElement, readable) ||
                      archive.WriteObject(localElement, m_onlyConnectToLocalDrivers) ||
                      archive.WriteObject(cameraElement, m_cameraSettings);
  return failed ? Push(proxyError.writingSettings, this) : 0;
}

void ZOstraDriverProxy::UseDefaultSettings() {
  m_cycleSettings = std::make_unique<ZOstraCycleSettings>();
  m_cameraSettings = std::make_unique<ZOstraCameraSettings>();
}

int ZOstraDriverProxy::WriteSettingsFile(const std::string& file) {
  ZArchiveXML archive(file);
  // The steps stop at the first failure. Close() is part of the result, so a file that fails only
  // on closing is not reported as written.
  return archive.Open(false) || WriteObject(archive) || archive.Close();
}

}  // namespace legacy
