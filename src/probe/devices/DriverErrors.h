/*
 * Lists the errors around the probe driver as rows of number, kind and text, in one constexpr
 * object that its users share. A Cascade row such as openingSockets is pushed on top of a failure
 * that is already raised, as ProbeListener::Open does, while a Root row stands for a failure of
 * its own. The numbers run from 150200 to 150208, with 150207 left out.
 */
#pragma once

#include "foundation/Catalogue.h"

inline constexpr struct ProbeDriverErrors {
  ErrorRow openingSockets{150200, Cascade, "ZProbeDriver::OpenSockets(): Error\n\t (ZPROBEDRIVER_OPENSOCKETS)"};
  ErrorRow addingProbe{150201, Cascade, "ZProbeDriver::AddProbe(): Error\n\t (ZPROBEDRIVER_ADDPROBE)"};
  ErrorRow badFeedbackText{150202, Root,
                           "ZProbeDriver::OnFeedbackMessage(): Error \n\t Parsing error in feedback message. "
                           "(ZPROBEDRIVER_ONFEEDBACKMESSAGE_PARSEMESSAGECONTENT)"};
  ErrorRow initialising{150203, Cascade, "ZProbeDriver::Initialise(): Error\n\t (ZPROBEDRIVER_INITIALISE)"};
  ErrorRow probeAbsent{150204, Root,
                       "ZProbeDriver::Initialise(); Error \n\t No probe connected with that serial number. "
                       "(ZPROBEDRIVER_INITIALISE_NOPROBEWITHTHISSERIALCONNECTED)"};
  /* This row has a number but no text. */
  ErrorRow emittingButton{150205, Cascade, nullptr};
  ErrorRow polling{150206, Cascade, "ZProbeDriver::HandleEvents(): Error\n\t (ZPROBEDRIVER_HANDLEEVENTS)"};
  ErrorRow noControlDevice{150208, Root,
                           "ZProbeDriver::AddProbe(): Error \n\t No control device registered. "
                           "(ZPROBEDRIVER_ONBUTTONEVENT_NOCONTROLDEVICE)"};
} probeDriverError;
