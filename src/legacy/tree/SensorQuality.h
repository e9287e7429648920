#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "archive/StringTable.h"
#include "ostra/wire/Record.h"

namespace legacy {

// What the sensors' error codes mean, from the settings folder. Empty when the file cannot be read.
std::shared_ptr<const ZStringTable> LoadExposureErrors();

// How well one of a camera's line sensors sees one marker.
class ZOstraSensorQuality {
 public:
  explicit ZOstraSensorQuality(std::shared_ptr<const ZStringTable> errorTexts = LoadExposureErrors())
      : m_errorTexts(std::move(errorTexts)) {}

  float GetCentroid() const { return m_centroid; }  // invalidMeasurement when there is none
  std::uint16_t GetMinIntensity() const { return m_minIntensity; }
  std::uint16_t GetMaxIntensity() const { return m_maxIntensity; }
  std::uint16_t GetErrorCode() const { return m_errorCode; }
  std::string GetErrorText() const;

  void SetCentroid(float centroid) { m_centroid = centroid; }
  void SetMinIntensity(std::uint16_t intensity) { m_minIntensity = intensity; }
  void SetMaxIntensity(std::uint16_t intensity) { m_maxIntensity = intensity; }
  void SetErrorCode(std::uint16_t code) { m_errorCode = code; }

 private:
  float m_centroid = invalidMeasurement;
  std::uint16_t m_minIntensity = 0, m_maxIntensity = 0, m_errorCode = 0xFFFF;
  std::shared_ptr<const ZStringTable> m_errorTexts;
};

}  // namespace legacy
