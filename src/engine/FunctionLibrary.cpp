/*
 * Gathers the engine's function tables into one map and hands out functions by name. The
 * constructor fills the map and no other method changes it, so a pointer from GetFunction stays
 * good as long as the library lives. Function calls keep a reference to their function, so the
 * library must outlive them.
 */
#include "engine/FunctionLibrary.h"

#include "foundation/Catalogue.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "xml/Dump.h"

namespace engine {
// A new table must be declared here and also entered in the constructor's loop, or its names stay
// unknown.
extern const FunctionTable arithmeticFunctions, geometryFunctions, poseFunctions, probePose2Functions,
    probePoseFunctions, registrationFunctions, selectionFunctions, windowFunctions;
}

namespace {

constexpr struct {
  ErrorRow unknownFunction{108500, Root,
                           "ZEngineFunctionLibrary::GetFunction() Error  \n\t Function is not available. "
                           "(ZCOREENGINEFUNCTIONLIBRARY_GETFUNCTION)"};
  ErrorRow describing{108501, Cascade,
                      "ZEngineFunctionLibrary::Describe() Error  \n\t (ZCOREENGINEFUNCTIONLIBRARY_DESCRIBE)"};
} error;

constexpr int traceId = 1085;
constexpr TraceNames names[] = {{traceId, "ZEngineFunctionLibrary"}};

}  // namespace

extern const Catalogue functionLibraryCatalogue{error, names};

ZEngineFunctionLibrary::ZEngineFunctionLibrary() {
  LogConstruction(traceId, this);
  for (const engine::FunctionTable& table :
       {engine::arithmeticFunctions, engine::geometryFunctions, engine::poseFunctions, engine::probePose2Functions,
        engine::probePoseFunctions, engine::registrationFunctions, engine::selectionFunctions,
        engine::windowFunctions}) {
    // The first row with a name wins: try_emplace passes over a later duplicate without an error.
    for (const engine::FunctionRow& row : table) m_functionMap.try_emplace(row.name, row);
  }
}

ZEngineFunctionLibrary::~ZEngineFunctionLibrary() { LogDestruction(traceId, this); }

int ZEngineFunctionLibrary::GetFunction(const std::string& name, ZEngineFunction*& function) {
  // Names must match exactly, case included.
  const auto found = m_functionMap.find(name);
  function = found == m_functionMap.end() ? nullptr : &found->second;
  return function ? 0 : Raise(error.unknownFunction, this);
}

int ZEngineFunctionLibrary::Describe(std::string& description) const {
  xml::Document document;
  xml::Cursor top = document.Top();
  top.Add("Engine");
  xml::Cursor functions = top.Inside();
  functions.Add("Version", "1.0.7");
  // The map is sorted, so the functions appear by name and not in the order of the tables.
  for (const auto& [name, function] : m_functionMap) function.Describe(functions);
  description = document.Markup();
  return 0;
}

int ZEngineFunctionLibrary::Dump(xml::Cursor element) const {
  xml::Cursor inside = BeginDump(element, "ZEngineFunctionLibrary", this);
  inside.Add("m_functionMap");
  xml::Cursor functions = inside.Inside();
  for (const auto& [name, function] : m_functionMap) {
    functions.Add("ZEngineFunction");
    functions.SetAttribute("key", name);
    function.Dump(functions);
  }
  return 0;
}
