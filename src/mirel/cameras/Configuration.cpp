/*
 * Sets up the responder through which cameras find the server, and supplies what is particular to
 * it: names, port, groups, error codes and trace texts. The base class ZEchoResponder does the
 * receiving and answering, and calls back here for routes of version 2. Those are checked for
 * completeness and otherwise ignored, so no state is kept here.
 */
#include "mirel/cameras/Configuration.h"

#include "foundation/Raise.h"
#include "net/MessageErrors.h"

namespace {

// Only malformedRouteVersion2 is used by name below. The whole table also goes to the base class
// by way of Codes::Of, so a row that seems idle here may still be reported from there.
constexpr struct {
  ErrorRow reactingToPending{217000, Cascade,
                             "ZMirelConfiguration::ReactToAllPendingEvents(): Error  \n\t "
                             "(ZMIRELCONFIGURATION_ERROR_REACTTOALLPENDINGEVENTS)"};
  ErrorRow noConnection{217001, Root,
                        "ZMirelConfiguration::ReactToAllPendingEvents(): Error  \n\t No connection. "
                        "(ZMIRELCONFIGURATION_REACTTOALLPENDINGEVENTS_NOCONNECTION)"};
  ErrorRow reacting{217002, Cascade,
                    "ZMirelConfiguration::ReactToEvent(): Error  \n\t (ZMIRELCONFIGURATION_REACTTOEVENT)"};
  ErrorRow sending{217003, Cascade,
                   "ZMirelConfiguration::GenerateEvent(): Error  \n\t(ZMIRELCONFIGURATION_GENERATEEVENT)"};
  ErrorRow alreadyOpen{217004, Root,
                       "ZMirelConfiguration::OpenSockets(): Error  \n\t Sockets are already opened. "
                       "(ZMIRELCONFIGURATION_OPENSOCKETS_ALREADYOPEN)"};
  ErrorRow opening{
      217005, Cascade,
      "ZMirelConfiguration::OpenSockets(): Error  \n\t (ZMIRELCONFIGURATION_OPENSOCKETS_CONFIGCONNECTION_NOK)"};
  ErrorRow testingNetwork{
      217006, Cascade,
      "ZMirelConfiguration::TestNetworkConnection(): Error  \n\t (ZMIRELCONFIGURATION_TESTNETWORKCONNECTION)"};
  ErrorRow handlingReset{
      217007, Cascade,
      "ZMirelConfiguration::HandleConnectionReset(): Error  \n\t (ZMIRELCONFIGURATION_HANDLECONNECTIONRESET)"};
  ErrorRow handlingRequests{
      217008, Cascade,
      "ZMirelConfiguration::HandleClientRequests(): Error  \n\t(ZMIRELCONFIGURATION_EXECUTEADDROUTES)"};
  ErrorRow malformedRequest{217009, Root,
                            "ZMirelConfiguration::OnEchoRequest(): Error  \n\t The XML in the EchoRequest message is "
                            "incorrect. (ZMIRELCONFIGURATION_ONECHOREQUEST_MALFORMEDECHOREQUEST)"};
  ErrorRow reactingToRequest{217010, Cascade,
                             "ZMirelConfiguration::OnEchoRequest(): Error  \n\t (ZMIRELCONFIGURATION_ONECHOREQUEST)"};
  ErrorRow reactingToRoute{217011, Cascade,
                           "ZMirelConfiguration::OnEchoRoute(): Error  \n\t (ZMIRELCONFIGURATION_ONECHOROUTE)"};
  ErrorRow malformedRoute{217012, Root,
                          "ZMirelConfiguration::OnEchoRoute(): Error  \n\t The XML in the EchoRoute message is "
                          "incorrect. (ZMIRELCONFIGURATION_ONECHOROUTE_MALFORMEDECHOROUTE)"};
  // A route of an unsupported version has an error of its own, whereas a request of one has only a
  // trace text, in the names below.
  ErrorRow unsupportedRouteVersion{
      217013, Root,
      "ZMirelConfiguration::OnEchoRoute(): Error  \n\t The version advertised in the EchoRoute message is not "
      "supported. (ZMIRELCONFIGURATION_ONECHOROUTE_UNSUPPORTEDVERSION)"};
  ErrorRow routingVersion2{
      217014, Cascade,
      "ZMirelConfiguration::OnEchoRouteVersion2(): Error  \n\t (ZMIRELCONFIGURATION_ONECHOROUTEVERSION2)"};
  // Unlike malformedRoute, this one is raised here, for a route that lacks one of its parts.
  ErrorRow malformedRouteVersion2{217015, Root,
                                  "ZMirelConfiguration::OnEchoRouteVersion2(): Error  \n\t The XML in the EchoRoute "
                                  "message is incorrect. (ZMIRELCONFIGURATION_ONECHOROUTEVERSION2_MALFORMEDXML)"};
  ErrorRow answeringVersion1{217016, Cascade,
                             "ZMirelConfiguration::HandleClientRequestVersion1(): Error  \n\t "
                             "(ZMIRELCONFIGURATION_HANDLECLIENTREQUESTVERSION1)"};
  ErrorRow answeringVersion2{217017, Cascade,
                             "ZMirelConfiguration::HandleClientRequestVersion2(): Error  \n\t "
                             "(ZMIRELCONFIGURATION_HANDLECLIENTREQUESTVERSION2)"};
} error;

// Marks the trace lines of this class. It must be the same in the names and in the codes given to
// the base class, or the texts would not be found for them.
constexpr std::int32_t traceId = 2170;
constexpr TraceNames names[] = {
    {traceId,
     "ZMirelConfiguration",
     {{echo_trace::UnsupportedVersion, "HandleClientRequests(): ignoring unsupported version"}}}};

}  // namespace

// The table and the names are local to this source file; other code reaches them through this
// catalogue.
extern const Catalogue mirelConfigurationCatalogue{error, names};

// Both groups are multicast addresses, so a camera can ask without knowing where the server is.
// The designated fields must stay in the order in which the base class declares them, or this does
// not compile.
ZMirelConfiguration::ZMirelConfiguration(ZSocketSet& socketSet)
    : ZEchoResponder({.name = "OstraMirel UDP configuration connection",
                      .port = 10004,
                      .requestGroup = "225.0.0.37",
                      .replyGroup = "225.0.0.38"},
                     Codes::Of(error, traceId, 0, messageError.notForRecipient), socketSet) {}

// Both parts must be there: a remote with an empty config raises 217015, and so does the reverse.
// With both present the answer is 0, which means only that the message was well formed, as no
// route is added.
int ZMirelConfiguration::OnEchoRouteVersion2(const std::string& remote, const std::string& config) {
  return remote.empty() || config.empty() ? Raise(error.malformedRouteVersion2, this) : 0;
}
