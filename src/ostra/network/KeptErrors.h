#pragma once

#include "foundation/ErrorHandler.h"

// Keeps the error tree of a failure while the clean-up after it may replace the tree with failures of its own.
class KeptErrors {
 public:
  void Restore() const { GetErrorHandler().SetErrors(m_errors); }

 private:
  ZErrorTree m_errors = GetErrorHandler().GetErrors();
};
