/*
 * Keeps the markers of one port and tells the controller's cameras and the observers when they
 * change. Adding and removing keep one order: first the list is altered, then ResizeCameraRecords
 * hands the controller's new marker total to its cameras, and then MarkersChanged may go out, so
 * an observer reacting to it finds the camera records already resized. The methods for several
 * markers pass notifyEach on and, when it is false, announce once at the end. Reading and writing
 * handle the base class part first and then the markers, through a temporary vector.
 */
#include "legacy/tree/PortData.h"

#include "archive/Archive.h"
#include "foundation/Catalogue.h"
#include "foundation/Raise.h"
#include "legacy/tree/ControllerData.h"

namespace legacy {
namespace {

constexpr struct {
  ErrorRow notWritable{55400, Root,
                       "ZOstraPortData::WriteObject(): Error \n \t The port data could not be saved in this file "
                       "format \n \t (ZOSTRAPORTDATA_WRITEOBJECT_FORMAT)"};
  ErrorRow notReadable{55401, Root,
                       "ZOstraPortData::ReadObject(): Error \n \t The port data could not be read in this file format "
                       "\n \t (ZOSTRAPORTDATA_READOBJECT_FORMAT)"};
} error;

constexpr char listName[] = "MarkerList";

}  // namespace

// A const at namespace scope is local to its file unless declared extern.
extern const Catalogue portCatalogue{error};

// Null both without a parent and when the parent is of another type.
ZOstraControllerData* ZOstraPortData::GetController() const { return dynamic_cast<ZOstraControllerData*>(GetParent()); }

std::string ZOstraPortData::GetLabel() const {
  // The controller counts from 1 here, but the port index is used as it stands: port index 3 under
  // controller index 1 gives "2-3". Without a parent the first number is 1.
  const int controller = GetParent() ? GetParent()->GetIndex() + 1 : 1;
  return std::to_string(controller) + "-" + (GetType() == NodeType::WandPort ? "SP" : std::to_string(GetIndex()));
}

ZOstraMarkerData* ZOstraPortData::AddMarker(std::string name, bool notifyEach) {
  // The count is taken before the marker joins the list, so it equals the new marker's position:
  // the fifth marker gets index 4.
  ZOstraMarkerData& marker = m_markers.Add(std::make_unique<ZOstraMarkerData>(this, GetNumberOfMarkers()));
  marker.SetName(std::move(name), false);
  PassObserverTo(marker);
  ResizeCameraRecords();
  if (notifyEach) {
    marker.Announce(NodeAdded);
    Announce(MarkersChanged);
  }
  return &marker;
}

void ZOstraPortData::AddMarkers(int count, bool notifyEach) {
  // The count is read afresh on each pass, so numbering goes on from the markers present: after
  // two on port "1-3" comes "marker 1-3-3".
  for (int i = 0; i < count; ++i)
    AddMarker("marker " + GetLabel() + "-" + std::to_string(GetNumberOfMarkers() + 1), notifyEach);
  if (!notifyEach) Announce(MarkersChanged);
}

bool ZOstraPortData::RemoveMarker(int index, bool notifyEach) {
  ZOstraMarkerData* const marker = GetMarker(index);
  if (!marker) return false;
  // The marker has to speak while it is still in the list; after Remove the pointer must not be
  // used.
  if (notifyEach) marker->Announce(NodeLeaving);
  m_markers.Remove(*marker);
  ResizeCameraRecords();
  if (notifyEach) Announce(MarkersChanged);
  return true;
}

void ZOstraPortData::RemoveMarkers(int count, bool notifyEach) {
  for (int i = 0; i < count; ++i) RemoveMarker(GetNumberOfMarkers() - 1, notifyEach);
  if (!notifyEach) Announce(MarkersChanged);
}

void ZOstraPortData::RemoveAllMarkers(bool notifyEach) {
  while (ZOstraMarkerData* const marker = GetMarker(0)) {
    if (notifyEach) marker->Announce(NodeLeaving);
    m_markers.Remove(*marker);
  }
  // One resize after the loop covers all removals. MarkersChanged follows whatever notifyEach
  // says, even if the port had no markers.
  ResizeCameraRecords();
  Announce(MarkersChanged);
}

void ZOstraPortData::SetNumberOfMarkers(int count) {
  // With five markers and a count of 3 this is -2, so two go from the end. An equal count changes
  // and announces nothing.
  const int missing = count - GetNumberOfMarkers();
  if (missing > 0) AddMarkers(missing, false);
  if (missing < 0) RemoveMarkers(-missing, false);
}

void ZOstraPortData::ResizeCameraRecords() const {
  const ZOstraControllerData* const controller = GetController();
  if (!controller) return;
  // Cameras are sized by the total of the whole controller, not by the count of this port.
  for (const auto& camera : controller->GetCameras()) camera->SetNumberOfMarkers(controller->GetNumberOfMarkers());
}

// As much as can be read is better than nothing: these are only names.
int ZOstraPortData::ReadObject(ZArchive& archive) {
  ZOstraNodeData::ReadObject(archive);
  if (archive.GetArchiveType() != "XML") return Raise(error.notReadable, this);
  std::vector<ZOstraMarkerData> stored;
  archive.ReadObjectContainer(listName, stored);
  for (const ZOstraMarkerData& marker : stored) m_markers.Add(std::make_unique<ZOstraMarkerData>(marker));
  return 0;
}

int ZOstraPortData::WriteObject(ZArchive& archive) {
  ZOstraNodeData::WriteObject(archive);
  if (archive.GetArchiveType() != "XML") return Raise(error.notWritable, this);
  std::vector<ZOstraMarkerData> stored;
  for (const auto& marker : m_markers) stored.push_back(*marker);
  archive.WriteContainer(listName, stored);
  return 0;
}

}  // namespace legacy
