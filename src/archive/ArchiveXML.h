#pragma once

#include "archive/Archive.h"
#include "xml/Document.h"

// Settings files of all programs, and texts that carry settings in messages:
//
//   <ZArchiveXML version="2.0">
//   <Gain>5</Gain>
//   <DOUBLE ref="2">0.25</DOUBLE>                              an unnamed value, the second one written
//   <Ids>                                                      an array
//   <cell0>3</cell0>
//   <cell1>-4</cell1>
//   </Ids>
//   <Lens type="ExampleSettings" classID="4711">               an object
//   <Focus>2.5</Focus>
//   </Lens>
//   </ZArchiveXML>
//
// The file is read by Open and written by Close; in between all happens in memory. A name that is written again
// replaces its first element in place, and what nobody writes stays as it was.
class ZArchiveXML : public ZArchive {
 public:
  // Without a path the archive lives in memory only. An empty key stands for the one that all programs share.
  explicit ZArchiveXML(std::string path = {}, int placement = 0, bool enciphered = false, std::string key = {});

  // A file that is missing is created, unless it is only to be read. One that cannot be read stays untouched.
  int Open(bool readOnly);
  // Saves; a failure leaves the old file. The archive goes on, and may be saved again.
  int Close();
  int SetContents(const std::string& text, bool readOnly);  // an empty text gives a new document
  std::string GetContents() const { return m_document.Markup(); }
  bool HasArchiveRoot() { return m_document.Top().Find("ZArchiveXML"); }

  bool Encipher(std::string& text) const;
  bool Decipher(std::string& text) const;

  const std::string& GetArchiveType() const override;
  int ReadPolymorfObject(std::unique_ptr<ZAnyObject>& object, int baseClassId) override;

  // The older programs write their language into new documents.
  static inline std::string rootLanguage;

 protected:
  int WriteValue(std::string_view settingName, Source value) override;
  int WriteFltMatrix(std::string_view settingName, const math::FltMatrix& matrix) override;
  int WriteValues(std::string_view settingName, Source values) override;
  int WriteRows(std::string_view settingName, Source values, int columns) override;
  int WriteMembers(std::string_view settingName, ZAnyObject& object) override;
  int WriteObjects(std::string_view settingName, std::span<ZAnyObject* const> objects, bool oneClass) override;
  int WriteEntries(std::string_view settingName, std::size_t count,
                   const std::function<int(std::size_t index)>& writeEntry) override;

  int ReadValue(std::string_view settingName, Target value) override;
  int ReadFltMatrix(std::string_view settingName, math::FltMatrix& matrix) override;
  int ReadValues(std::string_view settingName, Target values) override;
  int ReadNewValues(std::string_view settingName, const std::function<Target(std::size_t count)>& makeRoom) override;
  int ReadRows(std::string_view settingName, Target values, int columns) override;
  int ReadMembers(std::string_view settingName, ZAnyObject& object) override;
  int ReadNewObject(std::string_view settingName, std::unique_ptr<ZAnyObject>& object,
                    bool (*accepts)(const ZAnyObject& created)) override;
  int ReadObjects(std::string_view settingName, std::span<ZAnyObject* const> objects) override;
  int ReadEntries(std::string_view settingName, ZAnyObject& object, const std::function<void()>& take) override;
  int ReadPairs(std::string_view settingName, const std::function<int(const std::string& index)>& readPair) override;

 private:
  // Unnamed elements are numbered in the order in which they are written and read, so a search need not look again at
  // those that it once passed over. Holds the last of these for each tag.
  using Passed = std::map<std::string, xml::Cursor, std::less<>>;

  // The element whose children are being read and written.
  struct Level {
    xml::Cursor child;
    bool onward = false;  // values are looked for behind the last one only
    Passed written{}, read{};
  };
  class Inside;  // enters the current child, and leaves it at the end of its scope

  bool IsKeyMissing() const;  // the error tree then says so
  std::string Load(const std::string& path);
  void StartDocument();
  void EnterRoot();

  // Writing.
  int CheckWrite(std::string_view tag);
  bool FindToWrite(const std::string& tag, bool isNamed);
  void Put(const std::string& tag, bool isNamed, std::string text = {}, const ZAnyObject* newLabel = nullptr);
  void Label(const ZAnyObject& object);
  void Number(ZAnyObject& object);
  int WriteList(std::string_view settingName, std::string_view typeTag, std::size_t count, int errorCode,
                const std::function<int(std::size_t index)>& writeItem);

  // Reading.
  bool FindToRead(std::string_view settingName, std::string_view typeTag);
  std::size_t CountInside() const;
  int ReadCells(Target values, int errorCode);
  int ReadInside(ZAnyObject& object);

  std::string m_path;
  int m_placement;  // 0: new elements come last, else behind those of the same tag
  bool m_enciphered;
  std::string m_key;

  xml::Document m_document;
  Level m_level;
  bool m_readOnly = true;
  int m_counter = 0;                        // of the elements written
  std::map<std::string, int> m_lastNumber;  // of the element last read, by tag; holds for the archive's whole life
};
