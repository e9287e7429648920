/*
 * Holds the error rows for reading the server's texts about devices, each with its number, its
 * kind and its message. A Root row states the cause where it is found, and callers further up add
 * Cascade rows with Push, so a failure reads as a chain from the cause to the task. The rows sit
 * in one constant object, which the description reader also hands to its catalogue. RaiseMissing
 * is the short way to raise a row that names an absent element.
 */
#pragma once

#include "foundation/Catalogue.h"
#include "foundation/Raise.h"

namespace plumb {

// What can be wrong with the server's texts about its devices.
inline constexpr struct DescriptionErrors {
  // Pushed when the content of a device within a full description cannot be read; the cause has
  // been raised before it.
  ErrorRow describing{59000, Cascade,
                      "ZDescriptionXMLReader::HandleDescriptionDocument(): Error\n\t "
                      "(ZDESCRIPTIONXMLREADER_HANDLEDESCRIPTIONDOCUMENT)"};
  // The name between the braces has to match the key that RaiseMissing passes, here and in the
  // rows below.
  ErrorRow missingInDescription{59001, Root,
                                "ZDescriptionXMLReader::HandleDescriptionDocument(): Error\n\t Missing element: "
                                "${missingElement}. (ZDESCRIPTIONXMLREADER_HANDLEDESCRIPTIONDOCUMENT_MISSINGELEMENT)"};
  // Raised when the xmlns of the root differs from descriptionNamespace.
  ErrorRow incompatible{59002, Root,
                        "ZDescriptionXMLReader::HandleDescriptionDocument(): Error\n\t Incompatible version of Tarn "
                        "(ZDESCRIPTIONXMLREADER_HANDLEDESCRIPTIONDOCUMENT_INCOMPATIBLEDOCUMENT)"};
  // Also the answer to a text that is not well-formed, since the search for its root then finds
  // nothing.
  ErrorRow missingInNotification{
      59003, Root,
      "ZDescriptionXMLReader::HandleDeviceChangedEventNotification(): Error\n\t Missing element: ${missingElement}. "
      "(ZDESCRIPTIONXMLREADER_HANDLEDEVICECHANGEDEVENTNOTIFICATION_MISSINGELEMENT)"};
  ErrorRow missingInProbes{59004, Root,
                           "ZDescriptionXMLReader::HandleProbeDeviceChangedEvent(): Error\n\t Missing element: "
                           "${missingElement}. (ZDESCRIPTIONXMLREADER_HANDLEPROBEDEVICECHANGEDEVENT_MISSINGELEMENT)"};
  ErrorRow missingInZNetwork{
      59005, Root,
      "ZDescriptionXMLReader::HandleZNetworkDeviceChangedEvent(): Error\n\t Missing element: ${missingElement}. "
      "(ZDESCRIPTIONXMLREADER_HANDLEZNETWORKDEVICECHANGEDEVENT_MISSINGELEMENT)"};
  // The counterpart of 59000 for a notification: an unreadable controller gives 59008, followed by
  // 59000 or 59006 depending on the text it came in.
  ErrorRow notifying{59006, Cascade,
                     "ZDescriptionXMLReader::HandleDeviceChangedEventNotification(): Error\n\t "
                     "(ZDESCRIPTIONXMLREADER_HANDLEDEVICECHANGEDEVENTNOTIFICATION)"};
  // Raised for the Class of a camera, without which the reader cannot tell whether the camera
  // concerns it.
  ErrorRow missingInMirelCameras{
      59007, Root,
      "ZDescriptionXMLReader::HandleMirelDeviceChangedEvent(): Error\n\t Missing element: ${missingElement}. "
      "(ZDESCRIPTIONXMLREADER_HANDLEMIRELDEVICECHANGEDEVENT_MISSINGELEMENT)"};
  ErrorRow readingZNetwork{59008, Cascade,
                           "ZDescriptionXMLReader::HandleZNetworkDeviceChangedEvent(): "
                           "Error\n\t(ZDESCRIPTIONXMLREADER_HANDLEZNETWORKDEVICECHANGEDEVENT)"};
  ErrorRow readingProbes{59009, Cascade,
                         "ZDescriptionXMLReader::HandleOstraProbeDeviceChangedEvent(): "
                         "Error\n\t(ZDESCRIPTIONXMLREADER_HANDLEOSTRAPROBEDEVICECHANGEDEVENT)"};
  ErrorRow readingMirelCameras{59010, Cascade,
                               "ZDescriptionXMLReader::HandleMirelDeviceChangedEvent(): "
                               "Error\n\t(ZDESCRIPTIONXMLREADER_HANDLEMIRELDEVICECHANGEDEVENT)"};
  ErrorRow readingStatus{59011, Cascade,
                         "ZDescriptionXMLReader::HandleStatusChangedEventNotification(): "
                         "Error\n\t(ZDESCRIPTIONXMLREADER_HANDLESTATUSCHANGEDEVENTNOTIFICATION)"};
  ErrorRow missingInStatus{
      59012, Root,
      "ZDescriptionXMLReader::HandleStatusChangedEventNotification(): Error\n\t Missing element: ${missingElement}. "
      "(ZDESCRIPTIONXMLREADER_HANDLESTATUSCHANGEDEVENTNOTIFICATION_MISSINGELEMENT)"};
  // Raised when a camera has neither a SerialNumber nor an Identity; the message names the first
  // of them.
  ErrorRow missingInCameraStatus{59013, Root,
                                 "ZDescriptionXMLReader::HandleCameraStatusChanged(): Error\n\t Missing element: "
                                 "${missingElement}. (ZDESCRIPTIONXMLREADER_HANDLECAMERASTATUSCHANGED_MISSINGELEMENT)"};
  // Raised by HandleCameraNameChanged and dismissed by its caller, so it does not end the reading
  // of a status.
  ErrorRow unknownCamera{59014, Root,
                         "ZDescriptionXMLReader::HandleCameraStatusChanged(): Error\n\t Unknown camera. "
                         "(ZDESCRIPTIONXMLREADER_HANDLECAMERANAMECHANGED_UNKNOWNCAMERA)"};
  // From here on each kind of node has a hundred of its own, from 59100 to 59400.
  ErrorRow missingInOstraCamera{59100, Root,
                                "ZDeviceTreeOstraCameraNode::SetDescription(): Error\n\t Missing element: "
                                "${missingElement}. (ZDEVICETREEOSTRACAMERANODE_SETDESCRIPTION_MISSINGELEMENT)"};
  ErrorRow missingInOstraController{
      59200, Root,
      "ZDeviceTreeOstraControllerNode::SetDescription(): Error\n\t Missing element: ${missingElement}. "
      "(ZDEVICETREEOSTRACONTROLLERNODE_SETDESCRIPTION_MISSINGELEMENT)"};
  ErrorRow missingInProbe{59300, Root,
                          "ZDeviceTreeOstraProbeNode::SetDescription(): Error\n\t Missing element: ${missingElement}. "
                          "(ZDEVICETREEOSTRAPROBENODE_SETDESCRIPTION_MISSINGELEMENT)"};
  ErrorRow missingInMirelCamera{59400, Root,
                                "ZDeviceTreeRLMirelCameraNode::SetDescription(): Error\n\t Missing element: "
                                "${missingElement}. (ZDEVICETREERLMIRELCAMERANODE_SETDESCRIPTION_MISSINGELEMENT)"};
} descriptionError;

// The default argument is evaluated at the call, so the place reported is the caller's and not
// this function's. Callers pass the result on as their own return value, where anything but 0
// means failure.
inline int RaiseMissing(int code, const void* object, const char* element,
                        std::source_location place = std::source_location::current()) {
  return Raise(code, object, {{"missingElement", element}}, place);
}

}  // namespace plumb
