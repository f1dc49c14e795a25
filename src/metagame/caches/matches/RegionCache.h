#pragma once

#include <vector>

#include "core/util/OrderedMap.h"
#include "metagame/caches/CacheServices.h"
#include "metagame/caches/MetagameCache.h"

namespace Metagame {

// The regions where the player's matches can run. The device stores the nearest region and the one that the player
// chose.
class IRegionCacheReadonly : public ICacheDelegate<IRegionCacheReadonly> {
public:
    virtual const std::string& CustomRegion() const = 0;  // empty if the player hasn't chosen one
    virtual bool HasRegions() const = 0;
    virtual std::string MatchmakingRegion() const = 0;                           // the one that matchmaking uses
    virtual const Utils::OrderedMap<std::string, double>& GetPings() const = 0;  // by region, as last measured
    virtual std::vector<std::string> Regions() const = 0;
};

class RegionCache : public MetagameCache<IRegionCacheReadonly> {
public:
    explicit RegionCache(const CacheServices& services);

    // Reads the back-end's list of match servers.
    void UpdateCache(const boost::json::value& data) override;

    const std::string& AutoRegion() const { return autoRegion; }
    const std::string& CustomRegion() const override { return customRegion; }
    // An empty region deletes the stored one.
    void SetAutoRegion(const std::string& region);
    void SetCustomRegion(const std::string& region);
    bool HasRegions() const override { return !Rooms.empty(); }
    std::string MatchmakingRegion() const override;
    const Utils::OrderedMap<std::string, double>& GetPings() const override { return Pings; }
    std::vector<std::string> Regions() const override;

    Utils::OrderedMap<std::string, double> Pings;  // the latest measurements, by region
    // The addresses of the match servers, by region, in the back-end's order.
    Utils::OrderedMap<std::string, std::vector<std::string>> Rooms;

private:
    void Store(const char* key, const std::string& region);

    const IRuntimeConfigurationUtil& configuration;
    Marrowvale::Preferences& preferences;
    std::string autoRegion, customRegion;
};

}  // namespace Metagame
