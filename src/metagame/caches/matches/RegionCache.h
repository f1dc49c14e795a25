#pragma once

#include <vector>

#include "core/util/OrderedMap.h"
#include "metagame/caches/CacheServices.h"
#include "metagame/caches/MetagameCache.h"

namespace Metagame {

// The regions in which the player's matches can run. The region with the best ping and the region that the player chose
// are stored on the device.
class IRegionCacheReadonly : public ICacheDelegate<IRegionCacheReadonly> {
public:
    virtual const std::string& CustomRegion() const = 0;  // empty if the player hasn't chosen one
    virtual bool HasRegions() const = 0;
    virtual std::string MatchmakingRegion() const = 0;                           // the region to use for new matches
    virtual const Utils::OrderedMap<std::string, double>& GetPings() const = 0;  // latest pings in ms, by region
    virtual std::vector<std::string> Regions() const = 0;
};

class RegionCache : public MetagameCache<IRegionCacheReadonly> {
public:
    explicit RegionCache(const CacheServices& services);

    // Reads the addresses of the match servers from a reply of the back-end.
    void UpdateCache(const boost::json::value& data) override;

    const std::string& AutoRegion() const { return autoRegion; }
    const std::string& CustomRegion() const override { return customRegion; }
    // The next two functions change the region both in this cache and on the device. If `region` is empty, they delete
    // the stored region.
    void SetAutoRegion(const std::string& region);
    void SetCustomRegion(const std::string& region);
    bool HasRegions() const override { return !Rooms.empty(); }
    std::string MatchmakingRegion() const override;
    const Utils::OrderedMap<std::string, double>& GetPings() const override { return Pings; }
    std::vector<std::string> Regions() const override;

    Utils::OrderedMap<std::string, double> Pings;  // the latest pings in ms, by region
    // The addresses of the match servers in each region, in the order that the back-end sent.
    Utils::OrderedMap<std::string, std::vector<std::string>> Rooms;

private:
    void Store(const char* key, const std::string& region);

    const IRuntimeConfigurationUtil& configuration;
    Marrowvale::Preferences& preferences;
    std::string autoRegion, customRegion;
};

}  // namespace Metagame
