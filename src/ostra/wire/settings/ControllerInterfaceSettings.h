/*
 * Holds the part of the settings that depends on a controller's interface: a base class without
 * values and a derived class for the timing board. Callers keep either one through the base class
 * and compare or print it by virtual calls. One member list in the derived class names the fields
 * for archives and, through Body, also sets their order on the wire.
 */
#pragma once

#include <iosfwd>

#include "archive/Settings.h"
#include "net/Message.h"

// How a controller is connected to external clocks and triggers. An object of this class itself stands for a controller
// without such an interface.
class ZControllerInterfaceSettings : public Message<ZControllerInterfaceSettings, 89, "ZControllerInterfaceSettings"> {
 public:
  // False even for two objects of this class, so cycle settings that hold a plain one do not
  // compare as equal.
  virtual bool IsEqual(const ZControllerInterfaceSettings& /*other*/) const { return false; }
  virtual void Print(std::ostream& /*text*/) const {}
  static void Body(auto&, auto&) {}
};

// Its values go to the timing board as they are.
class ZTimingBoardSettings
    : public SettingsRecord<ZTimingBoardSettings,
                            Message<ZTimingBoardSettings, 92, "ZTimingBoardSettings", ZControllerInterfaceSettings>> {
 public:
  std::uint16_t masterMode = 0, triggerMode = 0;
  std::uint16_t useSyncCycleClockIn = 0, invertCycleClockIn = 0;
  std::uint16_t useExternalSampleIn = 0, useSyncExternalSampleIn = 0, useSyncExternalSampleEnableIn = 0;
  std::uint16_t invertExternalSampleIn = 0, useExternalSampleEnableIn = 0, invertExternalSampleEnableIn = 0;
  std::uint16_t invertTriggerOut = 0, invertSampleEnableOut = 0;

  bool IsEqual(const ZControllerInterfaceSettings& other) const override;
  void Print(std::ostream& text) const override;

  static const SettingsErrors errors;
  static void Members(auto& io) {
    io("MasterMode", &Self::masterMode);
    io("TriggerMode", &Self::triggerMode);
    io("UseSyncCycleClockIn", &Self::useSyncCycleClockIn);
    io("InvertCycleClockIn", &Self::invertCycleClockIn);
    io("UseExternalSampleIn", &Self::useExternalSampleIn);
    io("UseSyncExternalSampleIn", &Self::useSyncExternalSampleIn);
    io("UseSyncExternalSampleEnableIn", &Self::useSyncExternalSampleEnableIn);
    io("InvertExternalSampleIn", &Self::invertExternalSampleIn);
    io("UseExternalSampleEnableIn", &Self::useExternalSampleEnableIn);
    io("InvertExternalSampleEnableIn", &Self::invertExternalSampleEnableIn);
    io("InvertTriggerOut", &Self::invertTriggerOut);
    io("InvertSampleEnableOut", &Self::invertSampleEnableOut);
  }
  static void Body(auto& m, auto& io) {
    // The name matters only to archives and is dropped here. Reordering Members therefore changes
    // the wire format too.
    auto field = [&](const char*, auto member) { io(m.*member); };
    Members(field);
  }
};
