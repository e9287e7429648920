#include "protocol/ClientInfo.h"

#include "protocol/ClientInfoErrors.h"

extern const Catalogue clientInfoCatalogue{clientInfoError};

int ZTarnClientInfo::ReadObject(ZArchive& archive) {
  const int failed = SettingsRecord::ReadObject(archive);
  if (applicationIntent < 1 || applicationIntent > 4) applicationIntent = 0;
  return failed;
}
