#pragma once

#include <functional>

#include "gui/AboutBox.h"

namespace tarn {

// Tells what runs here, and lets other work go on. Ctrl+Alt+Enter in it asks for a core dump.
class TarnWinAboutDialog : public gui::AboutBox {
 public:
  TarnWinAboutDialog(const wxString& heading, std::function<void()> onDumpKey);
};

}  // namespace tarn
