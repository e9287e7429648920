#pragma once

#include <algorithm>
#include <cstdint>
#include <vector>

#include "values/ValueCoding.h"

// A list of values of one kind that is refilled cycle after cycle. Clear keeps the elements in memory: Add and Resize
// hand them out again, with their old content.
template <class T>
class ValueList {
 public:
  ValueList() = default;
  explicit ValueList(int count) : m_values(static_cast<std::size_t>(std::max(count, 0))), m_count(m_values.size()) {}
  ValueList(const ValueList& other) : m_values(other.begin(), other.end()), m_count(other.m_count) {}
  ValueList& operator=(const ValueList& other) {
    Resize(other.m_count);
    std::copy(other.begin(), other.end(), begin());
    return *this;
  }

  T& Add() {  // the caller sets every field that matters
    Resize(m_count + 1);
    return m_values[m_count - 1];
  }
  void Clear() { m_count = 0; }
  void Resize(std::size_t count) {
    if (count > m_values.size()) m_values.resize(count);
    m_count = count;
  }

  std::size_t size() const { return m_count; }
  T& operator[](std::size_t i) { return m_values[i]; }
  const T& operator[](std::size_t i) const { return m_values[i]; }
  T* begin() { return m_values.data(); }
  T* end() { return begin() + m_count; }
  const T* begin() const { return m_values.data(); }
  const T* end() const { return begin() + m_count; }

 private:
  std::vector<T> m_values;
  std::size_t m_count = 0;
};

// All values that belong to one instant. Cycles are reused, so that one of the same shape as the last is filled or
// decoded without touching the heap. Copied by assignment; a message writes and reads it as one of its fields.
struct ZValueCycle {
  ZValueCycle() = default;
  ZValueCycle(int scalarCount, int pointCount, int poseCount, int centroidCount)
      : scalars(scalarCount), points(pointCount), poses(poseCount), centroids(centroidCount) {}

  std::uint16_t format = valueFormat::value | valueFormat::status;
  std::int32_t id = 0;         // of the measurement; receivers drop cycles of another one
  std::int32_t timestamp = 0;  // the number of the cycle; every value gets it when the cycle is decoded
  std::int64_t time = 0;
  ValueList<ZValue1D> scalars;
  ValueList<ZValue3D> points;
  ValueList<ZValue6D> poses;
  ValueList<ZValueCentroid> centroids;

  ZValue1D& Add1D() { return scalars.Add(); }
  ZValue3D& Add3D() { return points.Add(); }
  ZValue6D& Add6D() { return poses.Add(); }
  ZValueCentroid& AddCentroid() { return centroids.Add(); }
  void Clear();  // keeps the header
  void InvalidateAll();

  std::size_t GetEncodedSize() const;
  static void Body(const ZValueCycle& cycle, ByteMeasure& measure);
  static void Body(const ZValueCycle& cycle, ByteWriter& out);
  static void Body(ZValueCycle& cycle, ByteReader& in);
};
