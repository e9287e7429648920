#pragma once

#include <map>
#include <string>

#include "engine/EngineFunction.h"

// All functions by name. The core has one, from which both engines and the event mapper take theirs.
class ZEngineFunctionLibrary {
 public:
  ZEngineFunctionLibrary();
  ~ZEngineFunctionLibrary();

  int GetFunction(const std::string& name, ZEngineFunction*& function);  // null and unknownFunction when there is none
  int Describe(std::string& description) const;
  int Dump(xml::Cursor element) const;

 private:
  std::map<std::string, ZEngineFunction> m_functionMap;
};
