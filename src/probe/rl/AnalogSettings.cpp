/*
 * Reads the client's XML into AnalogSettings, checking it against the driver as it goes.
 * ReadAnalogSettings parses the text, ReadSettings walks the groups, and AddChannel and
 * ReadChannel take one connector each. The first failure ends the reading and comes back as an
 * error code, and whatever was stored until then stays in the settings.
 */
#include "probe/rl/AnalogSettings.h"

#include <algorithm>
#include <sstream>

#include "math/Rotation.h"
#include "probe/rl/AnalogOutputErrors.h"
#include "xml/Document.h"
#include "xml/Required.h"

namespace {

constexpr const auto& error = analogOutputError;

int Find(xml::Cursor& inside, const char* name) {
  return xml::FindRequired(inside, name) ? 0 : Raise(error.missingElement);
}

// The cursor must still stand on the element at fault, since that is the one marked.
int Refuse(xml::Cursor& element, int code = error.invalidContent) {
  element.MarkOffending();
  return Raise(code);
}

// The column must have exactly the given number of rows; a shorter or longer one is refused.
int ReadColumn(xml::Cursor& inside, const char* name, int rows, math::FltArray& column) {
  if (const int failed = Find(inside, name)) return failed;
  std::istringstream text(inside.Text());
  return column.read(text) && column.rows() == rows ? 0 : Refuse(inside);
}

int ReadChannel(xml::Cursor& inside, ZValueType type, AnalogSettings::Channel& channel) {
  if (type == ZValueType::Pose) {
    if (const int failed = Find(inside, "RotationConvention")) return failed;
    channel.convention = math::RotationConventionFromName(inside.Text());
    if (channel.convention == 0) return Refuse(inside);
  }
  // A pose whose convention has 3 parameters needs 3 + 3 = 6 rows, a scalar 1.
  const int rows = type == ZValueType::Scalar ? 1 : 3 + math::RotationParameterCount[channel.convention];
  if (const int failed = ReadColumn(inside, "Offset", rows, channel.scaling.offset)) return failed;
  return ReadColumn(inside, "Scale", rows, channel.scaling.scale);
}

int AddChannel(xml::Cursor inside, const ZAnalogOutputIODriverInterface& driver, AnalogSettings& settings) {
  if (const int failed = Find(inside, "Number")) return failed;
  // Text that is no integer becomes -1 and fails the range check below. With 8 connectors the
  // limit is min(8, 5), so 0 to 4 pass.
  const int number = xml::ParseInteger<int>(inside.Text()).value_or(-1);
  if (number < 0 || number >= std::min(driver.GetNumberOfAnalogConnectors(), settings.mostConnectors))
    return Refuse(inside);
  const auto [channel, isNew] = settings.channels.try_emplace(number);
  return isNew ? ReadChannel(inside, driver.GetDataType(), channel->second) : Refuse(inside, error.connectorTwice);
}

int ReadSettings(xml::Cursor element, const ZAnalogOutputIODriverInterface& driver, AnalogSettings& settings) {
  if (const int failed = Find(element, "Settings")) return failed;
  element.Enter();
  // An absent or empty threshold keeps the default of 100.
  if (element.Find("InvalidStatusThreshold") && !xml::IsEmpty(element)) {
    const auto status = xml::ParseInteger<std::int32_t>(element.Text());
    if (!status) return Refuse(element);
    settings.invalidStatusThreshold = *status;
  }
  if (const int failed = Find(element, "ChannelGroup")) return failed;
  for (element.Enter(); element.Find("Channel");) {
    if (const int failed = AddChannel(element.Inside(), driver, settings)) return failed;
  }
  return 0;
}

}  // namespace

int ReadAnalogSettings(std::string& text, const ZAnalogOutputIODriverInterface& driver, AnalogSettings& settings) {
  xml::Document document;
  if (!document.Parse(text)) return Raise(error.malformedSettings);
  const int failed = ReadSettings(document.Top(), driver, settings);
  // The client gets the marked document back on failure; on success its text is left alone.
  if (failed) text = document.Markup();
  return failed;
}
