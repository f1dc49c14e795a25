#pragma once

#include <filesystem>
#include <optional>
#include <string>

#include "core/time/DateTime.h"

namespace Marrowvale {

// A small file that the program writes when it crashes, for example in a graphics driver.
struct CrashNote {
    // From now on, writes a note to this file if a signal ends the program. This includes unhandled exceptions.
    static void LeaveAt(const std::filesystem::path& file, const std::string& version);
    // Returns nothing if the file doesn't exist or can't be read.
    static std::optional<CrashNote> Read(const std::filesystem::path& file);

    std::string version;
    DateTime time;
    std::string reason;
    std::string callStack;
};

}  // namespace Marrowvale
