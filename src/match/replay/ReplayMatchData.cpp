#include "match/replay/ReplayMatchData.h"

#include "model/cards/attributes/PhysicsAggregator.h"
#include "platform/data/DataError.h"

namespace Metagame {

namespace {

using Gameplay::BasicGameplayProfileInfo;
using Gameplay::PlayerServerMatchmakingProfile;

BasicGameplayProfileInfo CreateProfileInfo(const auto& player) {
    return {
        .id = player.Id,
        .playerId = player->PlayerId,
        .providerUserPicUrl = player->ProviderUserPicUrl,
        .team = player->Team,
        .name = player->Name,
        .trophies = player->Trophies,
        .maxTrophies = player->MaxTrophies,
        .equippedItems = player->EquippedItems,
        .equippedSkin = player->EquippedSkin,
        .attributes = player->AttributesWrapper,
        .mu = player->Mu,
        .sigma = player->Sigma,
        .locale = player->Locale,
    };
}

std::shared_ptr<PlayerServerMatchmakingProfile> CreateProfile(const BasicGameplayProfileInfo& info,
                                                              const ItemConfigCollection& items) {
    auto player = std::make_shared<PlayerServerMatchmakingProfile>();
    player->PlayerId = player->PlayerPrivateId = player->AccessToken = info.playerId;
    player->Name = info.name;
    player->ProviderUserPicUrl = info.providerUserPicUrl;
    player->Trophies = info.trophies;
    player->MaxTrophies = info.maxTrophies;
    player->AbGroups = {"default"};
    player->Team = info.team;
    player->AttributesWrapper = info.attributes;
    // Replay files don't contain all effects of a racket string, so derive the effects from the player's items.
    player->AttributesWrapper.StringSkills = PhysicsAggregator(items).GetStringSkillsAttributes(info.equippedItems);
    player->EquippedItems = info.equippedItems;
    player->EquippedSkin = info.equippedSkin;
    player->Mu = info.mu;
    player->Sigma = info.sigma;
    player->Locale = info.locale;
    return player;
}

template <class Profile>
Gameplay::BasicMatchInfo CreateBasicMatchInfo(const BaseMatchData<Profile>& match) {
    return {
        .seed = match.Seed,
        .delay = match.Delay,
        .poinsToWinMatch = match.PointsToWinGame,
        .matchId = match.MatchId,
        .timeScale = match.TimeScale,
        .tourId = match.TourId,
        .serveType = match.ServeType,
        .profiles = {CreateProfileInfo(match.P1), CreateProfileInfo(match.P2)},
    };
}

}  // namespace

Gameplay::BasicMatchInfo CreateBasicMatchData(const ServerMatchData& match) { return CreateBasicMatchInfo(match); }
Gameplay::BasicMatchInfo CreateBasicMatchData(const MatchData& match) { return CreateBasicMatchInfo(match); }

ServerMatchmakingData CreateMatchmakingData(const Gameplay::BasicMatchInfo& replay, const ItemConfigCollection& items) {
    ServerMatchmakingData matchmaking;
    matchmaking.MatchId = replay.matchId;
    matchmaking.TourId = replay.tourId;
    matchmaking.TimeScale = replay.timeScale;
    matchmaking.ServeType = replay.serveType;
    matchmaking.Points = replay.poinsToWinMatch;
    for (const BasicGameplayProfileInfo& info : replay.profiles) {
        auto& player = info.team == Gameplay::Team::A ? matchmaking.P1 : matchmaking.P2;
        if (!player) player = CreateProfile(info, items);
    }
    if (!matchmaking.P1 || !matchmaking.P2) throw Platform::DataError("The replay needs a player in each team");
    return matchmaking;
}

}  // namespace Metagame
