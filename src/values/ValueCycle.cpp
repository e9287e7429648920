/*
 * Writes and reads a whole cycle: a header, then the four lists, each as a count followed by its
 * values. ForEachList fixes the order of the lists for writing, reading and measuring alike, so
 * changing it changes the encoding.
 */
#include "values/ValueCycle.h"

#include <cstring>

#include "values/ValueFields.h"

namespace {

constexpr std::uint16_t usualFormat = valueFormat::value | valueFormat::status;

void ForEachList(auto& cycle, auto work) {
  work(cycle.scalars);
  work(cycle.points);
  work(cycle.poses);
  work(cycle.centroids);
}

// For the usual format: room for all values is claimed at once, which is several times as fast as checking for room
// before each field.
template <class T>
void WriteAll(const ValueList<T>& values, ByteWriter& out) {
  // The loop below must fill exactly this many bytes, so GetEncodedValueSize and ValuePart have to
  // agree.
  std::byte* place = out.Claim(values.size() * GetEncodedValueSize(usualFormat, T::type));
  if (!place) return;
  const auto write = [&](auto field) {
    std::memcpy(place, &field, sizeof field);
    place += sizeof field;
  };
  for (const T& value : values) {
    // Same fields in the same order as WriteFields, since Read decodes both paths with ReadFields.
    write(static_cast<std::uint8_t>(T::type));
    T::ValuePart(value, [&](auto... parts) { (write(parts), ...); });
    write(value.GetStatus());
  }
}

template <class T>
void Write(std::uint16_t format, const ValueList<T>& values, ByteWriter& out) {
  out(static_cast<std::int32_t>(values.size()));
  if (format == usualFormat) return WriteAll(values, out);
  for (const T& value : values) WriteFields(format, value, out);
}

template <class T>
void Read(const ZValueCycle& cycle, ValueList<T>& values, ByteReader& in) {
  std::uint32_t count = 0;
  in(count);
  // Checked before Resize, so that a wrong count cannot claim huge memory. With 100 bytes left and
  // 29 for each point, at most 3 points are accepted. Dividing avoids the overflow that a product
  // could have.
  if (count > in.Rest() / GetEncodedValueSize(cycle.format, T::type)) return in.Fail();
  values.Resize(count);
  for (T& value : values) {
    std::uint8_t type = 0;
    in(type);
    ReadFields(cycle.format, value, in);
    // Must follow ReadFields, which resets the value and its time stamp.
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
  // The header: 2 bytes of format, 4 of id, 4 of time stamp and 8 of time. Each list adds 4 for
  // its count.
  std::size_t size = 18;
  ForEachList(*this, [&]<class T>(const ValueList<T>& values) {
    size += 4 + values.size() * GetEncodedValueSize(format, T::type);
  });
  return size;
}

void ZValueCycle::Body(const ZValueCycle& cycle, ByteMeasure& measure) { measure.Claim(cycle.GetEncodedSize()); }

void ZValueCycle::Body(const ZValueCycle& cycle, ByteWriter& out) {
  ByteWriter writer = out;  // faster: the compiler can keep a local copy in registers
  writer(cycle.format, cycle.id, cycle.timestamp, cycle.time);
  ForEachList(cycle, [&](const auto& values) { Write(cycle.format, values, writer); });
  // Hands the advanced position back to the caller's writer.
  out = writer;
}

void ZValueCycle::Body(ZValueCycle& cycle, ByteReader& in) {
  ByteReader reader = in;
  reader(cycle.format, cycle.id, cycle.timestamp, cycle.time);
  ForEachList(cycle, [&](auto& values) { Read(cycle, values, reader); });
  in = reader;
  if (!in.IsGood()) cycle.Clear();  // nobody may use half a cycle
}
