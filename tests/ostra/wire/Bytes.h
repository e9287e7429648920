#pragma once

#include <gtest/gtest.h>

#include <sstream>

#include "foundation/ErrorHandler.h"
#include "net/Message.h"

// Numbers as they stand on the wire, each in the width of its type.
std::string Packed(const auto&... numbers) {
  return (std::string(reinterpret_cast<const char*>(&numbers), sizeof numbers) + ...);
}

inline std::string Encoded(const ZMessage& message) {
  std::string bytes(message.GetEncodedSize(), '?');
  ByteWriter writer(std::as_writable_bytes(std::span(bytes)));
  EXPECT_EQ(message.Encode(writer), 0);
  return bytes;
}

// The code of the failure; -1 when bytes are left over.
inline int Decode(ZMessage& message, const std::string& bytes) {
  ByteReader reader(std::as_bytes(std::span(bytes)));
  const int failed = message.Decode(reader);
  return failed ? failed : reader.Rest() > 0 ? -1 : 0;
}

std::string Printed(const auto& record, auto... form) {
  std::ostringstream text;
  record.Print(text, form...);
  return text.str();
}

inline std::string ErrorCodes() { return GetErrorHandler().GetErrorCodeList(0); }
