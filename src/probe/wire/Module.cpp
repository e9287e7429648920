#include "probe/wire/Module.h"

#include "ostra/wire/Module.h"
#include "probe/wire/MessageErrors.h"
#include "probe/wire/Messages.h"

namespace {

constexpr TraceNames names[] = {
    {429, "ZMessageProbeProcess2ApplicationPC_error"},
    {430, "ZMessageProbeProcess2ApplicationPC_probeAlarm"},
    {431, "ZMessageProbeProcess2ApplicationPC_temperatureEvent"},
    {432, "ZMessageProbeProcess2ApplicationPC_buttonEvent"},
    {433, "ZMessageProbeProcess2ApplicationPC_newTipNumber"},
    {434, "ZMessageProbeProcess2ApplicationPC_probeDisconnected"},
    {435, "ZMessageProbeProcess2ApplicationPC_probeConnected"},
    {436, "ZMessageApplicationPC2ProbeProcess_activateThreeColouredFeedbackLed"},
    {437, "ZMessageApplicationPC2ProbeProcess_setThreeColouredFeedbackLed"},
    {438, "ZMessageApplicationPC2ProbeProcess_setFeedbackLed"},
    {439, "ZMessageApplicationPC2ProbeProcess_setBeeper"},
    {440, "ZMessageApplicationPC2ProbeProcess_setSettings"},
    {442, "ZMessageApplicationPC2ProbeProcess_dumpLog"},
    {447, "ZMessageApplicationPC2ProbeProcess_getLifeTick"},
    {448, "ZMessageProbeProcess2ApplicationPC_lifeTick"},
    {449, "ZMessageProbeProcess2ApplicationPC_getLifeTick"},
    {450, "ZMessageApplicationPC2ProbeProcess_lifeTick"},
    {454, "ZMessageApplicationPC2ProbeProcess_replyToRequestConnection"},
    {455, "ZMessageProbeProcess2ApplicationPC_requestConnection"},
};
constexpr Catalogue messageCatalogue{probeMessageError, names};

}  // namespace

constinit const Module probeWireModule{
    "probe_wire",
    {&ostraWireModule},
    {&messageCatalogue},
    {
        &ZMessageProbeProcess2ApplicationPC_error::descriptor,
        &ZMessageProbeProcess2ApplicationPC_probeAlarm::descriptor,
        &ZMessageProbeProcess2ApplicationPC_temperatureEvent::descriptor,
        &ZMessageProbeProcess2ApplicationPC_buttonEvent::descriptor,
        &ZMessageProbeProcess2ApplicationPC_newTipNumber::descriptor,
        &ZMessageProbeProcess2ApplicationPC_probeDisconnected::descriptor,
        &ZMessageProbeProcess2ApplicationPC_probeConnected::descriptor,
        &ZMessageApplicationPC2ProbeProcess_activateThreeColouredFeedbackLed::descriptor,
        &ZMessageApplicationPC2ProbeProcess_setThreeColouredFeedbackLed::descriptor,
        &ZMessageApplicationPC2ProbeProcess_setFeedbackLed::descriptor,
        &ZMessageApplicationPC2ProbeProcess_setBeeper::descriptor,
        &ZMessageApplicationPC2ProbeProcess_setSettings::descriptor,
        &ZMessageApplicationPC2ProbeProcess_dumpLog::descriptor,
        &ZMessageApplicationPC2ProbeProcess_getLifetick::descriptor,
        &ZMessageProbeProcess2ApplicationPC_lifetick::descriptor,
        &ZMessageProbeProcess2ApplicationPC_getLifetick::descriptor,
        &ZMessageApplicationPC2ProbeProcess_lifetick::descriptor,
        &ZMessageApplicationPC2ProbeProcess_replyToRequestConnection::descriptor,
        &ZMessageProbeProcess2ApplicationPC_requestConnection::descriptor,
    }};
