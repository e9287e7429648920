#pragma once

#include <optional>

#include "foundation/Patience.h"
#include "ostra/network/BufferedCycles.h"
#include "ostra/network/ControllerNetwork.h"
#include "ostra/network/CycleReader.h"
#include "ostra/wire/messages/ControllerMessages.h"

// One controller, as the server knows it: its state, its camera and its last cycle. A command waits for its answer, and
// all that the controller says meanwhile is handled and told to the observers (OstraHint).
class ZOstraControllerProxy : public ZOstraControllerNetwork {
 public:
  // The patience is renewed in each pass, and outlives the proxy.
  ZOstraControllerProxy(const ZSystemInfoController& registration, ControllerSockets connected, ZSocketSet& sockets,
                        const Patience& patience);
  ~ZOstraControllerProxy() override;
  bool IsValid() const { return m_valid; }  // one that is not is good for nothing else

  const ZSystemInfoController& GetSystemInfo() const { return m_systemInfo; }
  OstraState GetState() const { return m_state; }
  OstraState GetCameraState() const { return m_systemInfo.GetCamera() ? m_cameraState : OstraState::Undefined; }
  std::uint8_t GetStatusByte() const { return m_statusByte; }
  std::int32_t GetBufferSize() const { return m_bufferSize; }
  bool IsInitialised() const { return m_cycleObserver.has_value(); }  // by this server, whatever state it reports
  OstraCycle* GetCycle() { return m_cycleObserver ? &m_cycleObserver->GetCycle() : nullptr; }

  // Its group in the alignment buffer: none, -1, until it is initialised.
  int GetAlignmentIndex() const { return m_alignmentIndex; }
  void SetAlignmentIndex(int index) { m_alignmentIndex = index; }

  // With the cache, a controller that is ready with the same settings is not asked again.
  int Initialise(const ZOstraCycleSettings& cycleSettings, const ZOstraCameraSettings& cameraSettings, bool useCache);
  int OfferCamera(const std::string& address);  // does not wait for the answer
  std::string_view GetOfferedCamera() const;    // its address, until the controller has answered
  bool HasItsCamera() const { return GetCameraSerialNumber() == m_initialisedCamera; }  // that of the initialisation
  int StartMeasuring();  // a camera that has been away gets its settings again
  int StopMeasuring();
  int RequestStop();  // of measuring; does not wait for the answer
  int AwaitStop();    // fails when it is to be given up
  int StartStream();
  // Sends the command once, and waits for the answer and the last cycle, at most so long. When that time is up the
  // controller IsStopping still, and the next call waits on. Fails when it is to be given up.
  int StopStream(std::int64_t longest_ms);
  bool IsStopping() const { return m_stop.has_value(); }
  int Resume();
  int ShutDown(std::uint16_t argument);
  int RunUnitTests();

  // Takes a streamed cycle that is waiting; a controller that measures without a stream is asked for its last one.
  int NextCycle(bool& read);

  // A controller is late from the first SetLate until its next cycle is read, or the next stream begins.
  void SetLate();
  bool IsTooLate() const;

  // Fails for a controller that has closed a connection, has left a life tick unanswered, or is quite silent in the
  // middle of a stream.
  int Check();

  int FileTransfer(const FileTransferOrder& order);
  int FileTransferCamera(std::uint16_t camera, const FileTransferOrder& order);
  int FileTransferPossible(FileTransferCommand command, const std::string& localPath, std::uint32_t* fileSize);

  // In the buffered modes.
  std::int32_t GetNumberOfBufferedCycles();  // asks; 0 when that fails
  std::size_t GetBufferElementSize();
  int GetNextBuffer(std::span<std::byte> destination, bool& end);

  int GenerateEvent(ZMessage&& message) { return Send(message); }
  int ReactToEvent(const ZMessage& message) override;
  int ExpectLife() override;

 private:
  int Send(ZMessage& message);
  int Command(int trace, ZMessage&& message, int code);
  int Transfer(int trace, ZMessage&& message, int code);
  std::string_view GetCameraSerialNumber() const;  // empty without one
  int SendSettings();
  int WaitUntilReady();
  int GoOnStopping();
  int SkipLeftovers();
  int SkipLateLeftovers();
  int AskForLifeTick();
  bool HasLeftLifeTick() const;  // unanswered
  bool IsStreaming() const { return m_state == OstraState::MeasureStream && !m_bufferedCycleObserver; }

  template <class Answer>
  int OnAnswer(const Answer&) {
    return 0;
  }
  int OnStatus(const ZMessageController2ApplicationPC_status& status);
  int OnError(const ZMessageController2ApplicationPC_Error& report);
  int OnClearReceiveBuffer(const ZMessageController2ApplicationPC_clearReceiveBuffer& last);
  int OnRefusal(const ZMessageController2ApplicationPC_Nacknowledgement& refusal);
  int OnConnectedCameras(const ZMessageController2ApplicationPC_ConnectedCameras& report);
  int OnTransferReply(const ZMessageController2ApplicationPC_fileTransferReply& reply);
  int OnCameraTransferReply(const ZMessageController2ApplicationPC_fileTransferCameraReply& reply);
  int OnBufferSize(const ZMessageController2ApplicationPC_bufferSize& size);
  int OnNumberOfBufferedCycles(const ZMessageController2ApplicationPC_numberOfBufferedCycles& number);

  struct Offer {  // of a camera
    std::string address;
    std::uint16_t number;  // of the message
    SteadyTime made{};
  };

  struct Stop {            // of the stream
    std::uint16_t number;  // of the message
    bool isAnswered = false;
    SteadyTime since{};                        // when it was sent, or answered
    std::optional<std::uint16_t> lastCycle{};  // its number, as the controller names it
  };

  const Patience& m_patience;
  ZSystemInfoController m_systemInfo;
  OstraState m_state = OstraState::Undefined, m_cameraState = OstraState::Undefined;
  std::uint8_t m_statusByte = 0;
  std::int32_t m_bufferSize = 0, m_numberOfBufferedCycles = 0;
  int m_transferResult = 0;  // of the last file transfer: 0, or why the device refuses it
  int m_alignmentIndex = -1;
  std::optional<SteadyTime> m_lateSince;
  SteadyTime m_lastCycleTime;                   // or when the stream began
  bool m_hasSentCycles = false;                 // in this stream
  std::optional<Stop> m_stop;                   // until it is done
  std::int64_t m_stopAnswer_ms = 0;             // after which the last one was answered
  std::optional<Offer> m_offer;                 // until it is answered
  bool m_cameraConnected = false;               // and the observers have been told
  std::optional<SteadyTime> m_lifeTickPending;  // since when; anything that the controller says answers it

  std::string m_initialisedCamera;      // its serial number, when the controller was last initialised
  bool m_cameraHasSettings = false;     // and has not been away since
  ZOstraCycleSettings m_cycleSettings;  // these four are those of the last Initialise
  ZOstraCameraSettings m_cameraSettings;
  std::optional<ZOstraControllerObserverCycleData> m_cycleObserver;
  std::optional<ZObserverBufferedCycleData> m_bufferedCycleObserver;

  bool m_valid = false;
};
