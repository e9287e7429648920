/*
 * Reads values from text and writes them as text, through a ZArchiveM that finds fields by name.
 * Each ReadFrom opens the text, takes the fields of its kind, and ends in ReadState for the status
 * and the time stamp. Each WriteOn passes only its own fields to Write, which adds those two. A
 * failure on the way returns an error code at once, and fields read before it keep their new
 * content.
 */
#include <bit>
#include <cmath>
#include <sstream>

#include "math/Decompositions.h"
#include "values/ArchiveM.h"
#include "values/Value.h"
#include "values/ValueErrors.h"

namespace {

// People leave out semicolons, so each statement gets a line of its own.
ZArchiveM OpenText(std::string_view text) {
  std::string lines(text);
  for (const char* name : {"value", "quality", "minIntensity", "maxIntensity", "status", "timestamp"}) {
    // Only the first place of each name is split: "value = 1 quality = 0.1" becomes two lines. A
    // name that does not occur changes nothing.
    if (const std::size_t place = lines.find(name); place != lines.npos) lines.insert(place, 1, '\n');
  }
  std::istringstream in(lines);
  ZArchiveM archive;
  archive.SelectInputStream(&in);
  return archive;
}

// 0 when the text does not give the number.
template <class T>
T ReadOptional(ZArchiveM& archive, const char* name, const ZValue& value) {
  T number = 0;
  // A missing field is no failure here, so the error is dismissed instead of being passed on.
  if (int error = archive.ReadObject(name, number)) Dismiss(error, &value);
  return number;
}

int ReadState(ZArchiveM& archive, std::int32_t timestamp, ZValue& value) {
  // A text without a status therefore yields 0, a good value, and not the invalid status of a new
  // one.
  value.SetStatus(ReadOptional<std::int32_t>(archive, "status", value));
  value.SetTimestamp(timestamp);
  return 0;
}

// Writes the fields of one kind of value with `writeFields`, then the status and the time stamp, which all kinds have.
int Write(std::ostream& text, const ZValue& value, int errorCode, auto writeFields) {
  ZArchiveM archive;
  archive.SelectOutputStream(&text);
  // The first failure ends the chain, so later fields are not written, and what was already
  // written stays in the stream.
  if (writeFields(archive) || archive.WriteObject("status", value.GetStatus()) ||
      archive.WriteObject("timestamp", ZLong{value.GetTimestamp()})) {
    return Push(errorCode, &value);
  }
  return 0;
}

}  // namespace

int ZValue1D::ReadFrom(std::string_view text, std::int32_t timestamp) {
  ZArchiveM archive = OpenText(text);
  // Both fields are required. When only the quality fails, m_value already holds the new number.
  if (archive.ReadObject("value", m_value) || archive.ReadObject("quality", m_quality))
    return Push(valueError.readingScalar, this);
  return ReadState(archive, timestamp, *this);
}

int ZValue1D::WriteOn(std::ostream& text) const {
  return Write(text, *this, valueError.writingScalar, [this](ZArchiveM& archive) {
    return archive.WriteObject("value", m_value) || archive.WriteObject("quality", m_quality);
  });
}

int ZValue3D::ReadFrom(std::string_view text, std::int32_t timestamp) {
  ZArchiveM archive = OpenText(text);
  math::FltMatrix point;
  if (archive.ReadObject("value", point)) return Push(valueError.readingPoint, this);
  // A row such as 1 x 3 is refused too. Up to here the point is unchanged.
  if (point.cols() != 1 || point.rows() < 3 || point.rows() > 4) return Raise(valueError.badPointSize, this);
  const double w = point.rows() == 4 ? point[3] : 1;
  // A point with w = 0 cannot be divided by it and is kept as it is. Otherwise w is brought to 1:
  // (2, 4, 6, 2) becomes (1, 2, 3, 1).
  if (w == 0) {
    m_point = {point[0], point[1], point[2], 0};
  } else {
    m_point = {point[0] / w, point[1] / w, point[2] / w, 1};
  }
  if (archive.ReadObject("quality", m_quality)) return Push(valueError.readingPoint, this);
  return ReadState(archive, timestamp, *this);
}

