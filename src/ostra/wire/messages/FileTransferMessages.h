#pragma once

#include <iosfwd>
#include <string>

#include "net/Message.h"

enum class FileTransferCommand : std::int32_t { None, Put, Get, List, LaunchTool };

// What a device is asked to do. The bytes of the file then travel over a connection of their own (ZOstraFTSocket).
struct FileTransferOrder {
  FileTransferCommand command = FileTransferCommand::None;
  std::string localPath{}, remotePath{};  // on this machine, on the device
  std::uint32_t fileSize_bytes = 0;       // of a file to put
};

struct ZMessageFileTransfer : Message<ZMessageFileTransfer, 154, "ZMessageFileTransfer"> {
  explicit ZMessageFileTransfer(FileTransferOrder what = {}) : order(std::move(what)) {}

  FileTransferOrder order;

  void Print(std::ostream& text) const;
  static void Body(auto& m, auto& io) {
    auto command = m.order.command;
    io(command, m.order.localPath, m.order.remotePath, m.order.fileSize_bytes);
    if constexpr (requires { io.Rest(); }) {
      if (command >= FileTransferCommand::None && command <= FileTransferCommand::LaunchTool) m.order.command = command;
    }
  }
};

struct ZMessageFileTransferReply : Message<ZMessageFileTransferReply, 156, "ZMessageFileTransferReply"> {
  explicit ZMessageFileTransferReply(std::uint16_t inReplyTo = 0, std::int32_t code = 0, std::uint32_t size = 0)
      : Message(inReplyTo), result(code), fileSize_bytes(size) {}

  std::int32_t result;           // of the device's check
  std::uint32_t fileSize_bytes;  // of the file or listing that the device will send

  void Print(std::ostream& text) const;
  static void Body(auto& m, auto& io) { io(m.result, m.fileSize_bytes); }
};
