#include "server/CoreDumps.h"

#include <algorithm>
#include <chrono>
#include <cstdio>

#include "archive/LoggerDump.h"
#include "core/Commands.h"
#include "foundation/BuildTime.h"
#include "foundation/Raise.h"
#include "foundation/files/FileHandler.h"
#include "platform/Files.h"
#include "server/ServerErrors.h"
#include "xml/Document.h"

namespace {

constexpr const auto& error = serverError.control;

// A client is not told when its request is refused, so several may be under way. Each costs a thread.
constexpr std::size_t mostAtOnce = 4;

void Write(const std::string& path, const std::string& core) {
  if (!platform::ReplaceFile(path + ".core", core) && !WriteBinary(path + ".corelog", "Tarn", GetBuildStamp())) return;
  Dismiss(Push(error.dumping));
  std::fprintf(stderr, "The dump %s cannot be written.\n", path.c_str());
}

bool IsFileName(const std::string& name) {
  const auto isControl = [](char c) { return static_cast<unsigned char>(c) < ' '; };
  return !name.empty() && name != ".." && std::ranges::none_of(name, isControl) &&
         ZFileHandler::IsValidFileName(name, true);
}

}  // namespace

// The name comes from a client: it never leads to another folder, nor to a file of another kind.
int CoreDumps::Begin(const ZCoreCommands& core, const std::string& name) {
  const std::string file = name.substr(name.find_last_of("/\\") + 1);
  if (!IsFileName(file)) return Raise(error.badDumpName, this);
  std::erase_if(m_underWay,
                [](auto& dump) { return dump.wait_for(std::chrono::seconds(0)) == std::future_status::ready; });
  if (m_underWay.size() >= mostAtOnce) return Raise(error.tooManyDumps, this);

  xml::Document document;
  xml::Cursor root = document.Top();
  root.Add("m_theCore");
  if (const int failed = core.Dump(root)) return failed;
  m_underWay.push_back(
      std::async(std::launch::async, Write, ZFileHandler::GetProgramDirectory() + '/' + file, document.Markup()));
  return 0;
}
