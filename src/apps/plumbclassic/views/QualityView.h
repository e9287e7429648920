#pragma once

#include "apps/plumbclassic/views/NetworkView.h"

class wxButton;

namespace classic {

class ZPlumbClassicQualitySheet;
class ZPlumbClassicUIProfile;

// How well each marker is seen: a sheet for each controller, with its cameras side by side.
class ZPlumbClassicQualityView : public NetworkView {
 public:
  ZPlumbClassicQualityView(wxWindow* parent, const legacy::ZOstraNetworkData& network, ZPlumbClassicUIProfile& profile);

 private:
  void Arrange() override;
  void UpdateValues() override;

  ZPlumbClassicUIProfile& m_profile;
  wxWindow* m_page;
  wxButton* m_advanced;
  std::vector<ZPlumbClassicQualitySheet*> m_sheets;
};

}  // namespace classic
