/*
 * Checks how settings are parsed and looked up; the last value of a repeated name counts.
 */
#include "core/ServerSettings.h"

#include <gtest/gtest.h>

TEST(ServerSettings, AreAListForEachName) {
  // Lines without "=" are skipped, and only the first "=" separates.
  const ServerSettings settings = ParseServerSettings("A comment\r\nPort=1\r\nPath = a=b \nPort=2\n\nEmpty=");
  EXPECT_EQ(settings, (ServerSettings{{"Port", {"1", "2"}}, {"Path", {"a=b"}}, {"Empty", {""}}}));
  EXPECT_EQ(GetSetting(settings, "Port", "3"), "2");
  EXPECT_EQ(GetSetting(settings, "port", "3"), "3");
}

TEST(ServerSettings, AreInstalled) { EXPECT_EQ(GetSetting(GetServerSettings(), "Public TCP interface port"), "50505"); }
