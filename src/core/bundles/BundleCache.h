#pragma once

#include <atomic>
#include <cstdint>
#include <filesystem>
#include <mutex>

#include "core/bundles/AssetBundleCollection.h"

namespace Gameplay {

// The downloaded bundles on the disk, a folder for each name and in it a file for each version.
class BundleCache {
public:
    explicit BundleCache(std::filesystem::path folder) : folder(std::move(folder)) {}

    std::filesystem::path PathOf(const AssetBundleCollection::AssetBundleInfo& info) const;
    bool IsVersionCached(const AssetBundleCollection::AssetBundleInfo& info) const;

    // Where it grows during the download; a part that is there already is continued.
    std::filesystem::path PartOf(const AssetBundleCollection::AssetBundleInfo& info) const;
    // Makes the part's folder and drops one that is too long. True when nothing is left to download.
    bool HasWholePart(const AssetBundleCollection::AssetBundleInfo& info) const;

    // On any thread. Takes in a download that is complete, in place of its other versions, and makes room: those that were used the
    // longest time ago go first. Throws a DataError, and drops the download, when its content is not what the manifest
    // says.
    void TakeIn(const AssetBundleCollection::AssetBundleInfo& info);
    void NoteUse(const AssetBundleCollection::AssetBundleInfo& info) const;

    std::atomic<uint64_t> maximumSize = UINT64_MAX;

private:
    std::filesystem::path folder;
    std::mutex mutex;
};

}  // namespace Gameplay
