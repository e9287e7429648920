/*
 * Keeps archived objects as Data elements of an XML document and walks, reads, adds and removes
 * them. New or Open sets up the document, and EnterContainer places the cursor m_item before the
 * first element. FindNext and FindData move that cursor, and reading and removing work on the
 * element where it stands. An object's bytes pass through a codec and then Base64 on the way in,
 * and back in reverse order. Most operations answer 0 for success and otherwise an error raised
 * from the table below.
 */
#include "ostra/calibration/VSContainer.h"

#include <sstream>

#include "archive/ArchiveXML.h"
#include "core/DocumentNamespaces.h"
#include "foundation/Catalogue.h"
#include "foundation/Raise.h"
#include "ostra/calibration/GridMappingFunction.h"
#include "platform/Files.h"
#include "platform/InstallationRoot.h"
#include "values/ArchiveM.h"
#include "values/ArchiveZMAT.h"
#include "xml/Base64.h"

namespace {

constexpr struct {
  ErrorRow unreadableFile{1331000, Root,
                          "ZVSContainer::Open() Error: Could not open file \n\t (ZVSCONTAINER_OPEN_COULDNOTOPENFILE)"};
  ErrorRow corruptFile{1331001, Root, "ZVSContainer::Open() Error: corrupt file \n\t (ZVSCONTAINER_OPEN_CORRUPTFILE)"};
  ErrorRow unwritableFile{1331002, Root,
                          "ZVSContainer::Save() Error: could not save file \n\t (ZVSCONTAINER_SAVE_COULDNOTSAVEFILE)"};
  ErrorRow nothingToSave{1331003, Root,
                         "ZVSContainer::Save() Error: no current document (ZVSCONTAINER_SAVE_NODOCUMENT)"};
  ErrorRow nothingToReset{1331004, Root,
                          "ZVSContainer::ResetPos() Error: no current document (ZVSCONTAINER_RESETPOS_NODOCUMENT)"};
  ErrorRow nothingToWalk{1331005, Root,
                         "ZVSContainer::FindNext() Error: no current document (ZVSCONTAINER_FINDNEXT_NODOCUMENT)"};
  ErrorRow nothingToSearch{1331006, Root,
                           "ZVSContainer::FindData() Error: no current document (ZVSCONTAINER_FINDDATA_NODOCUMENT)"};
  ErrorRow nothingToRead{1331007, Root,
                         "ZVSContainer::ReadObject() Error: no current document (ZVSCONTAINER_READOBJECT_NODOCUMENT)"};
  ErrorRow nothingToAddTo{1331008, Root,
                          "ZVSContainer::AddObject() Error: no current document (ZVSCONTAINER_ADDOBJECT_NODOCUMENT)"};
  ErrorRow nothingToRemoveFrom{
      1331009, Root, "ZVSContainer::RemoveObject() Error: no current document (ZVSCONTAINER_REMOVEOBJECT_NODOCUMENT)"};
  ErrorRow noBeginning{1331010, Root,
                       "ZVSContainer::ResetPos() Corrupt document Error: (ZVSCONTAINER_RESETPOS_CORRUPTDOCUMENT)"};
  ErrorRow noNextItem{1331011, Root,
                      "ZVSContainer::FindNext() Error: End of document (ZVSCONTAINER_FINDNEXT_ENDOFDOCUMENT)"};
  ErrorRow noSuchItem{1331012, Root,
                      "ZVSContainer::FindData() Error: End of document (ZVSCONTAINER_FINDDATA_ENDOFDOCUMENT)"};
  ErrorRow reading{1331013, Cascade, "ZVSContainer::ReadObject() Error: (ZVSCONTAINER_READOBJECT)"};
  ErrorRow adding{1331014, Cascade, "ZVSContainer::AddObject() Error: (ZVSCONTAINER_ADDOBJECT)"};
  ErrorRow itemRefused{1331015, Root,
                       "ZVSContainer::AddObject() Error: Corrupt document (ZVSCONTAINER_ADDOBJECT_CORRUPTDOCUMENT)"};
  ErrorRow noCurrentItem{
      1331016, Root,
      "ZVSContainer::RemoveObject() Error: Corrupt document (ZVSCONTAINER_REMOVEOBJECT_CORRUPTDOCUMENT)"};
  ErrorRow unknownMethod{1331017, Root,
                         "ZVSContainer::MakeCodec() Error: Unknown codec ID (ZVSCONTAINER_MAKECODEC_UNKNOWNCODECID)"};
  ErrorRow unknownFormat{
      1331018, Root,
      "ZVSContainer::MakeArchive() Error: Unknown archive ID (ZVSCONTAINER_MAKEARCHIVE_UNKNOWNARCHIVEID)"};
  ErrorRow exporting{1331019, Cascade, "ZVSContainer::WriteObjectToFile() Error: (ZVSCONTAINER_WRITEOBJECTTOFILE)"};
} error;
constexpr TraceNames names[] = {{13310, "ZVSContainer"}};

}  // namespace

