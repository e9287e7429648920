#pragma once

#include <functional>

#include "apps/plumbclassic/views/NetworkView.h"

namespace gui {
class MarkerTable;
}

namespace classic {

// Where each marker is, under the button that leads to the 3-D view.
class ZPlumbClassicPositionsView : public NetworkView {
 public:
  ZPlumbClassicPositionsView(wxWindow* parent, const legacy::ZOstraNetworkData& network,
                             std::function<void()> on3DView);

 private:
  void Arrange() override;
  void UpdateValues() override;

  gui::MarkerTable* m_table;
};

}  // namespace classic
