#include "backend/topics/account/Profile.h"

#include <algorithm>

#include "backend/players/Dates.h"
#include "backend/players/Leaderboards.h"
#include "backend/topics/Texts.h"
#include "backend/topics/events/Brackets.h"
#include "core/util/SimpleJson.h"

namespace Backend {

using boost::json::object;
using Utils::Get;

namespace {

constexpr int32_t MostGuildNews = 10;  // per player in ten minutes

}  // namespace

Profile::Profile(const Services& services) : services(services), guildNews(MostGuildNews, std::chrono::minutes(10)) {
    Routes& routes = services.routes;
    routes.Change("metagame.playerHandler.changeName", this, &Profile::ChangeName);
    routes.Change("metagame.playerHandler.changeRegionFlag", this, &Profile::ChangeRegionFlag);
    routes.Change("metagame.playerHandler.changeAvatar", this, &Profile::ChangeAvatar);
    routes.Change("metagame.playerHandler.changeInitialCharacter", this, &Profile::ChangeInitialCharacter);
    routes.Change("metagame.playerHandler.finishTutorialStep", this, &Profile::FinishTutorialStep);
    routes.Serve("metagame.playerHandler.getPublicProfile", this, &Profile::GetPublicProfile);
    changes = routes.PlayerChanged.Add([this](const Player& before, const Player& now) {
        if (now.name != before.name || now.avatarName != before.avatarName || now.regionFlag != before.regionFlag)
            TellGuild(now);
    });
}

Reply Profile::ChangeName(Player& player, const Body& body) {
    constexpr size_t LongestName = 16;
    const std::string name = CleanText(Get<std::string>(body, "name"), LongestName);
    if (name.empty()) return object{{"isvalid", false}};
    const auto today = services.configs.Today();
    const Metagame::NameChangeConfig& price = today->PacksConfig.GetNameChangeConfig();
    if (player.changeNameCount >= price.FreeNameChangeCount && !player.Pay(0, price.NameChangeCost)) {
        return {Codes::Conflict, "The player has too few gems for a new name"};
    }
    player.name = name;
    ++player.changeNameCount;
    return object{{"isvalid", true}};
}

Reply Profile::ChangeRegionFlag(Player& player, const Body& body) {
    const std::string flag = Get<std::string>(body, "regionFlag");
    if (!IsName(flag, 16)) return {Codes::BadRequest, "There is no such flag"};
    player.regionFlag = flag;
    return {};
}

Reply Profile::ChangeAvatar(Player& player, const Body& body) {
    const std::string avatar = Get<std::string>(body, "avatarName");
    if (!IsName(avatar)) return {Codes::BadRequest, "There is no such avatar"};
    player.avatarName = avatar;
    return {};
}

void Profile::TellGuild(const Player& player) {
    if (!player.guildId.empty() && guildNews.Take(player.publicId, services.Now()))
        services.feeds.Add(player.guildId, News::Notice, player.publicId);
}

Reply Profile::ChangeInitialCharacter(Player& player, const Body& body) {
    const std::string id = Get<std::string>(body, "characterId");
    const auto today = services.configs.Today();
    const auto& choices = today->rewards.initialCharacters;
    const auto isChoice = [&](const std::string& card) { return std::ranges::find(choices, card) != choices.end(); };
    if (!isChoice(id) || player.Matches() > 0)
        return {Codes::Conflict, "The character is not a choice, or the player has already played"};
    Inventory& inventory = player.inventory;
    for (const std::string& other : choices) {
        if (other != id) inventory.items.erase(other);
    }
    if (!inventory.HasItem(id)) inventory.Earn(id, 1);
    inventory.items[id].IsNew = false;  // the player knows this card, having just chosen it
    for (DeckRecord& deck : inventory.decks) inventory.Equip(deck, id, Metagame::ItemType::Character);
    return object{{"inventory", Platform::Json::ToJson(inventory.WithoutRemovedCards(today->ItemsConfig))}};
}

Reply Profile::FinishTutorialStep(Player& player, const Body& body) {
    const std::string id = Get<std::string>(body, "id");
    const auto step = Get<int32_t>(body, "step");
    const auto today = services.configs.Today();
    const auto* steps = today->rewards.tutorials.Find(id);
    const auto* reward = steps ? steps->Find(std::to_string(step)) : nullptr;
    if (!reward) return {Codes::BadRequest, "There is no such step"};
    const bool wasInFirstLessons = player.IsInFirstLessons();
    TutorialProgress& progress = player.tutorials[id];
    RewardsConfig::Tutorial granted;
    // The client expects a reward only if the request has the field "useGem". If a step is reported again, there is no
    // second reward.
    if (body.contains("useGem") && step > progress.step) granted = *reward;
    progress.step = std::max(progress.step, step);
    if (wasInFirstLessons && !player.IsInFirstLessons())
        services.sessions.SetStatus(player.publicId, Sessions::Status::Online);
    player.softCurrency += granted.softCurrency;
    player.hardCurrency += granted.hardCurrency;
    player.trophies += granted.trophies;
    player.maxTrophies = std::max(player.maxTrophies, player.trophies);
    player.tours[Metagame::TourConfig::kFirstNonPracticeTour].trophies += granted.trophies;
    object payload = Platform::Json::ToJson(granted).as_object();
    payload["reward"] = object{{"trophies", granted.trophies}, {"softCurrency", granted.softCurrency}};
    return payload;
}

Reply Profile::GetPublicProfile(const Player&, const Body& body) {
    const std::string publicId = Get<std::string>(body, "playerPublicId");
    const auto today = services.configs.Today();
    auto other = services.players.FindByPublicId(publicId);
    Leaderboards boards(services.database, services.configs);
    std::string league = boards.LeagueOf(boards.FindSeat(publicId, "league"));
    if (!other) {
        Brackets brackets(services);
        const auto bot = brackets.FindRival(publicId);
        if (!bot) return {Codes::NotFound, "There is no such player"};
        other = brackets.AccountOf(*bot);
        const auto& leagues = today->EventsConfig.GetLeagueInfo(bot->league).SubLeagues;
        const auto known = std::ranges::find_if(
            leagues, [&](const std::string& type) { return today->LeaguesConfig.HasLeague(type); });
        if (known != leagues.end()) league = *known;
    }
    return object{{"name", other->name},
                  {"providerUserPicURL", other->Picture()},
                  {"avatarName", other->avatarName},
                  {"league", object{{"type", league}}},
                  {"trophies", other->trophies},
                  {"maxTrophies", other->maxTrophies},
                  {"softCurrency", other->softCurrency},
                  {"totalEarned", other->totalEarned},
                  {"numberOfWins", other->numberOfWins},
                  {"numberOfLosses", other->numberOfLosses},
                  {"winStreak", other->winStreak},
                  {"maxWinStreak", other->maxWinStreak},
                  {"regionFlag", other->regionFlag},
                  {"guildId", other->guildId},
                  {"guildName", other->guildName},
                  {"guildAvatar", other->guildAvatar},
                  {"createdAt", DateText(other->createdAt)},
                  {"inventory", Platform::Json::ToJson(other->inventory.WithoutRemovedCards(today->ItemsConfig))}};
}

}  // namespace Backend
