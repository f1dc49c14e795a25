#include "tests/metagame/clients/ClientsTest.h"

namespace Metagame {
namespace {

using std::chrono::days;

constexpr const char* Rookie = ItemConfigCollection::RookieStringId;

TEST_F(ClientsTest, EverythingInTheShopCanBeBought) {
    Phone& phone = Open("ann");
    Restart(phone);  // for a new account, events are loaded only after a restart
    const auto shop = phone.Clients().CreateMetagameShopClient();
    PlayerCache& player = phone.Caches().PlayerCache;
    Do([&](auto done) { shop->BuyItemAtLocation("tennis.gems.4", done); });
    EXPECT_EQ(player.HardCurrency(), 60 + 2 * 2600) << "the first purchase of gems is doubled";
    Do([&](auto done) { shop->BuyItemAtLocation("tennis.gems.1", done); });
    EXPECT_EQ(player.HardCurrency(), 60 + 2 * 2600 + 100);

    Do([&](auto done) { shop->BuySkinWithId("skin-bruno-sunset", done); });
    for (const PlayerStoreDeal& deal : phone.Caches().PlayerShopCache.UnlockedShopItems()) {
        Do([&](auto done) { shop->BuyCardWithId(deal.PackId, done); });
    }
    EXPECT_FALSE(phone.Caches().PlayerShopCache.HasPendingGift());
    Do([&](auto done) { shop->BuyBullseyeTicket("ticket", done); });
    const int64_t coins = player.SoftCurrency();
    int32_t granted = 0;
    Do([&](auto done) {
        shop->BuyCoinsPackWithId("coins-2", [&granted, done](int32_t amount) {
            granted = amount;
            done();
        });
    });
    EXPECT_EQ(player.SoftCurrency(), coins + granted);
    Do([&](auto done) { shop->ConvertGemsToPayCoins(9000, done); });
    EXPECT_EQ(player.SoftCurrency(), 9000);
    ExpectSameAfterRestart(phone);
}

TEST_F(ClientsTest, GemsPayOnlyForCoinsThatAreStillMissing) {
    Phone& phone = Open("ann");
    Enrich(phone);
    // Before the player pays for the missing coins with gems, they earn some coins with a video: too few if 1,000 coins
    // are missing, and more than enough if 10 are missing.
    for (const int32_t missing : {1000, 10}) {
        const auto shop = phone.Clients().CreateMetagameShopClient();
        const PlayerCache& player = phone.Caches().PlayerCache;
        const int64_t price = player.SoftCurrency() + missing;
        Do([&](auto done) {
            phone.Caches().PlayerShopCache.IncrementStoreSoftAdsCount();
            shop->ClaimCommonReward(ShopClient::CommonRewardsTag_StoreSoftAds, {});
            shop->ConvertGemsToPayCoins(static_cast<int32_t>(price), done);
        });
        EXPECT_GE(player.SoftCurrency(), price);
        ExpectSameAfterRestart(phone);
    }
}

TEST_F(ClientsTest, ExpiredAndSoldOffersDisappear) {
    Phone& phone = Open("ann");
    const auto shop = phone.Clients().CreateMetagameShopClient();
    const auto offers = [&] { return phone.Caches().PlayerShopCache.GemsPromotions(); };
    ASSERT_TRUE(offers().contains("gems-welcome"));
    Do([&](auto done) { shop->BuyItemAtLocation("tennis.gems.welcome", done); });
    EXPECT_TRUE(PassUntil([&] { return !offers().contains("gems-welcome"); })) << "this pack is sold only once";

    const auto weekOf = [&] { return phone.Caches().PromotionsCache.LineupDiscountPromotionData()->StartDate; };
    const auto former = weekOf();
    Pass(days(7));
    shop->RefreshShop();
    EXPECT_TRUE(PassUntil([&] { return weekOf() == former + days(7); }));
}

TEST_F(ClientsTest, NewMonthIsLoadedWithoutARestart) {
    Phone& phone = Open("ann");
    Restart(phone);  // for a new account, events are loaded only after a restart
    const auto shop = phone.Clients().CreateMetagameShopClient();
    Do([&](auto done) { shop->BuyItemAtLocation("tennis.gems.2", done); });
    const auto& caches = phone.Caches();
    ASSERT_TRUE(PassUntil([&] { return caches.PlayerRechargePromotionCache.GetReceivesNum() > 0.0f; }));

    Pass(days(35));
    phone.Caches().PlayerShopCache.UpdateCache(
        boost::json::object{{"itemPacksValidUntil", "2101-01-01T00:00:00Z"}, {"goldPerGem", 10.0}});
    // Refresh the shop, as the game does after each match. A match can end just after midnight, when a new month has
    // begun.
    shop->RefreshShop();
    const auto isNow = [this](const auto& begin, const auto& end) { return begin <= Now() && Now() < end; };
    const auto& track = caches.Configs->PlayerRechargePromotionConfig;
    EXPECT_TRUE(PassUntil([&] { return isNow(track.StartAt(), track.EndAt()); }));
    EXPECT_EQ(caches.PlayerRechargePromotionCache.GetReceivesNum(), 0.0f);
    const auto& pass = caches.PassCardCache.LoginPassCard();
    EXPECT_TRUE(PassUntil([&] { return isNow(pass.StartDate, pass.EndDate); }));
    EXPECT_TRUE(PassUntil([&] { return caches.BullseyeCache.GetEndDate() > Now(); }));
}

// The player refreshes the shop in the last second of a week. The response arrives when the next week has already
// begun.
TEST_F(ClientsTest, RefreshDuringMidnightLoadsTheNewDay) {
    Phone& phone = Open("ann");
    Restart(phone);
    const auto& caches = phone.Caches();
    const auto lastSecond = *Marrowvale::ParseDateTime("2026-12-27T23:59:59Z");  // a Sunday
    Pass(std::chrono::duration_cast<std::chrono::milliseconds>(lastSecond - Now()));
    bool isOver = false;
    const auto midnight = phone.Caches().PlayerRechargePromotionCache.AddCacheObserverCallback(
        [&](const auto&) {
            if (!std::exchange(isOver, true)) Pass(std::chrono::seconds(2));
        },
        true);
    phone.Clients().CreateMetagameShopClient()->RefreshShop();
    EXPECT_TRUE(PassUntil([&] { return caches.PlayerShopCache.ExpirationDate() > Now(); }));
    ASSERT_TRUE(isOver);
    EXPECT_TRUE(caches.Configs->PassCardConfig.GetPassCardConfigByType(PassCardType::LOGIN)->Enable(Now()));
}

// The device and the back-end must calculate the same prices and amounts on every day of the week.
TEST_F(ClientsTest, DeviceAndBackEndAgreeOnDailyPrices) {
    Open("ann");
    for (int day = 0; day < 7; ++day) {
        Phone& phone = Open("day" + std::to_string(day));
        const auto shop = phone.Clients().CreateMetagameShopClient();
        const auto cards = phone.Clients().CreateMetagamePlayerClient();
        Do([&](auto done) { shop->BuyItemAtLocation("tennis.gems.2", done); });
        Do([&](auto done) { shop->BuyItemAtLocation("tennis.gems.2", done); });
        Do([&](auto done) { shop->BuyCoinsPackWithId("coins-2", done); });
        Do([&](auto done) { shop->BuyConsumableWithId("strings-mirror", done); });
        Do([&](auto done) { cards->UpgradeItem("racket-club", done); });
        ExpectSameAfterRestart(phone);
        Pass(days(1));
    }
}

// Returns only what purchases can change in an account, because other values may change at midnight.
auto BelongingsOf(Phone& phone) {
    const CacheCollection& caches = phone.Caches();
    return std::tuple(caches.PlayerCache.SoftCurrency(), caches.PlayerCache.HardCurrency(),
                      caches.PlayerInventoryCache.GetCopiesOwned("string-mirror"),
                      caches.PlayerInventoryCache.GetPlayerItemInfo("racket-club")->Level);
}

// A promotion can end at midnight while purchases at its prices are on their way to the back-end. These purchases must
// still succeed at the old prices.
TEST_F(ClientsTest, PurchasesAtMidnightKeepTheOldPrices) {
    const auto lastSeconds = std::chrono::floor<days>(Now()) + days(1) - std::chrono::seconds(10) - Now();
    Pass(std::chrono::duration_cast<std::chrono::milliseconds>(lastSeconds));
    for (int night = 0; night < 7; ++night) {
        Phone& phone = Open("night" + std::to_string(night));
        const auto shop = phone.Clients().CreateMetagameShopClient();
        const auto cards = phone.Clients().CreateMetagamePlayerClient();
        Do([&](auto done) { shop->BuyItemAtLocation("tennis.gems.2", done); });
        const int32_t gems = Purchases::GetPackReward(phone.Caches(), "tennis.gems.2").HardCurrency;
        const std::vector<PlayerStoreDeal> deals = phone.Caches().PlayerShopCache.UnlockedShopItems();
        Pass(std::chrono::seconds(30));

        int32_t received = 0;
        Do([&](auto done) {
            shop->BuyItemAtLocation("tennis.gems.2", [&received, done](const PurchaseReward& reward) {
                received = reward.PackReward.HardCurrency;
                done();
            });
        });
        EXPECT_GE(received, gems) << night;
        shop->BuyCoinsPackWithId("coins-2");
        shop->BuyConsumableWithId("strings-mirror");
        for (const PlayerStoreDeal& deal : deals) shop->BuyCardWithId(deal.PackId);
        decltype(BelongingsOf(phone)) promised;
        Do([&](auto done) {
            cards->UpgradeItem("racket-club", done);
            promised = BelongingsOf(phone);
        });
        EXPECT_EQ(BelongingsOf(phone), promised) << night;
        Restart(phone);
        EXPECT_EQ(BelongingsOf(phone), promised) << night;
        Pass(days(1) - std::chrono::seconds(30));
    }
}

// A phone that was offline for a long time can show outdated prices. If the current price is higher than the one shown,
// the back-end refuses the purchase and the game restarts.
TEST_F(ClientsTest, PlayersNeverPayMoreThanTheyWereShown) {
    Phone& phone = Open("ann");
    Enrich(phone);
    std::vector<int> refusals;
    for (int day = 0; day < 7; ++day) {
        Pass(days(1));
        const auto shop = phone.Clients().CreateMetagameShopClient();
        Do([&](auto done) { shop->BuyCoinsPackWithId("coins-2", done); });
        const auto before = BelongingsOf(phone);
        bool isSold = false;
        isRefusalExpected = true;
        shop->BuyConsumableWithId("strings-mirror", [&](const auto&...) { isSold = true; });
        EXPECT_TRUE(PassUntil([&] { return isSold || !isRefusalExpected; }));
        const auto told = isSold ? BelongingsOf(phone) : before;
        if (!isSold) refusals.push_back(day);
        Restart(phone);
        EXPECT_EQ(BelongingsOf(phone), told) << day;
    }
    EXPECT_EQ(refusals, std::vector{1}) << "strings cost half on Wednesday";
}

TEST_F(ClientsTest, RefusedClaimChangesNothing) {
    Phone& phone = Open("ann");
    const auto passes = phone.Clients().CreatePlayerPassCardClient();
    const auto claim = [&](int32_t day) {
        return Try([&](auto success, auto failure) {
            passes->Claim(PassCardType::LOGIN, "Tour1", day, "base", success, failure);
        });
    };
    EXPECT_EQ(claim(5), "TEN-409");
    EXPECT_EQ(claim(1), "") << "the refused claim must not stop the game";
    const auto getBack = [&](auto success, auto failure) {
        passes->Convert(PassCardType::LOGIN, 7, 20, success, failure);
    };
    EXPECT_EQ(Try(getBack), "TEN-409") << "this day is in the future";
    const auto shop = phone.Clients().CreateMetagameShopClient();
    EXPECT_EQ(Try([&](auto success, auto failure) { shop->ClaimPlayerRechargeReward(40.0f, success, failure); }),
              "TEN-409");
    ExpectSameAfterRestart(phone);
}

// If the connection is lost before the reply arrives, the game sends the request again. So the player must not be told
// that the purchase has failed.
TEST_F(ClientsTest, LostConnectionOnlyDelaysAPurchase) {
    Phone& phone = Open("ann");
    Restart(phone);  // for a new account, events are loaded only after a restart
    const auto shop = phone.Clients().CreateMetagameShopClient();
    const auto passes = phone.Clients().CreatePlayerPassCardClient();
    const auto buy = [&](auto send) {
        return Try([&](auto success, auto failure) {
            send(success, failure);
            phone.Session().Services()->connection.ForceDisconnect();
        });
    };
    EXPECT_EQ(buy([&](auto success, auto failure) { shop->BuyBullseyeTicket("ticket", success, failure); }), "");
    const int32_t price =
        phone.Caches().Configs->PassCardConfig.GetPassCardConfigByType(PassCardType::LOGIN)->ConverRate;
    EXPECT_EQ(
        buy([&](auto success, auto failure) { passes->Convert(PassCardType::LOGIN, 2, price, success, failure); }), "");
    ExpectSameAfterRestart(phone);
}

TEST_F(ClientsTest, PlayersReceiveClaimedRewards) {
    Phone& phone = Open("ann");
    const auto shop = phone.Clients().CreateMetagameShopClient();
    PlayerCache& player = phone.Caches().PlayerCache;
    Do([&](auto done) { shop->ClaimCommonReward(ShopClient::CommonRewardsTag_StoreSoftAds, done); });
    Do([&](auto done) { shop->ClaimCommonReward(ShopClient::CommonRewardsTag_StoreHardAds, done); });
    EXPECT_EQ(player.SoftCurrency(), 530);
    EXPECT_EQ(player.HardCurrency(), 65);
    EXPECT_EQ(phone.Caches().PlayerShopCache.StoreAdsCount(IPlayerShopCacheReadonly::StoreAds::Soft), 1);

    Platform::WriteFile(folder / "codes.json",
                        R"({"ACE": {"items": {"string-spring": 5}, "skins": ["skin-alma-night"]}})");
    const auto redeem = [&](const char* code) {
        return Try([&](auto success, auto failure) { shop->ClaimCDKReward(code, success, failure); });
    };
    EXPECT_EQ(redeem("ice"), "TEN-404");
    EXPECT_EQ(redeem("ACE"), "");
    EXPECT_EQ(redeem("ACE"), "TEN-427");

    Do([&](auto done) { shop->BuyItemAtLocation("tennis.gems.2", done); });
    shop->RefreshPlayerRechargePromotion();
    Pass(0.5);
    EXPECT_TRUE(phone.Caches().PlayerRechargePromotionCache.HasRewardAvailable());
    Do([&](auto done) { shop->ClaimPlayerRechargeReward(1.0f, done); });
    EXPECT_TRUE(phone.Caches().PlayerRechargePromotionCache.HasReawrdCliamedByTarget(1.0f));
    // Pretend that the player has spent real money. Testers can do this in development builds to try out the rewards.
    shop->DebugUpdateRecharge(40.0f);
    Pass(0.5);
    Do([&](auto done) { shop->ClaimPlayerRechargeReward(40.0f, done); });
    Do([&](auto done) { shop->RefreshAllOffer(done); });

    int loaded = 0;
    const auto watch = shop->LoadedShop.Add([&] { ++loaded; });
    shop->RefreshShop();
    EXPECT_TRUE(shop->WaitingForRefresh());
    EXPECT_TRUE(PassUntil([&] { return loaded == 1; }));
    EXPECT_FALSE(shop->WaitingForRefresh());
    ExpectSameAfterRestart(phone);

    Promote();
    Restart(phone);
    const auto later = phone.Clients().CreateMetagameShopClient();
    Do([&](auto done) { later->ClaimUnlockTourRewards("Tour2", done); });
    EXPECT_EQ(phone.Caches().PlayerCache.SoftCurrency(), 1300);
    ExpectSameAfterRestart(phone);
}

TEST_F(ClientsTest, NothingCanBeBoughtWithoutAStore) {
    isForDevelopment = false;
    BackendTest::Restart();
    Phone& phone = Open("ann");
    const auto& caches = phone.Caches();
    EXPECT_TRUE(caches.PlayerShopCache.IapPacks().empty());
    EXPECT_TRUE(caches.BullseyeCache.TicketPacks().empty());
    EXPECT_FALSE(caches.PlayerRechargePromotionCache.IsPlayerRechargePromotionAvailable());
    EXPECT_FALSE(caches.PromotionsCache.CurrencyPromotionData());
    EXPECT_TRUE(caches.PlayerCache.HasFirstPurchaseGem()) << "the bonus on the first purchase must not be announced";
    EXPECT_TRUE(caches.PassCardCache.LoginPassCard().HasExtraReward)
        << "the extra rewards are free if nobody can buy them";
    const auto shop = phone.Clients().CreateMetagameShopClient();
    bool hasFailed = false;
    shop->BuyItemAtLocation("tennis.gems.1", {}, [&] { hasFailed = true; });
    EXPECT_TRUE(PassUntil([&] { return hasFailed; }, 30.0)) << "the purchase fails after several attempts";
    EXPECT_FALSE(shop->WaitingForIapResponse());
    EXPECT_EQ(phone.Caches().PlayerCache.HardCurrency(), 60);
}

TEST_F(ClientsTest, LosersGetAnOfferAndARefund) {
    ReportRoom();
    Phone& phone = Open("ann");
    const auto matches = phone.Clients().CreateMatchmakingClient();
    const std::string id = phone.Caches().PlayerCache.PublicId();
    protos::MatchEndedPlayer outcome;
    const auto loseTwice = [&] {
        for (int i = 0; i < 2; ++i) {
            FreeAllSlots();
            Do([&](auto done) { matches->RequestMatch(done, {}, {}, "Tour1", false); });
            protos::MatchEndedArg report = Report(asked);
            if (report.winnerteam(0).publicid() == id) report.mutable_winnerteam()->Swap(report.mutable_loserteam());
            outcome = game->Call<protos::MatchEndedResponse>("backend", "metagame.matchmakingRemote.matchEnded", report)
                          .payload()
                          .players()
                          .at(id);
        }
    };
    loseTwice();
    EXPECT_FALSE(outcome.has_doubledefeatpack()) << "the player still has coins for many matches";
    UpdatePlayers("softCurrency = 100");
    loseTwice();
    Restart(phone);
    const auto shop = phone.Clients().CreateMetagameShopClient();
    const protos::PurchasePack& pack = outcome.doubledefeatpack();
    ASSERT_FALSE(pack.packid().empty());
    phone.Caches().OneTimeOfferCache.AddOneTimeOffer("Tour1", {.Id = pack.packid(),
                                                               .SoftCurrencyReward = pack.reward().softcurrency(),
                                                               .HardCurrencyCost = pack.buyinfo().hardcurrency()});
    EXPECT_THROW(shop->BuyTemporaryPack("another"), Platform::DataError);
    Do([&](auto done) { shop->BuyTemporaryPack(pack.packid(), done); });
    Do([&](auto done) { shop->ClaimLoseMatchAdsReward("Tour1", done); });
    ExpectSameAfterRestart(phone);
    EXPECT_EQ(phone.Caches().PlayerShopCache.LoseMatchAdsCount(), 1)
        << "the back-end must count the video for all devices";
}

TEST_F(ClientsTest, PassRewardsCanBeBoughtAndClaimed) {
    Phone& phone = Open("ann");
    Enrich(phone);
    const auto passes = phone.Clients().CreatePlayerPassCardClient();
    const auto shop = phone.Clients().CreateMetagameShopClient();
    constexpr auto Login = PassCardType::LOGIN;
    const auto claim = [&](int32_t target, const char* kind) {
        Do([&](auto done) { passes->Claim(Login, "Tour1", target, kind, done); });
    };
    claim(1, PlayerPassCardClient::PassCardRewardType_Base);
    Do([&](auto done) { shop->BuyItemAtLocation("tennis.pass.login", done); });
    Do([&](auto done) { passes->BuyVip(Login, done); });
    claim(1, PlayerPassCardClient::PassCardRewardType_Extra);
    const auto& config = *phone.Caches().Configs->PassCardConfig.GetPassCardConfigByType(Login);
    // It's Tuesday, and the pass began on Monday. The player pays gems to make up for the missed day.
    Do([&](auto done) { passes->Convert(Login, 2, config.ConverRate, done); });
    claim(2, PlayerPassCardClient::PassCardRewardType_All);
    EXPECT_EQ(phone.Caches().PassCardCache.LoginPassCard().ReceivedExtraRewards.size(), 2u);
    ExpectSameAfterRestart(phone);
}

TEST_F(ClientsTest, PurchaseIsRecordedEvenIfItsScreenHasClosed) {
    Phone& phone = Open("ann");
    const auto buy = [&](const char* sku, const std::function<bool()>& isKnown) {
        phone.Clients().CreateMetagameShopClient()->BuyItemAtLocation(sku, {});
        EXPECT_TRUE(PassUntil(isKnown)) << sku;
    };
    buy("tennis.pass.login", [&] { return phone.Caches().PassCardCache.LoginPassCard().HasExtraReward; });
    buy("tennis.gems.welcome",
        [&] { return !phone.Caches().PlayerShopCache.GemsPromotions().contains("gems-welcome"); });
}

}  // namespace
}  // namespace Metagame
