#pragma once

#include <string>
#include <vector>

#include "match/data/PlayerProfile.h"
#include "model/bots/BotManager.h"
#include "platform/data/Fields.h"

namespace Metagame {

class ItemConfigCollection;

// The back-end's response when it has found a match. To play without a back-end, development builds create such a
// response themselves.
struct MatchmakingResponse {
    struct Player {
        std::string publicId = Gameplay::PlayerMatchmakingProfile::BOT_ID;
        std::string name = "opponent";
        int32_t numberOfMatches = 0;
        std::string tourId = "Tour1";
        int32_t trophies = 0;
        std::vector<ServerItem> items;
        int32_t hardCurrency = 0;
        std::string consumablePackId;
        std::string botSkill;
        int32_t maxTrophies = 0;
        std::string skinId = Gameplay::PlayerMatchmakingProfile::BOT_ID;
        int32_t mu = 0;
        int32_t sigma = 0;

        FIELDS(publicId, name, numberOfMatches, tourId, trophies, hardCurrency, consumablePackId, botSkill, maxTrophies,
               skinId, mu, sigma, items)
    };

    std::string code = "TEN-200";
    std::string msg;
    float slowdownFactor = 1.0f;
    std::string ip = "127.0.0.1";
    int32_t port = 0;
    std::string tourId = "Tour1";
    std::string matchId = "development-match";
    std::vector<Player> teamA, teamB;
    int32_t rematchCount = 0;
    int32_t matchQuality = 0;

    // Returns sample data for a match between a guest and an easy bot, who both have a beginner's cards.
    static MatchmakingResponse Sample(const ItemConfigCollection& items, const std::string& guestId);

    FIELDS(code, msg, slowdownFactor, ip, port, teamA, teamB, tourId, matchId, rematchCount, matchQuality)
};

}  // namespace Metagame
