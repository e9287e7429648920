#pragma once

#include <algorithm>
#include <array>
#include <functional>
#include <memory>
#include <set>
#include <span>
#include <vector>

#include "core/StateMachine.h"
#include "ostra/network/ControllerProxy.h"
#include "values/AlignmentBuffer.h"

// All controllers, driven together: a command goes to each of them, and one that fails it is removed. While they stream
// that costs the others nothing.
//
// Whatever a controller says is told to observers, also in the middle of a command, and they may answer with commands
// of their own. So a loop over the controllers can run inside another one. Only the outermost loop may remove
// controllers: the others still hold pointers to them.
class ZOstraControllerList : public OstraSubject {
 public:
  using Buffer = ZAlignmentBuffer<OstraCycle>;
  enum class State { Idle, Ready, Measure, MeasureStream, Error };
  struct Removed {
    std::string address;
    int alignmentIndex = -1;
  };

  OstraState GetState() const;
  int GetNumberOfControllers() const { return static_cast<int>(m_controllers.size()); }
  const ZOstraControllerProxy& GetController(int index) const { return *m_controllers[index]; }
  bool IsBufferedDataExchange() const { return m_bufferedDataExchange; }
  const Removed& GetRemovedController() const { return m_removed; }  // while its removal is told

  bool Lists(const std::string& serialNumber) const;
  int MayAddController(const std::string& serialNumber) const;  // 0, or why not
  // The new controller replaces one with the same serial number. The observer hears of its changes before the list
  // does.
  int AddController(std::unique_ptr<ZOstraControllerProxy> controller, ZAnyObject& observer);
  // Offers each camera to one controller after another, of those that have none. Nobody waits for the answers: it may
  // take a controller seconds to reach a camera, or to see that it cannot.
  void OfferCameras(std::span<const ZSystemInfoCamera> cameras);
  bool IsOffering() const;                  // a controller has not answered yet
  bool IsServed(int alignmentIndex) const;  // its controller is there, with the camera that was initialised

  // The controllers get these indices, are put into their order, and then get the settings.
  int Initialise(std::span<const int> alignmentIndices, std::span<const ZOstraCycleSettings> cycleSettings,
                 std::span<const ZOstraCameraSettings> cameraSettings, bool useCache);
  int StartMeasuring();
  int StopMeasuring();
  int StartStream();
  int StopStream();
  int Halt();  // stops both after a failure of the device
  int Resume();
  int ShutDown(std::uint16_t argument);

  const Patience& GetPatience() const { return m_patience; }  // which all controllers share
  int CheckAllControllers();                                  // once in each pass, at least
  // The controllers hand their cycles to their observer, which keeps them in this buffer. None is read that the buffer
  // could not hold.
  int NextCycle(const Buffer& buffer);

  int FileTransfer(int index, const FileTransferOrder& order);
  int FileTransferCamera(int index, std::uint16_t camera, const FileTransferOrder& order);
  int RunUnitTests();

  // In the buffered modes; the smallest of all controllers, 0 without any.
  std::int32_t GetMinimumNumberOfBufferedCycles();
  std::size_t GetMinimumBufferElementSize() const;
  int GetNextBuffers(std::span<const std::span<std::byte>> destinations, bool& end);  // a destination for each

  int Update(ZAnyObject* subject) override;

 private:
  using Controller = ZOstraControllerProxy;
  enum Order { FirstToLast, LastToFirst };

  // The controllers as they were listed when a walk began.
  class Walk {
   public:
    explicit Walk(ZOstraControllerList& list, Order order = FirstToLast);
    ~Walk() { --m_depth; }
    Walk(const Walk&) = delete;

    Controller* const* begin() const { return m_controllers.data(); }
    Controller* const* end() const { return begin() + m_count; }

   private:
    int& m_depth;
    std::array<Controller*, maxNumberOfControllers> m_controllers{};
    std::size_t m_count = 0;
  };

  // Both keep the error tree, which tells why the controller is removed.
  int RemoveController(Controller& controller);
  int GiveUp(Controller& controller);  // also tells the clients, unless a stream has lost its last controller
  int CommandEach(int trace, Order order, int code, const std::function<int(Controller&)>& command);
  bool IsOffered(const ZSystemInfoCamera& camera) const;

  int NextCycleAll(const Buffer& buffer);
  int NextCycleOne(const Buffer& buffer, bool& delivered);
  int GiveUpLate(const Buffer& buffer);
  bool IsStreaming() const { return m_state == State::MeasureStream && !m_bufferedDataExchange; }

  int Command(int trace, const Row<State>& row);
  int ChangeState(State to);
  int Enter(State to);
  int FallToError(int code);
  int Leave(State from, State to);
  int LeaveError(State to);
  void StopAfterFailure(State from);
  bool AreAllIn(std::initializer_list<OstraState> states) const;
  bool AreAllInitialised() const { return std::ranges::all_of(m_controllers, &Controller::IsInitialised); }
  int CommonInitialise();
  int CommonStartMeasuring();
  int CommonStopMeasuring();
  int CommonStopStream();
  void HaltMeasuring();

  Patience m_patience;
  std::vector<std::unique_ptr<Controller>> m_controllers;
  State m_state = State::Idle;
  bool m_goingToError = false;
  int m_traversalDepth = 0;
  Removed m_removed;

  // To look at a connection on which nothing has come costs as much as to read a cycle. So while the controllers
  // stream, each pass checks the command connection of only one of them, whose turn it is. Once a set of cycles is
  // complete, the pass also reads cycles only from that one.
  int m_turn = 0;  // the place of that controller

  std::set<std::pair<std::string, std::string>> m_offers;  // which cameras this round has offered to which controllers
  ZStopwatch m_sinceRoundBegan;

  std::vector<ZOstraCycleSettings> m_cycleSettings;
  std::vector<ZOstraCameraSettings> m_cameraSettings;
  bool m_useCache = false, m_bufferedDataExchange = false;
};
