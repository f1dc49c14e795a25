#include "core/util/ZipUtil.h"

#include <minizip/zip.h>
#include <zlib.h>

#include <algorithm>
#include <cstdio>
#include <ctime>
#include <limits>
#include <utility>

#include "platform/data/DataError.h"
#include "platform/data/Files.h"

namespace fs = std::filesystem;
using Platform::DataError;

namespace Utils::ZipUtil {

namespace {

constexpr int GzipFormat = 16 + MAX_WBITS;
constexpr int ZlibFormat = MAX_WBITS;
constexpr int ZipLevel = 5;

Bytef* Bytes(std::string_view text) { return reinterpret_cast<Bytef*>(const_cast<char*>(text.data())); }

std::string Uncompress(std::string_view bytes, int format, size_t most) {
    z_stream stream{};
    if (inflateInit2(&stream, format) != Z_OK) throw std::bad_alloc();
    stream.next_in = Bytes(bytes);
    stream.avail_in = static_cast<uInt>(bytes.size());
    std::string plain;
    char buffer[65536];
    int result = Z_OK;
    while (result == Z_OK && plain.size() <= most) {
        stream.next_out = reinterpret_cast<Bytef*>(buffer);
        stream.avail_out = sizeof buffer;
        result = inflate(&stream, Z_NO_FLUSH);
        plain.append(buffer, sizeof buffer - stream.avail_out);
    }
    inflateEnd(&stream);
    if (plain.size() > most) throw DataError("the data is too long after decompression");
    if (result != Z_STREAM_END) throw DataError("the compressed data is damaged or cut short");
    return plain;
}

class Archive {
public:
    Archive(const fs::path& path, size_t cutFromNames) : path(path), cutFromNames(cutFromNames) {
        // Write the file without a buffer. Otherwise, Size() would return too little while data is still in the buffer.
        zlib_filefunc64_def files;
        fill_fopen64_filefunc(&files);
        files.zopen64_file = [](voidpf, const void* name, int) -> voidpf {
            std::FILE* file = std::fopen(static_cast<const char*>(name), "wb+");
            if (file) std::setvbuf(file, nullptr, _IONBF, 0);
            return file;
        };
        zip = zipOpen2_64(path.c_str(), APPEND_STATUS_CREATE, nullptr, &files);
        if (!zip) Fail();
    }
    Archive(const Archive&) = delete;
    ~Archive() {
        if (zip) zipClose(zip, nullptr);
    }

    void Add(const fs::path& source, int64_t maxSize) {
        if (!fs::is_directory(source)) return AddFile(source);
        std::vector<fs::path> entries;
        for (const auto& entry : fs::directory_iterator(source)) entries.push_back(entry.path());
        std::ranges::sort(entries, std::greater());
        for (const fs::path& entry : entries) {
            if (maxSize > 0 && Size() >= maxSize) break;
            if (fs::is_directory(entry)) {
                Add(entry, 0);
            } else if (!entry.string().ends_with(".meta")) {
                AddFile(entry);
            }
        }
    }
    void Close() {
        if (zipClose(std::exchange(zip, nullptr), nullptr) != ZIP_OK) Fail();
    }

private:
    void AddFile(const fs::path& file) {
        const std::string bytes = Platform::ReadFile(file);
        const std::time_t now = std::time(nullptr);
        std::tm local{};
        localtime_r(&now, &local);
        zip_fileinfo info{};
        // Copy the members one by one, because their types differ between versions of minizip.
        info.tmz_date.tm_sec = local.tm_sec;
        info.tmz_date.tm_min = local.tm_min;
        info.tmz_date.tm_hour = local.tm_hour;
        info.tmz_date.tm_mday = local.tm_mday;
        info.tmz_date.tm_mon = local.tm_mon;
        info.tmz_date.tm_year = local.tm_year + 1900;
        const std::string name = file.string().substr(std::min(cutFromNames, file.string().size()));
        const bool good = zipOpenNewFileInZip64(zip, name.c_str(), &info, nullptr, 0, nullptr, 0, nullptr, Z_DEFLATED,
                                                ZipLevel, 1) == ZIP_OK &&
                          zipWriteInFileInZip(zip, bytes.data(), static_cast<unsigned>(bytes.size())) == ZIP_OK &&
                          zipCloseFileInZip(zip) == ZIP_OK;
        if (!good) Fail();
    }
    int64_t Size() const { return static_cast<int64_t>(fs::file_size(path)); }
    [[noreturn]] void Fail() const { throw DataError(path.string() + ": the archive cannot be written"); }

    fs::path path;
    size_t cutFromNames;
    zipFile zip = nullptr;
};

}  // namespace

std::string CompressGzip(std::string_view bytes) {
    z_stream stream{};
    if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, GzipFormat, 8, Z_DEFAULT_STRATEGY) != Z_OK) {
        throw std::bad_alloc();
    }
    std::string compressed(deflateBound(&stream, bytes.size()), '\0');
    stream.next_in = Bytes(bytes);
    stream.avail_in = static_cast<uInt>(bytes.size());
    stream.next_out = Bytes(compressed);
    stream.avail_out = static_cast<uInt>(compressed.size());
    deflate(&stream, Z_FINISH);
    compressed.resize(stream.total_out);
    deflateEnd(&stream);
    return compressed;
}

std::string UncompressGZip(std::string_view bytes) {
    return Uncompress(bytes, GzipFormat, std::numeric_limits<size_t>::max());
}

std::string UncompressZlib(std::string_view bytes, size_t most) { return Uncompress(bytes, ZlibFormat, most); }

void CreateZip(const std::vector<fs::path>& sources, const fs::path& basePath, const fs::path& destination,
               int64_t maxSize) {
    const fs::path beside = destination.string() + ".part";
    try {
        Archive archive(beside, basePath.string().size());
        for (const fs::path& source : sources) archive.Add(source, maxSize);
        archive.Close();
        fs::rename(beside, destination);
    } catch (...) {
        std::error_code ignored;
        fs::remove(beside, ignored);
        throw;
    }
}

}  // namespace Utils::ZipUtil
