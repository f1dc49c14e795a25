#pragma once

#include <boost/json.hpp>

#include "metagame/caches/matches/RegionCache.h"

namespace Metagame {

// Adds the player's ping to each region to a request for a match, and the region in which the player wants to play, if
// known.
inline boost::json::object WithRegion(boost::json::object body, const IRegionCacheReadonly& regions) {
    boost::json::object& pings = body["pings"].emplace_object();
    for (const auto& [region, milliseconds] : regions.GetPings()) pings[region] = milliseconds;
    if (const std::string region = regions.MatchmakingRegion(); !region.empty()) body["region"] = region;
    return body;
}

}  // namespace Metagame
