#pragma once

#include "gui/content/Throttle.h"
#include "gui/diagnostics/ScrolledView.h"
#include "legacy/tree/NetworkData.h"

namespace classic {

// A view of a measurement. It holds no node but the root: however many changes a report of the driver brings, it looks
// at the tree once, afterwards. While it is hidden it does nothing.
class NetworkView : public gui::ScrolledView {
 public:
  void OnNotify(legacy::NodeChange change);
  bool Show(bool show) override;

 protected:
  struct Manner {
    std::string (*explain)(const legacy::ZOstraNetworkData&);  // why there is nothing to show, if so
    wxString consequence;
    int largestThrottleFactor;
  };
  NetworkView(wxWindow* parent, const legacy::ZOstraNetworkData& network, Manner manner);

  virtual void Arrange() = 0;       // the content, for the devices that there are
  virtual void UpdateValues() = 0;  // never while the devices differ from those that were arranged
  void Rebuild();

  const legacy::ZOstraNetworkData& m_network;

 private:
  const Manner m_manner;
  gui::Throttle m_throttle;
  bool m_isRebuildDue = false, m_isArranged = false;
};

}  // namespace classic
