/*
 * Turns one simulated cycle into the bytes of a frame. ShowRigidBody computes marker positions
 * from the time alone, CycleSettings reads from a settings body what is wanted, and AppendCycle
 * puts the header, the cycle record and any camera records behind whatever the string already
 * holds. All these bytes go through Put, so the type of each argument fixes the layout.
 */
#include "peers/ostra/Cycle.h"

#include <cmath>
#include <cstring>

#include "peers/Fields.h"

namespace peers {
namespace {

enum Things { Pixels = 1, Centroids = 4, Temperatures = 8, Pose = 32 };
constexpr int sensors = 3;
constexpr std::uint16_t noRemark = 0, brightest = 2000, darkest = 100;

// Appends the raw bytes of each field in turn, without padding and in the byte order of the
// machine. The width follows from the type: 1.0 takes eight bytes and 0.01F four, so another type
// for a literal shifts all that follows.
void Put(std::string& bytes, const auto&... fields) {
  (bytes.append(reinterpret_cast<const char*>(&fields), sizeof fields), ...);
}

std::uint16_t Count(const Cycle& cycle) { return static_cast<std::uint16_t>(cycle.markers.size()); }

// Index 4 has the angle 9.6 and so lies at about (-44.3, -7.8, 10).
Point MarkerOfBody(std::size_t index) {
  constexpr Point first[] = {{-50, -30, 0}, {50, -30, 0}, {0, 50, 0}, {0, 0, 30}};
  const double angle = 2.4 * static_cast<double>(index);  // no two of them meet
  return index < std::size(first) ? first[index] : Point{45 * std::cos(angle), 45 * std::sin(angle), 10};
}

// The middle sensor sees y, the outer ones x from either side.
float Centroid(const Point& marker, int sensor) {
  // A marker at (0, 0, -2000) lands on 724, 1024 and 1324 for the sensors 0, 1 and 2. The lower
  // bound of 1 keeps a marker at depth 0 from dividing by zero.
  const double across = sensor == 1 ? marker[1] : marker[0] + 400 * (sensor - 1);
  return static_cast<float>(1024 + 1500 * across / std::max(std::abs(marker[2]), 1.0));
}

void PutPose(std::string& bytes, const Cycle& cycle) {
  // Without markers the pose lies at the origin. Its rotation is the identity in each cycle, so
  // the turning of the body does not show in it.
  const Point origin = cycle.markers.empty() ? Point{} : cycle.markers.front();
  Put(bytes, cycle.number, std::uint16_t{1}, 1.0, 0.0, 0.0, origin[0], 0.0, 1.0, 0.0, origin[1], 0.0, 0.0, 1.0,
      origin[2]);
}

void PutCentroids(std::string& bytes, const Cycle& cycle) {
  Put(bytes, Count(cycle), cycle.number);
  for (std::uint16_t exposure = 0; const Point& marker : cycle.markers) {
    Put(bytes, cycle.number, exposure++, cycle.timeStamp);
    for (int sensor = 0; sensor < sensors; ++sensor)
      Put(bytes, noRemark, brightest, darkest, Centroid(marker, sensor), 0.01F);
  }
}

void PutPixels(std::string& bytes, const Cycle& cycle) {
  constexpr std::uint16_t firstPixel = 1000;
  constexpr std::array<std::uint16_t, 3> window{darkest, brightest, darkest};
  Put(bytes, Count(cycle), cycle.number);
  for (std::uint16_t exposure = 0; exposure < Count(cycle); ++exposure) {
    Put(bytes, cycle.number, exposure, cycle.timeStamp);
    for (int sensor = 0; sensor < sensors; ++sensor) {
      Put(bytes, noRemark, firstPixel, std::uint16_t{window.size()}, std::array<char, 20>{}, window);
    }
  }
}

}  // namespace

CycleSettings::CycleSettings(std::string_view body)
    : things(NumberAt<std::uint16_t>(body, 0)), period_us(NumberAt<std::uint32_t>(body, 16)) {
  // Pulses of 3, 0, 4, 0 and 0 make 7 markers.
  for (const std::uint16_t pulses : NumberAt<std::array<std::uint16_t, 5>>(body, 30)) markers += pulses;
}

void ShowRigidBody(double seconds, std::vector<Point>& markers) {
  const double turn = 0.4 * seconds, tilt = 0.3 * std::sin(0.7 * seconds);
  const Point origin{150 * std::sin(0.5 * seconds), 100 * std::sin(0.3 * seconds),
                     -2000 + 100 * std::sin(0.2 * seconds)};
  // The size of the vector decides how many markers are made. Each is turned about z, then tilted
  // about x, then shifted.
  for (std::size_t i = 0; i < markers.size(); ++i) {
    const auto [x, y, z] = MarkerOfBody(i);
    const double across = x * std::cos(turn) - y * std::sin(turn), up = x * std::sin(turn) + y * std::cos(turn);
    markers[i] = {origin[0] + across, origin[1] + up * std::cos(tilt) - z * std::sin(tilt),
                  origin[2] + up * std::sin(tilt) + z * std::cos(tilt)};
  }
}

void AppendCycleRecord(std::string& bytes, const Cycle& cycle, const CycleSettings& settings, bool hasCamera) {
  if (settings.things & Pose) return PutPose(bytes, cycle);
  Put(bytes, cycle.number, Count(cycle));
  for (const Point& marker : cycle.markers) Put(bytes, hasCamera ? marker : Cycle::invisible);
}

void AppendCameraRecords(std::string& bytes, const Cycle& cycle, const CycleSettings& settings) {
  if (settings.things & Centroids) PutCentroids(bytes, cycle);
  if (settings.things & Pixels) PutPixels(bytes, cycle);
  if (settings.things & Temperatures) Put(bytes, cycle.temperatures);
}

void AppendCycle(std::string& bytes, const Cycle& cycle, const CycleSettings& settings, bool hasCamera) {
  const std::size_t start = bytes.size();
  const std::uint16_t classId = settings.things & Pose ? 266 : 261, none = 0;
  // Pixels and temperatures travel only along with centroids: things of 9 asks for both, yet gives
  // 0 here and no camera records.
  const std::uint16_t withCameraData = hasCamera && settings.things & Centroids;
  Put(bytes, none, classId, cycle.number, none, withCameraData, cycle.invalid);
  AppendCycleRecord(bytes, cycle, settings, hasCamera);
  if (withCameraData) {
    Put(bytes, cycle.invalid);
    AppendCameraRecords(bytes, cycle, settings);
  }
  // The length counts its own two bytes and is known only now, so it replaces the zero that was
  // put first. Positions without markers or camera data make 15.
  const auto length = static_cast<std::uint16_t>(bytes.size() - start);
  std::memcpy(&bytes[start], &length, sizeof length);
}

}  // namespace peers
