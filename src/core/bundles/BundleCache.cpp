#include "core/bundles/BundleCache.h"

#include <zlib.h>

#include <algorithm>

#include "core/logging/Logger.h"
#include "core/security/HashedNames.h"
#include "platform/data/DataError.h"
#include "platform/data/Files.h"

namespace fs = std::filesystem;
using Info = Gameplay::AssetBundleCollection::AssetBundleInfo;

namespace Gameplay {

fs::path BundleCache::PathOf(const Info& info) const {
    return folder / Marrowvale::MD5Util::Hash(info.Name) / (info.HashString + ".bytes");
}

fs::path BundleCache::PartialDownloadPath(const Info& info) const { return PathOf(info).replace_extension(".part"); }

bool BundleCache::IsVersionCached(const Info& info) const {
    std::error_code none;
    return fs::file_size(PathOf(info), none) == info.Size;
}

std::shared_ptr<Marrowvale::AssetBundle> BundleCache::Open(const Info& info) const {
    if (!IsVersionCached(info)) return nullptr;
    const fs::path path = PathOf(info);
    std::error_code ignored;
    try {
        auto bundle = Marrowvale::AssetBundle::Open(path, info.Name);
        std::atomic<float> progress;
        bundle->Check(progress);
        fs::last_write_time(path, fs::file_time_type::clock::now(), ignored);
        return bundle;
    } catch (const Platform::DataError& error) {
        Logger::LogError(error, "The cached bundle {Bundle} is damaged", info.Name);
        fs::remove(path, ignored);
        return nullptr;
    }
}

std::shared_ptr<Platform::FolderLock> BundleCache::TryLock(const Info& info) const {
    auto lock = Platform::FolderLock::Try(PathOf(info).parent_path());
    return lock ? std::make_shared<Platform::FolderLock>(std::move(*lock)) : nullptr;
}

bool BundleCache::IsDownloadComplete(const Info& info) const {
    const fs::path part = PartialDownloadPath(info);
    std::error_code ignored;  // ignored because the download will report the error
    const bool exists = fs::exists(part, ignored);
    const uint64_t size = exists ? fs::file_size(part, ignored) : 0;
    if (size > info.Size) fs::remove(part, ignored);
    return size == info.Size;
}

void BundleCache::MoveIntoCache(const Info& info) {
    const std::lock_guard lock(mutex);
    const fs::path part = PartialDownloadPath(info), target = PathOf(info);
    const std::string bytes = Platform::ReadFile(part);
    const auto crc = crc32_z(0, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size());
    if (bytes.size() != info.Size || crc != info.Crc || Marrowvale::AssetBundle::DigestOf(part) != info.HashString) {
        fs::remove(part);
        throw Platform::DataError("the downloaded bundle " + info.Name + " does not match the manifest");
    }
    fs::rename(part, target);
    for (const auto& other : fs::directory_iterator(target.parent_path())) {
        if (other.path() != target) fs::remove(other.path());
    }

    struct Cached {
        fs::path path;
        uint64_t size;
        fs::file_time_type used;
    };
    std::vector<Cached> others;
    uint64_t total = info.Size;
    for (const auto& entry : fs::recursive_directory_iterator(folder)) {
        if (entry.path().extension() != ".bytes" || entry.path() == target) continue;
        others.push_back({entry.path(), entry.file_size(), entry.last_write_time()});
        total += entry.file_size();
    }
    std::ranges::sort(others, {}, &Cached::used);
    for (const Cached& oldest : others) {
        if (total <= maximumSize) break;
        fs::remove(oldest.path);
        total -= oldest.size;
    }
}

}  // namespace Gameplay
