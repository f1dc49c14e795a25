#include "core/reports/ReportFile.h"

#include <fstream>

#include "platform/data/DataError.h"

namespace Marrowvale {

void MakeRoomForReports(const std::filesystem::path& file, size_t newBytes) {
    constexpr uintmax_t Longest = 64 * 1024 * 1024;
    std::error_code missing;
    const uintmax_t size = std::filesystem::file_size(file, missing);
    if (!missing && size + newBytes > Longest) std::filesystem::rename(file, file.string() + ".old", missing);
}

ReportFile::ReportFile(std::filesystem::path file) : path(std::move(file)) {
    std::error_code ignored;  // ignored because opening the file will fail, too
    std::filesystem::create_directories(path.parent_path(), ignored);
    if (!std::ofstream(path, std::ios::app)) throw Platform::DataError(path.string() + " cannot be written");
}

// Writes the line immediately, because the program might crash next. Opens the file each time, because a stream that
// has failed on a full disk would never write again.
void ReportFile::Write(std::string line) {
    MakeRoomForReports(path, line.size());
    std::ofstream file(path, std::ios::app);
    if (isTorn) file << '\n';
    file << line << std::flush;
    isTorn = !file;
}

}  // namespace Marrowvale
