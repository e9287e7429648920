/*
 * Holds the error rows that the sync client and its local variant share. Root rows are raised
 * where a failure begins, and Cascade rows are pushed on top as it passes up through the callers,
 * so a report reads like a call chain. When the server falls silent, for example, Poll() raises
 * syncTimeout and HandleEvents() puts polling above it. SyncClient.cpp registers the whole struct
 * in one catalogue, the nested rows of the local client included.
 */
#pragma once

#include "foundation/Catalogue.h"

/* A code without its last two digits is the trace id of the class in its text: 220401 belongs to
   2204, which SyncClient.cpp lists as the negotiating state. A new row has to keep to this and
   needs a code of its own. */
inline constexpr struct SyncClientErrors {
  /* Pushed on failures of Poll() but not on those of CheckTime(), which HandleEvents() returns as
     they are. */
  ErrorRow polling{220000, Cascade, "ZMirelSyncClient::HandleEvents() Error  \n\t (ZMIRELSYNCCLIENT_HANDLEEVENTS)"};
  ErrorRow changingState{220001, Cascade, "ZMirelSyncClient::ChangeState() Error  \n\t (ZMIRELSYNCCLIENT_CHANGESTATE)"};
  ErrorRow starting{220002, Cascade, "ZMirelSyncClient::Start() Error  \n\t (ZMIRELSYNCCLIENT_START)"};
  /* CheckTime() raises this during a later HandleEvents(); Start() itself has long returned by
     then. */
  ErrorRow connectTimeout{220003, Root,
                          "ZMirelSyncClient::Start() Error  \n\t Timeout connecting to sync server. "
                          "(ZMIRELSYNCCLIENT_START_NETWORKTIMEOUT)"};
  /* The stopwatch restarts on entering Negotiating, so time spent on connecting does not count. */
  ErrorRow negotiateTimeout{220004, Root,
                            "ZMirelSyncClient::Start() Error  \n\t Timeout while negotiating with sync server. "
                            "(ZMIRELSYNCCLIENT_START_NEGOTIATETIMEOUT)"};
  /* Says that there is no clock syncer at all. One with a rate of 0 does not lead here, so a
     caller that needs a working model has to ask HasModel(). */
  ErrorRow notSynced{220005, Root,
                     "ZMirelSyncClient::GetConversionParameters() Error  \n\t Not synced. "
                     "(ZMIRELSYNCCLIENT_GETCONVERSIONPARAMETERS_NOTSYNCED)"};
  ErrorRow establishing{
      220006, Cascade,
      "ZMirelSyncClient::OnConnectionEstablished() Error  \n\t (ZMIRELSYNCCLIENT_ONCONNECTIONESTABLISHED)"};
  /* Raised for a connection that arrives in a state other than Network. The client has not taken
     it over at that point. */
  ErrorRow unexpectedConnection{220007, Root,
                                "ZMirelSyncClient::OnConnectionEstablished() Error  \n\t Unexpected in this state. "
                                "(ZMIRELSYNCCLIENT_ONCONNECTIONESTABLISHED_UNEXPECTED)"};
  /* Covers a reply that could not be sent as well as, when no ids were given, a negotiation that
     could not be concluded. */
  ErrorRow startingNegotiation{
      220008, Cascade, "ZMirelSyncClient::OnNegotiationStart() Error  \n\t (ZMIRELSYNCCLIENT_ONNEGOTIATIONSTART)"};
  ErrorRow unexpectedNegotiation{220009, Root,
                                 "ZMirelSyncClient::OnNegotiationStart() Error  \n\t Unexpected in this state. "
                                 "(ZMIRELSYNCCLIENT_ONNEGOTIATIONSTART_UNEXPECTED)"};
  ErrorRow concluding{220010, Cascade,
                      "ZMirelSyncClient::ConcludeNegotiation() Error  \n\t (ZMIRELSYNCCLIENT_CONCLUDENEGOTIATION)"};
  /* A Cascade row although nothing failed on this side: what lies beneath it is the text that the
     server sent. */
  ErrorRow negativeReply{220011, Cascade,
                         "ZMirelSyncClient::OnReplyMessage() Error  \n\t (ZMIRELSYNCCLIENT_ONREPLYMESSAGE)"};
  ErrorRow noWayToNetwork{220101, Root,
                          "ZMirelSyncClientState::TransitionTo(Network*) Error  \n\t Bad state transition. "
                          "(ZMIRELSYNCCLIENTSTATE_TRANSITIONTO_NETWORK)"};
  ErrorRow noWayToNegotiating{220102, Root,
                              "ZMirelSyncClientState::TransitionTo(Negotiating*) Error  \n\t Bad state transition. "
                              "(ZMIRELSYNCCLIENTSTATE_TRANSITIONTO_NEGOTIATING)"};
  /* Synced can be reached from Negotiating alone. ConcludeNegotiation() raises this before it
     touches the source or the state. */
  ErrorRow noWayToSynced{220103, Root,
                         "ZMirelSyncClientState::TransitionTo(Synced*) Error  \n\t Bad state transition. "
                         "(ZMIRELSYNCCLIENTSTATE_TRANSITIONTO_SYNCED)"};
  /* Also raised in Synced if there is no clock syncer that the message could be applied to. */
  ErrorRow unexpectedSync{220104, Root,
                          "ZMirelSyncClientState::OnSyncMessage() Error  \n\t Unexpected in this state. "
                          "(ZMIRELSYNCCLIENTSTATE_ONSYNCMESSAGE)"};
  ErrorRow leavingIdle{
      220200, Cascade,
      "ZMirelSyncClientStateIdle::TransitionTo(Network) Error  \n\t (ZMIRELSYNCCLIENTSTATEIDLE_TRANSITIONTO_NETWORK)"};
  /* Poll() pushes this or pollingSynced, depending on the state before the events were handled. A
     message that moves the client to Synced and then fails is thus still reported here. */
  ErrorRow pollingNegotiating{
      220400, Cascade,
      "ZMirelSyncClientStateNegotiating::HandleEvents() Error  \n\t (ZMIRELSYNCCLIENTSTATENEGOTIATING_HANDLEEVENTS)"};
  /* Has three causes: the client is not negotiating, the sync id is not the agreed one, or an
     unselected test names an id that is not pending, for instance because it was tested before. */
  ErrorRow badConnectorTest{220401, Root,
                            "ZMirelSyncClientStateNegotiating::OnConnectorTest() Error  \n\t We regret that the other "
                            "party did not adhere to protocol. We look forward to resuming interaction at a later "
                            "time. (ZMIRELSYNCCLIENTSTATENEGOTIATING_ONCONNECTORTEST_FAUXPAS)"};
  ErrorRow testingConnector{220402, Cascade,
                            "ZMirelSyncClientStateNegotiating::OnConnectorTest() Error  \n\t "
                            "(ZMIRELSYNCCLIENTSTATENEGOTIATING_ONCONNECTORTEST)"};
  ErrorRow pollingSynced{
      220500, Cascade,
      "ZMirelSyncClientStateSynced::HandleEvents() Error  \n\t (ZMIRELSYNCCLIENTSTATESYNCED_HANDLEEVENTS)"};
  /* Raised when more than syncTimeout_ms has passed since the last sync message or, if none has
     come yet, since the client became Synced. */
  ErrorRow syncTimeout{220501, Root,
                       "ZMirelSyncClientStateSynced::HandleEvents() Error  \n\t Last sync message arrived too long "
                       "ago. (ZMIRELSYNCCLIENTSTATESYNCED_HANDLEEVENTS_SYNCTIMEOUT)"};
  /* Either Adjust() refused the pair and the model is as it was, or the handler returned an error
     after the model had been updated. */
  ErrorRow updatingModel{
      220502, Cascade,
      "ZMirelSyncClientStateSynced::OnSyncMessage() Error  \n\t (ZMIRELSYNCCLIENTSTATESYNCED_ONSYNCMESSAGE)"};
  /* The message bears another sync id, or comes from a source other than the one the negotiation
     ended with. */
  ErrorRow foreignSync{220503, Root,
                       "ZMirelSyncClientStateSynced::HandleEvents() Error  \n\t Shocking disregard of protocol. "
                       "(ZMIRELSYNCCLIENTSTATESYNCED_ONSYNCMESSAGE_FAUXPAS)"};

  /* LocalSyncClient.cpp binds its own error name to this inner struct, so establishing means
     220600 there and not 220006. */
  struct {
    ErrorRow establishing{
        220600, Cascade,
        "ZMirelLocalSyncClient::OnConnectionEstablished() Error  \n\t (ZMIRELLOCALSYNCCLIENT_ONCONNECTIONESTABLISHED)"};
    ErrorRow replying{220601, Cascade,
                      "ZMirelLocalSyncClient::SendReplyMessage() Error  \n\t (ZMIRELLOCALSYNCCLIENT_SENDREPLYMESSAGE)"};
    ErrorRow nobodyToReplyTo{220602, Root,
                             "ZMirelLocalSyncClient::SendReplyMessage() Error  \n\t Not connected to a sync server. "
                             "(ZMIRELLOCALSYNCCLIENT_SENDREPLYMESSAGE_NOCONNECTION)"};
    /* Pushed after Stop(), so the client is Idle when the caller sees it. A request that could not
       be sent and a wait that failed both end here. */
    ErrorRow requiringContinuity{
        220603, Cascade,
        "ZMirelLocalSyncClient::RequireContinuity() Error  \n\t (ZMIRELLOCALSYNCCLIENT_REQUIRECONTINUITY)"};
    ErrorRow nobodyToAsk{220604, Root,
                         "ZMirelLocalSyncClient::RequireContinuity() Error  \n\t Not connected to a sync server. "
                         "(ZMIRELLOCALSYNCCLIENT_REQUIRECONTINUITY_NOCONNECTION)"};
    ErrorRow continuityTimeout{220605, Root,
                               "ZMirelLocalSyncClient::RequireContinuity() Error  \n\t Timeout waiting for reply. "
                               "(ZMIRELLOCALSYNCCLIENT_REQUIRECONTINUITY_TIMEOUT)"};
    ErrorRow startingNegotiation{
        220606, Cascade,
        "ZMirelLocalSyncClient::OnNegotiationStart() Error  \n\t (ZMIRELLOCALSYNCCLIENT_ONNEGOTIATIONSTART)"};
    /* Stands for a failed update, a failed reply, or both; the reply has been attempted by the
       time it is pushed. */
    ErrorRow reactingToSync{221000, Cascade,
                            "ZMirelLocalSyncClientStateSynced::OnSyncMessage() Error  \n\t "
                            "(ZMIRELLOCALSYNCCLIENTSTATESYNCED_ONSYNCMESSAGE)"};
  } local;
} syncClientError;
