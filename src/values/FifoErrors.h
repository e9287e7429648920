/*
 * Holds the error rows that ZFifo raises and the base trace id, to which ValueBufferFifo adds the
 * number of its kind.
 */
#pragma once

#include "foundation/Catalogue.h"

inline constexpr struct FifoErrors {
  ErrorRow full{1270000, Root, "ZFifo::PushBack() \n\t Error: Buffer overflow (ZFIFO_PUSHBACK_OVERFLOW)"};
  ErrorRow noItem{1270001, Root,
                  "ZFifo::PushBack() \n\t Error: Illegal argument: Null-pointer (ZFIFO_PUSHBACK_ILLEGALARGUMENT_NULL)"};
  ErrorRow empty{1270002, Root, "ZFifo::PopFront() \n\t Error: Empty Fifo (ZFIFO_POPFRONT_EMPTY)"};
} fifoError;

inline constexpr int fifoTraceId = 12700;
