#include "client/TarnSession.h"

#include "client/ConnectionClientErrors.h"
#include "client/TarnConnectionErrors.h"

namespace {

using Trace = TarnSession::Trace;

int Ask(TarnSession* session, Trace method, TarnSession::Codes codes, ZMessage&& request) {
  return session ? session->Ask(method, codes, std::move(request)) : Raise(connectionError.noRun);
}

template <class Request>
int Queue(TarnSession* session, Trace method, int code, ZResultCallbackHandler* handler, Request&& request) {
  return session ? session->Queue(method, code, handler, std::forward<Request>(request)) : Raise(connectionError.noRun);
}

}  // namespace

bool ZTarnMeasurementHandle::IsValid() const {
  return m_session && m_session->dispatcher.measurementHandle == m_handle;
}

int ZTarnMeasurementHandle::SubscribeToOutputChannelGroup(int group) {
  return Ask(m_session, Trace::SubscribeToOutputChannelGroup,
             {clientError.subscribingToGroup, connectionError.subscribingToGroup},
             ZMessageTarnClient2TarnServer_subscribeToOutputChannelGroup(m_handle, group, 1));
}
int ZTarnMeasurementHandle::UnsubscribeFromOutputChannelGroup(int group) {
  return Ask(m_session, Trace::UnsubscribeFromOutputChannelGroup,
             {clientError.unsubscribingFromGroup, connectionError.unsubscribingFromGroup},
             ZMessageTarnClient2TarnServer_subscribeToOutputChannelGroup(m_handle, group, 0));
}
int ZTarnMeasurementHandle::RegisterCycleHandler(int group, ZCycleHandler* handler) {
  if (!m_session) return Raise(connectionError.noRun);
  return m_session->Register(Trace::RegisterCycleHandler, m_session->dispatcher.cycleHandlers[{m_handle, group}],
                             handler, connectionError.cycleHandlerTwice);
}
int ZTarnMeasurementHandle::UnregisterCycleHandler(int group, ZCycleHandler* handler) {
  if (!m_session) return Raise(connectionError.noRun);
  return m_session->Unregister(Trace::UnregisterCycleHandler, m_session->dispatcher.cycleHandlers[{m_handle, group}],
                               handler, connectionError.noCycleHandler);
}

int ZTarnMeasurementHandle::SubscribeToFeedbackChannel(int channel) {
  return Ask(m_session, Trace::SubscribeToFeedbackChannel,
             {clientError.subscribingToFeedback, connectionError.subscribingToFeedback},
             ZMessageTarnClient2TarnServer_subscribeToFeedbackChannel(m_handle, channel, true));
}
int ZTarnMeasurementHandle::UnsubscribeFromFeedbackChannel(int channel) {
  return Ask(m_session, Trace::UnsubscribeFromFeedbackChannel,
             {clientError.unsubscribingFromFeedback, connectionError.unsubscribingFromFeedback},
             ZMessageTarnClient2TarnServer_subscribeToFeedbackChannel(m_handle, channel, false));
}
int ZTarnMeasurementHandle::RegisterFeedbackMessageHandler(int channel, ZFeedbackMessageHandler* handler) {
  if (!m_session) return Raise(connectionError.noRun);
  return m_session->Register(Trace::RegisterFeedbackMessageHandler,
                             m_session->dispatcher.feedbackMessageHandlers[{m_handle, channel}], handler,
                             connectionError.feedbackHandlerTwice);
}
int ZTarnMeasurementHandle::UnregisterFeedbackMessageHandler(int channel, ZFeedbackMessageHandler* handler) {
  if (!m_session) return Raise(connectionError.noRun);
  return m_session->Unregister(Trace::UnregisterFeedbackMessageHandler,
                               m_session->dispatcher.feedbackMessageHandlers[{m_handle, channel}], handler,
                               connectionError.noFeedbackHandler);
}

int ZTarnMeasurementHandle::EmitMessage(const std::string& text) {
  return Ask(m_session, Trace::EmitMessage, {clientError.emittingMessage, connectionError.emittingMessage},
             ZMessageTarnClient2TarnServer_controlMessage(m_handle, text));
}

int ZTarnMeasurementHandle::QueueInputArm(ZResultCallbackHandler* handler) {
  return Queue(m_session, Trace::QueueInputArm, connectionError.queueingArm, handler,
               ZMessageTarnClient2TarnServer_queueInputActionArm(0, m_handle));
}
int ZTarnMeasurementHandle::QueueInputStart(ZResultCallbackHandler* handler) {
  return Queue(m_session, Trace::QueueInputStart, connectionError.queueingStart, handler,
               ZMessageTarnClient2TarnServer_queueInputActionStart(0, m_handle));
}
int ZTarnMeasurementHandle::QueueInputSample(ZResultCallbackHandler* handler) {
  return Queue(m_session, Trace::QueueInputSample, connectionError.queueingSample, handler,
               ZMessageTarnClient2TarnServer_queueInputActionSample(0, m_handle));
}
int ZTarnMeasurementHandle::QueueInputStop(ZResultCallbackHandler* handler) {
  return Queue(m_session, Trace::QueueInputStop, connectionError.queueingStop, handler,
               ZMessageTarnClient2TarnServer_queueInputActionStop(0, m_handle));
}
int ZTarnMeasurementHandle::QueueInputDisarm(ZResultCallbackHandler* handler) {
  return Queue(m_session, Trace::QueueInputDisarm, connectionError.queueingDisarm, handler,
               ZMessageTarnClient2TarnServer_queueInputActionDisarm(0, m_handle));
}

int ZTarnMeasurementHandle::QueueOutputStart(std::uint16_t engine, const std::string& evaluationGroupId,
                                             ZResultCallbackHandler* handler) {
  return Queue(m_session, Trace::QueueOutputStart, connectionError.queueingGroupStart, handler,
               ZMessageTarnClient2TarnServer_queueOutputActionStart(0, engine, m_handle, evaluationGroupId));
}
int ZTarnMeasurementHandle::QueueOutputSample(std::uint16_t engine, const std::string& evaluationGroupId,
                                              ZResultCallbackHandler* handler) {
  return Queue(m_session, Trace::QueueOutputSample, connectionError.queueingGroupSample, handler,
               ZMessageTarnClient2TarnServer_queueOutputActionSample(0, engine, m_handle, evaluationGroupId));
}
int ZTarnMeasurementHandle::QueueOutputStop(std::uint16_t engine, const std::string& evaluationGroupId,
                                            ZResultCallbackHandler* handler) {
  return Queue(m_session, Trace::QueueOutputStop, connectionError.queueingGroupStop, handler,
               ZMessageTarnClient2TarnServer_queueOutputActionStop(0, engine, m_handle, evaluationGroupId));
}
