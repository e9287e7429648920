#include "ostra/wire/FTSocket.h"

#include <array>
#include <fstream>

#include "foundation/Catalogue.h"
#include "foundation/Raise.h"
#include "foundation/files/FileHandler.h"
#include "platform/Files.h"
#include "platform/InstallationRoot.h"
#include "platform/ReplacementFile.h"
#include "platform/network/Sockets.h"

namespace {

constexpr struct {
  ErrorRow openingServer{8601, Cascade,
                         "ZOstraFTSocket::OpenServer(): Error \n\t (ZOSTRAFTSOCKET_OPENSERVER_UNABLETOOPENSOCKET)"};
  ErrorRow openingClient{8603, Cascade,
                         "ZOstraFTSocket::OpenClient(): Error \n\t (ZOSTRAFTSOCKET_OPENCLIENT_UNABLETOOPENSOCKET)"};
  ErrorRow receiving{8606, Cascade, "ZOstraFTSocket::Receive(): Error \n\t (ZOSTRAFTSOCKET_RECEIVE)"};
  ErrorRow sending{8608, Cascade, "ZOstraFTSocket::Send(): Error \n\t (ZOSTRAFTSOCKET_SEND)"};
  ErrorRow receivingFile{8609, Cascade, "ZOstraFTSocket::ReceiveFile(): Error \n\t (ZOSTRAFTSOCKET_RECEIVEFILE)"};
  ErrorRow notWritten{8610, Root,
                      "ZOstraFTSocket::ReceiveFile(): Error \n\t Error while writing image file \n \t "
                      "(ZOSTRAFTSOCKET_RECEIVEFILE_WRITEIMAGE)"};
  ErrorRow oldFileStays{
      8611, Root,
      "ZOstraFTSocket::ReceiveFile(): Error \n \t Error while removing old file \n\t (ZOSTRAFTSOCKET_REMOVEFILE)"};
  ErrorRow notCopied{8612, Root,
                     "ZOstraFTSocket::ReceiveFile(): Error \n \t Error while copying image file to destination file "
                     "\n\t (ZOSTRAFTSOCKET_COPYFILE)"};
  ErrorRow imageStays{
      8613, Root,
      "ZOstraFTSocket::ReceiveFile(): Error \n \t Error while removing image file \n \t (ZOSTRAFTSOCKET_REMOVEIMAGE)"};
  ErrorRow notRead{8614, Root,
                   "ZOstraFTSocket::SendFile(): Error \n \t Error while reading source file \n \t "
                   "(ZOSTRAFTSOCKET_SENDFILE_READFILE)"};
  ErrorRow sendingFile{
      8615, Cascade, "ZOstraFTSocket::SendFile(): Error \n \t Error while sending file \n\t (ZOSTRAFTSOCKET_SENDFILE)"};
  ErrorRow closing{8630, Cascade, "ZOstraFTSocket::Close(): Error \n\t (ZOSTRAFTSOCKET_CLOSE)"};
  struct {
    ErrorRow relativePath{8616, Root,
                          "ZOstraFTSocket::ClientFileTransferPossible(): Error \n \t The given path is not absolute \n "
                          "\t (ZOSTRAFTSOCKET_CLIENTFILETRANSFERPOSSIBLE_NOABSOLUTEPATH)"};
    ErrorRow unknownCommand{8617, Root,
                            "ZOstraFTSocket::ClientFileTransferPossible(): Error \n \t Unknown type of file transfer "
                            "\n \t (m_map[ZOSTRAFTSOCKET_CLIENTFILETRANSFERPOSSIBLE_UNKNOWNCOMMAND)"};
    ErrorRow noFile{8618, Root,
                    "ZOstraFTSocket::ClientFileTransferPossible(): Error \n \t The source file doesn't exist \n \t "
                    "(ZOSTRAFTSOCKET_CLIENTFILETRANSFERPOSSIBLE_NOFILE)"};
    ErrorRow noParent{8619, Root,
                      "ZOstraFTSocket::ClientFileTransferPossible(): Error \n \t The parent dir of the destination "
                      "file doesn't exist \n \t (ZOSTRAFTSOCKET_CLIENTFILETRANSFERPOSSIBLE_NOPARENTDIR)"};
    ErrorRow noSize{8620, Root,
                    "ZOstraFTSocket::ClientFileTransferPossible(): Error \n \t p_fileSize_bytes==NULL \n \t "
                    "(ZOSTRAFTSOCKET_CLIENTFILETRANSFERPOSSIBLE_WRONGARGUMENT)"};
  } client;
  struct {
    ErrorRow relativePath{8621, Root,
                          "ZOstraFTSocket::ServerFileTransferPossible(): Error \n \t The given path is not absolute \n "
                          "\t (ZOSTRAFTSOCKET_SERVERFILETRANSFERPOSSIBLE_NOABSOLUTEPATH)"};
    ErrorRow unknownCommand{8622, Root,
                            "ZOstraFTSocket::ServerFileTransferPossible(): Error \n \t Unknown type of file transfer "
                            "\n \t (m_map[ZOSTRAFTSOCKET_SERVERFILETRANSFERPOSSIBLE_UNKNOWNCOMMAND)"};
    ErrorRow noFile{8623, Root,
                    "ZOstraFTSocket::ServerFileTransferPossible(): Error \n \t The source file doesn't exist \n \t "
                    "(ZOSTRAFTSOCKET_SERVERFILETRANSFERPOSSIBLE_NOFILE)"};
    ErrorRow noParent{8624, Root,
                      "ZOstraFTSocket::ServerFileTransferPossible(): Error \n \t The parent dir of the destination "
                      "file doesn't exist \n \t (ZOSTRAFTSOCKET_SERVERFILETRANSFERPOSSIBLE_NOPARENTDIR)"};
    ErrorRow noDirectory{8625, Root,
                         "ZOstraFTSocket::ServerFileTransferPossible(): Error \n \t The directory doesn't exist \n \t "
                         "(ZOSTRAFTSOCKET_SERVERFILETRANSFERPOSSIBLE_NODIR)"};
    ErrorRow noSpace{8626, Root,
                     "ZOstraFTSocket::ServerFileTransferPossible(): Error \n \t There's not enough free space left on "
                     "the flashdisk \n \t (ZOSTRAFTSOCKET_SERVERFILETRANSFERPOSSIBLE_NOSPACE)"};
    ErrorRow spaceUnknown{
        8627, Root,
        "ZOstraFTSocket::ServerFileTransferPossible(): Error \n \t Unable to determine the amount of free space on the "
        "flashdisk \n \t (ZOSTRAFTSOCKET_SERVERFILETRANSFERPOSSIBLE_GETFREESPACEFAILED)"};
    ErrorRow notListed{8628, Root,
                       "ZOstraFTSocket::ServerFileTransferPossible(): Error \n \t Unable to send a dir listing to a "
                       "file \n \t (ZOSTRAFTSOCKET_SERVERFILETRANSFERPOSSIBLE_DIRFAILED)"};
    ErrorRow noSize{8629, Root,
                    "ZOstraFTSocket::ServerFileTransferPossible(): Error \n \t p_fileSize_bytes==NULL \n \t "
                    "(ZOSTRAFTSOCKET_SERVERFILETRANSFERPOSSIBLE_WRONGARGUMENT)"};
  } server;
  struct {
    ErrorRow serverOpen{8600, Root,
                        "ZOstraFTSocket::OpenServer(): Error \n \t The socket is already open \n \t "
                        "(ZOSTRAFTSOCKET_OPENSERVER_HANDLEALREADYEXISTS)"};
    ErrorRow clientOpen{8602, Root,
                        "ZOstraFTSocket::OpenClient(): Error \n \t The socket is already open \n \t "
                        "(ZOSTRAFTSOCKET_OPENCLIENT_HANDLEALREADYEXISTS)"};
    ErrorRow closed{
        8604, Root,
        "ZOstraFTSocket::Close(): Error \n \t The socket is already closed \n \t (ZOSTRAFTSOCKET_CLOSE_NOHANDLE)"};
    ErrorRow nothingToReceiveFrom{
        8605, Root, "ZOstraFTSocket::Receive(): Error \n \t No socket \n \t (ZOSTRAFTSOCKET_RECEIVE_NOHANDLE)"};
    ErrorRow nothingToSendTo{8607, Root,
                             "ZOstraFTSocket::Send(): Error \n \t No socket \n \t (ZOSTRAFTSOCKET_SEND_NOHANDLE)"};
  } misuse;
} error;

constexpr std::int64_t clientWait_ms = 10000, connect_ms = 1000, silence_ms = 10000;
using Chunk = std::array<char, 2048>;

bool FindParent(const std::string& path, std::string& parent) {
  return ZFileHandler::GetParentDirectory(path, parent) && ZFileHandler::DirectoryExists(parent);
}

int TellSize(const std::string& path, std::uint32_t* fileSize, int noFile, int noSize) {
  if (!ZFileHandler::FileExists(path)) return Raise(noFile);
  if (!fileSize) return Raise(noSize);
  const std::int64_t size = ZFileHandler::GetFileSize(path);
  *fileSize = static_cast<std::uint32_t>(size);
  return *fileSize == size ? 0 : Raise(error.notRead);  // it would arrive cut short
}

}  // namespace

