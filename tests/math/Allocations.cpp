/*
 * Replaces the global operators new and delete so that a request made through new raises an atomic
 * counter, which Allocations reads. Memory taken by calling malloc directly is not counted.
 */
#include "Allocations.h"

#include <atomic>
#include <cstdlib>
#include <new>

namespace {

std::atomic<int> allocations = 0;

void* Counted(void* memory) {
  ++allocations;
  return memory;
}

void* OrThrow(void* memory) {
  if (memory) return memory;
  throw std::bad_alloc();
}

}  // namespace

int Allocations() { return allocations; }

void* operator new(std::size_t size, const std::nothrow_t&) noexcept { return Counted(std::malloc(size)); }
void* operator new(std::size_t size) { return OrThrow(Counted(std::malloc(size))); }
void* operator new(std::size_t size, std::align_val_t alignment) {
  const auto step = static_cast<std::size_t>(alignment);
  // aligned_alloc wants a multiple of the alignment, so the size is rounded up: 40 bytes at a step
  // of 32 become 64.
  return OrThrow(Counted(std::aligned_alloc(step, (size + step - 1) / step * step)));
}

void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }
void operator delete(void* memory, std::align_val_t) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t, std::align_val_t) noexcept { std::free(memory); }
