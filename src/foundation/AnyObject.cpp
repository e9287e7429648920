/*
 * Keeps the registry that maps class numbers to descriptors, and runs the observer lists of
 * objects. RegisterClass fills the registry; CreateObject, Clone and IsKindOf look classes up
 * through FindClass, so they work only for classes registered before.
 */
#include "foundation/AnyObject.h"

#include <array>

#include "foundation/AnyObjectErrors.h"
#include "foundation/Raise.h"

namespace {

constexpr int classIds = 15000;
constinit std::array<const ZClassDescriptor*, classIds> registry{};

std::unique_ptr<ZAnyObject> CreateRoot() { return std::make_unique<ZAnyObject>(); }

}  // namespace

extern const Catalogue anyObjectCatalogue{objectError};

// The null parent ends the walk in IsKindOf.
constinit const ZClassDescriptor ZAnyObject::descriptor{"ZAnyObject", ZAnyObject::classId, &CreateRoot, nullptr};

void ZAnyObject::Detach(ZAnyObject* observer) {
  m_observers.RemoveIf([=](const ZAnyObject* one) { return one == observer; });
}

void ZAnyObject::DetachClass(std::int16_t id) {
  m_observers.RemoveIf([&](const ZAnyObject* observer) { return observer->GetClassId() == id; });
}

void ZAnyObject::DetachKindOf(std::int16_t id) {
  m_observers.RemoveIf([&](const ZAnyObject* observer) { return observer->IsKindOf(id); });
}

int ZAnyObject::HasObserverOfClass(std::int16_t id) const {
  for (std::size_t i = 0; i < m_observers.size(); ++i) {
    if (m_observers[i]->GetClassId() == id) return 1;
  }
  return 0;
}

int ZAnyObject::Notify() {
  if (!UpdateObservers()) return Push(objectError.notifying, this);
  // Reached only when no observer failed; after a failure the mark is not cleared here.
  SetChanged(0);
  return 0;
}

int ZAnyObject::Update(ZAnyObject*) { return 0; }

int ZAnyObject::SetReference(int reference) {
  if (reference != 0) m_reference = reference;
  return m_reference;
}

std::unique_ptr<ZAnyObject> ZAnyObject::Clone() const {
  auto clone = CreateObject(GetClassId());
  // A class that is not registered gives null. What gets copied is up to the override of CopyFrom;
  // the root's copies nothing.
  if (clone) clone->CopyFrom(this);
  return clone;
}

void ZAnyObject::RegisterClass(const ZClassDescriptor& added) {
  // The first class to claim a number keeps it; a later one, or a number outside 0 to 14999, is
  // ignored without an error.
  if (added.classId >= 0 && added.classId < classIds && !registry[added.classId]) registry[added.classId] = &added;
}

const ZClassDescriptor* ZAnyObject::FindClass(int id) { return id >= 0 && id < classIds ? registry[id] : nullptr; }

std::unique_ptr<ZAnyObject> ZAnyObject::CreateObject(int id) {
  const ZClassDescriptor* found = FindClass(id);
  return found ? found->create() : nullptr;
}

int ZAnyObject::IsKindOf(int id, int baseId) {
  // An unregistered number is no kind of anything, not even of itself.
  for (const ZClassDescriptor* kind = FindClass(id); kind; kind = kind->parent) {
    if (kind->classId == baseId) return 1;
  }
  return 0;
}
