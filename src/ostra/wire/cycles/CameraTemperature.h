#pragma once

#include <array>
#include <iosfwd>

#include "net/Message.h"

// The eight temperature sensors of a camera, in degrees Celsius.
class ZOstraCameraTemperature : public Message<ZOstraCameraTemperature, 81, "ZOstraCameraTemperature"> {
 public:
  static constexpr int numberOfSensors = 8;
  static constexpr float noValue = -9999.0F;

  std::array<float, numberOfSensors> temperatures{};

  float GetTemperature(int sensor) const { return temperatures[sensor]; }
  void Assign(const ZOstraCameraTemperature& source) { temperatures = source.temperatures; }
  void FilterSensor(int sensor);  // keeps the last reading when the new one is too far from it
  void Print(std::ostream& text) const;

  int Update(ZAnyObject* subject) override;
  int ReadAllSensors();

  static void Body(auto& m, auto& io) { io(m.temperatures); }

 private:
  std::array<float, numberOfSensors> m_previousTemperature{};
};
