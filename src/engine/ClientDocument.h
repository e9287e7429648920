#pragma once

#include <string>

#include "xml/Document.h"

// Reads what a client describes. Whatever is missing or wrong is marked in the client's own text and refused, with the
// codes of whoever reads. Every operation answers 0 or the code.
class ClientDocument {
 public:
  struct Codes {
    int failed;  // on top of what failed elsewhere
    int missingElement, invalidElement, invalidContent;
    int missingAttribute, invalidAttribute;
    int duplicateId;
  };

  // A channel of a device, and how the document calls it.
  struct Channel {
    std::string device;
    int number = 0;
    std::string id;
  };

  ClientDocument(const Codes& ofReader, const void* reader) : codes(ofReader), m_reader(reader) {}

  const Codes& codes;

  int Refuse(int code) const;
  int Refuse(xml::Cursor& element, int code) const;  // marks it
  int PassOn(xml::Cursor& element) const;            // marks it as the reason of a failure elsewhere
  int PassOn() const;                                // where the reason has been marked

  int ReadAttribute(xml::Cursor& element, const char* name, std::string& value) const;  // an empty one is missing
  int ReadChannel(xml::Cursor& element, Channel& channel) const;
  int Find(xml::Cursor& inside, const char* child) const;  // behind the child found last
  int ReadReference(xml::Cursor& inside, const char* child, std::string& id) const;

 private:
  const void* m_reader;
};
