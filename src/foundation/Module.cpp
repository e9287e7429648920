#include "foundation/Module.h"

#include <set>

#include "foundation/AnyObject.h"
#include "foundation/ErrorMap.h"
#include "foundation/Logger.h"

extern const Catalogue errorMapCatalogue, loggerCatalogue, anyObjectCatalogue, keysCatalogue, codecCatalogue,
    fileHandlerCatalogue;

constinit const Module foundationModule{
    "foundation",
    {},
    {&errorMapCatalogue, &loggerCatalogue, &anyObjectCatalogue, &keysCatalogue, &codecCatalogue, &fileHandlerCatalogue},
    {&ZAnyObject::descriptor}};

namespace {

void StartOnce(const Module& module, std::set<const Module*>& started) {
  if (!started.insert(&module).second) return;
  for (const Module* used : module.uses) StartOnce(*used, started);
  for (const Catalogue* catalogue : module.catalogues) {
    for (const ErrorRow& row : catalogue->errors.GetRows()) {
      if (row.text) GetErrorMap().AddEntry(row.code, row.text, row.kind == Root);
    }
    for (const TraceNames& names : catalogue->names) ZLogger::Register(names);
  }
  for (const ZClassDescriptor* descriptor : module.classes) {
    ZAnyObject::RegisterClass(*descriptor);
    ZLogger::RegisterClassName(descriptor->classId, descriptor->name);
  }
}

}  // namespace

void StartModules(std::initializer_list<const Module*> modules) {
  static std::set<const Module*> started;
  ZLogger::CreateLogger();
  StartOnce(foundationModule, started);
  for (const Module* module : modules) StartOnce(*module, started);
}
