/*
 * Sends each line to the journal at once, and gathers lines for the pane until a one-shot timer
 * appends them together.
 */
#include "gui/diagnostics/MessageLog.h"

#include <wx/textctrl.h>
#include <wx/translation.h>

#include "gui/content/Journal.h"

namespace gui {
namespace {

constexpr int period_ms = 250, mostLines = 100000;

}  // namespace

MessageLog::MessageLog(wxWindow* parent, const Ids& ids, std::function<void()> onClose)
    : TitledPane(parent, ids.pane, _("Message log"), ids.close, std::move(onClose)),
      m_text(new wxTextCtrl(this, ids.text, {}, wxDefaultPosition, wxDefaultSize,
                            wxTE_READONLY | wxTE_MULTILINE | wxTE_RICH)),
      m_timer(this, ids.timer) {
  SetContent(m_text);
  Bind(wxEVT_TIMER, [this](wxTimerEvent&) { ShowPending(); });
}

void MessageLog::AddLine(const wxString& line) {
  Journal("Log", line.utf8_string());
  m_pending << line << '\n';
  // A running timer is not started again, or a steady stream of lines would keep putting off the
  // display.
  if (!m_timer.IsRunning()) m_timer.StartOnce(period_ms);
}

void MessageLog::ShowPending() {
  m_text->AppendText(m_pending);
  m_pending.clear();
  const int excess = m_text->GetNumberOfLines() - 1 - mostLines;  // the last line is empty
  if (excess > 0) m_text->Remove(0, m_text->XYToPosition(0, excess));
  m_text->ShowPosition(m_text->GetLastPosition());
}

}  // namespace gui
