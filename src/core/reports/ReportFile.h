#pragma once

#include <filesystem>

#include "core/reports/ReportLines.h"

namespace Marrowvale {

// Nobody clears such files away: one that has become too long makes room for a new one, and is kept until that is, too.
void MakeRoomForReports(const std::filesystem::path& file, size_t newBytes);

// Keeps the reports on this machine.
class ReportFile final : public ReportLines {
public:
    // Adds to a file that is there, or makes it with its folder. Throws a DataError when it cannot be opened.
    explicit ReportFile(std::filesystem::path path);

    void CheckDependencies(std::function<void(const std::string&)> answer) override { answer(""); }
    bool HasSentAll() const override { return true; }

private:
    void Write(std::string line) override;

    const std::filesystem::path path;
    bool isTorn = false;  // its last line has no end
};

}  // namespace Marrowvale
