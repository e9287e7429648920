#pragma once

#include <array>
#include <string>

#include "acquisition/CoreErrors.h"
#include "core/Action.h"
#include "core/CalibrationLibrary.h"
#include "core/ServerSettings.h"
#include "core/StateMachine.h"
#include "devices/DeviceMakers.h"
#include "devices/interfaces/ControlInterface.h"
#include "devices/interfaces/FeedbackInterface.h"
#include "devices/interfaces/InputInterface.h"
#include "devices/interfaces/OutputInterface.h"
#include "engine/Engine.h"
#include "engine/EventMapper.h"
#include "engine/FunctionLibrary.h"
#include "net/sockets/SocketSet.h"

using CoreState = InputState;  // the core follows its input interface, which has the states of its devices

// The acquisition: measures, evaluates and publishes what an initialisation document describes. It owns everything that
// takes part, and lives on one thread, which does little else than this:
//
//   ZCore core("Tarn for Windows 1.2.3.4", makers, GetServerSettings());
//   while (!isOver && !core.Go()) core.WaitForEvents(10);
//   core.Kill();
class ZCore : public ZCoreCommands, private StateMachine<CoreState, true> {
 public:
  ZCore(std::string applicationName, const DeviceMakers& makers, const ServerSettings& settings);
  ~ZCore() override;

  // Polls all devices and executes what they have queued, until there is nothing left to do, or for about a second when
  // there always is. After a failure the core is of no more use; a shutdown action ends it on purpose, with the root
  // error actionError.shutdownCommanded.
  int Go();
  // Waits until one of the devices' sockets has data. It does not wait when the last call of Go has left work.
  void WaitForEvents(std::int64_t timeout_ms, bool* timedOut = nullptr);
  bool IsCycleAvailable() const { return m_theInputInterface.IsCycleAvailable(); }

  // A failed command still answers 0 when it has taken the core to Error: what went wrong has been posted as events.
  int Enumerate(std::string& document) override;
  int Describe(std::string& document) override;
  int InitialiseActivate(std::string& document, int flag) override;
  int Resume() override;
  int Disable() override;
  int Kill() override;  // back to Idle from wherever it is, if the devices allow it
  int StartRemoteUpdate(const std::string& identity, const std::string& serialNumber,
                        const std::string& parameters) override;

  int GetState() const override { return static_cast<int>(GetCurrent()); }
  std::string GetStateName() const override { return StateName(GetCurrent()); }
  bool IsInError() const override { return GetCurrent() == CoreState::Error; }
  StateTransition GetStateTransition() const override { return Transition(); }
  int Update(ZAnyObject* sender) override;
  int Dump(xml::Cursor element) const override;

 private:
  using States = StateSet<CoreState>;

  int HandleEvents(bool& moreWork);
  int ExecuteActions();
  bool IsRunEnding() const;
  void PutBeforeWaiting(std::size_t from);
  int TakeStepToIdle();

  int CommonEnumerate(std::string& document);
  int CommonDescribe(std::string& document);
  int CommonInitialiseActivate(std::string& document);
  int Initialise(std::string& document);

  // Reading the initialisation document. The errors are those of the state that is left.
  int ReadDocument(const DocumentErrors& error);
  int CheckRoot(xml::Cursor& root, const DocumentErrors& error);
  int ReadParts(xml::Cursor part, const DocumentErrors& error);
  int ReadSections(xml::Cursor& part, const DocumentErrors& error);
  int ReadEngines(xml::Cursor& part, const DocumentErrors& error);
  template <class Reader>
  int HandOver(xml::Cursor& part, Reader& reader);

  int Leave(CoreState from, CoreState to) override;
  int Announce() override;
  void PostFault() override;
  int LeaveForError(CoreState from);
  int LeaveForIdle(Marks kind, const TransitionErrors& error);
  int LeaveErrorForReady();
  void DisableEngines();
  int CommandInterfaces(States in, int (ZDeviceInterface::*command)());
  int CheckInterfaces(const ErrorsByInterface& illegal, States input, States others) const;
  int CheckInterfaces(const ErrorsByInterface& illegal, States all) const { return CheckInterfaces(illegal, all, all); }
  int React(const ZDeviceInterface& sender, CoreState from, CoreState to);

  const std::string m_applicationName;
  const ServerSettings m_settings;
  std::string m_initialisationXML;  // the last one, marked where it was wrong
  bool m_enginesAreSet = false;     // as the document says; if not, there is no way back to Ready
  bool m_hasWorkLeft = false;       // for the next pass
  int m_quietPolls = 0;             // since one has left work, or a run has ended; up to enough
  SteadyTime m_lastStop;

  // Keep the order: each of these may use those above it, even in its destructor.
  ZSocketSet m_theSocketSet;
  ZCalibrationLibrary m_theCalibrationLibrary;
  ZActionQueue m_theActionQueue;
  const DeviceContext m_context{m_theActionQueue, *this, m_theCalibrationLibrary, m_theSocketSet, m_settings};
  ZInputInterface m_theInputInterface;  // uses the outputs too: while it is polled, and when a run begins
  ZOutputInterface m_theOutputInterface;
  ZControlInterface m_theControlInterface;
  ZFeedbackInterface m_theFeedbackInterface;
  ZEngineFunctionLibrary m_theEngineFunctionLibrary;
  std::array<ZEngine, 2> m_engineList{ZEngine(ZInputDevice::UnbufferedPath, m_theOutputInterface),
                                      ZEngine(ZInputDevice::BufferedPath, m_theOutputInterface)};
  ZEventMapper m_theEventMapper;

  // Everything is done with them in this order.
  const std::array<ZDeviceInterface*, 4> m_interfaces{&m_theInputInterface, &m_theOutputInterface,
                                                      &m_theControlInterface, &m_theFeedbackInterface};
};
