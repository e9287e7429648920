#include "legacy/Module.h"

#include "archive/ArchiveXML.h"
#include "foundation/ErrorHandler.h"
#include "foundation/ErrorMap.h"
#include "legacy/proxy/Module.h"
#include "legacy/tree/Module.h"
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
  GetErrorHandler().LoadMessageMap("");  // without a configuration: "ErrorMap.csv" beside the program, if there is one
}

}  // namespace legacy
