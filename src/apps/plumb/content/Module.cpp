/*
 * Binds the profile's catalogue and class descriptor to the session module on which this one
 * builds.
 */
#include "apps/plumb/content/Module.h"

#include "apps/plumb/content/UIProfile.h"
#include "apps/plumb/session/Module.h"

extern const Catalogue plumbProfileCatalogue;

constinit const Module plumbContentModule{
    "plumb content", {&plumbSessionModule}, {&plumbProfileCatalogue}, {&plumb::ZPlumbUIProfile::descriptor}};
