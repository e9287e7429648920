/*
 * Gathers what the probe's line needs at start: two modules below it, four catalogues, and the
 * descriptors of its settings and timing board messages.
 */
#include "services/wand/line/Module.h"

#include "archive/Module.h"
#include "probe/wire/Module.h"
#include "services/wand/line/SerialSettings.h"
#include "services/wand/line/TimingBoardErrors.h"
#include "services/wand/line/TimingBoardMessages.h"

extern const Catalogue transportCatalogue, communicatorCatalogue;

namespace {
// These two error tables get their catalogues here; the other two are defined elsewhere and so
// need the extern declaration above.
constexpr Catalogue settingsCatalogue{serialSettingsError}, timingBoardCatalogue{timingBoardError};
}

constinit const Module wandLineModule{
    "wand line",
    {&archiveModule, &probeWireModule},
    {&settingsCatalogue, &transportCatalogue, &communicatorCatalogue, &timingBoardCatalogue},
    {&ZProbeSerialSettings::descriptor, &ZProbeProcessSettings::descriptor,
     &ZMessageController2TimingBoard_Command::descriptor, &ZMessageController2TimingBoard_CommandWithData::descriptor,
     &ZMessageTimingBoard2Controller_commandWithData::descriptor}};
