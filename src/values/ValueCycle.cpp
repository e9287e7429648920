#include "values/ValueCycle.h"

#include "values/ValueFields.h"

namespace {

void ForEachList(auto& cycle, auto work) {
  work(cycle.scalars);
  work(cycle.points);
  work(cycle.poses);
  work(cycle.centroids);
}

void Write(const ZValueCycle& cycle, auto& out) {
  out(cycle.format, cycle.id, cycle.timestamp, cycle.time);
  ForEachList(cycle, [&](const auto& values) {
    out(static_cast<std::int32_t>(values.size()));
    for (const auto& value : values) WriteFields(cycle.format, value, out);
  });
}

template <class T>
void Read(const ZValueCycle& cycle, ValueList<T>& values, ByteReader& in) {
  std::uint32_t count = 0;
  in(count);
  if (count > in.Rest() / GetEncodedValueSize(cycle.format, T::type)) return in.Fail();
  values.Resize(count);
  for (T& value : values) {
    std::uint8_t type = 0;
    in(type);
    ReadFields(cycle.format, value, in);
    value.SetTimestamp(cycle.timestamp);
  }
}

}  // namespace

void ZValueCycle::Clear() {
  ForEachList(*this, [](auto& values) { values.Clear(); });
}

void ZValueCycle::InvalidateAll() {
  ForEachList(*this, [](auto& values) {
    for (ZValue& value : values) value.SetStatus(ZValue::invalid);
  });
}

std::size_t ZValueCycle::GetEncodedSize() const {
  ByteMeasure measure;
  Write(*this, measure);
  return measure.Size();
}

void ZValueCycle::Body(const ZValueCycle& cycle, ByteMeasure& measure) { Write(cycle, measure); }

void ZValueCycle::Body(const ZValueCycle& cycle, ByteWriter& out) {
  ByteWriter writer = out;  // a copy that nobody else sees can live in registers
  Write(cycle, writer);
  out = writer;
}

void ZValueCycle::Body(ZValueCycle& cycle, ByteReader& in) {
  in(cycle.format, cycle.id, cycle.timestamp, cycle.time);
  ForEachList(cycle, [&](auto& values) { Read(cycle, values, in); });
  if (!in.IsGood()) cycle.Clear();  // half a cycle is none
}
