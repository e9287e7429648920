#pragma once

#include <memory>
#include <string>
#include <vector>

#include "devices/Channels.h"

// Carries channels of an input device to implicit channels of an output device, whatever clients have asked the engines
// for. The device that owns it hands it the channels while the core initialises.
class ZEngineBypass {
 public:
  struct Mapping {
    int inputChannel;
    int group;  // of the output device's implicit channels
    int outputChannel;
  };

  // A signature is the identity of an output device.
  ZEngineBypass(ZInputDevice& inputDevice, int path, std::string outputDeviceSignature);
  ~ZEngineBypass();
  ZEngineBypass(const ZEngineBypass&) = delete;

  void Announce(const std::vector<Mapping>& mapping) const;  // while the input device reads its settings
  // When the output device is missing or disabled, the input channels are taken all the same.
  int Initialise(const std::vector<Mapping>& mapping);
  void Disable();
  int Dump(xml::Cursor element) const;

 private:
  int Connect(const Mapping& entry, ZInputChannel& inputChannel);

  ZInputDevice& m_inputDevice;
  const int m_path;
  const std::string m_outputDeviceSignature;
  std::vector<ZInputChannel*> m_inputChannelList;
  std::vector<std::unique_ptr<ZOutputChannel>> m_outputChannelList;
};
