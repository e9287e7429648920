/*
 * Numbers the device's trace points; those without a value count on, so ReportStatus is 8.
 */
#pragma once

namespace ostra_device_trace {

constexpr int id = 1150;
enum Point {
  ClearSettings = 2,
  CommonDescribe,
  CommonHandleEvents,
  CommonInitialise,
  CommonHandleCycleData,
  CommonSample,
  ReportStatus,
  Timestamp = 61
};

}  // namespace ostra_device_trace
