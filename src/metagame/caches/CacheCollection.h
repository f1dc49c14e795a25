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

// All that is known of the player. Made at the first load; whoever works with it shares it, so that a reply
// which comes late still finds it.
//
//   caches->PlayerCache.AddCacheObserverCallback(...)
class CacheCollection {
public:
    CacheCollection(CacheServices services, std::shared_ptr<const ConfigCollection> configs,
                    std::shared_ptr<Player> account);
    // For matches and scenes without a back-end: nothing is filled, and the tutorials are done.
    static std::shared_ptr<CacheCollection> MockCaches(CacheServices services,
                                                       std::shared_ptr<const ConfigCollection> configs,
                                                       std::shared_ptr<Player> account);
    CacheCollection(const CacheCollection&) = delete;

    const Utils::IClockUtil& Clock;  // the back-end's time, whatever the device says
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

    std::string Stack;  // the back-end that serves the player
    std::string StackHashed() const;

    // All parts of a player payload: the profile, the inventory, the league, the requests of friends, the
    // ranking of the tour and the tutorials, in this order. One that is missing is a DataError, and the later
    // ones stay as they are.
    void UpdatePlayerCache(const boost::json::object& json);
    void UpdateTutorialCache(const boost::json::value& json, std::span<const Tutorials> inactiveTutorials = {});
    // The shop and the offers.
    void UpdateShopCache(const boost::json::value& json);
};

}  // namespace Metagame
