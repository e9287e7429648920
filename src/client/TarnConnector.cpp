/*
 * Supplies what the general connector lacks for these servers: where to look for them, which one
 * to take and how to introduce the program. IsSuitable() leaves the choice to the client, then
 * fills the manifest with the protocol version and the program's description as XML.
 * TransferDoubleConnection() passes the finished pair of connections on to the client, which owns
 * them from then on.
 */
#include "client/TarnConnector.h"

#include "archive/ArchiveXML.h"
#include "foundation/Catalogue.h"
#include "foundation/Raise.h"

namespace {

constexpr struct {
  ErrorRow judgingServer{135300, Cascade, "ZTarnConnector::IsSuitable() Error  \n\t (ZTARNCONNECTOR_ISSUITABLE)"};
  ErrorRow handingOver{
      135301, Cascade,
      "ZTarnConnector::TransferDoubleConnection() Error  \n\t (ZTARNCONNECTOR_TRANSFERDOUBLECONNECTION)"};
  ErrorRow noHandler{135302, Root,
                     "ZTarnConnector::TransferDoubleConnection() Error  \n\t No handler registered for connections. "
                     "(ZTARNCONNECTOR_TRANSFERDOUBLECONNECTION_NOHANDLER)"};
} error;
constexpr TraceNames names[] = {{1353, "ZTarnConnector"}};

constexpr std::int64_t connect_ms = 3000;  // a first packet that is lost is repeated after a second

ZConnector::Options TarnService() {
  return {.requestGroup = "225.0.0.39",
          .replyGroup = "225.0.0.40",
          .requestPort = 10002,
          .scanPeriod_ms = 1000,
          .negotiation_ms = connect_ms,
          .connection = {.peerPort = 50020,
                         .sendSize = 40000,
                         .receiveSize = 40000,
                         .connectTimeout_ms = connect_ms,
                         .sendTimeout_ms = 1000}};
}

// Without noDelay, TCP may hold back a small packet until earlier ones are acknowledged.
NetObjectOptions DataConnection() {
  return {.peerPort = 50021, .noDelay = true, .connectTimeout_ms = connect_ms, .sendTimeout_ms = 1000};
}

// What servers admit.
constexpr std::int32_t admissionValue = 2;
constexpr char protocolVersion[] = "3.1";

}  // namespace

extern const Catalogue tarnConnectorCatalogue{error, names};

ZTarnConnector::ZTarnConnector(ZTarnConnectorClient& client, ZTarnClientInfo clientInfo)
    : ZDoubleConnectionConnector(TarnService(), DataConnection()),
      m_client(client),
      m_clientInfo(std::move(clientInfo)) {}

int ZTarnConnector::IsSuitable(const std::string& serverAddress, bool& suitable,
                               ZMessageConnector2Acceptor_manifest& manifest) {
  suitable = m_client.IsSuitable(serverAddress);
  // A server that the client declines is no error: the answer is 0, and the manifest stays
  // untouched.
  if (!suitable) return 0;
  ZArchiveXML archive;
  // The archive is emptied before the client information is written, and a failure of either step
  // ends the attempt before the manifest is touched.
  if (archive.SetContents({}, false) || m_clientInfo.WriteObject(archive)) return Push(error.judgingServer, this);
  manifest.admissionValue = admissionValue;
  manifest.identity = protocolVersion;
  manifest.description = archive.GetContents();
  return 0;
}

int ZTarnConnector::TransferDoubleConnection(const std::string& serverAddress, Connection primary,
                                             Connection secondary) {
  // Both connections are moved out even if the client fails, so the caller cannot use them again.
  return m_client.OnConnectionEstablished(serverAddress, std::move(primary), std::move(secondary))
             ? Push(error.handingOver, this)
             : 0;
}
