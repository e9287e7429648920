#pragma once

#include <array>
#include <cstdint>
#include <iosfwd>
#include <limits>
#include <memory>
#include <string_view>
#include <typeinfo>

#include "foundation/Raise.h"
#include "math/Frame.h"
#include "values/ValueErrors.h"
#include "values/ValueType.h"

// One measured quantity on its way from a device to clients, files and the engine. Values are flat and copied by
// assignment: making, copying and queueing them never touches the heap, and an array of them is one piece of memory.
class ZValue {
 public:
  static constexpr std::int32_t invalid = 0x7FFF;  // the status of a value that nobody has set; 0 is a good one

  virtual ~ZValue() = default;

  virtual ZValueType GetType() const = 0;
  virtual std::unique_ptr<ZValue> Clone() const = 0;
  virtual double GetValue() const = 0;  // the number, or how far a point or a pose is from the origin; 0 for a time
  virtual double GetQuality() const = 0;

  // Copies everything from a value of the same kind. One of another kind changes nothing and fails.
  virtual int Assign(const ZValue& source) = 0;

  // "value = [1; 2; 3]; quality = 0.1; status = 0;" and the like. The status may be missing in what is read; the time
  // stamp is the caller's, whatever the text says.
  virtual int ReadFrom(std::string_view text, std::int32_t timestamp) = 0;
  virtual int WriteOn(std::ostream& text) const = 0;

  std::int32_t GetStatus() const { return m_status; }
  void SetStatus(std::int32_t status) { m_status = status; }
  std::int32_t GetTimestamp() const { return m_timestamp; }  // in the unit of whoever filled the value
  void SetTimestamp(std::int32_t timestamp) { m_timestamp = timestamp; }

 protected:
  ZValue() = default;
  ZValue(const ZValue&) = default;
  ZValue& operator=(const ZValue&) = default;

 private:
  std::int32_t m_timestamp = -1;
  std::int32_t m_status = invalid;
};

// What all kinds of values have in common. Each kind also has a function ValuePart(value, io), which hands to `io` the
// fields that are sent in messages (ValueCoding.h).
template <class T, ZValueType kind, int conversionError>
class ValueOfKind : public ZValue {
 public:
  static constexpr ZValueType type = kind;

  ZValueType GetType() const final { return kind; }
  std::unique_ptr<ZValue> Clone() const final { return std::make_unique<T>(static_cast<const T&>(*this)); }
  int Assign(const ZValue& source) final {
    if (source.GetType() != kind) return Raise(conversionError, this);
    static_cast<T&>(*this) = static_cast<const T&>(source);
    return 0;
  }
};

class ZValue1D final : public ValueOfKind<ZValue1D, ZValueType::Scalar, valueError.notAScalar> {
 public:
  double GetValue() const override { return m_value; }
  void SetValue(double value) { m_value = value; }
  double GetQuality() const override { return m_quality; }
  void SetQuality(double quality) { m_quality = quality; }

  int ReadFrom(std::string_view text, std::int32_t timestamp) override;
  int WriteOn(std::ostream& text) const override;

  static void ValuePart(auto& value, auto&& io) { io(value.m_value); }

 private:
  double m_value = std::numeric_limits<double>::quiet_NaN();
  double m_quality = std::numeric_limits<double>::infinity();
};

class ZValue3D final : public ValueOfKind<ZValue3D, ZValueType::Point, valueError.notAPoint> {
 public:
  double GetValue() const override;
  // Returns a copy. It is const, so that code which tries to change the value through it does not compile.
  const math::Vector GetVector() const { return {m_point[0], m_point[1], m_point[2], m_point[3]}; }
  void SetVector(const math::Vector& point) { std::copy_n(point.data(), 4, m_point.data()); }
  double GetQuality() const override { return m_quality; }
  void SetQuality(double quality) { m_quality = quality; }

  // x, y, z and w in place, for those who compute with single components.
  double* data() { return m_point.data(); }
  const double* data() const { return m_point.data(); }

  int ReadFrom(std::string_view text, std::int32_t timestamp) override;
  int WriteOn(std::ostream& text) const override;

