/*
 * Loads the table of sensor error texts, trying the translated path before the plain one, and
 * looks up the text for a sensor's error code in it.
 */
#include "legacy/tree/SensorQuality.h"

#include "foundation/ErrorHandler.h"
#include "foundation/files/Programs.h"
#include "legacy/tree/Translate.h"

namespace legacy {

std::shared_ptr<const ZStringTable> LoadExposureErrors() {
  constexpr char path[] = "../settings/ExposureErrors.xml";
  auto table = std::make_shared<ZStringTable>();
  if (table->Load(ResolveProgramPath(Translate(path)))) return table;
  // When both attempts fail the caller still gets a table, an empty one, and not null.
  if (!table->Load(ResolveProgramPath(path))) *table = {};
  GetErrorHandler().SetRootError(0, "");  // nobody is to take it for the cause of something else
  return table;
}

std::string ZOstraSensorQuality::GetErrorText() const {
  constexpr int lastOfSensor = 8000, allOthers = 10000;
  // Codes above 8000, such as the initial 0xFFFF, share entry 10000. A lower code without an entry
  // appears as its number.
  if (m_errorCode > lastOfSensor) return m_errorTexts->GetText(allOthers);
  return m_errorTexts->Contains(m_errorCode) ? m_errorTexts->GetText(m_errorCode) : std::to_string(m_errorCode);
}

}  // namespace legacy
