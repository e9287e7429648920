#pragma once

#include <functional>
#include <memory>

#include "devices/DeviceMakers.h"

// An object that several devices of one core share, such as a server or a driver. The maker of each device keeps a copy
// of this class and calls it with its context. The first call makes the object; the last device that holds it deletes
// it.
template <class T>
class SharedByCore {
 public:
  using Make = std::function<std::shared_ptr<T>(const DeviceContext&)>;
  explicit SharedByCore(Make make) : m_make(std::move(make)) {}

  std::shared_ptr<T> operator()(const DeviceContext& context) const {
    std::shared_ptr<T> object = m_latest->object.lock();
    if (!object || m_latest->core != &context.core) {
      object = m_make(context);
      *m_latest = {&context.core, object};
    }
    return object;
  }

 private:
  struct Latest {
    const ZCoreCommands* core = nullptr;
    std::weak_ptr<T> object{};
  };
  Make m_make;
  std::shared_ptr<Latest> m_latest = std::make_shared<Latest>();
};
