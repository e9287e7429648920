#pragma once

#include <functional>

#include "engine/ClientDocument.h"
#include "engine/TimeSequence.h"

// A number computed from the recent items of a time sequence: 1 for true, 0 for false, NaN for unknown.
using ZConditionExpression = std::function<double(const ZTimeSequence&)>;

// Reads the child of the document that follows the current one.
int ReadCondition(const ClientDocument& document, xml::Cursor& inside, ZConditionExpression& condition);
