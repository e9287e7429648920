/*
 * Holds the error rows that the driver and the reading of its settings share. Root rows are raised
 * where a failure begins; Cascade rows are pushed on top of one that a called method has reported.
 */
#pragma once

#include "foundation/Catalogue.h"

inline constexpr struct ExternalSyncErrors {
  ErrorRow initialising{1264200, Cascade,
                        "ZExternalSyncDriver::Initialise() \n\t Error: (ZEXTERNALSYNCDRIVER_INITIALISE)"};
  ErrorRow disabling{1264201, Cascade, "ZExternalSyncDriver::Disable() \n\t Error: (ZEXTERNALSYNCDRIVER_DISABLE)"};
  /* Raised by ExternalSyncSettings::Read, for whichever required element it does not find,
     although the text names the driver. */
  ErrorRow missingElement{
      1264202, Root,
      "ZExternalSyncDriver::Initialise() \n\t Error: Missing element (ZEXTERNALSYNCDRIVER_INITIALISE_MISSINGELEMENT)"};
  ErrorRow polling{1264203, Cascade,
                   "ZExternalSyncDriver::HandleEvents() \n\t Error: (ZEXTERNALSYNCDRIVER_HANDLEEVENTS)"};
  ErrorRow takingCycles{1264204, Cascade,
                        "ZExternalSyncDriver::OnAlignedCycle() \n\t Error: (ZEXTERNALSYNCDRIVER_ONALIGNEDCYCLE)"};
  ErrorRow takingTrigger{1264205, Cascade,
                         "ZExternalSyncDriver::OnTrigger() \n\t Error: (ZEXTERNALSYNCDRIVER_ONTRIGGER)"};
  ErrorRow notSynced{
      1264206, Root,
      "ZExternalSyncDriver::Initialise() \n\t Error: Not synced (ZEXTERNALSYNCDRIVER_INITIALISE_NOTSYNCED)"};
  ErrorRow finishing{1264207, Cascade,
                     "ZExternalSyncDriver::FinishProcessing() \n\t Error: (ZEXTERNALSYNCDRIVER_FINISHPROCESSING)"};
  ErrorRow gettingAllTriggers{1264208, Cascade,
                              "ZExternalSyncDriver::GetAllTriggers() \n\t Error: (ZEXTERNALSYNCDRIVER_GETALLTRIGGERS)"};
  /* Has no text here. Read marks the offending element before it raises this. */
  ErrorRow unknownResampling{1264209, Root, nullptr};
  /* Raised in CheckRate, which OnTrigger calls for each trigger that it has taken. */
  ErrorRow clockTooFast{1264210, Root,
                        "ZExternalSyncDriver::OnTrigger() \n\t Error: External clock frequency too high "
                        "(ZEXTERNALSYNCDRIVER_ONTRIGGER_EXTERNALCLOCKFREQUENCYTOOHIGH)"};
} externalSyncError;
