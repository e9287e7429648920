/*
 * Lists the errors of the probe feedback device, including those that reading its settings can
 * raise. Root rows are raised where a fault is found, and Cascade rows are pushed above a failure
 * from further down. A row converts to its number, which lets callers choose between rows as plain
 * ints. Numbers from 150400 belong to the device as a whole; those from 150500, 150600 and 150700
 * tell whether it was idle, initialised or running.
 */
#pragma once

#include "foundation/Catalogue.h"

inline constexpr struct ProbeFeedbackErrors {
  ErrorRow sending{150400, Cascade,
                   "ZProbeFeedbackDevice::SendFeedbackMessage(): Error\n\t (ZPROBEFEEDBACKDEVICE_SENDFEEDBACKMESSAGE)"};
  /* Sending and getting a channel make the same check but report it under different numbers. */
  ErrorRow noChannelToSend{150401, Root,
                           "ZProbeFeedbackDevice::SendFeedbackMessage(): Error\n\t Channel number is illegal. "
                           "(ZPROBEFEEDBACKDEVICE_SENDFEEDBACKMESSAGE_UNKNOWNCHANNEL)"};
  ErrorRow noChannel{150402, Root,
                     "ZProbeFeedbackDevice::GetFeedbackChannel(): Error\n\t Channel number is illegal. "
                     "(ZPROBEFEEDBACKDEVICE_GETFEEDBACKCHANNEL_ILLEGALCHANNELNUMBER)"};
  /* Poll pushes this first and then hands the row of the current state to FallBack. */
  ErrorRow pollingDriver{
      150403, Cascade,
      "ZProbeFeedbackDevice::CommonHandleEvents(): Error\n\t (ZPROBEFEEDBACKDEVICE_COMMONHANDLEEVENTS)"};
  /* Raised while the settings are read, when a required element is not found. */
  ErrorRow missingElement{150404, Root,
                          "ZProbeFeedbackDevice::CommonInitialise() \n\t Mandatory XML element is missing in settings. "
                          "(ZPROBEFEEDBACKDEVICE_COMMONINITIALISE_MISSINGELEMENT)"};
  ErrorRow initialisingDriver{
      150405, Cascade, "ZProbeFeedbackDevice::CommonInitialise(): Error\n\t (ZPROBEFEEDBACKDEVICE_COMMONINITIALISE)"};
  ErrorRow noMatrix{150406, Root,
                    "ZProbeFeedbackDevice::CommonInitialise() \n\t Failed to read matrix. \n\t "
                    "(ZPROBEFEEDBACKDEVICE_COMMONINITIALISE_FLTMATRIXREADFAILED)"};
  /* The default of Require in the settings reader: a number that does not parse or is out of
     range. */
  ErrorRow invalidContent{150407, Root,
                          "ZProbeFeedbackDevice::CommonInitialise() \n\t Invalid content in settings. "
                          "(ZPROBEFEEDBACKDEVICE_COMMONINITIALISE_INVALIDDATA)"};
  ErrorRow initialisingIdle{
      150500, Cascade,
      "ZProbeFeedbackDeviceStateIdle::Initialise() Error \n\t  (ZPROBEFEEDBACKDEVICESTATEIDLE_INITIALISE)"};
  ErrorRow pollingIdle{
      150501, Cascade,
      "ZProbeFeedbackDeviceStateIdle::HandleEvents() Error \n\t  (ZPROBEFEEDBACKDEVICESTATEIDLE_HANDLEEVENTS)"};
  ErrorRow pollingInitialised{150600, Cascade, nullptr};
  ErrorRow initialisingRunning{
      150700, Cascade,
      "ZProbeFeedbackDeviceStateRunning::Initialise() Error \n\t (ZPROBEFEEDBACKDEVICESTATERUNNING_INITIALISE)"};
  ErrorRow pollingRunning{
      150701, Cascade,
      "ZProbeFeedbackDeviceStateRunning::HandleEvents() Error \n\t (ZPROBEFEEDBACKDEVICESTATERUNNING_HANDLEEVENTS)"};
} probeFeedbackError;
