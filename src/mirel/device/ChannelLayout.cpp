/*
 * Lays the values of all cameras out on numbered channels and fills one row of them from each set
 * of cycles. Build creates the channels from the type lists below, and Store later puts values in
 * that same order, so lists and Store have to change together. The positions given to Build
 * translate a camera's place in a set into its place in the settings. Build must come before
 * Store, and the set may not hold more cycles than there are positions.
 */
#include "mirel/device/ChannelLayout.h"

namespace {

using enum ZValueType;

// The channels of one camera.
constexpr ZValueType realTimeTypes[] = {Pose, Scalar};
// Store relies on this order: one pose, one scalar, then pointCount points and centroidCount
// centroids. The output channel numbers depend on it too.
constexpr ZValueType diagnosticTypes[] = {Pose,     Scalar,   Point,    Point,    Point,   Centroid,
                                          Centroid, Centroid, Centroid, Centroid, Centroid};
constexpr int realTimeChannels = std::size(realTimeTypes), diagnosticChannels = std::size(diagnosticTypes);
constexpr std::size_t pointCount = 3, centroidCount = 6;
constexpr int timeChannel = 0;

// The implicit channels of the output device. Clients know their numbers, and that those of two cameras lie 121 apart.
constexpr int valueGroup = -4, centroidGroup = -6, firstOutputChannel = -50000;

// Fills exactly `count` channels and moves `channel` past them, whatever the cycle holds. With a
// count of 3 and two points, the third channel gets an invalid value; a fourth point would be
// dropped. Thus all queues of a path stay equally long.
template <class T>
void PutFirst(std::size_t count, const ValueList<T>& values, ChannelPath& path, int& channel) {
  static const T invalid;
  for (std::size_t i = 0; i < count; ++i) path.Put(channel++, i < values.size() ? values[i] : invalid);
}

}  // namespace

void MirelChannelLayout::Build(std::vector<int> positions, int mostRows) {
  Clear();
  m_positions = std::move(positions);
  // Must precede AddChannel, which creates each queue with the capacity set at that moment. The
  // diagnostic path is not given `mostRows` and keeps its own capacity.
  GetPath(CycleKind::RealTime).SetCapacity(mostRows);
  GetPath(CycleKind::RealTime).AddChannel(Time);
  for (std::size_t camera = 0; camera < m_positions.size(); ++camera) {
    for (const ZValueType type : realTimeTypes) GetPath(CycleKind::RealTime).AddChannel(type);
    for (const ZValueType type : diagnosticTypes) GetPath(CycleKind::Diagnostic).AddChannel(type);
  }
}

void MirelChannelLayout::Clear() {
  m_positions.clear();
  for (ChannelPath& path : m_paths) path.Clear();
}

void MirelChannelLayout::DropCycles() {
  for (ChannelPath& path : m_paths) path.DropCycles();
}

// The path is checked here because GetPath throws for one out of range; the channel number is
// checked by the path itself.
ZValueBufferFifo* MirelChannelLayout::GetQueue(int path, int channel) const {
  return path >= 0 && path < ZInputDevice::paths ? GetPath(path).GetQueue(channel) : nullptr;
}

// A count equal to the capacity is merely full. Only a cycle counted beyond it has been lost.
bool MirelChannelLayout::HasOverflowed() const {
  const ChannelPath& path = GetPath(static_cast<int>(CycleKind::RealTime));
  return path.GetWaitingCycles() > path.GetCapacity();
}

std::vector<ZEngineBypass::Mapping> MirelChannelLayout::GetBypassMapping() const {
  std::vector<ZEngineBypass::Mapping> mapping;
  for (int position = 0; position < std::ssize(m_positions); ++position) {
    const int first = position * diagnosticChannels;
    for (int i = 0; i < diagnosticChannels; ++i) {
      const int group = diagnosticTypes[i] == Centroid ? centroidGroup : valueGroup;
      // For position 1 and i = 5, a centroid, `first` is 11: channel 16 goes to group -6 as
      // channel -50000 - 121 - 5 = -50126.
      mapping.push_back({first + i, group, firstOutputChannel - first * diagnosticChannels - i});
    }
  }
  return mapping;
}

void MirelChannelLayout::Store(CycleKind kind, CycleSet cycles) {
  const bool isRealTime = kind == CycleKind::RealTime;
  ChannelPath& path = GetPath(kind);
  // Returns before anything is put or counted. Real-time cycles are put even when full, so that
  // the count exceeds the capacity and HasOverflowed reports the loss.
  if (!isRealTime && path.GetWaitingCycles() == path.GetCapacity()) return;  // costs only this one
  if (isRealTime) {
    ZValueTime time;
    time.SetTime(cycles.front().time);
    time.SetStatus(0);
    path.Put(timeChannel, time);
  }
  for (std::size_t i = 0; const ZValueCycle& cycle : cycles) {
    const int position = m_positions[i++];
    // The camera at position 2 starts at channel 1 + 2 * 2 = 5 in real time, behind the shared
    // time, and at 2 * 11 = 22 in the diagnostic path.
    int channel = isRealTime ? timeChannel + 1 + position * realTimeChannels : position * diagnosticChannels;
    PutFirst(1, cycle.poses, path, channel);
    PutFirst(1, cycle.scalars, path, channel);
    if (isRealTime) continue;
    PutFirst(pointCount, cycle.points, path, channel);
    PutFirst(centroidCount, cycle.centroids, path, channel);
  }
  path.EndCycle();
}
