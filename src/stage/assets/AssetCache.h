#pragma once

#include <cstddef>
#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <typeindex>

namespace Platform {

// Caches assets by type and name, so that all users of an asset share one instance. Unused assets stay cached for a
// while.
class AssetCache {
public:
    // Returns null if the asset isn't cached.
    template <class T>
    std::shared_ptr<const T> Find(const std::string& name) {
        const auto known = entries.find({typeid(T), name});
        if (known == entries.end()) return nullptr;
        known->second.used = ++uses;
        return std::static_pointer_cast<const T>(known->second.asset);
    }
    template <class T>
    std::shared_ptr<const T> Keep(const std::string& name, std::shared_ptr<const T> asset, size_t bytes = 0) {
        entries[{typeid(T), name}] = {asset, bytes, ++uses, false};
        return asset;
    }
    // Caches a placeholder for an asset that is currently missing.
    template <class T>
    std::shared_ptr<const T> KeepPlaceholder(const std::string& name, std::shared_ptr<const T> asset) {
        entries[{typeid(T), name}] = {asset, 0, ++uses, true};
        return asset;
    }
    // Sets the size of an asset whose object was put into the cache before its file was read. A size of 0 marks the
    // asset as a placeholder.
    template <class T>
    void SetSize(const std::string& name, size_t bytes) {
        const auto known = entries.find({typeid(T), name});
        if (known == entries.end()) return;
        known->second.bytes = bytes;
        known->second.isPlaceholder = bytes == 0;
    }

    // Frees unused assets, beginning with the least recently used ones. Stops when the remaining unused assets take up
    // at most `rest` bytes. If `rest` is 0, frees all unused assets.
    void DropUnused(size_t rest = 0);
    // Removes all placeholders, so that the real assets are loaded when they are next requested.
    void DropPlaceholders();

private:
    struct Entry {
        std::shared_ptr<const void> asset;
        size_t bytes = 0;
        uint64_t used = 0;
        bool isPlaceholder = false;
    };

    std::map<std::pair<std::type_index, std::string>, Entry> entries;
    uint64_t uses = 0;
};

}  // namespace Platform
