#pragma once

#include <filesystem>
#include <optional>
#include <string>

#include "core/time/DateTime.h"

namespace Marrowvale {

// A small file that a crashing program leaves, for example after a crash in a graphics driver. The next run reports it.
struct CrashNote {
    // From now on, the program writes a note to this file if a signal or an unhandled exception ends it.
    static void WriteOnCrash(const std::filesystem::path& file, const std::string& version);
    // Reads a note. Returns nothing if the file doesn't exist or can't be read.
    static std::optional<CrashNote> Read(const std::filesystem::path& file);

    std::string version;
    DateTime time;
    std::string reason;
    std::string callStack;
};

}  // namespace Marrowvale
