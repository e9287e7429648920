/*
 * Runs a complete core with the server's devices on a thread inside the test program, and gives
 * tests the steps of a client's measurement run. The usual path is Initialise, which sends a
 * MeasurementDocument and answers the handle, then Subscribe and Command with that handle, then
 * ExpectEveryCycle to read what comes. Subscribing goes before the start, so that reading can
 * begin with cycle 0. The core belongs to the thread in Run, so a test that wants to touch it
 * passes its work through OnCore.
 */
#pragma once

#include <gtest/gtest.h>

#include <atomic>
#include <chrono>
#include <functional>
#include <future>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

#include "acquisition/Core.h"
#include "core/DocumentNamespaces.h"
#include "devices/SimulatedInputDevice.h"
#include "peers/TarnClient.h"
#include "server/ServerDevices.h"

// A server that runs as in the program, on a thread of its own. Its input device "camera" measures numbered cycles.
class ServerRig {
 public:
  // Returns only when a connection has been opened, so a test can make its clients at once. The
  // period goes into the thread by value, because the parameter may be gone before Run uses it.
  explicit ServerRig(std::chrono::microseconds period = std::chrono::milliseconds(1))
      : m_thread([this, period] { Run(period); }) {
    while (!(m_firstVisitor = std::make_unique<peers::Connection>(50020))->IsOpen()) {
      std::this_thread::sleep_for(std::chrono::milliseconds(10));  // the ports are opened a while after the start
    }
  }
  // Joining waits for Run to leave its loop and kill the core. Tests that look for files
  // afterwards rely on this and close the rig's scope first.
  ~ServerRig() {
    m_isOver = true;
    m_thread.join();
  }

  // On the thread of the core; answers when it is done.
  void OnCore(std::function<void(ZCore&)> work) {
    std::packaged_task<void(ZCore&)> task(std::move(work));
    // The future must be taken before the task is moved into the list.
    auto done = task.get_future();
    {
      const std::lock_guard guard(m_lock);
      m_work.push_back(std::move(task));
    }
    // Waits until Run has carried out the task, and throws here what the work threw there. The
    // core must still be running, and work must not call OnCore itself: Run holds the lock while
    // it works, so that call would wait for ever.
    done.get();
  }
  std::string GetStateName() {
    std::string name;
    // `name` can be captured by reference because OnCore does not return before the work is done.
    OnCore([&](ZCore& core) { name = core.GetStateName(); });
    return name;
  }

 private:
  void Run(std::chrono::microseconds period) {
    DeviceMakers makers;
    makers.input.push_back([period](const DeviceContext&) { return std::make_unique<TestInputDevice>(period); });
    AddServerDevices(makers);
    ZCore core("Tarn for tests", makers, {});
    // Ends when the rig is destroyed or when Go answers something other than 0, whichever comes
    // first.
    while (!m_isOver && !core.Go()) {
      core.WaitForEvents(10);
      // Work is done between two passes of the core, never during one, and under the lock, so
      // nothing can be added to the list while it is walked through and cleared.
      const std::lock_guard guard(m_lock);
      for (auto& work : m_work) work(core);
      m_work.clear();
    }
    core.Kill();
  }

  std::atomic<bool> m_isOver = false;
  std::mutex m_lock;
  std::vector<std::packaged_task<void(ZCore&)>> m_work;
  // Stands behind the flag, the lock and the list because members are made in this order, and the
  // thread uses those three from its start.
  std::thread m_thread;
  std::unique_ptr<peers::Connection> m_firstVisitor;  // silent, until the port is closed
};

