#include "net/Message.h"

#include "foundation/Raise.h"

int ZMessage::Encode(ByteWriter&) const { return Raise(1, this); }
int ZMessage::Decode(ByteReader&) { return Raise(1, this); }
