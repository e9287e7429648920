/*
 * Holds the error rows for failed notifications, constant so that their codes can serve as
 * template arguments of Source.
 */
#pragma once

#include "foundation/Catalogue.h"

inline constexpr struct SourceErrors {
  ErrorRow announcingValue{107000, Cascade, "ZValueSource::Notify() Error  \n\t (ZVALUESOURCE_NOTIFY)"};
  ErrorRow announcingState{107100, Cascade, "ZStateSource::Notify() Error  \n\t (ZSTATESOURCE_NOTIFY)"};
  ErrorRow announcingMessage{107200, Cascade, "ZMessageSource::Notify() Error  \n\t (ZCOREMESSAGESOURCE_NOTIFY)"};
} sourceError;
