#pragma once

#include <boost/json.hpp>

#include "metagame/caches/matches/RegionCache.h"

namespace Metagame {

// Tells in a request for a match how far the player is from the regions, and in which one he plays.
inline boost::json::object WithRegion(boost::json::object body, const IRegionCacheReadonly& regions) {
    boost::json::object& pings = body["pings"].emplace_object();
    for (const auto& [region, milliseconds] : regions.GetPings()) pings[region] = milliseconds;
    if (const std::string region = regions.MatchmakingRegion(); !region.empty()) body["region"] = region;
    return body;
}

}  // namespace Metagame
