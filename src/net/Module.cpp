#include "net/Module.h"

#include "net/Message.h"

constinit const Module netModule{"net", {&foundationModule}, {}, {&ZMessage::descriptor}};
