#include "foundation/codecs/Codec.h"

#include <zlib.h>

#include <algorithm>
#include <cstdint>
#include <cstring>
#include <ranges>

#include "foundation/Raise.h"
#include "foundation/codecs/CodecErrors.h"
#include "foundation/codecs/Keys.h"

namespace {

constexpr TraceNames names[] = {{11001, "ZCodecMulti"}, {11002, "ZCodecZLib"}, {11003, "ZCodecBlowFish"}};

constexpr std::size_t blockSize = 8;
using Length = std::uint32_t;                  // of the data, in front of their zlib stream
constexpr std::size_t bestCompression = 1032;  // deflate makes no more out of one byte

const Bytef* ZLibBytes(const std::string& text) { return reinterpret_cast<const Bytef*>(text.data()); }
std::uint8_t* Bytes(std::string& text) { return reinterpret_cast<std::uint8_t*>(text.data()); }

}  // namespace

extern const Catalogue codecCatalogue{codecError, names};

int ZCodecBlowFish::Encode(std::string& out, const std::string& in) {
  out = in;
  const auto cipher = MakeCipher(m_key);
  if (!cipher) return Push(codecError.cannotEncipher, this);
  const std::size_t added = (blockSize - in.size() % blockSize) % blockSize;
  out.append(added, '\0');
  if (!cipher->EncryptBuffer(Bytes(out), out.size())) return Raise(codecError.cannotEncipher, this);
  out.insert(out.begin(), static_cast<char>(added));
  return 0;
}

int ZCodecBlowFish::Decode(std::string& out, const std::string& in) {
  out = in;
  const auto cipher = MakeCipher(m_key);
  if (!cipher) return Push(codecError.cannotDecipher, this);
  if (in.empty() || !cipher->DecryptBuffer(Bytes(out) + 1, out.size() - 1))
    return Raise(codecError.cannotDecipher, this);
  const auto added = static_cast<std::uint8_t>(in[0]);
  out.erase(0, 1);
  if (added <= std::min<std::size_t>(out.size(), 127)) out.resize(out.size() - added);
  return 0;
}

int ZCodecZLib::Encode(std::string& out, const std::string& in) {
  const auto length = static_cast<Length>(in.size());
  if (length != in.size()) return Raise(codecError.deflate.noRoom, this);
  uLongf size = compressBound(length);
  out.assign(sizeof length + size, '\0');
  switch (compress2(Bytes(out) + sizeof length, &size, ZLibBytes(in), in.size(), m_level)) {
    case Z_OK: break;
    case Z_MEM_ERROR: return Raise(codecError.deflate.noMemory, this);
    case Z_BUF_ERROR: return Raise(codecError.deflate.noRoom, this);
    case Z_STREAM_ERROR: return Raise(codecError.deflate.badLevel, this);
    default: return Raise(codecError.deflate.unknown, this);
  }
  std::memcpy(out.data(), &length, sizeof length);
  out.resize(sizeof length + size);
  return 0;
}

int ZCodecZLib::Decode(std::string& out, const std::string& in) {
  out.clear();
  Length length;
  if (in.size() < sizeof length) return Raise(codecError.inflate.badData, this);
  std::memcpy(&length, in.data(), sizeof length);
  // The length is only the sender's word: it never takes more memory than its data can fill.
  uLongf size = std::min<std::size_t>(length, in.size() * bestCompression + 64);
  out.resize(size);
  switch (uncompress(Bytes(out), &size, ZLibBytes(in) + sizeof length, in.size() - sizeof length)) {
    case Z_OK: break;
    case Z_MEM_ERROR: return Raise(codecError.inflate.noMemory, this);
    case Z_BUF_ERROR: return Raise(codecError.inflate.noRoom, this);
    case Z_DATA_ERROR: return Raise(codecError.inflate.badData, this);
    default: return Raise(codecError.inflate.unknown, this);
  }
  out.resize(size);
  return 0;
}

int ZCodecMulti::Encode(std::string& out, const std::string& in) {
  out = in;
  for (const auto& codec : m_codecs) {
    const std::string previous = std::move(out);
    if (codec->Encode(out, previous)) return Push(codecError.encoding, this);
  }
  return 0;
}

int ZCodecMulti::Decode(std::string& out, const std::string& in) {
  out = in;
  for (const auto& codec : m_codecs | std::views::reverse) {
    const std::string previous = std::move(out);
    if (codec->Decode(out, previous)) return Push(codecError.decoding, this);
  }
  return 0;
}
