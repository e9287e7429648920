#include "apps/tarn/FaultReport.h"

#include "foundation/ErrorHandler.h"

namespace tarn {

// Where nobody has worded a message for the user, the error's own text says more than its codes.
std::string ReportFault() {
  std::string report = GetErrorHandler().GetErrorReport(-1);
  if (report.starts_with("Error Codes: ")) report.insert(0, GetErrorHandler().GetRootErrorText() + "\n");
  return report;
}

}  // namespace tarn
