#pragma once

#include <string>

// The version of this system, as its build file states it. All of its programs have the same.
class ZVersionInfo {
 public:
  static std::string GetFileVersion();       // "3.0.0.0"
  static std::string GetFullVersionText();   // the same, and behind it the name of a special build
  static std::string GetShortVersionText();  // "3.0", and that name
};
