#include "protocol/CompressedText.h"

#include <algorithm>
#include <cstring>

#include "foundation/Raise.h"
#include "foundation/codecs/Codec.h"
#include "foundation/codecs/CodecErrors.h"

namespace {

// A compressed text can grow to a thousand times its size. Without this limit a small message could fill the memory,
// and keep its receiver busy with reading.
constexpr std::uint32_t largestText = 8 << 20;

bool IsTooLong(const std::string& compressed) {
  std::uint32_t length = 0;  // of the text, by its sender's word
  std::memcpy(&length, compressed.data(), std::min(compressed.size(), sizeof length));
  return length > largestText;
}

}  // namespace

CompressedText::CompressedText(std::string text) : m_text(std::move(text)) {
  if (ZCodecZLib().Encode(m_compressed, m_text)) m_compressed.clear();
}

void CompressedText::Body(CompressedText& field, ByteReader& in) {
  in(field.m_compressed);
  if (!in.IsGood()) return;
  const int failed = IsTooLong(field.m_compressed) ? Raise(codecError.inflate.noMemory)
                                                   : ZCodecZLib().Decode(field.m_text, field.m_compressed);
  if (failed) field.m_text.clear();
}
