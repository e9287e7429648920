/*
 * Checks how settings objects become XML elements and objects again: member by member through
 * their Members functions, by class through registered descriptors, and inside arrays, lists and
 * maps. Filled supplies an archive in memory around a piece of XML, so no file is involved.
 * Reading either fills an object that the caller has or, through a unique_ptr, creates one of the
 * class that the element's classID names.
 */
#include <gtest/gtest.h>

#include "archive/ArchiveXML.h"
#include "archive/Settings.h"
#include "foundation/ErrorHandler.h"

namespace {

// Members serves reading, writing, comparing and copying alike, so a member that is left out of it
// is missed by them all. Name has to be present in the file, while Port may be absent.
struct Marker : Settings<Marker, 4720, "Marker"> {
  std::string name;
  std::int32_t port = 0;
  static void Members(auto& io) {
    io("Name", &Self::name);
    io("Port", &Self::port, optionalMember);
  }
};

// A marker that others than its own base are not.
struct SpecialMarker : Settings<SpecialMarker, 4721, "SpecialMarker", Marker> {
  double weight = 1;
  static void Members(auto& io) {
    // The members of the base come first and lie in the same element as Weight, not in one of
    // their own.
    Marker::Members(io);
    io("Weight", &Self::weight);
  }
};

// The first number after a member is the code that joins the error chain when reading it fails:
// without Pulses the chain is 1100:472202:1141. No flag asks for more, so reading stops at that
// member.
struct Strober : Settings<Strober, 4722, "Strober"> {
  std::uint16_t period = 10;
  std::array<std::uint16_t, 2> pulses{1, 2};
  Marker first;
  std::array<Marker, 2> others;
  std::int16_t voltage = 5;

  static void Members(auto& io) {
    io("Period", &Self::period, 472200, 472201);
    io("Pulses", &Self::pulses, 472202, 472203);
    io("First", &Self::first, 472204, 472205);
    io("Others", &Self::others, 472206, 472207);
    io("Voltage", &Self::voltage, 472208, 472209);
  }
};

struct Port : Settings<Port, 4723, "Port"> {
  std::int32_t number = 2, speed = 9600;
  // One code stands for whichever member fails. TryAllMembers makes reading go on after a failure,
  // unlike in Strober.
  static constexpr SettingsErrors errors{472300, 472301, TryAllMembers};
  static void Members(auto& io) {
    io("Number", &Self::number);
    io("Speed", &Self::speed);
  }
};

// Registers the classes that the archive may have to create, again on each call, and wraps the
// elements in the root element. Port is not registered; the tests read it into an object they
// already have. Pass false for readOnly if the test writes, otherwise WriteObject returns 1115.
ZArchiveXML Filled(const std::string& elements, bool readOnly = true) {
  for (const auto* descriptor : {&Marker::descriptor, &SpecialMarker::descriptor, &Strober::descriptor}) {
    ZAnyObject::RegisterClass(*descriptor);
  }
  ZArchiveXML archive;
  EXPECT_EQ(archive.SetContents("<ZArchiveXML>" + elements + "</ZArchiveXML>", readOnly), 0);
  return archive;
}

std::string Codes() { return GetErrorHandler().GetErrorCodeList(-1); }

}  // namespace

TEST(Settings, AreReadWrittenComparedAndCopiedByTheirMembers) {
  Strober written;
  // The changes reach into an array, a nested object and an array of objects, so equality after
  // reading shows that these levels are stored too.
  written.pulses[1] = 40;
  written.first.name = "a";
  written.others[1].name = "b";
  written.voltage = -12;
  ZArchiveXML archive = Filled("", false);
  ASSERT_EQ(archive.WriteObject("Strober", written), 0);

  Strober read, copied;
  EXPECT_FALSE(read == written);
  EXPECT_EQ(archive.ReadObject("Strober", read), 0);
  EXPECT_TRUE(read == written) << archive.GetContents();
  copied.CopyFrom(&written);
  EXPECT_TRUE(copied == written);
  // Neither a null pointer nor an object of another class changes the target.
  copied.CopyFrom(nullptr);
  Marker marker;
  copied.CopyFrom(&marker);
  EXPECT_TRUE(copied == written);
}

