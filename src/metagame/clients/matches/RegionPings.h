#pragma once

#include <boost/json.hpp>

#include "metagame/caches/matches/RegionCache.h"

namespace Metagame {

// Adds the player's pings, one for each region, to the body of a matchmaking request. If it is known in which region
// the player should play, adds this region, too.
inline boost::json::object WithRegion(boost::json::object body, const IRegionCacheReadonly& regions) {
    boost::json::object& pings = body["pings"].emplace_object();
    for (const auto& [region, milliseconds] : regions.GetPings()) pings[region] = milliseconds;
    if (const std::string region = regions.MatchmakingRegion(); !region.empty()) body["region"] = region;
    return body;
}

}  // namespace Metagame
