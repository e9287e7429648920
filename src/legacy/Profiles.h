#pragma once

#include <string>

#include "foundation/AnyObject.h"

// What the older programs remember of their last run: one object in a settings file. The user is not told when it
// cannot be read or written. A path that begins with "../" leads from the program's folder.
namespace legacy {

// False when it is missing or damaged; some of it may have been read.
bool LoadProfile(const std::string& path, const std::string& name, ZAnyObject& profile);

// All else in the file stays. A file that is damaged is put aside, with ".damaged" behind its name.
bool SaveProfile(const std::string& path, const std::string& name, ZAnyObject& profile);

}  // namespace legacy
