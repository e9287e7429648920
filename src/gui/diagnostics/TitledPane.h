#pragma once

#include <wx/panel.h>

#include <functional>

namespace gui {

// A pane with a title and a button that closes it, above the one window that it is there for.
class TitledPane : public wxPanel {
 public:
  TitledPane(wxWindow* parent, wxWindowID id, const wxString& title, wxWindowID closeId, std::function<void()> onClose);

  // A child of this pane. It keeps the height of a few lines, wherever a sash is moved.
  void SetContent(wxWindow* content);
};

}  // namespace gui
