#pragma once

#include <boost/json.hpp>
#include <string>

namespace Metagame {

class ItemConfigCollection;

// A match that was running when the game was closed or lost its connection, and that the player can rejoin.
struct RejoinMatchInfo {
    std::string MatchId;
    std::string Region;
    std::string Ip;
    int64_t Port = 0;
    std::string ProxyAddress;
    std::string TourId;
    std::string MatchType;
    boost::json::object MatchmakingData;  // everything the back-end sent about the match
    // The next two values are null if the back-end didn't send them.
    boost::json::value ProtocolConfig;
    boost::json::value GameplayConfig;

    static RejoinMatchInfo FromJson(const boost::json::object& match, const std::string& playersPublicId);

    // Returns MatchmakingData with replacements for cards that were removed from the game during the match, because
    // this client no longer knows these cards. The replacements have the same types. They don't affect strokes, because
    // the match server still uses the original cards.
    boost::json::object WithKnownCards(const ItemConfigCollection& items) const;
};

}  // namespace Metagame
