#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

namespace Utils::ZipUtil {

std::string CompressGzip(std::string_view bytes);
// Throws a DataError if the data isn't gzip, or is damaged or incomplete.
std::string UncompressGZip(std::string_view bytes);
// Like UncompressGZip, but for zlib data from untrusted senders. Also throws a DataError if the result would be longer
// than `most` bytes.
std::string UncompressZlib(std::string_view bytes, size_t most);

// Writes files and folders into a zip archive. To name the entries, as many characters as basePath has are cut from the
// start of their paths. Files in folders are left out if they end in ".meta". Once the archive has reached maxSize
// bytes, no more entries of a folder are added; 0 means no limit. Throws a DataError on failure, and keeps the previous
// archive.
void CreateZip(const std::vector<std::filesystem::path>& sources, const std::filesystem::path& basePath,
               const std::filesystem::path& destination, int64_t maxSize = 0);

}  // namespace Utils::ZipUtil
