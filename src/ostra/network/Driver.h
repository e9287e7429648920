#pragma once

#include <list>
#include <optional>
#include <span>
#include <vector>

#include "ostra/network/CameraList.h"
#include "ostra/network/ControllerList.h"
#include "ostra/network/NetworkClient.h"

// The driver of the Ostra camera network. As a client of the configuration network it takes the controllers and cameras
// that register, and brings them together; it drives the controllers as one, and hands out their cycles in sets that
// belong to one instant.
//
// Its observers (Attach) are told with an OstraHint (GetHint) of states that were reported and of controllers and
// cameras that come and go: from within any of its operations, and they may answer with StopStream or StopMeasuring.
class ZOstraDriver : public OstraSubject, public ZOstraDriverNetworkClient {
 public:
  enum class AddressKind { Camera, Controller };
  struct ControllerStates {
    OstraState controller, camera;
  };

  explicit ZOstraDriver(ZSocketSet& sockets);  // wakes the core when a controller sends something
  ~ZOstraDriver() override;

  // Once in each pass: supervises the controllers, and reads what they have streamed. When the sets are not wanted now,
  // they wait: then the server is not too slow.
  int Go(bool areSetsWanted = true);
  bool IsConnecting() const;  // a controller is being connected, or has no camera yet
  bool IsAttaching() const { return m_controllerList.IsOffering(); }  // a controller is about to reach its camera
  bool IsReconnecting() const;  // one that is listed has registered anew: its old connection is good for nothing

  // The map has an entry for each controller of GetSystemInfo: the index of its settings, and its place in each set.
  int Initialise(std::span<const int> cameraIndexMap, std::span<const ZOstraCycleSettings> cycleSettings,
                 std::span<const ZOstraCameraSettings> cameraSettings, bool useCache);
  int StartMeasuring();
  int StopMeasuring();
  int StartStream();        // what the last stream has left is dropped
  bool IsComplete() const;  // no controller that was initialised has left, or lost its camera
  int StopStream();
  int Halt();       // stops both after a failure of the device
  int NextCycle();  // without a stream: asks each controller for one
  int Resume();
  int Shutdown(std::uint16_t argument);
  int RunUnitTests();
  int FileTransferController(int index, const FileTransferOrder& order);
  int FileTransferCamera(int index, std::uint16_t camera, const FileTransferOrder& order);

  // The oldest set, empty when none is complete; it stays until the next one is taken. The place of a controller that
  // has left, or has lost its camera, holds an invalid cycle without temperatures, with the parts of another's.
  int GetCycleData(int numberOfControllers, std::span<const OstraCycle>& set);
  bool HasCycleData() const { return m_alignmentBuffer.HasAlignedCycle(); }
  // In the buffered modes: the next block of each controller, as raw elements.
  int GetBufferedCycleData(std::span<const std::span<std::byte>> destinations, bool& end);

  OstraState GetState() const { return m_controllerList.GetState(); }  // from Idle to Error
  std::vector<ControllerStates> GetControllerStates() const;
  ZSystemInfoDriver GetSystemInfo() const;  // controllers in the order of the sets, later ones behind them
  int VerifyIpAddress(const std::string& address, AddressKind kind) const;  // fails when one of that kind has it

  bool TakesCamera(const ZSystemInfoCamera&) const override { return true; }
  bool TakesController(const ZSystemInfoController&) const override { return true; }
  int AddController(const ZSystemInfoController& controller) override;
  int AddCamera(const ZSystemInfoCamera& camera) override;
  int CheckAllControllers() override { return m_controllerList.CheckAllControllers(); }

  int Update(ZAnyObject* subject) override;

 private:
  int Forward(int trace, int (ZOstraControllerList::*command)(), int code);
  int PassOn(int trace, OstraHint hint, int code);
  int OnListChanged();
  int OnControllerChanged(ZOstraControllerProxy& controller);
  void OnRefused(int code);
  void GoOnConnecting();
  void ListController(ZOstraControllerConnector& connector);
  void WatchLag();

  ZSocketSet& m_sockets;
  std::list<ZOstraControllerConnector> m_connectors;  // to those that have registered and are not listed yet
  bool m_hasToldFull = false;
  ZOstraDriverCameraList m_cameraList;
  ZOstraControllerList m_controllerList;
  ZAlignmentBuffer<OstraCycle> m_alignmentBuffer{1, 1};
  std::vector<OstraCycle> m_alignedCycles;
  std::optional<ZStopwatch> m_lag;  // runs while sets are waiting
};
