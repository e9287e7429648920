/*
 * Checks the scaling and the values meant for the analog outputs, and computes no level from them.
 * The constructor fills the settings, either from the file or by writing a new one, and their
 * channel total then decides how many pairs SetOffsetAndScale() accepts. The pairs are not kept,
 * so SetOutputChannelGroup() does not depend on them and ResetOffsetAndScale() has nothing to
 * undo.
 */
#include "probe/rl/IOTestDriver.h"

#include "archive/ArchiveXML.h"
#include "foundation/Logger.h"

namespace {

constexpr struct {
  ErrorRow illegalConvention{1261200, Root,
                             "ZWRLIODriver::SetOutputChannelGroup() Error. \n\t The provided rotation convention is "
                             "illegal. Rimlog only supports rotation conventions with a rotation part of 3 elements. "
                             "(ZRLIOTESTDRIVER_SETOUTPUTCHANNELGROUP_ILLEGALROTATIONCONVENTION)"};
  ErrorRow wrongChannelCount{1261201, Root,
                             "ZRLIOTestDriver::SetOffsetAndScale() Error. \n\t The maximum number of channels on "
                             "Rimlog is 30. (ZRLIOTESTDRIVER_SETOFFSETANDSCALE_MAXNBROFCHANNELSEXEEDED"};
  ErrorRow notOneNumber{1261202, Root,
                        "ZRLIOTestDriver::SetOffsetAndScale() Error. \n\t Bad number of offsets and scales. \n\t "
                        "(ZRLIOTESTDRIVER_SETOFFSETANDSCALE_ILLEGALNUMBEROFCHANNELSPERCAMERA)"};
  ErrorRow polling{1261203, Cascade, "ZRLIOTestDriver::Go() Error. \n\t (ZRLIOTESTDRIVER_GO)"};
  ErrorRow notAScalar{1261204, Root,
                      "ZWRLIODriver::SetOutputChannelGroup() Error. \n\t Illegal data type. "
                      "(ZRLIOTESTDRIVER_SETOUTPUTCHANNELGROUP_ILLEGALDATATYPE)"};
  ErrorRow settingBeeper{1261205, Cascade, "ZRLIOTestDriver::SetBeeper() Error. \n\t (ZRLIOTESTDRIVER_SETBEEPER)"};
} error;

constexpr int traceId = 12612;
// The last three are not traced in this source: the constructor hands them to RLBoard, together
// with traceId.
enum Trace { Scaling, Resetting, PuttingOut, SettingBeeper, SettingLed, Blinking };
constexpr TraceNames names[] = {{traceId,
                                 "ZRLIOTestDriver",
                                 {{Scaling, "SetOffsetAndScale()"},
                                  {Resetting, "ResetOffsetAndScale()"},
                                  {PuttingOut, "SetOutputChannelGroup()"},
                                  {SettingBeeper, "SetBeeper()"},
                                  {SettingLed, "SetLed()"},
                                  {Blinking, "BlinkLed()"}}}};

}  // namespace

// A const at namespace scope is private to its source unless it is declared extern, and the
// module's list needs its address.
extern const Catalogue rlIOTestDriverCatalogue{error, names};

ZRLIOTestDriver::ZRLIOTestDriver(const std::string& settingsPath, const std::string& root)
    : RLBoard(root, {traceId, SettingBeeper, SettingLed, Blinking}) {
  // A constructor has no result to return, so a failure ends here and the driver exists all the
  // same.
  if (const int failed = ReadOrWriteSettings(settingsPath)) Dismiss(failed, this);
}

ZRLIOTestDriver::~ZRLIOTestDriver() { LogDestruction(traceId, this); }

// A file that is there and cannot be read cannot be opened for writing either: it stays as it is.
int ZRLIOTestDriver::ReadOrWriteSettings(const std::string& path) {
  ZArchiveXML archive(path, 0, true);
  // Zero is success, so this is the case of a file that opens. If reading it then fails, that is
  // returned, and the file is not written anew.
  if (!archive.Open(true)) return m_settings.ReadObject(archive);
  if (const int failed = archive.Open(false)) return failed;
  if (const int failed = m_settings.WriteObject(archive)) return failed;
  // Closing can fail as well, and then the writing counts as failed.
  return archive.Close();
}

int ZRLIOTestDriver::SetOffsetAndScale(std::span<const OffsetAndScale> pairs) {
  LogTrace(traceId, Scaling, this);
  // The count must match exactly: with a total of 8, both 7 and 9 pairs are refused.
  if (pairs.size() != m_settings.GetTotalChannels()) return Raise(error.wrongChannelCount, this);
  for (const auto& [offset, scale] : pairs) {
    // An offset of one number with an empty scale is refused, as 0 < 1. Two empty arrays pass the
    // comparison of lengths, as 0 < 0 is false.
    if (offset.cols() > 1 || scale.numel() < offset.numel()) return Raise(error.notOneNumber, this);
  }
  return 0;
}

int ZRLIOTestDriver::ResetOffsetAndScale() {
  LogTrace(traceId, Resetting, this);
  return 0;
}

int ZRLIOTestDriver::SetOutputChannelGroup(ZOutputDeviceChannelGroup& group, std::span<const unsigned>) {
  LogTrace(traceId, PuttingOut, this);
  // The first value that is not a ZValue1D ends the check, and a group without values passes. The
  // conventions are ignored, since a single number has no rotation.
  for (const ZValue* value : group.GetFrontValues()) {
    if (!ValueAs<ZValue1D>(value)) return Raise(error.notAScalar, this);
  }
  return 0;
}
