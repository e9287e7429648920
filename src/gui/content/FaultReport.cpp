#include "gui/content/FaultReport.h"

#include <string_view>

#include "foundation/ErrorHandler.h"

namespace gui {

// Where nobody has worded a message for the user, the error's own text says more than its codes.
std::string ReportFault() {
  std::string report = GetErrorHandler().GetErrorReport(-1);
  if (!report.starts_with("Error Codes: ")) return report;
  const std::string_view text = GetErrorHandler().GetRootErrorText();
  const std::string_view message = text.substr(0, text.find("($"));  // its parameters follow
  return ZErrorHandler::ExpandParameters(message, text) + "\n" + report;
}

}  // namespace gui
