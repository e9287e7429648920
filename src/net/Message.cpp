#include "net/Message.h"

#include "foundation/Raise.h"
#include "net/MessageErrors.h"

extern const Catalogue messageCatalogue{messageError};

int ZMessage::Encode(ByteWriter&) const { return Raise(messageError.noBody, this); }
int ZMessage::Decode(ByteReader&) { return Raise(messageError.noBody, this); }
