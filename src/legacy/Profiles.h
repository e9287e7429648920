#pragma once

#include <string>

#include "foundation/AnyObject.h"

// What the older programs remember of their last run: one object in a settings file. A path that begins with "../"
// leads from the program's folder.
namespace legacy {

// False when it is missing, damaged or not for this user; some of it may have been read.
bool LoadProfile(const std::string& path, const std::string& name, ZAnyObject& profile);

// All else in the file stays. A file that is damaged is put aside, with ".damaged" behind its name; one that this user
// may not read or write stays as it is.
bool SaveProfile(const std::string& path, const std::string& name, ZAnyObject& profile);

// For the user, once and before he changes anything: why it will not be saved. Empty when he has the right.
std::string ExplainLoss(const std::string& path);

}  // namespace legacy
