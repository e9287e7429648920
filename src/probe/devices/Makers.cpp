/*
 * Registers makers for the probes' control and feedback devices; both get their driver through the
 * same getDriver, which is also returned to the caller.
 */
#include "probe/devices/Makers.h"

#include "probe/devices/ControlDevice.h"
#include "probe/devices/FeedbackDevice.h"

SharedByCore<ZProbeDriver> AddProbeDevices(DeviceMakers& makers) {
  using Context = const DeviceContext&;
  SharedByCore<ZProbeDriver> getDriver(
      [](Context context) { return std::make_shared<ZProbeDriver>(context.socketSet); });
  makers.control.push_back(
      [getDriver](Context context) { return std::make_unique<ZProbeControlDevice>(getDriver(context), context); });
  makers.feedback.push_back(
      [getDriver](Context context) { return std::make_unique<ZProbeFeedbackDevice>(getDriver(context)); });
  return getDriver;
}
