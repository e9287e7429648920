/*
 * Turns poses into output levels for the analog connectors of the RL controller. Construction
 * reads the settings, tries to open the board's timer and makes one entry per connector.
 * SetOffsetAndScale then gives the connectors their scaling, which decides how many levels are
 * computed, so it has to come before the values. SetOutputChannelGroup deals the values out to the
 * connectors in use, and Convert leaves the results in each connector's levels.
 */
#include "probe/rl/IODriver.h"

#include <numbers>
#include <utility>

#include "archive/ArchiveXML.h"
#include "foundation/Logger.h"
#include "math/Rotation.h"

namespace {

constexpr struct {
  ErrorRow illegalConvention{1261000, Root,
                             "ZWRLIODriver::SetOutputChannelGroup() Error. \n\t The provided rotation convention is "
                             "illegal. Rimlog only supports rotation conventions with a rotation part of 3 elements. "
                             "(ZRLIODRIVER_SETOUTPUTCHANNELGROUP_ILLEGALROTATIONCONVENTION)"};
  // Raised by the number of connectors, not of channels. The 30 in the text is that of the default
  // settings, 5 connectors of 6 channels.
  ErrorRow tooManyConnectors{1261001, Root,
                             "ZRLIODriver::SetOffsetAndScale() Error. \n\t The maximum number of channels on Rimlog is "
                             "30. (ZRLIODRIVER_SETOFFSETANDSCALE_MAXNBROFCHANNELSEXEEDED"};
  ErrorRow polling{1261002, Cascade, "ZRLIODriver::Go() Error. \n\t (ZRLIODRIVER_GO)"};
  // The check compares with the setting for channels per connector, of which the 6 in the text is
  // the default.
  ErrorRow wrongChannelCount{
      1261003, Root,
      "ZRLIODriver::SetOffsetAndScale() Error. \n\t The Rimlog analog output uses 6 analog channels per Rimlog camera. "
      "\n\t (ZRLIODRIVER_SETOFFSETANDSCALE_ILLEGALNUMBEROFCHANNELSPERCAMERA)"};
  ErrorRow constructing{1261004, Cascade, "ZRLIODriver::ZRLIODriver() Error. \n\t (ZRLIODRIVER_ZRLIODRIVER)"};
  ErrorRow notAPose{1261005, Root,
                    "ZWRLIODriver::SetOutputChannelGroup() Error. \n\t Illegal data type. "
                    "(ZRLIODRIVER_SETOUTPUTCHANNELGROUP_ILLEGALVALUETYPE)"};
  ErrorRow settingBeeper{1261006, Cascade, "ZRLIODriver::SetBeeper() Error. \n\t (ZRLIODRIVER_SETBEEPER)"};
} error;

constexpr int traceId = 12610;
enum Trace { Scaling, Resetting, BeginningOutput, Converting, SettingBeeper, SettingLed, Blinking };
constexpr TraceNames names[] = {{traceId,
                                 "ZRLIODriver",
                                 {{Scaling, "SetOffsetAndScale()"},
                                  {Resetting, "ResetOffsetAndScale()"},
                                  {BeginningOutput, "SetOutputChannelGroup() begin"},
                                  {Converting, "SetOutputChannelGroup() middle"},
                                  {SettingBeeper, "SetBeeper()"},
                                  {SettingLed, "SetLed()"},
                                  {Blinking, "BlinkLed()"}}}};

// Compared with the whole identity, so it must have the 14 characters that ReadIdentity returns.
constexpr char boardWithoutTimer[] = "EM01A02IC002A2";

// The range is checked first, since the convention comes from the caller and is used as an index.
bool HasThreeAngles(unsigned convention) {
  return convention < math::RotationParameterCount.size() && math::RotationParameterCount[convention] == 3;
}

}  // namespace

extern const Catalogue rlIODriverCatalogue{error, names};

ZRLIODriver::ZRLIODriver(const std::string& settingsPath, const std::string& root)
    : RLBoard(root, {traceId, SettingBeeper, SettingLed, Blinking}) {
  ReadSettingsFile(settingsPath);
  OpenTimer(root);
  // Must follow the reading of the settings, which supplies the count. When the board is not
  // usable nothing is allocated, and MakeIODriver discards the driver.
  if (IsOk()) m_connectors.resize(m_settings.analogConnectors);
}

ZRLIODriver::~ZRLIODriver() {
  SetBeeper(false);
  LogDestruction(traceId, this);
}

// What cannot be read keeps its default.
void ZRLIODriver::ReadSettingsFile(const std::string& path) {
  ZArchiveXML archive(path, 0, true);
  // A file that does not open and one that reads badly end alike: the failure is dismissed and
  // construction goes on.
  const int failed = archive.Open(true) ? Push(error.constructing, this) : m_settings.ReadObject(archive);
  if (failed) Dismiss(failed, this);
}

