#pragma once

#include <wx/string.h>

namespace tarn {

// What the tray tells of the network.
class StatusDisplay {
 public:
  static constexpr int most = 4;  // more controllers or cameras than this are shown as this many

  void SetNetwork(int controllers, int cameras);
  void SetProbes(int wands, int tesselProbes);

  int GetControllers() const { return m_controllers; }
  int GetCameras() const { return m_cameras; }
  wxString GetTooltip() const;

 private:
  int m_controllers = 0, m_cameras = 0, m_wands = 0, m_tesselProbes = 0;
};

}  // namespace tarn
