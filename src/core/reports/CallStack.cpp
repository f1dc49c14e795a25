#include "core/reports/CallStack.h"

#include <dlfcn.h>
#include <execinfo.h>
#include <unistd.h>

#include <array>
#include <cstdio>
#include <cstring>
#include <exception>
#include <mutex>
#include <string_view>
#include <tuple>

namespace Marrowvale {

namespace {

struct Calls {
    // Must be inlined. Otherwise, the first frame would be this function instead of its caller.
    [[gnu::always_inline]] void Take() { count = backtrace(frames.data(), static_cast<int>(frames.size())); }
    std::array<void*, 64> frames;  // the first one is the function that called Take
    int count;
};

// Remembers where exceptions were thrown. Keeps a fixed number of call stacks and overwrites the oldest ones, because
// the program isn't notified when an exception is destroyed.
class Throws {
public:
    void Add(const void* exception, const Calls& calls) {
        const std::lock_guard lock(mutex);
        latest[next] = {exception, calls};
        next = (next + 1) % latest.size();
    }
    // Finds the call stack at which this exception was thrown. Returns false if the exception isn't among the stored
    // ones.
    bool Find(const void* exception, Calls& calls) const {
        const std::lock_guard lock(mutex);
        for (size_t age = 1; age <= latest.size(); ++age) {  // newest first, because addresses are reused
            const Throw& known = latest[(next + latest.size() - age) % latest.size()];
            if (known.exception != exception) continue;
            calls = known.calls;
            return true;
        }
        return false;
    }

private:
    struct Throw {
        const void* exception;
        Calls calls;
    };
    mutable std::mutex mutex;
    std::array<Throw, 64> latest{};
    size_t next = 0;
};

constinit Throws throws;

}  // namespace

// Replaces the C++ runtime's function for `throw`, so that the call stack of each exception is recorded.
[[noreturn]] void Throw(void* exception, void* type, void (*destroy)(void*)) __asm__("__cxa_throw");
void Throw(void* exception, void* type, void (*destroy)(void*)) {
    Calls calls;
    calls.Take();
    throws.Add(exception, calls);
    static const auto next = reinterpret_cast<decltype(&Throw)>(dlsym(RTLD_NEXT, "__cxa_throw"));
    next(exception, type, destroy);
    __builtin_unreachable();
}

namespace {

void TellEach(const Calls& calls, int first, auto tell) {
    for (int i = first; i < calls.count; ++i) {
        // A frame contains the return address, which might already belong to the next function. Subtract 1 to get an
        // address within the call.
        char* const call = static_cast<char*>(calls.frames[static_cast<size_t>(i)]) - 1;
        Dl_info module{};
        if (!dladdr(call, &module) || !module.dli_fname) continue;
        const char* const slash = std::strrchr(module.dli_fname, '/');
        char line[256];
        const int length = std::snprintf(line, sizeof line, "%.200s+0x%tx\n", slash ? slash + 1 : module.dli_fname,
                                         call - static_cast<char*>(module.dli_fbase));
        tell(std::string_view(line, static_cast<size_t>(length)));
    }
}

// Returns the address of the exception that this thread is handling, or null.
const void* CurrentException() {
    const std::exception_ptr handled = std::current_exception();
    const void* exception = nullptr;
    static_assert(sizeof exception == sizeof handled);
    std::memcpy(&exception, &handled, sizeof exception);
    return exception;
}

}  // namespace

std::string CallStack() {
    Calls calls;
    const void* const exception = CurrentException();
    if (!exception || !throws.Find(exception, calls)) calls.Take();
    std::string text;
    TellEach(calls, 1, [&text](std::string_view line) { text += line; });
    return text;
}

void WriteCallStack(int file, const void* endOfHandler) {
    Calls calls;
    calls.Take();
    int first = 0;
    while (first < calls.count && calls.frames[static_cast<size_t>(first)] != endOfHandler) ++first;
    TellEach(calls, first < calls.count ? first + 1 : 0,
             [file](std::string_view line) { std::ignore = write(file, line.data(), line.size()); });
}

std::string LimitLogStack(const std::string& logStack, size_t limitLength) { return logStack.substr(0, limitLength); }

}  // namespace Marrowvale
