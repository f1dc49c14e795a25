#include "metagame/analytics/AppAnalytics.h"

#include "core/device/PlayerProfile.h"
#include "core/reports/AnalyticsManager.h"
#include "metagame/analytics/AnalyticsText.h"

namespace Analytics {

using std::chrono::floor;

AppAnalytics::AppAnalytics(Platform::Engine& engine, std::shared_ptr<const Metagame::CacheCollection> playerCaches,
                           std::function<std::string()> qualityName)
    : engine(engine),
      caches(std::move(playerCaches)),
      qualityName(std::move(qualityName)),
      player(caches->PlayerCache),
      inventory(caches->PlayerInventoryCache),
      league(caches->LeagueCache),
      tours(caches->Configs->TourConfig) {
    Marrowvale::ServiceOf<Marrowvale::PlayerProfile>(engine).SetPlayerId(player.PublicId());
}

void AppAnalytics::SendEvent(const std::string& name, Parameters parameters, bool oneTime) const {
    // Drop events that are sent while the program is shutting down, because the AnalyticsManager no longer exists then.
    if (auto* manager = Marrowvale::AnalyticsManager::Instance(engine)) {
        manager->LogEvent(name, std::move(parameters), oneTime);
    }
}

float AppAnalytics::Now() const { return static_cast<float>(engine.time.unscaledTime); }

std::string AppAnalytics::AffordableTourId() const {
    return tours.GetHighestAffordableUnlockedTour(player.InfoPerTour(), player.SoftCurrency()).TourId;
}

std::string AppAnalytics::Region() const { return region ? *region : caches->RegionCache.MatchmakingRegion(); }

std::string AppAnalytics::Pings() const { return StringfyDictionary(caches->RegionCache.GetPings()); }

std::string AppAnalytics::FixedStep() const { return Fixed(engine.time.fixedDeltaTime, 3); }

AppAnalytics::Parameters AppAnalytics::PlayerLeague() const {
    const Metagame::PlayerLeagueInfo& current = league.GetCurrentLeague();
    return {{"PlayerLeague", current.Type}, {"PlayerLeagueId", current.LeagueId}};
}

AppAnalytics::Parameters AppAnalytics::Standing() const {
    return {{"PlayerTrophies", player.Trophies()},
            {"PlayerHardCurrency", player.HardCurrency()},
            {"PlayerSoftCurrency", player.SoftCurrency()}};
}

AppAnalytics::Parameters AppAnalytics::GetCommonParameters() const {
    const auto age = Marrowvale::DeviceUtcNow() - player.CreatedAt();
    return Parameters({{"PlayerId", player.PublicId()},
                       {"PlayerHardCurrency", player.HardCurrency()},
                       {"PlayerSoftCurrency", player.SoftCurrency()},
                       {"HighestUnlockedTour", HighestTour().TourNumber},
                       {"HighestAvailableTour", player.HighestAvailableTour(tours).TourNumber}})
        .Add(PlayerLeague())
        .Add({{"InstallTime", floor<std::chrono::seconds>(age).count()},
              {"InstallDays", floor<std::chrono::days>(age).count()},
              {"PlayerWins", player.Wins()},
              {"PlayerLosses", player.Losses()},
              {"ActivationDate", Marrowvale::FormatSortable(player.CreatedAt())}});
}

AppAnalytics::Parameters AppAnalytics::GetStoreParameters() const {
    return Parameters({{"PlayerHardCurrency", player.HardCurrency()},
                       {"PlayerSoftCurrency", player.SoftCurrency()},
                       {"HighestUnlockedTour", HighestTour().TourNumber},
                       {"TotalTrophies", player.Trophies()}})
        .Add(PlayerLeague());
}

AppAnalytics::Parameters AppAnalytics::AddCurrencyChangeParameters(int32_t softCurrencyCost,
                                                                   int32_t hardCurrencyCost) const {
    const int64_t soft = player.SoftCurrency(), hard = player.HardCurrency();
    return {{"PlayerHardNew", hard},
            {"PlayerHardOld", hard + hardCurrencyCost},
            {"PlayerSoftNew", soft},
            {"PlayerSoftOld", soft + softCurrencyCost}};
}

AppAnalytics::Parameters AppAnalytics::TournamentTerms(const PlayerTournament& tournament) {
    const auto* bracket = tournament.LastBracket();
    return {{"TournamentId", tournament.Id()},
            {"TournamentLeague", tournament.League ? tournament.League->Type : std::string()},
            {"IsTryAgain", bracket && bracket->PlayedAllMatches()}};
}

}  // namespace Analytics
