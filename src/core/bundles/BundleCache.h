#pragma once

#include <atomic>
#include <cstdint>
#include <filesystem>
#include <mutex>

#include "core/bundles/AssetBundle.h"
#include "core/bundles/AssetBundleCollection.h"
#include "platform/data/FolderLock.h"

namespace Gameplay {

// The downloaded bundles on disk: a folder for each bundle, with a file for each version. Several processes may share
// the cache, so a bundle must be locked before it is downloaded.
class BundleCache {
public:
    explicit BundleCache(std::filesystem::path folder) : folder(std::move(folder)) {}

    std::filesystem::path PathOf(const AssetBundleCollection::AssetBundleInfo& info) const;
    bool IsVersionCached(const AssetBundleCollection::AssetBundleInfo& info) const;
    // Returns null if the bundle isn't cached, or is damaged; a damaged file is deleted. Can be called on any thread.
    std::shared_ptr<Marrowvale::AssetBundle> Open(const AssetBundleCollection::AssetBundleInfo& info) const;

    // Locks the bundle for a download. Returns null if it is already locked.
    std::shared_ptr<Platform::FolderLock> TryLock(const AssetBundleCollection::AssetBundleInfo& info) const;
    // Returns the path of the partial download. If this file exists already, the download is resumed.
    std::filesystem::path PartOf(const AssetBundleCollection::AssetBundleInfo& info) const;
    // Returns true if the partial download is complete. Deletes a file that is too long.
    bool HasWholePart(const AssetBundleCollection::AssetBundleInfo& info) const;

    // Moves a complete download into the cache, where it replaces other versions of the bundle. Then deletes the least
    // recently used bundles until the cache is within maximumSize. Throws a DataError and deletes the download if it
    // doesn't match the manifest. Can be called on any thread.
    void TakeIn(const AssetBundleCollection::AssetBundleInfo& info);

    std::atomic<uint64_t> maximumSize = UINT64_MAX;

private:
    std::filesystem::path folder;
    std::mutex mutex;
};

}  // namespace Gameplay
