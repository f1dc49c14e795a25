#pragma once

#include <string>

namespace Marrowvale {

// Returns the current call stack. While an exception is being handled, returns the stack at its `throw` instead, even
// if another thread threw it. Contains one line per call, the innermost first, such as "tennis+0x1a2b". To get the
// function's name, run `addr2line -Cfe build/play/src/tennis 0x1a2b` with the same build.
std::string CallStack();

// Writes the current call stack to a file. Safe in a signal handler, because it allocates no memory. Pass the handler's
// return address to leave out the handler's own calls.
void WriteCallStack(int file, const void* endOfHandler);

// Shortens a call stack to the length that reports allow.
std::string LimitLogStack(const std::string& logStack, size_t limitLength = 1024);

}  // namespace Marrowvale
