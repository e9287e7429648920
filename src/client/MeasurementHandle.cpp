#include "client/TarnSession.h"

namespace {

using Trace = TarnSession::Trace;

constexpr int noRun = 134934;

int Ask(TarnSession* session, Trace method, TarnSession::Codes codes, ZMessage&& request) {
  return session ? session->Ask(method, codes, std::move(request)) : Raise(noRun);
}

template <class Request>
int Queue(TarnSession* session, Trace method, int code, ZResultCallbackHandler* handler, Request&& request) {
  return session ? session->Queue(method, code, handler, std::forward<Request>(request)) : Raise(noRun);
}

}  // namespace

bool ZTarnMeasurementHandle::IsValid() const {
  return m_session && m_session->dispatcher.measurementHandle == m_handle;
}

int ZTarnMeasurementHandle::SubscribeToOutputChannelGroup(int group) {
  return Ask(m_session, Trace::SubscribeToOutputChannelGroup, {134417, 134935},
             ZMessageTarnClient2TarnServer_subscribeToOutputChannelGroup(m_handle, group, 1));
}
int ZTarnMeasurementHandle::UnsubscribeFromOutputChannelGroup(int group) {
  return Ask(m_session, Trace::UnsubscribeFromOutputChannelGroup, {134418, 134936},
             ZMessageTarnClient2TarnServer_subscribeToOutputChannelGroup(m_handle, group, 0));
}
int ZTarnMeasurementHandle::RegisterCycleHandler(int group, ZCycleHandler* handler) {
  if (!m_session) return Raise(noRun);
  return m_session->Register(Trace::RegisterCycleHandler, m_session->dispatcher.cycleHandlers[{m_handle, group}],
                             handler, 134910);
}
int ZTarnMeasurementHandle::UnregisterCycleHandler(int group, ZCycleHandler* handler) {
  if (!m_session) return Raise(noRun);
  return m_session->Unregister(Trace::UnregisterCycleHandler, m_session->dispatcher.cycleHandlers[{m_handle, group}],
                               handler, 134911);
}

int ZTarnMeasurementHandle::SubscribeToFeedbackChannel(int channel) {
  return Ask(m_session, Trace::SubscribeToFeedbackChannel, {134419, 134937},
             ZMessageTarnClient2TarnServer_subscribeToFeedbackChannel(m_handle, channel, true));
}
int ZTarnMeasurementHandle::UnsubscribeFromFeedbackChannel(int channel) {
  return Ask(m_session, Trace::UnsubscribeFromFeedbackChannel, {134420, 134938},
             ZMessageTarnClient2TarnServer_subscribeToFeedbackChannel(m_handle, channel, false));
}
int ZTarnMeasurementHandle::RegisterFeedbackMessageHandler(int channel, ZFeedbackMessageHandler* handler) {
  if (!m_session) return Raise(noRun);
  return m_session->Register(Trace::RegisterFeedbackMessageHandler,
                             m_session->dispatcher.feedbackMessageHandlers[{m_handle, channel}], handler, 134908);
}
int ZTarnMeasurementHandle::UnregisterFeedbackMessageHandler(int channel, ZFeedbackMessageHandler* handler) {
  if (!m_session) return Raise(noRun);
  return m_session->Unregister(Trace::UnregisterFeedbackMessageHandler,
                               m_session->dispatcher.feedbackMessageHandlers[{m_handle, channel}], handler, 134909);
}

int ZTarnMeasurementHandle::EmitMessage(const std::string& text) {
  return Ask(m_session, Trace::EmitMessage, {134414, 134933},
             ZMessageTarnClient2TarnServer_controlMessage(m_handle, text));
}

int ZTarnMeasurementHandle::QueueInputArm(ZResultCallbackHandler* handler) {
  return Queue(m_session, Trace::QueueInputArm, 134919, handler,
               ZMessageTarnClient2TarnServer_queueInputActionArm(0, m_handle));
}
int ZTarnMeasurementHandle::QueueInputStart(ZResultCallbackHandler* handler) {
  return Queue(m_session, Trace::QueueInputStart, 134920, handler,
               ZMessageTarnClient2TarnServer_queueInputActionStart(0, m_handle));
}
int ZTarnMeasurementHandle::QueueInputSample(ZResultCallbackHandler* handler) {
  return Queue(m_session, Trace::QueueInputSample, 134921, handler,
               ZMessageTarnClient2TarnServer_queueInputActionSample(0, m_handle));
}
int ZTarnMeasurementHandle::QueueInputStop(ZResultCallbackHandler* handler) {
  return Queue(m_session, Trace::QueueInputStop, 134922, handler,
               ZMessageTarnClient2TarnServer_queueInputActionStop(0, m_handle));
}
int ZTarnMeasurementHandle::QueueInputDisarm(ZResultCallbackHandler* handler) {
  return Queue(m_session, Trace::QueueInputDisarm, 134923, handler,
               ZMessageTarnClient2TarnServer_queueInputActionDisarm(0, m_handle));
}

int ZTarnMeasurementHandle::QueueOutputStart(std::uint16_t engine, const std::string& evaluationGroupId,
                                             ZResultCallbackHandler* handler) {
  return Queue(m_session, Trace::QueueOutputStart, 134924, handler,
               ZMessageTarnClient2TarnServer_queueOutputActionStart(0, engine, m_handle, evaluationGroupId));
}
int ZTarnMeasurementHandle::QueueOutputSample(std::uint16_t engine, const std::string& evaluationGroupId,
                                              ZResultCallbackHandler* handler) {
  return Queue(m_session, Trace::QueueOutputSample, 134925, handler,
               ZMessageTarnClient2TarnServer_queueOutputActionSample(0, engine, m_handle, evaluationGroupId));
}
int ZTarnMeasurementHandle::QueueOutputStop(std::uint16_t engine, const std::string& evaluationGroupId,
                                            ZResultCallbackHandler* handler) {
  return Queue(m_session, Trace::QueueOutputStop, 134926, handler,
               ZMessageTarnClient2TarnServer_queueOutputActionStop(0, engine, m_handle, evaluationGroupId));
}
