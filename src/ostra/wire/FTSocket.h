#pragma once

#include <memory>
#include <optional>

#include "foundation/AnyObject.h"
#include "foundation/Catalogue.h"
#include "net/SocketTCP.h"
#include "ostra/wire/messages/FileTransferMessages.h"
#include "platform/TemporaryFile.h"

// What the older programs refuse, and list in their catalogue.
inline constexpr struct OlderFTSocketErrors {
  ErrorRow serverAlreadyOpen{8600, Root,
                             "ZOstraFTSocket::OpenServer(): Error \n \t The socket is already open \n \t "
                             "(ZOSTRAFTSOCKET_OPENSERVER_HANDLEALREADYEXISTS)"};
  ErrorRow clientAlreadyOpen{8602, Root,
                             "ZOstraFTSocket::OpenClient(): Error \n \t The socket is already open \n \t "
                             "(ZOSTRAFTSOCKET_OPENCLIENT_HANDLEALREADYEXISTS)"};
  ErrorRow alreadyClosed{
      8604, Root,
      "ZOstraFTSocket::Close(): Error \n \t The socket is already closed \n \t (ZOSTRAFTSOCKET_CLOSE_NOHANDLE)"};
  ErrorRow noSocketToReceive{
      8605, Root, "ZOstraFTSocket::Receive(): Error \n \t No socket \n \t (ZOSTRAFTSOCKET_RECEIVE_NOHANDLE)"};
  ErrorRow noSocketToSend{8607, Root,
                          "ZOstraFTSocket::Send(): Error \n \t No socket \n \t (ZOSTRAFTSOCKET_SEND_NOHANDLE)"};
} olderFtSocketError;

// One end of one file transfer: the bytes of the file, and nothing else. Its operations wait, each with a limit.
class ZOstraFTSocket : public Registered<ZOstraFTSocket, 86, "ZOstraFTSocket"> {
 public:
  enum class Form { Current, Older };  // the older one refuses a second opening, and all else while it is closed
  explicit ZOstraFTSocket(Form form = Form::Current) : m_form(form) {}

  // In the older programs it also refuses to be opened twice, and to be used or closed while it is not open.
  static inline bool refusesMisuse = false;

  int OpenServer(std::uint16_t port);  // waits for its one client
  int OpenClient(const std::string& address, std::uint16_t port);
  int Close();

  int Send(std::span<const std::byte> bytes, std::size_t& sent);    // maybe fewer
  int Receive(std::span<std::byte> buffer, std::size_t& received);  // 0 bytes: the peer has closed

  int SendFile(const std::string& path, std::uint32_t size);
  int ReceiveFile(const std::string& destination, std::uint32_t size);  // untouched unless the whole file comes

  // Whether the command can work on this side; neither needs a connection. The size is that of the file to send, which
  // they answer. Only for a file to put the device is told it.
  int ClientFileTransferPossible(FileTransferCommand command, const std::string& localPath, std::uint32_t* fileSize);
  int ServerFileTransferPossible(FileTransferCommand command, const std::string& remotePath, std::uint32_t* fileSize);
  std::string GetListingPath() const { return m_listing ? m_listing->GetPath() : ""; }  // the file to send for a List

 private:
  bool RefusesOpening() const { return m_form == Form::Older && m_socket.GetHandle() >= 0; }
  bool RefusesUse() const { return m_form == Form::Older && m_socket.GetHandle() < 0; }
  int Expect(bool isOpen, int misuse) const;
  int CheckRoom(const std::string& path, const std::uint32_t* fileSize);
  int WriteListing(const std::string& directory, std::uint32_t* fileSize);

  Form m_form;
  ZSocketTCP m_socket;
  std::optional<platform::TemporaryFile> m_listing;
};
