/*
 * Writes the log and the error catalogue to files, reads them back through ZArchiveXML and
 * compares the result with what ZLogger and the error map hold in memory. The log test first
 * registers a name and traces a point, so that the dump has a known newest record. The last test
 * gives paths that cannot be written and looks at the codes that come back.
 */
#include <gtest/gtest.h>

#include <cstring>

#include "archive/ArchiveXML.h"
#include "archive/ErrorCatalogue.h"
#include "archive/LoggerDump.h"
#include "foundation/ErrorHandler.h"
#include "foundation/ErrorMap.h"
#include "support/TemporaryFolder.h"
#include "xml/Base64.h"

namespace {

// A failed read is reported with the element's name but does not end the test; the caller then
// goes on with a zero or empty value.
template <class T>
T Read(ZArchive& archive, const char* name) {
  T value{};
  EXPECT_EQ(archive.ReadObject(name, value), 0) << name;
  return value;
}

}  // namespace

TEST(Dumps, OfTheLogHoldEveryEventAndName) {
  const support::TemporaryFolder folder;
  const std::string path = folder.Write("Tarn.log");  // emptied in place
  int object = 0;
  ZLogger::RegisterObjectName(&object, "the probe");
  LogTrace(1200, 7, &object);
  ASSERT_EQ(WriteBinary(path, "Tarn 3.0", "Jan  7 2009 12:33:03"), 0);

  ZArchiveXML dump(path);
  ASSERT_EQ(dump.Open(true), 0);
  EXPECT_EQ(Read<std::string>(dump, "Application"), "Tarn 3.0");
  EXPECT_EQ(Read<std::string>(dump, "Build"), "Jan  7 2009 12:33:03");
  EXPECT_EQ(Read<std::string>(dump, "V"), "2.1");
  EXPECT_EQ(Read<std::int8_t>(dump, "C"), 87);
  EXPECT_TRUE(Read<bool>(dump, "E"));
  EXPECT_EQ(Read<std::string>(dump, "O"), "\r\nAMqaOwAAAAA=\r\n") << "1,000,000,000 counts a second";
  EXPECT_EQ(Read<std::uint32_t>(dump, "S"), 131072u);

  ZLogger::Names names;
  ASSERT_EQ(dump.ReadMap("Map5", names), 0);
  // The map is keyed by the low 32 bits of the object's address, taken as signed. at() throws when
  // the name was not dumped, which fails the test.
  const std::string enciphered = names.at(static_cast<std::int32_t>(reinterpret_cast<std::uintptr_t>(&object)));
  EXPECT_EQ(enciphered.size(), 32u);
  // Deciphers the names in place, so the map can be compared directly with the logger's own copy.
  ASSERT_TRUE(DecipherNames(names));
  EXPECT_EQ(names, ZLogger::Get()->CopyNames(ZLogger::Objects));
  ASSERT_EQ(dump.ReadMap("Map1", names), 0);
  EXPECT_EQ(names.size(), 11u);

  const auto ring = xml::DecodeBase64(Read<std::string>(dump, "L"));
  ASSERT_TRUE(ring && ring->size() == 131072u * 36);
  ZLogger::Record newest;
  // P1 is the slot of the newest record, and a slot takes 36 bytes: slot 2 starts at byte 72. The
  // decoded bytes are copied out because they need not be aligned for a Record.
  std::memcpy(&newest, ring->data() + 36 * Read<std::int32_t>(dump, "P1"), sizeof newest);
  // Holds as long as nothing is logged between the dump and this line, since a further record
  // would move the newest slot.
  EXPECT_EQ(newest, ZLogger::Get()->CopyRing()[ZLogger::Get()->NewestSlot()]);
  EXPECT_EQ(newest.point, 7);
}

TEST(Dumps, OfTheErrorCatalogueHoldEveryText) {
  const support::TemporaryFolder folder;
  // The file already has contents that are no archive, so WriteXml has to replace them without
  // needing to read them.
  const std::string path = folder.Write("TarnWinErrorCodes.lmx", "damaged");
  ASSERT_EQ(WriteXml(GetErrorMap(), path), 0);
  ZArchiveXML file(path, 0, true);
  std::map<int, std::string> texts;
  ASSERT_EQ(file.Open(true), 0);
  ASSERT_EQ(file.ReadMap("errorCodes", texts), 0);
  EXPECT_EQ(texts, GetErrorMap().GetTexts());
  EXPECT_EQ(texts.at(0), "No Error (OSTRA_SUCCESS)");
}

TEST(Dumps, SayWhenTheyFail) {
  const support::TemporaryFolder folder;
  EXPECT_EQ(WriteBinary(folder / "none/Tarn.log", "", ""), 120008);
  // The list runs from the code that was returned to the root cause.
  EXPECT_EQ(GetErrorHandler().GetErrorCodeList(-1), "120008:1120:1134");
  EXPECT_NE(WriteXml(GetErrorMap(), folder / "none/Codes.lmx"), 0);
  EXPECT_EQ(WriteBinary("", "", ""), 120008);
  EXPECT_NE(WriteXml(GetErrorMap(), ""), 0);
}
