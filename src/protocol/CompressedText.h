#pragma once

#include <string>

#include "foundation/ByteStream.h"

// A document as a field of a message: it travels compressed. One that cannot be read arrives empty, and the reason
// stands in the error tree; the message is good nevertheless.
class CompressedText {
 public:
  CompressedText() = default;
  explicit CompressedText(std::string text);

  const std::string& Get() const { return m_text; }

  static void Body(const CompressedText& field, auto& io) { io(field.m_compressed); }
  static void Body(CompressedText& field, ByteReader& in);

 private:
  std::string m_text, m_compressed;
};
