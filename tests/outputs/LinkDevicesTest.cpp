#include "outputs/LinkDevices.h"

#include <gtest/gtest.h>

#include "acquisition/Core.h"
#include "core/DocumentNamespaces.h"
#include "peers/Connection.h"
#include "peers/Misdeeds.h"

namespace {

DeviceMakers Makers() {
  DeviceMakers makers;
  AddLinkDevices(makers);
  return makers;
}

struct LinkDevices : testing::Test {
  // What the client gets while the core runs.
  std::string Receive(peers::Connection& client, std::size_t count) {
    std::string received;
    for (int turns = 0; received.size() < count && turns < 1000; ++turns) {
      EXPECT_EQ(core.Go(), 0);
      received += client.Receive(count - received.size(), 5);
    }
    return received;
  }
  ZCore core{"Tarn for tests", Makers(), {{"Static TCP interface port", {"2006"}}}};
};

const std::string refusal = "Error: unknown command.\r\n";

}  // namespace

TEST_F(LinkDevices, CanAllBeEnabledWithAnySettings) {
  std::string document = std::string("<Initialisation xmlns=\"") + initialisationNamespace + "\"><Input/>";
  const auto add = [&](const std::string& section, std::initializer_list<const char*> identities) {
    document += "<" + section + ">";
    for (const char* identity : identities) {
      document.append("<").append(section).append("Device id=\"").append(identity).append("\"><Identity>");
      document.append(identity).append("</Identity><Settings><Any>1</Any></Settings></").append(section);
      document += "Device>";
    }
    document += "</" + section + ">";
  };
  add("Output", {"File output driver", "Catman output driver", "Static TCP interface output driver",
                 "Public TCP interface output driver"});
  add("Control", {"Bridge control driver", "Catman control driver", "Public TCP interface control driver"});
  add("Feedback", {"Static TCP interface feedback driver"});

  std::string initialisation = document + "</Initialisation>", description;
  EXPECT_EQ(core.InitialiseActivate(initialisation, 0), 0);
  EXPECT_EQ(core.GetStateName(), "READY") << initialisation;
  EXPECT_EQ(core.Describe(description), 0);
  EXPECT_EQ(core.Disable(), 0);

  // Nobody measures for a file that stays empty.
  initialisation =
      document +
      "<Engine><Path>buffered</Path><OutputChannelGroup><OutputChannel id=\"o\" device=\"File output "
      "driver\" nr=\"0\"><Source ref=\"i\"/></OutputChannel></OutputChannelGroup></Engine></Initialisation>";
  core.InitialiseActivate(initialisation, 0);
  EXPECT_EQ(core.GetStateName(), "ERROR");
  core.Kill();
}

TEST_F(LinkDevices, APublicClientIsToldThatItsCommandsAreUnknown) {
  peers::Connection client(50505);
  ASSERT_TRUE(client.Send("start\r\n\r\nsta"));
  EXPECT_EQ(Receive(client, refusal.size()), refusal);
  ASSERT_TRUE(client.Send("rt\n"));
  EXPECT_EQ(Receive(client, refusal.size()), refusal) << "the connection stays";
}

TEST_F(LinkDevices, WhatClientsDoStopsNobody) {
  auto misdeeds = peers::TextMisdeeds();
  misdeeds.push_back({"a line to a port that only sends", "hello\n"});
  for (const std::uint16_t port : {50505, 2006}) {
    for (const auto& [name, bytes] : misdeeds) {
      // The port is free again as soon as the core has seen that the last client is gone.
      auto client = std::make_unique<peers::Connection>(port);
      for (int i = 0; i < 1000 && !client->IsOpen(); ++i) {
        EXPECT_EQ(core.Go(), 0);
        client = std::make_unique<peers::Connection>(port);
      }
      ASSERT_TRUE(client->Send(bytes)) << port << " before: " << name;
      for (int i = 0; i < 20; ++i) ASSERT_EQ(core.Go(), 0) << name;
      EXPECT_EQ(core.GetStateName(), "IDLE") << name;
    }
  }
}