// Declared extern because a const object would otherwise be local to this file, and
// ostraCalibrationModule refers to it.
extern const Catalogue containerCatalogue{error, names};

bool ZVSContainer::New() {
  // An empty container is parsed like a file, so that New and Open share EnterContainer. Replacing
  // the document drops the one before it.
  m_document.emplace().Parse(std::string("<?xml version=\"1.0\" encoding=\"UTF-8\"?>\r\n<Container xmlns=\"") +
                             containerNamespace + "\"/>\r\n");
  return EnterContainer();
}

int ZVSContainer::Open(const std::string& fileName) {
  const std::string path = platform::LocalPath(fileName);
  // A name that is not a file gives 0 and leaves the current document in place.
  if (!platform::IsFile(path)) return 0;
  std::string text;
  const bool isRead = !platform::ReadFile(path, text);
  // Parse stands first so that it runs even when reading failed.
  const bool isLoaded = m_document.emplace().Parse(text) && isRead;
  // EnterContainer must run whether or not loading succeeded: it replaces the cursors, which
  // belonged to the former document.
  if (EnterContainer() && isLoaded) return 0;
  // Text that does not parse counts as unreadable; a document that parses but has another root or
  // namespace counts as corrupt.
  return Raise(isLoaded ? error.corruptFile : error.unreadableFile, this, {{"filepath", fileName}});
}

bool ZVSContainer::EnterContainer() {
  m_beginning.reset();
  xml::Cursor top = m_document ? m_document->Top() : xml::Cursor();
  if (top.Find("Container") && top.Attribute("xmlns") == containerNamespace) m_beginning = top.Inside();
  // Without a proper root the cursor is an empty one, and ResetPos raises an error instead of
  // moving it.
  m_item = m_beginning.value_or(xml::Cursor());
  return m_beginning.has_value();
}

int ZVSContainer::Save(const std::string& fileName) const {
  if (!m_document) return Raise(error.nothingToSave, this);
  const std::string text = m_document->Markup();  // empty after a failed Open: that must not replace the file
  const bool failed = text.empty() || platform::ReplaceFile(platform::LocalPath(fileName), text);
  return failed ? Raise(error.unwritableFile, this, {{"filepath", fileName}}) : 0;
}

int ZVSContainer::ResetPos() {
  if (!m_document) return Raise(error.nothingToReset, this);
  if (!m_beginning) return Raise(error.noBeginning, this);
  // Stands before the first element, so the next FindNext gives the first item.
  m_item = *m_beginning;
  return 0;
}

int ZVSContainer::FindNext(int& classId, std::string& name) {
  if (!m_document) return Raise(error.nothingToWalk, this);
  // Find moves on from the current item. The two results are set only when it succeeds.
  if (!m_item.Find("Data")) return Raise(error.noNextItem, this);
  classId = GetNumber("classID");
  name = m_item.Attribute("name");
  return 0;
}

int ZVSContainer::FindData(int classId, std::string& name) {
  if (!m_document) return Raise(error.nothingToSearch, this);
  // The search begins after the current item, so a repeated call gives the next item of the same
  // class, and earlier ones need ResetPos first. The continue relies on Find to advance.
  while (m_item.Find("Data")) {
    if (GetNumber("classID") != classId) continue;
    name = m_item.Attribute("name");
    return 0;
  }
  return Raise(error.noSuchItem, this);
}

int ZVSContainer::GetNumber(const char* attribute) const {
  // Clamping before the cast keeps the number within an int: 5000000000 becomes 2147483647, and -7
  // becomes -1.
  return static_cast<int>(std::clamp<std::int64_t>(xml::ToInteger(m_item.Attribute(attribute)), -1, INT32_MAX));
}

