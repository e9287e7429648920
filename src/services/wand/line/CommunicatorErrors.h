/*
 * Gives the failures of ZProbeCommunicator their numbers and texts, in one constant object that
 * communicatorCatalogue registers. The Cascade rows are pushed by the method that made the
 * request, on top of what went wrong below it. The two Root rows are raised by GetProbeTipNumber
 * itself, after an exchange that succeeded.
 */
#pragma once

#include "foundation/Catalogue.h"

inline constexpr struct CommandErrors {
  ErrorRow switchingAcquisitionLed{
      45104, Cascade,
      "ZProbeCommunicator::ActivateAcquisitionLed() \n\t Error: (ZPROBECOMMUNICATOR_ACTIVATEACQUISITIONLED)"};
  ErrorRow switchingButtonLed{
      45105, Cascade,
      "ZProbeCommunicator::ActivateExteriorbuttonLed() \n\t Error: (ZPROBECOMMUNICATOR_ACITVATEEXTERIORBUTTONLED)"};
  /* Pushed only when the exchange fails, since the status that answers a reset is not examined. */
  ErrorRow resetting{45106, Cascade, "ZProbeCommunicator::ResetError() \n\t Error: (ZPROBECOMMUNICATOR_RESETERROR)"};
  ErrorRow beeping{45107, Cascade, "ZProbeCommunicator::SendBeep() \n\t Error: (ZPROBECOMMUNICATOR_SENDBEEP)"};
  ErrorRow switchingBeeper{45108, Cascade,
                           "ZProbeCommunicator::ActivateBeeper() \n\t Error: (ZPROBECOMMUNICATOR_ACTIVATEBEEPER)"};
  ErrorRow settingFrequency{45109, Cascade,
                            "ZProbeCommunicator::SetFrequency() \n\t Error: (ZPROBECOMMUNICATOR_SETFREQUENCY)"};
  ErrorRow settingVolume{45110, Cascade, "ZProbeCommunicator::SetVolume() \n\t Error: (ZPROBECOMMUNICATOR_SETVOLUME)"};
  ErrorRow readingButtons{45111, Cascade,
                          "ZProbeCommunicator::GetButtonStates() \n\t Error: (ZPROBECOMMUNICATOR_GETBUTTONSTATES)"};
  ErrorRow readingTemperature{45112, Cascade,
                              "ZProbeCommunicator::GetTemperature() \n\t Error: (ZPROBECOMMUNICATOR_GETTEMPERATURE)"};
  ErrorRow settingColour{
      45113, Cascade,
      "ZProbeCommunicator::SetThreeColouredFeedbackLed() \n\t Error: (ZPROBECOMMUNICATOR_SETTHREECOLOUREDFEEDBACKLED)"};
  ErrorRow readingTip{45120, Cascade,
                      "ZProbeCommunicator::GetProbeTipNumber() \n\t Error: (ZPROBECOMMUNICATOR_GETPROBETIPNUMBER)"};
  /* This and the next row are not the last word: HandleProbeAlarm pushes describingAlarm on top,
     and Ask then adds the code of the request that brought the alarm. */
  ErrorRow readingBrokenLed{45121, Cascade,
                            "ZProbeCommunicator::GetBrokenLed() \n\t Error: (ZPROBECOMMUNICATOR_GETBROKENLED)"};
  ErrorRow readingLedStatus{45122, Cascade,
                            "ZProbeCommunicator::GetLedStatus() \n\t Error: (ZPROBECOMMUNICATOR_GETLEDSTATUS)"};
  ErrorRow describingAlarm{45123, Cascade,
                           "ZProbeCommunicator::HandleProbeAlarm() \n\t Error: (ZPROBECOMMUNICATOR_HANDLEPROBEALARM)"};
  /* Raised for a wand on any port but WandPort when its tip is not tesselTip. */
  ErrorRow wandOnTesselPort{
      45124, Root,
      "ZProbeCommunicator::GetProbeTipNumber() \n\t Error: There is a Wand connected to the HES1-port without "
      "tipnumber 11 (TesselXC) (ZPROBECOMMUNICATOR_GETPROBETIPNUMBER_ILLEGALPROBE)"};
  /* The text names HandleProbeAlarm, which only sets the flag; GetProbeTipNumber raises the error,
     and only while no real tip is remembered. */
  ErrorRow noWireless{45125, Root,
                      "ZProbeCommunicator::HandleProbeAlarm() \n\t Error: The wireless connection is not responding "
                      "(ZPROBECOMMUNICATOR_HANDLEPROBEALARM_WIRELESSNOTRESPONDING)"};
} commandError;
