#pragma once

#include <atomic>
#include <cstdint>
#include <filesystem>
#include <mutex>

#include "core/bundles/AssetBundle.h"
#include "core/bundles/AssetBundleCollection.h"
#include "platform/data/FolderLock.h"

namespace Gameplay {

// The downloaded bundles on the disk, a folder for each name and in it a file for each version. Several programs may
// share it: whoever downloads a bundle locks it first.
class BundleCache {
public:
    explicit BundleCache(std::filesystem::path folder) : folder(std::move(folder)) {}

    std::filesystem::path PathOf(const AssetBundleCollection::AssetBundleInfo& info) const;
    bool IsVersionCached(const AssetBundleCollection::AssetBundleInfo& info) const;
    // On any thread. Nothing for one that is not there, and for a damaged one, which goes away.
    std::shared_ptr<Marrowvale::AssetBundle> Open(const AssetBundleCollection::AssetBundleInfo& info) const;

    // Nothing while somebody else has it.
    std::shared_ptr<Platform::FolderLock> TryLock(const AssetBundleCollection::AssetBundleInfo& info) const;
    // Where it grows during the download; a part that is there already is continued.
    std::filesystem::path PartOf(const AssetBundleCollection::AssetBundleInfo& info) const;
    // Drops one that is too long. True when nothing is left to download.
    bool HasWholePart(const AssetBundleCollection::AssetBundleInfo& info) const;

    // On any thread. Takes in a download that is complete, in place of its other versions, and makes room: those that
    // were used the longest time ago go first. Throws a DataError, and drops the download, when its content is not what
    // the manifest says.
    void TakeIn(const AssetBundleCollection::AssetBundleInfo& info);

    std::atomic<uint64_t> maximumSize = UINT64_MAX;

private:
    std::filesystem::path folder;
    std::mutex mutex;
};

}  // namespace Gameplay
