/*
 * Writes the label and value rows that describe one entry of the device tree. ListProperties makes
 * a short-lived Page, whose Write chooses by the kind of the entry which description to fetch and
 * which rows to add. The helpers append to one shared list, so the order of their calls is the
 * order on the screen. The parent serves just to name the controller above the entry.
 */
#include "apps/plumb/content/Properties.h"

namespace plumb {
namespace {

// Labels and fixed values are translated, what a device says is not.
class Page {
 public:
  Page(const PlumbTreeViewNodeData& entry, const PlumbTreeViewNodeData& parent, const Translate& translate)
      : m_entry(entry), m_parent(parent), m_translate(translate) {}

  Properties Write() {
    // Kind and class of an entry have to agree, since the kind alone decides to which class As
    // casts. A new kind needs a case here, or its page stays empty.
    switch (m_entry.GetKind()) {
      case EntryKind::Tarn: AddServer(As<PlumbTreeViewNetworkData>()); break;
      case EntryKind::OstraController: AddController(As<PlumbTreeViewControllerData>().GetDescription()); break;
      case EntryKind::OstraCamera: AddCamera(As<PlumbTreeViewCameraData>().GetDescription()); break;
      case EntryKind::WandProbe:
      case EntryKind::TesselProbe: AddProbe(As<PlumbTreeViewProbeData>().GetDescription()); break;
      // The message goes into the value column, with an empty label, because there is no device to
      // describe.
      case EntryKind::WandPort: m_rows.push_back({"", m_translate("No Wand connected to this port")}); break;
      case EntryKind::StandardPort:
      case EntryKind::SmartPort: AddPort(); break;
      case EntryKind::MirelCamera:
      case EntryKind::RLMirelCamera: AddMirelCamera(As<PlumbTreeViewMirelData>().GetDescription()); break;
      case EntryKind::MirelController: AddMirelController(As<PlumbTreeViewMirelControllerData>()); break;
      case EntryKind::Unknown: AddType("UNKNOWN"); break;
    }
    // The rows are moved out, so a Page is good for one call of Write.
    return std::move(m_rows);
  }

 private:
  template <class Entry>
  const Entry& As() const {
    // A cast of a reference cannot give null: it throws std::bad_cast when the entry is of another
    // class than its kind suggests.
    return dynamic_cast<const Entry&>(m_entry);
  }

  // The value is taken as it is. A caller with a fixed value has to translate it first, as AddType
  // does.
  void Add(const char* label, std::string value) { m_rows.push_back({m_translate(label), std::move(value)}); }
  void AddType(const char* type) { Add("Device type: ", m_translate(type)); }
  void AddBlank() { m_rows.push_back({" ", " "}); }

  // Takes any description that has these three members, which is why controllers and cameras of
  // different makes can share it.
  void AddIdentity(const char* type, const auto& device) {
    AddType(type);
    Add("Serial Number: ", device.identity);
    Add("IP address: ", device.ipAddress);
    Add("SW Version: ", device.softwareVersion);
  }

  void AddNameAndParent() {
    Add("Name: ", m_entry.GetLabel());
    // An entry directly below the root has the server as parent, which is no controller and must
    // not be named as one.
    const bool isAlone = m_parent.GetKind() == EntryKind::Tarn;
    Add("Parent controller: ", isAlone ? m_translate("No parent controller") : m_parent.GetLabel());
  }

  void AddServer(const PlumbTreeViewNetworkData& server) {
    // Without an application text the page stays wholly empty, even if an address is known.
    if (server.GetApplicationText().empty()) return;
    AddType("Tarn");
    Add("SoftwareVersion: ", server.GetApplicationText());
    Add("IP address: ", server.GetIpAddress());
  }

  void AddController(const OstraControllerDescription& controller) {
    const ZTimingBoardInfo& board = controller.timingBoard;
    AddIdentity("Ostra Controller", controller);
    AddBlank();
    Add("PCB device ID: ", board.deviceId);
    Add("PCB serialnumber: ", board.serialNumber);
    // Versions 2.1 and 3.0 read "core 2.1, ext. 3.0"; these words are not translated.
    Add("PCB firmware version: ", "core " + board.coreVersion + ", ext. " + board.extensionVersion);
    AddBlank();
    Add("Name: ", m_entry.GetLabel());
  }

  void AddCamera(const OstraCameraDescription& camera) {
    AddIdentity("Ostra Camera", camera);
    AddBlank();
    Add("PCB driver version: ", camera.frameGrabber.driverSoftwareVersion);
    Add("PCB firmware version: ", camera.frameGrabber.firmwareVersion);
    AddBlank();
    AddNameAndParent();
  }

  void AddProbe(const ProbeDescription& probe) {
    AddNameAndParent();
    Add("Software version of the probe process: ", probe.probeProcessSoftwareVersion);
    Add("Software version of the probe: ", probe.probeSoftwareVersion);
    Add("Serial Number: ", probe.identity);
    Add("Type: ", m_translate(probe.IsWand() ? "Wand" : "Tessel probe"));
    // Other probes get no row for the tip at all, not an empty one.
    if (probe.IsWand()) Add("Tip number: ", probe.tip);
  }

  void AddPort() {
    AddType("Port");
    AddNameAndParent();
  }

  void AddMirelCamera(const MirelCameraDescription& camera) {
    // Both kinds share one description type, so the kind of the entry has to tell them apart.
    const bool isRL = m_entry.GetKind() == EntryKind::RLMirelCamera;
    AddIdentity(isRL ? "Corvex Mirel Rimlog/Bayscan" : "Corvex Mirel Camera", camera);
    Add("Firmware Image: ", camera.firmwareImage);
    if (isRL) Add("Calibration Image: ", camera.calibration);
    Add("Max Frequency: ", std::to_string(camera.maxFrequency));
    AddBlank();
    for (int number = 0; const ZMirelLensUnitInfo& unit : camera.lensUnits) {
      // Just the words are looked up, and the number is added afterwards, so one translation
      // serves all units. The first unit is number 1. Add would translate the whole label, hence
      // the direct push.
      m_rows.push_back({m_translate("Lens unit") + ' ' + std::to_string(++number) + ':', " "});
      Add("PCB Version: ", unit.pcbVersion);
      Add("PCB Serial Number: ", unit.pcbSerial);
      Add("DSP Image: ", unit.dspImage);
      Add("CPLD Image: ", unit.cpldImage);
      AddBlank();
    }
  }

  void AddMirelController(const PlumbTreeViewMirelControllerData& entry) {
    const MirelControllerDescription& controller = entry.GetDescription();
    AddType("Corvex Mirel Controller");
    Add("Serial Number: ", controller.controllerSerial);
    Add("Driver version: ", controller.driverVersion);
    Add("Device version: ", controller.hardwareSerial);
    // The address belongs to the entry and is not part of the description, so the whole entry is
    // passed in.
    Add("IP address: ", entry.GetIpAddress());
    Add("FPGA: ", controller.fpgaVersion);
  }

  // These are references, so entry, parent and translation have to outlive the page. Within
  // ListProperties they do.
  const PlumbTreeViewNodeData &m_entry, &m_parent;
  const Translate& m_translate;
  Properties m_rows;
};

}  // namespace

Properties ListProperties(const PlumbTreeViewNodeData& entry, const PlumbTreeViewNodeData& parent,
                          const Translate& translate) {
  return Page(entry, parent, translate).Write();
}

}  // namespace plumb
