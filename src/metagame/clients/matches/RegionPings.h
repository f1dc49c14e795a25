#pragma once

#include <boost/json.hpp>

#include "metagame/caches/matches/RegionCache.h"

namespace Metagame {

// Adds the player's pings, one for each region, to the body of a matchmaking request. Also adds the region in which the
// player should play, if it is known.
inline boost::json::object WithRegion(boost::json::object body, const IRegionCacheReadonly& regions) {
    boost::json::object& pings = body["pings"].emplace_object();
    for (const auto& [region, milliseconds] : regions.GetPings()) pings[region] = milliseconds;
    if (const std::string region = regions.MatchmakingRegion(); !region.empty()) body["region"] = region;
    return body;
}

}  // namespace Metagame
