#pragma once

#include <string>

#include "core/Sources.h"

// Every driver of the server is a device: it says what it is, and is configured in three steps.
class ZDevice : public ZStateSource {
 public:
  virtual std::string GetIdentity() const = 0;       // the driver's name, by which documents choose it
  virtual std::string GetClass() const = 0;          // one line of description
  virtual std::string GetDriverVersion() const = 0;  // "1.0.9"

  virtual int Describe(std::string& description) = 0;
  virtual int Initialise(std::string& settings) = 0;  // marks in the settings what is wrong
  virtual int Activate() = 0;

  virtual std::string GetStateName() const = 0;  // "IDLE"
};
