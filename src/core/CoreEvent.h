#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "foundation/ErrorTree.h"
#include "net/Message.h"

// The interfaces of the core, by the number under which events name them.
enum class InterfaceKind : std::int32_t { Input = 1010, Simple = 1011, Output = 1012, Control = 1013, Feedback = 1014 };
std::string InterfaceName(InterfaceKind kind);  // "Input interface"

// What the core, its interfaces and its devices report: a time and, in the classes below, the rest. An event has a body
// like a message and travels inside one; it is no message of its own.
class ZCoreEvent : public Message<ZCoreEvent, 1146, "ZCoreEvent", ZMessage, ZAnyObject> {
 public:
  // A body has to fit the frames of a client's command connection, together with its class id.
  static constexpr std::size_t maximumSize = 39990;

  ZCoreEvent();

  std::string GetTimeText() const;      // "12:33:03"
  virtual std::string GetText() const;  // a few lines for people, each with its line end

  // Shortens the longest text until the body fits; whoever posts an event need not think of it.
  void LimitSize();

  static void Body(auto& m, auto& io) { io(m.m_time); }

 protected:
  virtual std::string* LongestText() { return nullptr; }

 private:
  std::uint32_t m_time;  // seconds since 1970
};

namespace core_event {

struct LongestTextFinder {
  std::string* longest = nullptr;
  void operator()(auto&... fields) { (Look(fields), ...); }
  void Look(std::string& text) {
    if (!longest || text.size() > longest->size()) longest = &text;
  }
  void Look(ZErrorTree& errors) {
    if (std::string* text = errors.FindLongestText()) Look(*text);
  }
  void Look(auto&) {}
};

}  // namespace core_event

// An event class is, like a message, its fields and a body that begins with that of its base.
template <class T, std::int16_t id, FixedText name, class Base>
class CoreEvent : public Message<T, id, name, Base> {
 public:
  using Message<T, id, name, Base>::Message;

 protected:
  std::string* LongestText() override {
    core_event::LongestTextFinder finder;
    T::Body(static_cast<T&>(*this), finder);
    return finder.longest;
  }
};

// A failure, with the error tree of the thread that found it.
class ZCoreFaultEvent : public CoreEvent<ZCoreFaultEvent, 1291, "ZCoreFaultEvent", ZCoreEvent> {
 public:
  ZCoreFaultEvent();

  const ZErrorTree& GetErrors() const { return m_errors; }
  std::string GetErrorText() const;                                            // for people
  std::string GetErrorCodes() const { return m_errors.GetErrorCodeList(-1); }  // newest first, joined by ":"

  static void Body(auto& m, auto& io) {
    ZCoreEvent::Body(m, io);
    io(m.m_errors);
  }

 protected:
  std::string FaultText(std::string_view lastLine) const;

 private:
  ZErrorTree m_errors;
};

// A fault after which its reporter carried on.
class ZCoreIgnoredFaultEvent
    : public CoreEvent<ZCoreIgnoredFaultEvent, 1292, "ZCoreIgnoredFaultEvent", ZCoreFaultEvent> {
 public:
  std::string GetText() const override { return FaultText("Ignored."); }
};

class ZCoreDeviceFaultEvent : public CoreEvent<ZCoreDeviceFaultEvent, 1293, "ZCoreDeviceFaultEvent", ZCoreFaultEvent> {
 public:
  explicit ZCoreDeviceFaultEvent(std::string deviceName = {}) : m_deviceName(std::move(deviceName)) {}
  const std::string& GetDeviceName() const { return m_deviceName; }
  std::string GetText() const override { return FaultText("Device " + m_deviceName + " going to Error state."); }

  static void Body(auto& m, auto& io) {
    ZCoreFaultEvent::Body(m, io);
    io(m.m_deviceName);
  }

 private:
  std::string m_deviceName;
};

class ZCoreInterfaceFaultEvent
    : public CoreEvent<ZCoreInterfaceFaultEvent, 1294, "ZCoreInterfaceFaultEvent", ZCoreFaultEvent> {
 public:
  ZCoreInterfaceFaultEvent() = default;
  explicit ZCoreInterfaceFaultEvent(InterfaceKind kind) : m_interfaceName(InterfaceName(kind)) {}
  const std::string& GetInterfaceName() const { return m_interfaceName; }
  std::string GetText() const override { return FaultText(m_interfaceName + " going to Error state."); }

  static void Body(auto& m, auto& io) {
    ZCoreFaultEvent::Body(m, io);
    io(m.m_interfaceName);
  }

 private:
  std::string m_interfaceName;
};

