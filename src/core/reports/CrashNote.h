#pragma once

#include <filesystem>
#include <optional>
#include <string>

#include "core/time/DateTime.h"

namespace Marrowvale {

// What a program leaves behind that breaks off, such as in a graphics driver.
struct CrashNote {
    // From now on the file gets one when a signal ends the program, also by an exception that nobody handles.
    static void LeaveAt(const std::filesystem::path& file, const std::string& version);
    // Nothing when there is none, or one of somebody else.
    static std::optional<CrashNote> Read(const std::filesystem::path& file);

    std::string version;
    DateTime time;
    std::string reason;
    std::string callStack;
};

}  // namespace Marrowvale