TEST(Settings, ReportTheMemberThatFailed) {
  // S lacks Pulses, the second member, so Period becomes 20 while Voltage keeps its default 5
  // although the file says 7. P lacks Number, yet its Speed is still read.
  ZArchiveXML archive = Filled(
      "<S classID=\"4722\"><Period>20</Period><Voltage>7</Voltage></S>"
      "<P classID=\"4723\"><Speed>1</Speed></P>");
  Strober strober;
  EXPECT_EQ(archive.ReadObject("S", strober), 1100);
  EXPECT_EQ(Codes(), "1100:472202:1141");
  EXPECT_TRUE(strober.period == 20 && strober.voltage == 5) << "reading ends at the first failure";
  Port port;
  EXPECT_EQ(archive.ReadObject("P", port), 1100);
  EXPECT_EQ(Codes(), "1100:472300:1113");
  EXPECT_TRUE(port.number == 2 && port.speed == 1) << "all members are tried";
  EXPECT_EQ(archive.WriteObject("P", port), 1115);
}

TEST(ArchiveXML, CreatesObjectsOfTheClassInTheFile) {
  // A is a SpecialMarker, the class of B is not registered, C is a Strober and D has no class at
  // all.
  ZArchiveXML archive = Filled(
      "<A classID=\"4721\"><Name>n</Name><Weight>3</Weight></A><B classID=\"4799\"/>"
      "<C classID=\"4722\"/><D/>");
  std::unique_ptr<Marker> marker;
  EXPECT_EQ(archive.ReadObject("B", marker), 1102);
  EXPECT_EQ(archive.ReadObject("C", marker), 1101) << "a strober is no marker";
  EXPECT_EQ(archive.ReadObject("None", marker), 1104);
  // The three failures have created nothing.
  EXPECT_FALSE(marker);
  EXPECT_EQ(archive.ReadObject("A", marker), 0);
  ASSERT_TRUE(marker);
  EXPECT_EQ(dynamic_cast<SpecialMarker&>(*marker).weight, 3);
  // An existing object cannot change its class, so the element of a SpecialMarker does not fit a
  // plain Marker, though it did fit the pointer.
  Marker plain;
  EXPECT_EQ(archive.ReadObject("A", plain), 1101);
  EXPECT_EQ(archive.ReadObject("D", plain), 1101);
}

TEST(ArchiveXML, ReadsThePolymorphicObjectThatFits) {
  // Reading by class goes past X and the Strober to the first element whose class is Marker or
  // derives from it.
  ZArchiveXML archive = Filled("<X>1</X><S classID=\"4722\"/><A classID=\"4721\"><Name>n</Name><Weight>3</Weight></A>");
  std::unique_ptr<ZAnyObject> object;
  EXPECT_EQ(archive.ReadPolymorfObject(object, Marker::classId), 0);
  ASSERT_TRUE(object);
  EXPECT_EQ(object->GetClassId(), SpecialMarker::classId);
  object = std::make_unique<Marker>();
  EXPECT_EQ(archive.ReadPolymorfObject(object, Marker::classId), 0);
  EXPECT_EQ(object->GetClassId(), SpecialMarker::classId) << "replaced by the more special one";
  // No element holds a Port, so the call fails and leaves the caller's object in place.
  object = std::make_unique<Port>();
  EXPECT_EQ(archive.ReadPolymorfObject(object, Port::classId), 1104);
  EXPECT_TRUE(object);
}