  static void ValuePart(const ZValue3D& value, auto&& io) {  // the coordinates x/w, y/w and z/w
    auto [x, y, z, w] = value.m_point;
    if (w != 1) [[unlikely]] {
      x /= w;
      y /= w;
      z /= w;
    }
    io(x, y, z);
  }
  static void ValuePart(ZValue3D& value, auto&& io) { io(value.m_point[0], value.m_point[1], value.m_point[2]); }

 private:
  static constexpr double unset = std::numeric_limits<double>::quiet_NaN();

  std::array<double, 4> m_point{unset, unset, unset, 1};
  double m_quality = std::numeric_limits<double>::infinity();
};

class ZValue6D final : public ValueOfKind<ZValue6D, ZValueType::Pose, valueError.notAPose> {
 public:
  double GetValue() const override;
  // Returns a copy. It is const, so that code which tries to change the value through it does not compile.
  const math::Frame GetFrame() const {
    math::Frame frame;
    std::copy_n(m_pose.data(), 16, frame.data());
    return frame;
  }
  void SetFrame(const math::Frame& pose) { std::copy_n(pose.data(), 16, m_pose.data()); }
  double GetQuality() const override { return m_quality; }
  void SetQuality(double quality) { m_quality = quality; }

  // The 4 x 4 elements in place, column by column: the axes, then the origin (12, 13 and 14).
  double* data() { return m_pose.data(); }
  const double* data() const { return m_pose.data(); }

  int ReadFrom(std::string_view text, std::int32_t timestamp) override;
  int WriteOn(std::ostream& text) const override;

  static void ValuePart(auto& value, auto&& io) {
    auto& m = value.m_pose;
    io(m[12], m[13], m[14], m[0], m[1], m[2], m[4], m[5], m[6], m[8], m[9], m[10]);
  }

 private:
  std::array<double, 16> m_pose{1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};
  double m_quality = std::numeric_limits<double>::infinity();
};

// The place of a marker's image on a camera's sensor.
class ZValueCentroid final : public ValueOfKind<ZValueCentroid, ZValueType::Centroid, valueError.notACentroid> {
 public:
  double GetValue() const override { return m_value; }
  void SetValue(double value) { m_value = value; }
  double GetQuality() const override { return m_quality; }
  void SetQuality(double quality) { m_quality = quality; }
  std::uint16_t GetMinIntensity() const { return m_minIntensity; }
  void SetMinIntensity(std::uint16_t intensity) { m_minIntensity = intensity; }
  std::uint16_t GetMaxIntensity() const { return m_maxIntensity; }
  void SetMaxIntensity(std::uint16_t intensity) { m_maxIntensity = intensity; }

  int ReadFrom(std::string_view text, std::int32_t timestamp) override;
  int WriteOn(std::ostream& text) const override;

  static void ValuePart(auto& value, auto&& io) {
    io(value.m_value, value.m_quality, value.m_minIntensity, value.m_maxIntensity);
  }

 private:
  double m_value = std::numeric_limits<double>::quiet_NaN();
  double m_quality = std::numeric_limits<double>::infinity();
  std::uint16_t m_minIntensity = 0, m_maxIntensity = 0;
};

class ZValueTime final : public ValueOfKind<ZValueTime, ZValueType::Time, valueError.notATime> {
 public:
  double GetValue() const override { return 0; }
  double GetQuality() const override { return 0; }
  std::int64_t GetTime() const { return m_time; }
  void SetTime(std::int64_t time) { m_time = time; }

  int ReadFrom(std::string_view text, std::int32_t timestamp) override;
  int WriteOn(std::ostream& text) const override;

  static void ValuePart(auto& value, auto&& io) { io(value.m_time); }

 private:
  using EightBytes = std::array<std::uint8_t, 8>;

  std::int64_t m_time = 0;
  EightBytes m_quality{};  // only read from texts and written to them; it has no meaning here
};

// The value as a T, or null when it is null or of another kind. Each kind is one final class, so it is enough to
// compare the class. That is faster than the virtual call of GetType.
template <class T>
const T* ValueAs(const ZValue* value) {
  return value && &typeid(*value) == &typeid(T) ? static_cast<const T*>(value) : nullptr;
}
template <class T>
T* ValueAs(ZValue* value) {
  return const_cast<T*>(ValueAs<T>(static_cast<const ZValue*>(value)));
}

std::unique_ptr<ZValue> CreateValue(ZValueType type, std::int32_t timestamp);  // null for an unknown type
