/*
 * Forms the root module out of the content module and two catalogues.
 */
#include "apps/plumb/Module.h"

#include "apps/plumb/content/Module.h"

extern const Catalogue plumbBuilderCatalogue, plumbTreeViewCatalogue;

constinit const Module plumbModule{"plumb", {&plumbContentModule}, {&plumbBuilderCatalogue, &plumbTreeViewCatalogue}};
