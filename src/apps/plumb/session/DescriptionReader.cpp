/*
 * Reads the server's XML texts about its devices and brings the tree of device nodes up to date.
 * Full descriptions and change notifications share the handlers for each driver, which read the
 * entries into local lists before they merge them into the tree; a status only renames cameras.
 * Members remember which parts are known, so a description fills in just what is missing, while a
 * notification is applied in any case. Methods that can fail return 0 or an error code, and
 * callers may push a row of their own on top. Reset makes the next description read everything
 * again.
 */
#include "apps/plumb/session/DescriptionReader.h"

#include "apps/plumb/session/DescriptionErrors.h"
#include "apps/plumb/session/ElementReader.h"
#include "core/DocumentNamespaces.h"
#include "foundation/Logger.h"

namespace {

using enum plumb::ZDescriptionXMLReader::Trace;
constexpr TraceNames names[] = {{plumb::ZDescriptionXMLReader::traceId,
                                 "ZDescriptionXMLReader",
                                 {{Resetting, "Reset"},
                                  {ReadingDescription, "HandleDescriptionDocument"},
                                  {ReadingNotification, "HandleDeviceChangedEventNotification"},
                                  {ReadingZNetwork, "HandleZNetworkDeviceChangedEvent"},
                                  {ReadingProbes, "HandleOstraProbeDeviceChangedEvent"},
                                  {ReadingMirelCameras, "HandleMirelDeviceChangedEvent"},
                                  {AddingMirelController, "AddMirelController"},
                                  {MergingMirelCameras, "HandleMirelCamerasInList"},
                                  {MergingZNetwork, "HandleControllerAndCameraNodesList"},
                                  {DeletingControllers, "DeleteControllersNotInList"},
                                  {AddingControllers, "AddControllersAndCamerasInList"}}}};

constexpr const plumb::DescriptionErrors& error = plumb::descriptionError;

// The cursor stands on nothing when the text has no such root, or is not well-formed.
xml::Cursor FindRoot(xml::Document& document, const std::string& text, const char* name) {
  // The caller owns the document and keeps it in scope while it uses the cursor. A failed parse is
  // not reported here; callers notice it by the cursor that stands on nothing.
  document.Parse(text);
  xml::Cursor root = document.Top();
  root.Find(name);
  return root;
}

// Every sibling of this name that follows.
template <class Description>
int ReadEach(xml::Cursor siblings, const char* name, std::vector<Description>& list) {
  // The cursor is a copy, so the caller's does not move. After a failure the last entry may be
  // read only in part, and the callers drop the whole list.
  while (siblings.Find(name)) {
    if (const int failed = list.emplace_back().Read(siblings)) return failed;
  }
  return 0;
}

}  // namespace

// Without extern, a const at namespace scope would be visible in this source file only.
extern const Catalogue plumbDescriptionReaderCatalogue{plumb::descriptionError, names};

