#pragma once

#include <vector>

#include "ostra/calibration/PointMapping.h"
#include "ostra/calibration/TextObject.h"

// The calibration of a camera, as it stands in a ".grd" or ".vsg" file. This one, "NONE", changes nothing.
class TMappingFunction : public Streamed<TMappingFunction, "TMappingFunction", "NONE", TObject>, public PointMapping {
 public:
  static const TClassDescriptor* FindClass(std::string_view identifier);  // null when no kind has it
  std::vector<const TClassDescriptor*> GetDescendants() const;            // without this one's own class

 protected:
  static std::shared_ptr<const TMappingFunction> ReadPart(std::istream& is, int depth);  // null when the stream fails
};

// Each replaces the function by the one that it reads, or answers false and keeps it. An identifier that is unknown, or
// not that of the class expected, stays in the stream.
bool ReadMappingFunction(std::istream& is, std::unique_ptr<TMappingFunction>& function, bool silent,
                         const TClassDescriptor* expected = nullptr);
bool ReadMappingFunction(const std::string& fileName, std::unique_ptr<TMappingFunction>& function, bool silent);

// MAPPINGFUNCTION("file"): the function that stands in another file.
class TIndirectedMappingFunction
    : public Streamed<TIndirectedMappingFunction, "TIndirectedMappingFunction", "MAPPINGFUNCTION", TMappingFunction> {
 public:
  void ReadFields(std::istream& is, int depth) override;
  void WriteFields(std::ostream& os) const override;

  Flag MapPoint(Point& point, double tolerance) const override { return m_function->MapPoint(point, tolerance); }
  Flag InverseMapPoint(Point& point) const override { return m_function->InverseMapPoint(point); }
  void MapDirection(const Point& point, Point& d) const override { m_function->MapDirection(point, d); }
  void InverseMapDirection(const Point& point, Point& d) const override { m_function->InverseMapDirection(point, d); }

 private:
  std::string m_fileName;
  std::shared_ptr<const TMappingFunction> m_function = std::make_shared<TMappingFunction>();  // clones share it
};

// COMPOSITEMAP(f, g, ...): the mean of those components that have the point inside, else of those that have it in their
// margin.
class TCompositeMappingFunction
    : public Streamed<TCompositeMappingFunction, "TCompositeMappingFunction", "COMPOSITEMAP", TMappingFunction> {
 public:
  void ReadFields(std::istream& is, int depth) override;
  void WriteFields(std::ostream& os) const override;

  Flag MapPoint(Point& point, double tolerance) const override;
  Flag InverseMapPoint(Point& point) const override;

 private:
  Flag Average(Point& point, auto map) const;

  std::vector<std::shared_ptr<const TMappingFunction>> m_components;
};

// TESTMAP(): a known distortion for tests, of a thousandth in scale and a millimetre in position.
class TTestMappingFunction
    : public Streamed<TTestMappingFunction, "TTestMappingFunction", "TESTMAP", TMappingFunction> {
 public:
  void ReadFields(std::istream& is, int depth) override;
  void WriteFields(std::ostream& os) const override;

  Flag MapPoint(Point& point, double tolerance) const override;
  Flag InverseMapPoint(Point& point) const override;
};
