#pragma once

#include <filesystem>
#include <fstream>

#include "core/reports/ReportLines.h"

namespace Marrowvale {

// Keeps the reports on this machine.
class ReportFile final : public ReportLines {
public:
    // Adds to a file that is there, or makes it with its folder. Throws a DataError when it cannot be opened.
    explicit ReportFile(const std::filesystem::path& path);

    void CheckDependencies(std::function<void(const std::string&)> answer) override { answer(""); }

private:
    void Write(std::string line) override { file << line << std::flush; }  // at once, since a crash may follow

    std::ofstream file;
};

}  // namespace Marrowvale
