#pragma once

#include <boost/json.hpp>
#include <string>

namespace Metagame {

class ItemConfigCollection;

// The match that the player was in when the game ended, so that he can go on with it.
struct RejoinMatchInfo {
    std::string MatchId;
    std::string Region;
    std::string Ip;
    int64_t Port = 0;
    std::string ProxyAddress;
    std::string TourId;
    std::string MatchType;
    boost::json::object MatchmakingData;  // all that the back-end said
    // Null when they are missing.
    boost::json::value ProtocolConfig;
    boost::json::value GameplayConfig;

    static RejoinMatchInfo FromJson(const boost::json::object& match, const std::string& playersPublicId);

    // What the back-end said, for a game that has begun anew since midnight and never had the cards that left it then.
    // It shows others in their places: the match server, which knows them, decides how strokes go.
    boost::json::object WithKnownCards(const ItemConfigCollection& items) const;
};

}  // namespace Metagame
