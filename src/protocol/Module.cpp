/*
 * Describes this part of the program in one constant table: its name, the three modules it refers
 * to, its error catalogues and the descriptors of its message classes. No function runs here; the
 * table only gathers the addresses of objects that are defined elsewhere. The lists are kept by
 * hand, so declaring a new message class in a header does not enter it, and its descriptor has to
 * be added here as well.
 */
#include "protocol/Module.h"

#include "archive/Module.h"
#include "core/Module.h"
#include "net/Module.h"
#include "protocol/ClientInfo.h"
#include "protocol/ClientMessages.h"
#include "protocol/CycleMessage.h"
#include "protocol/ServerMessages.h"

// A const object at namespace scope has internal linkage by default. The files that define these
// catalogues must therefore declare them extern too, or the linker will not find them.
extern const Catalogue clientInfoCatalogue, clientMessagesCatalogue, serverMessagesCatalogue, protocolCatalogue;

// With constinit the compiler rejects the table unless it can be initialised at compile time. It
// is therefore complete before the dynamic initialisers of other files run, whatever their order.
// Addresses of static objects are constants, so the table may point to objects that are themselves
// initialised later.
constinit const Module protocolModule{
    "protocol",
    {&archiveModule, &coreModule, &netModule},
    {&clientInfoCatalogue, &clientMessagesCatalogue, &serverMessagesCatalogue, &protocolCatalogue},
    {
        &ZTarnClientInfo::descriptor,
        &ZMessageTarnClient2TarnServer_ping::descriptor,
        &ZMessageTarnClient2TarnServer_disconnect::descriptor,
        &ZMessageTarnClient2TarnServer_acknowledgment::descriptor,
        &ZMessageTarnClient2TarnServer_subscribeToNotifications::descriptor,
        &ZMessageTarnClient2TarnServer_joinMeasurementRun::descriptor,
        &ZMessageTarnClient2TarnServer_controlMessage::descriptor,
        &ZMessageTarnClient2TarnServer_queueGlobalActionEnumerate::descriptor,
        &ZMessageTarnClient2TarnServer_queueGlobalActionDescribe::descriptor,
        &ZMessageTarnClient2TarnServer_queueGlobalActionInitialise::descriptor,
        &ZMessageTarnClient2TarnServer_queueGlobalActionResume::descriptor,
        &ZMessageTarnClient2TarnServer_queueGlobalActionDisable::descriptor,
        &ZMessageTarnClient2TarnServer_queueGlobalActionShutdown::descriptor,
        &ZMessageTarnClient2TarnServer_queueInputActionArm::descriptor,
        &ZMessageTarnClient2TarnServer_queueInputActionStart::descriptor,
        &ZMessageTarnClient2TarnServer_queueInputActionSample::descriptor,
        &ZMessageTarnClient2TarnServer_queueInputActionStop::descriptor,
        &ZMessageTarnClient2TarnServer_queueInputActionDisarm::descriptor,
        &ZMessageTarnClient2TarnServer_queueOutputActionStart::descriptor,
        &ZMessageTarnClient2TarnServer_queueOutputActionSample::descriptor,
        &ZMessageTarnClient2TarnServer_queueOutputActionStop::descriptor,
        &ZMessageTarnClient2TarnServer_subscribeToOutputChannelGroup::descriptor,
        &ZMessageTarnClient2TarnServer_subscribeToFeedbackChannel::descriptor,
        &ZMessageTarnClient2TarnServer_dumpLog::descriptor,
        &ZMessageTarnClient2TarnServer_queueGlobalActionKill::descriptor,
        &ZMessageTarnClient2TarnServer_queueGlobalActionRemoteUpdate::descriptor,
        &ZMessageTarnServer2TarnClient_disconnect::descriptor,
        &ZMessageTarnServer2TarnClient_acknowledgment::descriptor,
        &ZMessageTarnServer2TarnClient_error::descriptor,
        &ZMessageTarnServer2TarnClient_resultSuccess::descriptor,
        &ZMessageTarnServer2TarnClient_resultFailure::descriptor,
        &ZMessageTarnServer2TarnClient_resultStringSuccess::descriptor,
        &ZMessageTarnServer2TarnClient_resultStringFailure::descriptor,
        &ZMessageTarnServer2TarnClient_stateChange::descriptor,
        &ZMessageTarnServer2TarnClient_eventNotification::descriptor,
        &ZMessageTarnServer2TarnClient_cycle::descriptor,
        &ZMessageTarnServer2TarnClient_feedbackMessage::descriptor,
        &ZMessageTarnServer2TarnClient_grantMeasurementHandle::descriptor,
        &ZMessageTarnServer2TarnClient_revokeMeasurementHandle::descriptor,
    }};
