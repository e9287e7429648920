#pragma once

#include <array>
#include <cstddef>
#include <map>
#include <memory>
#include <string>

#include "core/Action.h"
#include "devices/Channels.h"

class ZCalibrationCompensator;
class ZCalibrationLibrary;
class ZControlDevice;
class ZControlInterface;
class ZDevice;
class ZEngineFunctionLibrary;
class ZFeedbackInterface;
class ZInputInterface;
class ZOutputInterface;
class ZTimeSequence;

// What others look up in an engine while the core initialises.
class ZEngineAccess : public ZEngineCommands {
 public:
  virtual bool HasTimeSequence(const std::string& id) const = 0;
  virtual int GetTimeSequence(const std::string& id, ZTimeSequence*& sequence) const = 0;

 protected:
  ~ZEngineAccess() = default;
};

// Where the parts of the core find one another while it reads an initialisation document: channels by device id,
// functions, compensators, the actions that control devices will queue later. It exists only during that time.
class ZInitialisationMediator {
 public:
  struct Parts {
    ZCoreCommands& core;
    ZActionQueue& actionQueue;
    ZEngineFunctionLibrary& functionLibrary;
    ZCalibrationLibrary& calibrationLibrary;
    ZInputInterface& inputInterface;
    ZOutputInterface& outputInterface;
    ZControlInterface& controlInterface;
    ZFeedbackInterface& feedbackInterface;
    std::array<ZEngineAccess*, 2> engines;  // unbuffered and buffered
  };

  static ZInitialisationMediator& Create(const Parts& parts);  // in place of one that is still there
  static ZInitialisationMediator* GetInstance();               // null outside an initialisation
  static void Destroy();

  explicit ZInitialisationMediator(const Parts& parts);
  ~ZInitialisationMediator();

  ZCoreCommands& GetCore() const { return m_parts.core; }
  ZActionQueue& GetActionQueue() const { return m_parts.actionQueue; }
  ZEngineFunctionLibrary& GetFunctionLibrary() const { return m_parts.functionLibrary; }

  // These ask the interface, library or engine that holds the thing, and return its answer.
  int GetInputChannel(const std::string& deviceId, int path, int channelNumber, ZInputChannel*& channel);
  int DefineImplicitOutputChannel(const std::string& deviceSignature, int group, int channelNumber, ZValueType type);
  int GetOutputChannel(const std::string& deviceId, int channelNumber, std::unique_ptr<ZOutputChannel>& channel);
  int GetOutputChannelBySignature(const std::string& deviceSignature, int channelNumber,
                                  std::unique_ptr<ZOutputChannel>& channel);
  int GetFeedbackChannel(const std::string& deviceId, int channelNumber, std::unique_ptr<ZFeedbackChannel>& channel);
  int GetControlDevice(const std::string& name, ZControlDevice*& device);
  int GetCompensator(const std::string& hardwareSignature, ZCalibrationCompensator*& compensator);
  int GetTimeSequence(const std::string& id, ZTimeSequence*& sequence);  // from the first engine that has it

  // Input devices tell how many bytes of values they will send over implicit channels in each cycle, since output
  // devices read their settings before those channels are defined.
  void ExpectImplicitValues(std::size_t bytesPerCycle) { m_implicitBytesPerCycle += bytesPerCycle; }
  std::size_t GetImplicitBytesPerCycle() const { return m_implicitBytesPerCycle; }

  ZAction CreateInputActionArm(ZActionCallback* callback);
  ZAction CreateInputActionStart(ZActionCallback* callback);
  ZAction CreateInputActionSample(ZActionCallback* callback);
  ZAction CreateInputActionStop(ZActionCallback* callback);
  ZAction CreateInputActionDisarm(ZActionCallback* callback);

  // On the first engine that has the group; nothing when neither does.
  std::unique_ptr<ZAction> CreateOutputAction(GroupCommand command, ZActionCallback* callback, std::string groupId);
  // On the engine of a path. The caller sets the action's group id before each use.
  ZAction CreateOutputActionForPath(GroupCommand command, ZActionCallback* callback, int path);

  // Devices are activated in ascending priority once all sections have been read, those of equal priority in the order
  // in which they were scheduled.
  void ScheduleActivation(int priority, ZDevice& device);
  int ActivateAll();

 private:
  Parts m_parts;
  std::size_t m_implicitBytesPerCycle = 0;
  std::multimap<int, ZDevice*> m_schedule;
};
