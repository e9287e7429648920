#include "foundation/CacheLine.h"

#include <memory_resource>

namespace {

std::pmr::memory_resource& GetPool() {
#ifdef __SANITIZE_ADDRESS__
  return *std::pmr::new_delete_resource();  // in a pool the sanitizer cannot see the use of freed memory
#else
  static std::pmr::synchronized_pool_resource pool;
  return pool;
#endif
}

}  // namespace

void* TakeCacheLines(std::size_t size) { return GetPool().allocate(size, cacheLine); }
void GiveCacheLines(void* memory, std::size_t size) noexcept { GetPool().deallocate(memory, size, cacheLine); }
