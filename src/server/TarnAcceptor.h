#pragma once

#include <functional>

#include "net/connections/DoubleConnectionAcceptor.h"

// Admits the clients that speak this server's protocol: on port 50020 with their commands, on 50021 for cycles.
class ZTarnAcceptor : public ZDoubleConnectionAcceptor {
 public:
  using AddClient = std::function<void(Connection command, Connection data)>;

  explicit ZTarnAcceptor(AddClient addClient);

 protected:
  int CheckAcceptable(std::int32_t admissionValue, const std::string& identity, const std::string& description,
                      std::string& reason) override;
  int TransferDoubleConnection(const std::string& description, Connection primary, Connection secondary) override;

 private:
  const AddClient m_addClient;
};
