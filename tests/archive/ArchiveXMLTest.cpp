/*
 * Checks ZArchiveXML from both sides: the exact text it writes, and what it reads back from its
 * own output and from XML written by hand. Document puts elements into the root element and Filled
 * loads them into an archive, read-only unless told otherwise. An archive remembers how far its
 * unnamed values have been written or read, so the order of the calls within a test matters. Error
 * codes come from the error handler that the whole program shares and must be fetched right after
 * the call that failed.
 */
#include "archive/ArchiveXML.h"

#include <gtest/gtest.h>

#include <limits>
#include <locale>

#include "archive/Extraction.h"
#include "foundation/ErrorHandler.h"
#include "math/FltMatrix.h"

namespace {

// A document around some elements; lines end as archives end them.
std::string Document(const std::string& elements) {
  return "<ZArchiveXML version=\"2.0\">\r\n" + elements + "</ZArchiveXML>\r\n";
}

ZArchiveXML Filled(const std::string& elements, bool readOnly = true) {
  ZArchiveXML archive;
  // EXPECT rather than ASSERT, because the ASSERT macros return without a value and cannot be used
  // in a function that returns one.
  EXPECT_EQ(archive.SetContents(Document(elements), readOnly), 0);
  return archive;
}

// Gives the codes joined by colons, the result of the failed call first and its cause after it, as
// in 1116:1115.
std::string Codes() { return GetErrorHandler().GetErrorCodeList(-1); }

// A user's language with decimal commas and grouped thousands.
struct German : std::numpunct<char> {
  char do_decimal_point() const override { return ','; }
  char do_thousands_sep() const override { return '.'; }
  // A single byte of value 3 groups the digits by threes, so a stream in this language writes
  // 1234.5 as 1.234,5.
  std::string do_grouping() const override { return "\3"; }
};
class InGerman {
 public:
  // The new locale owns the facet and deletes it. The destructor puts the former locale back even
  // when an ASSERT leaves the test early, so later tests are not affected.
  InGerman() : m_before(std::locale::global(std::locale(std::locale::classic(), new German))) {}
  ~InGerman() { std::locale::global(m_before); }

 private:
  std::locale m_before;
};

// The number and the name given here appear in the file as the classID and type attributes of the
// element.
struct Lens : Registered<Lens, 4711, "ExampleSettings"> {
  int WriteObject(ZArchive& archive) override { return archive.WriteObject("Focus", focus); }
  int ReadObject(ZArchive& archive) override { return archive.ReadObject("Focus", focus); }
  float focus = 2.5;
};

}  // namespace

TEST(ArchiveXML, WritesTheFormThatOtherProgramsRead) {
  ZArchiveXML archive;
  ASSERT_EQ(archive.SetContents("", false), 0);
  EXPECT_EQ(archive.GetContents(), "<ZArchiveXML version=\"2.0\"/>\r\n");
  Lens lens;
  archive.WriteObject("Gain", 5);
  // A value without a name takes its type as the tag and gets a ref, which counts the writes since
  // the contents were set, named ones included. Gain was the first, so this one is 2.
  archive.WriteObject("", 0.25);
  archive.WriteArray("Ids", std::vector<std::int16_t>{3, -4});
  archive.WriteObject("Lens", lens);
  archive.WriteObject("Name", "a <b> & \"c\"");
  archive.WriteObject("Empty", "");
  EXPECT_EQ(archive.GetContents(), Document("<Gain>5</Gain>\r\n"
                                            "<DOUBLE ref=\"2\">0.25</DOUBLE>\r\n"
                                            "<Ids>\r\n<cell0>3</cell0>\r\n<cell1>-4</cell1>\r\n</Ids>\r\n"
                                            "<Lens type=\"ExampleSettings\" classID=\"4711\">\r\n"
                                            "<Focus>2.5</Focus>\r\n</Lens>\r\n"
                                            "<Name>a &lt;b&gt; &amp; \"c\"</Name>\r\n<Empty/>\r\n"));
}

// Writes one unnamed value into a fresh archive, which makes its ref 1, and reads it back from
// there. The variable for the result starts out empty or zero, so callers should pass something
// else; otherwise a read that does nothing would go unnoticed.
template <class T>
void ExpectKept(T value, const std::string& element) {
  ZArchiveXML archive;
  archive.SetContents("", false);
  archive.WriteObject("", value);
  EXPECT_EQ(archive.GetContents(), Document(element + "\r\n"));
  T back{};
  EXPECT_EQ(archive.ReadObject("", back), 0) << element;
  // ZLong and ZULong wrap their number in a member named value, so they are told apart by whether
  // that member exists.
  if constexpr (requires { value.value; }) {
    EXPECT_EQ(back.value, value.value);
  } else {
    EXPECT_EQ(back, value);
  }
}

