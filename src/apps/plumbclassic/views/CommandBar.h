#pragma once

#include <functional>

#include "apps/plumbclassic/content/States.h"
#include "gui/diagnostics/LogoStrip.h"

namespace classic {

// Init, Start, Stop and Acknowledge, beside the logo.
class ZPlumbClassicCommandBar : public gui::LogoStrip {
 public:
  ZPlumbClassicCommandBar(wxWindow* parent, const std::function<void(Command)>& onCommand);

  void FollowState(int networkState);
};

}  // namespace classic
