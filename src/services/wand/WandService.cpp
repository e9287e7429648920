/*
 * Runs the probe and the link to the server in one loop, as a service. Run starts a fresh session
 * through RunUntilFailure when the last one broke after living long enough, and gives up when it
 * broke too soon.
 */
#include "services/wand/WandService.h"

#include "foundation/ErrorHandler.h"
#include "foundation/Logger.h"
#include "foundation/files/FileHandler.h"
#include "services/wand/ConnectionToTarn.h"

namespace {

constexpr int traceId = 930;
enum Trace { RunBegins = 4, RunEnds = 6 };
constexpr TraceNames names[] = {{traceId, "WandService", {{RunBegins, "Run(): begin"}, {RunEnds, "Run(): end"}}}};

constexpr std::int64_t tick_ms = 51;
constexpr std::int64_t shortestLife_ms = 600000;  // what fails sooner would fail again

}  // namespace

extern const Catalogue wandServiceCatalogue{{}, names};

WandService::WandService()
    : CNTService({"Wand Service", "Handles the Wand RS232 connection.", "zcamera-wand", "WandServiceErrorCodes.lmx"}) {}

bool WandService::OnInit() {
  ZFileHandler::ChangeToProgramDirectory();
  return true;
}

void WandService::Run() {
  LogTrace(traceId, RunBegins, this);
  while (IsRunning()) {
    const ZStopwatch life;
    try {
      RunUntilFailure();
    } catch (const std::exception& exception) {
      TraceToDebugger("%s", exception.what());
    }
    // A session that fails within ten minutes ends Run at once, without the RunEnds trace; after a
    // longer one the loop builds new connections.
    if (IsRunning() && life.GetElapsedMilliseconds() <= shortestLife_ms) return;
  }
  LogTrace(traceId, RunEnds, this);
}

void WandService::RunUntilFailure() {
  ZProbeMetaCommunicatorRS232 transport;
  transport.SetProbePort(probe_line::WandPort);
  transport.SetProbeProcessSettings({});
  ZConnectionToTarn link;
  ZConnectionToProbe probe(transport, link);
  // Probe and link refer to each other, so this half is joined once both exist.
  link.SetConnectionToProbe(probe);
  // The sleep fills up the tick: 20 ms of work leaves 31 ms, and 70 ms leaves none.
  for (ZStopwatch tick; IsRunning();
       SleepMilliseconds(std::max<std::int64_t>(tick_ms - tick.GetElapsedMilliseconds(), 0))) {
    tick.Start();
    GetErrorHandler().SetRootError(0, {});  // failures are judged by their root: none may be left over
    // The link gets its turn only when the probe's has succeeded.
    if (probe.Go() || link.Go()) return TraceToDebugger("Failed: %s", GetErrorHandler().GetErrorCodeList(-1).c_str());
  }
}

void WandService::OnStop() { WriteLog("WandService.log"); }
