/*
 * Names the errors of the analog output device as rows of one constant, so that code can refer to
 * a row where it would otherwise repeat a number and a text. A Root row is raised where a fault is
 * first found; a Cascade row is pushed on top of a failure that a called function has already
 * reported. The reader of the settings document raises four of the Root rows.
 */
#pragma once

#include "foundation/Catalogue.h"

/* Being inline, this is one object for the whole program, so other files can bind a constexpr
   reference to it, as AnalogSettings.cpp does. */
inline constexpr struct AnalogOutputErrors {
  ErrorRow noChannel{1260000, Root,
                     "ZAnalogOutputDevice::GetChannel() Error. \n\t The channel could not be found. "
                     "\n\t(ZANALOGOUTPUTDEVICE_GETCHANNEL_CHANNELNOTFOUND)"};
  ErrorRow noChannelForType{1260001, Root,
                            "ZAnalogOutputDevice::GetValueDataType() Error. \n\t The channel could not be found. \n\t "
                            "(ZANALOGOUTPUTDEVICE_GETVALUEDATATYPE_CHANNELNOTFOUND)"};
  ErrorRow noBuffer{1260002, Root,
                    "ZAnalogOutputDevice::SendValue() Error. \n\t There is no buffer allocated for the outputchannels. "
                    "\n\t (ZANALOGOUTPUTDEVICE_SENDVALUE_NOBUFFER)"};
  /* Raised before any element is looked up, so here the caller's text is not replaced by marked
     markup. */
  ErrorRow malformedSettings{1260003, Root,
                             "ZAnalogOutputDevice::CommonInitialise() Error. \n\t The initialisation XML is not "
                             "wellformed. \n\t (ZANALOGOUTPUTDEVICE_COMMONINITIALISE_MALFORMEDXML)"};
  /* Covers Settings, ChannelGroup and, within a channel, Number, RotationConvention, Offset and
     Scale. */
  ErrorRow missingElement{1260004, Root,
                          "ZAnalogOutputDevice::CommonInitialise() Error. \n\t Missing element in the initialisation "
                          "XML. \n\t (ZANALOGOUTPUTDEVICE_COMMONINITIALISE_MISSINGELEMENT)"};
  ErrorRow connectorTwice{
      1260005, Root,
      "ZAnalogOutputDevice::CommonInitialise() Error. \n\t The initialisation XML contains a dupplicate channel "
      "number. \n\t (ZANALOGOUTPUTDEVICE_COMMONINITIALISE_DUPLICATECHANNELNUMBER)"};
  /* The default of Refuse: a number out of range, an unknown convention, a column of the wrong
     length or an unreadable threshold. */
  ErrorRow invalidContent{1260006, Root,
                          "ZAnalogOutputDevice::CommonInitialise() Error. \n\t The initialisation XML contains invalid "
                          "data. \n\t (ZANALOGOUTPUTDEVICE_COMMONINITIALISE_INVALIDDATA)"};
  /* Numbers are written out and not derived from the position of a row: 1260007 is skipped here. */
  ErrorRow sending{1260008, Cascade, "ZAnalogOutputDevice::SetValue() Error. \n\t (ZANALOGOUTPUTDEVICE_SENDVALUE)"};
  ErrorRow scaling{1260009, Cascade,
                   "ZAnalogOutputDevice::CommonInitialise() Error. \n\t (ZANALOGOUTPUTDEVICE_COMMONINITIALISE)"};
  ErrorRow noDriverToSend{1260010, Root,
                          "ZAnalogOutputDevice::SendValue() Error. \n\t No IODriver instantiated. \n\t "
                          "(ZANALOGOUTPUTDEVICE_SENDVALUE_NOIODRIVER)"};
  ErrorRow noDriver{1260011, Root,
                    "ZAnalogOutputDevice::CommonInitialise() Error. \n\t No IODriver instantiated. \n\t "
                    "(ZANALOGOUTPUTDEVICE_COMMONINITIALISE_NOIODRIVER)"};
  ErrorRow clearing{1260012, Cascade,
                    "ZAnalogOutputDevice::ClearChannels() Error. \n\t (ZANALOGOUTPUTDEVICE_CLEARCHANNELS)"};
  /* From here on the hundreds tell the state: 12601xx for idle, 12603xx for running. */
  ErrorRow initialisingIdle{
      1260100, Cascade,
      "ZAnalogOutputDeviceStateIdle::Initialise() Error. \n\t (ZANALOGOUTPUTDEVICESTATEIDLE_INITIALISE)"};
  ErrorRow leavingIdle{1260101, Cascade,
                       "ZAnalogOutputDeviceStateIdle::TransitionTo(ZAnalogOutputDeviceStateInitialised*) Error. \n\t "
                       "(ZANALOGOUTPUTDEVICESTATEIDLE_TRANSITIONTO_INITIALISED)"};
  ErrorRow initialisingRunning{
      1260300, Cascade,
      "ZAnalogOutputDeviceStateRunning::Initialise() Error. \n\t (ZANALOGOUTPUTDEVICESTATERUNNING_INITIALISE)"};
  ErrorRow leavingRunning{1260301, Cascade,
                          "ZAnalogOutputDeviceStateRunning::TransitionTo(ZAnalogOutputDeviceStateInitialised*) Error. "
                          "\n\t (ZANALOGOUTPUTDEVICESTATERUNNING_TRANSITIONTO_INITIALISED)"};
} analogOutputError;
