#include "metagame/caches/CacheCollection.h"

#include "core/security/HashedNames.h"
#include "core/util/SimpleJson.h"

namespace Metagame {

using boost::json::value;
using Utils::Get;

namespace {

// The cache of a player whose data never changes. Ignores observers, because it would never notify them.
class MockPlayerCache final : public PlayerCache {
public:
    using PlayerCache::PlayerCache;
    Platform::Subscription AddCacheObserverCallback(CacheChanged, bool) override { return {}; }
    int32_t TrophiesInTour(const std::string&) const override { return 0; }
};

// Reports all tutorials as finished.
class MockPlayerTutorialCache final : public PlayerTutorialCache {
public:
    void UpdateCache(const value&) override {}
    bool IsTutorialDone(const std::string&) const override { return true; }
    bool ShouldPlayOnboard() const override { return false; }
    int32_t GetLastStep(const std::string&) const override { return 1; }
    Tutorials GetCurrentTutorial() const override { return Tutorials::FINISHED_ONBOARDING; }
};

}  // namespace

CacheCollection::CacheCollection(CacheServices services, std::shared_ptr<const ConfigCollection> configs,
                                 std::shared_ptr<Player> account)
    : CacheCollection(services, std::move(configs), account,
                      std::make_unique<Metagame::PlayerCache>(*account, services),
                      std::make_unique<PlayerTutorialCache>()) {}

std::shared_ptr<CacheCollection> CacheCollection::MockCaches(CacheServices services,
                                                             std::shared_ptr<const ConfigCollection> configs,
                                                             std::shared_ptr<Player> account) {
    return std::shared_ptr<CacheCollection>(new CacheCollection(services, std::move(configs), account,
                                                                std::make_unique<MockPlayerCache>(*account, services),
                                                                std::make_unique<MockPlayerTutorialCache>()));
}

CacheCollection::CacheCollection(CacheServices services, std::shared_ptr<const ConfigCollection> configurations,
                                 std::shared_ptr<Player> playersAccount,
                                 std::unique_ptr<Metagame::PlayerCache> playerCache,
                                 std::unique_ptr<PlayerTutorialCache> tutorialCache)
    : Clock(services.Clock),
      Configs(std::move(configurations)),
      Account(std::move(playersAccount)),
      player(std::move(playerCache)),
      tutorials(std::move(tutorialCache)),
      PlayerCache(*player),
      PlayerInventoryCache(Configs->ItemsConfig, Configs->SkinsConfig),
      TutorialCache(*tutorials),
      LeagueCache(Configs->LeaguesConfig, services.Clock),
      PlayerShopCache(PlayerCache, Configs->TourConfig, services),
      OneTimeOfferCache(services.Clock),
      BattleLogCache(*Account, Configs->TourConfig, services),
      BattleRequestsCache(Account->PublicId()),
      TournamentCache(*Account, services),
      BullseyeCache(PlayerCache, Configs->EventsConfig, Configs->TourConfig, services),
      RegionCache(services),
      ComebackOfferCache(*Account, services),
      InviteFriendOfferCache(*Account, services),
      PassCardCache(Configs->PassCardConfig),
      PromotionsCache(PlayerCache, services),
      PlayerRechargePromotionCache(Configs->PlayerRechargePromotionConfig, *Account, services),
      PlayerTourRankCache(*Account, services) {}

std::string CacheCollection::StackHashed() const { return Marrowvale::MD5Util::Hash(Stack).substr(0, 4); }

void CacheCollection::UpdatePlayerCache(const boost::json::object& json) {
    const value payload(json);
    PlayerCache.UpdateCache(payload);
    PlayerInventoryCache.UpdateCache(Get<value>(json, "inventory"));
    LeagueCache.UpdateCache(Get<value>(json, "league"));
    BattleRequestsCache.UpdateCache(payload);
    PlayerTourRankCache.UpdateCache(Get<value>(json, "playerTourRank"));
    UpdateTutorialCache(Get<value>(json, "tutorials"));
}

void CacheCollection::UpdateTutorialCache(const value& json, std::span<const Tutorials> inactiveTutorials) {
    TutorialCache.UpdateCache(json);
    for (const Tutorials tutorial : inactiveTutorials) {
        TutorialCache.SetTutorialActiveState(TutorialUtils::GetTutorialId(tutorial), false);
    }
}

void CacheCollection::UpdateShopCache(const value& json) {
    PlayerShopCache.UpdateCache(json);
    OneTimeOfferCache.UpdateCache({});
    ComebackOfferCache.UpdateCache(json);
    InviteFriendOfferCache.UpdateCache(json);
}

}  // namespace Metagame
