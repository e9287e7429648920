#pragma once

#include "core/CalibrationLibrary.h"
#include "ostra/calibration/PointMapping.h"
#include "ostra/calibration/SensorModel.h"

// What the compensators of Ostra cameras share: the sensor model first, then a mapping from a file in the calibration
// path whose name begins with the camera's serial number. Until that is loaded, every point is outside.
class OstraCompensator : public ZCalibrationCompensator {
 public:
  int Compensate(math::VectorArray& points, math::IntMatrix* flags, const math::FltArray* temperatures) const override;

 protected:
  OstraCompensator(std::string serialNumber, std::string calibrationPath);
  std::vector<std::string> ListFiles(const std::string& path, const char* ending) const;
  int RaiseForCamera(int code) const;

  const std::string m_calibrationPath;
  std::unique_ptr<PointMapping> m_mapping;
  SensorModel m_model;
};

// With a mapping function from a ".vsg" file or, when there is none, from a ".grd" file.
class ZOstraCalibrationCompensator : public OstraCompensator {
 public:
  // A matrix that is missing or wrong gives way to the defaults.
  ZOstraCalibrationCompensator(std::string serialNumber, std::string calibrationPath,
                               const math::FltMatrix* parameters = nullptr,
                               const math::FltMatrix* referenceTemperatures = nullptr,
                               const math::FltMatrix* ledColourOffsets = nullptr);

  int Initialise() override;
  int AutoLoadMappingFunction(const std::string& path);
  int SetParameters(const math::FltMatrix& parameters) override;  // 3 x 8
  int Compensate(math::VectorArray& points, math::IntMatrix* flags, const math::FltArray* temperatures) const override;
};

// With a grid and the camera's geometry from a container, a file whose name ends in "vsc".
class ZOstraCalibrationCompensatorVSG2 : public OstraCompensator {
 public:
  ZOstraCalibrationCompensatorVSG2(std::string serialNumber, std::string calibrationPath)
      : OstraCompensator(std::move(serialNumber), std::move(calibrationPath)) {}

  int Initialise() override;
  int SetParameters(const math::FltMatrix& parameters) override;  // 3 x 7, or 3 x 8 with the container's geometry
  OstraCameraGeometry GetCameraGeometry() const override;

 private:
  int ReadContainer(const std::string& file);
};

// For a camera without a calibration: it changes neither points nor flags.
class ZTrivialCalibrationCompensator : public ZCalibrationCompensator {
 public:
  int Initialise() override { return 0; }
  int SetParameters(const math::FltMatrix&) override { return 0; }
  int Compensate(math::VectorArray&, math::IntMatrix*, const math::FltArray*) const override { return 0; }
};
