#pragma once

#include <atomic>
#include <filesystem>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "core/bundles/IAssetFiles.h"

namespace Marrowvale {

// An open bundle: a zip archive of asset files.
class AssetBundle : public IAssetFiles {
public:
    // Throws a DataError if the file isn't a valid bundle.
    static std::shared_ptr<AssetBundle> Open(const std::filesystem::path& path, std::string name);
    // Returns the first half of the file's SHA-256 as 32 hexadecimal digits.
    static std::string DigestOf(const std::filesystem::path& path);

    const std::string& Name() const override { return name; }
    bool Contains(const std::string& file) const override { return places.contains(file); }
    std::vector<std::string> Files() const override;
    std::optional<std::string> Read(const std::string& file) const override;
    // Reads all files to verify them, and meanwhile raises `progress` from 0 to 1. Throws a DataError if a file is
    // damaged.
    void Check(std::atomic<float>& progress) const;

private:
    struct Place {
        uint64_t directoryOffset, fileNumber, size;
    };
    AssetBundle(const std::filesystem::path& path, std::string name);

    std::string name;
    std::unique_ptr<void, int (*)(void*)> archive;
    mutable std::mutex mutex;
    std::map<std::string, Place> places;
};

}  // namespace Marrowvale
