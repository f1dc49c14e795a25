#include "metagame/clients/people/MetagameProfileClient.h"

#include "core/reports/AnalyticsManager.h"
#include "core/util/SimpleJson.h"
#include "metagame/caches/CacheCollection.h"

namespace Metagame {

using boost::json::object;
using Utils::Get;
using Utils::GetWithDefault;

namespace {

PlayerProfile OwnProfile(const CacheCollection& caches) {
    const PlayerCache& player = caches.PlayerCache;
    return {.Name = player.Name(),
            .ProviderUserPicURL = player.ProviderUserPicUrl(),
            .League = caches.Configs->LeaguesConfig.GetLeagueInfo(caches.LeagueCache.Type()),
            .Trophies = player.Trophies(),
            .MaxTrophies = player.MaxTrophies(),
            .SoftCurrency = player.SoftCurrency(),
            .TotalEarned = player.TotalEarned(),
            .Wins = player.Wins(),
            .TotalMatches = player.TotalMatches(),
            .WinStreak = player.WinStreak(),
            .MaxWinStreak = player.MaxWinStreak(),
            .WinRatio = player.GetWinPercentage(),
            .CreatedAt = player.CreatedAt(),
            .ActiveDeck = caches.PlayerInventoryCache.ActiveDeck(),
            .RegionFlag = player.RegionId(),
            .GuildId = player.GuildId(),
            .GuildName = player.GuildName(),
            .GuildAvatar = player.GuildAvatar()};
}

PlayerProfile ReadProfile(const ClientServices& at, const object& json) {
    const ConfigCollection& configs = *at.caches->Configs;
    PlayerInventoryCache inventory(configs.ItemsConfig, configs.SkinsConfig);
    inventory.UpdateCache(Get<boost::json::value>(json, "inventory"));
    const auto wins = Get<int32_t>(json, "numberOfWins"), matches = wins + Get<int32_t>(json, "numberOfLosses");
    return {.Name = Get<std::string>(json, "name"),
            .ProviderUserPicURL = GetWithDefault(json, "providerUserPicURL", ""),
            .League = configs.LeaguesConfig.GetLeagueInfo(Get<std::string>(Get<object>(json, "league"), "type")),
            .Trophies = Get<int32_t>(json, "trophies"),
            .MaxTrophies = Get<int32_t>(json, "maxTrophies"),
            .SoftCurrency = Get<int64_t>(json, "softCurrency"),
            .TotalEarned = Get<uint64_t>(json, "totalEarned"),
            .Wins = wins,
            .TotalMatches = matches,
            .WinStreak = Get<int32_t>(json, "winStreak"),
            .MaxWinStreak = Get<int32_t>(json, "maxWinStreak"),
            .WinRatio = matches > 0 ? static_cast<float>(wins) / static_cast<float>(matches) : 0.0f,
            .CreatedAt = Get<Marrowvale::DateTime>(json, "createdAt"),
            .ActiveDeck = inventory.ActiveDeck(),
            .RegionFlag = GetWithDefault(json, "regionFlag", ""),
            .GuildId = GetWithDefault(json, "guildId", ""),
            .GuildName = GetWithDefault(json, "guildName", ""),
            .GuildAvatar = GetWithDefault(json, "guildAvatar", "")};
}

}  // namespace

void MetagameProfileClient::GetPlayerProfile(const std::string& publicId, Success<const PlayerProfile&> success,
                                             Failure failure) {
    if (publicId == Caches().PlayerCache.PublicId()) {
        if (success) success(OwnProfile(Caches()));
        return;
    }
    SendOffQueue("metagame.playerHandler.getPublicProfile", {{"playerPublicId", publicId}}, ReadProfile,
                 std::move(success),
                 IgnoreConnectionLoss([publicId, failure = std::move(failure), &engine = services->engine](
                                          const std::string& code, const object& reply) {
                     Marrowvale::AnalyticsManager::Instance(engine)->LogEvent(
                         "NoPublicProfile",
                         {{"publicId", publicId}, {"code", code}, {"message", GetWithDefault(reply, "msg", "")}});
                     if (failure) failure(code, reply);
                 }),
                 RetryAfterReconnect());
}

}  // namespace Metagame
