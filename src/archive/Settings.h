#pragma once

#include "archive/Archive.h"

// A record that is kept in archives lists its members once, with their names; reading, writing, comparing and copying
// follow from the list.
//
//   class ZProbeSerialSettings : public Settings<ZProbeSerialSettings, 907, "ZProbeSerialSettings"> {
//    public:
//     std::uint16_t comPort = 2;
//     std::uint32_t baudRate = 9600;
//
//     static constexpr SettingsErrors errors{error.reading, error.writing, TryAllMembers};
//     static void Members(auto& io) {
//       io("ComPort", &Self::comPort);
//       io("BaudRate", &Self::baudRate);
//     }
//   };
//
// A member's own codes stand in its line: io("Voltage", &Self::voltage, error.readingVoltage, error.writingVoltage). A
// record that adds members to those of its base begins with Base::Members(io). A member may be whatever an archive
// reads and writes, or have a ReadSetting and a WriteSetting of its own type.

enum OnMemberFailure : bool { StopAtMember, TryAllMembers };

struct SettingsErrors {
  int read = 0, write = 0;  // pushed on top of the archive's error; with 0 that error is the answer
  OnMemberFailure onFailure = StopAtMember;
};

// Stands in place of a member's codes when a file may lack the member, which then keeps its value.
constexpr int optionalMember = -1;

template <class T>
int ReadSetting(ZArchive& archive, std::string_view name, T& member) {
  if constexpr (ArchiveValueList<T>) {
    return archive.ReadFixedArray(name, member);
  } else {
    return archive.ReadObject(name, member);
  }
}

template <class T>
int WriteSetting(ZArchive& archive, std::string_view name, T& member) {
  if constexpr (ArchiveValueList<T>) {
    return archive.WriteArray(name, member);
  } else {
    return archive.WriteObject(name, member);
  }
}

// What came of the members so far.
class SettingsPass {
 public:
  SettingsPass(const ZAnyObject* record, OnMemberFailure onFailure) : m_record(record), m_onFailure(onFailure) {}

  bool GoesOn() const { return !m_error || m_onFailure == TryAllMembers; }
  void Note(int error, int memberCode);
  int Finish(int recordCode) const;

 private:
  const ZAnyObject* m_record;
  OnMemberFailure m_onFailure;
  int m_error = 0;
};

template <class T>
int ReadSettings(ZArchive& archive, T& record) {
  SettingsPass pass(&record, T::errors.onFailure);
  auto read = [&](std::string_view name, auto member, int code = 0, int = 0) {
    if (pass.GoesOn()) pass.Note(ReadSetting(archive, name, record.*member), code);
  };
  T::Members(read);
  return pass.Finish(T::errors.read);
}

template <class T>
int WriteSettings(ZArchive& archive, T& record) {
  SettingsPass pass(&record, T::errors.onFailure);
  auto write = [&](std::string_view name, auto member, int = 0, int code = 0) {
    if (pass.GoesOn()) pass.Note(WriteSetting(archive, name, record.*member), code);
  };
  T::Members(write);
  return pass.Finish(T::errors.write);
}

template <class T>
void CopySettings(const T& from, T& to) {
  auto copy = [&](std::string_view, auto member, int = 0, int = 0) { to.*member = from.*member; };
  T::Members(copy);
}

template <class T>
bool AreEqualSettings(const T& a, const T& b) {
  bool equal = true;
  auto compare = [&](std::string_view, auto member, int = 0, int = 0) { equal = equal && a.*member == b.*member; };
  T::Members(compare);
  return equal;
}

// For a record that is something else besides, such as a message: SettingsRecord<T, Message<T, 84, "...">>.
template <class T, class Base>
class SettingsRecord : public Base {
 public:
  using Base::Base;
  using Self = T;
  static constexpr SettingsErrors errors{};

  int ReadObject(ZArchive& archive) override { return ReadSettings(archive, static_cast<T&>(*this)); }
  int WriteObject(ZArchive& archive) override { return WriteSettings(archive, static_cast<T&>(*this)); }
  void CopyFrom(const ZAnyObject* other) override {  // nothing happens for an object of another class
    if (const T* source = dynamic_cast<const T*>(other)) CopySettings(*source, static_cast<T&>(*this));
  }
  friend bool operator==(const T& a, const T& b) { return AreEqualSettings(a, b); }
};

template <class T, std::int16_t id, FixedText name, class Base = ZAnyObject, class Kind = Base>
using Settings = SettingsRecord<T, Registered<T, id, name, Base, Kind>>;
