#pragma once

#include <atomic>
#include <cstdint>
#include <filesystem>
#include <mutex>

#include "core/bundles/AssetBundle.h"
#include "core/bundles/AssetBundleCollection.h"
#include "platform/data/FolderLock.h"

namespace Gameplay {

// The downloaded bundles on disk. Each bundle has its own folder, with one file for each version. Several processes can
// share the cache, so lock a bundle before downloading it.
class BundleCache {
public:
    explicit BundleCache(std::filesystem::path folder) : folder(std::move(folder)) {}

    std::filesystem::path PathOf(const AssetBundleCollection::AssetBundleInfo& info) const;
    bool IsVersionCached(const AssetBundleCollection::AssetBundleInfo& info) const;
    // Returns null if the bundle isn't cached or its file is damaged. Deletes a damaged file. Can be called on any
    // thread.
    std::shared_ptr<Marrowvale::AssetBundle> Open(const AssetBundleCollection::AssetBundleInfo& info) const;

    // Locks the bundle for a download. Returns null if it is already locked.
    std::shared_ptr<Platform::FolderLock> TryLock(const AssetBundleCollection::AssetBundleInfo& info) const;
    // Returns the path for an unfinished download. If this file already exists, the download continues where it
    // stopped.
    std::filesystem::path PartialDownloadPath(const AssetBundleCollection::AssetBundleInfo& info) const;
    // Returns true if the file at PartialDownloadPath already has the bundle's full size. Deletes the file if it is
    // longer.
    bool IsDownloadComplete(const AssetBundleCollection::AssetBundleInfo& info) const;

    // Moves a complete download into the cache, and deletes other versions of the bundle. Then deletes the least
    // recently used bundles until the cache isn't larger than maximumSize. If the download doesn't match the manifest,
    // deletes it and throws a DataError. Can be called on any thread.
    void MoveIntoCache(const AssetBundleCollection::AssetBundleInfo& info);

    std::atomic<uint64_t> maximumSize = UINT64_MAX;

private:
    std::filesystem::path folder;
    std::mutex mutex;
};

}  // namespace Gameplay
