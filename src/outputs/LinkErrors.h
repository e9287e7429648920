/*
 * Holds the errors of the link devices in one constant, which the devices use and from which their
 * catalogue is built.
 */
#pragma once

#include "foundation/Catalogue.h"

inline constexpr struct LinkErrors {
  ErrorRow noOutputChannels{105801, Root,
                            "ZOutputDevice::GetOutputChannel() Error  \n\t This device has no output channels. "
                            "(ZCOREOUTPUTDEVICE_GETOUTPUTCHANNEL_NOTSUPPORTED)"};
  ErrorRow noFeedbackChannels{106000, Root,
                              "ZFeedbackDevice::GetFeedbackChannel() Error  \n\t This device has no feedback channels. "
                              "(ZCOREFEEDBACKDEVICE_GETFEEDBACKCHANNEL_NOTSUPPORTED)"};
  /* Pushed on top of the error that made opening fail, hence Cascade; the others are raised where
     the trouble begins, hence Root. */
  ErrorRow activating{144200, Cascade,
                      "ZStaticTCPConnection::Activate() Error \n\t (ZCORESTATICTCPCONNECTION_ACTIVATE)"};
  ErrorRow unidirectional{144210, Root,
                          "ZStaticTCPConnection::OnRawMessageReceived() Error \n\t This connection is unidirectional. "
                          "(ZCORESTATICTCPCONNECTION_UNIDIRECTIONAL)"};
} linkError;
