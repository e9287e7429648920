#include "gui/content/FaultReport.h"

#include "foundation/ErrorHandler.h"

namespace gui {

std::string ReportFault() { return GetErrorHandler().GetErrorReport(-1); }

}  // namespace gui
