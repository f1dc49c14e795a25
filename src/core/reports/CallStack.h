#pragma once

#include <string>

namespace Marrowvale {

// Returns the current call stack. If an exception is being handled, returns the call stack at which it was thrown, even
// if that was on another thread. There is one line per call, such as "tennis+0x1a2b", and the innermost call is first.
// To get the function's name, run `addr2line -Cfe build/play/src/tennis 0x1a2b` with the same build.
std::string CallStack();

// Writes the current call stack to a file. Can be used in a signal handler, because it allocates no memory. Pass the
// handler's return address, so that the handler's own calls are left out.
void WriteCallStack(int file, const void* endOfHandler);

// Shortens a call stack to the maximum length in a report.
std::string LimitLogStack(const std::string& logStack, size_t limitLength = 1024);

}  // namespace Marrowvale
