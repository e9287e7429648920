#include "foundation/Catalogue.h"

namespace {

// Nothing raises these: the diagnostics tools learn from this program's catalogue what they mean in older logs.
constexpr struct {
  ErrorRow noResources{3500, Root,
                       "ZThread::Create() Error  \n\t Cannot launch thread because of insufficient system resources. "
                       "(ZTHREAD_CREATE_NORESOURCES)"};
  ErrorRow invalidLaunch{3501, Root,
                         "ZThread::Create() Error  \n\t Cannot launch thread. This error should never occur. "
                         "(ZTHREAD_CREATE_INVALID)"};
  ErrorRow launchNotPermitted{3502, Root,
                              "ZThread::Create() Error  \n\t Cannot launch thread for lack of permissions. "
                              "(ZTHREAD_CREATE_NOPERMISSION)"};
  ErrorRow launchFailed{
      3503, Root, "ZThread::Create() Error  \n\t Cannot launch thread for unknown reasons. (ZTHREAD_CREATE_UNKNOWN)"};
  ErrorRow priorityNotSupported{3504, Root,
                                "ZThread::Create() Error  \n\t Cannot set thread priority because the threading "
                                "library does not support it. (ZTHREAD_CREATE_SETPRIORITY_INVALID)"};
  ErrorRow invalidPriority{3505, Root,
                           "ZThread::Create() Error  \n\t Cannot set thread priority. This error should never occur. "
                           "(ZTHREAD_CREATE_SETPRIORITY_INVALID)"};
  ErrorRow priorityNotPermitted{3506, Root,
                                "ZThread::Create() Error  \n\t Cannot set thread priority because the process does not "
                                "have the required permissions. (ZTHREAD_CREATE_SETPRIORITY_NOPERMISSION)"};
  ErrorRow priorityFailed{3507, Root,
                          "ZThread::Create() Error  \n\t Cannot set thread priority for unknown reasons. "
                          "(ZTHREAD_CREATE_SETPRIORITY_UNKNOWN)"};
  ErrorRow noSuchThread{3508, Root, "ZThread::Join() Error  \n\t No such thread. (ZTHREAD_JOIN_INVALID)"};
  ErrorRow notJoinable{3509, Root,
                       "ZThread::Join() Error  \n\t Thread has been detached or another thread is already waiting on "
                       "its termination.(ZTHREAD_JOIN_INACCESSIBLE)"};
  ErrorRow joinsItself{3510, Root, "ZThread::Join() Error  \n\t Cannot join thread in self. (ZTHREAD_JOIN_SELF)"};
  ErrorRow joinFailed{3511, Root,
                      "ZThread::Join() Error  \n\t Cannot join thread for unknown reasons. (ZTHREAD_JOIN_UNKNOWN)"};
  ErrorRow noPriorityBounds{3512, Root,
                            "ZThread::Create() Error  \n\t Cannot get thread priority because the threading library "
                            "does not support it. (ZTHREAD_CREATE_GETPRIORITYBOUNDS_NOTSUPPORTED)"};
  ErrorRow noAttributes{3513, Root,
                        "ZThread::Create() Error  \n\t Cannot initialise thread attributes. (ZTHREAD_CREATE_ATTRINIT)"};
  ErrorRow noSchedulingParameters{3514, Root,
                                  "ZThread::Create() Error  \n\t  Cannot set scheduling parameters for thread. "
                                  "(ZTHREAD_CREATE_ATTRSETSCHEDPARAM)"};
  ErrorRow noSchedulingPolicy{3515, Root,
                              "ZThread::Create() Error  \n\t Cannot set scheduling policy for thread. "
                              "(ZTHREAD_CREATE_ATTRSETSCHEDPOLICY)"};
} error;

}  // namespace

extern const Catalogue threadCatalogue{error};
