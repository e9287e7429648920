/*
 * Sends hardware and fault events to a TarnWinObserver and compares the notices it passes to its
 * callback with the expected ones. The fixture gathers these notices in a list that Hear empties
 * before it sends an event, so a comparison covers a single event. The observer lives as long as
 * the test and remembers earlier configurations, so the expected notices depend on the order of
 * the events before them.
 */
#include "apps/tarn/Observer.h"

#include <gtest/gtest.h>

#include "core/HardwareEvent.h"
#include "foundation/ErrorHandler.h"
#include "foundation/Raise.h"

namespace tarn {

// GoogleTest finds this function through the namespace of Notice, so it has to stay in tarn and
// outside the unnamed namespace. Failed comparisons then show the fields of a notice.
void PrintTo(const Notice& notice, std::ostream* out) {
  *out << notice.kind << ' ' << notice.what << " '" << notice.text << "' " << notice.counts[0] << ' '
       << notice.counts[1];
}

namespace {

using Notices = std::vector<Notice>;

struct Observer : testing::Test {
  Notices Hear(const ZCoreEvent& event) {
    notices.clear();
    observer.OnCoreEvent(event);
    return notices;
  }
  Notices HearOf(const char* device, const std::string& parts) {
    return Hear(ZCoreDeviceHardwareConfigurationChangeEvent(device, "<Configuration>" + parts + "</Configuration>"));
  }

  // Declared before the observer, whose callback fills it, so that it is built earlier and
  // destroyed later.
  Notices notices;
  TarnWinObserver observer{[this](Notice notice) { notices.push_back(std::move(notice)); }};
};

std::string Controller(const std::string& identity, const std::string& cameras = "") {
  return "<Controller><Identity>" + identity + "</Identity>" + cameras + "</Controller>";
}
std::string Camera(const std::string& identity) { return "<Camera><Identity>" + identity + "</Identity></Camera>"; }
std::string Probe(const std::string& identity) { return "<Probe><Identity>" + identity + "</Identity></Probe>"; }

// The order of the two numbers depends on the kind: controllers before cameras, wands before
// TesselProbes.
Notice Counts(Notice::Kind kind, int first, int second) { return {.kind = kind, .counts = {first, second}}; }

// The observer tells configurations apart by the name of the device; one from another device
// yields no notice.
constexpr char network[] = "Z-Network driver", probes[] = "Probe feedback driver";

}  // namespace

TEST_F(Observer, TellsWhichControllersAndCamerasComeAndGo) {
  // Camera 2 is listed twice but told and counted once, hence 1 controller and 2 cameras.
  EXPECT_EQ(HearOf(network, Controller("A", Camera("1") + Camera("2") + Camera("2"))),
            (Notices{{Notice::Found, "A", Notice::Controller},
                     {Notice::Found, "1", Notice::Camera},
                     {Notice::Found, "2", Notice::Camera},
                     Counts(Notice::NetworkCounts, 1, 2)}));
  // A and camera 2 were known before, so just the differences are told, what is found ahead of
  // what is lost.
  EXPECT_EQ(HearOf(network, Controller("A", Camera("2")) + Controller("B")),
            (Notices{{Notice::Found, "B", Notice::Controller},
                     {Notice::Lost, "1", Notice::Camera},
                     Counts(Notice::NetworkCounts, 2, 1)}));
  EXPECT_EQ(HearOf(network, Controller("C", Camera("2")) + Controller("B")),
            Notices{Counts(Notice::NetworkCounts, 2, 1)})
      << "one in the place of another is no news";
  EXPECT_EQ(HearOf("Another driver", Controller("D")), Notices{});
}

TEST_F(Observer, TellsProbesApartByTheirIdentities) {
  // The start of the identity decides the kind: WPX is a wand, ZWP a TesselProbe. ABC1 fits
  // neither, so four probes are counted as 1 and 2.
  EXPECT_EQ(HearOf(probes, Probe("WPX1") + Probe("ZWP1") + Probe("ZWP2") + Probe("ABC1")),
            (Notices{{Notice::Found, "WPX1", Notice::Wand},
                     {Notice::Found, "ZWP1", Notice::TesselProbe},
                     {Notice::Found, "ZWP2", Notice::TesselProbe},
                     Counts(Notice::ProbeCounts, 1, 2)}));
  EXPECT_EQ(HearOf(probes, Probe("ZWP2")), (Notices{{Notice::Lost, "WPX1", Notice::Wand},
                                                    {Notice::Lost, "ZWP1", Notice::TesselProbe},
                                                    Counts(Notice::ProbeCounts, 0, 1)}));
}

TEST_F(Observer, ADamagedConfigurationChangesNothing) {
  struct Case {
    const char* device;
    std::string configuration;
    int code;
  };
  // The code depends on the device and on whether the XML cannot be parsed or lacks an expected
  // element. Controller B has an identity, yet the nameless camera inside it spoils the whole
  // configuration, so B is not told either.
  const Case cases[] = {{network, "<Configuration>", 1240201},
                        {network, "<Other/>", 1240202},
                        {network, "<Configuration><Controller/></Configuration>", 1240202},
                        {network, "<Configuration>" + Controller("B", "<Camera/>") + "</Configuration>", 1240202},
                        {probes, "", 1240203},
                        {probes, "<Other/>", 1240204},
                        {probes, "<Configuration><Probe/></Configuration>", 1240204}};
  HearOf(network, Controller("A"));
  for (const Case& damaged : cases) {
    EXPECT_EQ(Hear(ZCoreDeviceHardwareConfigurationChangeEvent(damaged.device, damaged.configuration)), Notices{});
    EXPECT_EQ(GetErrorHandler().GetRootError(), damaged.code) << damaged.configuration;
  }
  // The observer must still know A from before the damaged configurations. Had one of them cleared
  // its memory, A would be found a second time here.
  EXPECT_EQ(HearOf(network, Controller("A")), Notices{Counts(Notice::NetworkCounts, 1, 0)});
}

TEST_F(Observer, ReportsEarlyFaultsThatNobodyHasIgnoredAndTellsTheOthersOnce) {
  Raise(1240202, nullptr, {{"missingElement", "<Identity>"}});
  const ZCoreIgnoredFaultEvent ignored;
  Raise(1240203);
  const ZCoreDeviceFaultEvent fault("A driver");
  // The root error is reset before the observer hears either event, so the texts below must come
  // from what the events took along when they were built.
  GetErrorHandler().SetRootError(0, "");

  ASSERT_EQ(Hear(ignored).size(), 1U);
  EXPECT_EQ(notices[0].kind, Notice::ToleratedFault);
  EXPECT_NE(notices[0].text.find("element <Identity> is missing."), std::string::npos) << notices[0].text;
  ASSERT_EQ(Hear(fault).size(), 1U);
  EXPECT_EQ(notices[0].kind, Notice::CoreFault);
  EXPECT_NE(notices[0].text.find("not well-formed"), std::string::npos) << notices[0].text;
  EXPECT_NE(notices[0].text.find("1240205:1240203"), std::string::npos) << notices[0].text;
  // Before this call a device fault is told as CoreFault, afterwards as ToleratedFault. Having
  // been told as CoreFault does not silence it: the same event is told once more in its new kind
  // and then no longer.
  observer.ClearReplayFlag();
  ASSERT_EQ(Hear(fault).size(), 1U);
  EXPECT_EQ(notices[0].kind, Notice::ToleratedFault);
  EXPECT_EQ(Hear(fault), Notices{});
  EXPECT_EQ(Hear(ignored), Notices{});
}

}  // namespace tarn
