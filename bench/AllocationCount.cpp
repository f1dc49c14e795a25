#include "bench/AllocationCount.h"

#include <atomic>
#include <cstdlib>
#include <new>

static std::atomic<long> allocations = 0;

long AllocationCount() { return allocations; }

#ifndef __SANITIZE_ADDRESS__  // the sanitizer has its own operators

// Once the compiler has inlined both operators, it reports free() as the wrong counterpart of operator new.
#pragma GCC diagnostic ignored "-Wmismatched-new-delete"

void* operator new(size_t size) {
    ++allocations;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, size_t) noexcept { std::free(memory); }

#endif
