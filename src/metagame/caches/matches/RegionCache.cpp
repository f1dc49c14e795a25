#include "metagame/caches/matches/RegionCache.h"

#include <algorithm>

#include "core/util/SimpleJson.h"

namespace Metagame {

using boost::json::object;

namespace {

constexpr const char* AutoRegionKey = "AutoDetectedMatchmakingRegion";
constexpr const char* CustomRegionKey = "CustomMatchmakingRegion";

}  // namespace

RegionCache::RegionCache(const CacheServices& services)
    : configuration(services.Configuration),
      preferences(services.Preferences),
      autoRegion(preferences.GetString(AutoRegionKey)),
      customRegion(preferences.GetString(CustomRegionKey)) {}

void RegionCache::UpdateCache(const boost::json::value& data) {
    Rooms.clear();
    for (const auto& member : Utils::GetWithDefault(Utils::Convert<object>(data), "ips", object())) {
        Rooms[member.key()] = Utils::Convert<std::vector<std::string>>(member.value());
    }
    NotifyObservers();
}

void RegionCache::Store(const char* key, const std::string& region) {
    if (region.empty()) {
        preferences.DeleteKey(key);
    } else {
        preferences.SetString(key, region);
    }
    preferences.Save();
}

void RegionCache::SetAutoRegion(const std::string& region) {
    autoRegion = region;
    Store(AutoRegionKey, region);
}

void RegionCache::SetCustomRegion(const std::string& region) {
    customRegion = region;
    Store(CustomRegionKey, region);
}

std::string RegionCache::MatchmakingRegion() const {
    const bool mayChoose = configuration.RemoteConfiguration().EnableCustomRegions;
    return mayChoose && !customRegion.empty() ? customRegion : autoRegion;
}

std::vector<std::string> RegionCache::Regions() const {
    std::vector<std::string> names;
    for (const auto& [name, addresses] : Rooms) names.push_back(name);
    std::ranges::sort(names);
    return names;
}

}  // namespace Metagame
