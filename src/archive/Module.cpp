#include "archive/Module.h"

extern const Catalogue archiveXMLCatalogue;

constinit const Module archiveModule{"archive", {&foundationModule}, {&archiveXMLCatalogue}};
