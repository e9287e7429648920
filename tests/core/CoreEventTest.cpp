/*
 * Takes core events through their encoded form and back, and checks the bytes, the wording and the
 * limit on their size. Received does what a client does: it creates an event from the class id
 * alone and decodes the body into it. The errors that a fault event carries are taken from the
 * error handler when it is constructed, so the tests fill the handler first.
 */
#include <gtest/gtest.h>

#include "core/HardwareEvent.h"
#include "foundation/ErrorHandler.h"
#include "foundation/Raise.h"
#include "peers/Connection.h"

namespace {

std::string Encoded(const ZCoreEvent& event) {
  // The body has exactly the announced size. If an event wrote less, the question marks left at
  // the end would spoil the comparisons.
  std::string body(event.GetEncodedSize(), '?');
  ByteWriter writer(std::as_writable_bytes(std::span(body)));
  EXPECT_EQ(event.Encode(writer), 0);
  return body;
}

int Decode(ZMessage& event, const std::string& body) {
  ByteReader reader(std::as_bytes(std::span(body)));
  return event.Decode(reader);
}

// What a client makes of an event: it knows the class id and the body.
std::unique_ptr<ZCoreEvent> Received(const ZCoreEvent& event) {
  // The object passes from one owner to the other by release. The cast is unchecked, so the class
  // id has to be that of a core event.
  std::unique_ptr<ZCoreEvent> received(
      static_cast<ZCoreEvent*>(ZAnyObject::CreateObject(event.GetClassId()).release()));
  EXPECT_EQ(Decode(*received, Encoded(event)), 0);
  return received;
}

std::string WithoutTime(const ZCoreEvent& event) {
  const std::string text = event.GetText();
  // The time takes eight characters and the line end one, which makes the nine that are cut off.
  EXPECT_EQ(text.substr(0, 9), event.GetTimeText() + "\n");
  return text.substr(9);
}

}  // namespace

TEST(CoreEvents, ReachClientsAsTheProtocolSays) {
  using namespace peers;
  const ZCoreCascadingDeviceErrorStateEvent cascade("Z-Network driver", InterfaceKind::Input);
  // The first four bytes are left out of the comparison; the fields follow them in a fixed order.
  EXPECT_EQ(Encoded(cascade).substr(4), Text("Z-Network driver") + I32(1010));
  EXPECT_EQ(WithoutTime(*Received(cascade)),
            "Device Z-Network driver has gone to Error state.\n\nFollowed by input interface.\n");

  const ZCoreDeviceHardwareAlarmEventProbeLedCurrentLow alarm("Probe control driver", "P-17", "3, 5");
  const std::string parameters = "$SerialNumber=\"P-17\"$BrokenLeds=\"3, 5\"";
  EXPECT_EQ(Encoded(alarm).substr(4), Text("Probe control driver") + Text("") + I32(130805) + Text(parameters));
  const auto received = Received(alarm);
  const auto& plain = dynamic_cast<const ZCoreDeviceHardwareAlarmEvent&>(*received);
  EXPECT_EQ(plain.GetParameter("BrokenLeds"), "3, 5");
  // A name must match as a whole: "Leds" is the end of "BrokenLeds" but not a parameter.
  EXPECT_EQ(plain.GetParameter("Leds"), "");
  EXPECT_EQ(WithoutTime(plain),
            "Alarm for device Probe control driver.\nError code:130805\nString parameters:" + parameters + "\n");

  const std::string body = Encoded(alarm);
  // A body that ends too early must be refused wherever it is cut, be it empty, inside the first
  // four bytes or inside a later field.
  for (const std::size_t size : {0, 3, 5, 20, 40}) {
    ZCoreDeviceHardwareAlarmEvent cut;
    EXPECT_NE(Decode(cut, body.substr(0, size)), 0) << size;
  }
}

TEST(CoreEvents, CarryTheErrorsOfWhoeverPostsThem) {
  Raise(110100);
  // Push puts its code above the one raised before, hence the order 110000:110100.
  Push(110000);
  const ZCoreDeviceFaultEvent fault("Catman output driver");
  // Empties the handler before decoding, so that the codes found afterwards can only come from the
  // event, and any error left behind by decoding would show.
  GetErrorHandler().SetRootError(0, "");
  const auto received = Received(fault);
  EXPECT_EQ(dynamic_cast<ZCoreFaultEvent&>(*received).GetErrorCodes(), "110000:110100");
  const std::string text = WithoutTime(*received);
  EXPECT_TRUE(text.ends_with("Error Codes: 110000:110100\nDevice Catman output driver going to Error state.\n"))
      << text;
  EXPECT_TRUE(GetErrorHandler().IsEmpty()) << "whoever reads an event keeps his own errors";
}

// Peers cannot take every letter. What the program itself shows keeps them all.
TEST(CoreEvents, KeepTheLettersOfAFolderWithinTheProgram) {
  Raise(1, nullptr, {{"path", "Fran\xC3\xA7ois"}});
  const ZCoreIgnoredFaultEvent fault;
  EXPECT_EQ(fault.GetErrors().GetRootErrorText(),
            "Not (yet) Implemented (OSTRA_NOT_IMPLEMENTED)($path=\"Fran\xC3\xA7ois\")");
  // The two bytes of the one letter become a single question mark in what is sent, while the event
  // itself keeps them.
  EXPECT_EQ(dynamic_cast<ZCoreFaultEvent&>(*Received(fault)).GetErrors().GetRootErrorText(),
            "Not (yet) Implemented (OSTRA_NOT_IMPLEMENTED)($path=\"Fran?ois\")");
}

// A client's connection takes 40,000 bytes at once: a longer event would cost him the connection.
TEST(CoreEvents, AreCutToWhatAClientCanReceive) {
  ZCoreDeviceHardwareStatusChangeEvent event("Z-Network driver", std::string(70000, 'x'));
  // Shortens the event itself, not just what is sent: the status loses its end, the device name
  // stays whole, and the size ends up ten bytes below the 40,000.
  event.LimitSize();
  EXPECT_EQ(event.GetEncodedSize(), 39990u);
  const auto received = Received(event);
  const auto& status = dynamic_cast<const ZCoreDeviceHardwareStatusChangeEvent&>(*received);
  EXPECT_EQ(status.GetDeviceName(), "Z-Network driver");
  EXPECT_EQ(status.GetStatus(), event.GetStatus());

  std::string letters;  // of two bytes, so that one of them would be cut
  for (int i = 0; i < 30000; ++i) letters += "\xC3\xA9";
  // The "x" shifts all letters by one byte. A cut at a fixed place would therefore split a letter
  // in one of the two rounds.
  for (const char* first : {"", "x"}) {
    GetErrorHandler().SetRootError(1, first + letters);
    GetErrorHandler().SetError(2, "b");
    ZCoreIgnoredFaultEvent fault;
    fault.LimitSize();
    const auto cut = Received(fault);
    const ZErrorTree& errors = dynamic_cast<ZCoreFaultEvent&>(*cut).GetErrors();
    // Both codes survive the cut; only the text gets shorter.
    EXPECT_EQ(errors.GetErrorCodeList(-1), "2:1");
    EXPECT_TRUE(errors.GetRootErrorText().ends_with("\xC3\xA9"));
  }
}
