#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "net/Message.h"

// What the records of a cycle have in common.

constexpr double invalidMeasurement = -99999.0;  // a coordinate or a centroid that was not measured

// Work on a record, for those who chain records as observers of each other.
class ZRecordOperation {
 public:
  virtual ~ZRecordOperation() = default;
  virtual int Execute(int& changed) = 0;  // sets `changed` to 1 when the record has changed
};

// Holds the operation of a record. An operation works on one record only, so a copy of the record has none.
class OperationHolder {
 public:
  static constexpr int newValues = 2;  // the change hint of a record

  OperationHolder() = default;
  OperationHolder(const OperationHolder&) {}
  OperationHolder& operator=(const OperationHolder&) { return *this; }

  void SetOperation(std::unique_ptr<ZRecordOperation> operation) { m_operation = std::move(operation); }
  ZRecordOperation* GetOperation() const { return m_operation.get(); }

 protected:
  // Runs the operation, and tells the record's observers when it reports a change.
  int Operate(ZAnyObject& record, int noOperation, int operating);

 private:
  std::unique_ptr<ZRecordOperation> m_operation;
};

// The remarks of a camera on the three sensors of one exposure.
constexpr int sensorsPerCamera = 3;
constexpr std::uint16_t invalidatedSensor = 1;  // the remark of the server: no measurement stands behind it
constexpr std::uint16_t firstSensorFault = 1000;

template <class Exposure>
class SensorRemarks {
 public:
  std::uint16_t GetErrorCode(int sensor) const { return static_cast<const Exposure&>(*this).sensors[sensor].errorCode; }
  bool HasNoError(int sensor) const { return GetErrorCode(sensor) == 0; }
  bool IsSensorValid(int sensor) const { return GetErrorCode(sensor) < firstSensorFault; }
  bool IsExposureValid() const { return IsSensorValid(0) && IsSensorValid(1) && IsSensorValid(2); }
  void SetAllErrorCodes(std::uint16_t code) {
    for (auto& sensor : static_cast<Exposure&>(*this).sensors) sensor.errorCode = code;
  }
};

// The body of a camera's exposures in one cycle. When the frame is too short for the count of exposures that it claims,
// reading fails before memory is allocated for them.
template <class Exposures>
void ExposuresBody(const std::uint16_t& cycleNumber, const Exposures& exposures, auto& io) {
  io(static_cast<std::uint16_t>(exposures.size()), cycleNumber);
  for (const auto& exposure : exposures) io(exposure);
}
template <class Exposures>
bool ReadExposuresHead(std::uint16_t& cycleNumber, Exposures& exposures, ByteReader& in) {
  std::uint16_t count = 0;
  in(count, cycleNumber);
  if (count > in.Rest() / Exposures::value_type::smallestBody) in.Fail();
  if (in.IsGood()) exposures.resize(count);
  return in.IsGood();
}

// Comparisons with stored results. Each leaves its finding in the error tree, and answers whether all is well.
namespace comparison {

constexpr double defaultTolerance = 0.1;

bool Holds(bool condition);
bool AreEqual(const std::string& field, unsigned current, unsigned expected);
bool AreNear(double current, double expected, double tolerance);  // in magnitude
bool Fails(const std::string& text);                              // adds to what a part has found; always false

}  // namespace comparison
