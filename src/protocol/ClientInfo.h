#pragma once

#include <cstdint>
#include <string>

#include "archive/Settings.h"
#include "protocol/ClientInfoErrors.h"

// How a client presents itself when it connects: an archive with this record is the description in its manifest.
class ZTarnClientInfo : public Settings<ZTarnClientInfo, 1341, "ZTarnClientInfo"> {
 public:
  std::int32_t applicationIdentifier = 0;
  std::string applicationDisplayName = "Undefined";
  std::string applicationVersion = "Undefined";
  std::int32_t applicationIntent = 0;  // 1 to 4, or 0 for none of these
  std::string clientVersion;           // of the client library
  std::string clientIpAddress;

  static constexpr SettingsErrors errors{clientInfoError.reading, clientInfoError.writing};
  static void Members(auto& io) {
    io("ApplicationIdentifier", &Self::applicationIdentifier);
    io("ApplicationDisplayName", &Self::applicationDisplayName);
    io("ApplicationVersion", &Self::applicationVersion);
    io("ApplicationIntent", &Self::applicationIntent);
    io("ClientVersion", &Self::clientVersion);
    io("ClientIpAddress", &Self::clientIpAddress);
  }

  int ReadObject(ZArchive& archive) override;
};
