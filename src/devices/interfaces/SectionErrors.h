#pragma once

#include "foundation/Catalogue.h"

// What reading an interface's section of the initialisation document can fail with.
struct SectionErrors {
  ErrorRow reading, noId, noElement, unknownDevice, notInitialised, duplicateId, unreadable, deviceTwice;
};
