#pragma once

#include <boost/json.hpp>
#include <string>

namespace Metagame {

class ItemConfigCollection;

// The match that was running when the game ended, so that the player can return to it.
struct RejoinMatchInfo {
    std::string MatchId;
    std::string Region;
    std::string Ip;
    int64_t Port = 0;
    std::string ProxyAddress;
    std::string TourId;
    std::string MatchType;
    boost::json::object MatchmakingData;  // everything the back-end sent
    // Null if the back-end sent none.
    boost::json::value ProtocolConfig;
    boost::json::value GameplayConfig;

    static RejoinMatchInfo FromJson(const boost::json::object& match, const std::string& playersPublicId);

    // Returns MatchmakingData with only cards that this client knows. A card that left the game at midnight, after the
    // match began, is replaced with another of its type. This doesn't affect strokes, because the match server computes
    // them with the real cards.
    boost::json::object WithKnownCards(const ItemConfigCollection& items) const;
};

}  // namespace Metagame
