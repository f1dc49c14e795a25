#pragma once

#include <atomic>
#include <filesystem>
#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Marrowvale {

// An open bundle: a zip archive of asset files, which are found by their names without folder. Reading is possible from
// any thread.
class AssetBundle {
public:
    // Throws a DataError for a file that is no bundle.
    static std::shared_ptr<AssetBundle> Open(const std::filesystem::path& path, std::string name);
    ~AssetBundle();

    // 32 hexadecimal digits that no other content has. The progress runs from 0 to 1.
    static std::string DigestOf(const std::filesystem::path& path, std::atomic<float>* progress = nullptr);

    const std::string& Name() const { return name; }
    // "Ball.png"
    bool Contains(const std::string& file) const { return places.contains(file); }
    std::vector<std::string> Files() const;
    // Nothing when the bundle has no such file; throws a DataError when it is damaged.
    std::optional<std::string> Read(const std::string& file) const;

private:
    struct Place {
        uint64_t directoryOffset, fileNumber, size;
    };
    AssetBundle(const std::filesystem::path& path, std::string name);

    std::string name;
    void* archive;
    mutable std::mutex mutex;
    std::map<std::string, Place> places;
};

}  // namespace Marrowvale