void ZRLIODriver::OpenTimer(const std::string& root) {
  // On these boards the timer is not tried at all, so m_lacksTimer keeps its initial value.
  if (GetBoardIdentity() == unknownIdentity || GetBoardIdentity() == boardWithoutTimer) return;
  const int failed = m_timer.Open(root + "/dev/misc/mpc52xx-gpt.6", false);
  // A timer that fails to open does not make the driver unusable; the failure is just remembered
  // in m_lacksTimer.
  if (failed) Dismiss(failed, this);
  m_lacksTimer = failed != 0;
}

// The pairs are by connector number. They are stored one by one: when one is refused, those before
// it are already in force, and connectors beyond the end of the list keep their former scaling.
int ZRLIODriver::SetOffsetAndScale(std::span<const OffsetAndScale> pairs) {
  LogTrace(traceId, Scaling, this);
  if (pairs.size() > m_connectors.size()) return Raise(error.tooManyConnectors, this);
  for (std::size_t i = 0; i < pairs.size(); ++i) {
    const int count = pairs[i].offset.numel();
    // cmp_equal compares the signed count with the unsigned setting by value, without conversion.
    // The scale may be longer than the offset but not shorter, because Convert indexes both by the
    // length of the offset.
    const bool fits = std::cmp_equal(count, m_settings.channelsPerConnector) && pairs[i].scale.numel() >= count;
    // An empty offset is accepted, whatever the scale, and gives the connector no levels to
    // compute.
    if (count > 0 && !fits) return Raise(error.wrongChannelCount, this);
    m_connectors[i].scaling = pairs[i];
  }
  return 0;
}

int ZRLIODriver::ResetOffsetAndScale() {
  LogTrace(traceId, Resetting, this);
  // Only the scaling is cleared; the held pose and the last levels stay.
  for (Connector& connector : m_connectors) connector.scaling = {};
  return 0;
}

int ZRLIODriver::SetInvalidStatusThreshold(std::int32_t status) {
  m_invalidStatusThreshold = status;
  return 0;
}

// Values are packed and conventions are not: with connectors 0 and 3 in use, the second value goes
// to connector 3 along with conventions[3]. The values must therefore come in ascending order of
// connector. A failure ends the loop, with earlier connectors already converted.
int ZRLIODriver::SetOutputChannelGroup(ZOutputDeviceChannelGroup& group, std::span<const unsigned> conventions) {
  LogTrace(traceId, BeginningOutput, this);
  const std::span<const ZValue*> values = group.GetFrontValues();
  auto value = values.begin();
  for (std::size_t i = 0; i < m_connectors.size(); ++i) {
    if (!m_connectors[i].IsUsed()) continue;
    const unsigned convention = i < conventions.size() ? conventions[i] : 0;
    // The iterator moves on only for connectors in use. When the values run out, null is passed
    // on.
    if (const int failed = Convert(m_connectors[i], value == values.end() ? nullptr : *value++, convention))
      return failed;
  }
  return 0;
}

int ZRLIODriver::Convert(Connector& connector, const ZValue* value, unsigned convention) {
  LogTrace(traceId, Converting, this);
  if (!HasThreeAngles(convention)) return Raise(error.illegalConvention, this);
  const ZValue6D* pose = ValueAs<ZValue6D>(value);
  if (!pose) return Raise(error.notAPose, this);
  // A pose with a status at or above the threshold is not taken, and the last accepted one is put
  // out again. With a threshold of 100, status 99 is taken and 100 is not.
  if (pose->GetStatus() < m_invalidStatusThreshold) connector.held = *pose;

  const math::Frame frame = connector.held.GetFrame();
  math::FltArray angles;
  frame.getrotation(convention, angles);
  constexpr double degrees = 180 / std::numbers::pi;
  // The position comes from the last column of the frame. The angles are turned from radians into
  // degrees before offset and scale apply, so those must be given in degrees.
  const Levels values{frame(0, 3),         frame(1, 3),         frame(2, 3),
                      angles[0] * degrees, angles[1] * degrees, angles[2] * degrees};
  const auto& [offset, scale] = connector.scaling;
  // Bounded by both lengths, as the setting may ask for more or fewer than these 6 values. The
  // offset is added before scaling: a value of 10 with offset 2 and scale 0.5 gives 6.
  for (int k = 0; k < std::ssize(values) && k < offset.numel(); ++k)
    connector.levels[k] = (values[k] + offset[k]) * scale[k];
  return 0;
}
