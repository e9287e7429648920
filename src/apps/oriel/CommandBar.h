#pragma once

#include <functional>
#include <vector>

#include "apps/oriel/content/Controls.h"
#include "gui/diagnostics/LogoStrip.h"

class wxRookButton;

namespace oriel {

// The views, the rotations and Exit, beside the logo.
class ZOrielCommandBar : public gui::LogoStrip {
 public:
  ZOrielCommandBar(wxWindow* parent, const std::function<void(Button)>& onClick);

  void Follow(int networkState, bool isCameraView);

 private:
  std::vector<wxRookButton*> m_buttons;
};

}  // namespace oriel
