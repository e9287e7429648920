/*
 * Holds the error rows of the RL trigger driver, each with a number, a kind and a text. The driver
 * raises its errors from this object and builds its catalogue out of the same one, so the two
 * cannot differ. As a rule, a Root row is raised where a fault is first seen, and a Cascade row is
 * pushed by a method whose callee has failed. A failed switch-on can thus collect sending,
 * toggling and switchingOn, in that order.
 */
#pragma once

#include "foundation/Catalogue.h"

/* Being inline, it is one object however many sources include this header. */
inline constexpr struct RLTriggerErrors {
  ErrorRow connecting{1264000, Cascade, "ZRLTriggerDriver::Connect() \n\t Error (ZRLTRIGGERDRIVER_CONNECT)"};
  ErrorRow alreadyConnected{
      1264001, Root,
      "ZRLTriggerDriver::Connect() \n\t Error Already connected (ZRLTRIGGERDRIVER_CONNECT_ALREADYCONNECTED)"};
  ErrorRow enablingClock{1264002, Cascade,
                         "ZRLTriggerDriver::EnableInternalClock() \n\t (ZRLTRIGGERDRIVER_ENABLEINTERNALCLOCK)"};
  ErrorRow disablingClock{1264003, Cascade,
                          "ZRLTriggerDriver::DisableInternalClock() \n\t (ZRLTRIGGERDRIVER_DISABLEINTERNALCLOCK)"};
  ErrorRow switchingOn{1264004, Cascade,
                       "ZRLTriggerDriver::EnableInternalOnOff() \n\t (ZRLTRIGGERDRIVER_ENABLEINTERNALONOFF)"};
  ErrorRow switchingOff{1264005, Cascade,
                        "ZRLTriggerDriver::DisableInternalOnOff() \n\t (ZRLTRIGGERDRIVER_DISABLEINTERNALONOFF)"};
  /* By the time this is pushed, both timers have been closed, so the next Initialise() opens both
     again. */
  ErrorRow initialising{1264006, Cascade, "ZRLTriggerDriver::Initialise() \n\t (ZRLTRIGGERDRIVER_INITIALISE)"};
  ErrorRow servingDevices{1264007, Cascade,
                          "ZRLTriggerDriver::OnDataAvailable() \n\t (ZRLTRIGGERDRIVER_ONDATAAVAILABLE)"};
  ErrorRow closedToInitialise{
      1264008, Root,
      "ZRLTriggerDriver::Initialise() \n\t Error Not connected (ZRLTRIGGERDRIVER_INITIALISE_NOTCONNECTED)"};
  ErrorRow closedToEnableClock{1264009, Root,
                               "ZRLTriggerDriver::EnableInternalClock() \n\t Error Not connected "
                               "(ZRLTRIGGERDRIVER_ENABLEINTERNALCLOCK_NOTCONNECTED)"};
  ErrorRow closedToDisableClock{1264010, Root,
                                "ZRLTriggerDriver::DisableInternalClock() \n\t Error Not connected "
                                "(ZRLTRIGGERDRIVER_DISABLEINTERNALCLOCK_NOTCONNECTED)"};
  /* This goes no further up than Receive(), which tells the handler, dismisses it and answers
     false. TakeRecords() then ends without a failure, so HandleEvents() does not report it. */
  ErrorRow receiving{1264011, Cascade, "ZRLTriggerDriver::ReceiveOnSocket() \n\t (ZRLTRIGGERDRIVER_RECEIVEONSOCKET)"};
  ErrorRow clearingSocket{1264012, Cascade,
                          "ZRLTriggerDriver::ClearSocketBuffer() \n\t (ZRLTRIGGERDRIVER_CLEARSOCKETBUFFER)"};
  /* Also raised when Send() succeeds with 0 bytes, since the loop would otherwise make no
     progress. */
  ErrorRow sending{1264013, Cascade, "ZRLTriggerDriver::SendOnSocket() \n\t (ZRLTRIGGERDRIVER_SENDONSOCKET)"};
  ErrorRow initialisingOnOff{
      1264016, Cascade, "ZRLTriggerDriver::InitialiseInternalOnOff() \n\t (ZRLTRIGGERDRIVER_INITIALISEINTERNALONOFF)"};
  /* Disable() is an Initialise() with both external signals turned off, so this comes on top of
     initialising. */
  ErrorRow disabling{1264017, Cascade, "ZRLTriggerDriver::Disable() \n\t (ZRLTRIGGERDRIVER_DISABLE)"};
  ErrorRow polling{1264018, Cascade, "ZRLTriggerDriver::HandleEvents() \n\t (ZRLTRIGGERDRIVER_HANDLEEVENTS)"};
  ErrorRow toggling{1264019, Cascade,
                    "ZRLTriggerDriver::ToggleInternalOnOff() \n\t (ZRLTRIGGERDRIVER_TOGGLEINTERNALONOFF)"};
  /* Raised when the state is still the old one after a last reading of the timer, made once 20000
     ns have passed since the chosen time. */
  ErrorRow notToggled{1264020, Root,
                      "ZRLTriggerDriver::ToggleInternalOnOff() \n\t Error Driver didn't toggle "
                      "(ZRLTRIGGERDRIVER_TOGGLEINTERNALONOFF_TIMEDOUT)"};
  ErrorRow changingFrequency{
      1264021, Cascade,
      "ZRLTriggerDriver::ChangeInternalClockInFrequency() \n\t (ZRLTRIGGERDRIVER_CHANGEINTERNALCLOCKINFREQUENCY)"};
  ErrorRow gettingVersion{1264022, Cascade, "ZRLTriggerDriver::GetVersion() \n\t (ZRLTRIGGERDRIVER_GETVERSION)"};
  ErrorRow closedToGetVersion{
      1264023, Root,
      "ZRLTriggerDriver::GetVersion() \n\t Error Not connected (ZRLTRIGGERDRIVER_GETVERSION_NOTCONNECTED)"};
  ErrorRow illegalVersion{1264024, Root,
                          "ZRLTriggerDriver::GetVersion() \n\t Error Illegal version format "
                          "(ZRLTRIGGERDRIVER_GETVERSION_ILLEGALVERSIONFORMAT)"};
  ErrorRow versionTooOld{1264025, Root,
                         "ZRLTriggerDriver::Initialise() \n\t Error Driver version too old "
                         "(ZRLTRIGGERDRIVER_INITIALISE_DRIVERVERSION_TOO_OLD)"};
  /* The signal has switched and the new state stands, but its stamp lies outside the window. For a
     chosen time of 5000000 ns, stamps from 5000000 to 5016000 pass and 5016001 fails. */
  ErrorRow toggledOutOfTime{1264026, Root,
                            "ZRLTriggerDriver::ToggleInternalOnOff() \n\t Error Driver didn't toggle at correct time, "
                            "interrupt latency exceeded (ZRLTRIGGERDRIVER_TOGGLEINTERNALONOFF_LATENCYEXCEEDED)"};
  /* Stands for failures that OnDataAvailable() dismissed, as it always answers 0. HandleEvents()
     clears the flag as it reads it, so several failures between two calls are reported once. */
  ErrorRow failedEarlier{
      1264027, Root,
      "ZRLTriggerDriver::HandleEvents() \n\t Error Postponed error (ZRLTRIGGERDRIVER_HANDLEEVENTS_POSTPONEDERROR)"};
} rlTriggerError;
