#pragma once

#include "metagame/caches/account/PlayerTutorialCache.h"
#include "metagame/caches/cards/PlayerInventoryCache.h"
#include "metagame/caches/events/BullseyeCache.h"
#include "metagame/caches/events/TourRankCache.h"
#include "metagame/caches/events/TournamentCache.h"
#include "metagame/caches/leagues/MetagamePlayerLeagueCache.h"
#include "metagame/caches/matches/BattleLogCache.h"
#include "metagame/caches/matches/BattlesRequestCache.h"
#include "metagame/caches/matches/RegionCache.h"
#include "metagame/caches/passes/PassCardCache.h"
#include "metagame/caches/people/DownloadCaches.h"
#include "metagame/caches/people/FriendsCache.h"
#include "metagame/caches/shop/OfferCaches.h"
#include "metagame/caches/shop/PlayerRechargePromotionCache.h"
#include "metagame/caches/shop/PlayerShopCache.h"
#include "metagame/caches/shop/PromotionsCache.h"
#include "model/download/ConfigCollection.h"

namespace Metagame {

// All the data that the client keeps about the player. Always hold this object by a shared pointer, so that it still
// exists when a late reply from the back-end arrives.
//
//   caches->PlayerCache.AddCacheObserverCallback(...)
class CacheCollection {
public:
    CacheCollection(CacheServices services, std::shared_ptr<const ConfigCollection> configs,
                    std::shared_ptr<Player> account);
    // Creates caches for matches and scenes that run without a back-end. These caches stay empty, and report all
    // tutorials as finished.
    static std::shared_ptr<CacheCollection> MockCaches(CacheServices services,
                                                       std::shared_ptr<const ConfigCollection> configs,
                                                       std::shared_ptr<Player> account);
    CacheCollection(const CacheCollection&) = delete;

    const Utils::IClockUtil& Clock;  // the back-end's time, not the device's
    const std::shared_ptr<const ConfigCollection> Configs;
    const std::shared_ptr<Player> Account;

private:
    CacheCollection(CacheServices services, std::shared_ptr<const ConfigCollection> configs,
                    std::shared_ptr<Player> account, std::unique_ptr<Metagame::PlayerCache> player,
                    std::unique_ptr<PlayerTutorialCache> tutorials);
    const std::unique_ptr<Metagame::PlayerCache> player;
    const std::unique_ptr<PlayerTutorialCache> tutorials;

public:
    Metagame::PlayerCache& PlayerCache;
    Metagame::PlayerInventoryCache PlayerInventoryCache;
    PlayerTutorialCache& TutorialCache;
    MetagamePlayerLeagueCache LeagueCache;
    Metagame::PlayerShopCache PlayerShopCache;
    Metagame::OneTimeOfferCache OneTimeOfferCache;
    Metagame::BattleLogCache BattleLogCache;
    Metagame::ReplayCache ReplayCache;
    Metagame::PictureCache PictureCache;
    BattlesRequestCache BattleRequestsCache;
    Metagame::TournamentCache TournamentCache;
    Metagame::BullseyeCache BullseyeCache;
    Metagame::RegionCache RegionCache;
    Metagame::FriendsCache FriendsCache;
    Metagame::ComebackOfferCache ComebackOfferCache;
    Metagame::InviteFriendOfferCache InviteFriendOfferCache;
    Metagame::PassCardCache PassCardCache;
    Metagame::PromotionsCache PromotionsCache;
    Metagame::PlayerRechargePromotionCache PlayerRechargePromotionCache;
    TourRankCache PlayerTourRankCache;

    std::string Stack;  // the name of the back-end that serves the player
    std::string StackHashed() const;

    // Updates the caches from a complete copy of the player's data, for example after a login. Throws a DataError if a
    // part is missing. In this case, only some of the caches are updated.
    void UpdatePlayerCache(const boost::json::object& json);
    void UpdateTutorialCache(const boost::json::value& json, std::span<const Tutorials> inactiveTutorials = {});
    // Updates the caches of the shop and of the special offers.
    void UpdateShopCache(const boost::json::value& json);
};

}  // namespace Metagame
