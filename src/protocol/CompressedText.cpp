#include "protocol/CompressedText.h"

#include "foundation/Codec.h"

CompressedText::CompressedText(std::string text) : m_text(std::move(text)) {
  if (ZCodecZLib().Encode(m_compressed, m_text)) m_compressed.clear();
}

void CompressedText::Body(CompressedText& field, ByteReader& in) {
  in(field.m_compressed);
  if (in.IsGood() && ZCodecZLib().Decode(field.m_text, field.m_compressed)) field.m_text.clear();
}
