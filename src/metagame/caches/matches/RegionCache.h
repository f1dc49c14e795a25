#pragma once

#include <vector>

#include "core/util/OrderedMap.h"
#include "metagame/caches/CacheServices.h"
#include "metagame/caches/MetagameCache.h"

namespace Metagame {

// Where the player's matches run. The region that was found, and the one that he chose, are the device's: it
// keeps them over runs.
class IRegionCacheReadonly : public ICacheDelegate<IRegionCacheReadonly> {
public:
    virtual const std::string& CustomRegion() const = 0;  // empty when he has not chosen
    virtual bool HasRegions() const = 0;
    virtual std::string MatchmakingRegion() const = 0;                           // the one that counts
    virtual const Utils::OrderedMap<std::string, double>& GetPings() const = 0;  // by region, as last measured
    virtual std::vector<std::string> Regions() const = 0;
};

class RegionCache : public MetagameCache<IRegionCacheReadonly> {
public:
    explicit RegionCache(const CacheServices& services);

    // Takes the back-end's servers over.
    void UpdateCache(const boost::json::value& data) override;

    const std::string& AutoRegion() const { return autoRegion; }
    const std::string& CustomRegion() const override { return customRegion; }
    // An empty one forgets it.
    void SetAutoRegion(const std::string& region);
    void SetCustomRegion(const std::string& region);
    bool HasRegions() const override { return !Rooms.empty(); }
    std::string MatchmakingRegion() const override;
    const Utils::OrderedMap<std::string, double>& GetPings() const override { return Pings; }
    std::vector<std::string> Regions() const override;

    Utils::OrderedMap<std::string, double> Pings;  // in the order of the regions
    Utils::OrderedMap<std::string, std::vector<std::string>>
        Rooms;  // the servers' addresses, as the back-end lists the regions

private:
    void Store(const char* key, const std::string& region);

    const IRuntimeConfigurationUtil& configuration;
    Marrowvale::Preferences& preferences;
    std::string autoRegion, customRegion;
};

}  // namespace Metagame
