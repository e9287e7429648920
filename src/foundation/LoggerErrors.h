#pragma once

#include "foundation/Catalogue.h"

inline constexpr struct LoggerErrors {
  ErrorRow eventTypeTwice{
      120000, Root,
      "ZLogger::RegisterEventTypeDescription() Error  \n\t Event type identifier is already registered. "
      "(ZLOGGER_REGISTEREVENTTYPEDESCRIPTION)"};
  ErrorRow classTwice{
      120001, Root,
      "ZLogger::RegisterClassName() Error  \n\t Class identifier is already registered. (ZLOGGER_REGISTERCLASSNAME)"};
  ErrorRow stateTwice{
      120002, Root,
      "ZLogger::RegisterStateName() Error  \n\t State identifier is already registered. (ZLOGGER_REGISTERSTATENAME)"};
  ErrorRow timingPointTwice{
      120003, Root,
      "ZLogger::RegisterTimingPointName() Error  \n\t Timing point identifier is already registered. "
      "(ZLOGGER_REGISTERTIMINGPOINTNAME)"};
  ErrorRow objectTwice{120004, Root,
                       "ZLogger::RegisterObjectName() Error  \n\t Object identifier is already registered. "
                       "(ZLOGGER_REGISTEROBJECTNAME)"};
  ErrorRow writingBinary{120008, Cascade, "ZLogger::WriteBinary() Error  \n\t (ZLOGGER_WRITEBINARY)"};
  ErrorRow noFileName{120010, Root,
                      "ZLogger::WriteFormatted() Error  \n\t Empty LogFile Name. (ZLOGGER_WRITEFORMATTED_EMPTYNAME)"};
  ErrorRow cannotOpen{120011, Root,
                      "ZLogger::WriteFormatted() Error  \n\t Cannot open LogFile. (ZLOGGER_WRITEFORMATTED_CANNOTOPEN)"};
} loggerError;
