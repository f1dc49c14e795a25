#include "core/reports/CallStack.h"

#include <dlfcn.h>
#include <execinfo.h>

#include <array>
#include <cstdio>
#include <filesystem>

namespace Marrowvale {

std::string CallStack() {
    std::array<void*, 64> frames;
    const int count = backtrace(frames.data(), static_cast<int>(frames.size()));
    std::string text;
    for (int i = 1; i < count; ++i) {  // without this function
        Dl_info module{};
        if (!dladdr(frames[static_cast<size_t>(i)], &module) || !module.dli_fname) continue;
        const auto offset = static_cast<char*>(frames[static_cast<size_t>(i)]) - static_cast<char*>(module.dli_fbase);
        char number[32];
        std::snprintf(number, sizeof number, "+0x%tx\n", offset);
        text += std::filesystem::path(module.dli_fname).filename().string() + number;
    }
    return text;
}

std::string LimitLogStack(const std::string& logStack, size_t limitLength) { return logStack.substr(0, limitLength); }

}  // namespace Marrowvale
