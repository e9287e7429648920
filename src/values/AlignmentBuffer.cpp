#include "values/AlignmentBuffer.h"

namespace {

using namespace alignment;
constexpr TraceNames names[] = {{traceId,
                                 "ZAlignmentBuffer",
                                 {{AskingIfFull, "IsBufferFull()"},
                                  {Disabling, "DisableGroup()"},
                                  {Pushing, "PushBack()"},
                                  {StandingIn, "PushBack() - create invalid cycle"},
                                  {Aligning, "GetAlignedCycle()"}}}};

}  // namespace

extern const Catalogue alignmentBufferCatalogue{alignmentError, names};
