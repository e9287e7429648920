/*
 * Holds the error rows for reading cycles, numbered from 11500 to match the reader's trace id 115.
 */
#pragma once

#include "foundation/Catalogue.h"

inline constexpr struct CycleReaderErrors {
  ErrorRow updating{
      11500, Cascade,
      "ZOstraControllerObserver_CycleData::Update(): Error. \n \t (ZOSTRACONTROLLEROBSERVERCYCLEDATA_UPDATE)"};
  ErrorRow sending{11501, Cascade,
                   "ZOstraControllerObserver_CycleData::SendCycleData(): Error. \n \t "
                   "(ZOSTRACONTROLLEROBSERVERCYCLEDATA_SENDCYCLEDATA)"};
  /* Stands above two kinds of failure in NextCycle: a cycle that could not be received, and a
     confirmation that could not be sent. */
  ErrorRow reading{
      11502, Root,
      "ZOstraControllerObserver_CycleData::NextCycle(): Error. \n \t (ZOSTRACONTROLLEROBSERVERCYCLEDATA_NEXTCYCLE)"};
  ErrorRow tooSlow{11503, Root,
                   "ZOstraControllerObserver_CycleData::SendCycleData(): Application PC \n \t too slow. \n \t "
                   "(ZOSTRACONTROLLEROBSERVERCYCLEDATA_SENDCYCLEDATA_APPLICATIONPCTOOSLOW)"};
  /* NextCycle hands this to ReceiveData, for a message whose class is not that of the receive
     object, which is fixed when the reader is made. */
  ErrorRow otherClass{11505, Root,
                      "ZOstraControllerObserver_CycleData::NextCycle(): Wrong cycle data received. \n \t "
                      "(ZOSTRACONTROLLEROBSERVERCYCLEDATA_NEXTCYCLE_RECEIVEDWRONGCYCLEDATA)"};
  ErrorRow stopping{11506, Cascade,
                    "ZOstraControllerObserver_CycleData::StopSendingDataCycles(): Error \n \t "
                    "(ZOSTRACONTROLLEROBSERVERCYCLEDATA_STOPSENDINGDATACYCLES)"};
} cycleReaderError;
