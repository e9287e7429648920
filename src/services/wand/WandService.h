#pragma once

#include "services/wrapper/NTService.h"

// Drives the probe on this computer's serial line, for a server anywhere in the camera network.
class WandService : public CNTService {
 public:
  WandService();

 protected:
  bool OnInit() override;
  void Run() override;
  void OnStop() override;
  bool OnUserControl(std::uint32_t control) override { return control == FirstUserControl; }

 private:
  void RunUntilFailure();
};
