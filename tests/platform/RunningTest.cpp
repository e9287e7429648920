/*
 * Checks what concerns a whole process or thread: requests to end it, the place of a single
 * instance, and raised priority. The tests run such code in a forked child and judge it by its
 * exit code, so a signal or a changed priority does not touch the test program.
 */
#include <gtest/gtest.h>
#include <sched.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <semaphore>
#include <thread>

#include "platform/EndRequests.h"
#include "platform/Priority.h"
#include "platform/SingleInstance.h"

namespace {

// What a program does from its first line on, in a process of its own: its exit code, or 128 + the signal that ended
// it.
template <class Program>
int ExitCodeOf(Program&& program) {
  // _exit keeps the child from returning into the test framework and running the remaining tests a
  // second time.
  const pid_t child = fork();
  if (child == 0) _exit(program());
  int status = 0;
  waitpid(child, &status, 0);
  return WIFEXITED(status) ? WEXITSTATUS(status) : 128 + WTERMSIG(status);
}

}  // namespace

TEST(EndRequests, AreTakenOneByOneAndNeverEndTheProgram) {
  EXPECT_EQ(ExitCodeOf([] {
              std::signal(SIGHUP, SIG_IGN);  // as after nohup
              platform::HoldEndRequests();
              // Nobody watches yet: the request has to be kept for the watch below. Without the
              // hold it would end the child, with code 128 + 15 = 143.
              kill(getpid(), SIGTERM);
              std::counting_semaphore<> requests(0);
              {
                const platform::EndRequests watch([&] { requests.release(); });
                requests.acquire();
                kill(getpid(), SIGINT);
                requests.acquire();
                // It was ignored from the start and must stay so; a request left over after the
                // watch would give exit code 1.
                kill(getpid(), SIGHUP);
              }
              return requests.try_acquire() ? 1 : 0;
            }),
            0);
}

TEST(EndRequests, AReaderThatHasGoneEndsNothing) {
  EXPECT_EQ(ExitCodeOf([] {
              int ends[2];
              if (pipe(ends) != 0) return 1;
              platform::HoldEndRequests();
              close(ends[0]);
              // Writing to a pipe without a reader raises SIGPIPE, which by default ends the
              // process. Here the call has to fail instead.
              return write(ends[1], "", 1) == -1 ? 0 : 1;
            }),
            0);
}

TEST(SingleInstance, ItsPlaceIsFreeAgainOnceItHasEndedOrGivenUp) {
  // Gives 1 for the first instance and 0 for a later one, not the usual success code.
  const auto isFirst = [] {
    const platform::SingleInstance instance("A test");
    return instance ? 1 : 0;
  };
  EXPECT_EQ(ExitCodeOf(isFirst), 1);
  platform::SingleInstance instance("A test");
  ASSERT_TRUE(instance);
  EXPECT_EQ(ExitCodeOf(isFirst), 0);
  EXPECT_EQ(ExitCodeOf([] { return platform::SingleInstance("A test 2") ? 1 : 0; }), 1);
  instance.GiveUp();
  EXPECT_EQ(ExitCodeOf(isFirst), 1);
}

TEST(Priority, AThreadThatNeverWaitsLosesIt) {
  constexpr int notAllowed = 77;
  // The policy may come with the reset flag added, which has to be taken off before comparing.
  const auto isRaised = [] { return (sched_getscheduler(0) & ~SCHED_RESET_ON_FORK) == SCHED_RR; };
  const int result = ExitCodeOf([&] {
    if (platform::RaiseThreadPriority(50)) return notAllowed;
    bool isInherited = true;
    // A thread started by the raised one must begin without its priority.
    std::thread([&] { isInherited = isRaised(); }).join();
    if (!isRaised() || isInherited) return 1;
    // Uses the processor without a pause until the priority is taken away; if it never were, the
    // test would hang here.
    while (isRaised()) {
    }
    return 0;
  });
  if (result == notAllowed) GTEST_SKIP() << "no right to raise a priority";
  EXPECT_EQ(result, 0);
}
