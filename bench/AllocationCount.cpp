#include "bench/AllocationCount.h"

#include <atomic>
#include <cstdlib>
#include <new>

static std::atomic<long> allocations = 0;

long AllocationCount() { return allocations; }

#ifndef __SANITIZE_ADDRESS__  // the address sanitizer has its own operator new

// Disable a false warning. When the compiler inlines these operators, it believes that memory from operator new is
// released with the wrong function, free().
#pragma GCC diagnostic ignored "-Wmismatched-new-delete"

void* operator new(size_t size) {
    ++allocations;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, size_t) noexcept { std::free(memory); }

#endif
