/*
 * Gives the errors in the traffic between server and controller a number, a kind and a text, in
 * one constant table that is reached by group and row, for instance
 * controllerMessageError.block.noRoom. A group gathers the steps of one message, or of a question
 * and its answer. Numbers up to 24501 are for messages to the controller, those from 25000 on for
 * messages from it, with 25101 as the exception. Being inline, the table is one object for all
 * sources that include it, so a row has the same address everywhere.
 */
#pragma once

#include "foundation/Catalogue.h"

// What can go wrong with each message between the server and a controller. The catalogue also holds the codes of the
// controller's own side: they stand in its error reports.
inline constexpr struct ControllerMessageErrors {
  // In a message to the controller, sending is the server's part and reacting the controller's; in
  // a message from the controller it is the other way round. The last digits do not tell which:
  // sending is 23000 here, but 23401 in stopMeasuring.
  struct {
    ErrorRow sending{23000, Cascade,
                     "ZMessageApplicationPC2Controller_shutdown::GenerateEvent(): Error \n \t "
                     "(ZMESSAGEAPPLICATIONPC2CONTROLLER_SHUTDOWN_GENERATEEVENT)"};
    ErrorRow reacting{23001, Cascade,
                      "ZMessageApplicationPC2Controller_shutdown::ReactToEvent(): Error \n \t "
                      "(ZMESSAGEAPPLICATIONPC2CONTROLLER_SHUTDOWN_REACTTOEVENT)"};
  } shutdown;
  // Has rows for each stage of initialising: settings that are absent, encoding, sending, and the
  // wait for the ready state. The numbers are 23100 to 23104, and 25101 for decoding.
  struct {
    // Absent settings have two rows, so that the number alone tells whether those of the cycle or
    // those of the camera were lacking. Both are Root, since they state a cause and not a step
    // that failed.
    ErrorRow noCycleSettings{23100, Root,
                             "ZMessageApplicationPC2Controller_initialise::Encode(): no cycle settings\n \t "
                             "(ZMESSAGEAPPLICATIONPC2CONTROLLER_INITIALISE_NOCYCLESETTINGS)"};
    ErrorRow noCameraSettings{23101, Root,
                              "ZMessageApplicationPC2Controller_initialise::Encode(): no camera settings\n \t "
                              "(ZMESSAGEAPPLICATIONPC2CONTROLLER_INITIALISE_NOCAMERASETTINGS)"};
    ErrorRow encoding{23102, Cascade,
                      "ZMessageApplicationPC2Controller_initialise::Encode(): Error.\n \t "
                      "(ZMESSAGEAPPLICATIONPC2CONTROLLER_INITIALISE_ERROR_ENCODE)"};
    ErrorRow sending{23103, Cascade,
                     "ZMessageApplicationPC2Controller_initialise::GenerateEvent(): Error.\n \t "
                     "(ZMESSAGEAPPLICATIONPC2CONTROLLER_INITIALISE_ERROR_GENERATEEVENT)"};
    // Belongs to GenerateEvent like 23103, but stands for another outcome: the controller did not
    // reach the ready state in time. It is Root because the timeout is itself the cause.
    ErrorRow notReady{
        23104, Root,
        "ZMessageApplicationPC2Controller_initialise::GenerateEvent(): Initialisation of Ostra controller failed.\n \t "
        "Timeout waiting for controller to go to ready state.\n\t(ZMESSAGEAPPLICATIONPC2CONTROLLER_INITIALISE_FAILED)"};
    // Lies outside the 231xx numbers of its group, so the group cannot be told from the number
    // alone.
    ErrorRow decoding{25101, Cascade,
                      "ZMessageApplicationPC2Controller_initialise::Decode(): Error.\n \t "
                      "(ZMESSAGECONTROLLER2APPLICATIONPC_INITIALISE_ERROR_DECODE)"};
  } initialise;
  // The rows start at 23202, so do not derive a number from the place of a row in its group.
  struct {
    ErrorRow reacting{23202, Cascade,
                      "ZMessageApplicationPC2Controller_AddCamera::ReactToEvent(): Error.\n \t "
                      "(ZMESSAGECONTROLLER2APPLICATIONPC_ADDCAMERA_REACTTOEVENT)"};
    ErrorRow sending{23203, Cascade,
                     "ZMessageApplicationPC2Controller_AddCamera::GenerateEvent(): Error.\n \t "
                     "(ZMESSAGECONTROLLER2APPLICATIONPC_ADDCAMERA_GENERATEEVENT)"};
  } addCamera;
  struct {
    ErrorRow sending{23300, Cascade,
                     "ZMessageApplicationPC2Controller_StartMeasuring::GenerateEvent(): Error. \n \t "
                     "(ZMESSAGEAPPLICATIONPC2CONTROLLER_STARTMEASURING_GENERATEEVENT)"};
    ErrorRow reacting{23301, Cascade,
                      "ZMessageApplicationPC2Controller_StartMeasuring::ReactToEvent(): Error. \n \t "
                      "(ZMESSAGEAPPLICATIONPC2CONTROLLER_STARTMEASURING_REACTTOEVENT)"};
  } startMeasuring;
  // From here down to unitTests, reacting has a lower number than sending, the reverse of
  // startMeasuring. Refer to rows by name, and check the name: a swapped pair compiles just as
  // well and reports the wrong side.
  struct {
    ErrorRow reacting{23400, Cascade,
                      "ZMessageApplicationPC2Controller_StopMeasuring::ReactToEvent(): Error. \n \t "
                      "(ZMESSAGEAPPLICATIONPC2CONTROLLER_STOPMEASURING_REACTTOEVENT)"};
    ErrorRow sending{23401, Cascade,
                     "ZMessageApplicationPC2Controller_StopMeasuring::GenerateEvent(): Error. \n \t "
                     "(ZMESSAGEAPPLICATIONPC2CONTROLLER_STOPMEASURING_GENERATEEVENT)"};
  } stopMeasuring;
  // Starting and stopping a stream have numbers of their own, 235xx and 236xx, but the same row
  // names. Only the group keeps them apart in code that uses them.
  struct {
    ErrorRow reacting{23500, Cascade,
                      "ZMessageApplicationPC2Controller_StartStream::ReactToEvent(): Error. \n \t "
                      "(ZMESSAGEAPPLICATIONPC2CONTROLLER_STARTSTREAM_REACTTOEVENT)"};
    ErrorRow sending{23501, Cascade,
                     "ZMessageApplicationPC2Controller_StartStream::GenerateEvent(): Error. \n \t "
                     "(ZMESSAGEAPPLICATIONPC2CONTROLLER_STARTSTREAM_GENERATEEVENT)"};
  } startStream;
  struct {
    ErrorRow reacting{23600, Cascade,
                      "ZMessageApplicationPC2Controller_StopStream::ReactToEvent(): Error. \n \t "
                      "(ZMESSAGEAPPLICATIONPC2CONTROLLER_STOPSTREAM_REACTTOEVENT)"};
    ErrorRow sending{23601, Cascade,
                     "ZMessageApplicationPC2Controller_StopStream::GenerateEvent(): Error. \n \t "
                     "(ZMESSAGEAPPLICATIONPC2CONTROLLER_STOPSTREAM_GENERATEEVENT)"};
  } stopStream;
  struct {
    ErrorRow reacting{23700, Cascade,
                      "ZMessageApplicationPC2Controller_getLastCycleData::ReactToEvent(): Error. \n \t "
                      "(ZMESSAGEAPPLICATIONPC2CONTROLLER_GETLASTCYCLEDATA_REACTTOEVENT)"};
    ErrorRow sending{23701, Cascade,
                     "ZMessageApplicationPC2Controller_getLastCycleData::GenerateEvent(): Error. \n \t "
                     "(ZMESSAGEAPPLICATIONPC2CONTROLLER_GETLASTCYCLEDATA_GENERATEEVENT)"};
  } getLastCycle;
  // The groups go from 237xx to 239xx; the number 23801 between them is the single row confirming,
  // near the end of the table.
  struct {
    ErrorRow reacting{23900, Cascade,
                      "ZMessageApplicationPC2Controller_resume::ReactToEvent(): Error. \n \t "
                      "(ZZMESSAGEAPPLICATIONPC2CONTROLLER_RESUME_REACTTOEVENT)"};
    ErrorRow sending{23901, Cascade,
                     "ZMessageApplicationPC2Controller_resume::GenerateEvent(): Error. \n \t "
                     "(ZZMESSAGEAPPLICATIONPC2CONTROLLER_RESUME_GENERATEEVENT)"};
  } resume;
  // Sending and reacting are Cascade, while a refusal because of the controller's state is Root
  // and has a number of its own. A transfer that went wrong can thus be told from one that was not
  // allowed.
  struct {
    // This row has a null pointer instead of a text, so code that shows a row must be able to do
    // without one. The number is then what identifies the error.
    ErrorRow sendingToCamera{24000, Cascade, nullptr};
    ErrorRow reacting{24100, Cascade,
                      "ZMessageApplicationPC2Controller_fileTransfer::ReactToEvent(): Error. \n \t "
                      "(ZMESSAGEAPPLICATIONPC2CONTROLLER_FILETRANSFER_REACTTOEVENT)"};
    ErrorRow timeCritical{24101, Root,
                          "ZMessageApplicationPC2Controller_fileTransfer::ReactToEvent(): Error. \n \t File transfer "
                          "is not allowed in a time-critical state \n\t(e.g. while "
                          "measuring)\n\t(ZMESSAGEAPPLICATIONPC2CONTROLLER_FILETRANSFER_REACTTOEVENT_TIMECRITICAL)"};
    ErrorRow sending{24102, Cascade,
                     "ZMessageApplicationPC2Controller_fileTransfer::GenerateEvent(): Error. \n \t "
                     "(ZMESSAGEAPPLICATIONPC2CONTROLLER_FILETRANSFER_GENERATEEVENT)"};
  } fileTransfer;
  // Joins a question and its answer. The question to the controller has 24200 and 24201; the life
  // tick that comes back has 26500, among the numbers of the controller's own messages.
  struct {
    ErrorRow reacting{24200, Cascade,
                      "ZMessageApplicationPC2Controller_getLifeTick::ReactToEvent(): Error. \n \t "
                      "(ZMESSAGEAPPLICATIONPC2CONTROLLER_GETLIFETICK_ERROR_REACTTOEVENT)"};
    ErrorRow sending{24201, Cascade,
                     "ZMessageApplicationPC2Controller_getLifeTick::GenerateEvent(): Error. \n \t "
                     "(ZMESSAGEAPPLICATIONPC2CONTROLLER_GETLIFETICK_ERROR_GENERATEEVENT)"};
    ErrorRow answering{26500, Cascade,
                       "ZMessageController2ApplicationPC_lifeTick::GenerateEvent(): Error. \n \t "
                       "(ZMESSAGECONTROLLER2APPLICATIONPC_LIFETICK_GENERATEEVENT)"};
  } lifeTick;
  // Neither text mentions the result of a test; they name only the steps of sending the request
  // and reacting to it.
  struct {
    ErrorRow reacting{24300, Cascade,
                      "ZMessageApplicationPC2Controller_RunUnitTests::ReactToEvent(): Error. \n \t "
                      "(ZMESSAGEAPPLICATIONPC2CONTROLLER_RUNUNITTESTS_REACTTOEVENT)"};
    ErrorRow sending{24301, Cascade,
                     "ZMessageApplicationPC2Controller_RunUnitTests::GenerateEvent(): Error. \n \t "
                     "(ZMESSAGEAPPLICATIONPC2CONTROLLER_RUNUNITTESTS_GENERATEEVENT)"};
  } unitTests;
  struct {
    ErrorRow sending{24400, Cascade,
                     "ZMessageApplicationPC2Controller_getBufferedCycleData::GenerateEvent(): Error. \n \t "
                     "(ZMESSAGEAPPLICATIONPC2CONTROLLER_GETBUFFEREDCYCLEDATA_GENERATEEVENT)"};
    ErrorRow reacting{24401, Cascade,
                      "ZMessageApplicationPC2Controller_getBufferedCycleData::ReactToEvent(): Error. \n \t "
                      "(ZMESSAGEAPPLICATIONPC2CONTROLLER_GETBUFFEREDCYCLEDATA_REACTTOEVENT)"};
  } getBufferedCycles;
  // Like lifeTick, this group joins a request to its answer: 24500 and 24501 for asking, 26900 for
  // the number that the controller sends back.
  struct {
    ErrorRow sending{24500, Cascade,
                     "ZMessageApplicationPC2Controller_RequestNumberOfBufferedCycles::GenerateEvent(): Error. \n \t "
                     "(ZMESSAGEAPPLICATIONPC2CONTROLLER_REQUESTNUMBEROFBUFFEREDCYCLES_GENERATEEVENT)"};
    ErrorRow reacting{24501, Cascade,
                      "ZMessageApplicationPC2Controller_RequestNumberOfBufferedCycles::ReactToEvent(): Error. \n \t "
                      "(ZMESSAGEAPPLICATIONPC2CONTROLLER_REQUESTNUMBEROFBUFFEREDCYCLES_REACTTOEVENT)"};
    ErrorRow answering{26900, Cascade,
                       "ZMessageController2ApplicationPC_numberOfBufferedCycles::GenerateEvent(): Error. \n \t "
                       "(ZMESSAGECONTROLLER2APPLICATIONPC_NUMBEROFBUFFEREDCYCLES_GENERATEEVENT)"};
  } countBufferedCycles;
  // This message comes from the controller, so sending is the controller's part and decoding the
  // server's.
  struct {
    ErrorRow sending{25200, Cascade,
                     "ZMessageController2ApplicationPC_status::GenerateEvent(): Error \n \t "
                     "(ZMESSAGECONTROLLER2APPLICATIONPC_STATUS_GENERATEEVENT)"};
    // Root, because the cause lies in the received value itself: Decode has met a status code that
    // is not among the legal ones.
    ErrorRow illegal{25201, Root,
                     "ZMessageController2ApplicationPC_status::Decode():  Illegal status code received \n \t "
                     "(ZMESSAGECONTROLLER2APLLICATIONPC_STATUS_RECEIVEDILLEGALSTATUS)"};
  } status;
  // Here the message itself carries an error. 25300 tells that such a report has arrived, 25301
  // that sending one has failed.
  struct {
    // Cascade, since the cause is the error that the controller reports; this row adds where it
    // came in.
    ErrorRow received{25300, Cascade,
                      "ZMessageController2ApplicationPC_Error::ReactToEvent(): Error Received \n \t "
                      "(ZMESSAGECONTROLLER2APPLICATIONPC_ERROR_REACTTOEVENT_ERRORRECEIVED)"};
    ErrorRow sending{25301, Cascade,
                     "ZMessageController2ApplicationPC_Error::GenerateEvent(): Error.\n \t "
                     "(ZMESSAGECONTROLLER2APPLICATIONPC_ERROR_GENERATEEVENT)"};
  } report;
  // Four kinds of camera data, plain, with pixels, with temperature and with both, share the rows
  // for sending and reacting, but each has its own pair for the body. In a pair the even number is
  // encoding and the odd one decoding: 25404 and 25405 for pixels.
  struct {
    ErrorRow sending{25400, Cascade,
                     "ZMessageController2ApplicationPC_CycleData::GenerateEvent(): Error. \n \t "
                     "(ZMESSAGECONTROLLER2APPLICATIONPC_CYCLEDATA_GENERATEEVENT)"};
    ErrorRow reacting{25401, Cascade,
                      "ZMessageController2ApplicationPC_CycleData::ReactToEvent(): Error. \n \t "
                      "(ZMESSAGECONTROLLER2APPLICATIONPC_CYCLEDATA_REACTTOEVENT)"};
    ErrorRow encoding{25402, Cascade,
                      "ZMessageController2ApplicationPC_CycleData::Encode(): Error \n \t "
                      "(ZMESSAGECONTROLLER2APPLICATIONPC_CYCLEDATA_ENCODE)"};
    ErrorRow decoding{25403, Cascade,
                      "ZMessageController2ApplicationPC_CycleData::Decode(): Error \n \t "
                      "(ZMESSAGECONTROLLER2APPLICATIONPC_CYCLEDATA_DECODE)"};
    ErrorRow encodingPixels{25404, Cascade,
                            "ZMessageController2ApplicationPC_CycleData_Pixels::Encode(): Error \n \t "
                            "(ZMESSAGECONTROLLER2APPLICATIONPC_CYCLEDATA_PIXELS_ENCODE)"};
    ErrorRow decodingPixels{25405, Cascade,
                            "ZMessageController2ApplicationPC_CycleData_Pixels::Decode(): Error \n \t "
                            "(ZMESSAGECONTROLLER2APPLICATIONPC_CYCLEDATA_PIXELS_DECODE)"};
    ErrorRow encodingBoth{25406, Cascade,
                          "ZMessageController2ApplicationPC_CycleData_PixelsTemperature::Encode(): Error \n \t "
                          "(ZMESSAGECONTROLLER2APPLICATIONPC_CYCLEDATA_PIXELSTEMPERATURE_ENCODE)"};
    ErrorRow decodingBoth{25407, Cascade,
                          "ZMessageController2ApplicationPC_CycleData_PixelsTemperature::Decode(): Error \n \t "
                          "(ZMESSAGECONTROLLER2APPLICATIONPC_CYCLEDATA_PIXELSTEMPERATURE_DECODE)"};
    ErrorRow encodingTemperatures{25408, Cascade,
                                  "ZMessageController2ApplicationPC_CycleData_Temperature::Encode(): Error \n \t "
                                  "(ZMESSAGECONTROLLER2APPLICATIONPC_CYCLEDATA_TEMPERATURE_ENCODE)"};
    ErrorRow decodingTemperatures{25409, Cascade,
                                  "ZMessageController2ApplicationPC_CycleData_Temperature::Decode(): Error \n \t "
                                  "(ZMESSAGECONTROLLER2APPLICATIONPC_CYCLEDATA_TEMPERATURE_DECODE)"};
  } cameraData;
  // The name sounds like a command to the controller, but the message runs from it to the server,
  // so reacting is the server's part.
  struct {
    ErrorRow reacting{25800, Cascade,
                      "ZMessageController2ApplicationPC_ClearReceiveBuffer::ReactToEvent(): Error. \n \t "
                      "(ZMESSAGECONTROLLER2APPLICATIONPC_CLEARRECEIVEBUFFER_REACTTOEVENT)"};
    ErrorRow sending{25801, Cascade,
                     "ZMessageController2ApplicationPC_ClearReceiveBuffer::GenerateEvent(): Error. \n \t "
                     "(ZMESSAGECONTROLLER2APPLICATIONPC_CLEARRECEIVEBUFFER_GENERATEEVENT)"};
  } clearReceiveBuffer;
  struct {
    ErrorRow sending{25900, Cascade,
                     "ZMessageController2ApplicationPC_Nacknowledgement::GenerateEvent(): Error \n \t "
                     "(ZMESSAGECONTROLLER2APPLICATIONPC_NACKNOWLEDGEMENT_GENERATEEVENT)"};
    // Root where report.received is Cascade: the refusal counts as the first error, with no other
    // one beneath it.
    ErrorRow received{25901, Root,
                      "ZMessageController2ApplicationPC_Nacknowledgement::ReactToEvent(): Error \n \t "
                      "(ZMESSAGECONTROLLER2APPLICATIONPC_NACKNOWLEDGEMENT_REACTTOEVENT)"};
  } refusal;
  // Has rows for encoding and decoding besides sending and reacting, so that trouble with the body
  // can be told from trouble with passing the message on or handling it.
  struct {
    ErrorRow sending{26000, Cascade,
                     "ZMessageController2ApplicationPC_ConnectedCameras::GenerateEvent(): Error. \n \t "
                     "(ZMESSAGECONTROLLER2APPLICATIONPC_CONNECTEDCAMERAS_GENERATEEVENT)"};
    ErrorRow reacting{26001, Cascade,
                      "ZMessageController2ApplicationPC_ConnectedCameras::ReactToEvent(): Error. \n \t "
                      "(ZMESSAGECONTROLLER2APPLICATIONPC_CONNECTEDCAMERAS_REACTTOEVENT)"};
    ErrorRow encoding{26002, Cascade,
                      "ZMessageController2ApplicationPC_ConnectedCameras::Encode(): Error. \n \t "
                      "(ZMESSAGECONTROLLER2APPLICATIONPC_CONNECTEDCAMERAS_ENCODE)"};
    ErrorRow decoding{26003, Cascade,
                      "ZMessageController2ApplicationPC_ConnectedCameras::Decode(): Error. \n \t "
                      "(ZMESSAGECONTROLLER2APPLICATIONPC_CONNECTEDCAMERAS_DECODE)"};
  } connectedCameras;
  // Laid out like cycle6D: the same four rows in the same order, 500 lower in number, so 26103
  // here matches 26603 there. Keep the two alike when a row is added.
  struct {
    ErrorRow sending{26100, Cascade,
                     "ZMessageController2ApplicationPC_CycleXYZ::GenerateEvent(): Error.\n \t "
                     "(ZMESSAGECONTROLLER2APPLICATIONPC_CYCLEXYZ_GENERATEEVENT)"};
    ErrorRow reacting{26101, Cascade,
                      "ZMessageController2ApplicationPC_CycleXYZ::ReactToEvent(): Error.\n \t "
                      "(ZMESSAGECONTROLLER2APPLICATIONPC_CYCLEXYZ_REACTTOEVENT)"};
    ErrorRow encoding{26102, Cascade,
                      "ZMessageController2ApplicationPC_CycleXYZ::Encode(): Error.\n \t "
                      "(ZMESSAGECONTROLLER2APPLICATIONPC_CYCLEXYZ_ENCODE)"};
    ErrorRow decoding{26103, Cascade,
                      "ZMessageController2ApplicationPC_CycleXYZ::Decode(): Error.\n \t "
                      "(ZMESSAGECONTROLLER2APPLICATIONPC_CYCLEXYZ_DECODE)"};
  } cycleXYZ;
  struct {
    ErrorRow sending{26600, Cascade,
                     "ZMessageController2ApplicationPC_Cycle6D::GenerateEvent(): Error.\n \t "
                     "(ZMESSAGECONTROLLER2APPLICATIONPC_CYCLE6D_GENERATEEVENT)"};
    ErrorRow reacting{26601, Cascade,
                      "ZMessageController2ApplicationPC_Cycle6D::ReactToEvent(): Error.\n \t "
                      "(ZMESSAGECONTROLLER2APPLICATIONPC_CYCLE6D_REACTTOEVENT)"};
    ErrorRow encoding{26602, Cascade,
                      "ZMessageController2ApplicationPC_Cycle6D::Encode(): Error.\n \t "
                      "(ZMESSAGECONTROLLER2APPLICATIONPC_CYCLE6D_ENCODE)"};
    ErrorRow decoding{26603, Cascade,
                      "ZMessageController2ApplicationPC_Cycle6D::Decode(): Error.\n \t "
                      "(ZMESSAGECONTROLLER2APPLICATIONPC_CYCLE6D_DECODE)"};
  } cycle6D;
  struct {
    ErrorRow sending{26700, Cascade,
                     "ZMessageController2ApplicationPC_cycleDataBuffer::GenerateEvent(): Error. \n \t "
                     "(ZMESSAGECONTROLLER2APPLICATIONPC_CYCLEDATABUFFER_GENERATEEVENT)"};
    ErrorRow reacting{26701, Cascade,
                      "ZMessageController2ApplicationPC_cycleDataBuffer::ReactToEvent(): Error. \n \t "
                      "(ZMESSAGECONTROLLER2APPLICATIONPC_CYCLEDATABUFFER_REACTTOEVENT)"};
    // Concerns GetCycleData and not the decoding of the block, which has the row below.
    ErrorRow gettingCycle{26702, Cascade,
                          "ZMessageController2ApplicationPC_cycleDataBuffer::GetCycleData(): Error. \n \t "
                          "(ZMESSAGECONTROLLER2APPLICATIONPC_CYCLEDATABUFFER_GETCYCLEDATA)"};
    // Root: Decode needs a buffer that is there beforehand, and this row reports its absence. It
    // is the only row for decoding in this group, so another failure there has no number of its
    // own here.
    ErrorRow noRoom{26704, Root,
                    "ZMessageController2ApplicationPC_cycleDataBuffer::Decode(): Error. \n \tNo buffer available to "
                    "decode data. \n \t (ZMESSAGECONTROLLER2APPLICATIONPC_CYCLEDATABUFFER_DECODE_NO_BUFFER)"};
  } block;
  // This row and the two after it stand outside a group, because their messages have one row each,
  // for sending. They are reached directly, as controllerMessageError.confirming.
  ErrorRow confirming{23801, Cascade,
                      "ZMessageApplicationPC2Controller_CycleDataReceived::GenerateEvent():Error,\n \t "
                      "(ZMESSAGEAPPLICATIONPC2CONTROLLER_CYCLEDATARECEIVED_GENERATEEVENT)"};
  // For an acknowledgement that could not be sent; a refusal that could not be sent has 25900.
  ErrorRow acknowledging{25000, Cascade,
                         "ZMessageController2ApplicationPC_acknowledgement::GenerateEvent(): Error \n \t "
                         "(ZMESSAGECONTROLLER2APPLICATIONPC_ACKNOWLEDGEMENT_GENERATEEVENT)"};
  ErrorRow sendingBufferSize{26800, Cascade,
                             "ZMessageController2ApplicationPC_bufferSize::GenerateEvent(): Error. \n \t "
                             "(ZMESSAGECONTROLLER2APPLICATIONPC_BUFFERSIZE_GENERATEEVENT)"};
} controllerMessageError;
