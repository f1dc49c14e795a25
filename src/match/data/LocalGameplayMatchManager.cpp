#include "match/data/LocalGameplayMatchManager.h"

#include "core/util/SimpleJson.h"
#include "match/data/MatchRules.h"

namespace Metagame {

using boost::json::array;
using boost::json::object;
using Gameplay::PlayerMatchmakingProfile;
using Utils::Get;
using Utils::GetWithDefault;

namespace {

const object& FirstPlayer(const object& found, std::string_view team) {
    const auto& players = Get<array>(found, team);
    const object* first = players.empty() ? nullptr : players.front().if_object();
    if (!first) throw Platform::DataError(std::string(team) + " has no player");
    return *first;
}

std::vector<ServerItem> GetEquippedItemsFromJson(const object& player) {
    std::vector<ServerItem> equipped;
    if (const array* items = Utils::FindArray(player, "items")) {
        for (const boost::json::value& item : *items) {
            const auto* fields = item.if_object();
            if (!fields) throw Platform::DataError("Each item must be a JSON object");
            equipped.push_back({Get<std::string>(*fields, "id"), Get<int32_t>(*fields, "level")});
        }
    }
    return equipped;
}

}  // namespace

std::shared_ptr<const PlayerMatchmakingProfile> LocalGameplayMatchManager::CreateProfile(const object& player,
                                                                                         Gameplay::Team team) const {
    auto profile = std::make_shared<PlayerMatchmakingProfile>();
    profile->PlayerId = Get<std::string>(player, "publicId");
    profile->Name = Get<std::string>(player, "name");
    profile->ProviderUserPicUrl = GetWithDefault(player, "providerUserPicURL", "");
    profile->Trophies = Get<int32_t>(player, "trophies");
    profile->MaxTrophies = Get<int32_t>(player, "maxTrophies");
    profile->EquippedSkin = Get<std::string>(player, "skinId");
    profile->Mu = Get<int32_t>(player, "mu");
    profile->Sigma = Get<int32_t>(player, "sigma");
    profile->Locale = GetWithDefault(player, "locale", "");
    profile->Team = team;
    profile->EquippedItems = GetEquippedItemsFromJson(player);
    profile->BotSkill = Get<std::string>(player, "botSkill");
    profile->HardCurrency = Get<int32_t>(player, "hardCurrency");
    profile->ConsumablePackId = Get<std::string>(player, "consumablePackId");
    profile->NumberOfMatches = GetWithDefault(player, "totalMatches", 0);

    profile->AttributesWrapper = AttributesOf(*profile, items, bots);
    return profile;
}

MatchmakingData LocalGameplayMatchManager::CreateMatchmakingData(const std::string& tourId, const object& found) const {
    MatchmakingData match;
    const auto& matchId = Get<boost::json::value>(found, "matchId");
    match.MatchId = matchId.is_string() ? std::string(matchId.get_string()) : "";
    match.Region = GetWithDefault(found, "region", "");
    match.MatchType = GetWithDefault(found, "matchType", "");
    match.RematchCount = Get<int32_t>(found, "rematchCount");
    match.MatchQuality = Get<int32_t>(found, "matchQuality");
    match.TourId = tourId;
    match.P1 = CreateProfile(FirstPlayer(found, "teamA"), Gameplay::Team::A);
    match.P2 = CreateProfile(FirstPlayer(found, "teamB"), Gameplay::Team::B);
    SetRules(match, Get<float>(found, "slowdownFactor"));
    return match;
}

}  // namespace Metagame