TEST(ArchiveXML, SkipsObjectsThatAnArrayLacks) {
  // M1 is empty, and M3 stands before M2. The failure at M1 does not stop the reading, since M2
  // still arrives, but the name in M3 is not taken: the result is "ac" and not "acd".
  ZArchiveXML archive = Filled("<M><M0><Name>a</Name></M0><M1/><M3><Name>d</Name></M3><M2><Name>c</Name></M2></M>");
  std::vector<Marker> markers(4);
  EXPECT_EQ(archive.ReadObject("M", markers), 1105) << "M1 has no name";
  EXPECT_EQ(markers[0].name + markers[2].name + markers[3].name, "ac");

  archive = Filled("", false);
  std::vector<std::unique_ptr<Marker>> pointers;
  for (const char* name : {"a", "b", "c"}) pointers.emplace_back(std::make_unique<Marker>())->name = name;
  EXPECT_EQ(archive.WriteObject("M", pointers), 0);
  // Writing the shorter array under the same name replaces the longer one, so M2 is gone from the
  // file. markers[2] keeps the "c" of its own earlier reading, because ReadObject leaves elements
  // alone that the file lacks and still returns 0.
  pointers.pop_back();
  EXPECT_EQ(archive.WriteObject("M", pointers), 0);
  EXPECT_EQ(archive.ReadObject("M", markers), 0);
  EXPECT_EQ(markers[0].name + markers[1].name + markers[2].name, "abc") << "the third one is no longer in the file";

  archive = Filled("", false);
  EXPECT_EQ(archive.WriteObject("", pointers) | archive.WriteObject("", markers), 0);
  std::vector<Marker> first(2), second(4);
  EXPECT_EQ(archive.ReadObject("", first) | archive.ReadObject("", second), 0) << archive.GetContents();
  // The "c" stands in markers alone, so second must have been filled from the longer of the two
  // arrays.
  EXPECT_EQ(first[1].name + second[2].name, "bc");
}

TEST(ArchiveXML, KeepsContainers) {
  ZArchiveXML archive = Filled("", false);
  // listBack starts with seven elements and must end with three: ReadObjectContainer fits the size
  // to the file, whereas ReadObject on a vector fills the elements that are there.
  std::vector<Marker> list(3), listBack(7);
  list[2].name = "c";
  EXPECT_EQ(archive.WriteContainer("List", list), 0);
  EXPECT_EQ(archive.ReadObjectContainer("List", listBack), 0);
  EXPECT_EQ(listBack, list);

  const std::map<std::int32_t, std::string> texts{{-3, "a"}, {5, ""}};
  // The old entry must vanish, as ReadMap replaces the map and does not add to it.
  std::map<std::int32_t, std::string> textsBack{{1, "old"}};
  EXPECT_EQ(archive.WriteContainer("Texts", texts), 0);
  EXPECT_EQ(archive.ReadMap("Texts", textsBack), 0);
  EXPECT_EQ(textsBack, texts);

  // The pointers let the class of each value survive: "b" goes in as a SpecialMarker and must come
  // back as one.
  std::map<std::string, std::unique_ptr<Marker>> profiles, profilesBack;
  (profiles["b"] = std::make_unique<SpecialMarker>())->name = "n";
  profiles["a"] = std::make_unique<Marker>();
  EXPECT_EQ(archive.WriteContainer("Profiles", profiles), 0);
  EXPECT_EQ(archive.ReadMap("Profiles", profilesBack), 0) << archive.GetContents();
  ASSERT_EQ(profilesBack.size(), 2);
  EXPECT_EQ(dynamic_cast<SpecialMarker&>(*profilesBack["b"]).name, "n");

  // In M the key 5 occurs twice and the first text wins. E has no entries, which is an error but
  // still clears the map. H has a key without its data.
  archive = Filled("<M><key0>5</key0><data0>a</data0><key1>5</key1><data1>b</data1></M><E/><H><key0>1</key0></H>");
  EXPECT_EQ(archive.ReadMap("M", textsBack), 0);
  EXPECT_EQ(textsBack, (std::map<std::int32_t, std::string>{{5, "a"}}));
  EXPECT_EQ(archive.ReadMap("E", textsBack), 1108);
  EXPECT_TRUE(textsBack.empty());
  EXPECT_EQ(archive.ReadMap("H", textsBack), 1129);
  EXPECT_EQ(Codes(), "1129:1113");
}
