/*
 * Holds the error rows that function calls, evaluations and their groups push while a failure
 * passes up. They stand in a header because inline methods of the call use them too.
 */
#pragma once

#include "foundation/Catalogue.h"

/* A number is the trace id of its class times 100 plus an index: 1086 gives 108600 to 108602. */
inline constexpr struct CallErrors {
  ErrorRow resetting{108600, Cascade, "ZEngineFunctionCall::Reset() Error  \n\t (ZCOREENGINEFUNCTIONCALL_RESET)"};
  ErrorRow validating{108601, Cascade,
                      "ZEngineFunctionCall::Validate() Error  \n\t (ZCOREENGINEFUNCTIONCALL_VALIDATE)"};
  ErrorRow executing{108602, Cascade, "ZEngineFunctionCall::Execute() Error  \n\t (ZCOREENGINEFUNCTIONCALL_EXECUTE)"};
  ErrorRow carryingUpdate{108700, Cascade,
                          "ZEngineOperation::CarryUpdate() Error  \n\t (ZCOREENGINEOPERATION_CARRYUPDATE)"};
  ErrorRow evaluating{108800, Cascade, "ZEngineEvaluation::Execute() Error  \n\t (ZCOREENGINEEVALUATION_EXECUTE)"};
  ErrorRow sampling{108900, Cascade,
                    "ZEngineEvaluationGroup::Sample() Error  \n\t (ZCOREENGINEEVALUATIONGROUP_SAMPLE)"};
} callError;
