#pragma once

#include <string>

#include "legacy/tree/NodeData.h"

class ZOstraCycleSettings;

namespace classic {

// What the session and its observer need of the window. Texts are translated already.
class Frontend {
 public:
  virtual ~Frontend() = default;

  virtual void AppendLog(const std::string& text) = 0;
  virtual void ShowError(const std::string& text) = 0;        // in a box, for which it does not wait
  virtual bool AskForDriver(const std::string& address) = 0;  // whether to connect to that one

  virtual void OnNodeChanged(legacy::ZOstraNodeData& node, legacy::NodeChange change) = 0;
  virtual void ShowRootNode() = 0;                                              // a driver was found
  virtual void ResetViews() = 0;                                                // the driver has gone
  virtual void SetControllerSettings(const ZOstraCycleSettings& settings) = 0;  // for the user to edit
};

}  // namespace classic
