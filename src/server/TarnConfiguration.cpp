#include "server/TarnConfiguration.h"

#include "foundation/Raise.h"
#include "net/MessageErrors.h"
#include "server/ServerErrors.h"
#include "server/ServerTrace.h"

namespace {

constexpr const auto& error = serverError.discovery;

}  // namespace

ZTarnConfiguration::ZTarnConfiguration(ZSocketSet& socketSet)
    : ZEchoResponder({.name = "Tarn UDP configuration connection",
                      .port = 10002,
                      .requestGroup = "225.0.0.39",
                      .replyGroup = "225.0.0.40"},
                     Codes::Of(error, discovery_trace::id, error.openingSocket, messageError.notForConfiguration),
                     socketSet) {}

int ZTarnConfiguration::OnEchoRouteVersion2(const std::string& remote, const std::string& config) {
  // Both addresses end up in the routing table of this machine, where a wrong route cuts a host off. So a client may
  // only ask for a route to itself, through the adapter over which its request has come.
  if (remote != GetSenderAddress() || !ZSocket::IsValidIpAddress(config) || !HasComeOver(config))
    return Raise(error.malformedRouteVersion2, this);
  if (!m_ferryHelper.RequestRoute(remote, config)) return 0;
  Push(error.addingRoute, this);
  return Push(error.routingVersion2, this);
}
