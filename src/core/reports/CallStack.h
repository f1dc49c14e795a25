#pragma once

#include <string>

namespace Marrowvale {

// Where the program is, innermost call first: a line for each, as "tennis+0x1a2b". `addr2line -Cfe tennis
// 0x1a2b` tells function and line.
std::string CallStack();

// As much of a stack as a report may have.
std::string LimitLogStack(const std::string& logStack, size_t limitLength = 1024);

}  // namespace Marrowvale
