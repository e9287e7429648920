/*
 * Tests the switches and the life of a service, with Ferry as the example and, in the last tests,
 * a small class within this process. Each Ferry test has a folder that stands for a machine. The
 * command lays parts of it over /etc and /dev in a mount namespace of its own, so that unit files
 * and log messages land in that folder instead of in the real system, and the test reads them
 * there.
 */
#include "services/wrapper/NTService.h"

#include <gtest/gtest.h>
#include <sys/socket.h>
#include <sys/un.h>
#include <unistd.h>

#include <csignal>

#include "foundation/Stopwatch.h"
#include "support/CameraNetwork.h"

namespace {

namespace fs = std::filesystem;

// A machine of its own for a service: an installation, a folder for the units, and a system log.
class Service : public testing::Test {
 protected:
  Service() {
    // The space and the percent sign in the name put the unit file to the test: the path must be
    // quoted and the sign doubled, because systemd takes a single one for the start of a
    // specifier.
    for (const char* folder : {"My 100%/bin", "units", "dev"}) fs::create_directories(m_machine / folder);
    fs::copy(Installed("bin/Ferry"), m_program);
    fs::copy(Installed("settings"), m_machine / "My 100%/settings");
    sockaddr_un address{AF_UNIX, {}};
    (m_machine / "dev/log").copy(address.sun_path, sizeof address.sun_path - 1);
    EXPECT_EQ(bind(m_log, reinterpret_cast<sockaddr*>(&address), sizeof address), 0);
  }
  ~Service() override { close(m_log); }

  std::string Command(const std::string& arguments = "", const std::string& unitsMode = "rw") const {
    // Mounting needs root, which -r gives within a user namespace. The new /dev holds nothing but
    // the log socket, and exec puts Ferry in the shell's place, so no shell stays between it and
    // its caller.
    return "unshare -rm sh -c 'mount -t tmpfs none /etc && mkdir -p /etc/systemd/system && mount --bind -o " +
           unitsMode + " " + m_machine / "units" + " /etc/systemd/system && mount --bind " + m_machine / "dev" +
           " /dev && exec \"" + m_program + "\" " + arguments + "'";
  }

  // The exit code, and what it prints to its standard output.
  std::string Run(const std::string& argument, const std::string& unitsMode = "rw") const {
    Program program(Command(argument + " >printed", unitsMode));
    const int exitCode = program.GetExitCode();
    return std::to_string(exitCode) + ": " + program.GetFolder().Read("printed");
  }

  // "<priority>text" of each new line; daemon.info is 30, daemon.err 27.
  std::vector<std::string> Logged() const {
    std::vector<std::string> lines;
    char buffer[512];
    // MSG_DONTWAIT ends the loop once the socket is empty, so each call gives what has come since
    // the one before.
    for (ssize_t count; (count = recv(m_log, buffer, sizeof buffer, MSG_DONTWAIT)) > 0;) {
      const std::string line(buffer, static_cast<std::size_t>(count));
      EXPECT_NE(line.find(" Ferry Service["), std::string::npos) << line;
      lines.push_back(line.substr(0, 4) + line.substr(line.find("]: ") + 3));
    }
    return lines;
  }

  using Lines = std::vector<std::string>;
  support::TemporaryFolder m_machine;
  const std::string m_program = m_machine / "My 100%/bin/Ferry";
  const std::string m_link = m_machine / "units/multi-user.target.wants/zcamera-ferry.service";
  const int m_log = socket(AF_UNIX, SOCK_DGRAM | SOCK_CLOEXEC, 0);
};

struct Small : CNTService {
  Small() : CNTService({"Small", "", "small", ""}) {}
  // The signal comes while the service is still starting, before Run() is entered.
  bool OnInit() override { return !stopsEarly || kill(getpid(), SIGTERM) == 0; }
  void Run() override {
    while (stopsEarly && IsRunning()) SleepMilliseconds(1);
  }
  void OnPause() override { heard += "pause "; }
  void OnShutdown() override { heard += "shutdown "; }
  bool OnUserControl(std::uint32_t control) override {
    heard += std::to_string(control) + " ";
    return true;
  }
  bool stopsEarly = false;
  std::string heard;
};

}  // namespace

