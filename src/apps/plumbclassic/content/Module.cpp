/*
 * Lists what the content consists of for the module system: the legacy module it depends on, its
 * error catalogue and the descriptors of its two profile classes.
 */
#include "apps/plumbclassic/content/Module.h"

#include "apps/plumbclassic/content/NetworkProfile.h"
#include "apps/plumbclassic/content/UIProfile.h"
#include "legacy/Module.h"

namespace classic {

extern const Catalogue networkProfileCatalogue;

constinit const Module contentModule{"plumbclassic content",
                                     {&legacy::module},
                                     {&networkProfileCatalogue},
                                     {&ZNetworkProfile::descriptor, &ZPlumbClassicUIProfile::descriptor}};

}  // namespace classic
