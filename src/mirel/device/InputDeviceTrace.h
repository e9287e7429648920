#pragma once

namespace mirel_device_trace {
inline constexpr int id = 2160;
enum Method {
  ClearSettings = 2,
  CommonDescribe,
  CommonHandleEvents,
  CommonInitialise,
  CommonHandleCycleData,
  CommonSample,
  ReportStatus
};
}  // namespace mirel_device_trace
