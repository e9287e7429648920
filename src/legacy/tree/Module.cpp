/*
 * Gathers the error catalogues and class descriptors of the tree into one module that refers to
 * the wire module. A new node class needs its descriptor in this list.
 */
#include "legacy/tree/Module.h"

#include "legacy/tree/NetworkData.h"
#include "ostra/wire/Module.h"

namespace legacy {

extern const Catalogue markerCatalogue, portCatalogue;

constinit const Module treeModule{
    "legacy tree",
    {&ostraWireModule},
    {&markerCatalogue, &portCatalogue},
    {&ZOstraNodeData::descriptor, &ZOstraNetworkData::descriptor, &ZOstraCameraData::descriptor,
     &ZOstraControllerData::descriptor, &ZOstraPortData::descriptor, &ZOstraMarkerData::descriptor}};

}  // namespace legacy
