/*
 * Keeps the counts of controllers, cameras and probes and puts them into words for the tooltip,
 * with a line for a kind of probe only while there is one.
 */
#include "apps/tarn/StatusDisplay.h"

#include <wx/translation.h>

#include <algorithm>

namespace tarn {
namespace {

wxString Count(int count, const wxString& one, const wxString& several) {
  return wxString(std::to_string(count)) + " " + (count == 1 ? one : several);
}

}  // namespace

void StatusDisplay::SetNetwork(int controllers, int cameras) {
  // Seven controllers are kept as 4, so the getters and the tooltip never give more than that.
  // Probes are not limited.
  m_controllers = std::min(controllers, most);
  m_cameras = std::min(cameras, most);
}

void StatusDisplay::SetProbes(int wands, int tesselProbes) {
  m_wands = wands;
  m_tesselProbes = tesselProbes;
}

wxString StatusDisplay::GetTooltip() const {
  wxString text = "Z-Network\n" + Count(m_controllers, _("controller"), _("controllers")) + " - " +
                  Count(m_cameras, _("camera"), _("cameras"));
  if (m_wands > 0) text += "\n" + Count(m_wands, "Wand", "Wands");
  if (m_tesselProbes > 0) text += "\n" + Count(m_tesselProbes, "TesselProbe", "TesselProbes");
  return text;
}

}  // namespace tarn
