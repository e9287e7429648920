#pragma once

#include "core/CoreEvent.h"
#include "core/EventNotifier.h"
#include "foundation/Raise.h"

// A failure that stops nothing, and of which clients hear all the same: they get the thread's error tree.
inline void IgnoreFault(int code, const void* object = nullptr,
                        std::source_location place = std::source_location::current()) {
  PostEvent<ZCoreIgnoredFaultEvent>();
  Dismiss(code, object, place);
}
