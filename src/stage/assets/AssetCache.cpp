#include "stage/assets/AssetCache.h"

#include <algorithm>
#include <vector>

namespace Platform {

void AssetCache::DropUnused(size_t rest) {
    // Repeat the search until nothing more is freed, because an asset that was just freed might have been the last user
    // of other assets.
    for (bool again = true; again;) {
        again = false;
        std::vector<std::map<std::pair<std::type_index, std::string>, Entry>::iterator> unused;
        size_t bytes = 0;
        for (auto entry = entries.begin(); entry != entries.end(); ++entry) {
            if (entry->second.asset.use_count() > 1) continue;
            unused.push_back(entry);
            bytes += entry->second.bytes;
        }
        std::ranges::sort(unused, {}, [](const auto& entry) { return entry->second.used; });
        for (const auto& entry : unused) {
            if (rest > 0 && bytes <= rest) break;
            bytes -= entry->second.bytes;
            entries.erase(entry);
            again = true;
        }
    }
}

void AssetCache::DropPlaceholders() {
    std::erase_if(entries, [](const auto& entry) { return entry.second.isPlaceholder; });
}

}  // namespace Platform
