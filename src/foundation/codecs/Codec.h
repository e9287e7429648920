#pragma once

#include <memory>
#include <string>
#include <vector>

// Turns one byte string into another and back. Both operations answer 0 or an error code.
class ZCodec {
 public:
  virtual ~ZCodec() = default;
  virtual int Encode(std::string& out, const std::string& in) = 0;
  virtual int Decode(std::string& out, const std::string& in) = 0;
};

// The number of bytes that were added to fill the last block, then the enciphered blocks.
class ZCodecBlowFish : public ZCodec {
 public:
  explicit ZCodecBlowFish(std::string key = {}) : m_key(std::move(key)) {}  // empty: the key of all installations
  int Encode(std::string& out, const std::string& in) override;
  int Decode(std::string& out, const std::string& in) override;

 private:
  std::string m_key;
};

// The length of the data in 32 bits, then their zlib stream.
class ZCodecZLib : public ZCodec {
 public:
  explicit ZCodecZLib(int level = -1) : m_level(level == -1 ? 9 : level) {}
  int Encode(std::string& out, const std::string& in) override;
  int Decode(std::string& out, const std::string& in) override;

 private:
  int m_level;
};

// Encodes with one codec after the other, and decodes in reverse order.
class ZCodecMulti : public ZCodec {
 public:
  void AddCodec(std::unique_ptr<ZCodec> codec) { m_codecs.push_back(std::move(codec)); }
  int Encode(std::string& out, const std::string& in) override;
  int Decode(std::string& out, const std::string& in) override;

 private:
  std::vector<std::unique_ptr<ZCodec>> m_codecs;
};
