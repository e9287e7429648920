/*
 * Links input channels straight to output channels by attaching each output channel as an observer
 * of the input channel it is mapped to. Announce tells the mediator how much memory the values
 * will take, Initialise takes the channels and connects them, and Disable undoes both. The two
 * lists run in parallel, an output belonging to the input at the same position. The output list
 * can be shorter, since connecting stops once the output device is found to be missing or
 * disabled.
 */
#include "engine/EngineBypass.h"

#include "devices/InitialisationMediator.h"
#include "devices/InputDevice.h"
#include "devices/interfaces/SimpleInterfaceErrors.h"
#include "foundation/Catalogue.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "values/ForValueType.h"
#include "xml/Dump.h"

namespace {

constexpr struct {
  // Pushed after the error of a call that failed, while the two others are raised on their own.
  ErrorRow initialising{135000, Cascade, "ZEngineBypass::Initialise() Error  \n\t (ZCOREENGINEBYPASS_INITIALISE)"};
  ErrorRow unreadable{
      135001, Root,
      "ZEngineBypass::Initialise() Error  \n\t This should never happen. (ZCOREENGINEBYPASS_INITIALISE_IMPOSSIBLE)"};
  ErrorRow alreadyInitialised{135002, Root,
                              "ZEngineBypass::Initialise() Error  \n\t Bypass has already been initialised. "
                              "(ZCOREENGINEBYPASS_INITIALISE_ALREADYINITIALISED)"};
} error;

constexpr int traceId = 1350;
enum Trace { Initialising = 1, Disabling };
constexpr TraceNames names[] = {{traceId, "ZEngineBypass", {{Initialising, "Initialise()"}, {Disabling, "Disable()"}}}};

}  // namespace

extern const Catalogue engineBypassCatalogue{error, names};

ZEngineBypass::ZEngineBypass(ZInputDevice& inputDevice, int path, std::string outputDeviceSignature)
    : m_inputDevice(inputDevice), m_path(path), m_outputDeviceSignature(std::move(outputDeviceSignature)) {}

ZEngineBypass::~ZEngineBypass() { Disable(); }

void ZEngineBypass::Announce(const std::vector<Mapping>& mapping) const {
  std::size_t bytes = 0;
  for (const Mapping& entry : mapping) {
    ZValueType type{};
    // A channel whose type cannot be told adds nothing to the sum.
    if (!m_inputDevice.GetValueDataType(m_path, entry.inputChannel, type)) bytes += SizeInMemory(type);
  }
  ZInitialisationMediator::GetInstance()->ExpectImplicitValues(bytes);
}

int ZEngineBypass::Initialise(const std::vector<Mapping>& mapping) {
  LogTrace(traceId, Initialising, this);
  // Channels left by an attempt that failed count as well, so Disable must come before the next
  // one.
  if (!m_inputChannelList.empty()) return Raise(error.alreadyInitialised, this);
  if (!ZInitialisationMediator::GetInstance()) return Raise(error.unreadable, this);
  bool isOutputThere = true;
  for (const Mapping& entry : mapping) {
    ZInputChannel* inputChannel = nullptr;
    if (m_inputDevice.GetInputChannel(m_path, entry.inputChannel, inputChannel)) return Push(error.initialising, this);
    // Stored before anything is connected, so that Disable releases the channel even when Connect
    // fails.
    m_inputChannelList.push_back(inputChannel);
    const int refused = isOutputThere ? Connect(entry, *inputChannel) : 0;
    if (refused == simpleInterfaceError.output.unknownImplicitDevice ||
        refused == simpleInterfaceError.output.deviceDisabled) {
      Dismiss(refused, this);
      isOutputThere = false;
    } else if (refused) {
      return Push(error.initialising, this);
    }
  }
  return 0;
}

int ZEngineBypass::Connect(const Mapping& entry, ZInputChannel& inputChannel) {
  ZInitialisationMediator& mediator = *ZInitialisationMediator::GetInstance();
  const ZValueType type = inputChannel.GetValueDataType();
  if (int code =
          mediator.DefineImplicitOutputChannel(m_outputDeviceSignature, entry.group, entry.outputChannel, type)) {
    return code;
  }
  std::unique_ptr<ZOutputChannel> outputChannel;
  if (int code = mediator.GetOutputChannelBySignature(m_outputDeviceSignature, entry.outputChannel, outputChannel)) {
    return code;
  }
  // The channel is attached by its plain address, which stays the same when its ownership moves to
  // the list. Both calls that can refuse come earlier, so a refusal leaves nothing attached.
  inputChannel.Attach(outputChannel.get());
  m_outputChannelList.push_back(std::move(outputChannel));
  return 0;
}

void ZEngineBypass::Disable() {
  LogTrace(traceId, Disabling, this);
  for (std::size_t i = 0; i < m_inputChannelList.size(); ++i) {
    // Detached while the output channel still exists, and before the input is released. With three
    // inputs and one output, only the first is detached but all three are released.
    if (i < m_outputChannelList.size()) m_inputChannelList[i]->Detach(m_outputChannelList[i].get());
    m_inputChannelList[i]->Release();
  }
  // With empty lists a second call, such as the destructor's, finds nothing to release, and
  // Initialise is possible again.
  m_inputChannelList.clear();
  m_outputChannelList.clear();
}

int ZEngineBypass::Dump(xml::Cursor element) const {
  xml::Cursor inside = BeginDump(element, "ZEngineBypass", this);
  inside.Add("m_inputDevice");
  inside.SetAttribute("ptr", AddressText(&m_inputDevice));
  inside.Add("m_outputDeviceSignature", m_outputDeviceSignature);
  inside.Add("m_inputChannelList");
  xml::Cursor inputChannels = inside.Inside();
  for (const ZInputChannel* channel : m_inputChannelList) {
    inputChannels.Add("ZInputChannel");
    inputChannels.SetAttribute("ptr", AddressText(channel));
  }
  inside.Add("m_outputChannelList");
  xml::Cursor outputChannels = inside.Inside();
  for (const auto& channel : m_outputChannelList) {
    outputChannels.Add("ZOutputChannel");
    channel->Dump(outputChannels);
  }
  return 0;
}
