/*
 * Lists the errors of the link to the server as rows of number, kind and text, gathered in one
 * constant object. A Root row marks where a failure begins; Cascade rows are pushed on top of it
 * as the failure passes outwards through the calling methods. The nested groups hold the rows of
 * the states Connected and Connecting, so a failure can carry a row of its state beneath one of
 * the whole link. ConnectionToTarn.cpp reads the rows through a short alias and enters the object
 * in its catalogue.
 */
#pragma once

#include "foundation/Catalogue.h"

/* Being inline, this is one object for all files that include it. Most numbers begin with the
   trace id of the class named in the text: 42404 belongs to 424, ZConnectionToTarn, and 42707 to
   427, ZConnectionToTarnStateConnected. 15036 and 45501 do not follow this pattern. */
inline constexpr struct TarnLinkErrors {
  /* Report pushes it after its partner in the connected group: an alarm that fails on a living
     connection leaves 42700 and then 42400. */
  ErrorRow reportingAlarm{42400, Cascade,
                          "ZConnectionToTarn::OnProbeAlarm(): Error\n\t (ZCONNECTIONTOTARN_ONPROBEALARM)"};
  ErrorRow reportingButton{42401, Cascade,
                           "ZConnectionToTarn::OnButtonEvent(): Error\n\t (ZCONNECTIONTOTARN_ONBUTTONEVENT)"};
  ErrorRow reportingTip{42402, Cascade,
                        "ZConnectionToTarn::OnNewTipNumber(): Error\n\t (ZCONNECTIONTOTARN_ONNEWTIPNUMBER)"};
  ErrorRow reportingTemperature{
      42403, Cascade, "ZConnectionToTarn::OnTemperatureEvent(): Error\n\t (ZCONNECTIONTOTARN_ONTEMPERATUREEVENT)"};
  /* Pushed only when OnError fails as well, so it stands above 42706 and 42417. */
  ErrorRow going{42404, Cascade, "ZConnectionToTarn::Go(): Error\n\t (ZCONNECTIONTOTARN_GO)"};
  /* Search pushes it when a handshake fails, between 42800 and 42801. ChangeState itself returns
     nothing and cannot fail. */
  ErrorRow changingState{42405, Cascade, "ZConnectionToTarn::ChangeState(): Error\n\t (ZCONNECTIONTOTARN_CHANGESTATE)"};
  ErrorRow activatingColours{42406, Cascade,
                             "ZConnectionToTarn::ActivateThreeColouredFeedbackLed(): Error\n\t "
                             "(ZCONNECTIONTOTARN_ACTIVATETHREECOLOUREDFEEDBACKLED)"};
  ErrorRow settingColour{
      42407, Cascade,
      "ZConnectionToTarn::SetThreeColouredFeedbackLed(): Error\n\t (ZCONNECTIONTOTARN_SETTHREECOLOUREDFEEDBACKLED)"};
  ErrorRow settingLed{42408, Cascade,
                      "ZConnectionToTarn::SetFeedbackLed(): Error\n\t (ZCONNECTIONTOTARN_SETFEEDBACKLED)"};
  ErrorRow settingBeeper{42409, Cascade, "ZConnectionToTarn::SetBeeper(): Error\n\t (ZCONNECTIONTOTARN_SETBEEPER)"};
  ErrorRow applyingSettings{42410, Cascade,
                            "ZConnectionToTarn::SetSettings(): Error\n\t (ZCONNECTIONTOTARN_SETSETTINGS)"};
  /* Covers both channels, since datagrams and commands alike arrive through ReactToEvent. */
  ErrorRow reacting{42411, Cascade, "ZConnectionToTarn::ReactToEvent(): Error\n\t (ZCONNECTIONTOTARN_REACTTOEVENT)"};
  ErrorRow waitingForReply{42412, Cascade,
                           "ZConnectionToTarn::WaitForReplyOnConfigConnection(): Error\n\t "
                           "(ZCONNECTIONTOTARN_WAITFORREPLYONCONFIGCONNECTION)"};
  ErrorRow reportingLoss{42413, Cascade,
                         "ZConnectionToTarn::OnProbeDisconnected(): Error\n\t (ZCONNECTIONTOTARN_ONPROBEDISCONNECTED)"};
  ErrorRow reportingProbe{42414, Cascade,
                          "ZConnectionToTarn::OnProbeConnected(): Error\n\t (ZCONNECTIONTOTARN_ONPROBECONNECTED)"};
  /* One handshake can raise it many times, once for each attempt while the server does not listen
     yet. */
  ErrorRow noCommandConnection{
      42415, Root,
      "ZConnectionToTarn::OpenCommandConnection(): Error\n\t "
      "(ZCONNECTIONTOTARN_OPENCOMMANDCONNECTION_COMMANDCONNECTIONNOTOK) Failed to open command connection"};
  /* Raised by ConnectToTarn when the UDP socket does not open; 42803 and 42801 follow it. */
  ErrorRow noConfigConnection{
      42416, Root,
      "ZConnectionToTarn::OpenConfigConnection(): Error\n\t "
      "(ZCONNECTIONTOTARN_OPENCOMMANDCONNECTION_CONFIGCONNECTIONNOTOK) Failed to open config connection"};
  ErrorRow reportingError{42417, Cascade, "ZConnectionToTarn::OnError(): Error\n\t (ZCONNECTIONTOTARN_ONERROR)"};
  ErrorRow notingServer{42419, Cascade,
                        "ZConnectionToTarn::OnDriverAliveReply(): Error\n\t (ZCONNECTIONTOTARN_ONDRIVERALIVEREPLY)"};
  /* Has two sources: a reply that refuses the protocol version or the serial number, and a probe
     that has gone by the time ShakeHands wants to introduce it. */
  ErrorRow notAccepted{
      42421, Root,
      "ZConnectionToTarn::HandleReplyToRequestConnection(): Error\n\t The connection was not accepted because of a "
      "glitch or a protocol-mismatch (ZCONNECTIONTOTARN_HANDLEREPLYTOREQUESTCONNECTION_NOTACCEPTED)"};
  ErrorRow leavingState{42500, Cascade,
                        "ZConnectionToTarnState::ChangeState(): Error\n\t (ZCONNECTIONTOTARNSTATE_CHANGESTATE)"};
  /* Given to React for messages outside the allowed part of the table, such as a command that
     comes as a datagram. */
  ErrorRow notForThisLink{15036, Root, nullptr};
  /* Stands for a request that could not be sent as well as for a failed wait for its reply. */
  ErrorRow requestingConnection{45501, Cascade, nullptr};
  struct {
    ErrorRow reportingAlarm{
        42700, Cascade,
        "ZConnectionToTarnStateConnected::OnProbeAlarm(): Error\n\t (ZCONNECTIONTOTARNSTATECONNECTED_ONPROBEALARM)"};
    ErrorRow reportingButton{
        42701, Cascade,
        "ZConnectionToTarnStateConnected::OnButtonEvent(): Error\n\t (ZCONNECTIONTOTARNSTATECONNECTED_ONBUTTONEVENT)"};
    ErrorRow reportingTip{42702, Cascade,
                          "ZConnectionToTarnStateConnected::OnNewTipNumber(): Error\n\t "
                          "(ZCONNECTIONTOTARNSTATECONNECTED_ONNEWTIPNUMBER)"};
    ErrorRow reportingTemperature{42703, Cascade,
                                  "ZConnectionToTarnStateConnected::OnTemperatureEvent(): Error\n\t "
                                  "(ZCONNECTIONTOTARNSTATECONNECTED_ONTEMPERATUREEVENT)"};
    ErrorRow reportingProbe{42704, Cascade,
                            "ZConnectionToTarnStateConnected::OnProbeConnected(): Error\n\t "
                            "(ZCONNECTIONTOTARNSTATECONNECTED_ONPROBECONNECTED)"};
    ErrorRow reportingLoss{42705, Cascade,
                           "ZConnectionToTarnStateConnected::OnProbeDisconnected(): Error\n\t "
                           "(ZCONNECTIONTOTARNSTATECONNECTED_ONPROBEDISCONNECTED)"};
    ErrorRow reportingError{
        42706, Cascade,
        "ZConnectionToTarnStateConnected::OnError(): Error\n\t (ZCONNECTIONTOTARNSTATECONNECTED_ONERROR)"};
    ErrorRow going{42707, Cascade,
                   "ZConnectionToTarnStateConnected::Go(): Error\n\t (ZCONNECTIONTOTARNSTATECONNECTED_GO)"};
    /* Has to be the root error, because Serve recognises silence by comparing the root with this
       row. It is dismissed there and not reported to the server. */
    ErrorRow serverSilent{42708, Root, nullptr};
    /* Marks a failure while handling messages or asking for a sign; serverSilent is returned
       without it. */
    ErrorRow checking{42709, Cascade, nullptr};
  } connected;
  struct {
    /* The first of three rows that Search pushes after a failed handshake: 42800, 42405, 42801. */
    ErrorRow shakingHands{42800, Cascade,
                          "ZConnectionToTarnStateConnecting::TransitionTo(ZConnectionToTarnStateConnected): Error\n\t "
                          "(ZCONNECTIONTOTARNSTATECONNECTING_TRANSITIONTOCONNECTED)"};
    /* The outermost row of a failed search, whether the call, the reading of answers or the
       handshake went wrong. */
    ErrorRow going{42801, Cascade,
                   "ZConnectionToTarnStateConnecting::Go(): Error\n\t (ZCONNECTIONTOTARNSTATECONNECTING_GO)"};
    ErrorRow notingServer{42802, Cascade,
                          "ZConnectionToTarnStateConnecting::OnReplyToDriverAlive(): Error\n\t "
                          "(ZCONNECTIONTOTARNSTATECONNECTING_ONREPLYTODRIVERALIVE)"};
    ErrorRow searching{42803, Cascade,
                       "ZConnectionToTarnStateConnecting::ConnectToTarn(): Error\n\t "
                       "(ZCONNECTIONTOTARNSTATECONNECTING_CONNECTTOTARN)"};
  } connecting;
} tarnLinkError;
