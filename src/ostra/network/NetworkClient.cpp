#include "ostra/network/NetworkClient.h"

#include "foundation/Catalogue.h"
#include "foundation/Raise.h"

namespace {

constexpr struct {
  ErrorRow takesNoControllers{34900, Root,
                              "ZOstraDriverNetworkClient::AddController(): Error  \n\t This class does not take "
                              "controllers. (ZOSTRADRIVERNETWORKCLIENT_ADDCONTROLLER_NOTIMPLEMENTED)"};
  ErrorRow takesNoCameras{34901, Root,
                          "ZOstraDriverNetworkClient::AddCamera(): Error  \n\t This class does not take cameras. "
                          "(ZOSTRADRIVERNETWORKCLIENT_ADDCAMERA_NOTIMPLEMENTED)"};
  ErrorRow takesNoProbes{34902, Root,
                         "ZOstraDriverNetworkClient::AddProbe(): Error  \n\t This class does not take probes. "
                         "(ZOSTRADRIVERNETWORKCLIENT_ADDPROBE_NOTIMPLEMENTED)"};
  ErrorRow takesNoDriverProxies{34903, Root,
                                "ZOstraDriverNetworkClient::AddDriverProxy(): Error  \n\t This class does not take "
                                "driver proxies. (ZOSTRADRIVERNETWORKCLIENT_ADDDRIVERPROXY_NOTIMPLEMENTED)"};
} error;

constexpr std::int32_t traceId = 349;
constexpr TraceNames names[] = {{traceId, "ZOstraDriverNetworkClient"}};

}  // namespace

extern const Catalogue networkClientCatalogue{error, names};

int ZOstraDriverNetworkClient::AddController(const ZSystemInfoController&) {
  return Raise(error.takesNoControllers, this);
}
int ZOstraDriverNetworkClient::AddCamera(const ZSystemInfoCamera&) { return Raise(error.takesNoCameras, this); }
int ZOstraDriverNetworkClient::AddProbe(const ZSystemInfoProbe&) { return Raise(error.takesNoProbes, this); }
int ZOstraDriverNetworkClient::AddDriverProxy(const ZSystemInfoDriver&) {
  return Raise(error.takesNoDriverProxies, this);
}
