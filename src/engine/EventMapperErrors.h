/*
 * Lists the errors of the event mapper, each with its number, its kind and its text. The reader of
 * mapping documents hands most of them to `ClientDocument` as codes for what can be wrong with an
 * element, an attribute or an id.
 */
#pragma once

#include "foundation/Catalogue.h"

inline constexpr struct EventMapperErrors {
  ErrorRow givingFeedback{
      114000, Cascade, "ZFeedbackAction::Execute() Error  \n\t Feedback command failed. (ZCOREFEEDBACKACTION_EXECUTE)"};
  /* Raised when the text cannot be parsed, has no "EventMapping" at the top, or no mediator
     exists. */
  ErrorRow unreadable{
      114500, Root,
      "ZEventMapper::Initialise() Error  \n\t This should never happen. (ZCOREEVENTMAPPER_INITIALISE_IMPOSSIBLE)"};
  ErrorRow missingElement{114501, Root,
                          "ZEventMapper::Initialise() Error  \n\t Mandatory element is missing. "
                          "(ZCOREEVENTMAPPER_INITIALISE_MISSINGELEMENT)"};
  ErrorRow invalidElement{114502, Root,
                          "ZEventMapper::Initialise() Error  \n\t Element is invalid at this position. "
                          "(ZCOREEVENTMAPPER_INITIALISE_INVALIDELEMENT)"};
  ErrorRow invalidContent{
      114503, Root,
      "ZEventMapper::Initialise() Error  \n\t Element content is invalid. (ZCOREEVENTMAPPER_INITIALISE_INVALIDDATA)"};
  ErrorRow missingAttribute{114504, Root,
                            "ZEventMapper::Initialise() Error  \n\t Mandatory attribute is missing. "
                            "(ZCOREEVENTMAPPER_INITIALISE_MISSINGATTRIBUTE)"};
  /* Used as the `failed` code of the reader, next to the rows for particular mistakes. */
  ErrorRow initialising{114505, Cascade, "ZEventMapper::Initialise() Error  \n\t (ZCOREEVENTMAPPER_INITIALISE)"};
  ErrorRow invalidAttribute{114506, Root,
                            "ZEventMapper::Initialise() Error  \n\t Mandatory attribute is invalid. "
                            "(ZCOREEVENTMAPPER_INITIALISE_INVALIDATTRIBUTE)"};
  ErrorRow duplicateId{
      114507, Root,
      "ZEventMapper::Initialise() Error  \n\t Duplicate identity tag. (ZCOREEVENTMAPPER_INITIALISE_DUPLICATE_ID)"};
  /* Can come up at two times: while a document is read, and later when a feedback action runs
     after its channel has gone. */
  ErrorRow unknownChannel{114508, Root,
                          "ZEventMapper::GetFeedbackChannel() Error  \n\t Feedback channel id not found. "
                          "(ZCOREEVENTMAPPER_GETFEEDBACKCHANNEL)"};
} eventMapperError;
