#include "core/bundles/BundleCache.h"

#include <zlib.h>

#include <algorithm>

#include "core/bundles/AssetBundle.h"
#include "core/security/HashedNames.h"
#include "platform/data/DataError.h"
#include "platform/data/Files.h"

namespace fs = std::filesystem;
using Info = Gameplay::AssetBundleCollection::AssetBundleInfo;

namespace Gameplay {

fs::path BundleCache::PathOf(const Info& info) const {
    return folder / Marrowvale::MD5Util::Hash(info.Name) / (info.HashString + ".bytes");
}

fs::path BundleCache::PartOf(const Info& info) const { return PathOf(info).replace_extension(".part"); }

bool BundleCache::IsVersionCached(const Info& info) const {
    std::error_code none;
    return fs::file_size(PathOf(info), none) == info.Size;
}

bool BundleCache::HasWholePart(const Info& info) const {
    const fs::path part = PartOf(info);
    std::error_code ignored;  // the download tells
    fs::create_directories(part.parent_path(), ignored);
    const bool exists = fs::exists(part, ignored);
    const uint64_t size = exists ? fs::file_size(part, ignored) : 0;
    if (size > info.Size) fs::remove(part, ignored);
    return size == info.Size;
}

void BundleCache::NoteUse(const Info& info) const {
    std::error_code ignored;
    fs::last_write_time(PathOf(info), fs::file_time_type::clock::now(), ignored);
}

void BundleCache::TakeIn(const Info& info) {
    const std::lock_guard lock(mutex);
    const fs::path part = PartOf(info), target = PathOf(info);
    const std::string bytes = Platform::ReadFile(part);
    const auto crc = crc32_z(0, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size());
    if (bytes.size() != info.Size || crc != info.Crc || Marrowvale::AssetBundle::DigestOf(part) != info.HashString) {
        fs::remove(part);
        throw Platform::DataError("the downloaded bundle " + info.Name + " is not what the manifest says");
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