namespace plumb {

void ZDescriptionXMLReader::Reset() {
  LogTrace(traceId, Resetting, this);
  RemoveChildren(m_zNetworkNode);
  m_zNetworkRead = m_probesRead = m_lacksDevices = false;
  // The indexes are emptied together with the nodes, because lookups such as the one in
  // HandleCameraNameChanged dereference what they find there.
  m_controllersByIdentity.clear();
  m_controllersByIpAddress.clear();
  m_camerasOnNetwork.clear();
  m_probeNodes.clear();
  m_mirelController = nullptr;
  m_mirelCameras.reset();
  m_rlMirelCameras.clear();
}

// The feedback devices come first, wherever they stand.
int ZDescriptionXMLReader::HandleDescriptionDocument(const std::string& document, Report& report) {
  LogTrace(traceId, ReadingDescription, this);
  report.Clear();
  // IsDescribedAsEmpty may set this again below, so after the call it speaks of this description
  // alone.
  m_lacksDevices = false;
  xml::Document parsed;
  const xml::Cursor root = FindRoot(parsed, document, "Description");
  if (!root) return RaiseMissing(error.missingInDescription, this, "Description");
  if (root.Attribute("xmlns") != descriptionNamespace) return Raise(error.incompatible, this);
  xml::Cursor feedback = root.Inside();
  if (!feedback.Read("Application", GetRoot().description))
    return RaiseMissing(error.missingInDescription, this, "Application");
  // The copy is taken before the search for Feedback moves the cursor on, so Input is found even
  // where it stands before Feedback.
  xml::Cursor input = feedback;

  if (!feedback.Find("Feedback")) return RaiseMissing(error.missingInDescription, this, "Feedback");
  for (xml::Cursor device = feedback.Inside(); device.Find("FeedbackDevice");) {
    // Devices are handled one at a time: when one fails, those before it stay merged in the tree.
    if (const int failed = HandleFeedbackDevice(device, report)) return failed;
  }
  if (!input.Find("Input")) return RaiseMissing(error.missingInDescription, this, "Input");
  for (xml::Cursor device = input.Inside(); device.Find("InputDevice");) {
    if (const int failed = HandleInputDevice(device, report)) return failed;
  }
  return 0;
}

int ZDescriptionXMLReader::HandleFeedbackDevice(const xml::Cursor& device, Report& report) {
  xml::Cursor part = device.Inside();
  std::string driver;
  if (!part.Read("Identity", driver)) return RaiseMissing(error.missingInDescription, this, "Identity");
  // Each part has its own sign of being known: a flag for the probes, the node itself for the
  // controller. What is known already is passed over without a look at its configuration.
  const bool isWanted =
      (driver == probeDriver && !m_probesRead) || (driver == mirelControllerDriver && !m_mirelController);
  if (!isWanted) return 0;
  if (!part.Find("Configuration")) return RaiseMissing(error.missingInDescription, this, "Configuration");
  if (IsDescribedAsEmpty(part)) return 0;
  if (driver == probeDriver) return HandleOstraProbeDeviceChangedEvent(part, report) ? Push(error.describing, this) : 0;
  MirelControllerDescription controller;
  if (controller.Read(device)) return Push(error.describing, this);
  AddMirelController(controller, report);
  return 0;
}

int ZDescriptionXMLReader::HandleInputDevice(const xml::Cursor& device, Report& report) {
  xml::Cursor part = device.Inside();
  std::string driver;
  if (!part.Read("Identity", driver)) return RaiseMissing(error.missingInDescription, this, "Identity");
  // This comes before the question of whether the device is wanted, so every input device needs a
  // Configuration. HandleFeedbackDevice asks for one only from the devices it wants.
  if (!part.Find("Configuration")) return RaiseMissing(error.missingInDescription, this, "Configuration");
  const bool isWanted = (driver == mirelDriver && !m_mirelCameras) || (driver == ostraDriver && !m_zNetworkRead);
  // The order matters, as IsDescribedAsEmpty also sets m_lacksDevices: a device that is not wanted
  // must not count as lacking.
  if (!isWanted || IsDescribedAsEmpty(part)) return 0;
  return HandleConfiguration(part, driver, report) ? Push(error.describing, this) : 0;
}

// The server leaves the configuration empty when a device has failed, but also when it has no hardware yet.
bool ZDescriptionXMLReader::IsDescribedAsEmpty(const xml::Cursor& configuration) {
  const bool isEmpty = !configuration.Inside().Next();
  // One empty device is enough to set the flag, and later ones that are filled do not clear it.
  // Since the callers then return without marking the part as read, the next description tries it
  // again.
  m_lacksDevices = m_lacksDevices || isEmpty;
  return isEmpty;
}

// The text holds just the configuration, so the driver has to come as an argument. Unlike a
// description, it does not ask whether the part is known already, because it brings news.
int ZDescriptionXMLReader::HandleDeviceChangedEventNotification(const std::string& configuration,
                                                                const std::string& driver, Report& report) {
  LogTrace(traceId, ReadingNotification, this);
  report.Clear();
  if (driver == mirelDriver) m_mirelCameras.reset();  // a long list arrives cut: then a description has to tell
  xml::Document parsed;
  const xml::Cursor root = FindRoot(parsed, configuration, "Configuration");
  if (!root) return RaiseMissing(error.missingInNotification, this, "Configuration");
  return HandleConfiguration(root, driver, report) ? Push(error.notifying, this) : 0;
}

int ZDescriptionXMLReader::HandleConfiguration(const xml::Cursor& configuration, const std::string& driver,
                                               Report& report) {
  if (driver == probeDriver) return HandleOstraProbeDeviceChangedEvent(configuration, report);
  if (driver == ostraDriver) return HandleZNetworkDeviceChangedEvent(configuration, report);
  // Any other driver, that of the Mirel controller included, is ignored without an error.
  return driver == mirelDriver ? HandleMirelDeviceChangedEvent(configuration, report) : 0;
}

int ZDescriptionXMLReader::HandleZNetworkDeviceChangedEvent(const xml::Cursor& configuration, Report& report) {
  LogTrace(traceId, ReadingZNetwork, this);
  Controllers controllers;
  Cameras onNetwork;
  xml::Cursor device = configuration.Inside();
  while (device.Find("Controller")) {
    ListedController& controller = controllers.emplace_back();
    // Everything goes into local lists first, so an error in the last camera still leaves the tree
    // as it was.
    if (controller.description.Read(device) || ReadEach(device.Inside(), "Camera", controller.cameras))
      return Push(error.readingZNetwork, this);
  }
  // These cameras stand beside the controllers and not inside one, so they are kept in a list of
  // their own.
  if (ReadEach(device, "Camera", onNetwork)) return Push(error.readingZNetwork, this);
  HandleControllerAndCameraNodesList(controllers, onNetwork, report);
  // Set only after the merge, so that after a failure the next description reads the network
  // again.
  m_zNetworkRead = true;
  return 0;
}

int ZDescriptionXMLReader::HandleOstraProbeDeviceChangedEvent(const xml::Cursor& configuration, Report& report) {
  LogTrace(traceId, ReadingProbes, this);
  std::vector<ProbeDescription> probes;
  if (ReadEach(configuration.Inside(), "Probe", probes)) return Push(error.readingProbes, this);
  HandleProbeNodesList(probes, report);
  m_probesRead = true;
  return 0;
}

int ZDescriptionXMLReader::HandleMirelDeviceChangedEvent(const xml::Cursor& configuration, Report& report) {
  LogTrace(traceId, ReadingMirelCameras, this);
  std::vector<MirelCameraDescription> cameras;
  for (xml::Cursor camera = configuration.Inside(); camera.Find("Camera");) {
    std::string cameraClass;
    if (!camera.Inside().Read("Class", cameraClass)) return RaiseMissing(error.missingInMirelCameras, this, "Class");
    // Cameras of another class are passed over, but one without a Class fails the whole list. The
    // class is compared first, so that only matching cameras get an entry.
    if (cameraClass == "RLMirel" && cameras.emplace_back().Read(camera)) return Push(error.readingMirelCameras, this);
  }
  // Even an empty list counts as known from now on, since the optional then holds a value, and a
  // description will not read it again until a notification or Reset clears it.
  m_mirelCameras = std::move(cameras);
  HandleMirelCamerasInList(*m_mirelCameras, report);
  return 0;
}

int ZDescriptionXMLReader::HandleStatusChangedEventNotification(const std::string& status) {
  xml::Document parsed;
  xml::Cursor device = FindRoot(parsed, status, "Status");
  if (!device.Enter()) return RaiseMissing(error.missingInStatus, this, "Status");
  while (device.Find("Controller")) {
    xml::Cursor part = device.Inside();
    std::string controller;
    if (!part.Read("Identity", controller)) return RaiseMissing(error.missingInStatus, this, "Identity");
    // The search for cameras goes on within this controller, from where the reading of its
    // Identity has left the cursor.
    if (const int failed = HandleCameraStatuses(controller, part)) return failed;
  }
  // What remains are cameras directly below Status; the empty name says that they belong to no
  // controller.
  return HandleCameraStatuses({}, device);
}

int ZDescriptionXMLReader::HandleCameraStatuses(const std::string& controller, xml::Cursor& siblings) {
  while (siblings.Find("Camera")) {
    if (HandleCameraStatusChanged(controller, siblings)) return Push(error.readingStatus, this);
  }
  return 0;
}

int ZDescriptionXMLReader::HandleCameraStatusChanged(const std::string& controller, const xml::Cursor& camera) {
  xml::Cursor part = camera.Inside();
  std::string serialNumber, name;
  // The Identity serves as the serial number when there is no SerialNumber.
  if (!part.Read("SerialNumber", serialNumber) && !part.Read("Identity", serialNumber))
    return RaiseMissing(error.missingInCameraStatus, this, "SerialNumber");
  // A status without a name has nothing to change here, and that is no error.
  if (!part.Read("Name", name)) return 0;
  // A camera that the tree does not have yet must not keep the others from getting their names, so
  // its error is dismissed and the loop goes on.
  if (const int failed = HandleCameraNameChanged(controller, serialNumber, name)) Dismiss(failed, this);
  return 0;
}

int ZDescriptionXMLReader::HandleCameraNameChanged(const std::string& controller, const std::string& serialNumber,
                                                   const std::string& name) {
  CameraNode* camera = nullptr;
  // An empty controller name means a camera directly on the network. Otherwise the name has to be
  // in the index, which is asked first because at() would throw for an unknown one.
  if (controller.empty()) {
    camera = FindCamera(m_zNetworkNode, serialNumber);
  } else if (m_controllersByIdentity.contains(controller)) {
    camera = FindCamera(*m_controllersByIdentity.at(controller), serialNumber);
  }
  // An unlisted controller and a serial number that is not found end in the same error.
  if (!camera) return Raise(error.unknownCamera, this);
  camera->description.name = name;
  return 0;
}

}  // namespace plumb
