#pragma once

#include <algorithm>
#include <cstdint>
#include <memory>

#include "foundation/ShortList.h"

class ZAnyObject;
class ZArchive;

// What the registry knows of a class.
struct ZClassDescriptor {
  const char* name;
  std::int16_t classId;
  std::unique_ptr<ZAnyObject> (*create)();
  const ZClassDescriptor* parent;  // the class it counts as a kind of; null for ZAnyObject alone
};

// Root of every class whose objects are archived, sent as messages, created by number or observed.
class ZAnyObject {
 public:
  static constexpr std::int16_t classId = 10;
  static const ZClassDescriptor descriptor;

  virtual ~ZAnyObject() = default;

  // Observers are told in the order in which they came; they are not owned.
  virtual void Attach(ZAnyObject* observer) { m_observers.Add(observer); }
  virtual void Detach(ZAnyObject* observer);
  virtual void DetachClass(std::int16_t id);
  virtual void DetachKindOf(std::int16_t id);
  virtual int HasObserverOfClass(std::int16_t id) const;
  virtual int Notify();  // stops at the first observer that fails
  virtual int HasChanged() const { return m_changed; }
  virtual void SetChanged(int changed) { m_changed = changed; }
  virtual int Update(ZAnyObject* subject);

  virtual std::int16_t GetClassId() const { return classId; }
  virtual const char* GetClassName() const { return descriptor.name; }
  virtual std::unique_ptr<ZAnyObject> CreateInstance() const { return descriptor.create(); }
  virtual void CopyFrom(const ZAnyObject* /*other*/) {}
  virtual int SelfTest() { return 0; }
  virtual int ReadObject(ZArchive&) { return 0; }
  virtual int WriteObject(ZArchive&) { return 0; }

  const ShortList<ZAnyObject*>& GetObservers() const { return m_observers; }
  int SetReference(int reference);  // stores it unless it is 0; answers the number that holds now
  std::unique_ptr<ZAnyObject> Clone() const;
  int IsKindOf(int baseId) const { return IsKindOf(GetClassId(), baseId); }

  // The registry: filled by StartModules, only read afterwards.
  static void RegisterClass(const ZClassDescriptor& descriptor);
  static const ZClassDescriptor* FindClass(int classId);
  static std::unique_ptr<ZAnyObject> CreateObject(int classId);  // null for a number that no class has
  static int IsKindOf(int classId, int baseId);

 protected:
  // False when one of them fails; the rest is not told then.
  bool UpdateObservers() {
    return m_observers.All([this](ZAnyObject* observer) { return observer->Update(this) == 0; });
  }

 private:
  std::int32_t m_changed = 0;
  std::int32_t m_reference = 0;
  ShortList<ZAnyObject*> m_observers;
};

// A text as a template argument.
template <std::size_t size>
struct FixedText {
  char text[size];
  constexpr FixedText(const char (&literal)[size]) { std::copy_n(literal, size, text); }
};

// Gives a class its identity:
//
//   class ZSystemInfo : public Registered<ZSystemInfo, 12, "ZSystemInfo"> { ... };
//
// Base is the C++ base, Kind the class that it counts as a kind of. The library's Module lists ZSystemInfo::descriptor.
template <class T, std::int16_t id, FixedText name, class Base = ZAnyObject, class Kind = Base>
class Registered : public Base {
 public:
  using Base::Base;
  static constexpr std::int16_t classId = id;
  static const ZClassDescriptor descriptor;

  std::int16_t GetClassId() const override { return id; }
  const char* GetClassName() const override { return name.text; }
  std::unique_ptr<ZAnyObject> CreateInstance() const override { return Create(); }

 private:
  static std::unique_ptr<ZAnyObject> Create() { return std::make_unique<T>(); }
};

template <class T, std::int16_t id, FixedText name, class Base, class Kind>
constinit const ZClassDescriptor Registered<T, id, name, Base, Kind>::descriptor{name.text, id, &Registered::Create,
                                                                                 &Kind::descriptor};
