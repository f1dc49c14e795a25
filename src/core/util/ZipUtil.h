#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

namespace Utils::ZipUtil {

std::string CompressGzip(std::string_view bytes);
// Throws a DataError for bytes that are not gzip, or not all of it.
std::string UncompressGZip(std::string_view bytes);
// The same for a zlib stream, from somebody who may send one that grows without end: more than so many bytes are a
// DataError too.
std::string UncompressZlib(std::string_view bytes, size_t most);

// Writes files and folders into a zip archive; an entry is named after its path without as many characters as the
// base path has. Files ending in ".meta" of a folder stay out. Once the archive has reached a largest size (0: none),
// no further entry of a folder is added. Throws a DataError; the previous archive stays then.
void CreateZip(const std::vector<std::filesystem::path>& sources, const std::filesystem::path& basePath,
               const std::filesystem::path& destination, int64_t maxSize = 0);

}  // namespace Utils::ZipUtil