TEST_F(Service, IsInstalledAndRemoved) {
  EXPECT_EQ(Run("-v"), "0: Ferry Service Version 1.0\nThe service is not installed\n");
  EXPECT_EQ(Run("-u"), "0: Ferry Service is not installed\n");
  EXPECT_EQ(Run("-I"), "0: Ferry Service installed\n");
  EXPECT_EQ(m_machine.Read("units/zcamera-ferry.service"),
            "[Unit]\nDescription=Handles the Halden network configuration between Tarn and the camera system.\n\n"
            "[Service]\nExecStart=\"" +
                m_machine / "My 100%%/bin/Ferry" +
                "\"\nRestart=always\nRestartSec=2\n\n[Install]\nWantedBy=multi-user.target\n");
  EXPECT_EQ(fs::read_symlink(m_link), "/etc/systemd/system/zcamera-ferry.service");
  EXPECT_EQ(Run("-i"), "1: Ferry Service is already installed\n");
  EXPECT_EQ(Run("-V"), "0: Ferry Service Version 1.0\nThe service is currently installed\n");

  // The units are mounted read-only here, which gives error 30, EROFS, and that number is also the
  // exit code.
  EXPECT_EQ(Run("-u", "ro"), "30: Could not remove Ferry Service. Error 30\n");
  EXPECT_EQ(Run("-u"), "0: Ferry Service removed. (You must delete the file (" + m_program + ") yourself.)\n");
  // The link points to a path that holds the unit only inside the namespace. From out here
  // fs::exists() would miss a link left behind, so the link itself is looked at.
  EXPECT_FALSE(fs::exists(m_machine / "units/zcamera-ferry.service") || fs::is_symlink(m_link));
  // The removal without a service and the second installation leave no entry.
  EXPECT_EQ(Logged(), (Lines{"<30>The Ferry Service service was installed.",
                             "<27>The Ferry Service service could not be removed.",
                             "<30>The Ferry Service service was removed."}));
}

TEST_F(Service, IsInstalledAnewFromAnotherPlace) {
  // A unit that starts a program elsewhere does not count as installed, and is written anew.
  m_machine.Write("units/zcamera-ferry.service", "[Service]\nExecStart=\"/gone/bin/Ferry\"\n");
  EXPECT_EQ(Run("-i"), "0: Ferry Service installed\n");
  EXPECT_NE(m_machine.Read("units/zcamera-ferry.service").find("\nExecStart=\"" + m_machine / "My 100%%/bin/Ferry\"\n"),
            std::string::npos);
}

TEST_F(Service, FailedInstallationLeavesNothing) {
  EXPECT_EQ(Run("-i", "ro"), "30: Ferry Service failed to install. Error 30\n");
  // A plain file where the folder of links belongs gives error 17, EEXIST. It must be the one
  // entry left, so no unit stays behind.
  m_machine.Write("units/multi-user.target.wants", "no folder");
  EXPECT_EQ(Run("-i"), "17: Ferry Service failed to install. Error 17\n");
  EXPECT_EQ(std::distance(fs::directory_iterator(m_machine / "units"), {}), 1);
  EXPECT_EQ(Logged(), Lines{});
}

TEST_F(Service, WritesItsCatalogue) {
  Program dump(Command("-d"));
  EXPECT_EQ(dump.GetExitCode(), 0);
  EXPECT_TRUE(dump.Says("Please wait. \nDumping error map...\nDumping root error map...\nDone.\n"));
  EXPECT_NE(dump.GetFolder().Read("FerryServiceErrorCodes.lmx"), "");
  for (const char* line : {"\n3515;0;ZThread::Create()", "\n93006;0;FerryHelper::TestNetworkConnection(): Error \xA7"})
    EXPECT_NE(dump.GetFolder().Read("ErrorMap.csv").find(line), std::string::npos) << line;

  // No file can be created in /proc, so the dump has to fail.
  EXPECT_EQ(Program("-C /proc '" + m_program + "' -d").GetExitCode(), 1);
}

TEST_F(Service, RunsOnceAndStopsWhenAsked) {
  // An argument that is no switch runs the service. The constructor returns when Ferry is ready,
  // so the second start is sure to meet a running one.
  support::FerryProgram first(Command("no-switch"));
  EXPECT_EQ(Run(""), "1: ");
  EXPECT_EQ(first.End(), 0);
  EXPECT_NE(m_machine.Read("My 100%/bin/Ferry.log"), "");
  EXPECT_EQ(Logged(), (Lines{"<30>The service was started.", "<27>The initialization process failed.",
                             "<30>The service was stopped."}));
}

TEST(NTService, FailsWhenRunReturnsUnasked) { EXPECT_EQ(Small().Main(0, nullptr), 1); }

TEST(NTService, KeepsAStopThatComesDuringTheStart) {
  Small service;
  service.stopsEarly = true;
  // If the early stop were forgotten, Run() would loop without end and Main() would not return.
  EXPECT_EQ(service.Main(0, nullptr), 0);
  EXPECT_EQ(service.GetState(), CNTService::State::Stopped);
}

TEST(NTService, HandsControlsToTheirHooks) {
  Small service;
  // As in Windows, 2 is pause, 5 is shutdown, and codes from 128 on are the service's own.
  for (const unsigned control : {2, 5, 128, 200}) service.Handler(control);
  EXPECT_EQ(service.heard, "pause shutdown 128 200 ");
}
