#pragma once

#include <string>

namespace Marrowvale {

// Where the program is, or, while it handles an exception, where that was thrown, in whichever thread. The innermost
// call comes first: a line for each, as "tennis+0x1a2b". `addr2line -Cfe build/play/src/tennis 0x1a2b` tells the
// function, as long as that is the same build.
std::string CallStack();

// The same into a file, for the handler of a signal: it takes no memory, as there may be none any more, and leaves out
// the handler's own calls, by the place to which that returns.
void WriteCallStack(int file, const void* endOfHandler);

// As much of a stack as a report may have.
std::string LimitLogStack(const std::string& logStack, size_t limitLength = 1024);

}  // namespace Marrowvale