int ZVSContainer::Decode(std::string& bytes) const {
  ZCodecMulti codec;
  // The item records its own method, so it is decoded with the kind of codec that AddObject used.
  if (const int failed = MakeCodec(GetNumber("method"), codec)) return failed;
  const auto coded = xml::DecodeBase64(m_item.Text());
  // Both an empty cursor and text that is not Base64 count as a corrupt file.
  return m_item && coded ? codec.Decode(bytes, *coded) : Raise(error.corruptFile, this);
}

int ZVSContainer::ReadObject(ZAnyObject& object) const {
  if (!m_document) return Raise(error.nothingToRead, this);
  std::string bytes;
  std::unique_ptr<ZArchive> archive;
  // The chain stops at the first step that answers other than 0, so the object is not read from
  // bytes that failed to decode.
  const bool failed = Decode(bytes) || MakeArchive(GetNumber("format"), archive, bytes) || object.ReadObject(*archive);
  return failed ? Push(error.reading, this) : 0;
}

int ZVSContainer::ReadObject(std::unique_ptr<ZAnyObject>& object) const {
  if (!m_document) return Raise(error.nothingToRead, this);
  // The caller's object is replaced before anything is read: it is null for a class that cannot be
  // created, and a new object remains there even if reading it fails.
  object = ZAnyObject::CreateObject(GetNumber("classID"));
  return object ? ReadObject(*object) : Raise(error.reading, this);
}

int ZVSContainer::WriteObjectToFile(const std::string& fileName) const {
  std::string bytes;
  if (m_document ? Decode(bytes) : Raise(error.nothingToRead, this)) return Push(error.exporting, this);
  // The decoded bytes are written as they are, without an archive, so the file has the item's own
  // format.
  const bool failed = static_cast<bool>(platform::ReplaceFile(platform::LocalPath(fileName), bytes));
  return failed ? Raise(error.exporting, this, {{"filepath", fileName}}) : 0;
}

int ZVSContainer::AddObject(const std::string& archiveBytes, int format, int method, int classId,
                            const std::string& name) {
  if (!m_document) return Raise(error.nothingToAddTo, this);
  ZCodecMulti codec;
  std::string coded;
  // Encoding comes before any change to the document, so a failure here leaves the container as it
  // was.
  if (MakeCodec(method, codec) || codec.Encode(coded, archiveBytes)) return Push(error.adding, this);
  // The attributes are set through m_item, so Add has to leave it on the new element. Decode,
  // ReadObject and the Find methods look these same names up again.
  const bool isAdded = m_item.Add("Data", xml::EncodeBase64(coded)) && m_item.SetAttribute("name", name) &&
                       m_item.SetAttribute("classID", classId) && m_item.SetAttribute("format", format) &&
                       m_item.SetAttribute("method", method);
  return isAdded ? 0 : Raise(error.itemRefused, this);
}

int ZVSContainer::RemoveObject() {
  if (!m_document) return Raise(error.nothingToRemoveFrom, this);
  return m_item.Remove() ? 0 : Raise(error.noCurrentItem, this);
}

int ZVSContainer::MakeCodec(int method, ZCodecMulti& codec) {
  // The method is checked first, so an unknown one leaves the codec unchanged.
  if (method != Plain && method != Sealed) return Raise(error.unknownMethod);
  codec = method == Sealed ? MakeSealingCodec() : ZCodecMulti();
  return 0;
}

int ZVSContainer::MakeArchive(int format, std::unique_ptr<ZArchive>& archive, const std::string& bytes) {
  switch (format) {
    case Mat: archive = std::make_unique<ZArchiveZMAT>(); break;
    case MatWithMeta: archive = std::make_unique<ZArchiveZMATMeta>(); break;
    case MText: archive = std::make_unique<ZArchiveM>(); break;
    case Xml:
      archive = std::make_unique<ZArchiveXML>();
      // XML takes the bytes directly and returns here; the other formats go on to read them
      // through the stream below.
      return static_cast<ZArchiveXML&>(*archive).SetContents(bytes, true);
    // An unknown format returns before the archive is set.
    default: return Raise(error.unknownFormat);
  }
  std::istringstream stream(bytes);
  archive->SelectInputStream(&stream);  // reads all of it now, so the stream need not live on
  return 0;
}
