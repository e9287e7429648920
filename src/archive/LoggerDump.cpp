#include "archive/LoggerDump.h"

#include <cstring>
#include <span>

#include "archive/ArchiveXML.h"
#include "foundation/LoggerErrors.h"
#include "foundation/Raise.h"
#include "foundation/codecs/Keys.h"
#include "xml/Base64.h"

namespace {

std::string ToBase64(std::span<const std::byte> bytes) {
  return xml::EncodeBase64({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
}
std::string ToBase64(std::int64_t number) { return ToBase64(std::as_bytes(std::span(&number, 1))); }

// Into one number or record, or a whole list of them, which the text must fill.
template <class T>
bool ReadBase64(ZArchive& archive, const char* name, std::span<T> values) {
  std::string text;
  if (archive.ReadObject(name, text)) return false;
  const auto bytes = xml::DecodeBase64(text);
  if (!bytes || bytes->size() != values.size_bytes()) return false;
  std::memcpy(values.data(), bytes->data(), bytes->size());
  return true;
}

bool ChangeNames(ZLogger::Names& names, bool (BlowfishCipher::*change)(std::string&, int) const) {
  const Keys* keys = GetKeys();
  if (!keys) return false;
  const BlowfishCipher cipher(keys->logger);
  for (auto& [key, name] : names) (cipher.*change)(name, BlowfishCipher::Ecb);
  return true;
}

}  // namespace

bool EncipherNames(ZLogger::Names& names) { return ChangeNames(names, &BlowfishCipher::EncryptString); }
bool DecipherNames(ZLogger::Names& names) { return ChangeNames(names, &BlowfishCipher::DecryptString); }

int WriteBinary(const std::string& fileName, const std::string& application, const std::string& build) {
  ZLogger* logger = ZLogger::Get();
  if (!logger) return 0;
  const std::lock_guard guard(logger->GetDumpLock());
  ZArchiveXML archive(fileName);
  if (!GetKeys() || fileName.empty()) return Push(loggerError.writingBinary, logger);

  archive.SetContents({}, false);  // whatever the file holds is replaced, so it is not read
  archive.WriteObject("Application", application);
  archive.WriteObject("Build", build);
  archive.WriteObject("V", "2.1");
  archive.WriteObject("C", std::int8_t{'W'});
  archive.WriteObject("E", true);
  archive.WriteObject("O", ToBase64(GetPerformanceFrequency()));
  archive.WriteObject("A", static_cast<std::uint32_t>(logger->GetWallClockSeconds()));
  archive.WriteObject("M", logger->GetWallClockMilliseconds());
  archive.WriteObject("R", ToBase64(logger->GetReferenceTime()));
  archive.WriteObject("S", ZLogger::ringSize);
  // The first and the last slot tell a reader how far the log went on while it was written.
  archive.WriteObject("P0", static_cast<std::int32_t>(logger->NewestSlot()));
  for (int map = 0; map < ZLogger::nameMaps; ++map) {
    ZLogger::Names names = logger->CopyNames(ZLogger::NameMap(map));
    EncipherNames(names);
    archive.WriteContainer("Map" + std::to_string(map + 1), names);
  }
  const std::vector<ZLogger::Record> ring = logger->CopyRing();
  archive.WriteObject("L", ToBase64(std::as_bytes(std::span(ring))));
  archive.WriteObject("P1", static_cast<std::int32_t>(logger->NewestSlot()));
  return archive.Close() ? Push(loggerError.writingBinary, logger) : 0;
}

bool ReadBinary(const std::string& text, LoggerDump& dump) {
  LogContents& log = dump.log;
  log.ring.resize(ZLogger::ringSize);
  ZArchiveXML archive;
  std::uint32_t wallClock_s = 0, size = 0;
  std::int32_t newestSlot = 0;
  if (archive.SetContents(text, true) || archive.ReadObject("Application", dump.application) ||
      archive.ReadObject("Build", dump.build) || !ReadBase64(archive, "O", std::span(&log.frequency, 1)) ||
      archive.ReadObject("A", wallClock_s) || archive.ReadObject("M", log.wallClock_ms) ||
      !ReadBase64(archive, "R", std::span(&log.referenceTime, 1)) || archive.ReadObject("S", size) ||
      !ReadBase64(archive, "L", std::span(log.ring)) || archive.ReadObject("P1", newestSlot)) {
    return false;
  }
  log.wallClock_s = wallClock_s;
  log.newestSlot = static_cast<std::uint32_t>(newestSlot);
  for (int map = 0; map < ZLogger::nameMaps; ++map) {
    ZLogger::Names& names = log.names[map];
    if (!archive.ReadMap("Map" + std::to_string(map + 1), names)) DecipherNames(names);
  }
  return log.frequency > 0 && size == ZLogger::ringSize && log.newestSlot < size;
}
