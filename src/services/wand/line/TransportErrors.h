/*
 * Lists the errors of the way to a probe, each with its number, its kind and its text.
 * Transport.cpp raises the Root rows where a failure is found, and pushes the Cascade rows when a
 * function that it called has failed. One failure can therefore leave several rows, from the cause
 * up to the outermost call.
 */
#pragma once

#include "foundation/Catalogue.h"

/* Being inline, this is one object for all source files that include it, so references to its rows
   agree everywhere. */
inline constexpr struct TransportErrors {
  /* Pushed when version, serial number or tip cannot be read. A number out of range or a wrong
     port returns its own row without this one. */
  ErrorRow identifying{
      45202, Cascade,
      "ZProbeMetaCommunicator::SetSystemInfoProbe() \n\t Error: (ZPROBEMETACOMMUNICATOR_SETSYSTEMINFOPROBE)"};
  /* Pushed once the tries are used up, which takes three to five of them. */
  ErrorRow exchanging{45206, Cascade,
                      "ZProbeMetaCommunicator::SendAndReceive() \n\t Error: (ZPROBEMETACOMMUNICATOR_SENDANDRECEIVE)"};
  /* Dismissed as soon as it is pushed; the row for the silent wireless link follows it. */
  ErrorRow resetting{45207, Cascade,
                     "ZProbeMetaCommunicator::ResetError() \n\t Error: (ZPROBEMETACOMMUNICATOR_RESETERROR)"};
  /* Raised below 1000 and above 3999. */
  ErrorRow unknownSerialNumber{
      45210, Root,
      "ZProbeMetaCommunicator::SetSystemInfoProbe() \n\t Error: The connected probe has a serial out of known range "
      "(ZPROBEMETACOMMUNICATOR_SETSYSTEMINFOPROBE_UNKNOWNPROBESERIAL)"};
  /* Raised for serial numbers from 1000 to 1999 unless the port is set to TesselPort. */
  ErrorRow tesselOnWandPort{45211, Root,
                            "ZProbeMetaCommunicator::SetSystemInfoProbe() \n\t Error: Tessel probe plugged in "
                            "Wand-port (ZPROBEMETACOMMUNICATOR_SETSYSTEMINFOPROBE_TESSELPROBE_ON_WRONG_PORT)"};
  /* Not raised for a wand that carries the Tessel tip, which may use either port. */
  ErrorRow wandOnTesselPort{45212, Root,
                            "ZProbeMetaCommunicator::SetSystemInfoProbe() \n\t Error: Wand plugged in Tessel "
                            "probe-port (ZPROBEMETACOMMUNICATOR_SETSYSTEMINFOPROBE_WAND_ON_WRONG_PORT)"};
  ErrorRow readingSerialNumber{
      45213, Cascade,
      "ZProbeMetaCommunicator::GetProbeSerialNumber() \n\t Error: (ZPROBEMETACOMMUNICATOR_GETPROBESERIALNUMBER)"};
  ErrorRow readingVersion{
      45214, Cascade,
      "ZProbeMetaCommunicator::GetProbeSoftwareVersion() \n\t Error: (ZPROBEMETACOMMUNICATOR_GETPROBESOFTWAREVERSION)"};
  ErrorRow noWirelessForVersion{
      45215, Root,
      "ZProbeMetaCommunicator::GetProbeSoftwareVersion()  \n\t Error: The wireless kit sent a wireless-not-responding "
      "error (ZPROBEMETACOMMUNICATOR_GETPROBESOFTWAREVERSION_WIRELESSNOTRESPONDING)"};
  /* Silence at the low byte raises this only while no probe is known; silence at the high byte
     always does. */
  ErrorRow noWirelessForSerialNumber{
      45216, Root,
      "ZProbeMetaCommunicator::GetProbeSerialNumber()  \n\t Error: The wireless kit sent a wireless-not-responding "
      "error (ZPROBEMETACOMMUNICATOR_GETPROBESERIALVERSION_WIRELESSNOTRESPONDING)"};
  /* Rows of the serial line. They are nested because names recur: identifying exists here and
     above, and a failed identification over the line can push both. */
  struct {
    /* Raised by ConfigureProbePort, the function that opens the port. */
    ErrorRow cannotOpen{45700, Root,
                        "ZProbeMetaCommunicatorRS232::ConnectToProbe()\n\t Error: Failed to open Wand COM Port \n\t "
                        "(ZPROBEMETACOMMUNICATORRS232_CONNECTTOPROBE_FAILED)"};
    ErrorRow noHandle{45701, Root,
                      "ZProbeMetaCommunicatorRS232::ConnectToProbe()\n\t Error: Failed to connect to the Wand: COM "
                      "port not opened. \n\t (ZPROBEMETACOMMUNICATORRS232_CONNECTTOPROBE_PORTNOTINITIALIZED)"};
    ErrorRow closedToReceive{
        45702, Root,
        "ZProbeMetaCommunicatorRS232::ReceiveMessageFromProbe()\n\t Error: Failed to connect to the Wand: COM port not "
        "opened. \n\t (ZPROBEMETACOMMUNICATORRS232_RECEIVEMESSAGEFROMPROBE_PORTNOTINITIALIZED)"};
    ErrorRow closedToSend{
        45703, Root,
        "ZProbeMetaCommunicatorRS232::SendMessageToProbe()\n\t Error: Failed to connect to the Wand: COM port not "
        "opened. \n\t (ZPROBEMETACOMMUNICATORRS232_SENDMESSAGETOPROBE_PORTNOTINITIALIZED)"};
    ErrorRow cannotWrite{45704, Root,
                         "ZProbeMetaCommunicatorRS232::SendMessageToProbe()\n\t Error: Failed to connect to the Wand: "
                         "COM port not opened. \n\t (ZPROBEMETACOMMUNICATORRS232_SENDMESSAGETOPROBE_WRITEFAILED)"};
    /* Pushed after a port that the settings no longer name has been closed. */
    ErrorRow connecting{
        45705, Cascade,
        "ZProbeMetaCommunicatorRS232::ConnectToProbe() Error \n\t (ZPROBEMETACOMMUNICATORRS232_CONNECTTOPROBE)"};
    /* Covers a line without any answer, an answer without alarm that lacks data, and a single
       question whose alarm came without its byte, unless the wireless link was silent. */
    ErrorRow noReply{45706, Root,
                     "ZProbeMetaCommunicatorRS232::ReceiveMessageFromProbe()\n\t Error: Failed to read from COM port. "
                     "\n\t (ZPROBEMETACOMMUNICATORRS232_SENDMESSAGETOPROBE_READFAILED)"};
    ErrorRow identifying{45707, Cascade,
                         "ZProbeMetaCommunicatorRS232::SetSystemInfoProbe() Error \n\t "
                         "(ZPROBEMETACOMMUNICATORRS232_SETSYSTEMINFOPROBE)"};
  } serial;
} transportError;
