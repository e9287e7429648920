#include "foundation/Module.h"

#include <cassert>
#include <cstdio>
#include <map>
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

struct Started {
  std::set<const Module*> modules;
  std::map<int, std::string_view> traceNames;
};

// The first entry of a number would hide this one without a word.
void ExpectFree([[maybe_unused]] bool isFree, [[maybe_unused]] int number, [[maybe_unused]] const char* name) {
#ifndef NDEBUG
  if (!isFree) std::fprintf(stderr, "The number %d is taken. Choose another one for %s.\n", number, name);
#endif
  assert(isFree);
}

void StartOnce(const Module& module, Started& started) {
  if (!started.modules.insert(&module).second) return;
  for (const Module* used : module.uses) StartOnce(*used, started);
  for (const Catalogue* catalogue : module.catalogues) {
    for (const ErrorRow& row : catalogue->errors.GetRows()) {
      if (row.text) ExpectFree(GetErrorMap().AddEntry(row.code, row.text, row.kind == Root), row.code, row.text);
    }
    for (const TraceNames& names : catalogue->names) {
      const auto [entry, isNew] = started.traceNames.emplace(names.traceId, names.className);
      ExpectFree(isNew || entry->second == names.className, names.traceId, names.className);
      ZLogger::Register(names);
    }
  }
  for (const ZClassDescriptor* descriptor : module.classes) {
    ExpectFree(!ZAnyObject::FindClass(descriptor->classId), descriptor->classId, descriptor->name);
    ZAnyObject::RegisterClass(*descriptor);
    ZLogger::RegisterClassName(descriptor->classId, descriptor->name);
  }
}

}  // namespace

void StartModules(std::initializer_list<const Module*> modules) {
  static Started started;
  ZLogger::CreateLogger();
  StartOnce(foundationModule, started);
  for (const Module* module : modules) StartOnce(*module, started);
}
