#pragma once

#include <boost/json.hpp>
#include <string>

namespace Metagame {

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
};

}  // namespace Metagame
