#include "client/ConnectionClientErrors.h"

namespace {

constexpr TraceNames names[] = {{1344, "ZTarnConnectionClient", {}, {{0, "IDLE"}, {1, "CONNECTING"}, {2, "CONNECTED"}}},
                                {1345, "ZTarnConnectionClientState"},
                                {1347, "ZTarnConnectionClientStateConnecting"},
                                {1348, "ZTarnConnectionClientStateConnected"}};

}  // namespace

extern const Catalogue connectionClientCatalogue{clientError, names};
