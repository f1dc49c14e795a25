#pragma once

#include <unistd.h>

#include <atomic>
#include <filesystem>
#include <string>

// A folder of a test's own that goes with it.
class TemporaryFolder {
public:
    TemporaryFolder() {
        static std::atomic<int> count = 0;
        path = std::filesystem::temp_directory_path() /
               ("tennis-test-" + std::to_string(getpid()) + "-" + std::to_string(++count));
        std::filesystem::create_directories(path);
    }
    TemporaryFolder(const TemporaryFolder&) = delete;
    ~TemporaryFolder() { std::filesystem::remove_all(path); }

    std::filesystem::path operator/(const std::string& name) const { return path / name; }
    std::filesystem::path path;
};
