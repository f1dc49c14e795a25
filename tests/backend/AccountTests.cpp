#include <sqlite3.h>

#include "tests/backend/Assets.h"
#include "tests/backend/Device.h"
#include "tests/core/logging/LogListener.h"

namespace Backend {
namespace {

using Metagame::ItemConfigCollection;

constexpr const char* Rookie = ItemConfigCollection::RookieStringId;

TEST_F(BackendTest, AccountIsTheSameOnTheDeviceAndTheBackEnd) {
    ReportRoom();
    Client ann(backend->ConnectorPort());
    ann.Create();
    Device phone(ann, Now());
    auto& player = phone.Caches().PlayerCache;
    auto& inventory = phone.Caches().PlayerInventoryCache;
    EXPECT_FALSE(player.HasSetName());
    EXPECT_EQ(phone.Caches().LeagueCache.Type(), "beginner");
    EXPECT_EQ(phone.Caches().PassCardCache.LoginPassCard().TotalScore, 1);

    // Send each request to the back-end and, as the game does, also apply it to the caches on the phone. In the end,
    // the phone and the back-end must have the same account.
    ann.Ask("metagame.playerHandler.changeName", {{"name", " Ann "}, {"useGems", false}});
    player.SetName("Ann");
    ann.Ask("metagame.gemStoreHandler.buyPack", {{"itemID", "strings-rookie"}});
    player.RemoveSoftCurrency(200);
    inventory.EarnItem(Rookie, 50);
    const auto deal = *phone.Caches().PlayerShopCache.GetStoreItem("deal-gift");
    ann.Ask("metagame.gemStoreHandler.buyPack", {{"itemID", deal.PackId}});
    inventory.EarnItem(deal.Reward.ItemReward().first, 1);
    ann.Ask("metagame.itemHandler.upgradeItem", {{"itemId", "racket-club"}, {"useGem", false}});
    const auto& racket = inventory.ItemsConfig().GetItemConfig("racket-club");
    phone.Caches().PlayerShopCache.Pay(
        phone.Caches().PromotionsCache.CalcCostByLineupDiscount(racket.MetagameInfo().Upgrades[0].SoftCurrencyCost), 0,
        false);
    inventory.UpgradeItem("racket-club");
    ann.Buy("tennis.gems.2");
    player.AddHardCurrency(2 * 550);
    ann.Ask("metagame.gemStoreHandler.buyPack", {{"itemID", "coins-1"}});
    player.AddSoftCurrency(1000);
    player.RemoveHardCurrency(90);
    ann.Ask("metagame.gemStoreHandler.convertGemsToPayCoins", {{"coins", 2000}});
    phone.Caches().PlayerShopCache.Pay(2000, 0, true);
    player.AddSoftCurrency(2000);
    ann.Ask("metagame.itemHandler.changeDeckName", {{"deck", 1}, {"name", "Clay"}});
    inventory.ChangeDeckName(1, "Clay");
    ann.Ask("metagame.itemHandler.equipDeck", {{"deck", 1}});
    inventory.EquipDeck(1);
    ann.Buy("tennis.gems.3");
    player.AddHardCurrency(1200);
    ann.Ask("metagame.gemStoreHandler.buyPack", {{"itemID", "skin-alma-night"}});
    player.RemoveHardCurrency(800);
    inventory.EarnSkin("skin-alma-night");

    ann.Ask("metagame.matchmakingHandler.findMatch", {{"tour", "Tour1"}});
    ann.Read();
    EXPECT_EQ(asked.teama(0).skinid(), "skin-alma-night");
    {
        Client again(backend->ConnectorPort());
        again.publicId = ann.publicId;
        again.LogIn(ann.accessToken);
        EXPECT_EQ(Get<std::string>(Device(again, Now()).match, "matchId"), asked.matchid())
            << "the running match that Ann may rejoin";
    }
    game->Call<protos::MatchEndedResponse>("backend", "metagame.matchmakingRemote.matchEnded", Report(asked));
    player.AddSoftCurrency(8);
    player.AddTrophies(20, "Tour1");
    inventory.Consume(Rookie, 1);

    Restart();
    Client later(backend->ConnectorPort());
    later.publicId = ann.publicId;
    later.LogIn(ann.accessToken);
    Device fresh(later, Now());
    EXPECT_EQ(fresh.Describe(), phone.Describe());
    EXPECT_TRUE(fresh.match.empty());
    EXPECT_FALSE(fresh.Caches().PlayerShopCache.HasPendingGift());
    EXPECT_EQ(fresh.Caches().PlayerRechargePromotionCache.GetReceivesNum(), 15.0f);
    fresh.Caches().BattleLogCache.UpdateCache(later.Ask("metagame.matchHandler.matchHistory"));
    ASSERT_EQ(fresh.Caches().BattleLogCache.GetHistory().size(), 1u);
    EXPECT_TRUE(fresh.Caches().BattleLogCache.GetHistory().front().victory);
}

// The connection breaks after each request, before the response has arrived. A player who then repeats the request must
// neither pay twice nor get the purchase twice.
TEST_F(BackendTest, BrokenConnectionsDoNotCauseDoublePayments) {
    Client ann(backend->ConnectorPort());
    ann.Create();
    for (const char* sku : {"tennis.gems.5", "tennis.pass.login"}) ann.Buy(sku);
    struct Case {
        const char* route;
        object body;
        int64_t coins;  // how many coins the player gets
        int32_t gems;
        const char* again;  // the response code of a second attempt, or null if the request may be repeated
    };
    const Case cases[] = {
        {"metagame.gemStoreHandler.buyPack", {{"itemID", "coins-1"}}, 1000, -90, nullptr},
        {"metagame.gemStoreHandler.redeemReceipt", ann.Pay("tennis.gems.1"), 0, 100, "TEN-427"},
        {"metagame.claimsHandler.claimReward", {{"claimId", "welcome"}}, 200, 10, "TEN-427"},
        {"metagame.playerPassCardHandler.claim",
         {{"category", 0}, {"target", 1}, {"rewardType", "all"}, {"tourID", "Tour1"}},
         100,
         10,
         "TEN-427"},
        {"metagame.gemStoreHandler.buyPack", {{"itemID", "skin-alma-night"}}, 0, -800, "TEN-409"},
    };
    ann.Ask("metagame.playerPassCardHandler.get", {{"category", 0}});
    const auto purse = [&](Client& client) {
        const object player = Get<object>(client.Ask("metagame.playerHandler.getPlayer"), "player");
        return std::pair(Get<int64_t>(player, "softCurrency"), Get<int32_t>(player, "hardCurrency"));
    };
    for (const Case& c : cases) {
        const auto before = purse(ann);
        {
            Client broken(backend->ConnectorPort());
            broken.LogIn(ann.accessToken);
            broken.Tell({.id = 9, .route = c.route, .body = Platform::Json::Write(c.body)});
        }
        ann.ComeBack();
        // Wait until the back-end has carried out the request. Coins and gems must change at the same time.
        const auto paid = std::pair(before.first + c.coins, before.second + c.gems);
        auto after = purse(ann);
        for (int i = 0; i < 100 && after == before; ++i) after = purse(ann);
        EXPECT_EQ(after, paid) << c.route;
        if (!c.again) continue;
        EXPECT_EQ(ann.CodeOf(c.route, c.body), c.again) << c.route;
        EXPECT_EQ(purse(ann), paid) << c.route;
    }
}

TEST_F(BackendTest, RepeatedRequestGetsTheFirstResponse) {
    Client ann(backend->ConnectorPort());
    ann.Create();
    const auto purse = [&](Client& client) {
        const object player = Get<object>(client.Ask("metagame.playerHandler.getPlayer"), "player");
        return std::pair(Get<int64_t>(player, "softCurrency"), Get<int32_t>(player, "hardCurrency"));
    };
    const auto buy = [](Client& client, const char* requestId) {
        return client.CodeOf("metagame.gemStoreHandler.buyPack", {{"itemID", "coins-1"}, {"requestId", requestId}});
    };
    EXPECT_EQ(buy(ann, "first"), "TEN-409") << "too few gems";
    object redemption = ann.Pay("tennis.gems.5");
    redemption["requestId"] = "for gems";
    ann.Ask("metagame.gemStoreHandler.redeemReceipt", redemption);
    const auto watch = [](Client& client) {
        return client.Ask("metagame.playerHandler.claimCommonReward",
                          {{"rewardsTag", "StoreSoftAds"}, {"requestId", "video"}});
    };
    const object reward = watch(ann);
    const auto before = purse(ann);
    EXPECT_EQ(buy(ann, "first"), "TEN-200") << "only the responses to successful requests are kept";
    const std::pair paid(before.first + 1000, before.second - 90);
    EXPECT_EQ(buy(ann, "first"), "TEN-200");
    EXPECT_EQ(purse(ann), paid);

    Restart();
    Client again(backend->ConnectorPort());
    again.LogIn(ann.accessToken);
    EXPECT_EQ(buy(again, "first"), "TEN-200");
    EXPECT_EQ(watch(again), reward);
    EXPECT_EQ(again.CodeOf("metagame.gemStoreHandler.redeemReceipt", redemption), "TEN-427")
        << "a receipt can't be redeemed twice";
    again.Pay("tennis.gems.5");
    EXPECT_TRUE(Get<boost::json::array>(again.Ask("metagame.storeHandler.getUnfinished"), "purchases").empty());
    EXPECT_EQ(purse(again), paid);
    Client other(backend->ConnectorPort());
    other.Create();
    EXPECT_EQ(buy(other, "first"), "TEN-409") << "another player has used this request id";
    EXPECT_EQ(buy(again, "second"), "TEN-200");
    EXPECT_EQ(purse(again), std::pair(paid.first + 1000, paid.second - 90));
}

TEST_F(BackendTest, RepeatedRequestIsHandledAgainAfterADay) {
    Client ann(backend->ConnectorPort());
    ann.Create();
    const auto watch = [&] {
        ann.Ask("metagame.playerHandler.claimCommonReward", {{"rewardsTag", "StoreSoftAds"}, {"requestId", "video"}});
        return ann.Coins();
    };
    const int64_t coins = watch();
    Pass(std::chrono::hours(23));
    ann.Ask("metagame.playerHandler.changeAvatar", {{"avatarName", "tiger"}, {"requestId", "1"}});
    EXPECT_EQ(watch(), coins);
    Pass(std::chrono::hours(2));
    ann.Ask("metagame.playerHandler.changeAvatar", {{"avatarName", "lion"}, {"requestId", "2"}});
    EXPECT_GT(watch(), coins);
}

TEST_F(BackendTest, SellsOnlyTheCardsOfTheDay) {
    Client ann(backend->ConnectorPort());
    ann.Create();
    Promote();
    ann.Buy("tennis.gems.5");
    const auto cards = [] {
        std::set<std::string> ids;
        const auto packs =
            Platform::Json::ParseDataFile(Platform::ReadFile(Platform::AssetsFolder() / "metagame/Packs.json"));
        for (const auto& pack : packs.at("content").at("byPackId").as_object())
            if (pack.value().at("type") == "items") ids.emplace(pack.key());
        return ids;
    }();
    for (int day = 0; day < 2; ++day) {
        std::set<std::string> shown, sold;
        const object store = ann.Ask("metagame.gemStoreHandler.getPlayerStore");
        for (const auto& pack : store.at("itemPacks").as_array())
            shown.emplace(pack.at("packInfo").at("packId").as_string());
        for (const std::string& id : cards)
            if (ann.CodeOf("metagame.gemStoreHandler.buyPack", {{"itemID", id}}) == "TEN-200") sold.insert(id);
        EXPECT_EQ(sold, shown);
        EXPECT_LT(shown.size(), cards.size());
        Pass(std::chrono::days(1));
    }
}

TEST_F(BackendTest, SellsTheCardsOfANewArenaAtOnce) {
    Client ann(backend->ConnectorPort());
    ann.Create();
    const auto buy = [&](const char* deal) {
        return ann.CodeOf("metagame.gemStoreHandler.buyPack", {{"itemID", deal}});
    };
    ann.Ask("metagame.gemStoreHandler.getPlayerStore");
    UpdatePlayers("hardCurrency = 1000, maxTrophies = 200");
    EXPECT_EQ(buy("deal-racket-cannon"), "TEN-200");
    EXPECT_EQ(buy("deal-racket-feather"), "TEN-409") << "a card of the third arena";
    EXPECT_EQ(buy("deal-racket-club"), "TEN-200") << "one of the deals from before";
}

// Earlier versions of the back-end didn't save how many trophies the player had when the deals were chosen.
TEST_F(BackendTest, KeepsTheDealsOfTheDayAfterAnUpdate) {
    Client ann(backend->ConnectorPort());
    ann.Create();
    UpdatePlayers("maxTrophies = 9000");
    const auto deals = [&] {
        return Get<boost::json::array>(ann.Ask("metagame.gemStoreHandler.getPlayerStore"), "itemPacks");
    };
    const auto before = deals();
    RunScript(folder.path, "UPDATE notes SET content = json_remove(content, '$.maxTrophies')");
    EXPECT_EQ(deals(), before);
}

// The shop's offers change every day. If they change while a player's request is on its way, the player must still be
// able to buy the offer that they saw.
TEST_F(BackendTest, SellsADealThatEndedWhileTheRequestWasUnderway) {
    Client ann(backend->ConnectorPort()), ben(backend->ConnectorPort());
    for (Client* player : {&ann, &ben}) player->Create();
    UpdatePlayers("hardCurrency = 1000, maxTrophies = 9000");
    const auto look = [](Client& player) {
        std::set<std::string> deals;
        const object store = player.Ask("metagame.gemStoreHandler.getPlayerStore");
        for (const auto& pack : store.at("itemPacks").as_array())
            deals.emplace(pack.at("packInfo").at("packId").as_string());
        return deals;
    };
    const std::set<std::string> seen = look(ann);
    Pass(std::chrono::hours(12) - std::chrono::seconds(1));
    const int64_t seenAt = Marrowvale::ToEpoch(Now());
    Pass(std::chrono::seconds(2));
    const std::set<std::string> next = look(ben);
    const auto gone = std::ranges::find_if(seen, [&](const std::string& id) { return !next.contains(id); });
    ASSERT_NE(gone, seen.end());
    const auto buy = [&] {
        return ann.CodeOf("metagame.gemStoreHandler.buyPack", {{"itemID", *gone}, {"priceSeenAt", seenAt}});
    };
    look(ann);
    EXPECT_EQ(buy(), "TEN-200") << "Ann may not have received the new deals yet";
    Pass(std::chrono::minutes(10));
    EXPECT_EQ(buy(), "TEN-409") << "Ann has received the new deals by now";
}

// At midnight, an item is removed from the game. A player who saw it in the shop tries to buy it just after midnight.
TEST_F(BackendTest, RefusesToSellItemsThatHaveJustLeftTheGame) {
    const Assets assets;
    assetsFolder = assets.folder.path;
    Restart();
    Client ann(backend->ConnectorPort());
    ann.Create();
    UpdatePlayers("softCurrency = 1000, hardCurrency = 1000");
    Pass(std::chrono::hours(12) - std::chrono::seconds(1));
    const int64_t seenAt = Marrowvale::ToEpoch(Now());
    assets.Replace("skin-alma-night", "skin-alma-day");
    assets.Replace("string-spring", "string-summer");
    Pass(std::chrono::seconds(2));
    const auto buy = [&](const char* pack) {
        return ann.CodeOf("metagame.gemStoreHandler.buyPack", {{"itemID", pack}, {"priceSeenAt", seenAt}});
    };
    EXPECT_EQ(buy("skin-alma-night"), "TEN-412");
    EXPECT_EQ(buy("strings-spring"), "TEN-412");
    EXPECT_EQ(buy("strings-mirror"), "TEN-200");
}

// The daily limits for videos and gifts must hold even if a client sends a wrong time or logs in again.
TEST_F(BackendTest, LimitsVideosAndGiftsPerDay) {
    Client ann(backend->ConnectorPort());
    ann.Create();
    const auto watch = [&] {
        return ann.CodeOf("metagame.playerHandler.claimCommonReward",
                          {{"rewardsTag", "StoreSoftAds"}, {"time", "2099-01-01T00:00:00Z"}});
    };
    const auto count = [&] {
        const object store = ann.Ask("metagame.gemStoreHandler.getPlayerStore");
        return Get<int32_t>(Get<object>(Get<object>(store, "storeVideos"), "StoreSoftAds"), "count");
    };
    const auto takeGift = [&] { return ann.CodeOf("metagame.gemStoreHandler.buyPack", {{"itemID", "deal-gift"}}); };
    for (int day = 0; day < 2; ++day) {
        for (int i = 0; i < 3; ++i) EXPECT_EQ(watch(), "TEN-200");
        EXPECT_EQ(watch(), "TEN-409");
        EXPECT_EQ(count(), 3);
        EXPECT_EQ(takeGift(), "TEN-200");
        EXPECT_EQ(takeGift(), "TEN-409");

        Pass(std::chrono::days(1) - std::chrono::seconds(1));
        ann.ComeBack();
        EXPECT_EQ(watch(), "TEN-409");
        Pass(std::chrono::seconds(1));
        EXPECT_EQ(count(), 0);
    }
}

// The clock of the back-end's machine jumps a year ahead by mistake. Once it is corrected, the player's league, pass
// and daily limits must be the same as before the mistake.
TEST_F(BackendTest, CorrectingTheClockUndoesChangesFromTheFuture) {
    Client ann(backend->ConnectorPort());
    ann.Create();
    const auto watch = [&] {
        return ann.CodeOf("metagame.playerHandler.claimCommonReward", {{"rewardsTag", "StoreSoftAds"}});
    };
    const auto league = [&] {
        return Get<object>(Get<object>(ann.Ask("metagame.playerHandler.getPlayer"), "player"), "league");
    };
    const object before = league();
    const auto hasPass = [&] {
        return ann.CodeOf("metagame.playerPassCardHandler.buyVip", {{"category", 0}}) == "TEN-200";
    };
    const auto takeGift = [&] { return ann.CodeOf("metagame.gemStoreHandler.buyPack", {{"itemID", "deal-gift"}}); };
    const auto spent = [&] { return Get<float>(ann.Ask("metagame.playerRechargeHandler.get"), "countPrice"); };
    ann.Buy("tennis.pass.login");
    EXPECT_TRUE(hasPass());
    EXPECT_EQ(takeGift(), "TEN-200");
    EXPECT_EQ(spent(), 2.0f);
    Pass(std::chrono::days(365));
    EXPECT_EQ(takeGift(), "TEN-200");
    EXPECT_EQ(spent(), 0.0f);
    EXPECT_EQ(ann.CodeOf("metagame.playerPassCardHandler.get", {{"category", 0}}), "TEN-200");
    EXPECT_FALSE(hasPass()) << "the pass was for another week";
    for (int i = 0; i < 3; ++i) EXPECT_EQ(watch(), "TEN-200");
    EXPECT_EQ(ann.CodeOf("metagame.leagueHandler.changeLeague"), "TEN-200");
    Pass(-std::chrono::days(365));
    EXPECT_EQ(league(), before);
    EXPECT_TRUE(hasPass());
    EXPECT_EQ(takeGift(), "TEN-409") << "today's gift was already taken";
    EXPECT_EQ(spent(), 2.0f);
    const object store = ann.Ask("metagame.gemStoreHandler.getPlayerStore");
    EXPECT_EQ(Get<int32_t>(Get<object>(Get<object>(store, "storeVideos"), "StoreSoftAds"), "count"), 0);
    for (int i = 0; i < 3; ++i) EXPECT_EQ(watch(), "TEN-200");
    EXPECT_EQ(watch(), "TEN-409");
}

// The operator changes prices while players are looking at them. Each request therefore contains the price that the
// player has seen.
TEST_F(BackendTest, NeverChargesMoreThanTheDisplayedPrice) {
    const Assets assets;
    assetsFolder = assets.folder.path;
    Restart();
    Client ann(backend->ConnectorPort());
    ann.Create();
    ann.Buy("tennis.gems.2");
    struct Purchase {
        const char *route, *file, *before, *after;
        object body;
        int64_t coins, gems;
    };
    const std::vector<Purchase> purchases{
        {"metagame.gemStoreHandler.buyPack",
         "Packs",
         "{\"hardCurrency\": 90}",
         "{\"hardCurrency\": 100}",
         {{"itemID", "coins-1"}},
         0,
         90},
        {"metagame.itemHandler.upgradeItem",
         "Items",
         "\"softCost\": 20",
         "\"softCost\": 50",
         {{"itemId", "racket-club"}},
         20,
         0},
    };
    const auto buy = [&](const Purchase& purchase, int64_t seenAt) {
        object body = purchase.body;
        body["priceSeenAt"] = seenAt;
        body["price"] = object{{"softCurrency", purchase.coins}, {"hardCurrency", purchase.gems}};
        return ann.CodeOf(purchase.route, body);
    };
    const int64_t today = Marrowvale::ToEpoch(Now());
    for (const Purchase& purchase : purchases) assets.Edit(purchase.file, purchase.before, purchase.after);
    Pass(std::chrono::hours(12) + std::chrono::minutes(5));
    const int64_t tomorrow = Marrowvale::ToEpoch(Now());
    for (const Purchase& purchase : purchases) {
        EXPECT_EQ(buy(purchase, tomorrow), "TEN-412") << purchase.route;
        EXPECT_EQ(buy(purchase, today), "TEN-200") << purchase.route << " was priced before midnight";
    }
}

// A player claims a reward at the last moment of the week, so the request reaches the back-end in the next week.
TEST_F(BackendTest, PassRewardCanBeClaimedJustAfterThePassHasEnded) {
    Client ann(backend->ConnectorPort());
    ann.Create();
    const auto claim = [&](int32_t target) {
        return ann.CodeOf("metagame.playerPassCardHandler.claim",
                          {{"category", 0}, {"target", target}, {"rewardType", "all"}});
    };
    const auto score = [&] {
        return Get<int32_t>(ann.Ask("metagame.playerPassCardHandler.get", {{"category", 0}}), "totalScore");
    };
    for (int32_t day = 1; day <= 3; ++day) {
        EXPECT_EQ(score(), day);
        Pass(std::chrono::hours(day < 3 ? 24 : 0));
    }
    Pass(std::chrono::hours(84) + std::chrono::minutes(5));
    EXPECT_EQ(claim(3), "TEN-200");
    EXPECT_EQ(claim(4), "TEN-409") << "this step was not reached in time";
    EXPECT_EQ(score(), 1) << "a new week has begun";
    EXPECT_EQ(claim(2), "TEN-200");
    EXPECT_EQ(claim(2), "TEN-427");
    Pass(std::chrono::minutes(10));
    EXPECT_EQ(claim(3), "TEN-409");
    EXPECT_EQ(score(), 1);
}

// A day of the pass ends at midnight UTC, which is 7 pm in New York. Ann plays there every evening, first at 8 pm, then
// at 6 pm, and so on.
TEST_F(BackendTest, LoginPassCountsEveryEveningInAmerica) {
    Client ann(backend->ConnectorPort());
    ann.Create();
    milliseconds = Marrowvale::ToMillis(*Marrowvale::ParseDateTime("2026-12-28T01:00:00Z"));
    for (int32_t evening = 1; evening <= 7; ++evening) {
        for (int login = 0; login < 2; ++login) {
            const object pass = ann.Ask("metagame.playerPassCardHandler.get", {{"category", 0}});
            EXPECT_EQ(Get<int32_t>(pass, "totalScore"), evening);
        }
        Pass(std::chrono::hours(evening % 2 == 1 ? 22 : 26));
    }
}

TEST_F(BackendTest, PassBoughtAtTheLastMomentCountsForTheNextWeek) {
    Client ann(backend->ConnectorPort());
    ann.Create();
    const auto hasPass = [&] {
        return ann.CodeOf("metagame.playerPassCardHandler.buyVip", {{"category", 0}}) == "TEN-200";
    };
    const auto claim = [&] {
        return ann.CodeOf("metagame.playerPassCardHandler.claim",
                          {{"category", 0}, {"target", 1}, {"rewardType", "extra"}});
    };
    const auto goToSundayNight = [&] { Pass(std::chrono::hours(132) - std::chrono::seconds(1)); };
    goToSundayNight();
    ann.Buy("tennis.pass.login");
    Pass(std::chrono::seconds(2));
    EXPECT_TRUE(hasPass());
    EXPECT_TRUE(hasPass());
    ann.Ask("metagame.playerPassCardHandler.get", {{"category", 0}});
    EXPECT_EQ(claim(), "TEN-200");
    Pass(std::chrono::days(7));
    EXPECT_FALSE(hasPass()) << "the week that was paid for is over";
}

TEST_F(BackendTest, RewardForSpendingCanBeClaimedJustAfterTheMonth) {
    Client ann(backend->ConnectorPort());
    ann.Create();
    ann.Ask("metagame.playerRechargeHandler.debugUpdatePrice", {{"target", 5}});
    Pass(std::chrono::hours(228) + std::chrono::minutes(5));
    const auto claim = [&](int32_t target) {
        return ann.CodeOf("metagame.playerRechargeHandler.claim", {{"target", target}});
    };
    EXPECT_EQ(claim(15), "TEN-409") << "this step was not reached in time";
    EXPECT_EQ(claim(5), "TEN-200");
    EXPECT_EQ(claim(5), "TEN-427");
    Pass(std::chrono::minutes(10));
    EXPECT_EQ(claim(1), "TEN-409");
}

// Rewards repeat their outfits after some weeks. A player who already owns such an outfit must get gems instead.
TEST_F(BackendTest, RewardsGemsIfThePlayerAlreadyOwnsTheOutfit) {
    Client ann(backend->ConnectorPort());
    ann.Create();
    UpdatePlayers("hardCurrency = 1000");  // enough to pay for the days that Ann will miss
    Pass(std::chrono::days(5));
    const auto claim = [&](const std::string& route, const object& body) {
        const auto gems = [&] {
            return Get<int32_t>(Get<object>(ann.Ask("metagame.playerHandler.getPlayer"), "player"), "hardCurrency");
        };
        const int32_t before = gems();
        const auto reward = Get<Metagame::PackRewardInfo>(ann.Ask(route, body), "reward");
        EXPECT_EQ(gems(), before + reward.HardCurrency);
        return std::pair(reward.SkinReward(), reward.HardCurrency);
    };
    const auto claimBoth = [&](const std::string& purchaseId) {
        ann.Ask("metagame.gemStoreHandler.redeemReceipt", ann.Pay("tennis.pass.login", purchaseId));
        ann.Ask("metagame.playerPassCardHandler.convert", {{"category", 0}, {"target", 5}});
        ann.Ask("metagame.playerRechargeHandler.debugUpdatePrice", {{"target", 100}});
        return std::pair(
            claim("metagame.playerPassCardHandler.claim", {{"category", 0}, {"target", 5}, {"rewardType", "extra"}}),
            claim("metagame.playerRechargeHandler.claim", {{"target", 100}}));
    };
    using Reward = std::pair<std::string, int32_t>;
    EXPECT_EQ(claimBoth("1"), std::pair(Reward("skin-chiara-garden", 0), Reward("skin-dario-neon", 600)));
    Pass(std::chrono::days(56));
    EXPECT_EQ(claimBoth("2"), std::pair(Reward("", 100), Reward("", 700)));
}

TEST_F(BackendTest, RefusesUnearnedItemsAndRewards) {
    Client ann(backend->ConnectorPort());
    ann.Create();
    const object before = ann.Ask("metagame.playerHandler.getPlayer");
    Client other(backend->ConnectorPort());
    other.Create();
    object dearer = ann.Pay("tennis.gems.1");
    dearer["productSku"] = "tennis.gems.5";
    const std::pair<const char*, object> refused[] = {
        {"metagame.gemStoreHandler.buyPack", {{"itemID", "coins-5"}, {"hardCurrency", 0}}},
        {"metagame.gemStoreHandler.buyPack", {{"itemID", "gems-5"}}},
        {"metagame.gemStoreHandler.buyPack", {{"itemID", "deal-racket-anvil"}}},
        {"metagame.gemStoreHandler.buyPack", {{"itemID", 5}}},
        {"metagame.gemStoreHandler.buyPack", {}},
        {"metagame.gemStoreHandler.convertGemsToPayCoins", {{"coins", -1000}}},
        {"metagame.gemStoreHandler.convertGemsToPayCoins", {{"coins", 2000000000}}},
        {"metagame.gemStoreHandler.redeemReceipt", {{"productSku", "tennis.gems.5"}, {"receipt", "mine"}}},
        {"metagame.gemStoreHandler.redeemReceipt", dearer},
        {"metagame.gemStoreHandler.redeemReceipt", other.Pay("tennis.gems.5")},
        {"metagame.gemStoreHandler.claimUnlockTourRewards", {{"tourId", "Tour3"}}},
        {"metagame.gemStoreHandler.buyTemporaryPack", {{"itemID", ""}}},
        {"metagame.itemHandler.equipItem", {{"itemId", "racket-anvil"}, {"deck", 0}}},
        {"metagame.itemHandler.equipItem", {{"itemId", "racket-club"}, {"deck", 3}}},
        {"metagame.itemHandler.equipSkin", {{"skinId", "skin-alma-night"}, {"deck", 0}}},
        {"metagame.itemHandler.copyDeck",
         {{"itemIds", boost::json::array{"racket-club", "racket-anvil"}}, {"deck", 0}}},
        {"metagame.itemHandler.upgradeItem", {{"itemId", "character-alma"}, {"useGem", true}}},
        {"metagame.matchmakingHandler.findMatch", {{"tour", "Tour6"}}},
        {"metagame.playerHandler.finishTutorialStep",
         {{"id", "gameplay_score_tutorial"}, {"step", 99}, {"useGem", false}}},
        {"metagame.playerHandler.claimCommonReward", {{"rewardsTag", "everything"}}},
        {"metagame.playerHandler.claimLoseMatchAdsReward", {{"tourId", "Tour6"}}},
        {"metagame.playerPassCardHandler.buyVip", {{"category", 0}}},
        {"metagame.playerPassCardHandler.claim", {{"category", 0}, {"target", 28}, {"rewardType", "all"}}},
        {"metagame.playerRechargeHandler.claim", {{"target", 1}}},
        {"metagame.leagueHandler.changeLeague", {}},
        {"metagame.cdKeyHandler.claimCdKey", {{"cdkey", "../codes"}}},
    };
    for (const auto& [route, body] : refused) {
        const std::string code = ann.CodeOf(route, body);
        EXPECT_TRUE(code.starts_with("TEN-4")) << route << " " << Platform::Json::Write(body) << ": " << code;
    }
    EXPECT_EQ(Platform::Json::Write(ann.Ask("metagame.playerHandler.getPlayer")), Platform::Json::Write(before));
    EXPECT_EQ(Get<bool>(ann.Ask("metagame.playerHandler.changeName", {{"name", "  "}}), "isvalid"), false);
}

// When a player rejoins a match, the back-end reports their coins as if the entry fee hadn't been paid yet, because the
// game subtracts the fee itself at the end of the match. Afterwards, the game and the back-end must show the same
// number of coins.
TEST_F(BackendTest, CoinsAreCorrectAfterAPlayerRejoinedAMatch) {
    PlayWithoutBots();
    Client ann(backend->ConnectorPort()), bob(backend->ConnectorPort());
    for (Client* player : {&ann, &bob}) player->Create();
    struct Case {
        const char* what;
        int32_t winnerPoints, loserPoints;
        bool isForfeited = false, isCalledOff = false, isEnded = true;
    };
    for (const Case& one : {Case{"played to the end", 7, 3},
                            {"given up", 1, 2, true},
                            {"called off", 0, 0, false, true, false},
                            {"called off, and ended after all", 7, 5, false, true},
                            // This must be the last case, because the matchmaker then keeps the two players apart for a
                            // while.
                            {"given up before the first point", 0, 0, true}}) {
        SCOPED_TRACE(one.what);
        FreeAllSlots();
        FindEachOther(ann, bob);
        Device annsPhone(ann, Now()), bobsPhone(bob, Now());
        if (one.isCalledOff) CancelMatch();
        if (one.isEnded) {
            protos::MatchEndedArg report = Report(asked);
            report.set_winnerpoints(one.winnerPoints);
            report.set_loserpoints(one.loserPoints);
            if (one.isForfeited) report.add_forfeiterpublicids(bob.publicId);
            const auto results =
                game->Call<protos::MatchEndedResponse>("backend", "metagame.matchmakingRemote.matchEnded", report)
                    .payload()
                    .players();
            for (const auto& [player, phone] : {std::pair(&ann, &annsPhone), std::pair(&bob, &bobsPhone)}) {
                const auto& result = results.at(player->publicId);
                phone->Caches().PlayerCache.UpdatePlayerCurrencies(result.softcurrency(), result.hardcurrency());
            }
        }
        for (const auto& [player, phone] : {std::pair(&ann, &annsPhone), std::pair(&bob, &bobsPhone)}) {
            EXPECT_EQ(Get<std::string>(phone->match, "matchId"), asked.matchid());
            Device fresh(*player, Now());
            const auto &counted = phone->Caches().PlayerCache, &told = fresh.Caches().PlayerCache;
            EXPECT_EQ(counted.SoftCurrency(), told.SoftCurrency());
            EXPECT_EQ(counted.HardCurrency(), told.HardCurrency());
            EXPECT_EQ(counted.TotalEarned(), told.TotalEarned());
            const object league = player->Ask("metagame.leagueHandler.getTopnLeague");
            for (const auto& row : Get<boost::json::array>(league, "players")) {
                if (Get<std::string>(row.as_object(), "publicId") != player->publicId) continue;
                EXPECT_EQ(Get<uint64_t>(row.as_object(), "earnings"), told.TotalEarned());
            }
        }
    }
    EXPECT_EQ(Device(ann, Now()).Caches().PlayerCache.TotalEarned(), 3 * 8u);
}

TEST_F(BackendTest, PlayersMoveToTheNextLeagueWhenTheirLeagueEnds) {
    PlayWithoutBots();
    Client ann(backend->ConnectorPort()), bob(backend->ConnectorPort());
    ann.Create();
    bob.Create();
    FindEachOther(ann, bob);
    game->Call<protos::MatchEndedResponse>("backend", "metagame.matchmakingRemote.matchEnded", Report(asked));
    const object ranking = bob.Ask("metagame.leagueHandler.getTopnLeague");
    const auto& players = Get<boost::json::array>(ranking, "players");
    ASSERT_EQ(players.size(), 2u);
    EXPECT_EQ(Get<std::string>(players[0].as_object(), "publicId"), asked.teama(0).publicid());
    EXPECT_EQ(Get<int32_t>(players[0].as_object(), "earnings"), 8) << "the winner's own stake doesn't count";

    EXPECT_EQ(ann.CodeOf("metagame.leagueHandler.changeLeague"), "TEN-409") << "the league is still open";
    Pass(std::chrono::days(7));
    const object changed = ann.Ask("metagame.leagueHandler.changeLeague");
    EXPECT_EQ(Get<std::string>(Get<object>(changed, "playerLeague"), "type"), "rookie");
    EXPECT_EQ(Get<int32_t>(Get<object>(changed, "rankingReward"), "hardCurrency"), 10);
    const object request{{"requestId", "1"}};
    const object left = bob.Ask("metagame.leagueHandler.changeLeague", request);
    EXPECT_EQ(Get<std::string>(Get<object>(left, "playerLeague"), "type"), "beginner") << "Bob has won nothing";
    EXPECT_EQ(bob.Ask("metagame.leagueHandler.changeLeague", request), left)
        << "a repeated request gets the same response";
    const object settled = ann.Ask("metagame.tourRankHandler.changeTourRank");
    EXPECT_EQ(Get<int32_t>(Get<object>(settled, "reward"), "hardCurrency"), 25);
    EXPECT_TRUE(
        Get<boost::json::array>(ann.Ask("metagame.tourRankHandler.changeTourRank"), "playerOwnTourRanks").empty());
}

// Ann started a week before Bob, so she is in a higher league. They still compete with each other, because both leagues
// have few players.
TEST_F(BackendTest, LeaguesWithFewPlayersShareATable) {
    Client ann(backend->ConnectorPort());
    const auto countRivals = [](Client& client) {
        return Get<boost::json::array>(client.Ask("metagame.leagueHandler.getTopnLeague"), "players").size() - 1;
    };
    ann.Create();
    EXPECT_EQ(countRivals(ann), 0u);
    RunScript(folder.path, "UPDATE seats SET earnings = 8");
    Pass(std::chrono::days(7));
    const object changed = ann.Ask("metagame.leagueHandler.changeLeague");
    EXPECT_EQ(Get<std::string>(Get<object>(changed, "playerLeague"), "type"), "rookie");
    Restart();
    Client bob(backend->ConnectorPort());
    bob.Create();
    EXPECT_EQ(countRivals(bob), 1u);
    ann.ComeBack();
    RunScript(folder.path, "UPDATE seats SET earnings = 8 WHERE player = '" + ann.publicId + "'");
    for (Client* player : {&ann, &bob}) {
        const object table = player->Ask("metagame.leagueHandler.getTopnLeague");
        std::vector<int32_t> prizes;
        for (const auto& row : table.at("players").as_array())
            prizes.push_back(Get<int32_t>(row.as_object(), "hardCurrency"));
        EXPECT_THAT(prizes, testing::ElementsAre(15, 0)) << "Ann's prize is that of her own league";
    }

    // Thirty others join Bob's league, so it has tables of its own next week.
    RunScript(
        folder.path,
        "WITH RECURSIVE others(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM others WHERE i < 30) INSERT INTO seats "
        "SELECT 'other', i, kind, type, validUntil, 0, 0, 0, 1 FROM others, seats WHERE player = '" +
            bob.publicId + "' AND kind = 'league'");
    Pass(std::chrono::days(7));
    for (const auto& [player, gems] : {std::pair{&ann, 15}, {&bob, 0}}) {
        const object result = player->Ask("metagame.leagueHandler.changeLeague");
        EXPECT_EQ(Get<int32_t>(Get<object>(result, "rankingReward"), "hardCurrency"), gems);
    }
    EXPECT_EQ(countRivals(bob), 0u);
}

// Two friends only play each other, so neither earns anything in the league.
TEST_F(BackendTest, LeagueWithoutEarningsHasNoResult) {
    Client ann(backend->ConnectorPort()), bob(backend->ConnectorPort());
    const auto hasResult = [&] {
        const object player = Get<object>(ann.Ask("metagame.playerHandler.getPlayer"), "player");
        return *Marrowvale::ParseDateTime(Get<std::string>(Get<object>(player, "league"), "validUntil")) < Now();
    };
    for (Client* client : {&ann, &bob}) {
        client->Create();
        client->Ask("metagame.playerHandler.getPlayer");
    }
    RunScript(folder.path, "UPDATE seats SET type = 'rookie' WHERE kind = 'league'");
    Pass(std::chrono::days(8));
    EXPECT_FALSE(hasResult());
    bob.Ask("metagame.playerHandler.getPlayer");
    RunScript(folder.path, "UPDATE seats SET earnings = 8 WHERE isSettled = 0 AND player = '" + bob.publicId + "'");
    Pass(std::chrono::days(7));
    EXPECT_TRUE(hasResult()) << "Bob has earned something";
    const object changed = ann.Ask("metagame.leagueHandler.changeLeague");
    EXPECT_EQ(Get<std::string>(Get<object>(changed, "playerLeague"), "type"), "rookie");
}

// The operator removes a league from the game while players are in it.
TEST_F(BackendTest, PlayersOfARemovedLeagueMoveToASimilarOne) {
    Client ann(backend->ConnectorPort()), bob(backend->ConnectorPort());
    for (Client* client : {&ann, &bob}) {
        client->Create();
        client->Ask("metagame.playerHandler.getPlayer");
    }
    RunScript(folder.path, "UPDATE seats SET type = 'expert', difficulty = 15, earnings = 9 WHERE kind = 'league'");
    RunScript(folder.path, "UPDATE seats SET difficulty = 0, earnings = 0 WHERE player = '" + bob.publicId + "'");
    const auto leagueOf = [](Client& client) {
        const object player = Get<object>(client.Ask("metagame.playerHandler.getPlayer"), "player");
        return Get<std::string>(Get<object>(player, "league"), "type");
    };
    EXPECT_EQ(leagueOf(ann), "master1");
    EXPECT_EQ(leagueOf(bob), "master1") << "Bob's seat is from before seats stored their league's difficulty";
    Pass(std::chrono::days(7));
    const object changed = ann.Ask("metagame.leagueHandler.changeLeague");
    EXPECT_EQ(Get<int32_t>(Get<object>(changed, "rankingReward"), "hardCurrency"), 80);
    EXPECT_EQ(Get<int32_t>(changed.at("players").at(0).as_object(), "hardCurrency"), 80) << "the same as in the table";
    EXPECT_EQ(leagueOf(ann), "master2") << "Ann was first in her league";
}

// Ann is in the second league. The number of other players in it is different in each case, and all of them have won
// more coins than Ann.
TEST_F(BackendTest, LeagueTableShowsPromotionAndRelegation) {
    struct Case {
        int others, earnings;
        int64_t up, down;
        const char* next;
    };
    constexpr Case Cases[] = {{0, 0, 0, 0, "rookie"},
                              {6, 1, 7, 0, "rookie1"},
                              {14, 1, 7, 0, "rookie"},
                              {23, 0, 7, 1, "beginner"},
                              {29, 1, 7, 7, "beginner"}};
    Client ann(backend->ConnectorPort());
    const std::string id = ann.Create();
    for (const Case& one : Cases) {
        SCOPED_TRACE(one.others);
        ann.Ask("metagame.leagueHandler.getTopnLeague");  // puts Ann into a league
        const std::string own = " FROM seats WHERE player = '" + id + "' AND kind = 'league' AND isSettled = 0";
        RunScript(folder.path, "UPDATE seats SET type = 'rookie', earnings = " + std::to_string(one.earnings) +
                                   " WHERE rowid IN (SELECT rowid" + own + ")");
        for (int i = 0; i < one.others; ++i) {
            const std::string other = "'" + std::to_string(one.others) + "-" + std::to_string(i) + "'";
            RunScript(folder.path, "INSERT INTO players (publicId, privateId) VALUES (" + other + ", " + other +
                                       "); INSERT INTO seats SELECT board, " + other +
                                       ", kind, type, validUntil, 9, reachedAt, 0, difficulty" + own);
        }
        const object table = ann.Ask("metagame.leagueHandler.getTopnLeague");
        EXPECT_EQ(Get<int64_t>(table, "up"), one.up);
        EXPECT_EQ(Get<int64_t>(table, "down"), one.down);
        Pass(std::chrono::days(7));
        const object changed = ann.Ask("metagame.leagueHandler.changeLeague");
        EXPECT_EQ(Get<std::string>(Get<object>(changed, "playerLeague"), "type"), one.next);
    }
}

TEST_F(BackendTest, RefusalOfALoginNamesTheReason) {
    // Log in on a second connection, because the back-end closes a banned player's connection within a second.
    Client ann(backend->ConnectorPort()), later(backend->ConnectorPort());
    const std::string id = ann.Create();
    const auto say = [&](const std::string& text) { Platform::WriteFile(folder / "operation.json", text); };
    const auto logIn = [&] {
        return later.Request("metagame.playerHandler.authenticate",
                             {{"accessToken", ann.accessToken}, {"clientVersion", "1.9"}});
    };
    say(R"({"leastVersion": "1.10", "updateUrl": "https://example.org"})");
    EXPECT_EQ(Get<std::string>(logIn(), "code"), "TEN-426");
    EXPECT_EQ(Get<std::string>(Client::Payload(logIn()), "url"), "https://example.org");
    say(R"({"leastVersion": "1.9", "banned": {")" + id + R"(": "2027-01-01T00:00:00Z"}})");
    EXPECT_EQ(Get<std::string>(logIn(), "code"), "TEN-403");
    // Older versions of the game can only read dates in the full format, so the back-end must convert all other formats
    // to it.
    for (const char* date :
         {"2026-12-22 13:00", "2026-12-22T13:00Z", "2026-12-22T13:00:00.000Z", "2026-12-22T13:00:00Z"}) {
        say(R"({"maintenanceUntil": ")" + std::string(date) + "\"}");
        const object refusal = later.Request("metagame.playerHandler.maintenance");
        EXPECT_EQ(Get<std::string>(refusal, "code"), "TEN-503");
        EXPECT_EQ(Get<std::string>(Client::Payload(refusal), "maintenanceUntilDate"), "2026-12-22T13:00:00Z");
    }
    Pass(std::chrono::hours(2));
    EXPECT_EQ(later.CodeOf("metagame.playerHandler.maintenance"), "TEN-200");
}

// If the operator makes a typo in the file that lists the banned players, these players must stay banned.
TEST_F(BackendTest, BansStayInForceWhenTheOperationFileIsInvalid) {
    // Log in on a second connection, because the back-end closes a banned player's connection within a second.
    Client ann(backend->ConnectorPort()), later(backend->ConnectorPort());
    const std::string id = ann.Create();
    const auto say = [&](const std::string& text) { Platform::WriteFile(folder / "operation.json", text); };
    const auto logIn = [&] {
        return later.CodeOf("metagame.playerHandler.authenticate", {{"accessToken", ann.accessToken}});
    };
    const std::string banned = R"("banned": {")" + id + R"(": "2027-01-01"})";
    say("{" + banned + "}");
    EXPECT_EQ(logIn(), "TEN-403");
    std::vector<std::string> faults;
    const LogListener listener([&](const LogEvent& event) { faults.push_back(event.exception); });
    say("{" + banned + R"(, "maintenanceUntil": "2026-13-01"})");
    for (int i = 0; i < 3; ++i) EXPECT_EQ(logIn(), "TEN-403");
    say(R"({"baned": {}})");
    EXPECT_EQ(logIn(), "TEN-403");
    backend->Settle();
    EXPECT_THAT(faults, testing::ElementsAre(testing::HasSubstr("maintenanceUntil: \"2026-13-01\" is no date"),
                                             testing::HasSubstr("unknown field \"baned\"")));
    EXPECT_THROW(Restart(), Platform::DataError);
    say("{}");
    Restart();
    ann.ComeBack();
}

TEST_F(BackendTest, UpgradesDatabasesWithoutASchemaVersion) {
    backend.reset();
    std::filesystem::remove_all(folder / "backend.db");
    for (const char* extra : {"backend.db-wal", "backend.db-shm"}) std::filesystem::remove(folder / extra);
    sqlite3* file = nullptr;
    sqlite3_open((folder / "backend.db").c_str(), &file);
    // The long number below is the digest of the access token "token".
    const char* sql =
        "CREATE TABLE players (private_id TEXT PRIMARY KEY, public_id TEXT NOT NULL UNIQUE, token_digest "
        "TEXT NOT NULL UNIQUE, "
        "name TEXT NOT NULL, trophies INTEGER NOT NULL, max_trophies INTEGER NOT NULL, coins INTEGER NOT "
        "NULL, matches INTEGER "
        "NOT NULL) STRICT;"
        "INSERT INTO players VALUES ('p', 'ann', "
        "'3C469E9D6C5875D37A43F353D4F88E61FCF812C66EEE3457465A40B0DA4153E0', 'Ann', 250, "
        "260, 77, 9);";
    ASSERT_EQ(sqlite3_exec(file, sql, nullptr, nullptr, nullptr), SQLITE_OK);
    sqlite3_close(file);
    Restart();
    Client ann(backend->ConnectorPort());
    ann.LogIn("token");
    const object player = Get<object>(ann.Ask("metagame.playerHandler.getPlayer"), "player");
    EXPECT_EQ(Get<int64_t>(player, "softCurrency"), 77);
    EXPECT_TRUE(Get<object>(player, "tours").contains("Tour2"));
    EXPECT_EQ(Get<object>(Get<object>(player, "inventory"), "items").size(), 8u);
}

}  // namespace
}  // namespace Backend
