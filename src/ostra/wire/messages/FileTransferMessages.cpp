/*
 * Prints a file transfer order and its reply as labelled lines of text.
 */
#include "ostra/wire/messages/FileTransferMessages.h"

#include <ostream>

void ZMessageFileTransfer::Print(std::ostream& text) const {
  // A scoped enum has no stream output of its own, so the command is shown as its number, such as
  // 2 for Get.
  text << "ZMessageFileTransfer\n====================\n\n*mp_localPath = " << order.localPath
       << "*mp_remotePath = " << order.remotePath << "\nm_commandCode = " << static_cast<int>(order.command)
       << "\nm_fileSize_bytes = " << order.fileSize_bytes << '\n';
}

void ZMessageFileTransferReply::Print(std::ostream& text) const {
  text << "ZMessageFileTransferReply\n=========================\n\nm_result = " << result
       << "\nm_fileSize_bytes = " << fileSize_bytes << '\n';
}
