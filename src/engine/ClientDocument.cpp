/*
 * Marks the fault in the client's document, then raises the matching code on behalf of the reader.
 * Callers return a nonzero code at once, so the first fault ends the reading.
 */
#include "engine/ClientDocument.h"

#include <limits>

#include "foundation/Raise.h"

int ClientDocument::Refuse(int code) const { return Raise(code, m_reader); }

int ClientDocument::Refuse(xml::Cursor& element, int code) const {
  element.MarkOffending();
  return Refuse(code);
}

int ClientDocument::PassOn(xml::Cursor& element) const {
  element.MarkOffending();
  return PassOn();
}

int ClientDocument::PassOn() const { return Push(codes.failed, m_reader); }

int ClientDocument::ReadAttribute(xml::Cursor& element, const char* name, std::string& value) const {
  value = element.Attribute(name);
  if (!value.empty()) return 0;
  element.MarkMissingAttribute(name);
  return Refuse(codes.missingAttribute);
}

// On failure the channel may be partly filled, as device is stored before the number is checked.
int ClientDocument::ReadChannel(xml::Cursor& element, Channel& channel) const {
  std::string number;
  if (int code = ReadAttribute(element, "device", channel.device)) return code;
  if (int code = ReadAttribute(element, "nr", number)) return code;
  // Refuses signs and blanks too, such as "-1".
  if (number.find_first_not_of("0123456789") != number.npos) return Refuse(element, codes.invalidAttribute);
  // Digits that overflow, such as 99999999999, become the largest int.
  channel.number = xml::ParseInteger<int>(number).value_or(std::numeric_limits<int>::max());  // no device has that one
  return ReadAttribute(element, "id", channel.id);
}

int ClientDocument::Find(xml::Cursor& inside, const char* child) const {
  if (inside.Find(child)) return 0;
  inside.AddMissing(child);
  return Refuse(codes.missingElement);
}

// Find() moves the cursor to the child, so "ref" is read from there.
int ClientDocument::ReadReference(xml::Cursor& inside, const char* child, std::string& id) const {
  if (int code = Find(inside, child)) return code;
  return ReadAttribute(inside, "ref", id);
}
