/*
 * Chooses the servers that a sync client connects to and hands the finished connection over to
 * that client. The base class gets fixed network options from SyncService and drives the search;
 * it calls back through the two overrides. IsSuitable filters a server by its subnet and fills in
 * the manifest, and TransferSingleConnection passes the connection on. Both return 0 for success
 * and otherwise push an error row of their own.
 */
#include "mirel/sync/SyncConnector.h"

#include "archive/ArchiveXML.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"

namespace {

constexpr struct {
  ErrorRow introducing{207100, Cascade,
                       "ZMirelSyncConnector::IsSuitable() Error  \n\t (ZMIRELCAMERASYNCCONNECTOR_ISSUITABLE)"};
  ErrorRow transferring{207101, Cascade,
                        "ZMirelSyncConnector::TransferSingleConnection() Error  \n\t "
                        "(ZMIRELCAMERASYNCCONNECTOR_TRANSFERSINGLECONNECTION)"};
  ErrorRow noHandler{207102, Root,
                     "ZMirelSyncConnector::TransferSingleConnection() Error  \n\t No handler registered for "
                     "connections. (ZMIRELCAMERASYNCCONNECTOR_TRANSFERSINGLECONNECTION_NOHANDLER)"};
} error;

constexpr std::int32_t traceId = 2071;
enum Trace { AskingIfSuitable = 1, Transferring };
constexpr TraceNames names[] = {{traceId,
                                 "ZMirelSyncConnector",
                                 {{AskingIfSuitable, "IsSuitable()"}, {Transferring, "TransferSingleConnection()"}}}};

ZConnector::Options SyncService() {
  return {.requestGroup = "225.0.0.37",
          .replyGroup = "225.0.0.38",
          .requestPort = 10008,
          .scanPeriod_ms = 998,
          .negotiation_ms = 5011,
          .connection = {.peerPort = 50033,
                         .sendSize = 2000,
                         .receiveSize = 2000,
                         .connectTimeout_ms = 100,  // the core waits meanwhile, and the server is on this PC
                         .sendTimeout_ms = 1000}};
}

}  // namespace

// A const object at namespace scope has internal linkage by default, so without extern no other
// source file could refer to this catalogue.
extern const Catalogue syncConnectorCatalogue{error, names};

ZMirelSyncConnector::ZMirelSyncConnector(ZMirelSyncConnectorClient& client, SyncServerChoice choice)
    : ZSingleConnectionConnector(SyncService()), m_client(client), m_choice(std::move(choice)) {}

// A server outside the chosen subnet is no error: the method then returns 0 with suitable set to
// false and leaves the manifest as it was.
int ZMirelSyncConnector::IsSuitable(const std::string& serverAddress, bool& suitable,
                                    ZMessageConnector2Acceptor_manifest& manifest) {
  LogTrace(traceId, AskingIfSuitable, this);
  suitable = IsInSameSubnet(m_choice.address, m_choice.mask, serverAddress);
  if (!suitable) return 0;
  ZMirelNodeInfo& node = m_client.GetNodeInfo();
  ZArchiveXML archive;
  // The order matters: GetContents below is reached only when the node was written without an
  // error.
  if (archive.SetContents({}, false) || archive.WriteObject("NodeInfo", node)) return Push(error.introducing, this);
  // The number of the node type goes to the server, so a local sync node announces itself with 3.
  manifest.admissionValue = static_cast<std::int32_t>(node.GetNodeType());
  manifest.identity = m_choice.version;
  manifest.description = archive.GetContents();
  return 0;
}

// The connection is moved into the client's parameter, so this object no longer has it afterwards,
// even if the client reports a failure.
int ZMirelSyncConnector::TransferSingleConnection(Connection connection) {
  LogTrace(traceId, Transferring, this);
  return m_client.OnConnectionEstablished(std::move(connection)) ? Push(error.transferring, this) : 0;
}
