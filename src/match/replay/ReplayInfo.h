#pragma once

#include <map>
#include <string>
#include <vector>

#include "ecs/components/Team.h"
#include "gameplay/simulation/tuning/GameRemoteConfig.h"
#include "match/data/ServeType.h"
#include "model/cards/ItemTypes.h"
#include "model/cards/attributes/GameplayAttributes.h"
#include "net/replay/ReplayInput.h"

namespace Gameplay {

// The part of a player's profile that a replay stores.
struct BasicGameplayProfileInfo {
    int16_t id = 0;  // the in-match id
    std::string playerId;
    std::string providerUserPicUrl;
    Gameplay::Team team = Team::None;
    std::string name;
    int32_t trophies = 0;
    int32_t maxTrophies = 0;
    std::vector<Metagame::ServerItem> equippedItems;
    std::string equippedSkin;
    Metagame::AttributesUtil attributes;
    int32_t mu = 0;
    int32_t sigma = 0;
    std::string locale;
};

struct BasicMatchInfo {
    int32_t seed = 0;
    int32_t delay = 0;
    int32_t poinsToWinMatch = 0;
    std::string matchId;
    float timeScale = 1.0f;
    std::string tourId;
    Metagame::MatchServeType serveType;
    std::vector<BasicGameplayProfileInfo> profiles;

    // The next two functions map public ids to in-match ids, and in-match ids to public ids.
    std::map<std::string, int16_t> GameIds() const;
    std::map<int16_t, std::string> MetagameIds() const;
};

// Everything that is needed to play a finished match again with exactly the same rallies.
struct ReplayInfo {
    using Input = ReplayInput;

    int32_t gameplayVersion = 0;
    std::string replayVersion;
    std::string hash;  // hash of the configurations that the match was played with
    BasicMatchInfo matchData;
    GameRemoteConfig gameplayRemoteConfig;
    std::vector<Input> inputs;
};

}  // namespace Gameplay