// Sends number, point and pose of the camera over and over, on so many channels of one group.
inline std::string MeasurementDocument(const std::string& groupSettings = {}, int channelCount = 3) {
  std::string inputs, outputs, channels;
  // For example, ("in", "camera", 0) gives id="in0" device="camera" nr="0", with a blank in front
  // so that it can follow the element's name.
  const auto attributes = [](const std::string& kind, const std::string& device, int number) {
    const std::string nr = std::to_string(number);
    return " id=\"" + kind + nr + "\" device=\"" + device + "\" nr=\"" + nr + "\"";
  };
  for (int i = 0; i < 3; ++i) inputs += "<InputChannel" + attributes("in", "camera", i) + "/>";
  for (int i = 0; i < channelCount; ++i) {
    // Type and source are chosen by the same remainder, so they always agree: output 4 has 4 % 3 =
    // 1 and is a 3D channel fed by in1.
    constexpr const char* types[] = {"1D", "3D", "6D"};
    outputs += "<OutputChannel" + attributes("out", "client", i) + "><Source ref=\"in" + std::to_string(i % 3) +
               "\"/></OutputChannel>";
    channels +=
        "<Channel><Number>" + std::to_string(i) + "</Number><DataType>" + types[i % 3] + "</DataType></Channel>";
  }
  // The kind names two elements, one in the other: "Input" gives <Input><InputDevice id=...>. The
  // ids given here are what the channels refer to as their device.
  const auto device = [](const std::string& kind, const std::string& id, const std::string& identity,
                         const std::string& settings = {}) {
    return "<" + kind + "><" + kind + "Device id=\"" + id + "\"><Identity>" + identity + "</Identity><Settings>" +
           settings + "</Settings></" + kind + "Device></" + kind + ">";
  };
  return std::string("<Initialisation xmlns=\"") + initialisationNamespace + "\">" +
         device("Input", "camera", "Simulated input device") +
         device("Output", "client", "Tarn output driver",
                "<ChannelGroup>" + groupSettings + channels + "</ChannelGroup>") +
         device("Control", "client", "Tarn control driver") + device("Feedback", "client", "Tarn feedback driver") +
         "<Engine><Path>unbuffered</Path><InputChannelGroup>" + inputs + "</InputChannelGroup><OutputChannelGroup>" +
         outputs + "</OutputChannelGroup></Engine>" +
         "<EventMapping><FeedbackChannelGroup><FeedbackChannel id=\"voice\" device=\"client\" nr=\"5\"/>"
         "</FeedbackChannelGroup><MessageEvent><Source ref=\"client\"/><Message>hello</Message><FeedbackAction>"
         "<Channel ref=\"voice\"/><Message>hello yourself</Message></FeedbackAction></MessageEvent></EventMapping>"
         "</Initialisation>";
}

// Starts a measurement run as a client does, and answers its handle.
inline unsigned Initialise(peers::TarnClient& client, const std::string& document = MeasurementDocument()) {
  using namespace peers;
  // The request id 1 leads the body and comes back in the result. The handle is granted between
  // the acknowledgment and the result.
  EXPECT_EQ(client.Ask(QueueInitialise, U16(1) + Text(Compress(document))).classId, Acknowledgment);
  const auto granted = client.Receive(GrantMeasurementHandle);
  EXPECT_EQ(granted.classId, GrantMeasurementHandle);
  const auto result = client.Receive(ResultStringSuccess);
  EXPECT_EQ(result.Number(), 1u);
  // The document comes back as it was sent, that is, without any marks for mistakes.
  EXPECT_EQ(result.Document(), document);
  return granted.Number();
}

inline void Command(peers::TarnClient& client, std::initializer_list<unsigned> commands, unsigned handle) {
  for (const unsigned command : commands) {
    // The command's own number serves as its request id, so the result can be matched with it.
    // Waiting for that result keeps a start from being sent before the arming is done.
    ASSERT_EQ(client.Ask(command, peers::U16(command) + peers::U16(handle)).classId, peers::Acknowledgment);
    ASSERT_EQ(client.Receive(peers::ResultSuccess).Number(), command);
  }
}

inline void Subscribe(peers::TarnClient& client, unsigned handle, int group = 0) {
  // The last field is the format descriptor.
  const std::string body = peers::U16(handle) + peers::I32(group) + peers::U16(1);
  ASSERT_EQ(client.Ask(peers::SubscribeToOutputChannelGroup, body).classId, peers::Acknowledgment);
}

// Receives until a cycle of this number has come, and looks for gaps; `next` is the number of the first one.
inline void ExpectEveryCycle(peers::TarnClient& client, double& next, double last) {
  while (next <= last) {
    const auto block = client.ReceiveCycles();
    ASSERT_FALSE(block.cycles.empty()) << "after " << next;
    for (const auto& cycle : block.cycles) {
      // The camera puts the cycle's number into every value, so cycle 7 must consist of nothing
      // but sevens. A lost or repeated cycle shows at once as a wrong number.
      ASSERT_EQ(cycle, std::vector<double>(cycle.size(), next));
      ++next;
    }
  }
}
