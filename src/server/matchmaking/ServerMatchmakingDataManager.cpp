/*
 * Converts a request into the profiles of two players, the rules of their match and the profiles
 * of its bots. Only the first player of each team is used. The rules are set after the profiles,
 * and the bots come last because they are recognized by the skill in the finished profiles.
 */
#include "server/matchmaking/ServerMatchmakingDataManager.h"

#include "match/data/MatchRules.h"
#include "model/bots/BotProfile.h"
#include "model/bots/BotsConfig.h"
#include "server/tennis-protos/create_match.pb.h"

namespace Server {

namespace {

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
    // Reads the profile, so this must stay behind the assignments above. Otherwise, the attributes
    // could be calculated without the equipped items.
    profile->AttributesWrapper = Metagame::AttributesOf(*profile, items, bots);
    return profile;
}

}  // namespace

Metagame::ServerMatchmakingData ServerMatchmakingDataManager::CreateMatchmakingData(
    const protos::CreateMatchArg& request, std::optional<int32_t> pointsToWin) const {
    // Protobuf accepts a request with empty lists, but teama(0) and teamb(0) need an element.
    if (request.teama().empty() || request.teamb().empty()) throw Platform::DataError("A team has no player");

    Metagame::ServerMatchmakingData match;
    match.MatchId = request.matchid();
    match.RoomIndex = request.roomindex();
    match.RematchCount = request.rematchcount();
    const auto first = CreateProfile(request.teama(0), Gameplay::Team::A, bots, items);
    match.P1 = first;
    match.P2 = CreateProfile(request.teamb(0), Gameplay::Team::B, bots, items);
    // The player of team A decides the tour of the match. The tour id of the other player stays in
    // that player's profile only.
    match.TourId = first->TourId;
    SetRules(match, static_cast<float>(request.slowdownfactor()));
    // Comes after SetRules, so that the rules can't overwrite the caller's number. The condition
    // tests whether a number was given, not its value, so 0 would be used too.
    if (pointsToWin) match.Points = *pointsToWin;
    for (const auto* player : {match.P1.get(), match.P2.get()}) {
        // An empty skill marks a player who isn't a bot. If only P2 is a bot, its profile is at
        // index 0, so the index doesn't tell whose profile it is.
        if (player->BotSkill.empty()) continue;
        match.BotProfiles.push_back(std::make_shared<Metagame::BotProfile>(
            Metagame::BotProfile::FromSpec(player->PlayerId, bots.GetBotSpec(player->BotSkill))));
    }
    return match;
}

}  // namespace Server
