/*
 * Joins the catalogues of the RL sources, the modules named beside them and the settings
 * descriptor into one constant Module.
 */
#include "probe/rl/Module.h"

#include "archive/Module.h"
#include "devices/Module.h"
#include "mirel/trigger/Module.h"
#include "probe/rl/ControllerSettings.h"

// Declared by hand, so each name must match its definition in another source, or linking fails.
extern const Catalogue linuxDriverSocketCatalogue, rlTriggerDriverCatalogue, controllerSettingsCatalogue,
    rlIODriverCatalogue, rlIOTestDriverCatalogue, analogOutputDeviceCatalogue, controllerFeedbackCatalogue,
    controllerFeedbackDeviceCatalogue;

// With constinit it is ready before any dynamic initialisation runs.
constinit const Module probeRLModule{
    "probe_rl",
    {&archiveModule, &devicesModule, &mirelTriggerModule},
    {&linuxDriverSocketCatalogue, &rlTriggerDriverCatalogue, &controllerSettingsCatalogue, &rlIODriverCatalogue,
     &rlIOTestDriverCatalogue, &analogOutputDeviceCatalogue, &controllerFeedbackCatalogue,
     &controllerFeedbackDeviceCatalogue},
    {&ZControllerSettings::descriptor}};