int ZValue3D::WriteOn(std::ostream& text) const {
  return Write(text, *this, valueError.writingPoint, [this](ZArchiveM& archive) {
    return archive.WriteObject("value", GetVector()) || archive.WriteObject("quality", m_quality);
  });
}

int ZValue6D::ReadFrom(std::string_view text, std::int32_t timestamp) {
  ZArchiveM archive = OpenText(text);
  math::FltMatrix matrix;
  if (archive.ReadObject("value", matrix)) return Push(valueError.readingPose, this);
  // Unlike a point, a pose has just one accepted shape.
  if (matrix.rows() != 4 || matrix.cols() != 4) return Raise(valueError.badPoseSize, this);
  math::Frame frame(matrix);
  if (frame(3, 0) != 0 || frame(3, 1) != 0 || frame(3, 2) != 0) return Raise(valueError.notAFrame, this);
  // An unknown rotation is written as NaN and must be readable again: its determinant is NaN, which passes this check.
  if (std::abs(1 - math::Det3(frame)) >= 0.1) return Raise(valueError.notAFrame, this);
  // The check above lets small errors through, and this removes them. Axes stretched by 1.03 have
  // determinant 1.093 and are corrected; stretched by 1.04 they have 1.125 and are refused.
  frame.orthonormalize();
  // Stored only after all checks, so a refused matrix leaves the old pose in place.
  SetFrame(frame);
  if (archive.ReadObject("quality", m_quality)) return Push(valueError.readingPose, this);
  return ReadState(archive, timestamp, *this);
}

int ZValue6D::WriteOn(std::ostream& text) const {
  return Write(text, *this, valueError.writingPose, [this](ZArchiveM& archive) {
    return archive.WriteObject("value", GetFrame()) || archive.WriteObject("quality", m_quality);
  });
}

int ZValueCentroid::ReadFrom(std::string_view text, std::int32_t timestamp) {
  ZArchiveM archive = OpenText(text);
  if (archive.ReadObject("value", m_value) || archive.ReadObject("quality", m_quality))
    return Push(valueError.reading, this);
  // Texts without intensities are accepted and give 0, even if the value held others before.
  m_minIntensity = ReadOptional<std::uint16_t>(archive, "minIntensity", *this);
  m_maxIntensity = ReadOptional<std::uint16_t>(archive, "maxIntensity", *this);
  return ReadState(archive, timestamp, *this);
}

int ZValueCentroid::WriteOn(std::ostream& text) const {
  return Write(text, *this, valueError.writing, [this](ZArchiveM& archive) {
    return archive.WriteObject("value", m_value) || archive.WriteObject("quality", m_quality) ||
           archive.WriteObject("minIntensity", m_minIntensity) || archive.WriteObject("maxIntensity", m_maxIntensity);
  });
}

int ZValueTime::ReadFrom(std::string_view text, std::int32_t timestamp) {
  ZArchiveM archive = OpenText(text);
  // The time stands in the text as eight separate bytes, in the order they have in memory, so
  // reading and writing must both use bit_cast.
  EightBytes time{};
  if (archive.ReadFixedArray("value", time) || archive.ReadFixedArray("quality", m_quality))
    return Push(valueError.reading, this);
  m_time = std::bit_cast<std::int64_t>(time);
  return ReadState(archive, timestamp, *this);
}

int ZValueTime::WriteOn(std::ostream& text) const {
  return Write(text, *this, valueError.writing, [this](ZArchiveM& archive) {
    // The quality bytes go out just as they were read, or as zeros if none were.
    return archive.WriteArray("value", std::bit_cast<EightBytes>(m_time)) || archive.WriteArray("quality", m_quality);
  });
}
