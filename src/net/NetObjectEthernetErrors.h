/*
 * Lists the codes, kinds and texts for failures of framed messages. ZNetObjectEthernet raises some
 * of them itself and hands others to its base class at construction, so that the shared sending
 * and receiving code reports them under these numbers. Root rows mark where a failure begins,
 * while Cascade rows are mainly pushed by a caller on top of a failure from below.
 */
#pragma once

#include "foundation/Catalogue.h"

inline constexpr struct EthernetErrors {
  /* The class id in the header is not that of a class derived from ZMessage. */
  ErrorRow receivedNoMessage{2100, Root,
                             "ZNetObjectEthernet::Receive(): Error \n\t Attempting to receive a nonmessage object. "
                             "(ZNETOBJECTETHERNET_ATTEMPT_TO_RECEIVE_NONMESSAGE_OBJECT)"};
  ErrorRow sentNoMessage{2101, Root,
                         "ZNetObjectEthernet::Send(): Error:  \n\t Attempting to send a non-message object. "
                         "(ZNETOBJECTETHERNET_ATTEMPT_TO_SEND_NONMESSAGE_OBJECT)"};
  /* The limit is the option sendSize, and it also holds for frames that the caller encoded in
     memory of his own. */
  ErrorRow tooLongForBuffer{2102, Root,
                            "ZNetObjectEthernet::Send(): Error \n\t The encoded message exceeds the send buffer size. "
                            "(ZNETOBJECTETHERNET_ERROR_MAXIMUM_MESSAGE_LENGTH_EXCEEDED)"};
  /* Also raised without a cause below it, when a message encodes to another size than it
     announced. */
  ErrorRow sending{2103, Cascade, "ZNetObjectEthernet::Send(): Error \n\t (ZNETOBJECTETHERNET_ERROR_SEND)"};
  /* For a send that reports success but took no bytes; trying again could loop for ever. */
  ErrorRow nothingSent{
      2104, Root, "ZNetObjectEthernet::Send(): Error \n\t Nothing has been sent (ZNETOBJECTETHERNET_ZERO_BYTES_SENT)"};
  ErrorRow receiving{2105, Cascade, "ZNetObjectEthernet::Receive(): Error \n\t (ZNETOBJECTETHERNET_ERROR_RECEIVE)"};
  /* Used when no ZMessage could be created for the class id of a frame. */
  ErrorRow unknownClass{
      2106, Root,
      "ZNetObjectEthernet::Receive(): Error \n\t Dynamic cast of instantiated object to object of specific classId "
      "failed. (ZNETOBJECTETHERNET_RECEIVE_DYNAMIC_CAST_FAILED)"};
  /* Covers a header that is cut short, a length that differs from the frame's, and a body that is
     not used up exactly. */
  ErrorRow badFrame{
      2107, Root,
      "ZNetObjectEthernet::Receive(): Error \n\t The bodylength of the received message object is not equal to the "
      "length specified in the message header. (ZNETOBJECTETHERNET_ERROR_BADLY_ENCODED_OBJECT)"};
  ErrorRow updateOfNoMessage{
      2108, Root,
      "ZNetObjectEthernet::Update(): Error \n\t Dynamic cast of ZAnyObject to ZMessage object failed. "
      "(ZNETOBJECTETHERNET_UPDATE_DYNAMIC_CAST_FAILED)"};
  ErrorRow cannotUpdate{2109, Root, "ZNetObjectEthernet::Update(): Error \n\t (ZNETOBJECTETHERNET_ERROR_UPDATE)"};
  ErrorRow badSender{
      2110, Root,
      "ZNetObjectEthernet::Update(): Error \n\t I was notified by an instance of a class that is not a descendent of "
      "the ZMessage class\n \t(ZNETOBJECTETHERNET_NOTIFIED_BY_NONMESSAGEOBJECT)"};
  ErrorRow closedByPeer{
      2111, Root,
      "ZNetObjectEthernet::Receive(): Error \n\t Connection closed by peer. (ZNETOBJECTETHERNET_NOTHING_RECEIVED)"};
  ErrorRow waiting{2113, Cascade,
                   "ZNetObjectEthernet::WaitForIncomingData(): Error \n\t (ZNETOBJECTETHERNET_WAITFORINCOMINGDATA)"};
  /* Tested before tooLongForBuffer, so a frame above 65535 bytes gets this code whatever the size
     of the buffer. */
  ErrorRow tooLongForFrame{2114, Root,
                           "ZNetObjectEthernet::Send(): Error \n\t The encoded message is too long. "
                           "(ZNETOBJECTETHERNET_ERROR_MESSAGELENGTH_EXCEEDS_USHRT_MAX)"};
  ErrorRow remainderTimedOut{2115, Root,
                             "ZNetObjectEthernet::Receive(): Error \n\t Timeout waiting for remainder of message. "
                             "(ZNETOBJECTETHERNET_RECEIVE_TIMEOUT)"};
  /* Stands for three cases: the wait for a writable socket ran out, the bytes to keep exceed
     mostUnsent, or kept bytes made no progress for too long. Each closes the connection. */
  ErrorRow sendTimedOut{
      2118, Root,
      "ZNetObjectEthernet::Send(): Error \n\t Timeout waiting for flow control to clear sending of message. "
      "(ZNETOBJECTETHERNET_SEND_TIMEOUT)"};
  /* Only the Receive that fills prepared messages uses this, where the other form reports
     unknownClass. */
  ErrorRow notPrepared{
      2119, Root,
      "ZNetObjectEthernet::Receive(vector<ZMessage*>): Error \n\t The received object was not pre-allocated\n "
      "\t(ZNETOBJECTETHERNET_RECEIVE_RECEIVED_OBJECT_NOT_PROVIDED)"};
} ethernetError;
