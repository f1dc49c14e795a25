#include "core/reports/ReportFile.h"

#include <fstream>

#include "platform/data/DataError.h"

namespace Marrowvale {

ReportFile::ReportFile(std::filesystem::path file) : path(std::move(file)) {
    std::error_code ignored;  // opening tells
    std::filesystem::create_directories(path.parent_path(), ignored);
    if (!std::ofstream(path, std::ios::app)) throw Platform::DataError(path.string() + " cannot be written");
}

// At once, since a crash may follow. A stream that was open while the disk was full would write nothing any more.
void ReportFile::Write(std::string line) {
    std::ofstream file(path, std::ios::app);
    if (isTorn) file << '\n';
    file << line << std::flush;
    isTorn = !file;
}

}  // namespace Marrowvale
