#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "match/data/PlayerProfile.h"
#include "match/data/ServeType.h"

namespace Metagame {

class BotProfile;

// The number of points that a player needs to win a normal match.
inline constexpr int32_t kNormalMatchPointsToWin = 7;

// The result of matchmaking: who plays, and with which settings.
template <class Profile>
struct MatchmakingDataBase {
    std::string MatchId;
    std::string TourId;
    float TimeScale = 1.0f;
    std::shared_ptr<const Profile> P1;  // in team A
    std::shared_ptr<const Profile> P2;  // in team B
    MatchServeType ServeType;
    int32_t Points = kNormalMatchPointsToWin;
    int32_t RematchCount = 0;

    float SlowdownFactor() const { return 1.0f / TimeScale; }
};

struct MatchmakingData : MatchmakingDataBase<Gameplay::PlayerMatchmakingProfile> {
    std::string MatchType;  // the back-end's name for the kind of match, such as "tournamentMatch"
    std::string Region;
    int32_t MatchQuality = 0;

    const Gameplay::PlayerMatchmakingProfile& GetPlayerProfile(const std::string& publicId) const {
        return publicId == P1->PlayerId ? *P1 : *P2;
    }
    const Gameplay::PlayerMatchmakingProfile& GetOpponentProfile(const std::string& publicId) const {
        return publicId == P1->PlayerId ? *P2 : *P1;
    }
};

struct ServerMatchmakingData : MatchmakingDataBase<Gameplay::PlayerServerMatchmakingProfile> {
    std::vector<std::shared_ptr<BotProfile>> BotProfiles;  // how each bot in the match behaves
    int32_t RoomIndex = 0;

    // Maps access tokens to public ids. The match server admits only players who have one of these tokens.
    std::map<std::string, std::string> GetAccessTokens() const {
        std::map<std::string, std::string> tokens;
        for (const auto* player : {P1.get(), P2.get()}) tokens[player->AccessToken] = player->PlayerId;
        return tokens;
    }
};

}  // namespace Metagame
