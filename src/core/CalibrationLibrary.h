#pragma once

#include <map>
#include <memory>
#include <string>

#include "platform/IgnoreCase.h"
#include "xml/Document.h"

namespace math {
class FltArray;
class FltMatrix;
class IntMatrix;
class VectorArray;
}  // namespace math
struct OstraCameraGeometry;

// Corrects what one camera measures. The classes that do so belong to the drivers of the cameras.
class ZCalibrationCompensator {
 public:
  explicit ZCalibrationCompensator(std::string hardwareSignature = {});
  virtual ~ZCalibrationCompensator() = default;

  virtual int Initialise() = 0;
  virtual int SetParameters(const math::FltMatrix& parameters) = 0;
  // Corrects the points in place. Flags and temperatures may be null.
  virtual int Compensate(math::VectorArray& points, math::IntMatrix* flags,
                         const math::FltArray* temperatures) const = 0;
  virtual OstraCameraGeometry GetCameraGeometry() const;  // (0, 0) when it knows none
  const std::string& GetHardwareSignature() const { return m_hardwareSignature; }

 private:
  std::string m_hardwareSignature;
};

// The compensators of all cameras by hardware signature. Its case does not count: it comes from the name of a file.
class ZCalibrationLibrary {
 public:
  ZCalibrationLibrary();
  ~ZCalibrationLibrary();

  // Takes the compensator over unless there is one for this signature.
  int Register(const std::string& hardwareSignature, std::unique_ptr<ZCalibrationCompensator>&& compensator);
  int GetCompensator(const std::string& hardwareSignature, ZCalibrationCompensator*& compensator) const;
  int Dump(xml::Cursor element) const;

 private:
  std::map<std::string, std::unique_ptr<ZCalibrationCompensator>, platform::LessIgnoringCase> m_compensatorMap;
};
