/*
 * Checks how error codes get their texts and how failures build up into a list that runs from the
 * root cause to the latest. The map tests use a ZErrorMap of their own, while the test of Raise
 * and Push goes through the handler that GetErrorHandler returns. The other tree tests fill local
 * ZErrorHandler objects and compare counts, texts and code lists, also after a round trip through
 * one string.
 */
#include <gtest/gtest.h>

#include <thread>

#include "foundation/ErrorHandler.h"
#include "foundation/ErrorMap.h"
#include "foundation/Raise.h"
#include "support/TemporaryFolder.h"

TEST(ErrorMap, KeepsTheFirstTextOfACode) {
  ZErrorMap map;
  EXPECT_EQ(map.GetFirstRootEntry(), 4);
  // An empty text does not settle a code: "first" is still accepted afterwards, and only then is
  // another text refused.
  EXPECT_TRUE(map.AddEntry(1000, "", false));
  EXPECT_TRUE(map.AddEntry(1000, "first", true));
  EXPECT_FALSE(map.AddEntry(1000, "second", true));
  EXPECT_EQ(map.GetText(1000), "first");
  EXPECT_EQ(map.GetText(7), "Undocumented error code");
  EXPECT_FALSE(map.IsDocumented(7));
  map.SetDefaultText("");
  EXPECT_EQ(map.GetText(7), "");
  map.AddEntry(0, "none", true);
  EXPECT_EQ(map.GetFirstRootEntry(), 0);
  EXPECT_EQ(map.GetNextRootEntry(), 1000);
  // 4 marks the end of the walk over root entries; it is returned again on further calls, and at
  // once by an empty map.
  EXPECT_EQ(map.GetNextRootEntry(), 4);
  EXPECT_EQ(map.GetNextRootEntry(), 4);
}

TEST(ErrorMap, ListsItsTextsOnAPage) {
  const support::TemporaryFolder folder;
  ZErrorMap map;
  // Added as 10 then 9, yet the page shows 9 first: rows go by number, neither by insertion nor as
  // text.
  map.AddEntry(10, "ten", false);
  map.AddEntry(9, "nine", false);
  map.WriteHtml(folder / "codes.html");
  EXPECT_TRUE(folder.Read("codes.html")
                  .ends_with("<h1>Error codes</h1>\n<table>\n"
                             " <tr>\n   <td> 9 </td>\n   <td> nine </td>\n </tr>\n"
                             " <tr>\n   <td> 10 </td>\n   <td> ten </td>\n </tr>\n</table>\n"));
}

TEST(ErrorTree, AFailureReadsFromItsCauseUp) {
  EXPECT_EQ(Raise(1, nullptr), 1);
  EXPECT_EQ(Push(1001, nullptr, {{"filepath", "a.xml"}, {"place", "3"}}), 1001);
  const ZErrorHandler& errors = GetErrorHandler();
  EXPECT_EQ(errors.GetRootError(), 1);
  // Positions are clamped: with two entries, 500 reads the last one and -3 the root.
  EXPECT_EQ(errors.GetErrorText(500),
            "ZAnyObject::Notify() Error \n\t (ZANYOBJECT_ERROR_NOTIFY)($filepath=\"a.xml\"$place=\"3\")");
  EXPECT_EQ(errors.GetErrorText(-3), "Not (yet) Implemented (OSTRA_NOT_IMPLEMENTED)");
  EXPECT_TRUE(errors.ContainsClassError(10));
  EXPECT_FALSE(errors.ContainsClassError(11));

  // Another thread sees none of the errors raised above, so the handler must stay separate for
  // each thread.
  std::thread([] { EXPECT_TRUE(GetErrorHandler().IsEmpty()); }).join();
}

TEST(ErrorTree, SaysThatItIsFull) {
  ZErrorHandler errors;
  errors.SetRootError(1900, "root");
  // The root takes position 0 and code i position i, up to 98. Position 99, the last of 100, holds
  // code 2 as a notice instead of code 99, and code 100 adds nothing.
  for (int i = 1; i <= 100; ++i) errors.SetError(i, "more");
  EXPECT_EQ(errors.GetCount(), 100);
  EXPECT_EQ(errors.GetErrorCode(98), 98);
  EXPECT_EQ(errors.GetErrorCode(99), 2);
  EXPECT_EQ(errors.GetErrorText(99), "Maximum Number of Error Messages exceeded. (ERRORTREE_MAX_REACHED)");
}

TEST(ErrorTree, TravelsAsText) {
  ZErrorHandler sender, receiver;
  receiver.SetErrorString("no separator: nothing changes");
  EXPECT_TRUE(receiver.IsEmpty());
  sender.SetError(1900, "a");
  sender.SetError(4014, "");
  // Separate literals keep the escapes apart: in "\xA7a" the letter would count as a further hex
  // digit.
  EXPECT_EQ(sender.GetErrorString(),
            "1900\xA7"
            "a\xA7"
            "4014\xA7");
  for (const char* trailing : {"", "\xA7"}) {
    receiver.SetErrorString(sender.GetErrorString() + trailing);
    EXPECT_EQ(receiver.GetErrorString(), sender.GetErrorString());
  }
  // Letters that have the separator's byte: of two, three and four bytes, and in texts that are no UTF-8.
  sender.SetRootError(1125, "gar\xC3\xA7on \xE0\xA7\xA7\xF0\x9F\xA7\xA7.xml \xA7 \xE7\xA7");
  sender.SetError(1121, "b");
  receiver.SetErrorString(sender.GetErrorString());
  EXPECT_EQ(receiver.GetErrorCodeList(-1), "1121:1125");
  // A whole UTF-8 letter that contains the byte becomes one question mark, but in text that is no
  // UTF-8 only the byte itself is replaced, so \xE7 stays.
  EXPECT_EQ(receiver.GetErrorText(0), "gar?on ??.xml ? \xE7?");
  receiver.SetErrorString("0\xA7");
  EXPECT_TRUE(receiver.IsEmpty());
}

TEST(ErrorTree, BreaksItsCodeListAtColons) {
  ZErrorHandler errors;
  for (const int code : {1900, 4014, 120011, 5000}) errors.SetError(code, "");
  EXPECT_EQ(errors.GetErrorCodeList(-1), "5000:120011:4014:1900");
  EXPECT_EQ(errors.GetErrorCodeList(0), "5000:120011:4014:1900");
  // "5000:120011:" is exactly 12 characters long, so it still fits; a width of 0 or -1 means no
  // breaks.
  EXPECT_EQ(errors.GetErrorCodeList(12), "5000:120011:\n4014:1900");
}
