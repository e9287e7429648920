#pragma once

#include "foundation/ErrorHandler.h"

// The error tree of a failure, kept while the work that it calls for may leave failures of its own there.
class KeptErrors {
 public:
  void Restore() const { GetErrorHandler().RestoreErrorString(m_errors); }

 private:
  std::string m_errors = GetErrorHandler().GetErrorString();
};
