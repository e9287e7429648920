#pragma once

#include <initializer_list>

#include "foundation/Catalogue.h"

struct ZClassDescriptor;

// What a library offers to the program that holds it. The first line of a program's main starts the modules it is made
// of: until then no class can be created by number, and no error has a text.
struct Module {
  const char* name;
  std::initializer_list<const Module*> uses{};
  std::initializer_list<const Catalogue*> catalogues{};
  std::initializer_list<const ZClassDescriptor*> classes{};
};

extern const Module foundationModule;

// Creates the logger, then registers the modules and all that they use, each once. Runs before any other thread.
void StartModules(std::initializer_list<const Module*> modules);
