/*
 * Lists the errors of actions and their queue, each with its number, its place in an error tree
 * and its text. Root rows are raised where a failure begins, Cascade rows go on top of one from
 * below. The numbers are trace ids times 100 plus a running number, and Action.cpp computes many
 * of them from ActionKind, so a changed kind needs a changed row.
 */
#pragma once

#include "foundation/Catalogue.h"

inline constexpr struct ActionErrors {
  ErrorRow initiating{110000, Cascade, "ZAction::Initiate() Error  \n\t (ZCOREACTION_INITIATE)"};
  ErrorRow emptyQueue{110100, Root, "ZActionQueue::Pop() Error  \n\t Queue is empty. (ZCOREACTIONQUEUE_POPEMPTY)"};
  ErrorRow disabling{111100, Cascade, "ZGlobalActionDisable::Execute() Error  \n\t (ZCOREGLOBALACTIONDISABLE_EXECUTE)"};
  /* Root although it has the plain number of its kind: ExecuteShutdown raises it afresh after
     dismissing whatever failed before. */
  ErrorRow shutdownCommanded{111200, Root,
                             "ZGlobalActionShutdown::Execute() Error  \n\t System shutdown command received. "
                             "(ZCOREGLOBALACTIONSHUTDOWN_EXECUTE)"};
  ErrorRow enumerating{111300, Cascade,
                       "ZGlobalActionEnumerate::Execute() Error  \n\t (ZCOREGLOBALACTIONENUMERATE_EXECUTE)"};
  ErrorRow describing{111400, Cascade,
                      "ZGlobalActionDescribe::Execute() Error  \n\t (ZCOREGLOBALACTIONDESCRIBE_EXECUTE)"};
  ErrorRow initialising{111500, Cascade,
                        "ZGlobalActionInitialise::Execute() Error  \n\t (ZCOREGLOBALACTIONINITIALISE_EXECUTE)"};
  /* Ends in 01 but still divides to 1115, so Execute takes it for the action's own code and puts
     no 111500 on top. */
  ErrorRow initialisationFailed{111501, Root,
                                "ZGlobalActionInitialise::Execute() Error  \n\t Initialisation failed. "
                                "(ZCOREGLOBALACTIONINITIALISE_EXECUTE_INITFAILED)"};
  ErrorRow resuming{111600, Cascade, "ZGlobalActionResume::Execute() Error  \n\t (ZCOREGLOBALACTIONRESUME_EXECUTE)"};
  ErrorRow killing{111700, Cascade, "ZGlobalActionKill::Execute() Error  \n\t (ZCOREGLOBALACTIONKILL_EXECUTE)"};
  /* Action.cpp does not name this row but arrives at its number: Arm is 1121, times 100 is 112100. */
  ErrorRow arming{112100, Cascade,
                  "ZInputActionArm::Execute() Error  \n\t Arm command failed. (ZCOREINPUTACTIONARM_EXECUTE)"};
  ErrorRow starting{112200, Cascade,
                    "ZInputActionStart::Execute() Error  \n\t Start command failed. (ZCOREINPUTACTIONSTART_EXECUTE)"};
  ErrorRow sampling{
      112300, Cascade,
      "ZInputActionSample::Execute() Error  \n\t Sample command failed. (ZCOREINPUTACTIONSAMPLE_EXECUTE)"};
  ErrorRow stopping{112400, Cascade,
                    "ZInputActionStop::Execute() Error  \n\t Stop command failed. (ZCOREINPUTACTIONSTOP_EXECUTE)"};
  ErrorRow disarming{
      112500, Cascade,
      "ZInputActionDisarm::Execute() Error  \n\t Disarm command failed. (ZCOREINPUTACTIONDISARM_EXECUTE)"};
  /* The group kinds have numbers of their own, so a failed GroupStart, 113100, differs from a
     failed Start, 112200. */
  ErrorRow startingGroup{
      113100, Cascade,
      "ZOutputActionStart::Execute() Error  \n\t Start command failed. (ZCOREOUTPUTACTIONSTART_EXECUTE)"};
  ErrorRow samplingGroup{
      113200, Cascade,
      "ZOutputActionSample::Execute() Error  \n\t Sample command failed. (ZCOREOUTPUTACTIONSAMPLE_EXECUTE)"};
  ErrorRow stoppingGroup{
      113300, Cascade, "ZOutputActionStop::Execute() Error  \n\t Stop command failed. (ZCOREOUTPUTACTIONSTOP_EXECUTE)"};
} actionError;
