#pragma once

namespace support {

// Moves this process into a network of its own, with nothing but loopback, so that tests with fixed ports run side
// by side and never meet a real device. Answers false where the system does not allow it: the test then uses the
// machine's network.
bool EnterOwnNetwork();
bool IsInOwnNetwork();

}  // namespace support
