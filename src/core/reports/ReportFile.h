#pragma once

#include <filesystem>

#include "core/reports/ReportLines.h"

namespace Marrowvale {

// Limits a file of reports to 64 MB, so that reports can't fill the disk. Call this before appending to the file. If
// the new bytes would exceed the limit, renames the file to "*.old", which replaces the previous "*.old" file.
void MakeRoomForReports(const std::filesystem::path& file, size_t newBytes);

// Writes the reports to a local file.
class ReportFile final : public ReportLines {
public:
    // Appends to an existing file, or creates the file and its folder. Throws a DataError if the file can't be opened.
    explicit ReportFile(std::filesystem::path path);

    void CheckDependencies(std::function<void(const std::string&)> answer) override { answer(""); }
    bool HasSentAll() const override { return true; }

private:
    void Write(std::string line) override;

    const std::filesystem::path path;
    bool isTorn = false;  // true if the last line might be incomplete
};

}  // namespace Marrowvale
