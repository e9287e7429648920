#include "net/Message.h"

#include "foundation/CommonErrors.h"
#include "foundation/Raise.h"
#include "net/MessageErrors.h"

extern const Catalogue messageCatalogue{messageError};

int ZMessage::Encode(ByteWriter&) const { return Raise(commonError.notImplemented, this); }
int ZMessage::Decode(ByteReader&) { return Raise(commonError.notImplemented, this); }
