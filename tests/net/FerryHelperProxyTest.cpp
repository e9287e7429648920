/*
 * Checks the proxy that asks a routing service by datagrams, with a DatagramPort in the part of
 * the service. A request carries a number, and only an answer naming that number counts. Failures
 * are compared as whole lists of error codes, so the tests also fix how errors are passed upwards.
 */
#include "net/ferry/FerryHelperProxy.h"

#include <gtest/gtest.h>

#include <functional>
#include <future>

#include "foundation/ErrorHandler.h"
#include "peers/Connection.h"
#include "peers/DatagramPort.h"

using namespace peers;

namespace {

constexpr std::uint16_t routerPort = 22022;
constexpr unsigned status = 935, acknowledgement = 936, gateway = 940, error = 943;

// What went wrong, newest first.
std::string Codes(int failed) { return failed ? GetErrorHandler().GetErrorCodeList(0) : ""; }

}  // namespace

TEST(FerryHelperProxy, DoesNotWaitForAServiceThatIsNotThere) {
  FerryHelperProxy proxy;
  for (int i = 0; i < 100; ++i) {  // with the whole time-out for each, this test would not end in time
    EXPECT_EQ(Codes(proxy.SetLANname("Z-Network")), "93310:93901:93304:17003");
    // Succeeds although nobody is there: a requested route is not waited for.
    EXPECT_EQ(proxy.RequestRoute("10.0.0.2", "10.0.0.1"), 0);
  }
  // The name is kept even though the service never heard of it.
  EXPECT_EQ(proxy.GetLANname(), "Z-Network");
}

TEST(FerryHelperProxy, AsksTheService) {
  DatagramPort service(routerPort);
  FerryHelperProxy proxy;
  // Has to keep step with the proxy's own count. It is raised before each request, so the first
  // one carries 2.
  unsigned number = 1;
  const auto ask = [&](const std::function<int()>& operation, unsigned classId, const std::string& body,
                       const std::vector<std::string>& answers) {
    ++number;
    // The operation blocks until it is answered, so it runs on another thread while this one plays
    // the service.
    auto codes = std::async(std::launch::async, [&] { return Codes(operation()); });
    EXPECT_EQ(service.Receive(), Frame(classId, body, number));
    for (const std::string& answer : answers) service.Answer(answer);
    return codes.get();
  };
  // Called while the arguments of ask are made, before number is raised; number + 1 is therefore
  // the request about to come.
  const auto acknowledge = [&] { return Frame(acknowledgement, "", 9, number + 1); };

  EXPECT_EQ(ask([&] { return proxy.SetLANname("Z"); }, 939, Text("Z"), {acknowledge()}), "");
  EXPECT_EQ(ask([&] { return proxy.AddRoute("10.0.0.2"); }, 937, Text("10.0.0.2"), {acknowledge()}), "");
  EXPECT_EQ(ask([&] { return proxy.DeleteRoute("10.0.0.2"); }, 938, Text("10.0.0.2"), {acknowledge()}), "");
  EXPECT_EQ(ask([&] { return proxy.DeleteRoutes(); }, 942, "", {acknowledge()}), "");
  const auto test = [&] { return proxy.TestNetworkConnection(); };
  EXPECT_EQ(ask(test, 934, "", {Frame(status, "\1"), acknowledge()}), "");
  EXPECT_EQ(ask(test, 934, "", {Frame(status, "\2"), acknowledge()}), "93303");

  const auto update = [&] { return proxy.UpdateLANnetworkGateway(20); };
  // No answer is given within the 20 ms, and the gateway keeps its initial value.
  EXPECT_EQ(ask(update, 941, "", {}), "93305:94101:93304:17003");
  EXPECT_EQ(proxy.GetGatewayIPaddress(), "0.0.0.0");

  // The answer to that comes late, and is not taken for one to the next request.
  const std::string refusal = Text(
      "93001\xA7no route\xA7"
      "93000\xA7");
  // Here number is still that of the request that timed out. The text is made of two literals
  // because the digits of 93000 would otherwise be read as part of the escape before them.
  service.Answer(Frame(error, refusal, 9, number));
  const auto route = [&] { return proxy.AddRoute("10.0.0.2", "10.0.0.1"); };
  const std::string addresses = Text("10.0.0.2") + Text("10.0.0.1");
  // The error names the previous request and is passed over; the acknowledgement behind it is the
  // one that counts.
  EXPECT_EQ(ask(route, 944, addresses, {Frame(error, refusal, 9, number), acknowledge()}), "");
  // The same error now names the current request. Its codes are sent root last in the list of the
  // proxy too, so 93001 stands at the end.
  EXPECT_EQ(ask(route, 944, addresses, {Frame(error, refusal, 9, number + 1)}),
            "93300:94401:93304:17001:93306:94301:93000:93001");

  // The gateway message is an answer in itself, with no acknowledgement after it.
  EXPECT_EQ(ask([&] { return proxy.UpdateLANnetworkGateway(5000); }, 941, "",
                {Frame(gateway, Text("10.0.0.1"), 9, number + 1)}),
            "");
  EXPECT_EQ(proxy.GetGatewayIPaddress(), "10.0.0.1");
}
