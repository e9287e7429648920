#include "server/OutputSettings.h"

#include <limits>

#include "foundation/Raise.h"
#include "server/ServerErrors.h"
#include "xml/Document.h"

namespace {

constexpr const auto& error = serverError.output;

int Refuse(xml::Cursor& element, int code) {
  element.MarkOffending();
  return Raise(code);
}

// What is absent stays as it is.
int ReadNumber(xml::Cursor& part, const std::string& name, int least, int& value) {
  std::int64_t number = value;
  part.Read(name, number);
  if (number < least || number > std::numeric_limits<int>::max()) return Refuse(part, error.invalidContent);
  value = static_cast<int>(number);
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
  const OutputSettings::Place place{static_cast<int>(settings.groups.size()) - 1,
                                    static_cast<int>(group.dataTypes.size())};
  int number = 0;
  if (!part.Read("Number", number)) {
    part.InsertMissing("Number");
    return Raise(error.missingElement);
  }
  if (!settings.channels.try_emplace(number, place).second) return Refuse(part, error.duplicateNumber);
  return ReadDataType(part, group.dataTypes.emplace_back());
}

int ReadGroup(xml::Cursor part, OutputSettings& settings) {
  if (const int code = ReadTiming(part, "", settings.groups.emplace_back())) return code;
  while (part.Find("Channel")) {
    if (const int code = ReadChannel(part.Inside(), settings)) return code;
  }
  return 0;
}

int ReadParts(xml::Cursor part, OutputSettings& settings) {
  if (const int code = ReadNumber(part, "BufferSize", 1, settings.bufferSize)) return code;
  xml::Cursor bufferSize = part;
  if (const int code = ReadTiming(part, "Diagnostic", settings.diagnostic)) return code;
  while (part.Find("ChannelGroup")) {
    if (const int code = ReadGroup(part.Inside(), settings)) return code;
  }
  const bool isStorable =
      OutputSettings::IsStorable(settings.bufferSize, settings.groups.size() + settings.channels.size());
  return isStorable ? 0 : Refuse(bufferSize, error.invalidContent);
}

}  // namespace

int OutputSettings::Read(std::string& text) {
  xml::Document document;
  if (!document.Parse(text)) return Raise(error.malformedSettings);
  xml::Cursor root = document.Top();
  int code = 0;
  if (root.Find("Settings")) {
    code = ReadParts(root.Inside(), *this);
  } else {
    root.InsertMissing("Settings");
    code = Raise(error.missingElement);
  }
  if (code) text = document.Markup();
  return code;
}

bool OutputSettings::IsStorable(int bufferSize, std::size_t groupsAndChannels) {
  constexpr std::size_t limit = std::size_t{1} << 30;
  constexpr std::size_t size = 200;            // of a value, and of what a group needs beside its values
  constexpr std::size_t diagnosticGroups = 5;  // there are always these
  return static_cast<std::size_t>(bufferSize) <= limit / ((groupsAndChannels + diagnosticGroups) * size);
}
