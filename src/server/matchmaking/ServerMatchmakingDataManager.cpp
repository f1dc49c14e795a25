#include "server/matchmaking/ServerMatchmakingDataManager.h"

#include <cmath>

#include "core/util/SimpleJson.h"
#include "model/bots/BotProfile.h"
#include "model/bots/BotsConfig.h"
#include "model/cards/attributes/PhysicsAggregator.h"
#include "server/tennis-protos/create_match.pb.h"

namespace Server {

namespace {

// Up to this many matches a player may see his opponent, a bot, serve first.
constexpr int32_t BeginnersMatches = 2;

bool IsBot(const protos::TeamPlayer& player) { return !player.botskill().empty(); }

std::shared_ptr<Gameplay::PlayerServerMatchmakingProfile> CreateProfile(const protos::TeamPlayer& player,
                                                                        Gameplay::Team team,
                                                                        const Metagame::BotsConfig& bots,
                                                                        const Metagame::ItemConfigCollection& items) {
    auto profile = std::make_shared<Gameplay::PlayerServerMatchmakingProfile>();
    profile->PlayerId = player.publicid();
    profile->Name = player.name();
    profile->ProviderUserPicUrl = player.provideruserpicurl();
    profile->Trophies = player.trophies();
    profile->MaxTrophies = player.maxtrophies();
    profile->Team = team;
    for (const protos::TeamPlayerItem& item : player.items()) {
        profile->EquippedItems.push_back({item.id(), item.level()});
    }
    const auto* botPhysics = IsBot(player) ? Utils::FindObject(bots.GetBotSpec(player.botskill()), "physics") : nullptr;
    profile->AttributesWrapper = Metagame::PhysicsAggregator(items).GetAttributes(profile->EquippedItems, botPhysics);
    profile->EquippedSkin = player.skinid();
    profile->HardCurrency = player.hardcurrency();
    profile->ConsumablePackId = player.consumablepackid();
    profile->BotSkill = player.botskill();
    profile->NumberOfMatches = player.numberofmatches();
    profile->Mu = player.mu();
    profile->Sigma = player.sigma();
    profile->Locale = player.locale();
    profile->PlayerPrivateId = player.privateid();
    profile->AccessToken = player.accesstoken();
    profile->TourId = player.tourid();
    profile->AbGroups.assign(player.abgroups().begin(), player.abgroups().end());
    return profile;
}

}  // namespace

Metagame::ServerMatchmakingData ServerMatchmakingDataManager::CreateMatchmakingData(
    const protos::CreateMatchArg& request, int32_t pointsToWin) const {
    const auto slowdown = static_cast<float>(request.slowdownfactor());
    if (request.teama().empty() || request.teamb().empty()) throw Platform::DataError("A team has no player");
    if (!std::isfinite(slowdown) || slowdown <= 0.0f) throw Platform::DataError("The slowdown factor must be above 0");

    Metagame::ServerMatchmakingData match;
    match.MatchId = request.matchid();
    match.TimeScale = 1.0f / slowdown;
    match.Points = pointsToWin;
    match.RoomIndex = request.roomindex();
    match.RematchCount = request.rematchcount();
    const auto first = CreateProfile(request.teama(0), Gameplay::Team::A, bots, items);
    match.P1 = first;
    match.P2 = CreateProfile(request.teamb(0), Gameplay::Team::B, bots, items);
    match.TourId = first->TourId;
    for (const protos::TeamPlayer* player : {&request.teama(0), &request.teamb(0)}) {
        if (!IsBot(*player)) continue;
        match.BotProfiles.push_back(std::make_shared<Metagame::BotProfile>(
            Metagame::BotProfile::FromSpec(player->publicid(), bots.GetBotSpec(player->botskill()))));
    }
    if (!match.BotProfiles.empty() && first->NumberOfMatches <= BeginnersMatches) {
        match.ServeType = Metagame::MatchServeType::Fixed(match.BotProfiles.front()->BotId);
    }
    return match;
}

}  // namespace Server
