// What can go wrong in the server, and the names under which the log shows it.

#include "server/ServerErrors.h"
#include "net/connections/EchoResponder.h"
#include "server/ServerTrace.h"

namespace {

constexpr TraceNames names[] = {
    {server_trace::id,
     "ZTarnServer",
     {{server_trace::CancelSubscriptions, "CancelSubscriptions()"},
      {server_trace::GrantMeasurementHandle, "GrantMeasurementHandle()"},
      {server_trace::ConnectAll, "ConnectAll()"},
      {server_trace::AddClient, "AddClient()"},
      {server_trace::ReplyToRequest, "ReplyToRequest()"},
      {server_trace::OnMeasurementRunEnd, "OnMeasurementRunEnd()"},
      {server_trace::SubscribeToNotifications, "SubscribeToNotifications()"},
      {server_trace::SubscribeToOutputChannelGroup, "SubscribeToOutputChannelGroup()"},
      {server_trace::SubscribeToFeedbackChannel, "SubscribeToFeedbackChannel()"},
      {server_trace::JoinMeasurementRun, "JoinMeasurementRun()"}}},
    {discovery_trace::id,
     "ZTarnConfiguration",
     {{echo_trace::ReactToEvent, "ReactToEvent()"},
      {echo_trace::OpenSockets, "OpenSockets()"},
      {echo_trace::CloseSockets, "CloseSockets()"},
      {echo_trace::TestNetworkConnection, "TestNetworkConnection()"},
      {echo_trace::HandleConnectionReset, "HandleConnectionReset()"},
      {echo_trace::UnsupportedVersion, "HandleClientRequests(): ignoring unsupported version"}}},
    {1324, "ZPrivateControlDevice"},
    {1326, "ZPrivateControlDeviceStateIdle"},
    {1328, "ZPrivateControlDeviceStateRunning"},
    {1329, "ZPrivateControlDeviceStateError"},
    {output_device_trace::id,
     "ZPrivateOutputDevice",
     {{output_device_trace::ClearSettings, "ClearSettings()"},
      {output_device_trace::CommonInitialise, "CommonInitialise()"},
      {output_device_trace::SendChannelGroupCycleBlock, "SendChannelGroupCycleBlock()"},
      {output_device_trace::GetOutputChannel, "GetOutputChannel()"},
      {output_device_trace::DefineImplicitOutputChannel, "DefineImplicitOutputChannel()"}}},
    {1332, "ZPrivateOutputDeviceStateIdle"},
    {1333, "ZPrivateOutputDeviceStateInitialised"},
    {1334, "ZPrivateOutputDeviceStateRunning"},
    {1336, "ZPrivateFeedbackDevice"},
    {1337, "ZPrivateFeedbackDeviceStateIdle"},
    {1339, "ZPrivateFeedbackDeviceStateRunning"},
    {1342, "ZNetObjectTarnConfig"},
    {session_trace::id,
     "ZTarnConnectionServer",
     {{session_trace::ReactToEvent, "ReactToEvent()"}, {session_trace::ReplyToRequest, "ReplyToRequest()"}}},
    {acceptor_trace::id, "ZTarnAcceptor", {{acceptor_trace::CheckAcceptable, "CheckAcceptable()"}}}};

}  // namespace

extern const Catalogue serverCatalogue{serverError, names};
