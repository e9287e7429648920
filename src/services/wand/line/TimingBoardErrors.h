/*
 * Gives the failures around a timing board their numbers, kinds and texts in one constant object,
 * which the module of this directory registers as timingBoardCatalogue. The outer rows are about
 * operations of the board. The nested structs cover the layers around it: message for commands and
 * the board's answers, transport for probe traffic through the board, and line for the serial
 * connection. Each row is Root or Cascade; ZProbeCommunicator shows the difference, raising the
 * first kind itself and pushing the second when something below it has failed.
 */
#pragma once

#include "foundation/Catalogue.h"

// What can go wrong where a probe is plugged into the timing board of a controller.
inline constexpr struct TimingBoardErrors {
  // The only Root row among the first nine, so a failed connection can stand as the cause of a
  // failure by itself.
  ErrorRow connectingToPeer{12300, Root, "ZTimingBoard::ConnnectToPeer(): Error \n \t (ZTIMINGBOARD_CONNECTTOPEER)"};
  ErrorRow reactingToEvent{12301, Cascade, "ZTimingBoard::ReactToEvent(): Error \n \t (ZTIMINGBOARD_REACTTOEVENT)"};
  ErrorRow generatingEvent{12302, Cascade, "ZTimingBoard::GenerateEvent(): Error \n \t (ZTIMINGBOARD_GENERATEEVENT)"};
  // Waiting for a reply and reacting to events have rows of their own, so the list of codes can
  // show at which stage an exchange with the board broke off.
  ErrorRow waitingForReply{12303, Cascade, "ZTimingBoard::WaitForReply(): Error \n \t (ZTIMINGBOARD_WAITFORREPLY)"};
  ErrorRow reactingToAllPendingEvents{
      12304, Cascade, "ZTimingBoard::ReactToAllPendingEvents(): Error \n \t (ZTIMINGBOARD_REACTTOALLPENDINGEVENTS)"};
  // Not to be confused with message.notImplemented, which has the number 32604 and stands for a
  // refusal by the board. The text names no real operation, so the number is what identifies this
  // row.
  ErrorRow notImplemented{12305, Cascade,
                          "ZTimingBoard::SomeMemberFunction(): Error \n \t (ZTIMINGBOARD_CMDNOTIMPLEMENTED)"};
  ErrorRow settingLed{12306, Cascade, "ZTimingBoard::SetLed(): Error \n \t (ZTIMINGBOARD_SETLED)"};
  ErrorRow settingExposureSequence{
      12307, Cascade, "ZTimingBoard::SetExposureSequence(): Error \n \t (ZTIMINGBOARD_SETEXPOSURESEQUENCE)"};
  ErrorRow settingTimingBoardMode{12308, Cascade,
                                  "ZTimingBoard::SetTimingBoardMode(): Error \n \t (ZTIMINGBOARD_SETTIMINGBOARDMODE)"};
  // The text names StopTiming but describes any command with a bad parameter value. The board's
  // own answer to such a command has a separate row, message.illegalParameter, with the number
  // 32600.
  ErrorRow illegalParameter{12309, Root,
                            "ZTimingBoard::StopTiming() Error \n \t The timing board has received a command \n\t with "
                            "an illegal parameter value \n\t (ZTIMINGBOARD_ILLEGALPARAMETER)"};
  ErrorRow startingTiming{12310, Cascade, "ZTimingBoard::StartTiming(): Error \n \t (ZTIMINGBOARD_STARTTIMING)"};
  ErrorRow stoppingTiming{12311, Cascade, "ZTimingBoard::StopTiming(): Error \n \t (ZTIMINGBOARD_STOPTIMING)"};
  // The rows from here to settingCycleClockTrailer are about the timing parameters. While cycles
  // are being generated the board may refuse such changes, for which message.cyclesRunning is the
  // Root row.
  ErrorRow settingExposureClockPrescale{
      12312, Cascade, "ZTimingBoard::SetExposureClockPrescale(): Error \n \t (ZTIMINGBOARD_SETEXPOSURECLOCKPRESCALE)"};
  ErrorRow settingExposureClockDutyCycle{
      12313, Cascade,
      "ZTimingBoard::SetExposureClockDutyCycle(): Error \n \t (ZTIMINGBOARD_SETEXPOSURECLOCKDUTYCYCLE)"};
  ErrorRow settingCycleClockLeader{
      12314, Cascade, "ZTimingBoard::SetCycleClockLeader(): Error \n \t (ZTIMINGBOARD_SETCYCLECLOCKLEADER)"};
  ErrorRow settingCycleClockTrailer{
      12315, Cascade, "ZTimingBoard::SetCycleClockTrailer(): Error \n \t (ZTIMINGBOARD_SETCYCLECLOCKTRAILER)"};
  ErrorRow initialising{12316, Cascade, "ZTimingBoard::Initialise(): Error \n \t (ZTIMINGBOARD_INITIALISE)"};
  ErrorRow gettingSerialNr{12317, Cascade, "ZTimingBoard::GetSerialNr(): Error \n \t (ZTIMINGBOARD_GETSERIALNR)"};
  ErrorRow settingDarkImageMode{12318, Cascade,
                                "ZTimingBoard::SetDarkImageMode(): Error \n \t (ZTIMINGBOARD_SETDARKIMAGEMODE)"};
  ErrorRow settingTriggerMode{12319, Cascade,
                              "ZTimingBoard::SetTriggerMode(): Error \n \t (ZTIMINGBOARD_SETTRIGGERMODE)"};
  // The next rows differ by small words only: Cycle or Sample, Sample or SampleEnable, In or Out.
  // Compare the whole member name before using one, since a wrong choice compiles just as well.
  ErrorRow invertingCycleClockIn{12320, Cascade,
                                 "ZTimingBoard::InvertCycleClockIn(): Error \n \t (ZTIMINGBOARD_INVERTCYCLECLOCKIN)"};
  ErrorRow usingSyncCycleClockIn{12321, Cascade,
                                 "ZTimingBoard::UseSyncCycleClockIn(): Error \n \t (ZTIMINGBOARD_USESYNCCYCLECLOCKIN)"};
  // The name in brackets says USESYNCSAMPLEIN, unlike the member and the function in the text.
  // Search for the number 12322 to find this row from a log.
  ErrorRow usingSampleEnableIn{12322, Cascade,
                               "ZTimingBoard::UseSampleEnableIn(): Error \n \t (ZTIMINGBOARD_USESYNCSAMPLEIN)"};
  // The numbers jump here from 12322 to 12325, so a row's number cannot be worked out from its
  // place in the struct.
  ErrorRow usingInternSampleEnableIn{
      12325, Cascade, "ZTimingBoard::UseInternSampleEnableIn(): Error \n \t (ZTIMINGBOARD_USEINTERNSAMPLEENABLEIN)"};
  ErrorRow settingInternSampleEnableIn{
      12326, Cascade, "ZTimingBoard::SetInternSampleEnableIn(): Error \n \t (ZTIMINGBOARD_SETINTERNSAMPLEENABLEIN)"};
  // This row and the next are about the sample input. Its enable signal has separate rows: 12322,
  // 12325, 12326 and 12331.
  ErrorRow invertingSampleIn{12327, Cascade,
                             "ZTimingBoard::InvertSampleIn(): Error \n \t (ZTIMINGBOARD_INVERTSAMPLEIN)"};
  ErrorRow usingInternSampleIn{12328, Cascade,
                               "ZTimingBoard::UseInternSampleIn(): Error \n \t (ZTIMINGBOARD_USEINTERNSAMPLEIN)"};
  ErrorRow invertingTriggerOut{12329, Cascade,
                               "ZTimingBoard::InvertTriggerOut(): Error \n \t (ZTIMINGBOARD_INVERTTRIGGEROUT)"};
  ErrorRow invertingSampleEnableOut{
      12330, Cascade, "ZTimingBoard::InvertSampleEnableOut(): Error \n \t (ZTIMINGBOARD_INVERTSAMPLEENABLEOUT)"};
  ErrorRow invertingSampleEnableIn{
      12331, Cascade, "ZTimingBoard::InvertSampleEnableIn(): Error \n \t (ZTIMINGBOARD_INVERTSAMPLEENABLEIN)"};
  ErrorRow gettingSoftwareVersion{12332, Cascade,
                                  "ZTimingBoard::GetSoftwareVersion(): Error \n \t (ZTIMINGBOARD_GETSOFTWAREVERSION)"};
  // The communicator has a beeping row too, 45107 in commandError, for a beep asked of the probe.
  // This one names the function of the timing board.
  ErrorRow beeping{12333, Cascade, "ZTimingBoard::Beep(): Error \n \t (ZTIMINGBOARD_BEEP)"};
  ErrorRow buzzing{12334, Cascade, "ZTimingBoard::Buzzer(): Error \n \t (ZTIMINGBOARD_BUZZER)"};
  // The general row for writing the startup configuration. When the file is the trouble, the next
  // row is the Root that says so.
  ErrorRow writingStartupConfig{12335, Cascade,
                                "ZTimingBoard::WriteStartupConfig(): Error \n \t (ZTIMINGBOARD_WRITESTARTUPCONFIG)"};
  // Names the file as 'config' without a directory, so the text alone does not tell where it was
  // looked for.
  ErrorRow noConfigurationFile{12336, Root,
                               "ZTimingBoard::WriteStartupConfig(): Error \n \t Unable to open file named 'config'\n\t "
                               "(ZTIMINGBOARD_WRITESTARTUPCONFIG_COULDNOTOPENFILE)"};
  ErrorRow startingMeasuring{12337, Cascade,
                             "ZTimingBoard::StartMeasuring(): Error \n \t (ZTIMINGBOARD_STARTMEASURING)"};
  ErrorRow stoppingMeasuring{12338, Cascade, "ZTimingBoard::StopMeasuring(): Error \n \t (ZTIMINGBOARD_STOPMEASURING)"};
  ErrorRow startingStream{12339, Cascade, "ZTimingBoard::StartStream(): Error \n \t (ZTIMINGBOARD_STARTSTREAM)"};
  ErrorRow stoppingStream{12340, Cascade, "ZTimingBoard::StopStream(): Error \n \t (ZTIMINGBOARD_STOPSTREAM)"};
  // The strober port has two rows for configuring and two for sending. The first of each pair is
  // general, and the second, tooOldToConfigure or tooOldToSend, stands for board software that
  // does not support the operation.
  ErrorRow configuringStroberPort{12341, Cascade,
                                  "ZTimingBoard::ConfigStroberPort(): Error \n \t (ZTIMINGBOARD_CONFIGSTROBERPORT)"};
  ErrorRow sendingToStroberPort{12342, Cascade,
                                "ZTimingBoard::SendToStroberPort(): Error \n \t (ZTIMINGBOARD_SENDTOSTROBERPORT)"};
  // A Cascade row although its text gives a reason of its own. The visible words are the same as
  // in sendingToStroberPort, so only the number and the name in brackets tell the two apart.
  ErrorRow tooOldToSend{12343, Cascade,
                        "ZTimingBoard::SendToStroberPort(): Error \n \t "
                        "(ZTIMINGBOARD_SENDTOSTROBERPORT_INCOMPATIBLETIMINGBOARDSOFTWARE)"};
  ErrorRow tooOldToConfigure{12344, Cascade,
                             "ZTimingBoard::ConfigStroberPort(): Error \n \t "
                             "(ZTIMINGBOARD_CONFIGSTROBERPORT_INCOMPATIBLETIMINGBOARDSOFTWARE)"};
  // Receiving has three rows: this general one, and two Root rows that separate a lost line from a
  // single bad message.
  ErrorRow receivingFromStroberPort{
      12345, Cascade, "ZTimingBoard::ReceiveFromStroberPort(): Error \n \t (ZTIMINGBOARD_RECEIVEFROMSTROBERPORT)"};
  // Stands for a lasting fault: the text speaks of 5 calls in a row, and the name in brackets
  // calls the connection error fatal.
  ErrorRow lineLost{12346, Root,
                    "ZTimingBoard::ReceiveFromStroberPort(): Error \n \t 5 consecutive calls of ReceiveFromStroberPort "
                    "have been called (ZTIMINGBOARD_RECEIVEFROMSTROBERPORT_FATALCONNECTIONERROR)"};
  // Stands for one message that did not arrive correctly, which by itself does not say that the
  // line is lost.
  ErrorRow nothingReceived{12347, Root,
                           "ZTimingBoard::ReceiveFromStroberPort(): Error \n \t An error occurred, this message was "
                           "not received correctly (ZTIMINGBOARD_RECEIVEFROMSTROBERPORT_NOTHINGRECEIVED)"};
  // The numbers follow the three message classes that the module registers: 32000 for a plain
  // command, 32100 for a command with data, and 32600 onwards for what the board sends back.
  struct {
    ErrorRow sendingCommand{32000, Cascade,
                            "ZMessageController2TimingBoard_Command::GenerateEvent(): Error. \n \t "
                            "(ZMESSAGECONTROLLER2TIMINGBOARD_COMMAND_GENERATEEVENT)"};
    ErrorRow sendingCommandWithData{32100, Cascade,
                                    "ZMessageController2TimingBoard_CommandWithData::GenerateEvent(): Error. \n \t "
                                    "(ZMESSAGECONTROLLER2TIMINGBOARD_COMMANDWITHDATA_GENERATEEVENT)"};
    // From here to illegalOpcode the rows are error codes received from the board. They are all
    // Root, because the cause lies in the board's answer and not in a call below.
    ErrorRow illegalParameter{32600, Root,
                              "ZMessageTimingBoard2Controller_CommandWithData::ReactToEvent(): Error code received "
                              "from timing board \n\t Illegal Parameter in command sent to timing board\n\t "
                              "(ZMESSAGETIMINGBOARD2CONTROLLER_COMMANDWITHDATA_ERRORCODERECEIVED_ILLEGALPARAMETER)"};
    // The number of parameters was wrong; for a right number with a bad value there is
    // illegalParameter above.
    ErrorRow wrongParameterCount{
        32601, Root,
        "ZMessageTimingBoard2Controller_CommandWithData::ReactToEvent(): Error code received from timing board \n\t "
        "Wrong number of parameters in command sent to timing board\n\t "
        "(ZMESSAGETIMINGBOARD2CONTROLLER_COMMANDWITHDATA_ERRORCODERECEIVED_BAD_PARAMETER_COUNT)"};
    // The only answer without an explanation in words. Its meaning is in the brackets: the SMB is
    // not operational.
    ErrorRow busNotOperational{
        32602, Root,
        "ZMessageTimingBoard2Controller_CommandWithData::ReactToEvent(): Error code received from timing board \n\t( "
        "ZMESSAGETIMINGBOARD2CONTROLLER_COMMANDWITHDATA_ERRORCODERECEIVED_SMB_NOT_OPERATIONAL)"};
    // The refusal depends on the state of the board and not on the command: the same change of
    // timing can be accepted once no cycles are being generated.
    ErrorRow cyclesRunning{
        32603, Root,
        "ZMessageTimingBoard2Controller_CommandWithData::ReactToEvent(): Error code received from timing board \n\t "
        "request wants to change timing parameters\n\t and cycle generation is in progress\n\t "
        "(ZMESSAGETIMINGBOARD2CONTROLLER_COMMANDWITHDATA_ERRORCODERECEIVED_CYCLE_GENERATION_IN_PROGRESS)"};
    // The opcode is one that the board does not implement yet, while illegalOpcode below is for
    // one that it does not accept as an opcode at all.
    ErrorRow notImplemented{
        32604, Root,
        "ZMessageTimingBoard2Controller_CommandWithData::ReactToEvent(): Error code received from timing board \n\t "
        "Timing board received command with opcode that is not yet implemented\n\t "
        "(ZMESSAGETIMINGBOARD2CONTROLLER_COMMANDWITHDATA_ERRORCODERECEIVED_NOT_YET_IMPLEMENTED)"};
    // The three flash rows call for different steps. Here the extension is still valid and must be
    // invalidated before the flash memory can be changed.
    ErrorRow flashInUse{
        32605, Root,
        "ZMessageTimingBoard2Controller_CommandWithData::ReactToEvent(): Error code received from timing board "
        "\n\tCommand sent to timing board needs request needs SMBus communication \n\t and an error occured\n\t "
        "request wants to modify flash memory while\n\t extension is valid, invalidate first\n\t "
        "(ZMESSAGETIMINGBOARD2CONTROLLER_COMMANDWITHDATA_ERRORCODERECEIVED_FLASH_IN_USE)"};
    // Here the memory has to be erased before it can be written.
    ErrorRow flashNotWritable{
        32606, Root,
        "ZMessageTimingBoard2Controller_CommandWithData::ReactToEvent(): Error code received from timing board "
        "\n\tCommand wants to modify flash memory but it cannot be written, erase first\n\t "
        "(ZMESSAGETIMINGBOARD2CONTROLLER_COMMANDWITHDATA_ERRORCODERECEIVED_CANNOT_WRITE)"};
    // Here the contents fail validation: either the memory is erased and rewritten, or its
    // checksum is.
    ErrorRow badChecksum{
        32607, Root,
        "ZMessageTimingBoard2Controller_CommandWithData::ReactToEvent(): Error code received from timing board "
        "\n\tvalidation of extension flash memory fails,\n\t erase and rewrite flash memory or rewrite checksum\n\t "
        "(ZMESSAGETIMINGBOARD2CONTROLLER_COMMANDWITHDATA_ERRORCODERECEIVED_BAD_CKECKSUM)"};
    ErrorRow illegalOpcode{32608, Root,
                           "ZMessageTimingBoard2Controller_CommandWithData::ReactToEvent(): Error code received from "
                           "timing board \n \t The controller sent an illegal opcode to the timing "
                           "board\n\t(ZMESSAGETIMINGBOARD2CONTROLLER_COMMANDWITHDATA_ERRORCODERECEIVED_ILLEGALOPCODE)"};
  } message;
  // These rows are for a probe reached through the timing board. The wand service uses
  // ZProbeMetaCommunicatorRS232 instead, which talks to a serial port, so its failures have other
  // rows.
  struct {
    ErrorRow sending{
        45600, Cascade,
        "ZProbeMetaCommunicatorTMB::SendMessageToProbe() \n\t Error: (ZPROBEMETACOMMUNICATORTMB_SENDMESSAGETOPROBE)"};
    ErrorRow receiving{45601, Cascade,
                       "ZProbeMetaCommunicatorTMB::ReceiveMessageFromProbe() \n\t Error: "
                       "(ZPROBEMETACOMMUNICATORTMB_RECEIVEMESSAGEFROMPROBE)"};
    ErrorRow identifying{
        45602, Cascade,
        "ZProbeMetaCommunicatorTMB::SetSystemInfoProbe() \n\t Error: (ZPROBEMETACOMMUNICATORTMB_SETSYSTEMINFOPROBE)"};
    ErrorRow configuring{
        45603, Cascade,
        "ZProbeMetaCommunicatorTMB::ConfigureProbePort() \n\t Error: (ZPROBEMETACOMMUNICATORTMB_CONFIGUREPROBEPORT)"};
    ErrorRow connecting{
        45604, Cascade,
        "ZProbeMetaCommunicatorTMB::ConnectToProbe() \n\t Error: (ZPROBEMETACOMMUNICATORTMB_CONNECTTOPROBE)"};
    ErrorRow disconnecting{
        45605, Cascade,
        "ZProbeMetaCommunicatorTMB::DisconnectFromProbe() \n\t Error: (ZPROBEMETACOMMUNICATORTMB_DISCONNECTFROMPROBE)"};
    // A port wrongly set in the start script can show up when sending or when configuring. Both
    // rows are Root and give the same cause; only the function named differs.
    ErrorRow wrongPortToSend{
        45606, Root,
        "ZProbeMetaCommunicatorTMB::SendMessageToProbe() \n\t Error: The wrong strober port was defined in the "
        "startscript (ZPROBEMETACOMMUNICATORTMB_SENDMESSAGETOPROBE_WRONGSTROBERPORT)"};
    ErrorRow wrongPortToConfigure{
        45607, Root,
        "ZProbeMetaCommunicatorTMB::ConfigureProbePort() \n\t Error: The wrong strober port was defined in the "
        "startscript (ZPROBEMETACOMMUNICATORTMB_CONFIGUREPROBEPORT_WRONGSTROBERPORT)"};
  } transport;
  // The lowest layer, and the only numbers here below 12300. They run from 2608 to 2617 after the
  // single 2600 for opening.
  struct {
    ErrorRow opening{2600, Cascade,
                     "ZNetObjectRS232LinuxSerif::Constructor: error \n\t (ZNETOBJECTRS232LINUXSERIF_CONSTRUCTOR)"};
    ErrorRow sending{2608, Cascade,
                     "ZNetObjectRS232LinuxSerif::Send(): error \n\t (ZNETOBJECTRS232LINUXSERIF_ERROR_SEND)"};
    // A null pointer instead of a message. The row is Cascade, unlike the other specific reasons
    // for a failed send below it.
    ErrorRow noMessage{2609, Cascade,
                       "ZNetObjectRS232LinuxSerif::Send(ZMessage* NULL): error \n\t Null pointer as argument\n\t "
                       "(ZNETOBJECTRS232LINUXSERIF_SEND_NULLOBJECT)"};
    // The limit is on the message body and is given by name only, SERIFMSG_MAXLEN, so the text
    // does not show the size.
    ErrorRow tooLong{2610, Root,
                     "ZNetObjectRS232LinuxSerif::Send(): error \n\t Message body is longer than SERIFMSG_MAXLEN\n\t "
                     "(ZNETOBJECTRS232LINUXSERIF_SEND_MAXIMUM_MESSAGE_LENGTH_EXCEEDED)"};
    // This row and the next two keep the outcomes of serif_send apart: a result of -1, a result of
    // -2, and no response in time.
    ErrorRow cannotSend{2611, Root,
                        "ZNetObjectRS232LinuxSerif::Send(): error \n\t serif_send returned -1\n\t "
                        "(ZNETOBJECTRS232LINUXSERIF_SEND_SERIFSENDMIN1)"};
    ErrorRow sendRefused{2612, Root,
                         "ZNetObjectRS232LinuxSerif::Send(): error \n\t serif_send returned -2\n\t "
                         "(ZNETOBJECTRS232LINUXSERIF_SEND_SERIFSENDMIN2)"};
    ErrorRow sendTimedOut{2613, Root,
                          "ZNetObjectRS232LinuxSerif::Send(): error \n\t serif_send timed out\n\t "
                          "(ZNETOBJECTRS232LINUXSERIF_SEND_DEAMONNOTRESPONDING)"};
    // Both this row and cannotWait mention select. This is the general Cascade row for receiving,
    // and cannotWait is the Root for the failed wait itself.
    ErrorRow receiving{2614, Cascade,
                       "ZNetObjectRS232LinuxSerif::Receive(): error in serif_receive(): \n\terror using select \n\t "
                       "(ZNETOBJECTRS232LINUXSERIF_RECEIVE)"};
    // Something did arrive here, but the cast to the expected message class failed, so this is no
    // sign of a silent line.
    ErrorRow wrongClass{2615, Root,
                        "ZNetObjectRS232LinuxSerif::Receive(): error in serif_receive(): \n\t dynamic cast failed. \n "
                        "\t (ZNETOBJECTRS232LINUXSERIF_RECEIVE_DYNAMIC_CAST_FAILED)"};
    ErrorRow cannotWait{2616, Root,
                        "ZNetObjectRS232LinuxSerif::Receive(): error in serif_receive(): \n\t error using select \n\t "
                        "(ZNETOBJECTRS232SERIFLINUX_RECEIVE_SELECT)"};
    // The counterpart of sendTimedOut: the daemon did not respond in time, which is a different
    // matter from select failing.
    ErrorRow receiveTimedOut{2617, Root,
                             "ZNetObjectRS232LinuxSerif::Receive(): error in serif_receive(): \n\t deamon is not "
                             "responding in time\n\t (ZNETOBJECTRS232SERIFLINUX_RECEIVE_DEAMONNOTRESPONDING)"};
  } line;
} timingBoardError;
