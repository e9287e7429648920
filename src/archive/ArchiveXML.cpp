/*
 * Opens, loads, creates and saves the XML document of an archive, and sets up the level at which
 * reading and writing begin. Open takes the text of the file through Decipher and Parse to
 * EnterRoot; Close goes the other way through Encipher and then replaces the file. Both return 0
 * on success and otherwise leave the reason in the error tree.
 */
#include "archive/ArchiveXML.h"

#include "archive/ArchiveXMLErrors.h"
#include "foundation/Raise.h"
#include "foundation/codecs/Keys.h"
#include "foundation/files/FileHandler.h"
#include "platform/Files.h"
#include "platform/InstallationRoot.h"

namespace {
// 67,108,864 bytes; a file of exactly this size is still accepted, as Load compares with greater
// than.
constexpr std::int64_t largestFile = 64 << 20;
}

ZArchiveXML::ZArchiveXML(std::string path, int placement, bool enciphered, std::string key)
    : m_path(std::move(path)), m_placement(placement), m_enciphered(enciphered), m_key(std::move(key)) {}

const std::string& ZArchiveXML::GetArchiveType() const {
  static const std::string type = "XML";
  return type;
}

bool ZArchiveXML::IsKeyMissing() const { return m_enciphered && !MakeCipher(m_key); }

int ZArchiveXML::Open(bool readOnly) {
  m_readOnly = readOnly;
  m_counter = 0;
  m_document.Clear();
  if (m_path.empty()) return Raise(archiveError.noFileName, this);
  if (IsKeyMissing()) return Push(archiveError.opening, this);

  const std::string path = platform::LocalPath(m_path);
  // Without this check a missing file would be taken for a new one: StartDocument would run, Close
  // would return 0 for a read-only archive, and Open would succeed with an empty document.
  if (readOnly && !platform::MayAccess(path, 4)) return Raise(archiveError.noFile, this, {{"filepath", m_path}});
  if (!platform::MayAccess(path, 0)) {
    StartDocument();
    // Saved at once, so that a place where no file can be created is noticed here and not at the
    // end.
    return Close() ? Push(archiveError.creatingFile, this) : 0;
  }
  if (!readOnly && ZFileHandler::CheckPermissions(path, 2)) return Push(archiveError.notWritable, this);
  if (const std::string error = Load(path); !error.empty()) {
    // Load may have parsed a well-formed document with another top-level element. Once cleared, it
    // gives Close no text, so the file cannot be overwritten with it.
    m_document.Clear();
    Raise(archiveError.malformedFile, this, {{"filepath", m_path}, {"xmlError", error}});
    return Push(archiveError.opening, this);
  }
  return 0;
}

// Answers what is wrong with the file, or nothing.
std::string ZArchiveXML::Load(const std::string& path) {
  platform::FileInfo info;
  if (platform::GetFileInfo(path, info) && info.size > largestFile) return "the file is larger than 64 MiB";
  std::string text;
  if (const std::error_code error = platform::ReadFile(path, text)) return error.message();
  if (m_enciphered && !Decipher(text)) return "the file is not enciphered";
  if (!m_document.Parse(text)) return m_document.Error();
  if (!HasArchiveRoot()) return "the top-level element is not ZArchiveXML";
  EnterRoot();
  return {};
}

int ZArchiveXML::Close() {
  if (m_path.empty() || m_readOnly) return 0;
  // The next round of writing counts from the start again and so meets the unnamed elements by
  // their old numbers. The passed ones must go too, or the search would begin behind the first of
  // them.
  m_counter = 0;
  m_level.written.clear();
  if (IsKeyMissing()) return Push(archiveError.closing, this);
  std::string text = GetContents();
  const bool isWhole = !text.empty() && (!m_enciphered || Encipher(text));  // empty after a failed Open
  if (isWhole && !platform::ReplaceFile(platform::LocalPath(m_path), text)) return 0;
  Raise(archiveError.cannotSave, this);
  return Push(archiveError.closing, this);
}

int ZArchiveXML::SetContents(const std::string& text, bool readOnly) {
  if (text.empty()) {
    StartDocument();
  } else {
    if (!m_document.Parse(text)) return Raise(archiveError.malformedContents, this);
    EnterRoot();
  }
  m_readOnly = readOnly;
  m_counter = 0;
  return 0;
}

void ZArchiveXML::StartDocument() {
  m_document.Clear();
  xml::Cursor root = m_document.Top();
  root.Add("ZArchiveXML");
  root.SetAttribute("version", "2.0");
  if (!rootLanguage.empty()) root.SetAttribute("Language", rootLanguage);
  EnterRoot();
}

void ZArchiveXML::EnterRoot() {
  xml::Cursor top = m_document.Top();
  top.Next();
  m_level = {top.Inside()};
}

bool ZArchiveXML::Encipher(std::string& text) const {
  const auto cipher = MakeCipher(m_key);
  return cipher && cipher->EncryptString(text);
}

bool ZArchiveXML::Decipher(std::string& text) const {
  const auto cipher = MakeCipher(m_key);
  return cipher && cipher->DecryptString(text);
}