extern const Catalogue ftSocketCatalogue{error};

int ZOstraFTSocket::Expect(bool isOpen, int misuse) const {
  return refusesMisuse && isOpen != (m_socket.GetHandle() >= 0) ? Raise(misuse, this) : 0;
}

int ZOstraFTSocket::OpenServer(std::uint16_t port) {
  if (const int refused = Expect(false, error.misuse.serverOpen)) return refused;
  const bool failed = m_socket.OpenServerSocketAndConnect(port, clientWait_ms) || m_socket.SetNonBlocking();
  return failed ? Push(error.openingServer, this) : 0;
}

int ZOstraFTSocket::OpenClient(const std::string& address, std::uint16_t port) {
  if (const int refused = Expect(false, error.misuse.clientOpen)) return refused;
  return m_socket.OpenClientSocket(address, port, connect_ms) ? Push(error.openingClient, this) : 0;
}

int ZOstraFTSocket::Close() {
  if (const int refused = Expect(true, error.misuse.closed)) return refused;
  m_socket.Close();
  return 0;
}

int ZOstraFTSocket::Send(std::span<const std::byte> bytes, std::size_t& sent) {
  if (const int refused = Expect(true, error.misuse.nothingToSendTo)) return refused;
  int failed = 0;
  while ((failed = m_socket.Send(bytes, sent)) == ZSocket::wouldBlock) {
    if (platform::WaitUntilWritable(m_socket.GetHandle(), silence_ms) <= 0) return Raise(error.sending, this);
  }
  return failed ? Push(error.sending, this) : 0;
}

