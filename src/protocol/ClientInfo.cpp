#include "protocol/ClientInfo.h"

#include "foundation/Catalogue.h"

namespace {

constexpr ErrorRow errors[] = {
    {134100, Cascade, "ZTarnClientInfo::ReadObject() Error  \n\t (ZTARNCLIENTINFO_READOBJECT)"},
    {134101, Cascade, "ZTarnClientInfo::WriteObject() Error  \n\t (ZTARNCLIENTINFO_WRITEOBJECT)"}};

}  // namespace

extern const Catalogue clientInfoCatalogue{errors};

int ZTarnClientInfo::ReadObject(ZArchive& archive) {
  const int failed = SettingsRecord::ReadObject(archive);
  if (applicationIntent < 1 || applicationIntent > 4) applicationIntent = 0;
  return failed;
}
