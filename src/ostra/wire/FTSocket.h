#pragma once

#include <memory>
#include <optional>

#include "foundation/AnyObject.h"
#include "net/sockets/SocketTCP.h"
#include "ostra/wire/messages/FileTransferMessages.h"
#include "platform/TemporaryFile.h"

// One end of one file transfer: the bytes of the file, and nothing else. Its operations wait, each with a limit.
class ZOstraFTSocket : public Registered<ZOstraFTSocket, 86, "ZOstraFTSocket"> {
 public:
  // In the older programs it also refuses to be opened twice, and to be used or closed while it is not open.
  static inline bool refusesMisuse = false;

  int OpenServer(std::uint16_t port);  // waits for its one client
  int OpenClient(const std::string& address, std::uint16_t port);
  int Close();

  int Send(std::span<const std::byte> bytes, std::size_t& sent);    // maybe fewer
  int Receive(std::span<std::byte> buffer, std::size_t& received);  // 0 bytes: the peer has closed

  int SendFile(const std::string& path, std::uint32_t size);
  int ReceiveFile(const std::string& destination, std::uint32_t size);  // untouched unless the whole file comes

  // Whether the command can work on this side; neither needs a connection. Both set fileSize to the size of the file
  // that this side would send. Only for Put on the device it is an input: the size of the file that is to come.
  int ClientFileTransferPossible(FileTransferCommand command, const std::string& localPath, std::uint32_t* fileSize);
  int ServerFileTransferPossible(FileTransferCommand command, const std::string& remotePath, std::uint32_t* fileSize);
  std::string GetListingPath() const { return m_listing ? m_listing->GetPath() : ""; }  // the file to send for a List

 private:
  int Expect(bool isOpen, int misuse) const;
  int CheckRoom(const std::string& path, const std::uint32_t* fileSize);
  int WriteListing(const std::string& directory, std::uint32_t* fileSize);

  ZSocketTCP m_socket;
  std::optional<platform::TemporaryFile> m_listing;
};
