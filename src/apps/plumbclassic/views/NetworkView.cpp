/*
 * Keeps a view in step with the network in two ways: a new cycle only updates values, at a
 * throttled rate, while any other change leads to a rebuild, put off so that several changes share
 * one.
 */
#include "apps/plumbclassic/views/NetworkView.h"

#include "gui/Text.h"

namespace classic {

NetworkView::NetworkView(wxWindow* parent, const legacy::ZOstraNetworkData& network, Manner manner)
    : ScrolledView(parent),
      m_network(network),
      m_manner(std::move(manner)),
      m_throttle(m_manner.largestThrottleFactor) {
  Hide();
}

void NetworkView::OnNotify(legacy::NodeChange change) {
  if (!IsShown()) return;
  if (change == legacy::NewCycle) {
    // Values wait while a rebuild is due, as the arranged content may no longer match the devices.
    if (m_isArranged && !m_isRebuildDue) m_throttle.RunIfDue([this] { UpdateValues(); });
  } else if (!std::exchange(m_isRebuildDue, true)) {
    CallAfter([this] { Rebuild(); });
  }
}

bool NetworkView::Show(bool show) {
  // Changes are ignored while the view is hidden, so it has to catch up before it appears.
  if (show && !IsShown()) Rebuild();
  return ScrolledView::Show(show);
}

void NetworkView::Rebuild() {
  const std::string reason = m_manner.explain(m_network);
  m_isRebuildDue = false;
  m_isArranged = reason.empty();
  if (!m_isArranged) return ShowNotice(FromBytes(reason), m_manner.consequence);
  Arrange();
  UpdateValues();
  ShowContent();
}

}  // namespace classic
