#pragma once

#include <filesystem>

#include "core/reports/ReportLines.h"

namespace Marrowvale {

// Renames the file to "*.old" if it would become longer than 64 MB, and replaces the previous one. Otherwise reports
// would fill the disk, because nobody deletes them.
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
    bool isTorn = false;  // the last line may be incomplete
};

}  // namespace Marrowvale
