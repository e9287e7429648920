/*
 * Lists the errors of the engine, each with its number, its kind and its text, as members of one
 * constant. Code that fails names a member, as ZEngine does when it raises
 * engineError.unknownSequence, and the engine's catalogue is built from the same object, so number
 * and text are kept in one place. The numbers run without a gap from 108000 to 108017 in the order
 * of the members.
 */
#pragma once

#include "foundation/Catalogue.h"

/* The constant has no initialiser of its own, so a row gets its contents from the default written
   beside it. */
inline constexpr struct EngineErrors {
  ErrorRow unknownSequence{
      108000, Root, "ZEngine::GetTimeSequence() Error  \n\t Time sequence id not found. (ZCOREENGINE_GETTIMESEQUENCE)"};
  ErrorRow unknownInputChannel{
      108001, Root, "ZEngine::GetInputChannel() Error  \n\t Input channel id not found. (ZCOREENGINE_GETINPUTCHANNEL)"};
  ErrorRow unknownOutputChannel{
      108002, Root,
      "ZEngine::GetOutputChannel() Error  \n\t Output channel id not found. (ZCOREENGINE_GETOUTPUTCHANNEL)"};
  ErrorRow unknownGroup{
      108003, Root,
      "ZEngine::GetEvaluationGroup() Error  \n\t Evaluation group id not found. (ZCOREENGINE_GETEVALUATIONGROUP)"};
  /* The one row here of the kind Cascade; its text names no cause. */
  ErrorRow initialising{108004, Cascade, "ZEngine::Initialise() Error  \n\t (ZCOREENGINE_INITIALISE)"};
  ErrorRow alreadyInitialised{108005, Root,
                              "ZEngine::Initialise() Error  \n\t Engine has already been initialised. "
                              "(ZCOREENGINE_INITIALISE_ALREADYINITIALISED)"};
  /* ZEngine::Initialise raises this when the document cannot be parsed or does not begin with the
     engine's own Path, and when there is no mediator. */
  ErrorRow unreadable{
      108006, Root, "ZEngine::Initialise() Error  \n\t This should never happen. (ZCOREENGINE_INITIALISE_IMPOSSIBLE)"};
  ErrorRow missingAttribute{
      108007, Root,
      "ZEngine::Initialise() Error  \n\t Mandatory attribute is missing. (ZCOREENGINE_INITIALISE_MISSINGATTRIBUTE)"};
  ErrorRow invalidAttribute{
      108008, Root,
      "ZEngine::Initialise() Error  \n\t Attribute value is invalid. (ZCOREENGINE_INITIALISE_INVALIDATTRIBUTE)"};
  ErrorRow missingElement{
      108009, Root,
      "ZEngine::Initialise() Error  \n\t Mandatory element is missing. (ZCOREENGINE_INITIALISE_MISSINGELEMENT)"};
  ErrorRow invalidElement{
      108010, Root,
      "ZEngine::Initialise() Error  \n\t Element is invalid at this position. (ZCOREENGINE_INITIALISE_INVALIDELEMENT)"};
  ErrorRow invalidContent{
      108011, Root,
      "ZEngine::Initialise() Error  \n\t Element content is invalid. (ZCOREENGINE_INITIALISE_INVALIDDATA)"};
  ErrorRow duplicateId{
      108012, Root, "ZEngine::Initialise() Error  \n\t Duplicate identity tag. (ZCOREENGINE_INITIALISE_DUPLICATE_ID)"};
  ErrorRow unknownReference{
      108013, Root,
      "ZEngine::Initialise() Error  \n\t Reference cannot be resolved. (ZCOREENGINE_INITIALISE_INVALIDREFERENCE)"};
  ErrorRow otherType{108014, Root,
                     "ZEngine::Initialise() Error  \n\t Referenced element has incompatible type. "
                     "(ZCOREENGINE_INITIALISE_INCOMPATIBLEREFERENCE)"};
  ErrorRow badParameters{108015, Root,
                         "ZEngine::Initialise() Error  \n\t Function call parameters are invalid. "
                         "(ZCOREENGINE_INITIALISE_INVALIDPARAMETERS)"};
  ErrorRow badOperands{
      108016, Root,
      "ZEngine::Initialise() Error  \n\t Function call operands are invalid. (ZCOREENGINE_INITIALISE_INVALIDOPERANDS)"};
  /* ZEngineFunction::Validate draws the same line: a wrong type or too small a capacity makes a
     bad operand, whereas a list of 2 where the first parameter says 3 disagrees with the
     parameters. */
  ErrorRow operandsDisagree{
      108017, Root,
      "ZEngine::Initialise() Error  \n\t Function call operands are inconsistent with parameters. "
      "(ZCOREENGINE_INITIALISE_INCONSISTENT)"};
} engineError;
