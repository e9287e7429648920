#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "peers/Connection.h"

// What strangers, broken programs and port scanners do to a port. A program that listens must live with each of these,
// and serve everybody else meanwhile.
namespace peers {

struct Misdeed {
  std::string name;
  std::string bytes;  // sent once; then the peer stays, and neither sends nor reads
};

std::vector<Misdeed> FramedMisdeeds();    // on a port for messages
std::vector<Misdeed> TextMisdeeds();      // on a port for lines of text
std::vector<Misdeed> DatagramMisdeeds();  // on a UDP port for messages

// A client that asks for two connections and then gets the second one wrong.
struct HandshakeKnobs {
  bool comesNoFurther = false;  // than to its answer on the first port
  int tokenError = 0;           // added to the token that it was given
  int tokenDelay_ms = 0;        // between the second connection and its token
  std::string identity = "stranger", description = "<Client/>";
  int receiveBuffer = 0;  // of the second connection: a small one is soon full
};
class TwoConnectionClient {
 public:
  TwoConnectionClient(std::uint16_t primaryPort, std::uint16_t secondaryPort, const HandshakeKnobs& knobs = {});

  bool IsAdmitted() const { return m_secondary != nullptr; }  // so far: it holds a token
  const std::string& GetAnswer() const { return m_answer; }   // the whole frame that came for the manifest
  Connection& GetPrimary() { return m_primary; }
  Connection& GetSecondary() { return *m_secondary; }

 private:
  Connection m_primary;
  std::string m_answer;
  std::unique_ptr<Connection> m_secondary;
};

}  // namespace peers
