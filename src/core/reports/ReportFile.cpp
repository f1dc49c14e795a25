#include "core/reports/ReportFile.h"

#include "platform/data/DataError.h"

namespace Marrowvale {

ReportFile::ReportFile(const std::filesystem::path& path) {
    std::error_code ignored;  // opening tells
    std::filesystem::create_directories(path.parent_path(), ignored);
    file.open(path, std::ios::app);
    if (!file) throw Platform::DataError(path.string() + " cannot be written");
}

}  // namespace Marrowvale