TEST(ArchiveXML, KeepsEveryValueOfEveryTypeInAnyLanguage) {
  const InGerman language;
  // The integers lie mostly at the ends of their ranges. Types of one byte must be written as
  // numbers, not as characters.
  ExpectKept<std::int8_t>(-128, "<CHAR ref=\"1\">-128</CHAR>");
  ExpectKept<std::uint8_t>(200, "<UCHAR ref=\"1\">200</UCHAR>");
  ExpectKept<std::int16_t>(-32768, "<SHORT ref=\"1\">-32768</SHORT>");
  ExpectKept<std::uint16_t>(65535, "<USHORT ref=\"1\">65535</USHORT>");
  // Written as a difference because 2147483648 does not fit into an int, and the minus sign is
  // applied only afterwards.
  ExpectKept<std::int32_t>(-2147483647 - 1, "<INT ref=\"1\">-2147483648</INT>");
  ExpectKept<std::uint32_t>(4294967295, "<UINT ref=\"1\">4294967295</UINT>");
  ExpectKept(ZLong{-2147483647 - 1}, "<LONG ref=\"1\">-2147483648</LONG>");
  ExpectKept(ZULong{4294967295}, "<ULONG ref=\"1\">4294967295</ULONG>");
  ExpectKept(true, "<BOOL ref=\"1\">true</BOOL>");
  ExpectKept(1234.5f, "<FLOAT ref=\"1\">1234.5</FLOAT>");
  ExpectKept(-1523.45678901234, "<DOUBLE ref=\"1\">-1523.45678901234</DOUBLE>");
  ExpectKept(1e-300, "<DOUBLE ref=\"1\">1e-300</DOUBLE>");
  ExpectKept<std::string>(" a\r\n\tb ", "<TEXT ref=\"1\"> a\r\n\tb </TEXT>");

  ZArchiveXML archive;
  archive.SetContents("", false);
  math::FltMatrix position(2, 1), back;
  position[0] = 1523.4567;
  position[1] = -0.125;
  ASSERT_EQ(archive.WriteObject("Position", position), 0);
  ASSERT_EQ(archive.ReadObject("Position", back), 0);
  EXPECT_EQ(back, position) << archive.GetContents();
}

TEST(ArchiveXML, ReadsWhatPeopleWrite) {
  // Numbers are read as far as the text makes sense, and text without a number gives 0 without an
  // error. The int of +2.5e1 stops at the point and is 2, while the double is 25. A bool is true
  // for True or for a number that reads as the integer 1, so 300 is false but 1e999 is true.
  const struct {
    const char* text;
    int asInt;
    bool asBool;
    double asDouble;
  } cases[] = {{"12abc", 12, false, 12}, {"abc", 0, false, 0},
               {" 1", 1, true, 1},       {"01", 1, true, 1},
               {"True", 0, true, 0},     {"yes", 0, false, 0},
               {"", 0, false, 0},        {"+2.5e1", 2, false, 25},
               {"300", 300, false, 300}, {"1e999", 1, true, std::numeric_limits<double>::infinity()}};
  for (const auto& [text, asInt, asBool, asDouble] : cases) {
    ZArchiveXML archive = Filled("<A>" + std::string(text) + "</A>\r\n");
    std::int32_t i = 7;
    std::int8_t narrow = 7;
    // Starts with the opposite of what is expected, so that a value left unread is noticed.
    bool b = !asBool;
    double d = 7;
    EXPECT_EQ(archive.ReadObject("A", i) | archive.ReadObject("A", narrow) | archive.ReadObject("A", b) |
                  archive.ReadObject("A", d),
              0);
    // A number too large for the narrow type wraps around: 300 becomes 300 - 256 = 44.
    EXPECT_TRUE(i == asInt && narrow == static_cast<std::int8_t>(asInt) && b == asBool && d == asDouble)
        << text << ": " << i << ' ' << b << ' ' << d;
  }
  ZArchiveXML archive = Filled("<Gain>1</Gain>\r\n");
  int kept = 7;
  // Names are told apart by case. A value that is not found leaves the variable as it was.
  EXPECT_EQ(archive.ReadObject("gain", kept), 1113);
  EXPECT_EQ(kept, 7);
}

