/*
 * Registers the devices that link the core to its surroundings, and implements the two that open a
 * TCP port. Each of those two owns a text port, opens it in its constructor and serves it from
 * Poll. When opening fails, the failure is dismissed and the device still exists, just without a
 * working port.
 */
#include "outputs/LinkDevices.h"

#include "core/EventNotifier.h"
#include "foundation/Logger.h"
#include "outputs/LinkErrors.h"
#include "outputs/PlainDevice.h"
#include "outputs/TextPort.h"

namespace {

constexpr TraceNames names[] = {{1442, "ZStaticTCPConnection"}};

// Clients command the core in lines of text. There are no commands yet: every line is answered with an error.
class ZPublicTCPServer : public TextPort {
 public:
  int OnRawMessageReceived(const std::string& line) override {
    if (line.find_first_not_of(" \t\r\n") != std::string::npos) Send("Error: unknown command.\r\n");
    return 0;
  }
};

class ZPublicControlDevice : public PlainControlDevice {
 public:
  ZPublicControlDevice(std::string identity, const DeviceContext& context)
      : PlainControlDevice(std::move(identity), context) {
    const NetObjectOptions options{.localPort = GetPort(context.settings, "Public TCP interface port", 50505),
                                   .sendSize = 0x100000,
                                   .receiveSize = 0x100000};
    const int failed = m_server.Open(options, {.terminators = "\n\r"});
    if (!failed) return;
    // The constructor still ends normally, so this event is what tells others of the fault. The
    // identity is already set, because the base class is built first.
    PostEvent<ZCoreDeviceFaultEvent>(GetIdentity());
    Dismiss(failed, this);
  }

 protected:
  int Poll(SimpleState) override { return m_server.HandleEvents(), 0; }

 private:
  ZPublicTCPServer m_server;
};

// Measured values leave here; nothing comes in.
class ZStaticTCPConnection : public TextPort {
 public:
  int OnRawMessageReceived(const std::string&) override { return Raise(linkError.unidirectional, this); }
};

class ZStaticTCPOutputDevice : public PlainOutputDevice {
 public:
  ZStaticTCPOutputDevice(std::string identity, const DeviceContext& context)
      : PlainOutputDevice(std::move(identity), context) {
    const NetObjectOptions options{.localPort = GetPort(context.settings, "Static TCP interface port", 2005),
                                   .sendSize = 512,
                                   .receiveSize = 32768};
    // Push adds the activation error to the one from Open, and Dismiss keeps both from going any
    // further.
    if (m_connection.Open(options, {.terminators = "\n"})) Dismiss(Push(linkError.activating, this), this);
  }

 protected:
  int Poll(SimpleState) override { return m_connection.HandleEvents(), 0; }

 private:
  ZStaticTCPConnection m_connection;
};

// Binds an identity to a device class and answers a maker. The maker keeps only the pointer, so
// the text must outlive it, as string literals do.
template <class Device>
auto Make(const char* identity) {
  return [identity](const DeviceContext& context) { return std::make_unique<Device>(identity, context); };
}

}  // namespace

extern const Catalogue linkDevicesCatalogue{linkError, names};

// The port of the public TCP interface belongs to its control device, that of the static one to
// its output device. Their other entries are plain devices that open nothing.
void AddLinkDevices(DeviceMakers& makers) {
  makers.output.push_back(Make<PlainOutputDevice>("File output driver"));
  makers.output.push_back(Make<PlainOutputDevice>("Catman output driver"));
  makers.output.push_back(Make<PlainOutputDevice>("Public TCP interface output driver"));
  makers.output.push_back(Make<ZStaticTCPOutputDevice>("Static TCP interface output driver"));
  makers.control.push_back(Make<PlainControlDevice>("Bridge control driver"));
  makers.control.push_back(Make<PlainControlDevice>("Catman control driver"));
  makers.control.push_back(Make<ZPublicControlDevice>("Public TCP interface control driver"));
  makers.feedback.push_back(Make<PlainFeedbackDevice>("Static TCP interface feedback driver"));
}
