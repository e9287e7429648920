#include "archive/ErrorCatalogue.h"

#include <cstdio>

#include "archive/ArchiveXML.h"
#include "archive/ArchiveXMLErrors.h"
#include "foundation/ErrorHandler.h"
#include "foundation/ErrorMap.h"
#include "foundation/Raise.h"

int WriteXml(const ZErrorMap& errors, const std::string& path) {
  if (path.empty()) return Raise(archiveError.noFileName);
  ZArchiveXML archive(path, 0, true);
  archive.SetContents({}, false);  // whatever the file holds is replaced, so it is not read
  if (int error = archive.WriteContainer("errorCodes", errors.GetTexts())) return error;
  return archive.Close();
}

int WriteErrorFiles(const std::string& catalogueFile) {
  const auto fail = [](const std::string& reason) {
    std::fprintf(stderr, "%s\n", reason.c_str());
    return 1;
  };
  ZErrorHandler& errors = GetErrorHandler();
  if (WriteXml(GetErrorMap(), catalogueFile)) return fail(errors.GetRootErrorText());
  errors.BuildMessageMap();
  return errors.SaveMessageMap() ? 0 : fail("ErrorMap.csv cannot be written.");
}
