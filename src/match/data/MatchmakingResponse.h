#pragma once

#include <string>
#include <vector>

#include "match/data/PlayerProfile.h"
#include "metagame/model/bots/BotManager.h"

namespace Metagame {

class ItemConfigCollection;

// What a back-end says about a match that it has found, for those who play without one.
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

        template <class Self, class Visitor>
        static void Describe(Self& self, Visitor&& visit) {
            visit("publicId", self.publicId);
            visit("name", self.name);
            visit("numberOfMatches", self.numberOfMatches);
            visit("tourId", self.tourId);
            visit("trophies", self.trophies);
            visit("hardCurrency", self.hardCurrency);
            visit("consumablePackId", self.consumablePackId);
            visit("botSkill", self.botSkill);
            visit("maxTrophies", self.maxTrophies);
            visit("skinId", self.skinId);
            visit("mu", self.mu);
            visit("sigma", self.sigma);
            visit("items", self.items);
        }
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

    // A guest against an easy bot, both with the cards of a beginner.
    static MatchmakingResponse Sample(const ItemConfigCollection& items, const std::string& guestId);

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("code", self.code);
        visit("msg", self.msg);
        visit("slowdownFactor", self.slowdownFactor);
        visit("ip", self.ip);
        visit("port", self.port);
        visit("teamA", self.teamA);
        visit("teamB", self.teamB);
        visit("tourId", self.tourId);
        visit("matchId", self.matchId);
        visit("rematchCount", self.rematchCount);
        visit("matchQuality", self.matchQuality);
    }
};

}  // namespace Metagame
