/*
 * Reads a client's XML document into channel groups and a map from channel number to group and
 * index, and refuses what could not be buffered or sent. The reading functions go down from
 * settings to group to channel and stop at the first error, whose place they mark in the document
 * before they return a code. After a failure the settings may be partly filled and are not fit for
 * use.
 */
#include "server/OutputSettings.h"

#include "devices/OutputChannelGroup.h"
#include "foundation/Raise.h"
#include "server/CycleBlock.h"
#include "server/ServerErrors.h"
#include "xml/Required.h"

namespace {

constexpr const auto& error = serverError.output;

int Refuse(xml::Cursor& element, int code) {
  element.MarkOffending();
  return Raise(code);
}

// What is absent or empty stays as it is.
int ReadNumber(xml::Cursor& part, const std::string& name, int least, int& value) {
  if (!part.Find(name) || xml::IsEmpty(part)) return 0;
  // Text that is no integer becomes least - 1 and so fails the same test as a number that is too
  // small: with least 1, "abc" gives 0 and is refused.
  const int number = xml::ParseInteger<int>(part.Text()).value_or(least - 1);
  if (number < least) return Refuse(part, error.invalidContent);
  value = number;
  return 0;
}

int ReadTiming(xml::Cursor& part, const std::string& prefix, ChannelGroupSettings& group) {
  if (const int code = ReadNumber(part, prefix + "BlockSize", 1, group.blockSize)) return code;
  if (const int code = ReadNumber(part, prefix + "BlockLag", 0, group.blockLag_ms)) return code;
  return ReadNumber(part, prefix + "CyclePeriod", 0, group.cyclePeriod_ms);
}

int ReadDataType(xml::Cursor& part, ZValueType& type) {
  static const std::map<std::string, ZValueType, std::less<>> types{
      {"1D", ZValueType::Scalar}, {"3D", ZValueType::Point}, {"6D", ZValueType::Pose}, {"time", ZValueType::Time}};
  std::string name;
  if (!part.Read("DataType", name)) {
    part.AddMissing("DataType");
    return Raise(error.missingElement);
  }
  const auto found = types.find(name);
  if (found == types.end()) return Refuse(part, error.invalidContent);
  type = found->second;
  return 0;
}

int ReadChannel(xml::Cursor part, OutputSettings& settings) {
  ChannelGroupSettings& group = settings.groups.back();
  // Taken before the channel's type is appended, so the size is the index it will get: the first
  // channel of the second group has place {1, 0}.
  const OutputSettings::Place place{static_cast<int>(settings.groups.size()) - 1,
                                    static_cast<int>(group.dataTypes.size())};
  if (!part.Find("Number")) {
    part.InsertMissing("Number");
    return Raise(error.missingElement);
  }
  const std::optional<int> number = xml::ParseInteger<int>(part.Text());
  if (!number) return Refuse(part, error.invalidContent);
  // The map spans all groups, so a number may occur only once in the whole document.
  if (!settings.channels.try_emplace(*number, place).second) return Refuse(part, error.duplicateNumber);
  return ReadDataType(part, group.dataTypes.emplace_back());
}

int ReadGroup(xml::Cursor part, OutputSettings& settings) {
  if (const int code = ReadTiming(part, "", settings.groups.emplace_back())) return code;
  while (part.Find("Channel")) {
    if (const int code = ReadChannel(part.Inside(), settings)) return code;
  }
  return 0;
}

// The numbers come from outside, and the memory for all cycles is taken at once.
bool IsStorable(const OutputSettings& settings, std::size_t bytesPerCycle) {
  constexpr std::size_t limit = std::size_t{1} << 30;
  // Dividing the limit avoids a product that could overflow. At 1000 bytes per cycle, up to
  // 1073741 cycles are accepted.
  for (const ChannelGroupSettings& group : settings.groups)
    bytesPerCycle += ZOutputDeviceChannelGroup::GetBytesPerCycle(group.dataTypes);
  return static_cast<std::size_t>(settings.bufferSize) <= limit / bytesPerCycle;
}

int ReadParts(xml::Cursor part, OutputSettings& settings, std::size_t furtherBytesPerCycle) {
  // This copy stays at the start while part moves on, so that BufferSize can still be marked, or
  // inserted, once all groups are known.
  xml::Cursor bufferSize = part;
  if (const int code = ReadNumber(part, "BufferSize", 1, settings.bufferSize)) return code;
  if (const int code = ReadTiming(part, "Diagnostic", settings.diagnostic)) return code;
  while (part.Find("ChannelGroup")) {
    if (const int code = ReadGroup(part.Inside(), settings)) return code;
    if (!CycleBlock::CanHold(settings.groups.back().dataTypes)) return Refuse(part, error.invalidContent);
  }
  if (IsStorable(settings, furtherBytesPerCycle)) return 0;
  bufferSize.Find("BufferSize") ? bufferSize.MarkOffending() : bufferSize.InsertMissing("BufferSize");
  return Raise(error.invalidContent);
}

}  // namespace

int OutputSettings::Read(std::string& text, std::size_t furtherBytesPerCycle) {
  xml::Document document;
  if (!document.Parse(text)) return Raise(error.malformedSettings);
  xml::Cursor root = document.Top();
  int code = 0;
  if (root.Find("Settings")) {
    code = ReadParts(root.Inside(), *this, furtherBytesPerCycle);
  } else {
    root.InsertMissing("Settings");
    code = Raise(error.missingElement);
  }
  // The caller's text is replaced only on failure, by the document with its marks. Text that
  // cannot be parsed stays as it came.
  if (code) text = document.Markup();
  return code;
}
