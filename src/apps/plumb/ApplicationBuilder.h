#pragma once

#include <memory>
#include <optional>
#include <string>

#include "apps/plumb/content/UIProfile.h"
#include "apps/plumb/session/WorkerThread.h"

namespace plumb {

class ZPlumbMainFrame;

// Makes and owns all that lives as long as the program does: the profile, the window, and the session with the server.
class ZPlumbApplicationBuilder {
 public:
  explicit ZPlumbApplicationBuilder(std::string profilePath);
  ~ZPlumbApplicationBuilder();  // waits for the session's pass, which can take seconds

  // Fails when the profile cannot be read. The program is complete all the same, with the defaults.
  int BuildApplication(const std::string& versionText, Frontend frontend);
  int SaveUIProfile();  // with the layout as it is now

  ZPlumbMainFrame& GetMainFrame() { return *m_frame; }
  ZPlumbWorkerThread& GetWorkerThread() { return *m_worker; }

 private:
  const std::string m_profilePath;
  ZPlumbUIProfile m_profile;
  PlumbTreeViewDataHolder m_tree;
  ZCameraMeasurementDataList m_records;
  std::unique_ptr<ZPlumbMainFrame> m_frame;
  std::optional<ZPlumbListener> m_listener;
  std::optional<ZPlumbWorkerThread> m_worker;
};

}  // namespace plumb
