/*
 * Holds the error rows that a controller proxy puts on the error stack, and the numbers under
 * which it writes its trace. A failing step pushes its own row on top of the row of the cause, so
 * that a report reads from the message that went wrong up to the proxy's method. Each row carries
 * its number, its kind and the text to show, and is used through the one object
 * controllerProxyError.
 */
#pragma once

#include "foundation/Catalogue.h"

inline constexpr struct ControllerProxyErrors {
  ErrorRow connecting{10300, Cascade,
                      "ZOstraControllerProxy::ConnectToPeer(): Error \n \t(ZOSTRACONTROLLERPROXY_CONNECTTOPEER)"};
  ErrorRow shuttingDown{10301, Cascade, "ZOstraControllerProxy::ShutDown()\n \t(ZOSTRACONTROLLERPROXY_SHUTDOWN)"};
  // The text names GenerateEvent(), but Send pushes this row, so it stands above the failure of
  // any message that goes through Send, commands included.
  ErrorRow sending{10302, Cascade, "ZOstraControllerProxy::GenerateEvent()\n \t(ZOSTRACONTROLLERPROXY_GENERATEEVENT)"};
  // ReactToEvent pushes this for any reaction that fails, and dismisses it again when the message
  // was about an offered camera.
  ErrorRow reacting{10303, Cascade, "ZOstraControllerProxy::ReactToEvent()\n \t(ZOSTRACONTROLLERPROXY_REACTTOEVENT)"};
  ErrorRow initialising{10304, Cascade,
                        "ZOstraControllerProxy::Initialise(): Error. \n\t(ZOSTRACONTROLLERPROXY_INITIALISE)"};
  ErrorRow startingMeasuring{
      10305, Cascade, "ZOstraControllerProxy::StartMeasuring(): Error.\n \t (ZOSTRACONTROLLERPROXY_STARTMEASURING)"};
  ErrorRow stoppingMeasuring{
      10306, Cascade, "ZOstraControllerProxy::StopMeasuring(): Error.\n \t (ZOSTRACONTROLLERPROXY_STOPMEASURING)"};
  ErrorRow startingStream{10307, Cascade,
                          "ZOstraControllerProxy::StartStream(): Error.\n \t (ZOSTRACONTROLLERPROXY_STARTSTREAM)"};
  ErrorRow stoppingStream{10308, Cascade,
                          "ZOstraControllerProxy::StopStream(): Error.\n \t (ZOSTRACONTROLLERPROXY_STOPSTREAM)"};
  ErrorRow fetchingCycle{10309, Cascade,
                         "ZOstraControllerProxy::NextCycle(): Error.\n \t (ZOSTRACONTROLLERPROXY_NEXTCYCLE)"};
  ErrorRow addingCamera{10310, Cascade,
                        "ZOstraControllerProxy::AddCamera(): Error.\n \t (ZOSTRACONTROLLERPROXY_ADDCAMERA)"};
  ErrorRow invalidCycle{10311, Cascade,
                        "ZOstraControllerProxy::NextCycle(): Invalid Cycle received. (Probably controller too slow)\n "
                        "\t (ZOSTRACONTROLLERPROXY_INVALIDCYCLE)"};
  ErrorRow resuming{10312, Cascade, "ZOstraControllerProxy::Resume(): Error.\n \t (ZOSTRACONTROLLERPROXY_RESUME)"};
  // Pushed when the observers fail on a reported state. OnStatus dismisses it at once, so it never
  // makes the status message itself fail.
  ErrorRow changingState{10313, Cascade,
                         "ZOstraControllerProxy::ChangeState(): Error.\n \t (ZOSTRACONTROLLERPROXY_CHANGESTATE)"};
  ErrorRow checkingTransfer{
      10314, Cascade,
      "ZOstraControllerProxy::FileTransferPossible(): Error.\n \t (ZOSTRACONTROLLERPROXY_ERROR_FILETRANSFERPOSSIBLE)"};
  ErrorRow transferringToCamera{
      10315, Cascade,
      "ZOstraControllerProxy::FileTransferCamera(): Error.\n \t (ZOSTRACONTROLLERPROXY_ERROR_FILETRANSFERCAMERA)"};
  // Unlike changingState, this one is returned to ReactToEvent, so observers that fail on a camera
  // change make the reaction fail.
  ErrorRow settingCameras{
      10316, Root,
      "ZOstraControllerProxy::SetConnectedCameras(): Error.\n \t (ZOSTRACONTROLLERPROXY_SETCONNECTEDCAMERAS)"};
  ErrorRow transferring{
      10317, Cascade, "ZOstraControllerProxy::FileTransfer(): Error.\n \t (ZOSTRACONTROLLERPROXY_ERROR_FILETRANSFER)"};
  ErrorRow checking{10318, Cascade, "ZOstraControllerProxy::Check(): Error.\n \t (ZOSTRACONTROLLERPROXY_ERROR_CHECK)"};
  ErrorRow notResponding{10319, Root,
                         "ZOstraControllerProxy::Check(): Error.\n \t \n \tThe controller is not "
                         "responding.\n\tProbably there is a hardware error \n\t(ethernet cable disconnected or "
                         "controller powered down)\n\t(ZOSTRACONTROLLERPROXY_ERROR_CONTROLLERNOTRESPONDING)"};
  // The numbers are written out and not counted from the position: 10320 has no row, and this one
  // is 10321 all the same.
  ErrorRow runningUnitTests{10321, Cascade,
                            "ZOstraControllerProxy::RunUnitTests(): Error.\n \t (ZOSTRACONTROLLERPROXY_RUNUNITTESTS)"};
  ErrorRow fetchingBlock{10322, Cascade,
                         "ZOstraControllerProxy::GetNextBuffer(): Error.\n \t (ZOSTRACONTROLLERPROXY_GETNEXTBUFFER)"};
  ErrorRow notResumed{10323, Root,
                      "ZOstraControllerProxy::Resume(): Error.\n\t The controller is in the wrong state after a Resume "
                      "command\n\t (ZOSTRACONTROLLERPROXY_RESUME_INVALIDSTATE)"};
} controllerProxyError;

namespace controller_proxy {
// The same three digits begin the numbers of the error rows above, 10300 to 10323.
constexpr int traceId = 103;
// The values follow from the order, from Connecting at 1 to FetchingBlock at 21. An entry put in
// the middle renumbers all that come after it, so a new one belongs at the end.
enum Trace {
  Connecting = 1,
  Reacting,
  Sending,
  AddingCamera,
  SettingCameras,
  RemovingCamera,
  Initialising,
  ChangingState,
  ChangingCameraState,
  ShuttingDown,
  Resuming,
  StartingMeasuring,
  StoppingMeasuring,
  StartingStream,
  StoppingStream,
  FetchingCycle,
  Transferring,
  TransferringToCamera,
  Checking,
  RunningUnitTests,
  FetchingBlock
};
}  // namespace controller_proxy
