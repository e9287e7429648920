#pragma once

inline constexpr char coreVersion[] = "1.0.16";

// By these numbers the log knows the core and what it does; CoreErrors.cpp names them.
namespace core_trace {

inline constexpr int id = 1000;
enum Method {
  Go = 1,
  Enumerate,
  Describe,
  InitialiseActivate,
  Resume,
  Disable,
  ChangeState,
  Kill,
  CommonInitialiseActivate = 40,
  DevicesInitialised = 41,
  DevicesActivated = 43,
  InterfacesActivated = 44
};

}  // namespace core_trace