TEST(ArchiveXML, HandsOutUnnamedValuesLikeAStream) {
  ZArchiveXML archive = Filled(R"(<INT ref="1">3</INT><TEXT ref="2">a</TEXT><INT ref="3">7</INT>)");
  std::int32_t first = 0, second = 0, missing = -1;
  std::string text;
  // Each type is handed out in its own order: the second INT is found past the TEXT, and the TEXT
  // is still there afterwards. A third INT does not exist, so its variable keeps -1, and the reads
  // after it go on.
  archive >> first >> second >> missing >> text;
  EXPECT_EQ(std::tie(first, second, missing, text), std::tuple(3, 7, -1, "a"));
}

TEST(ArchiveXML, ReplacesWhatIsWrittenAgainInItsPlace) {
  ZArchiveXML archive;
  archive.SetContents("", false);
  for (const int round : {1, 2}) {
    archive.WriteObject("Gain", 10 * round);
    archive.WriteObject("", round);
    archive.WriteObject("", round + 1);
    // Setting the contents starts the count of refs again, so the second round meets refs 2 and 3
    // once more and replaces their values. Without this the second round would add new elements.
    archive.SetContents(archive.GetContents(), false);
  }
  const std::string written = Document("<Gain>20</Gain>\r\n<INT ref=\"2\">2</INT>\r\n<INT ref=\"3\">3</INT>\r\n");
  EXPECT_EQ(archive.GetContents(), written);

  // Nothing is found again that was read once, and a name does not disturb the order.
  int a = 0, gain = 0, b = 0, c = 0;
  EXPECT_EQ(archive.ReadObject("", a) | archive.ReadObject("Gain", gain) | archive.ReadObject("", b), 0);
  EXPECT_EQ(archive.ReadObject("", c), 1113);
  EXPECT_TRUE(a == 2 && gain == 20 && b == 3);
}

TEST(ArchiveXML, PlacesNewValuesLastOrBesideTheirKind) {
  for (const bool isBeside : {false, true}) {
    ZArchiveXML archive("", isBeside);
    archive.SetContents(Document("<INT ref=\"9\">9</INT>\r\n<A/>\r\n"), false);
    // The ref of the new value is 1, which does not match the existing 9, so an element is added
    // rather than replaced. It goes behind the last INT or to the end, depending on the second
    // argument of the constructor.
    archive.WriteObject("", 1);
    const std::string added = "<INT ref=\"1\">1</INT>\r\n";
    EXPECT_EQ(archive.GetContents(),
              Document("<INT ref=\"9\">9</INT>\r\n" + (isBeside ? added : "") + "<A/>\r\n" + (isBeside ? "" : added)));
  }
}

TEST(ArchiveXML, RefusesWhatWouldSpoilTheFile) {
  ZArchiveXML archive;
  EXPECT_EQ(archive.WriteObject("A", 1), 1115) << "neither opened nor filled";
  archive.SetContents("", false);
  const std::string before = archive.GetContents();
  Lens lens;
  // Names that begin with a digit, contain a blank, a colon or a bracket, or use a letter outside
  // ASCII. XML itself would permit the colon and the foreign letter, but the archive does not.
  for (const char* name : {"1a", "a b", "a:b", "a>", "\xC3\xA4"}) {
    EXPECT_EQ(archive.WriteObject(name, 1), 1144) << name;
    EXPECT_EQ(archive.WriteObject(name, lens), 1144) << name;
    EXPECT_EQ(archive.WriteArray(name, std::vector<int>{1}), 1116) << name;
  }
  // Six cells cannot be divided into rows of 4, and rows of 0 are refused with the same code.
  EXPECT_EQ(archive.WriteMatrix("M", std::vector<int>(6), 4), 1119);
  EXPECT_EQ(archive.WriteMatrix("M", std::vector<int>(6), 0), 1119);
  // A refused write must leave nothing behind, not even an empty element.
  EXPECT_EQ(archive.GetContents(), before);
  EXPECT_EQ(archive.WriteObject("_a.b-C1", 1), 0);

  archive = Filled("<A>\r\n<cell0>1</cell0>\r\n</A>\r\n");
  EXPECT_EQ(archive.WriteArray("A", std::vector<int>{1, 2}), 1116);
  EXPECT_EQ(Codes(), "1116:1115");
  // An array without elements has no cell to write, so it succeeds even here.
  EXPECT_EQ(archive.WriteArray("A", std::vector<int>{}), 0);
  std::vector<int> list;
  EXPECT_EQ(archive.ReadArray("A", list), 0);
  EXPECT_EQ(list, std::vector<int>{1}) << "an archive that is only read does not change";
}

