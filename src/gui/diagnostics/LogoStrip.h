#pragma once

#include <wx/panel.h>

#include "gui/Pictures.h"

namespace gui {

// The strip under a program's menu: its commands from the left, if it has any, and a logo at the right.
class LogoStrip : public wxPanel {
 public:
  LogoStrip(wxWindow* parent, Picture logo);

  void AddCommand(wxWindow* button);  // a child of this strip
};

}  // namespace gui