int ZOstraFTSocket::Receive(std::span<std::byte> buffer, std::size_t& received) {
  if (const int refused = Expect(true, error.misuse.nothingToReceiveFrom)) return refused;
  int failed = 0;
  while ((failed = m_socket.Receive(buffer, received)) == ZSocket::wouldBlock) {
    if (platform::WaitUntilReadable(m_socket.GetHandle(), silence_ms) <= 0) return Raise(error.receiving, this);
  }
  return failed ? Push(error.receiving, this) : 0;
}

int ZOstraFTSocket::SendFile(const std::string& path, std::uint32_t size) {
  std::ifstream file(platform::LocalPath(path), std::ios::binary);
  if (!file) return Raise(error.notRead, this);
  Chunk chunk;
  for (std::size_t left = size; left > 0;) {
    auto bytes = std::as_bytes(std::span(chunk).first(std::min(left, chunk.size())));
    if (!file.read(chunk.data(), std::ssize(bytes))) return Raise(error.notRead, this);
    left -= bytes.size();
    for (std::size_t sent = 0; !bytes.empty(); bytes = bytes.subspan(sent)) {
      if (Send(bytes, sent)) return Push(error.sendingFile, this);
    }
  }
  return 0;
}

int ZOstraFTSocket::ReceiveFile(const std::string& destination, std::uint32_t size) {
  platform::ReplacementFile file(platform::LocalPath(destination));
  Chunk chunk;
  for (std::size_t left = size, received = 0; left > 0; left -= received) {
    if (Receive(std::as_writable_bytes(std::span(chunk).first(std::min(left, chunk.size()))), received)) {
      return Push(error.receivingFile, this);
    }
    if (received == 0) return Raise(error.receivingFile, this);
    file.Write({chunk.data(), received});
  }
  return file.Commit() ? Raise(error.notWritten, this) : 0;
}

int ZOstraFTSocket::ClientFileTransferPossible(FileTransferCommand command, const std::string& localPath,
                                               std::uint32_t* fileSize) {
  if (!ZFileHandler::IsAbsolutePath(localPath)) return Raise(error.client.relativePath, this);
  switch (std::string parent; command) {
    case FileTransferCommand::Put: return TellSize(localPath, fileSize, error.client.noFile, error.client.noSize);
    case FileTransferCommand::Get: return FindParent(localPath, parent) ? 0 : Raise(error.client.noParent, this);
    case FileTransferCommand::LaunchTool: return 0;
    default: return Raise(error.client.unknownCommand, this);
  }
}

int ZOstraFTSocket::ServerFileTransferPossible(FileTransferCommand command, const std::string& remotePath,
                                               std::uint32_t* fileSize) {
  if (command == FileTransferCommand::LaunchTool) return 0;
  if (!ZFileHandler::IsAbsolutePath(remotePath)) return Raise(error.server.relativePath, this);
  switch (command) {
    case FileTransferCommand::Put: return CheckRoom(remotePath, fileSize);
    case FileTransferCommand::Get: return TellSize(remotePath, fileSize, error.server.noFile, error.server.noSize);
    case FileTransferCommand::List: return WriteListing(remotePath, fileSize);
    default: return Raise(error.server.unknownCommand, this);
  }
}

int ZOstraFTSocket::CheckRoom(const std::string& path, const std::uint32_t* fileSize) {
  std::string parent;
  std::uint64_t free = 0;
  if (!FindParent(path, parent)) return Raise(error.server.noParent, this);
  if (!ZFileHandler::GetDiskFreeSpace(parent, free)) return Raise(error.server.spaceUnknown, this);
  if (!fileSize) return Raise(error.server.noSize, this);
  return free / 2 < *fileSize ? Raise(error.server.noSpace, this) : 0;
}

int ZOstraFTSocket::WriteListing(const std::string& directory, std::uint32_t* fileSize) {
  if (!ZFileHandler::DirectoryExists(directory)) return Raise(error.server.noDirectory, this);
  if (!fileSize) return Raise(error.server.noSize, this);
  std::string listing;
  for (const platform::DirectoryEntry& entry : platform::ListDirectory(platform::LocalPath(directory))) {
    listing += entry.name + (entry.isDirectory ? "/\n" : "\n");
  }
  if (platform::ReplaceFile(m_listing.emplace().GetPath(), listing)) return Raise(error.server.notListed, this);
  *fileSize = static_cast<std::uint32_t>(listing.size());
  return 0;
}