TEST(ArchiveXML, ReadsArraysByTheNamesOfTheirCells) {
  ZArchiveXML archive = Filled(
      "<A>\r\n<cell2>3</cell2><cell0>1</cell0><cell1>2</cell1></A>\r\n<B/>\r\n"
      "<C><cell0>1</cell0><cell2>1</cell2></C>\r\n<ARRAY ref=\"1\"><cell0>9</cell0></ARRAY>");
  std::array<std::uint16_t, 3> fixed{};
  EXPECT_EQ(archive.ReadFixedArray("A", fixed), 0);
  EXPECT_EQ(fixed, (std::array<std::uint16_t, 3>{1, 2, 3}));
  std::array<std::uint16_t, 2> small{7, 7};
  // Three cells do not fit into two places, which is an error rather than a shortened result.
  EXPECT_EQ(archive.ReadFixedArray("A", small), 1111);
  // The cells of C are numbered 0 and 2, so the search for cell1 fails with 1113, which becomes
  // the cause of 1109.
  EXPECT_EQ(archive.ReadFixedArray("C", small), 1109);
  EXPECT_EQ(Codes(), "1109:1113");
  std::vector<double> list{7};
  // An element without cells is read successfully but leaves the list as it was, so the 7 stays.
  EXPECT_EQ(archive.ReadArray("B", list), 0);
  EXPECT_EQ(list, std::vector<double>{7});
  EXPECT_EQ(archive.ReadArray("", list), 0) << "the failure above must not leave the archive inside of C";
  EXPECT_EQ(list, std::vector<double>{9});
  // The one unnamed array has been handed out already. Arrays report this with 1142, where single
  // values give 1113.
  EXPECT_EQ(archive.ReadArray("", list), 1142);
}

TEST(ArchiveXML, KeepsMatricesOfAnyType) {
  ZArchiveXML archive;
  archive.SetContents("", false);
  archive.WriteMatrix("D", std::vector<double>{1, 2, 1.0 / 3, -3e-5}, 2);
  // Doubles are padded to a width of 20, so a number of one digit has 19 blanks before it.
  const std::string blanks(19, ' ');
  EXPECT_NE(archive.GetContents().find("<row0>" + blanks + "1; " + blanks + "2</row0>\r\n<row1>"), std::string::npos);
  std::vector<double> doubles(4);
  EXPECT_EQ(archive.ReadMatrix("D", doubles, 2), 0);
  EXPECT_EQ(doubles[3], -3e-5);

  std::vector<std::int8_t> bytes(256), bytesBack(256);
  // Covers all values of a byte; those from 128 on become -128 to -1.
  for (int i = 0; i < 256; ++i) bytes[i] = static_cast<std::int8_t>(i);
  archive.WriteMatrix("", bytes, 16);
  EXPECT_EQ(archive.ReadMatrix("", bytesBack, 16), 0);
  EXPECT_EQ(bytesBack, bytes);

  // An array, because a vector of bool packs its elements and has no bools in memory to refer to.
  const std::array<bool, 4> flags{true, false, false, true};
  std::array<bool, 4> flagsBack{};
  archive.WriteMatrix("B", flags, 2);
  EXPECT_EQ(archive.ReadMatrix("B", flagsBack, 2), 0);
  EXPECT_EQ(flagsBack, flags);

  archive = Filled("<I><row0>7;8</row0><row1>1.9; ;a</row1></I>\r\n<S><row0>x;  y ;z</row0></S>\r\n");
  std::vector<std::int32_t> numbers(6, 5);
  EXPECT_EQ(archive.ReadMatrix("I", numbers, 3), 0);
  // The third cell of the short row takes its first value again, 7. In the second row 1.9 is cut
  // to 1, the blank cell leaves the 5 that was there, and a cell that is no number gives the code
  // of its character.
  EXPECT_EQ(numbers, (std::vector<std::int32_t>{7, 8, 7, 1, 5, 'a'})) << "a short row starts again";
  std::vector<std::string> texts(3);
  EXPECT_EQ(archive.ReadMatrix("S", texts, 3), 0);
  // Blanks before a text are dropped, those after it are kept.
  EXPECT_EQ(texts, (std::vector<std::string>{"x", "y ", "z"}));
  EXPECT_EQ(archive.ReadMatrix("None", numbers, 4), 1136);
  // Nine cells in rows of three need three rows, but the matrix has two.
  EXPECT_EQ(archive.ReadMatrix("I", std::vector<std::int32_t>(9), 3), 1135);
}
