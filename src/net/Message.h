#pragma once

#include "foundation/AnyObject.h"
#include "foundation/ByteStream.h"

// Base of everything that travels between programs. The net object that sends a message numbers it; an answer carries
// the number of the request that it answers.
class ZMessage : public Registered<ZMessage, 150, "ZMessage"> {
 public:
  explicit ZMessage(std::uint16_t inReplyTo = 0) : m_inReplyTo(inReplyTo) {}

  std::uint16_t GetSequenceNumber() const { return m_sequenceNumber; }
  void SetSequenceNumber(std::uint16_t number) { m_sequenceNumber = number; }
  std::uint16_t GetInReplyTo() const { return m_inReplyTo; }
  void SetInReplyTo(std::uint16_t number) { m_inReplyTo = number; }

  virtual std::size_t GetEncodedSize() const { return 0; }  // of the body, exact
  virtual int Encode(ByteWriter& body) const;
  virtual int Decode(ByteReader& body);

 private:
  std::uint16_t m_sequenceNumber = 0, m_inReplyTo = 0;
};

// A message class is its fields and one body:
//
//   struct ZMessageTarnClient2TarnServer_queueInputActionArm
//       : Message<ZMessageTarnClient2TarnServer_queueInputActionArm, 1392, "ZMessageTarnClient2TarnServer_...Arm"> {
//     std::uint16_t requestId = 0, handle = 0;
//     static void Body(auto& m, auto& io) { io(m.requestId, m.handle); }
//   };
//
// A class that adds fields to those of its base begins with Base::Body(m, io). The library's Module lists its
// descriptor.
template <class T, std::int16_t id, FixedText name, class Base = ZMessage, class Kind = Base>
class Message : public Registered<T, id, name, Base, Kind> {
 public:
  using Registered<T, id, name, Base, Kind>::Registered;

  std::size_t GetEncodedSize() const override {
    ByteMeasure measure;
    T::Body(static_cast<const T&>(*this), measure);
    return measure.Size();
  }
  int Encode(ByteWriter& body) const override {
    T::Body(static_cast<const T&>(*this), body);
    return body.IsGood() ? 0 : 1;
  }
  int Decode(ByteReader& body) override {
    T::Body(static_cast<T&>(*this), body);
    return body.IsGood() ? 0 : 1;
  }
};
