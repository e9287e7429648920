#pragma once

#include <string>
#include <vector>

#include "archive/Settings.h"
#include "core/CameraGeometry.h"

// The geometry of one model of camera, whose serial numbers end in a number of this range.
struct ZCameraParamSettings : Settings<ZCameraParamSettings, 917, "ZCameraParamSettings"> {
  explicit ZCameraParamSettings(std::int32_t first = 0, std::int32_t last = 0, double baseline = 0, double tilt = 0)
      : startOfRange(first), endOfRange(last), h(baseline), tgAlfa0(tilt) {}

  std::int32_t startOfRange, endOfRange;
  double h, tgAlfa0;

  static const SettingsErrors errors;
  static void Members(auto& io) {
    io("startOfRange", &Self::startOfRange);
    io("endOfRange", &Self::endOfRange);
    io("h", &Self::h);
    io("tgAlfa0", &Self::tgAlfa0);
  }
};

// All models. Their file is read when the first model is asked for; a missing file is written with the usual models.
class CameraParameterTable {
 public:
  explicit CameraParameterTable(std::string path) : m_path(std::move(path)) {}
  int GetCameraParameters(const std::string& serialNumber, OstraCameraGeometry& geometry);

 private:
  int LoadCameraParameters();
  int WriteDefaults();

  const std::string m_path;
  std::vector<ZCameraParamSettings> m_cameraParameters;
};
