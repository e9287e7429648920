#pragma once

#include <memory>

#include "net/MessageEventHandler.h"
#include "net/NetObjectEthernet.h"
#include "net/ferry/RouterMessages.h"
#include "net/sockets/SocketSet.h"
#include "services/ferry/FerryHelper.h"
#include "services/wrapper/NTService.h"

// Changes routes for the programs of this machine, which have no right to. It obeys whoever asks from 127.0.0.1, and
// nobody else.
class CFerryService : public CNTService, private ZSocketHandler {
 public:
  CFerryService();

  int ReactToEvent(const ZMessage& message);

 private:
  bool OnInit() override;
  void Run() override;
  void OnStop() override;
  bool OnUserControl(std::uint32_t control) override { return control == FirstUserControl; }

  int OpenSockets();
  void CloseSockets();
  int OnDataAvailable(ZSocket* socket) override;

  int OnGetNetworkStatus(const ZMessage2RouterGetNetworkStatus& request);
  int OnAddIPAddress(const ZMessage2RouterAddIPAddress& request);
  int OnAddIPAddressWithInterface(const ZMessage2RouterAddIPAddressWithInterface& request);
  int OnDeleteIPAddress(const ZMessage2RouterDeleteIPAddress& request);
  int OnDeleteRoutes(const ZMessage2RouterDeleteRoutes& request);
  int OnSetLANname(const ZMessage2RouterSetLANname& request);
  int OnUpdateLANnetworkGateway(const ZMessage2RouterUpdateLANnetworkGateway& request);

  int SendNetworkStatus();
  int Answer(const ZMessage& request, int failed);
  int Reply(const ZMessage& request, ZMessage&& reply);
  int GenerateEvent(ZMessage& message);
  ZNetObject* GetNetObject() const { return m_netObject.get(); }

  ZSocketSet m_sockets;
  ZSocket m_adapterWatch;
  FerryHelper m_helper;
  std::unique_ptr<ZNetObjectEthernetUDP> m_netObject;
  std::unique_ptr<ZMessageEventHandler> m_requests;
};
