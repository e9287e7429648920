/*
 * Lists the errors of the controller feedback in a catalogue; the feedback methods themselves are
 * inline in the header and return 0.
 */
#include "probe/rl/ControllerFeedback.h"

namespace {

// Nothing here raises these. The catalogue lists them for controllers that do drive their LEDs and alarms.
constexpr struct {
  // The one Root row, for a fault that starts here; the Cascade rows after it are for passing on a
  // failure from further down.
  ErrorRow noSettings{1263500, Root,
                      "ZRLControllerFeedback::ZRLControllerFeedback() Error. \n\t Unable to read the controller "
                      "settings (ZRLCONTROLLERFEEDBACK_ZRLCONTROLLERFEEDBACK_UNABLETOREADCONTROLLERSETTINGS)"};
  ErrorRow updatingLed{
      1263501, Cascade,
      "ZRLControllerFeedback::UpdateSynchronizedLed() Error  \n\t (ZRLCONTROLLERFEEDBACK_UPDATESYNCHRONIZEDLED)"};
  ErrorRow takingInternalClock{
      1263502, Cascade, "ZRLControllerFeedback::OnInternalClock() Error  \n\t (ZRLCONTROLLERFEEDBACK_ONINTERNALCLOCK)"};
  ErrorRow takingExternalClock{
      1263503, Cascade, "ZRLControllerFeedback::OnExternalClock() Error  \n\t (ZRLCONTROLLERFEEDBACK_ONEXTERNALCLOCK)"};
  ErrorRow takingInternalOnOff{
      1263504, Cascade, "ZRLControllerFeedback::OnInternalOnOff() Error  \n\t (ZRLCONTROLLERFEEDBACK_ONINTERNALONOFF)"};
  ErrorRow takingExternalOnOff{
      1263505, Cascade, "ZRLControllerFeedback::OnExternalOnOff() Error  \n\t (ZRLCONTROLLERFEEDBACK_ONEXTERNALONOFF)"};
} error;

}  // namespace

// A const object at namespace scope is local to its file by default; extern makes it visible to
// the rest of the program.
extern const Catalogue controllerFeedbackCatalogue{error};
