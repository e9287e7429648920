/*
 * Lays out the camera records as table cells, either as poses or as single markers. The
 * constructor picks one of the two layouts for the whole table, looks up the translated words once
 * and then appends rows camera by camera and port by port. The spans for cameras and ports are
 * counted from the rows that were really added, so they match the cells. Rows of a camera without
 * status lose their colours at the end.
 */
#include "apps/plumb/content/Positions.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <span>

#include "apps/plumb/content/Markers.h"
#include "math/FltArray.h"

namespace plumb {
namespace {

constexpr unsigned steerCamberSpin = 5;     // a convention of math/Rotation.h
constexpr std::int32_t encoderNotRead = 4;  // a status
constexpr int decimals = 3;

struct Words {
  std::string missing, noError;
  std::array<std::string, 6> poseLabels;
  std::string encoderLabel;
};

Words FindWords(const Translate& translate) {
  return {translate("NA"),
          translate("No error"),
          {"X (mm)", "Y (mm)", "Z (mm)", translate("Steer (°)"), translate("Camber (°)"), translate("Spin (°)")},
          translate("Encoder (°)")};
}

void AddMarker(const ZMarkerStatistics& marker, const Words& words, gui::Cells& cells) {
  // This is a separate test from that of the colour: a marker can be red and still show its
  // numbers, as long as its status is below missing.
  const bool isMissing = !marker.HasPosition() || marker.GetPositionStatus() >= positionStatus::missing;
  const auto cell = [&](double value) {
    return gui::Cell{isMissing ? words.missing : gui::FixedWithSignPlace(value, decimals)};
  };
  const auto [x, y, z] = marker.GetPosition();
  cells.push_back({{marker.GetName(), GetStatusColour(marker)}, cell(x), cell(y), cell(z)});
}

// The caller formats the value in advance; from the status missing upwards it is replaced here.
std::vector<gui::Cell> QuantityRow(const std::string& label, const std::string& value, std::int32_t status,
                                   const std::string& statusText, const Words& words) {
  const bool isMissing = status >= positionStatus::missing;
  const gui::Colour colour = status <= positionStatus::good ? gui::green : isMissing ? gui::red : gui::orange;
  return {{label, colour, true},
          {isMissing ? words.missing : value},
          {status == positionStatus::good ? words.noError : statusText}};
}

// In degrees, cut to tenths, without whole turns.
std::string EncoderText(double angle) {
  // The angle is in radians. For 7 the product is 4010.7, cut to 4010, and less one turn of 3600
  // tenths that is 410, shown as 41.0. The sign of the angle survives both steps.
  const double tenths = std::fmod(std::trunc(angle * 1800 / std::numbers::pi), 3600);
  // A small negative angle is cut to minus zero, which equals 0 and is replaced here so that no
  // minus sign appears.
  return gui::FixedWithSignPlace(tenths == 0 ? 0 : tenths / 10, 1);
}

std::vector<gui::Cell> EncoderRow(const ZMarkerData& pose, const Words& words) {
  // Without a value there is no status to judge, so the label gets no colour.
  if (!pose.HasValue()) return {{.text = words.encoderLabel, .isBold = true}, {words.missing}, {" "}};
  const std::int32_t status = pose.GetValue().GetStatus();
  // This status hides the number even where QuantityRow would still show it.
  const std::string value = status == encoderNotRead ? words.missing : EncoderText(pose.GetValue().GetValue());
  return QuantityRow(words.encoderLabel, value, status, pose.GetValueStatusText(), words);
}

void AddPose(const ZMarkerData& pose, const Words& words, gui::Cells& cells) {
  const math::Frame frame = pose.GetPosition().GetFrame();
  const math::Vector origin = frame.origin();
  math::FltArray angles(3);
  frame.getrotation(steerCamberSpin, angles);
  for (int i = 0; i < std::ssize(words.poseLabels); ++i) {
    // Rows 0 to 2 take the origin, rows 3 to 5 the angles, turned from radians into degrees; row 4
    // reads angle 1, the camber. The order of poseLabels has to follow this.
    const double value = i < 3 ? origin.data()[i] : angles.data()[i - 3] * 180 / std::numbers::pi;
    cells.push_back(QuantityRow(words.poseLabels[i], gui::FixedWithSignPlace(value, decimals), pose.GetPositionStatus(),
                                pose.GetPositionStatusText(), words));
  }
  cells.push_back(EncoderRow(pose, words));
}

void MakeNeutral(std::span<std::vector<gui::Cell>> rows) {
  for (std::vector<gui::Cell>& row : rows) {
    for (gui::Cell& cell : row) {
      // Cells without a ground stay without one, so just the coloured labels change.
      if (cell.ground) cell.ground = gui::neutral;
    }
  }
}

}  // namespace

PositionTable::PositionTable(const CameraRecords& records, const Translate& translate)
    : showsPoses(std::ranges::count(records, CameraKind::Mirel, &ZCameraMeasurementData::GetKind) > 0) {
  const Words words = FindWords(translate);
  for (const ZCameraMeasurementData& camera : records) {
    const std::size_t firstOfCamera = cells.size();
    cameras.push_back({camera.GetName()});
    for (const ZPortMeasurementData& port : camera.GetPorts()) {
      const std::size_t first = cells.size();
      if (showsPoses) {
        for (const ZMarkerData& pose : port.GetMarkerData()) AddPose(pose, words, cells);
      } else {
        for (const ZMarkerStatistics& marker : port.GetMarkers()) AddMarker(marker, words, cells);
      }
      // Two poses make a span of 14 rows, and a port without entries one of 0.
      ports.push_back({port.GetName(), static_cast<int>(cells.size() - first)});
      cameras.back().rows += ports.back().rows;
    }
    // The rows from firstOfCamera on are those of this camera, so earlier cameras keep their
    // colours.
    if (!camera.HasStatus()) MakeNeutral(std::span(cells).subspan(firstOfCamera));
  }
}

}  // namespace plumb
