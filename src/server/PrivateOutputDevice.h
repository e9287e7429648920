#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "devices/OutputChannelGroup.h"
#include "devices/OutputDevice.h"
#include "server/CycleBlock.h"
#include "server/OutputSettings.h"

class ZTarnServer;

// Sends values to the clients that subscribed to them, in blocks of whole cycles. Its channels stand in groups: those
// that a client's document describes, and some with numbers below 0 for what input devices tell of themselves.
class ZPrivateOutputDevice : public ZOutputDevice {
 public:
  explicit ZPrivateOutputDevice(std::shared_ptr<ZTarnServer> server);
  ~ZPrivateOutputDevice() override;

  std::string GetIdentity() const override { return "Tarn output driver"; }
  std::string GetClass() const override { return "Tarn application interface component"; }
  std::string GetDriverVersion() const override { return "1.0.14"; }

  int DefineImplicitOutputChannel(int group, int channelNumber, ZValueType type) override;
  int GetOutputChannel(int channelNumber, std::unique_ptr<ZOutputChannel>& channel) override;
  void EndAnnouncement(bool isKept) override;
  void SendRest() override;
  void DropIncompleteCycles() override;

  // The channels pass their index in m_places, not their number, so that no value has to search for its group.
  int GetValueDataType(int place, ZValueType& type) const override;
  int SendValue(int place, const ZValue* value) override;

 protected:
  int GetDescription(std::string& description) override;
  int Configure(std::string& settings) override;
  int Poll(SimpleState state) override;
  int Transit(SimpleState from, SimpleState to) override;

 private:
  struct Group {
    Group(const ChannelGroupSettings& how, int bufferSize) : settings(how), buffer(how.dataTypes, bufferSize) {}
    ChannelGroupSettings settings;
    ZOutputDeviceChannelGroup buffer;
    std::optional<std::int64_t> lastCycleTime{};  // of the last cycle that was not left out
    bool isTooLong = false;                       // one cycle does not fit a message
  };
  struct Place {
    Group* group;
    int index;
    ZValueType type;
  };

  int CommonInitialise();
  void AddChannel(int number, const Place& place);
  void ClearSettings();
  void SendBlocks(bool isLast);
  void SendChannelGroupCycleBlock(int number, Group& group, int cycles);
  bool IsDue(Group& group);
  void Encode(int number, Group& group);
  void Flush(int number);

  const std::shared_ptr<ZTarnServer> m_server;
  std::string m_settingsText;  // while they are being applied
  int m_bufferSize = 0;
  std::map<int, Group> m_groups;
  std::vector<Place> m_places;
  std::map<int, int> m_placesByNumber;
  CycleBlock m_block;
};
