#pragma once

#include <memory>
#include <optional>
#include <string>

#include "archive/Archive.h"
#include "foundation/codecs/Codec.h"
#include "xml/Document.h"

// Several archived objects in one XML file, each as Base64 text:
//
//   <Container xmlns="..."><Data name="grid" classID="13400" format="3" method="1">...</Data></Container>
//
// It stands on one item at a time, and searches only forward. Operations answer 0 or the code of their failure.
class ZVSContainer {
 public:
  enum Format { Mat, MatWithMeta, MText, Xml };
  enum Method { Plain, Sealed };

  bool New();
  int Open(const std::string& fileName);  // a file that does not exist changes nothing: Save can create it
  int Save(const std::string& fileName) const;

  int ResetPos();
  int FindNext(int& classId, std::string& name);
  int FindData(int classId, std::string& name);

  int ReadObject(ZAnyObject& object) const;
  int ReadObject(std::unique_ptr<ZAnyObject>& object) const;  // a new one, of the item's class
  int WriteObjectToFile(const std::string& fileName) const;   // the bytes of its archive

  int AddObject(const std::string& archiveBytes, int format, int method, int classId, const std::string& name);
  int RemoveObject();

  static int MakeCodec(int method, ZCodecMulti& codec);
  static int MakeArchive(int format, std::unique_ptr<ZArchive>& archive, const std::string& bytes);

 private:
  bool EnterContainer();
  int GetNumber(const char* attribute) const;
  int Decode(std::string& bytes) const;

  std::optional<xml::Document> m_document;
  std::optional<xml::Cursor> m_beginning;  // none in a document that is no container
  xml::Cursor m_item;
};
