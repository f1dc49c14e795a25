#pragma once

#include <cstddef>
#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <typeindex>

namespace Platform {

// What was read, by its type and name: shared by all who ask for it, and still there for a while when nobody holds it.
class AssetCache {
public:
    // None when it is not there.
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
    // In place of something that is missing now.
    template <class T>
    std::shared_ptr<const T> KeepStandIn(const std::string& name, std::shared_ptr<const T> asset) {
        entries[{typeid(T), name}] = {asset, 0, ++uses, true};
        return asset;
    }
    // Of something that was kept before it was read. Without a size it is only a stand-in.
    template <class T>
    void SetSize(const std::string& name, size_t bytes) {
        const auto known = entries.find({typeid(T), name});
        if (known == entries.end()) return;
        known->second.bytes = bytes;
        known->second.isStandIn = bytes == 0;
    }

    // Lets go of what nobody else holds: what was asked for the longest time ago first, until the rest of it has so
    // many bytes. 0: of all of it.
    void DropUnused(size_t rest = 0);
    // Whoever asks again may get the real thing.
    void DropStandIns();

private:
    struct Entry {
        std::shared_ptr<const void> asset;
        size_t bytes = 0;
        uint64_t used = 0;
        bool isStandIn = false;
    };

    std::map<std::pair<std::type_index, std::string>, Entry> entries;
    uint64_t uses = 0;
};

}  // namespace Platform
