/*
 * Writes an object as its identifier followed by its fields, to a stream or a file.
 */
#include "ostra/calibration/TextObject.h"

#include <sstream>

#include "platform/Files.h"
#include "platform/InstallationRoot.h"

constinit const TClassDescriptor TObject::descriptor{"TObject", "", nullptr,
                                                     [] { return std::make_unique<TObject>(); }};

void TObject::Write(std::ostream& os) const {
  os << GetClassDescriptor().identifier;
  WriteFields(os);
}

bool TObject::WriteToFile(const std::string& fileName, bool keepExisting) const {
  const std::string path = platform::LocalPath(fileName);
  if (keepExisting && platform::IsFile(path)) return false;
  std::ostringstream text;
  text.precision(17);  // what is read back must be the same calibration
  Write(text);
  // The text is finished in memory first, so a failed stream never touches the file. ReplaceFile
  // answers with an error, hence the negation.
  return text && !platform::ReplaceFile(path, text.view());
}
