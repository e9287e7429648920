#include "apps/timewright/Frame.h"

#include <wx/display.h>
#include <wx/fontdlg.h>
#include <wx/menu.h>
#include <wx/settings.h>
#include <wx/sizer.h>

#include "apps/timewright/Fonts.h"
#include "apps/timewright/Panel.h"
#include "gui/content/Journal.h"

namespace timewright {
namespace {

constexpr int widestBorder = 20, highestTitle = 40;  // which the window manager adds; they are known only later

enum Id { ExitId = 1, AboutId, SetFontId, SaveWindowSizeId, SaveDefaultsId };

wxSize SizeOf(const TimingSettingsRecord& record) {
  const auto isUsable = [](int length) { return length >= 100 && length <= 10000; };
  return isUsable(record.width) && isUsable(record.height) ? wxSize(record.width, record.height) : SizeOf({});
}

// The screen on which it was saved may have gone.
wxPoint PositionOf(const TimingSettingsRecord& record) {
  const TimingSettingsRecord defaults;
  const wxPoint position(record.x, record.y);
  return wxDisplay::GetFromPoint(position) == wxNOT_FOUND ? wxPoint(defaults.x, defaults.y) : position;
}

}  // namespace

TimewrightFrame::TimewrightFrame(const TimingSettingsRecord& record, gui::MessageBoxes& boxes)
    : wxFrame(nullptr, wxID_ANY, "Halden Led timing settings assistant", PositionOf(record), SizeOf(record)),
      m_record(record),
      m_boxes(boxes),
      m_panel(new TimewrightPanel(this, record)) {
  SetIcon(gui::ProgramIcon(gui::Picture::Timewright));
  AddMenus();
  // The saved size does not include the border. Without this call the toolkit first asks how wide the border is, and
  // forgets the position over that.
  SetClientSize(GetClientSize());
  CallAfter([this] { FitContent(); });  // no control knows its size before it is on the screen
}

// A larger font needs a larger window, as far as the screen goes.
void TimewrightFrame::FitContent() {
  wxRect screen = wxDisplay(this).GetClientArea();
  screen.width -= widestBorder;
  screen.height -= highestTitle;
  wxSize missing = m_panel->GetSizer()->GetMinSize() - GetClientSize();
  missing.IncTo({0, 0});
  if (missing == wxSize()) return;
  wxRect place(GetPosition(), GetSize() + missing);
  if (place.height > screen.height) place.width += wxSystemSettings::GetMetric(wxSYS_VSCROLL_X, this);
  place.width = std::min(place.width, screen.width);
  place.height = std::min(place.height, screen.height);
  place.x = std::min(place.x, screen.x + screen.width - place.width);
  place.y = std::min(place.y, screen.y + screen.height - place.height);
  SetSize(place);
}

void TimewrightFrame::AddMenus() {
  const auto add = [this](wxMenu* menu, Id id, const char* label, const char* help, auto command) {
    menu->Append(id, label, help);
    Bind(
        wxEVT_MENU, [command](wxCommandEvent&) { command(); }, id);
  };
  auto *settings = new wxMenu, *about = new wxMenu;
  add(settings, SetFontId, "Set &font\tAlt-F", "Selects font for next session", [this] { OnSetFont(); });
  add(settings, SaveWindowSizeId, "Save &window size\tAlt-W", "Saves current window settings",
      [this] { OnSaveWindowSize(); });
  add(settings, SaveDefaultsId, "Save &defaults\tAlt-D", "Saves the current selections as default values",
      [this] { OnSaveDefaults(); });
  settings->AppendSeparator();
  add(settings, ExitId, "E&xit\tAlt-X", "Quit this program", [this] { Close(true); });
  add(about, AboutId, "&About...\tCtrl-A", "Show about dialog", [this] { OnAbout(); });
  auto* bar = new wxMenuBar;
  bar->Append(settings, "&Settings");
  bar->Append(about, "&About");
  SetMenuBar(bar);
}

void TimewrightFrame::OnSetFont() {
  wxFontData choice;
  choice.SetInitialFont(m_panel->GetFont());
  wxFontDialog dialog(this, choice);
  wxTopLevelWindows.Append(&dialog);  // the toolkit forgets to, and the end of the program could not close it
  if (dialog.ShowModal() != wxID_OK) return;
  const wxFont font = dialog.GetFontData().GetChosenFont();
  if (!font.IsOk()) return;
  TimingSettingsRecord stored = ReadAgain();
  StoreFont(font, stored);
  Save(stored);
}

void TimewrightFrame::OnSaveWindowSize() {
  TimingSettingsRecord stored = ReadAgain();
  GetPosition(&stored.x, &stored.y);
  GetClientSize(&stored.width, &stored.height);
  stored.height += GetMenuBar()->GetSize().y;
  const char* question = "Do you wish to save the current window size as the default size for future sessions ?";
  if (m_boxes.Ask("Save window settings", question, true)) Save(stored);
}

void TimewrightFrame::OnSaveDefaults() {
  const char* question = "Do you wish to save the current values as \nthe default values for future sessions ?";
  if (!m_boxes.Ask("Save default combobox values", question, true)) return;
  m_record.Read();  // a font or a place that was saved since the start stays
  m_panel->ControlsToRecord(m_record);
  Save(m_record);
}

void TimewrightFrame::OnAbout() {
  m_boxes.Inform("About Timewright", NameAndVersion("%s v %i.%i, 09/01/2004") +
                                         "\nCalculates the timing of LED markers and cameras.\nPart of ZCamera.");
}

TimingSettingsRecord TimewrightFrame::ReadAgain() {
  TimingSettingsRecord stored;
  if (!stored.Read()) m_boxes.Inform("Settings read notification", "Could not read settings - using defaults instead");
  return stored;
}

void TimewrightFrame::Save(const TimingSettingsRecord& record) {
  if (!record.Write()) return gui::Journal("Fault", "The settings could not be saved in config.dat.");
  m_boxes.Inform("Settings change notification",
                 "Changes are saved.\nThey will be applied next time you start the application");
}

}  // namespace timewright
