#pragma once

#include <array>
#include <vector>

#include "engine/EngineBypass.h"
#include "mirel/device/ChannelPath.h"
#include "mirel/wire/CycleSet.h"

// Which value of which camera goes to which channel. For the camera at position p of the settings:
//
//   path 0:  0 the time, for all;  1 + 2p its pose;  2 + 2p its scalar
//   path 1:  nothing
//   path 2:  from 11p on its pose, its scalar, three points and six centroids
class MirelChannelLayout {
 public:
  static constexpr int unservedPath = 1;

  // The positions are those of the cameras, in the order of their cycles in a set. So many rows may come at once.
  void Build(std::vector<int> positions, int mostRows);
  void Clear();
  void DropCycles();

  std::size_t GetCameraCount() const { return m_positions.size(); }
  ChannelPath& GetPath(int path) { return m_paths.at(static_cast<std::size_t>(path)); }
  const ChannelPath& GetPath(int path) const { return m_paths.at(static_cast<std::size_t>(path)); }
  ZValueBufferFifo* GetQueue(int path, int channel) const;       // null where there is none
  bool HasOverflowed() const;                                    // rows are lost
  std::vector<ZEngineBypass::Mapping> GetBypassMapping() const;  // how the channels of path 2 reach the clients

  void Store(CycleKind kind, CycleSet cycles);  // a value that a camera's cycle lacks is invalid

 private:
  ChannelPath& GetPath(CycleKind kind) { return GetPath(static_cast<int>(kind)); }

  std::vector<int> m_positions;
  std::array<ChannelPath, ZInputDevice::paths> m_paths;
};
