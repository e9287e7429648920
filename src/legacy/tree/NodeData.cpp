/*
 * Gives the nodes of the tree their common behaviour: name, state, archiving and the way in which
 * changes reach observers.
 */
#include "legacy/tree/NodeData.h"

#include "archive/Archive.h"

namespace legacy {

void ZOstraNodeData::SetName(std::string name, bool notify) {
  m_name = std::move(name);
  if (notify) Announce(NameChanged);
}

void ZOstraNodeData::SetState(int state) {
  if (state == m_state && state != InError) return;
  m_state = state;
  Announce(StateChanged);
}

void ZOstraNodeData::Announce(NodeChange change) {
  // The change is recorded before observers are called, since they ask for it with HasChanged.
  SetChanged(change);
  Notify();
}

int ZOstraNodeData::ReadObject(ZArchive& archive) { return archive.ReadObject("Name", m_name); }
int ZOstraNodeData::WriteObject(ZArchive& archive) { return archive.WriteObject("Name", m_name); }

void ZOstraNodeData::PassObserverTo(ZOstraNodeData& child) const {
  if (!GetObservers().empty()) child.Attach(GetObservers()[0]);
}

std::string NameDevice(const std::string& kind, const std::string& serialNumber) {
  constexpr std::size_t prefix = 3;
  // The min keeps substr from throwing on a serial number shorter than the prefix: "AB" leaves
  // just the kind.
  return kind + serialNumber.substr(std::min(prefix, serialNumber.size()));
}

}  // namespace legacy
