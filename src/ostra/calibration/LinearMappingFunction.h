#pragma once

#include "ostra/calibration/LinearMappingAlgorithm.h"
#include "ostra/calibration/MappingFunction.h"

// LINEARMAP([3 x 4]): an affine map. What the matrix lacks is taken from the identity.
class TLinearMappingFunction
    : public Streamed<TLinearMappingFunction, "TLinearMappingFunction", "LINEARMAP", TMappingFunction> {
 public:
  const math::FltMatrix& GetMatrix() const { return m_algorithm.GetMatrix(); }

  void ReadFields(std::istream& is, int depth) override;
  void WriteFields(std::ostream& os) const override;

  Flag MapPoint(Point& point, double tolerance) const override { return m_algorithm.MapPoint(point, tolerance); }
  Flag InverseMapPoint(Point& point) const override { return m_algorithm.InverseMapPoint(point); }
  void MapDirection(const Point&, Point& direction) const override { m_algorithm.MapPoint(direction, margin); }
  void InverseMapDirection(const Point&, Point& direction) const override { m_algorithm.InverseMapPoint(direction); }

 private:
  ZLinearMappingAlgorithm m_algorithm;
};

// After the affine map, x and y grow with the distance, as a camera's field of view does. Directions pass only through
// this widening.
class WideningMappingFunction : public TLinearMappingFunction {
 public:
  Flag MapPoint(Point& point, double tolerance) const override;
  Flag InverseMapPoint(Point& point) const override;
  void MapDirection(const Point& point, Point& direction) const override;
  void InverseMapDirection(const Point& point, Point& direction) const override;

 protected:
  struct Widening {
    double factor, slope;  // and its derivative with respect to z
  };
  static Widening Ramp(double z, double zeroAt, double oneAt) {
    return {(z - zeroAt) / (oneAt - zeroAt), 1 / (oneAt - zeroAt)};
  }
  virtual std::array<Widening, 2> GetWidening(double z) const = 0;  // of x and of y
  virtual double GetFactorBehindCamera(double z) const = 0;         // divides y in InverseMapPoint; x stays as it is
};

class TOptotrakMappingFunction
    : public Streamed<TOptotrakMappingFunction, "TOptotrakMappingFunction", "OPTOTRAKMAP", WideningMappingFunction> {
  std::array<Widening, 2> GetWidening(double z) const override;
  double GetFactorBehindCamera(double z) const override;
};

class TPelloMappingFunction
    : public Streamed<TPelloMappingFunction, "TPelloMappingFunction", "PELLOMAP", WideningMappingFunction> {
  std::array<Widening, 2> GetWidening(double z) const override;
  double GetFactorBehindCamera(double z) const override { return GetWidening(z)[1].factor; }
};
