/*
 * Admits camera nodes that arrive over a pair of connections and passes them to a client object.
 * CheckAcceptable judges the node type and description and asks the client;
 * TransferDoubleConnection reads the description again, since no node is kept between the calls,
 * and gives the client the node with both connections. Zero means success throughout.
 */
#include "mirel/cameras/Acceptor.h"

#include "archive/ArchiveXML.h"
#include "archive/ArchiveXMLErrors.h"
#include "foundation/Raise.h"

namespace {

// Root rows are raised where an error begins; cascade rows are pushed when a call underneath has
// failed.
constexpr struct {
  ErrorRow checking{210000, Cascade, "ZMirelAcceptor::CheckAcceptable() Error  \n\t (ZMIRELACCEPTOR_CHECKACCEPTABLE)"};
  ErrorRow unsupportedNodeType{210001, Root,
                               "ZMirelAcceptor::CheckAcceptable() Error  \n\t Unsupported node type. "
                               "(ZMIRELACCEPTOR_CHECKACCEPTABLE_UNSUPPORTEDNODETYPE)"};
  ErrorRow transferring{
      210002, Cascade,
      "ZMirelAcceptor::TransferDoubleConnection() Error  \n\t  (ZMIRELACCEPTOR_TRANSFERDOUBLECONNECTION)"};
} error;

constexpr TraceNames names[] = {{2100, "ZMirelAcceptor"}};

DoubleConnectionOptions CameraPorts() {
  const NetObjectOptions both{.sendTimeout_ms = 1};
  DoubleConnectionOptions options{.openRetry_ms = 3472, .backlog = 5, .primary = both, .secondary = both};
  // Both sides start as copies of the same options, so the buffer sizes set here apply to the
  // primary connection alone.
  options.primary.localPort = 50030;
  options.primary.sendSize = options.primary.receiveSize = 20000;
  options.secondary.localPort = 50031;
  return options;
}

int ReadNode(const std::string& description, std::unique_ptr<ZMirelNodeInfo>& node) {
  ZArchiveXML archive;
  const int failed = archive.SetContents(description, true);
  // The archive's own code is passed on so that the caller can tell a wrong class from other
  // failures.
  return failed ? failed : archive.ReadObject("NodeInfo", node);
}

}  // namespace

// Without extern a const object at namespace scope would be invisible to other translation units.
extern const Catalogue mirelAcceptorCatalogue{error, names};

ZMirelAcceptor::ZMirelAcceptor(ZMirelAcceptorClient& client)
    : ZDoubleConnectionAcceptor(CameraPorts()), m_client(client) {}

int ZMirelAcceptor::CheckAcceptable(std::int32_t admissionValue, const std::string& identity,
                                    const std::string& description, std::string&) {
  const MirelNodeType type{admissionValue};
  if (type != MirelNodeType::Camera) return Raise(error.unsupportedNodeType, this);
  std::unique_ptr<ZMirelNodeInfo> node;
  const int unreadable = ReadNode(description, node);
  if (unreadable == archiveError.wrongClass) return Raise(error.unsupportedNodeType, this);
  // IsAcceptable refuses with a nonzero value, despite its name. It is called only after a
  // successful read, so node is not dereferenced after a failed one.
  return unreadable || m_client.IsAcceptable(type, identity, *node) ? Push(error.checking, this) : 0;
}

int ZMirelAcceptor::TransferDoubleConnection(const std::string& description, Connection command, Connection data) {
  std::unique_ptr<ZMirelNodeInfo> node;
  // The connections are given away only once the description has been read.
  const bool failed = ReadNode(description, node) || m_client.AddNode(*node, std::move(command), std::move(data));
  return failed ? Push(error.transferring, this) : 0;
}
