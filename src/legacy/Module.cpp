/*
 * Brings up the common base of the older programs: the modules first, then global switches in the
 * libraries, and, in a separate call, the error messages in the chosen language.
 */
#include "legacy/Module.h"

#include "archive/ArchiveXML.h"
#include "foundation/ErrorHandler.h"
#include "foundation/ErrorMap.h"
#include "legacy/proxy/Module.h"
#include "legacy/tree/Module.h"
#include "legacy/tree/Translate.h"
#include "math/MatrixText.h"
#include "ostra/wire/FTSocket.h"
#include "ostra/wire/cycles/CycleData.h"

namespace legacy {

constinit const Module module{"legacy", {&proxyModule, &treeModule}};

void StartOlderProgram(const Module& program) {
  StartModules({&program});
  ZArchiveXML::rootLanguage = "english";
  ZCycleData::printsHeadline = true;
  ZOstraFTSocket::refusesMisuse = true;
  math::reportsFormatErrors = true;
  GetErrorMap().SetDefaultText("");
}

// A false result for the translated name leads to a second try with the plain one, so a language
// without a file of its own falls back on ErrorMap.csv.
void LoadErrorMessages() {
  constexpr char usualFile[] = "ErrorMap.csv";
  if (!GetErrorHandler().LoadMessageMap("", Translate(usualFile))) GetErrorHandler().LoadMessageMap("", usualFile);
}

}  // namespace legacy
