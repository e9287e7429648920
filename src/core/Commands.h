#pragma once

#include <string>

#include "core/Sources.h"

// An object of which others ask the state at any time.
class ZSystemStateSource : public ZStateSource {
 public:
  virtual int GetState() const = 0;
  virtual std::string GetStateName() const = 0;
};

// What actions command. The core, the input interface and the engines implement these.

class ZCoreCommands : public ZSystemStateSource {
 public:
  virtual int Enumerate(std::string& document) = 0;
  virtual int Describe(std::string& document) = 0;
  virtual int InitialiseActivate(std::string& document, int flag) = 0;  // marks what is wrong in the document
  virtual int Resume() = 0;
  virtual int Disable() = 0;
  virtual int Kill() = 0;
  virtual int StartRemoteUpdate(const std::string& identity, const std::string& serialNumber,
                                const std::string& parameters) = 0;
  virtual bool IsInError() const = 0;
};

class ZInputCommands {
 public:
  virtual int Arm() = 0;
  virtual int Start() = 0;
  virtual int Sample() = 0;
  virtual int Stop() = 0;
  virtual int Disarm() = 0;

 protected:
  ~ZInputCommands() = default;
};

enum class GroupCommand { Start, Sample, Stop };

class ZEngineCommands {
 public:
  virtual bool HasEvaluationGroup(const std::string& id) const = 0;
  virtual int CommandEvaluationGroup(const std::string& id, GroupCommand command) = 0;

 protected:
  ~ZEngineCommands() = default;
};
