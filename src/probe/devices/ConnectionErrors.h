/*
 * Gives the failures of a probe connection their numbers, kinds and, for most rows, texts. The
 * rows sit in one constant object, so a failing method can name its row instead of spelling out a
 * message. A Root row states a cause found on the spot, such as a second connect; a Cascade row
 * names the method through which a deeper failure passed. One failure can thus leave a Root row
 * with Cascade rows on top of it.
 */
#pragma once

#include "foundation/Catalogue.h"

/* The struct has no name, so the rows can be reached only through this variable. Being inline, it
   is one object however many source files include the header. The numbers rise with gaps, 150302
   being followed by 150304, so a row's place in the list does not give its number. */
inline constexpr struct ProbeConnectionErrors {
  ErrorRow polling{150300, Cascade, "ZProbeConnection::HandleEvents(): Error\n\t (ZPROBECONNECTION_HANDLEEVENTS)"};
  ErrorRow alreadyConnected{150302, Root,
                            "ZProbeConnection::ConnectToClient(): Error\n\t This ProbeConnection is already connected. "
                            "(ZPROBECONNECTION_CONNECTTOCLIENT_ALREADYCONNECTED)"};
  ErrorRow reacting{150304, Cascade, "ZProbeConnection::ReactToEvent(): Error\n\t (ZPROBECONNECTION_REACTTOEVENT)"};
  ErrorRow takingError{150305, Cascade,
                       "ZProbeConnection::OnErrorMessage(): Error\n\t (ZPROBECONNECTION_ONERRORMESSAGE)"};
  ErrorRow takingTemperature{150306, Cascade,
                             "ZProbeConnection::OnTemperatureEvent(): Error\n\t (ZPROBECONNECTION_ONTEMPERATUREEVENT)"};
  ErrorRow takingButton{150307, Cascade,
                        "ZProbeConnection::OnButtonEvent(): Error\n\t (ZPROBECONNECTION_ONBUTTONEVENT)"};
  ErrorRow takingTip{150308, Cascade,
                     "ZProbeConnection::OnNewTipNumber(): Error\n\t (ZPROBECONNECTION_ONNEWTIPNUMBER)"};
  ErrorRow losingProbe{150309, Cascade,
                       "ZProbeConnection::OnProbeDisconnected(): Error\n\t (ZPROBECONNECTION_ONPROBEDISCONNECTED)"};
  ErrorRow takingProbe{150310, Cascade,
                       "ZProbeConnection::OnProbeConnected(): Error\n\t (ZPROBECONNECTION_ONPROBECONNECTED)"};
  /* Carries no text, like silence and resettingFeedback below, so whoever reads the text of a row
     has to reckon with a null pointer. */
  ErrorRow settingMonitors{150312, Cascade, nullptr};
  ErrorRow initialising{150313, Cascade, "ZProbeConnection::Initialise(): Error\n\t (ZPROBECONNECTION_INITIALISE)"};
  ErrorRow replying{150314, Cascade,
                    "ZProbeConnection::RequestConnection(): Error\n\t (ZPROBECONNECTION_REQUESTCONNECTION)"};
  ErrorRow takingAlarm{150315, Cascade, "ZProbeConnection::OnProbeAlarm(): Error\n\t (ZPROBECONNECTION_ONPROBEALARM)"};
  ErrorRow sendingDumpLog{150318, Cascade, "ZProbeConnection::SendDumpLog(): Error\n\t (ZPROBECONNECTION_SENDDUMPLOG)"};
  ErrorRow unexpectedRequest{150319, Root,
                             "ZProbeConnection::RequestConnection(): Error\n\t Unexpected message from probe process. "
                             "(ZPROBECONNECTION_REQUESTCONNECTION_UNEXPECTED)"};
  /* Shares its sentence with unexpectedRequest; the number, the method and the word in brackets
     tell the two apart. */
  ErrorRow secondProbe{150320, Root,
                       "ZProbeConnection::OnProbeConnected(): Error\n\t Unexpected message from probe process. "
                       "(ZPROBECONNECTION_ONPROBECONNECTED_UNEXPECTED)"};
  ErrorRow silence{150321, Root, nullptr};
  ErrorRow checking{150322, Cascade, "ZProbeConnection::Check(): Error\n\t (ZPROBECONNECTION_CHECK)"};
  ErrorRow noProbe{
      150323, Root,
      "ZProbeConnection::Initialise(): Error\n\t Probe has disconnected. (ZPROBECONNECTION_INITIALISE_NOPROBE)"};
  /* The driver keeps its own copy of the settings with the tip set to anyTip, so what it repeats
     to a returning probe asks for no particular tip. */
  ErrorRow wrongTip{150324, Root,
                    "ZProbeConnection::Initialise(): Error\n\t Probe tip number does not match current hardware "
                    "configuration. (ZPROBECONNECTION_INITIALISE_WRONGTIP)"};
  ErrorRow resettingFeedback{150325, Cascade, nullptr};
} probeConnectionError;
