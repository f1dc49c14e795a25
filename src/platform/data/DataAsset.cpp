#include "platform/data/DataAsset.h"

#include <fstream>
#include <sstream>

namespace Platform {

std::string ReadTextFile(const std::filesystem::path& path) {
    std::ifstream file(path, std::ios::binary);
    if (!file || std::filesystem::is_directory(path)) throw DataError("the file cannot be opened");
    std::ostringstream text;
    text << file.rdbuf();
    return std::move(text).str();
}

}  // namespace Platform
