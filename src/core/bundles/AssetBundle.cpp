#include "core/bundles/AssetBundle.h"

#include <minizip/unzip.h>
#include <openssl/evp.h>

#include <fstream>

#include "core/security/CryptoUtil.h"
#include "platform/data/DataError.h"

using Platform::DataError;

namespace Marrowvale {

namespace {

// The highest compression ratio that deflate can reach.
constexpr uint64_t BestCompression = 1032;

}  // namespace

std::string AssetBundle::DigestOf(const std::filesystem::path& path) {
    std::ifstream file(path, std::ios::binary);
    if (!file) throw DataError(path.string() + ": the file cannot be opened");
    const std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> context(EVP_MD_CTX_new(), EVP_MD_CTX_free);
    EVP_DigestInit_ex(context.get(), EVP_sha256(), nullptr);
    std::vector<char> buffer(1 << 18);
    while (file.read(buffer.data(), static_cast<std::streamsize>(buffer.size())) || file.gcount() > 0) {
        EVP_DigestUpdate(context.get(), buffer.data(), static_cast<size_t>(file.gcount()));
    }
    unsigned char digest[EVP_MAX_MD_SIZE];
    EVP_DigestFinal_ex(context.get(), digest, nullptr);
    return Utils::CryptoUtil::ByteToHex({reinterpret_cast<char*>(digest), 16});
}

std::shared_ptr<AssetBundle> AssetBundle::Open(const std::filesystem::path& path, std::string name) {
    return std::shared_ptr<AssetBundle>(new AssetBundle(path, std::move(name)));
}

AssetBundle::AssetBundle(const std::filesystem::path& path, std::string bundleName)
    : name(std::move(bundleName)), archive(unzOpen64(path.c_str()), unzClose) {
    if (!archive) throw DataError(path.string() + ": the file is not a bundle");
    const uint64_t bundleSize = std::filesystem::file_size(path);
    int result = unzGoToFirstFile(archive.get());
    for (; result == UNZ_OK; result = unzGoToNextFile(archive.get())) {
        char file[1024] = {};
        unz_file_info64 info;
        unz64_file_pos place;
        unzGetCurrentFileInfo64(archive.get(), &info, file, sizeof file - 1, nullptr, 0, nullptr, 0);
        unzGetFilePos64(archive.get(), &place);
        // Reject impossible file sizes, because Read allocates as many bytes as the archive declares.
        if (info.compressed_size > bundleSize || info.uncompressed_size / BestCompression > info.compressed_size) {
            throw DataError(path.string() + ": the bundle declares impossible file sizes");
        }
        const std::string withFolder = file;
        places[withFolder.substr(withFolder.rfind('/') + 1)] = {place.pos_in_zip_directory, place.num_of_file,
                                                                info.uncompressed_size};
    }
    if (result != UNZ_END_OF_LIST_OF_FILE) throw DataError(path.string() + ": the bundle is damaged");
}

std::vector<std::string> AssetBundle::Files() const {
    std::vector<std::string> files;
    for (const auto& [file, place] : places) files.push_back(file);
    return files;
}

std::optional<std::string> AssetBundle::Read(const std::string& file) const {
    const auto found = places.find(file);
    if (found == places.end()) return std::nullopt;
    const unz64_file_pos place{found->second.directoryOffset, found->second.fileNumber};
    std::string bytes(found->second.size, '\0');

    const std::lock_guard lock(mutex);
    unzFile zip = archive.get();
    const bool good =
        unzGoToFilePos64(zip, &place) == UNZ_OK && unzOpenCurrentFile(zip) == UNZ_OK &&
        unzReadCurrentFile(zip, bytes.data(), static_cast<unsigned>(bytes.size())) == static_cast<int>(bytes.size());
    // Closing the file verifies its checksum.
    if (unzCloseCurrentFile(zip) != UNZ_OK || !good) throw DataError(name + ": the file " + file + " is damaged");
    return bytes;
}

void AssetBundle::Check(std::atomic<float>& progress) const {
    size_t done = 0;
    for (const auto& [file, place] : places) {
        Read(file);
        progress = static_cast<float>(++done) / static_cast<float>(places.size());
    }
}

}  // namespace Marrowvale
