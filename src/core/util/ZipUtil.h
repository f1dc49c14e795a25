#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

namespace Utils::ZipUtil {

std::string CompressGzip(std::string_view bytes);
// Decompresses gzip data. Throws a DataError if the data isn't gzip, or is damaged or incomplete.
std::string UncompressGZip(std::string_view bytes);
// Decompresses zlib data from untrusted senders. Throws a DataError if the data is invalid, or if the result would be
// longer than `most` bytes.
std::string UncompressZlib(std::string_view bytes, size_t most);

// Writes files and folders into a zip archive. Leaves out files in folders if their names end in ".meta". The entries
// are named by their paths, without the leading basePath. If maxSize isn't 0, stops adding files of a folder once the
// archive has this many bytes. On failure, throws a DataError and keeps the previous archive.
void CreateZip(const std::vector<std::filesystem::path>& sources, const std::filesystem::path& basePath,
               const std::filesystem::path& destination, int64_t maxSize = 0);

}  // namespace Utils::ZipUtil