class ZCoreCoreFaultEvent : public CoreEvent<ZCoreCoreFaultEvent, 1295, "ZCoreCoreFaultEvent", ZCoreFaultEvent> {
 public:
  std::string GetText() const override { return FaultText("Core going to Error state."); }
};

// A named part of a device or of the server.
class ZCoreComponentFaultEvent
    : public CoreEvent<ZCoreComponentFaultEvent, 1296, "ZCoreComponentFaultEvent", ZCoreFaultEvent> {
 public:
  explicit ZCoreComponentFaultEvent(std::string componentName = {}) : m_componentName(std::move(componentName)) {}
  const std::string& GetComponentName() const { return m_componentName; }
  std::string GetText() const override { return FaultText("Component " + m_componentName + " going to Error state."); }

  static void Body(auto& m, auto& io) {
    ZCoreFaultEvent::Body(m, io);
    io(m.m_componentName);
  }

 private:
  std::string m_componentName;
};

// The core stopped and is built anew.
class ZCoreFatalFaultEvent : public CoreEvent<ZCoreFatalFaultEvent, 1297, "ZCoreFatalFaultEvent", ZCoreFaultEvent> {
 public:
  std::string GetText() const override { return FaultText("Unrecoverable error."); }
};

// A device or an interface has gone to Error.
class ZCoreErrorStateEvent : public CoreEvent<ZCoreErrorStateEvent, 1298, "ZCoreErrorStateEvent", ZCoreEvent> {
 public:
  explicit ZCoreErrorStateEvent(std::string sourceName = {}) : m_sourceName(std::move(sourceName)) {}
  const std::string& GetSourceName() const { return m_sourceName; }

  static void Body(auto& m, auto& io) {
    ZCoreEvent::Body(m, io);
    io(m.m_sourceName);
  }

 protected:
  std::string GoneText(std::string_view source, std::string_view consequence) const;

 private:
  std::string m_sourceName;
};

class ZCoreDeviceErrorStateEvent
    : public CoreEvent<ZCoreDeviceErrorStateEvent, 1299, "ZCoreDeviceErrorStateEvent", ZCoreErrorStateEvent> {
 public:
  using CoreEvent::CoreEvent;
};

// The interface of the device carries on.
class ZCoreIgnoredDeviceErrorStateEvent
    : public CoreEvent<ZCoreIgnoredDeviceErrorStateEvent, 1300, "ZCoreIgnoredDeviceErrorStateEvent",
                       ZCoreDeviceErrorStateEvent> {
 public:
  using CoreEvent::CoreEvent;
  std::string GetText() const override { return GoneText("Device " + GetSourceName(), "Ignored."); }
};

// The interface of the device goes to Error, too.
class ZCoreCascadingDeviceErrorStateEvent
    : public CoreEvent<ZCoreCascadingDeviceErrorStateEvent, 1301, "ZCoreCascadingDeviceErrorStateEvent",
                       ZCoreDeviceErrorStateEvent> {
 public:
  ZCoreCascadingDeviceErrorStateEvent() = default;
  ZCoreCascadingDeviceErrorStateEvent(std::string deviceName, InterfaceKind kind)
      : CoreEvent(std::move(deviceName)), m_interfaceKind(kind) {}
  std::string GetText() const override;

  static void Body(auto& m, auto& io) {
    ZCoreErrorStateEvent::Body(m, io);
    io(m.m_interfaceKind);
  }

 private:
  InterfaceKind m_interfaceKind = InterfaceKind::Simple;
};

// An interface has gone to Error, and the core follows.
class ZCoreCascadingInterfaceErrorStateEvent
    : public CoreEvent<ZCoreCascadingInterfaceErrorStateEvent, 1302, "ZCoreCascadingInterfaceErrorStateEvent",
                       ZCoreErrorStateEvent> {
 public:
  ZCoreCascadingInterfaceErrorStateEvent() = default;
  explicit ZCoreCascadingInterfaceErrorStateEvent(InterfaceKind kind) : CoreEvent(InterfaceName(kind)) {}
  std::string GetText() const override { return GoneText(GetSourceName(), "Followed by core."); }
};

class ZCorePerformanceEvent : public CoreEvent<ZCorePerformanceEvent, 1303, "ZCorePerformanceEvent", ZCoreEvent> {};

// One pass of the core ran as many actions as it may.
class ZCoreActionOverloadEvent
    : public CoreEvent<ZCoreActionOverloadEvent, 1304, "ZCoreActionOverloadEvent", ZCorePerformanceEvent> {
 public:
  std::string GetText() const override { return ZCoreEvent::GetText() + "Engine overload alarm.\n"; }
};
