// How an interface reads its section of an initialisation document. It stops at the first fault and marks it.

#include <algorithm>
#include <limits>
#include <utility>

#include "devices/InitialisationMediator.h"
#include "devices/InputDevice.h"
#include "devices/SimpleDevice.h"
#include "devices/interfaces/DeviceInterface.h"

namespace {

DevicePriorities ReadPriorities(xml::Cursor& part) {
  static constexpr std::pair<const char*, int DevicePriorities::*> members[] = {
      {"Initialise", &DevicePriorities::initialise},
      {"Arm", &DevicePriorities::arm},
      {"Start", &DevicePriorities::start},
      {"Stop", &DevicePriorities::stop},
      {"Disarm", &DevicePriorities::disarm}};
  using Limits = std::numeric_limits<int>;
  DevicePriorities priorities;
  if (!part.Find("Priority")) return priorities;
  xml::Cursor inside = part.Inside();
  for (const auto& [name, member] : members) {
    // The number is read in 64 bits and then cut to the range of int. With a 32-bit int,
    // 3000000000 becomes 2147483647 and still sorts late, instead of turning into a negative
    // priority.
    std::int64_t number = DevicePriorities::last;
    inside.Read(name, number);
    priorities.*member = static_cast<int>(std::clamp<std::int64_t>(number, Limits::min(), Limits::max()));
  }
  return priorities;
}

}  // namespace

template <class Device, class State>
int DeviceInterface<Device, State>::ReadSection(const SectionErrors& error) {
  xml::Document document;
  if (!document.Parse(m_initialisationXML)) return Raise(error.unreadable, this);
  xml::Cursor section = document.Top();
  // Saves the document with the marks set by FindSection() or ReadDevice(), which would otherwise
  // be lost with the local document.
  const auto giveBack = [&](int failed) {
    m_initialisationXML = document.Markup();
    return failed;
  };
  if (!FindSection(section)) return giveBack(Raise(error.unreadable, this));
  // Enable() uses the mediator without a test, so a missing one has to end the work here, before
  // the old selection is cleared.
  if (!ZInitialisationMediator::GetInstance()) return Raise(error.unreadable, this);

  auto work = this->Begin(Initialising);
  ClearSelection();
  // A section called Input holds elements called InputDevice.
  const std::string elementName = section.Name() + "Device";
  for (xml::Cursor element = section.Inside(); element.Find(elementName);) {
    if (const int failed = ReadDevice(element, error)) return giveBack(failed);
  }
  // FinishSection() marks nothing in the document, so there is nothing to give back.
  const int failed = FinishSection(error);
  return failed ? failed : work.Done();
}

template <class Device, class State>
int DeviceInterface<Device, State>::ReadDevice(xml::Cursor& element, const SectionErrors& error) {
  if (element.Attribute("id").empty()) {
    element.MarkMissingAttribute("id");
    return Raise(error.noId, this);
  }
  xml::Cursor part = element.Inside();
  std::string identity;
  if (!part.Read("Identity", identity)) {
    part.InsertMissing("Identity");
    return Raise(error.noElement, this);
  }
  Device* device = FindByIdentity(identity);
  // A device enabled by an earlier element is refused even if this element would only disable it.
  // The other order, Disable first and Settings later, passes.
  if (!device || IsEnabled(*device)) {
    part.MarkOffending();
    return Raise(device ? error.deviceTwice : error.unknownDevice, this);
  }

  const DevicePriorities priorities = ReadPriorities(part);
  const bool isEnabled = part.Find("Settings");
  // Settings wins if an element holds both Settings and Disable.
  if (isEnabled) {
    if (const int failed = Enable(element, part, *device, priorities, error)) return failed;
  } else if (part.Find("Disable")) {
    if (device->Disable()) return Push(error.reading, this);
  } else {
    part.AddMissing("Disable");
    return Raise(error.noElement, this);
  }
  ReadMarkers(part, *device, isEnabled);
  return 0;
}

template <class Device, class State>
int DeviceInterface<Device, State>::Enable(xml::Cursor& element, xml::Cursor& settings, Device& device,
                                           const DevicePriorities& priorities, const SectionErrors& error) {
  // When the id is taken, try_emplace leaves the map as it was and the first device keeps its id.
  if (!m_deviceIdTagMap.try_emplace(element.Attribute("id"), &device).second) {
    element.MarkOffending();
    return Raise(error.duplicateId, this);
  }
  ZInitialisationMediator::GetInstance()->ScheduleActivation(priorities.initialise, device);
  Schedule(device, priorities);

  // A device in Error refuses to be initialised, so it is disabled first.
  if (device.GetState() == State::Error && device.Disable()) return Push(error.reading, this);
  std::string text = settings.Markup();
  if (!device.Initialise(text)) return 0;
  // Changes that the device made to its settings text go back into the document, so that giveBack
  // in ReadSection() can hand them on.
  settings.ReplaceMarkup(text);
  return Push(error.reading, this);
}

template <class Device, class State>
int DeviceInterface<Device, State>::FinishSection(const SectionErrors& error) {
  // This also covers registered devices that the section does not name.
  for (const auto& [identity, device] : m_deviceSignatureMap) {
    if (!IsEnabled(*device) && device->Disable()) return Push(error.reading, this);
  }
  // A device can report success and still stand in another state, hence this last check.
  return EveryEnabledDevice(State::Initialised) ? 0 : Raise(error.notInitialised, this);
}

// The template bodies stand in this source file, so each pair of device and state types needs its
// own line here, or the linker finds no ReadSection() for it. ReadDevice(), Enable() and
// FinishSection() are instantiated along with it.
template int DeviceInterface<ZInputDevice, InputState>::ReadSection(const SectionErrors&);
template int DeviceInterface<ZSimpleDevice, SimpleState>::ReadSection(const SectionErrors&);
