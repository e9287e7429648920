/*
 * Lists the error rows of the camera driver in one constant object, each with a number, a kind and
 * a text. The driver's commands give the rows marked Root to Raise, where a failure is first
 * noticed, and those marked Cascade to Push, which adds a step to a failure already reported. One
 * fault therefore leaves a chain of codes, from the cause up to the command that failed.
 */
#pragma once

#include "foundation/Catalogue.h"

/* The numbers run without a gap from 216800 to 216819, though not grouped by method. As an inline
   variable it is one object for all units that include it, so a reference to it can be constexpr. */
inline constexpr struct MirelDriverErrors {
  ErrorRow polling{216800, Cascade, "ZMirelDriver::HandleEvents(): Error \n \t (ZMIRELDRIVER_HANDLEEVENTS)"};
  ErrorRow initialising{216801, Cascade, "ZMirelDriver::Initialise(): Error \n \t (ZMIRELDRIVER_INITIALISE)"};
  ErrorRow starting{216802, Cascade, "ZMirelDriver::Start(): Error \n \t (ZMIRELDRIVER_START)"};
  ErrorRow stopping{216803, Cascade, "ZMirelDriver::Stop(): Error \n \t (ZMIRELDRIVER_STOP)"};
  ErrorRow disabling{216804, Cascade, "ZMirelDriver::Disable(): Error \n \t (ZMIRELDRIVER_DISABLE)"};
  ErrorRow resuming{216805, Cascade, "ZMirelDriver::Resume(): Error \n \t (ZMIRELDRIVER_RESUME)"};
  ErrorRow unsupportedNodeType{216806, Root,
                               "ZMirelDriver::IsAcceptable() Error: \n \t Unsupported node type. \n\t "
                               "(ZMIRELDRIVER_ISACCEPTABLE_INVALID_NODETYPE)"};
  ErrorRow notACamera{216807, Root,
                      "ZMirelDriver::IsAcceptable() Error: \n \t Unknown node information type. \n\t "
                      "(ZMIRELDRIVER_ISACCEPTABLE_NOCAMERA_NODEINFO)"};
  ErrorRow alreadyConnected{216808, Root,
                            "ZMirelDriver::IsAcceptable() Error: \n \t The camera is already connected to this driver. "
                            "\n\t (ZMIRELDRIVER_ISACCEPTABLE_ALREADY_CONNECTED)"};
  ErrorRow addedNoCamera{216809, Root,
                         "ZMirelDriver::AddNode() Error: \n \t Unknown node information type. \n\t "
                         "(ZMIRELDRIVER_ADDNODE_NOCAMERA_NODEINFO)"};
  ErrorRow wrongRun{216810, Root,
                    "ZMirelDriver::OnCycle(): Error \n \t Received a data cycle from the wrong measurement run. \n \t "
                    "(ZMIRELDRIVER_ONCYCLE_WRONG_MEASUREMENTRUN_NUMBER)"};
  ErrorRow takingCycle{216811, Cascade, "ZMirelDriver::OnCycle(): Error \n \t (ZMIRELDRIVER_ONCYCLE)"};
  ErrorRow unsupportedVersion{216812, Root,
                              "ZMirelDriver::IsAcceptable() Error: \n \t Protocol version not supported. \n\t "
                              "(ZMIRELDRIVER_ISACCEPTABLE_UNSUPPORTEDPROTOCOLVERSION)"};
  ErrorRow notSynchronised{216813, Root,
                           "ZMirelDriver::VerifyCameraConnectorSync(): Error \n \t Not all cameras in the list are "
                           "synchronised with a sync server. \n \t (ZMIRELDRIVER_VERIFYCAMERACONNECTORSYNC_NO_SYNC)"};
  /* Pushed by WaitForAllReplies, whatever the name in the text. If a camera refuses a Start, the
     chain holds 216819 from OnResult, then this one, then 216802 from Command. */
  ErrorRow waiting{216814, Cascade,
                   "ZMirelDriver::WaitForAllRepliesOnCameraConnectionList(): Error \n \t "
                   "(ZMIRELDRIVER_WAITFORALLREPLIESONCAMERACONNECTIONLIST)"};
  ErrorRow cameraLeft{
      216815, Root,
      "ZMirelDriver::WaitForAllRepliesOnCameraConnectionList(): Error \n \t A camera in the list disconnected while "
      "waiting for a reply. \n \t (ZMIRELDRIVER_WAITFORALLREPLIESONCAMERACONNECTIONLIST_CAMERADISCONNECTED)"};
  /* Serves two ends: it is the reason given when silent cameras are left out of a run, and it is
     raised when the wait ends without an answer and no camera could be left out. */
  ErrorRow replyTimeout{
      216816, Root,
      "ZMirelDriver::WaitForAllRepliesOnCameraConnectionList(): Error \n \t Timed out waiting for a reply from all "
      "cameras. \n \t (ZMIRELDRIVER_WAITFORALLREPLIESONCAMERACONNECTIONLIST_TIMEDOUT)"};
  ErrorRow waking{216817, Cascade, "ZMirelDriver::OnDataAvailable(): Error \n \t (ZMIRELDRIVER_ONDATAAVAILABLE)"};
  /* Raised before Initialise has reset anything, so the buffers and the groups left out stay as
     they were. */
  ErrorRow missingElement{216818, Root,
                          "ZMirelDriver::Initialise() Error \n\t Mandatory XML element is missing in settings. \n\t "
                          "(ZMIRELDRIVER_INITIALISE_MISSINGELEMENT)"};
  /* Only for a bad result that answers the current request of a camera still awaited. Bad results
     of older requests are ignored and do not reach this row. */
  ErrorRow takingResult{216819, Cascade, "ZMirelDriver::OnResult(): Error \n \t (ZMIRELDRIVER_ONRESULT)"};
} mirelDriverError;
