#include "archive/ErrorCatalogue.h"

#include "archive/ArchiveXML.h"
#include "foundation/ErrorMap.h"

int WriteXml(const ZErrorMap& errors, const std::string& path) {
  ZArchiveXML archive(path, 0, true);
  if (int error = archive.Open(false)) return error;
  if (int error = archive.WriteContainer("errorCodes", errors.GetTexts())) return error;
  return archive.Close();
}
